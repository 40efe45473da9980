import { type Label } from '#engine';
import { Ins, UIMgr } from '#core';
import {
    ARTIFACT_SHOP_TAB,
    BaseItemRenderer,
    CardInfo,
    COMPOSE_TAB,
    DEPTH,
    EVT_ARTIFACT_UP,
    EVT_GM_EQUIP,
    EVT_ITEMS,
    getJobDesc,
    GOD_MER_HIGHEST_LEV,
    GodMerMgr,
    ITEM,
    MainCommon,
    MsgVX,
    POS_GOD_EQUIP,
    s_card,
    s_equip,
    s_item_type,
    s_sj_artifact_amend,
    s_sj_artifact_lev_up,
    showAttrRows,
    showTipCard,
    SPLIT_PAGE,
    ui,
    VQCardInfoMgr,
    VQComAttrMgr,
    WND,
} from '#game';
import { gearCellLayout, showArtifact, showFateEffects, showGearCost, WndGearBase, WndGMGodEquip } from '#late';
import type { AmuletCellSkin, ArtifactBagSkin, ArtifactLevelUpSkin, ArtifactTipSkin, GodPieceTipSkin } from '#types';
import { TEXT } from '#texts';

const UP_INTERVAL_MS = 500;

export const GEAR_ATTR_ROWS = { row: 'attr', name: 'equip_type', value: 'equip_now', next: 'equip_next' };

const typeOf = (uid: number) => VQComAttrMgr.Ins.QueryItem(uid)?.TypeID ?? 0;

/** The card, name, position and job of a piece or an artifact. */
export function showGearHead(skin: ArtifactTipSkin | GodPieceTipSkin, type: number, power: number): void {
    const equip = s_equip.Ins.Query(type);
    if (!equip) return;
    showTipCard(skin.bg, equip.quality);
    ui.SetTextByQua(skin.equip_name, equip.name, equip.quality);
    ui.SetText(skin.equip_pos, equip.GetPosDesc(equip.pos_id));
    ui.SetText(skin.equip_job, getJobDesc(equip.job_req));
    ui.SetText(skin.equip_power, power);
}

/** The player's artifacts, for the card of the artifact page. */
export class WndGMSEBag extends WndGearBase<ArtifactBagSkin> {
    static get Ins(): WndGMSEBag {
        return Ins(WndGMSEBag);
    }
    static wnd = { id: WND.artifactBag, skin: 'ArtifactBagSkin', zVal: DEPTH.artifactBag, need_black: true };

    protected override readonly events = [EVT_GM_EQUIP];

    OpenFor(): void {
        UIMgr.Ins.CheckOpen(WND.artifactBag);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin!;
        ui.InitList(skin.list, [], ArtifactTbl, gearCellLayout());
        this.leadsTo(skin.go1, () => ui.openFor(WND.artifactShop, ARTIFACT_SHOP_TAB.artifacts));
        this.leadsTo(skin.get, () => ui.openFor(WND.compose, COMPOSE_TAB.soulItems));
        this.leadsTo(skin.fen_jie, () => ui.openFor(WND.splitting, SPLIT_PAGE.artifacts));
    }

    protected draw(skin: ArtifactBagSkin): void {
        const uids = GodMerMgr.Ins.getArtifactsFor(WndGMGodEquip.Ins.CardType);
        ui.SetListData(skin.list, uids);
        ui.ShowCtrl(skin.null, !uids.length);
    }
}

class ArtifactTbl extends BaseItemRenderer<AmuletCellSkin, number> {
    static skin = 'AmuletCellSkin';

    override OnCreateTbl(): void {
        this.AddEvtObj(this, () => ui.openFor(WND.artifactTip, this.data, WndGMGodEquip.Ins.CardUid));
    }

    override OnDataChg(): void {
        showArtifact(this.parts.equip, typeOf(this.data), GodMerMgr.Ins.GetSoulLev(this.data));
        showGearLabel(this.parts.label, this.data);
    }
}

/** Shows the name of the wearer, or else that of the artifact. */
export function showGearLabel(label: Label, uid: number): void {
    const wearer = GodMerMgr.Ins.GetEquipCardType(uid);
    ui.SetTextByFlag(label, wearer ? s_card.Ins.QueryName(wearer) : s_item_type.Ins.QueryName(typeOf(uid)), !!wearer, undefined, 0x4a2c17);
}

/** One artifact, to wear or raise; or a preview of a type at a level. */
export class WndGMSETip extends WndGearBase<ArtifactTipSkin> {
    static get Ins(): WndGMSETip {
        return Ins(WndGMSETip);
    }
    static wnd = { id: WND.artifactTip, skin: 'ArtifactTipSkin', need_black: true };

    protected override readonly events = [];
    /** `uid` is 0 in a preview. */
    private shown = { uid: 0, cardUid: 0, type: 0, level: 0 };

    OpenFor(uid: number, cardUid: number): void {
        if (!typeOf(uid)) return;
        this.shown = { uid, cardUid, type: typeOf(uid), level: GodMerMgr.Ins.GetSoulLev(uid) };
        UIMgr.Ins.OpenWindow(WND.artifactTip);
    }

    OpenForEx(type: number, level: number): void {
        if (level <= 0) return;
        this.shown = { uid: 0, cardUid: 0, type, level };
        UIMgr.Ins.OpenWindow(WND.artifactTip);
    }

    private get card(): CardInfo | null | undefined {
        return VQCardInfoMgr.Ins.GetCardInfoById(this.shown.cardUid);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin!;
        this.leadsTo(skin.qiang_hua, () => ui.openFor(WND.artifactLevelUp, this.shown.uid, this.shown.cardUid));
        this.leadsTo(skin.get_off, () => MsgVX.AskGMEquipOff(this.shown.cardUid, this.shown.uid).send());
        this.leadsTo(skin.dress, () => MsgVX.AskGMEquipOn(this.shown.cardUid, this.shown.uid).send());
    }

    protected draw(skin: ArtifactTipSkin): void {
        const { uid, cardUid, type, level } = this.shown,
            now = s_sj_artifact_lev_up.Ins.Query(type, level),
            isFated = !uid || s_sj_artifact_amend.Ins.IsFateCard(type, this.card?.TypeID ?? 0),
            isWorn = GodMerMgr.Ins.IsEquipedByCard(cardUid, uid);
        showGearHead(skin, type, now?.attBp ?? 0);
        showArtifact(skin.equip1, type, level);
        showAttrRows(skin, GEAR_ATTR_ROWS, now?.attObj ?? {});
        ui.SetStr(skin.heroname, TEXT.godOfArtifact, s_card.Ins.QueryName(showFateEffects(skin.fates, type, isFated ? level : -1)));
        ui.ShowCtrl(skin.btn_g, !!uid);
        for (const button of [skin.qiang_hua, skin.get_off]) ui.showInLayout(button, isWorn);
        ui.showInLayout(skin.dress, !isWorn);
        ui.toggleAbleShow(
            skin.dress,
            (this.card?.rank ?? 0) >= GOD_MER_HIGHEST_LEV,
            ui.text(TEXT.wearingArtifactNeedsGodLevel, GOD_MER_HIGHEST_LEV),
        );
    }
}

/** Raises an artifact's level. */
export class WndGMSEUp extends WndGearBase<ArtifactLevelUpSkin> {
    static get Ins(): WndGMSEUp {
        return Ins(WndGMSEUp);
    }
    static wnd = { id: WND.artifactLevelUp, skin: 'ArtifactLevelUpSkin', need_black: true };

    protected override readonly events = [EVT_ARTIFACT_UP, EVT_ITEMS];
    protected override readonly items = [ITEM.artifactMaterial, ITEM.money];
    private uid = 0;
    private cardUid = 0;

    OpenFor(uid: number, cardUid: number): void {
        if (!typeOf(uid)) return;
        this.uid = uid;
        this.cardUid = cardUid;
        UIMgr.Ins.CheckOpen(WND.artifactLevelUp);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('sheng_jie', this.raise, this, UP_INTERVAL_MS);
        this.AddEvt('equip1', () => ui.openFor(WND.artifactTip, this.uid, this.cardUid));
        for (const cost of ['need_item0', 'need_item1'] as const) this.AddEvt(cost, e => MainCommon.ShowItemTip(e));
        this.AddEvt('go', () => ui.openFor(WND.artifactShop, ARTIFACT_SHOP_TAB.artifacts));
    }

    private raise(): void {
        const levels = s_sj_artifact_lev_up.Ins,
            at = [typeOf(this.uid), GodMerMgr.Ins.GetSoulLev(this.uid)] as const,
            status = levels.checkUpStatus(...at),
            spent = levels.Query(...at)?.costItemArrForServer ?? [];
        if (status) ui.refuse(status === -1 ? TEXT.highestLevelReached : TEXT.artifactMaterialsShort);
        else MsgVX.AskGMSoulUp(this.uid, spent.length, spent).send();
    }

    protected draw(skin: ArtifactLevelUpSkin): void {
        const type = typeOf(this.uid),
            level = GodMerMgr.Ins.GetSoulLev(this.uid),
            now = s_sj_artifact_lev_up.Ins.Query(type, level),
            next = s_sj_artifact_lev_up.Ins.Query(type, level + 1),
            effect = s_sj_artifact_amend.Ins.GetNearItem(type, level);
        if (!now) return;
        showArtifact(skin.equip1, type, level);
        ui.SetTextByQua(skin.equip_name, s_item_type.Ins.QueryName(type), s_item_type.Ins.QueryQua(type));
        ui.SetStr(skin.equip_lev, TEXT.artifactLevel, level);
        ui.SetText(skin.equip_next_lev, next ? ui.text(TEXT.artifactLevel, level + 1) : '');
        ui.SetStr(skin.equip_power_now, TEXT.artifactPower, MainCommon.MoneyFormate(now.attBp));
        ui.SetText(skin.power_num_up, next ? ui.text(TEXT.artifactPowerGain, next.attBp - now.attBp) : '');
        showAttrRows(skin, GEAR_ATTR_ROWS, now.attObj, next?.attObj);
        ui.SetText(skin.next_get_effect, effect ? ui.text(TEXT.artifactEffectActiveAtLevel, effect.rank_lev, effect.desc) : '');
        showGearCost(skin.need_item0, now.cost_item1, now.cost_num1);
        if (s_equip.Ins.QueryPos(now.cost_item1) === POS_GOD_EQUIP) {
            // Worn and raised artifacts are no material.
            const spare = VQComAttrMgr.Ins.QueryGMSAmount(now.cost_item1);
            ui.SetTextByFlag(skin.need_item0.num, `${spare}/${now.cost_num1}`, spare >= now.cost_num1);
        }
        showGearCost(skin.need_item1, now.cost_item2, now.cost_num2);
        for (const part of [skin.need_g, skin.sheng_jie]) ui.ShowCtrl(part, !!next);
        ui.ShowCtrl(skin.over_page, !next);
    }
}
