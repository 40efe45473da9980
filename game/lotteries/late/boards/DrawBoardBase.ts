import { coloured } from '#engine';
import { Observer } from '#core';
import {
    PAPER_COLOR,
    BaseItemRenderer,
    clockText,
    EVT_DRAW_ACTIVITY,
    EVT_DRAW_LOG,
    EVT_RANK,
    MsgCard2,
    partN,
    s_item_type,
    ui,
    VQLotteryInfoMgr,
    WndBase,
} from '#game';
import { MsgML2, RankDataMgr, VQRouletteRecordMgr, type RRecordInfo } from '#late';
import type { GoldenEggsSkin, GoldenEggTblSkin } from '#types';
import { TEXT } from '#texts';

const CLOCK_MS = 500,
    LOG_MS = 3000;
const PLACES = 3;

type BoardSkin = Pick<
    GoldenEggsSkin,
    'end_time' | 'record' | 'top_name1' | 'top_name2' | 'top_name3' | 'top_value1' | 'top_value2' | 'top_value3'
>;

/** A draw event that is open on some days: its time, the last wins of all players, and the best three of its ranking. */
export abstract class DrawBoardBase<S extends BoardSkin> extends WndBase<S> {
    /** One of `DRAW_ACTIVITY`. */
    protected abstract readonly activity: number;
    protected abstract readonly logType: number;
    protected abstract readonly rankType: number;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.record, [], DrawLogTbl);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_DRAW_ACTIVITY, this.checkOpen);
        this.listen(Observer, EVT_DRAW_LOG, this.showLog);
        this.listen(Observer, EVT_RANK, this.showTopThree);
        this.every(CLOCK_MS, this.showClock);
        this.every(LOG_MS, this.askForNews);
        this.askForNews();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.showClock();
        this.showLog();
        this.showTopThree();
    }

    /** Whether it can be drawn now; else the player is told. */
    protected get isOpen(): boolean {
        return this.checkOpen() && (VQLotteryInfoMgr.Ins.LastTime > 0 || ui.refuse(TEXT.lotteryEventOver));
    }

    private checkOpen(): boolean {
        if (VQLotteryInfoMgr.Ins.OpenLottery === this.activity) return true;
        ui.refuse(TEXT.lotteryEventOver);
        this.SimpleClose();
        return false;
    }

    private askForNews(): void {
        MsgML2.QueryLuckWheelListReq(this.logType).send();
        MsgCard2.CreateQueryRankInfo(this.rankType, 0, PLACES - 1).send();
    }

    /** Until a draw's show has ended, nothing may tell what it won. */
    protected get isDrawing(): boolean {
        return false;
    }

    private showClock(): void {
        const left = Math.max(0, VQLotteryInfoMgr.Ins.LastTime),
            text = left ? ui.text(TEXT.eventTimeLeft, clockText(left)) : coloured(PAPER_COLOR.green, ui.text(TEXT.seasonOver));
        ui.SetTextFlow(this.curSkin?.end_time, text);
    }

    private showLog(): void {
        if (this.isDrawing) return;
        ui.SetLogData(this.curSkin?.record, VQRouletteRecordMgr.Ins.GetRRInfoArr(this.logType));
    }

    private showTopThree(): void {
        const skin: BoardSkin | null | undefined = this.curSkin,
            ranking = RankDataMgr.Ins.getRankByType(this.rankType),
            top = ranking?.getTopThree() ?? [],
            vacant = ranking ? ui.text(TEXT.topPlaceVacant) : '';
        for (let i = 0; i < PLACES; i++) {
            const entry = top[i];
            ui.SetText(partN(skin, 'top_name', i + 1), entry?.name ?? vacant);
            ui.SetText(partN(skin, 'top_value', i + 1), entry ? ui.text(TEXT.topDrawerScore, entry.val) : '');
        }
    }
}

/** A win of any player. */
export class DrawLogTbl extends BaseItemRenderer<GoldenEggTblSkin, RRecordInfo> {
    static skin = 'Golden_egg_tblSkin';

    override OnDataChg(): void {
        const { sName, i64ItemType, i32Num } = this.data;
        ui.SetText(this.parts.user_name, sName);
        ui.SetText(this.parts.reward, `${s_item_type.Ins.QueryName(i64ItemType)}x${i32Num}`);
    }
}
