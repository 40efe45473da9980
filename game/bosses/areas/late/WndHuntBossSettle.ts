import { getTimer, type DisplayObject } from '#engine';
import { Ins, Observer } from '#core';
import {
    AMDynInfoMgr,
    ATTR,
    awardSlots,
    BaseItemRenderer,
    BATTLE_STEP,
    BattleMgr,
    DEPTH,
    EVT_RANK,
    fillSlots,
    JUMP,
    leadBack,
    MainCommon,
    MsgCard2,
    ownAttr,
    ownName,
    RANK_TYPE,
    revealNext,
    slotParts,
    ui,
    WND,
    WndBase,
} from '#game';
import { HuntBossMgr, RankDataInfo, RankDataMgr } from '#late';
import type { HuntDamageRowSkin, HuntResultSkin } from '#types';
import { TEXT } from '#texts';

const HOLD_MS = 3000,
    TICK_MS = 60;
/** The place of the row that says that nobody is ranked. */
const NOBODY = -999;

/** The result of a fight against an area's boss: the players by their damage, and what was found. */
export class WndHuntBossSettle extends WndBase<HuntResultSkin> {
    static get Ins(): WndHuntBossSettle {
        return Ins(WndHuntBossSettle);
    }
    static wnd = { id: WND.huntResult, skin: 'HuntResultSkin', zVal: DEPTH.battleResult, need_black: true, not_close: true };

    private hiddenSlots: DisplayObject[] = [];
    private closesAt = 0;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.whd_list, [], BossDamageRankTbl);
        for (const slot of slotParts(this.curSkin)) this.AddEvtObj(slot.goos_icon, e => MainCommon.ShowItemTip(e));
        this.AddEvt('award', this.SimpleClose);
    }

    override OnInit(): void {
        super.OnInit();
        this.holdGains();
        this.listen(Observer, EVT_RANK, this.updRankInfo);
        MsgCard2.CreateQueryRankInfo(RANK_TYPE.mapBoss, 0, 19, HuntBossMgr.Ins.huntBossRankType).send();
        this.updAward();
        this.every(TICK_MS, this.OnTimerUpdateCD);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.updRankInfo();
        this.OnTimerUpdateCD();
    }

    private updRankInfo(): void {
        const { curSkin: skin } = this,
            { huntBossRankType, begHuntBossHP } = HuntBossMgr.Ins,
            ranking = RankDataMgr.Ins.getRankByType(huntBossRankType),
            place = ranking?.GetUserTop() ?? 0,
            total = ranking?.GetUserValue() ?? 0,
            entries = ranking?.GetAllRankData() ?? [],
            // An older ranking is from before the fight.
            isKnown = this.isAnswered(),
            ownPlace = place ? ui.text(TEXT.place, place) : ui.text(TEXT.unranked);
        ui.SetListData(skin?.whd_list, entries.length || !isKnown ? [...entries] : [RankDataInfo.of({ pos: NOBODY })]);
        ui.SetText(skin?.uname, ownName());
        ui.SetText(skin?.pm, isKnown ? ownPlace : '');
        ui.SetText(skin?.title1, isKnown ? MainCommon.MoneyFormate(total) : '');
        ui.SetText(skin?.title, isKnown ? MainCommon.MoneyFormate(Math.max(0, total - begHuntBossHP)) : '');
    }

    private updAward(): void {
        this.hiddenSlots = fillSlots(this.curSkin, awardSlots(AMDynInfoMgr.Ins.battleGains));
        this.closesAt = getTimer() + HOLD_MS;
    }

    /** Shows one find after the other, and closes when its time is over. */
    private OnTimerUpdateCD(): void {
        const left = Math.max(0, this.closesAt - getTimer());
        if (!revealNext(this.hiddenSlots) && !left) return this.SimpleClose();
        ui.SetBtnText(this.curSkin?.award, ui.text(TEXT.claimAwardIn, Math.floor(left / 1000)));
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.stopListening();
        const battle = BattleMgr.Ins,
            isOver = battle.CheckBattleStep(BATTLE_STEP.result);
        battle.ClearBossBox();
        // The next battle also closes this window, and must stay in sight.
        if (isOver) leadBack(JUMP.bossHall);
        battle.ResetBattleRun();
    }
}

class BossDamageRankTbl extends BaseItemRenderer<HuntDamageRowSkin, RankDataInfo> {
    static skin = 'HuntDamageRowSkin';

    override OnDataChg(): void {
        const { mine_g, pm, uname, title } = this.parts,
            { pos, id, name, val } = this.data,
            isNobody = pos === NOBODY;
        ui.ShowCtrl(mine_g, !isNobody && id === ownAttr(ATTR.id));
        ui.SetText(pm, isNobody ? '' : ui.text(TEXT.place, pos));
        ui.SetText(uname, isNobody ? ui.text(TEXT.bossBeaten) : name);
        ui.SetText(title, isNobody ? '' : MainCommon.MoneyFormate(val));
    }
}
