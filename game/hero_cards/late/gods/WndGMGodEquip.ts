import { HorizontalLayout } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import {
    BaseItemRenderer,
    CardInfo,
    CfgOpFunc,
    EVT_ARTIFACT_UP,
    EVT_GM_CARD,
    EVT_GM_EQUIP,
    EVT_GOD_EQUIP_DONE,
    EVT_ITEMS,
    FLAG,
    GMSuitFlag,
    GOD_MER_HIGHEST_LEV,
    GodHead,
    GodMerMgr,
    HANDBOOK_TAB,
    hasArtifactDot,
    hasOwnArtifactDot,
    IconInfoMgr,
    ITEM,
    ITEM_ATTR,
    JUMP,
    MainCommon,
    MsgVX,
    partN,
    POS_GOD_EQUIP,
    s_card,
    s_equip,
    s_equip_suit_new,
    s_sj_artifact_amend,
    s_sj_artifact_lev_up,
    showAttrRows,
    SYSTEM,
    ui,
    VQAttrObserver,
    VQCardInfoMgr,
    VQComAttrMgr,
    VQItemInfo,
    WND,
    WndComponentBase,
    WndGodMerMain,
} from '#game';
import { FATE_LOCKED, showArtifact, showFateEffects } from '#late';
import type { GodGearSkin, GodGearSlotSkin, GodGearTblSkin } from '#types';
import { TEXT } from '#texts';

const UP_INTERVAL_MS = 500;
const COSTS = [0, 1, 2];
/** What `checkUpStatus` returns. */
const UP = { ready: 0, top: -1 };

/** A god mercenary's six pieces of equipment with their suits, and its artifact. */
export class WndGMGodEquipBase extends WndComponentBase<GodGearSkin> {
    protected cardInfo: CardInfo | null = null;
    /** The empty position for which the bag's pieces are listed; 0 for none. */
    private clickPos = 0;

    override get ComponentClses() {
        return [GodHead];
    }

    get CardUid(): number {
        return this.cardInfo?.ID ?? 0;
    }

    get CardType(): number {
        return this.cardInfo?.TypeID ?? 0;
    }

    private get artifact(): VQItemInfo | undefined {
        return GodMerMgr.Ins.GetPosInfo(this.CardUid, POS_GOD_EQUIP) ?? undefined;
    }

    private get isArtifactLocked(): boolean {
        return (this.cardInfo?.rank ?? 0) < GOD_MER_HIGHEST_LEV;
    }

    OpenFor(cardType: number): void {
        this.cardInfo = VQCardInfoMgr.Ins.GetCardInfoByTypeId(cardType);
        ui.SetScrollY(this.curSkin?.fates_view, 0);
        if (this.cardInfo) UIMgr.Ins.CheckOpen((this.constructor as typeof WndGMGodEquip).wnd.id, WndGodMerMain.Ins.SubObj);
    }

    SetClickPos(pos: number): void {
        this.clickPos = pos;
        this.showEquip();
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin!,
            inRow = () => Object.assign(new HorizontalLayout(), { gap: 8 });
        ui.InitList(skin.list, [], GodArtifactTbl, inRow());
        ui.InitList(skin.equip_list, [], GodEquipTbl, inRow());
        for (const pos of GodMerMgr.Ins.POS_ARR) ui.AddClickCTEvt(partN(skin, 'slot', pos), () => this.onTip(pos));
        for (const i of COSTS) this.AddEvtObj(partN(skin, 'need_item', i), MainCommon.ShowItemTip);
        this.AddEvt('god_equip_g', this.onSoulEquip);
        this.AddClickCTEvt('sheng_jie', this.onUp, this, UP_INTERVAL_MS);
        this.AddEvt('bag', () => ui.openFor(WND.godMercenaryEquipmentBag, this.CardUid));
        this.AddEvt('equip', () => ui.openFor(WND.godMercenaryEquipmentEnhance, this.CardType));
        this.AddEvt('fen_jie', () => ui.openFor(WND.godMercenaryEquipmentDismantle));
        this.AddEvt('go', () => CfgOpFunc(JUMP.artifactBag));
        this.AddEvt('handbook', this.onHandbookClick);
    }

    override OnInit(): void {
        super.OnInit();
        for (const id of [FLAG.gmSoulEquip, FLAG.gmGodEquip, FLAG.gmSuit]) this.listenFlag(id, this.showAll);
        for (const event of [EVT_GM_EQUIP, EVT_GOD_EQUIP_DONE]) this.listen(Observer, event, this.OnUpdateUI);
        for (const event of [EVT_ARTIFACT_UP, EVT_ITEMS, EVT_GM_CARD]) this.listen(Observer, event, this.showAll);
        this.listen(VQAttrObserver, ITEM.money, this.showItem);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.clickPos = 0;
        this.showAll();
    }

    private showAll(): void {
        this.getComponent(GodHead)!.show(this.cardInfo);
        this.showEquip();
        this.showSoulEqp();
        this.updGodEquipList();
        this.showItem();
    }

    // Equipment

    private showEquip(): void {
        const skin = this.curSkin;
        if (!skin) return;
        const gods = GodMerMgr.Ins,
            uid = this.CardUid;
        for (const pos of gods.POS_ARR) {
            const slot: GodGearSlotSkin = ui.getCtrl(skin, `slot${pos}`),
                item = gods.GetPosInfo(uid, pos);
            ui.ShowCtrl(slot.equip, !!item);
            if (item) MainCommon.SetGMEquipItem(slot.equip, item.TypeID, item.GetAttr(ITEM_ATTR.enhance, 0));
            ui.ShowCtrl(slot.selected, pos === this.clickPos);
            ui.ShowCtrl(slot.flag, GMSuitFlag.Ins.GetBagFlag(uid) && gods.CanOnByPos(uid, pos));
        }
        ui.toggleAbleShow(skin.equip, !!gods.POS_ARR.some(pos => gods.GetPosInfo(uid, pos)), TEXT.equipGodFirst);
        const suits = gods.CalSuit(uid),
            pieces = this.clickPos ? VQComAttrMgr.Ins.GetGMEqpByPos(this.clickPos) : [];
        [skin.suit3, skin.suit6].forEach((parts, i) => {
            const row = suits[i] ? s_equip_suit_new.Ins.Query(suits[i]) : undefined;
            ui.SetText(parts.effect_name, row?.desc ?? ui.text(TEXT.suitEffectOfPieces, 3 * (i + 1)));
            ui.SetTextByFlag(parts.effect, row?.effect ?? ui.text(TEXT.suitEffectNeedsPieces, 3 * (i + 1)), !!row, undefined, FATE_LOCKED);
            ui.SetImgByFlag2(parts.icon, !!row);
            MainCommon.showIconStar(parts.star, row?.star_lev ?? 0);
        });
        ui.ShowCtrl(skin.suit_g, !this.clickPos);
        ui.ShowCtrl(skin.equip_g, !!this.clickPos);
        ui.ShowCtrl(skin.no_pieces, !pieces.length);
        ui.SetListData(skin.equip_list, pieces, `${uid} ${this.clickPos}`);
    }

    private onTip(pos: number): void {
        const item = GodMerMgr.Ins.GetPosInfo(this.CardUid, pos);
        if (item) ui.openFor(WND.godMercenaryEquipmentTip, item, this.CardUid);
        else this.SetClickPos(pos === this.clickPos ? 0 : pos);
    }

    // The artifact

    private showSoulEqp(): void {
        const { curSkin: skin, artifact, CardType: type } = this;
        if (!skin) return;
        const own = s_equip.Ins.Query(type);
        ui.ShowCtrl(skin.god_equip_red, hasArtifactDot(type) && GodMerMgr.Ins.CanOnByPos(this.CardUid, POS_GOD_EQUIP));
        ui.ShowCtrl(skin.yfth, hasOwnArtifactDot(type));
        ui.ShowCtrl(skin.G1, !artifact);
        ui.ShowCtrl(skin.G2, !!artifact);
        ui.ShowCtrl(skin.god_equip, !!artifact);
        ui.ShowCtrl(skin.god_lock, this.isArtifactLocked);
        if (artifact) showArtifact(skin.god_equip, artifact.TypeID, GodMerMgr.Ins.GetSoulLev(artifact.ID));
        if (this.isArtifactLocked) ui.SetStr(skin.need, TEXT.artifactNeedsGodLevel, GOD_MER_HIGHEST_LEV);
        else ui.SetText(skin.need, own ? ui.text(TEXT.ownArtifactOfGod, own.name) : ui.text(TEXT.godHasNoOwnArtifact));
        // An empty slot shows what the card's own artifact would bring.
        const fateOf = artifact?.TypeID ?? own?.id ?? 0,
            level = artifact ? GodMerMgr.Ins.GetSoulLev(artifact.ID) : -1,
            fateCard = showFateEffects(skin.fates, fateOf, level);
        ui.ShowCtrl(skin.fate_g, !!fateCard);
        ui.ShowCtrl(skin.no_fate, !fateCard);
        ui.SetText(skin.fate_friend_name, fateCard ? s_card.Ins.QueryName(fateCard) : '');
        ui.SetImg(skin.icon, fateCard ? IconInfoMgr.Ins.QueryCard(fateCard) : '');
    }

    /** Lists artifacts that are fated to this card first, then by level. */
    private updGodEquipList(): void {
        const uids = GodMerMgr.Ins.getArtifactsFor(this.CardType);
        ui.SetListData(this.curSkin?.list, uids, this.CardUid);
        ui.ShowCtrl(this.curSkin?.no_artifacts, !uids.length);
    }

    private showItem(): void {
        const { curSkin: skin, artifact } = this;
        if (!skin || !artifact) return;
        const type = artifact.TypeID,
            levels = s_sj_artifact_lev_up.Ins,
            level = GodMerMgr.Ins.GetSoulLev(artifact.ID),
            [now, next] = [levels.Query(type, level), levels.Query(type, level + 1)],
            covered = now?.hasCostItemMap ?? {},
            effect = s_sj_artifact_amend.Ins.GetNearItem(type, level);
        MainCommon.SetItemNameFull(skin.equip_name, type);
        showAttrRows(skin, { row: 'attr', name: 'equip_type', value: 'equip_now', gain: 'equip_next' }, now?.attObj ?? {}, next?.attObj);
        ui.SetStr(skin.equip_lev0, TEXT.godEquipmentLevel, level);
        ui.SetStr(skin.equip_next_lev0, next ? TEXT.godEquipmentLevel : TEXT.artifactLevelFull, level + 1);
        ui.SetText(skin.equip_power_now, Math.floor(now?.attBp ?? 0));
        ui.SetText(skin.power_num_up, now && next ? ui.text(TEXT.powerGainOfStep, Math.floor(next.attBp - now.attBp)) : '');
        ui.SetText(skin.next_get_effect, effect ? ui.text(TEXT.artifactEffectAtLevel, effect.rank_lev, effect.desc) : '');
        ui.ShowCtrl(skin.finish, !next);
        ui.ShowCtrl(skin.cost_g, !!next);
        ui.ShowCtrl(skin.sheng_jie_red, levels.checkUpStatus(type, level) === UP.ready);
        for (const i of COSTS) {
            const item = now?.getCostTypeByIdx(i) ?? 0,
                needed = now?.getCostNumByIdx(i) ?? 0,
                held = covered[item] ?? 0,
                [cell, label] = [partN(skin, 'need_item', i), partN(skin, 'need_num', i + 1)];
            for (const part of [cell, label]) ui.showInLayout(part, !!item && !!needed);
            if (item) MainCommon.SetItemById(cell, item);
            ui.SetTextByFlag(label, `${MainCommon.CostFormate(held)}/${MainCommon.CostFormate(needed)}`, held >= needed);
        }
    }

    private onUp(): void {
        const { artifact } = this;
        if (!artifact) return;
        const level = GodMerMgr.Ins.GetSoulLev(artifact.ID),
            status = s_sj_artifact_lev_up.Ins.checkUpStatus(artifact.TypeID, level),
            row = s_sj_artifact_lev_up.Ins.Query(artifact.TypeID, level);
        if (!row) return;
        if (status === UP.top) return void ui.refuse(TEXT.highestLevelReached);
        if (status === UP.ready) {
            const spent = row.costItemArrForServer;
            MsgVX.AskGMSoulUp(artifact.ID, spent.length, spent).send();
            return;
        }
        const isShort = (i: number) => (row.hasCostItemMap[row.getCostTypeByIdx(i)] ?? 0) < row.getCostNumByIdx(i),
            short = COSTS.find(i => row.getCostTypeByIdx(i) && isShort(i)) ?? 0;
        MainCommon.ItemUnEnoughTips(row.getCostTypeByIdx(short), row.getCostNumByIdx(short));
    }

    private onSoulEquip(): void {
        if (this.isArtifactLocked) ui.refuse(TEXT.artifactNeedsGodLevel, GOD_MER_HIGHEST_LEV);
        else if (this.artifact) ui.openFor(WND.artifactTip, this.artifact.ID, this.CardUid);
        else ui.refuse(TEXT.chooseArtifactBelow);
    }

    private onHandbookClick(): void {
        if (MainCommon.requireSystem(SYSTEM.handbooks)) ui.openFor(WND.handbooks, HANDBOOK_TAB.artifacts);
    }

    protected showHalf(isArtifact: boolean): void {
        const skin = this.curSkin!;
        for (const part of [skin.artifact_page, skin.artifact_tools]) ui.ShowCtrl(part, isArtifact);
        ui.ShowCtrl(skin.equipment_page, !isArtifact);
        ui.SetSelected(skin.show_artifact, isArtifact);
        ui.SetSelected(skin.show_equipment, !isArtifact);
    }
}

/** The artifact tab, from which the equipment is in reach too. */
export class WndGMGodEquip extends WndGMGodEquipBase {
    static get Ins(): WndGMGodEquip {
        return Ins(WndGMGodEquip);
    }
    static wnd = { id: WND.godMercenaryGear, skin: 'GodGearSkin' };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('show_artifact', () => this.showHalf(true));
        this.AddEvt('show_equipment', () => this.showHalf(false));
    }

    override OnInit(): void {
        super.OnInit();
        this.showHalf(true);
    }
}

/** The equipment as a tab of its own. */
export class WndGMEquip extends WndGMGodEquipBase {
    static get Ins(): WndGMEquip {
        return Ins(WndGMEquip);
    }
    static wnd = { id: WND.godMercenaryEquipment, skin: 'GodGearSkin' };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.showInLayout(this.curSkin?.show_artifact, false);
        this.AddEvt('show_equipment', () => this.showHalf(false));
        this.showHalf(false);
    }
}

abstract class GearTbl<D> extends BaseItemRenderer<GodGearTblSkin, D> {
    static skin = 'GodGearTblSkin';

    protected get window(): WndGMGodEquipBase {
        return this.GetCtrlClass() as WndGMGodEquipBase;
    }

    protected abstract onTap(): void;

    override OnCreateTbl(): void {
        this.AddEvtObj(this, this.onTap);
    }

    protected showTag(text: string): void {
        ui.SetText(this.parts.tag, text);
        ui.ShowCtrl(this.parts.tag_g, !!text);
    }
}

/** An artifact of the bag, by its uid. */
class GodArtifactTbl extends GearTbl<number> {
    override OnDataChg(): void {
        const gods = GodMerMgr.Ins,
            type = VQComAttrMgr.Ins.QueryItem(this.data)?.TypeID ?? 0;
        showArtifact(this.parts.equip, type, gods.GetSoulLev(this.data));
        if (gods.IsEquiped(this.data)) this.showTag(s_card.Ins.QueryName(gods.GetEquipCardType(this.data)));
        else this.showTag(type === WndGMGodEquip.Ins.CardType ? ui.text(TEXT.artifactMadeForGod) : '');
    }

    protected onTap(): void {
        ui.openFor(WND.artifactTip, this.data, this.window.CardUid);
    }
}

class GodEquipTbl extends GearTbl<VQItemInfo> {
    override OnDataChg(): void {
        const gods = GodMerMgr.Ins,
            item = this.data;
        MainCommon.SetGMEquipItem(this.parts.equip, item.TypeID, item.GetAttr(ITEM_ATTR.enhance, 0));
        this.showTag(gods.IsEquiped(item.ID) ? s_card.Ins.QueryName(gods.GetEquipCardType(item.ID)) : '');
    }

    protected onTap(): void {
        ui.openFor(WND.godMercenaryEquipmentTip, this.data, this.window.CardUid);
    }
}
