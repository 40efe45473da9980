import { HorizontalLayout } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import {
    ATTR,
    BaseItemRenderer,
    canJump,
    CfgOpFunc,
    DEPTH,
    EVT_ARENA_TOP,
    MainCommon,
    partN,
    RANK_TYPE,
    ui,
    VQAttrObserver,
    WND,
    WndBase,
} from '#game';
import { EightDayActMgr, s_activity_op, type s_activity_op_item } from '#late';
import type { GetStrongerSkin, SettleMentTblSkin } from '#types';
import { TEXT } from '#texts';

const GROUPS = [1, 2, 3];
/** What each ranking asks for. */
const TITLES: Record<number, number> = {
    [RANK_TYPE.level]: TEXT.climbRankingByLevel,
    [RANK_TYPE.petPoints]: TEXT.climbRankingByPets,
    [RANK_TYPE.godPoints]: TEXT.climbRankingByGods,
    [RANK_TYPE.equipment]: TEXT.climbRankingByEquipment,
    [RANK_TYPE.power]: TEXT.climbRankingByPower,
    [RANK_TYPE.stages]: TEXT.climbRankingByStages,
    [RANK_TYPE.jewels]: TEXT.climbRankingByJewels,
    [RANK_TYPE.mounts]: TEXT.climbRankingByMounts,
    [RANK_TYPE.talismans]: TEXT.climbRankingByTalismans,
    [RANK_TYPE.weapons]: TEXT.climbRankingByGodWeapons,
    [RANK_TYPE.wings]: TEXT.climbRankingByWings,
    [RANK_TYPE.formations]: TEXT.climbRankingByFormations,
    [RANK_TYPE.beasts]: TEXT.climbRankingByBeasts,
    [RANK_TYPE.states]: TEXT.climbRankingByStates,
    [RANK_TYPE.runes]: TEXT.climbRankingByRunes,
};

/** Ways to grow stronger for the day's ranking; without a ranking, for more power. */
export class WndActivityOp extends WndBase<GetStrongerSkin> {
    static get Ins(): WndActivityOp {
        return Ins(WndActivityOp);
    }
    static wnd = { id: WND.getStronger, skin: 'GetStrongerSkin', zVal: DEPTH.eventAwards, need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        for (const group of GROUPS) ui.InitList(partN(this.curSkin, 'award_list', group), [], WndActivityOpTbl, new HorizontalLayout());
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_ARENA_TOP, this.OnUpdateUI);
        this.listen(VQAttrObserver, ATTR.level, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const rankType = -EightDayActMgr.Ins.QueryTopActItems()[0]?.id || RANK_TYPE.power,
            ways = s_activity_op.Ins.views(s_activity_op.Ins.QueryByType(rankType)).filter(
                way => MainCommon.CheckOpen(way.openLev) && canJump(way.opId),
            );
        ui.SetText(this.curSkin?.title2, TITLES[rankType] ? ui.text(TITLES[rankType]) : '');
        for (const group of GROUPS) {
            const own = ways.filter(way => way.groupType === group);
            ui.showInLayout(partN(this.curSkin, 'g', group), own.length > 0);
            ui.SetListData(partN(this.curSkin, 'award_list', group), own);
        }
    }
}

class WndActivityOpTbl extends BaseItemRenderer<SettleMentTblSkin, s_activity_op_item> {
    static skin = 'Settle_ment_tblSkin';

    override OnCreateTbl(): void {
        this.AddEvt('img', () => {
            const { opId } = this.data;
            UIMgr.Ins.CloseAllWindow();
            CfgOpFunc(opId);
        });
    }

    override OnDataChg(): void {
        ui.SetBtnImg(this.parts.img, this.data.icon);
        ui.SetBtnText(this.parts.img, this.data.iconText);
    }
}
