import { Ins, Observer, UIMgr } from '#core';
import {
    BaseItemRenderer,
    canJump,
    CARD_KIND,
    CfgOpFunc,
    EQUIP_POSITIONS,
    EVT_OTHER_PLAYER,
    EVT_OTHER_PLAYER_ATTRS,
    EVT_OTHER_PLAYER_RANKS,
    GetEqpPosDesc,
    GetTypeIdByHeroType,
    JUMP,
    MainCommon,
    ownName,
    partN,
    s_card,
    s_equip,
    s_sys_open_limit,
    ui,
    VQComAttrMgr,
    WND,
    WndBase,
} from '#game';
import { attrLayout, HERO_SHEET, RankPlayerMgr, RoleAttrTbl, WndUserOther, type CardTrainRankInfo, type OtherPlayerPart } from '#late';
import type { OtherPlayerCompareRowSkin, OtherPlayerCompareSkin, OtherPlayerSkin, RoleAttrSkin } from '#types';
import { TEXT } from '#texts';

/** The kind of enhancement that shows on the pieces. */
export const ENHANCED_POSITIONS = 2;

/** A window about one other player, whose details it asks for. */
abstract class WndOtherPlayerBase<S> extends WndBase<S> {
    protected idUser = 0;
    /** What it shows. */
    protected readonly parts: readonly OtherPlayerPart[] = ['look'];

    openFor(userId: number): void {
        this.idUser = userId;
        UIMgr.Ins.OpenWindow(this.wndId);
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_OTHER_PLAYER, EVT_OTHER_PLAYER_ATTRS, EVT_OTHER_PLAYER_RANKS])
            this.listen(Observer, event, this.OnUpdateUI);
        RankPlayerMgr.Ins.ask(this.idUser, ...this.parts);
    }
}

/** His figure and what he wears. */
export class WndRankPlayerDetail extends WndOtherPlayerBase<OtherPlayerSkin> {
    static get Ins(): WndRankPlayerDetail {
        return Ins(WndRankPlayerDetail);
    }
    static wnd = { id: WND.otherPlayerDetail, skin: 'OtherPlayerSkin', need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('bt_detail', () => ui.openFor(WND.otherPlayerAttributes, this.idUser));
        this.AddEvt('bt_compare', () => ui.openFor(WND.otherPlayerCompare, this.idUser));
        this.AddEvt('btn_chat', () => WndUserOther.Ins.OpnByUid(this.idUser));
        for (const pos of EQUIP_POSITIONS)
            this.AddEvtObj(partN(this.curSkin, 'equip', pos)?.piece, () => {
                const details = RankPlayerMgr.Ins;
                if (details.getEquipInfo(this.idUser, pos) || details.getEquipInfoEx(this.idUser, pos))
                    ui.openFor(WND.otherPlayerEquipmentTip, this.idUser, pos);
            });
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            look = RankPlayerMgr.Ins.getUserLookInfo(this.idUser),
            isOther = !MainCommon.IsMe(this.idUser);
        this.updEquipInfo();
        ui.showInLayout(skin?.btn_chat, isOther && ui.isBuilt(WND.otherPlayer));
        ui.showInLayout(skin?.bt_compare, isOther);
        ui.ShowCtrl(skin?.role_model, !!look);
        ui.SetText(skin?.uname, look?.szName ?? '');
        MainCommon.SetVipImg(skin?.vip_lev, look?.vipLev ?? 0);
        ui.SetText(skin?.power, MainCommon.MoneyFormate(look?.power ?? 0));
        if (look) MainCommon.ShowUserInfoByRankLookInfo(skin?.role_model, look);
    }

    private updEquipInfo(): void {
        const details = RankPlayerMgr.Ins,
            levels = details.getEquipPosInfo(this.idUser, ENHANCED_POSITIONS)?.levels;
        for (const pos of EQUIP_POSITIONS) {
            const cell = partN(this.curSkin, 'equip', pos),
                worn = details.getEquipInfoEx(this.idUser, pos) ?? details.getEquipInfo(this.idUser, pos),
                row = worn && s_equip.Ins.Query(worn.itemType),
                soul = details.getSoulRankInfo(this.idUser, pos)?.soulLev ?? 0,
                level = levels?.[pos - 1] ?? 0;
            MainCommon.SetItemById(cell?.piece, worn?.itemType ?? 0);
            ui.ShowCtrl(cell?.piece, !!row);
            ui.SetText(cell?.place, row ? '' : GetEqpPosDesc(pos));
            ui.SetText(cell?.equip_lev, row ? `Lv.${row.lev_req}` : '');
            ui.SetText(cell?.star, soul ? ui.text(TEXT.heroStars, soul) : '');
            ui.ShowCtrl(cell?.starimg, soul > 0);
            if (row && level && !soul) ui.SetText(cell?.star, `+${level}`);
        }
    }
}

/** His battle attributes, in the order of the player's own. */
export class WndRankPlayerAttr extends WndOtherPlayerBase<RoleAttrSkin> {
    static get Ins(): WndRankPlayerAttr {
        return Ins(WndRankPlayerAttr);
    }
    static wnd = { id: WND.otherPlayerAttributes, skin: 'RoleAttrSkin', need_black: true };

    protected override readonly parts: readonly OtherPlayerPart[] = ['look', 'attrs'];

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], RoleAttrTbl, attrLayout());
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            look = RankPlayerMgr.Ins.getUserLookInfo(this.idUser),
            attrs = RankPlayerMgr.Ins.getUserAttrInfo(this.idUser) ?? [];
        MainCommon.showCommonRoleAvatar(skin?.avatar, look?.lookFace, look?.jobQuality, this.idUser);
        ui.SetText(skin?.battlePower, MainCommon.MoneyFormate(look?.power ?? 0));
        ui.SetListData(
            skin?.list,
            HERO_SHEET.flatMap(([effect]) => attrs.filter(it => it.attrType === effect).map(it => ({ effect, value: it.attrVal }))),
        );
    }
}

/** These kinds come first. */
const FIRST_KINDS: readonly number[] = [CARD_KIND.godMercenary, CARD_KIND.mercenary];

const openLevel = ({ cardType }: CardTrainRankInfo) => s_sys_open_limit.Ins.getLev(GetTypeIdByHeroType(cardType));

/** His cards beside the player's own, kind by kind. */
export class WndRankPlayerCompare extends WndOtherPlayerBase<OtherPlayerCompareSkin> {
    static get Ins(): WndRankPlayerCompare {
        return Ins(WndRankPlayerCompare);
    }
    /** In front of the details, which lead to this window. */
    static wnd = {
        id: WND.otherPlayerCompare,
        skin: 'OtherPlayerCompareSkin',
        zVal: WND.otherPlayerAttributes,
        need_black: true,
    };

    protected override readonly parts: readonly OtherPlayerPart[] = ['look', 'cardRanks'];

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], CompareTbl);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            look = RankPlayerMgr.Ins.getUserLookInfo(this.idUser);
        MainCommon.showSelfRoleTopEff(skin?.avatar_self.eff);
        MainCommon.showSelfJobQuality(skin?.avatar_self.job_qua);
        ui.SetText(skin?.name_self, ownName());
        ui.SetText(skin?.power_self, MainCommon.MoneyFormate(VQComAttrMgr.Ins.GetBv()));
        MainCommon.showCommonRoleAvatar(skin?.avatar_other, look?.lookFace, look?.jobQuality, this.idUser);
        ui.SetText(skin?.name_other, look?.szName ?? '');
        ui.SetText(skin?.power_other, MainCommon.MoneyFormate(look?.power ?? 0));
        ui.SetListData(skin?.list, this.rows());
    }

    /** The kinds that are open to the player. */
    private rows(): CardTrainRankInfo[] {
        const isOpen = ({ cardType }: CardTrainRankInfo) => {
            const system = GetTypeIdByHeroType(cardType);
            return cardType !== CARD_KIND.ring && (!system || s_sys_open_limit.Ins.checkOpen(system));
        };
        const order = (it: CardTrainRankInfo) => {
            const first = FIRST_KINDS.indexOf(it.cardType);
            return first < 0 ? openLevel(it) + FIRST_KINDS.length : first;
        };
        return (RankPlayerMgr.Ins.getUserRankInfo(this.idUser) ?? []).filter(isOpen).sort((a, b) => order(a) - order(b));
    }
}

/** Where a kind of cards grows. */
const JUMPS: Readonly<Record<number, number>> = {
    [CARD_KIND.mercenary]: JUMP.petHub,
    [CARD_KIND.godMercenary]: JUMP.godMercenaries,
    [CARD_KIND.wing]: JUMP.wing,
    [CARD_KIND.mount]: JUMP.mount,
    [CARD_KIND.weapon]: JUMP.godWeapon,
    [CARD_KIND.talisman]: JUMP.talisman,
    [CARD_KIND.formation]: JUMP.formation,
    [CARD_KIND.state]: JUMP.state,
    [CARD_KIND.beast]: JUMP.beast,
    [CARD_KIND.lineage]: JUMP.lineage,
    [CARD_KIND.maid]: JUMP.maid,
    [CARD_KIND.warBook]: JUMP.warBook,
    [CARD_KIND.godSpear]: JUMP.godSpear,
    [CARD_KIND.specialArmour]: JUMP.specialArmour,
};

class CompareTbl extends BaseItemRenderer<OtherPlayerCompareRowSkin, CardTrainRankInfo> {
    static skin = 'OtherPlayerCompareRowSkin';

    override OnCreateTbl(): void {
        this.AddEvt('bt_jump', () => {
            const { cardType } = this.data;
            // The open windows would cover the one that opens.
            UIMgr.Ins.CloseAllWindow();
            CfgOpFunc(JUMPS[cardType]);
        });
    }

    override OnDataChg(): void {
        const { parts } = this,
            { cardType, rankLev, power } = this.data,
            details = RankPlayerMgr.Ins,
            own = details.getSelfTotalPower(cardType),
            most = Math.max(own, power, 1);
        ui.ShowCtrl(parts.bt_jump, canJump(JUMPS[cardType] ?? 0));
        ui.toggleAbleShow(parts.bt_jump, s_card.Ins.isOpen(cardType), () => s_card.Ins.isOpen(cardType, true));
        ui.SetText(parts.type_desc, s_card.Ins.GetTypeDesc(cardType));
        ui.SetText(parts.rank_lev, details.isShowRankLev(cardType) ? s_card.Ins.GetRankDescEx(cardType, rankLev) : '');
        ui.SetPrgCustomText(parts.prg_self, own, most, MainCommon.MoneyFormate(own));
        ui.SetPrgCustomText(parts.prg_other, power, most, MainCommon.MoneyFormate(power));
    }
}
