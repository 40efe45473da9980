import { Ins, Observer, UIMgr } from '#core';
import {
    AMDynInfoMgr,
    AutoBattleMgr,
    awardSlots,
    BATTLE_RESULT,
    BattleMgr,
    CommonItemTbl,
    DEPTH,
    EVT_RIVAL_FORMATIONS,
    GetDefLookFaceByType,
    GLORY_FORMATION_MAX_CARD_NUM,
    JUMP,
    leadBack,
    MainCommon,
    MultiBattleInfoMgr,
    PAPER_COLOR,
    partN,
    rowLayout,
    SendaiMgr,
    ui,
    WND,
    WndBase,
    type AwardSlot,
} from '#game';
import { SendaiTowerMgr } from '#late';
import type { SeriesResultSkin, SeriesTeamSkin } from '#types';
import { TEXT } from '#texts';

const TEAMS = 3;
const CLOSES_AFTER = 5;

/** The result of a series of battles: who won each, with which team, and the award of all. */
export class WndSendaiResult<S extends SeriesResultSkin = SeriesResultSkin> extends WndBase<S> {
    static get Ins(): WndSendaiResult {
        return Ins(WndSendaiResult);
    }
    static wnd: { id: number; skin: string; zVal: number; need_black: boolean } = {
        id: WND.trialResult,
        skin: 'SeriesResultSkin',
        zVal: DEPTH.battleResult,
        need_black: true,
    };

    /** The battle's activity type, which is gone once the team walks on. */
    protected actType = 0;
    private counter = 0;
    /** A replay pays nothing. */
    private gains: AwardSlot[] = [];

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.award_list1, [], CommonItemTbl, rowLayout());
        this.AddEvt('award', this.SimpleClose);
    }

    override OnInit(): void {
        super.OnInit();
        this.actType = BattleMgr.Ins.EType;
        this.counter = CLOSES_AFTER;
        this.gains = BattleMgr.Ins.hasAward && !BattleMgr.Ins.isReplay ? awardSlots(AMDynInfoMgr.Ins.battleGains) : [];
        this.listen(Observer, EVT_RIVAL_FORMATIONS, this.OnUpdateUI);
        this.every(1000, this.onTick);
        this.onTick();
    }

    /** What stands above the teams. */
    protected whatWasFought(isWin: boolean): string {
        const floors = SendaiMgr.Ins,
            fought = isWin ? floors.floorsPassed(this.actType) : floors.GetCurFloor(this.actType);
        // A replay has its own floor: others may have passed floors for the player since.
        return ui.text(TEXT.trialResultFloor, BattleMgr.Ins.isReplay ? SendaiTowerMgr.Ins.replayFloor : fought);
    }

    protected scoreText(won: number, lost: number): string {
        return ui.text(TEXT.progressCount, won, lost);
    }

    /** Leads back to where the battle began. */
    protected goBack(): void {
        ui.openFor(WND.mainCity);
        leadBack(JUMP.trialTower);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin: SeriesResultSkin | null = this.curSkin,
            series = MultiBattleInfoMgr.Ins,
            isWin = series.getWinFlag(),
            rounds = series.BakBattleRoundInfos.length;
        if (!skin) return;
        ui.ShowCtrl(skin.winG, isWin);
        ui.ShowCtrl(skin.failG, !isWin);
        ui.showInLayout(skin.needAllWin, series.extVal === rounds);
        ui.SetText(skin.score, this.scoreText(series.WinNum, rounds - series.WinNum));
        ui.SetText(skin.cs, this.whatWasFought(isWin));
        ui.SetListData(
            skin.award_list1,
            this.gains.map(it => ({ itemtype: it.itemId, item_data: it.itemNum })),
        );
        for (let n = 1; n <= TEAMS; n++) showTeams(partN(skin, 'team', n)!, n);
    }

    /** Counts down to the end. */
    protected onTick(): void {
        this.counter--;
        if (this.counter < 0) return this.SimpleClose();
        ui.SetBtnText(this.curSkin?.award, ui.text(this.gains.length ? TEXT.claimTowerAwardIn : TEXT.leaveTowerIn, this.counter));
    }

    override OnClosed(): void {
        super.OnClosed();
        const battle = BattleMgr.Ins;
        battle.ClearBossBox();
        battle.ResetBattleRun();
        UIMgr.Ins.CloseWindow(WND.fullChat);
        MultiBattleInfoMgr.Ins.resetWinFlag();
        AutoBattleMgr.Ins.comeBack(this.actType, () => this.goBack());
    }
}

/** The line-ups of both sides in one battle of the series, from 1. */
function showTeams(part: SeriesTeamSkin, n: number): void {
    const series = MultiBattleInfoMgr.Ins,
        sides = [series.getCardPosArr(n - 1, 1), series.getCardPosArr(n - 1, 2)],
        isWon = series.GetResult(n) === BATTLE_RESULT.WIN;
    ui.showInLayout(part, !!(sides[0] || sides[1]));
    ui.SetText(part.num, n);
    ui.SetAllTextAttr(part.result1, ui.text(isWon ? TEXT.towerRoundWon : TEXT.towerRoundLost), isWon ? PAPER_COLOR.green : PAPER_COLOR.red);
    ui.SetImg(part.bg1, isWon ? 'row_on_png' : 'row_png');
    sides.forEach((cards, side) => {
        for (let i = 0; i < GLORY_FORMATION_MAX_CARD_NUM; i++) {
            const slot = partN(part, 'Mercenary', 1 + i + side * GLORY_FORMATION_MAX_CARD_NUM)!;
            ui.ShowCtrl(slot, !!cards?.[i]);
            if (!cards?.[i]) continue;
            MainCommon.showCardIcon(slot, cards[i]);
            // Of the rival's hero only the job is known.
            const face = side ? GetDefLookFaceByType(cards[i]) : 0;
            if (face) MainCommon.SetRoleIcon(slot.icon, face);
        }
    });
}
