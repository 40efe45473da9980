import { Ins, Observer } from '#core';
import {
    BaseItemRenderer,
    checkBagRoom,
    EVT_QMDB,
    FLAG,
    FlagBase,
    GetCurDailyByQmdbTime,
    MainCommon,
    s_gift,
    ui,
    WND,
    WndBase,
    type FlagTriggers,
} from '#game';
import { GROUP_LOTTERY_MAX_ATTR_NUM, QmdbMgr } from '#late';
import type { GroupLotterySkin, GroupLotteryStageSkin } from '#types';
import { TEXT } from '#texts';

/** The lottery that runs. */
export const GROUP_LOTTERY = 1;
export const GROUP_LOTTERY_WINNERS = 3;

/** The draw that the whole server shares: players join, and each stage pays once enough have. */
export class WndGroupLottery extends WndBase<GroupLotterySkin> {
    static get Ins(): WndGroupLottery {
        return Ins(WndGroupLottery);
    }
    static wnd = { id: WND.groupLottery, skin: 'GroupLotterySkin', need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('join', () => QmdbMgr.Ins.sendLotteryReq(GROUP_LOTTERY));
        ui.InitList(this.curSkin?.stages, [], StageTbl);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_QMDB, this.OnUpdateUI);
        this.every(1000, this.onTime);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            mgr = QmdbMgr.Ins,
            row = mgr.rowOf(GROUP_LOTTERY),
            round = mgr.getInfoRound(GROUP_LOTTERY),
            hasJoined = mgr.hasJoined(GROUP_LOTTERY);
        // Each round's end draws another winner.
        this.askOnce(() => mgr.sendQueryGLGrandUserReq(GROUP_LOTTERY), round);
        if (!skin) return;
        ui.SetStr(skin.round, TEXT.groupDrawRound, round);
        ui.SetStr(skin.joined, TEXT.groupDrawPlayers, mgr.getAttNum(GROUP_LOTTERY));
        MainCommon.showGiftWithEffects(s_gift.Ins.QueryImm(row?.Package_id ?? 0), skin, 'item');
        ui.SetBtnText(skin.join, ui.text(hasJoined ? TEXT.groupDrawJoined : TEXT.joinGroupDraw));
        ui.SetEnable(skin.join, !hasJoined);
        ui.SetListData(
            skin.stages,
            Array.from({ length: GROUP_LOTTERY_MAX_ATTR_NUM }, (_, i) => i + 1),
        );
        const names = Array.from({ length: GROUP_LOTTERY_WINNERS }, (_, i) => mgr.getSzName(i + 1)).filter(Boolean);
        ui.SetText(
            skin.winners,
            names.length ? ui.text(TEXT.groupDrawFormerWinners, names.join('、')) : ui.text(TEXT.groupDrawAwaitsWinner),
        );
        this.onTime();
    }

    private onTime(): void {
        ui.SetText(this.curSkin?.left_time, GetCurDailyByQmdbTime());
    }
}

/** A stage, by its number. */
class StageTbl extends BaseItemRenderer<GroupLotteryStageSkin, number> {
    static skin = 'GroupLotteryStageSkin';

    override OnCreateTbl(): void {
        ui.AddClickCTEvt(
            this.parts.get,
            () => {
                const take = () => QmdbMgr.Ins.sendPhaseGiftReq(this.data);
                if (QmdbMgr.Ins.canTake(GROUP_LOTTERY, this.data) && checkBagRoom()) take();
            },
            this,
        );
    }

    override OnDataChg(): void {
        const { parts, data: stage } = this,
            mgr = QmdbMgr.Ins,
            row = mgr.rowOf(GROUP_LOTTERY),
            canTake = mgr.canTake(GROUP_LOTTERY, stage),
            hasTaken = mgr.hasTaken(GROUP_LOTTERY, stage),
            need = [row?.Need_num1, row?.Need_num2, row?.Need_num3][stage - 1] ?? 0;
        ui.SetStr(parts.title, TEXT.groupDrawNeedsPlayers, need);
        ui.SetPrgCustomText(
            parts.pro,
            mgr.getPrgVal(GROUP_LOTTERY, stage),
            mgr.setAndGetValMax(GROUP_LOTTERY),
            `${Math.min(mgr.getAttNum(GROUP_LOTTERY), need)}/${need}`,
        );
        MainCommon.showGiftWithEffects(s_gift.Ins.QueryImm(row?.getAttrType(stage) ?? 0), parts, 'item');
        const [label, reason] = mgr.hasJoined(GROUP_LOTTERY)
            ? [TEXT.goalNotYetReached, TEXT.goalNotYetReached]
            : [TEXT.groupDrawNotJoined, TEXT.joinGroupDrawFirst];
        ui.SetBtnText(parts.get, ui.text(hasTaken ? TEXT.done : canTake ? TEXT.claimBox : label));
        ui.SetEnable(parts.get, !hasTaken);
        ui.toggleAbleShow(parts.get, hasTaken || canTake, reason);
        ui.ShowCtrl(parts.flag, canTake);
    }
}

/** A stage's gift waits. */
export class QmdbFlag extends FlagBase {
    static get Ins(): QmdbFlag {
        return Ins(QmdbFlag);
    }
    override flagID = FLAG.qmdb;

    protected override triggers(): FlagTriggers {
        return { events: [EVT_QMDB] };
    }

    override UpdateOp(): void {
        this.Reset();
        this.Set(QmdbMgr.Ins.canTakeAny);
    }
}
