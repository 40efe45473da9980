import { escapeMarkup } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import {
    AllPKMgr,
    BaseItemRenderer,
    EVT_PK_INFO,
    EVT_PK_LOG,
    dateText,
    PAPER_COLOR,
    RANK_TYPE,
    ui,
    WND,
    WndBase,
    type EventInfo,
} from '#game';
import { MsgCard2, s_mine } from '#late';
import type { PkLogRowSkin, PkLogSkin } from '#types';
import { TEXT } from '#texts';

const PLAIN_COLOR = 0x4f4f4f;

/** The player's last fights of one kind, by `RANK_TYPE`. */
export class CWndPVPEvent extends WndBase<PkLogSkin> {
    static get Ins(): CWndPVPEvent {
        return Ins(CWndPVPEvent);
    }
    static wnd = { id: WND.pvpLog, skin: 'PkLogSkin', need_black: true };

    private PKData = AllPKMgr.Ins.GetData(RANK_TYPE.arena);

    OpenFor(pkType: number): void {
        this.PKData = AllPKMgr.Ins.GetData(pkType);
        UIMgr.Ins.OpenWindow(WND.pvpLog);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_PK_LOG, this.OnUpdateUI);
        this.listen(Observer, EVT_PK_INFO, this.askForLog);
        this.askForLog();
    }

    private askForLog(): void {
        const log = this.PKData;
        if (!log.GetEventInfoCount() || log.IsEventInfoExpired()) MsgCard2.CreatePKEventReq(log.ToptenzType).send();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.showList(Array.from({ length: this.PKData.GetEventInfoCount() }, (_, i) => this.PKData.GetEventInfo(i) ?? []).flat());
    }

    private showList(events: EventInfo[]): void {
        ui.InitList(this.curSkin?.list, events, this.PKData.ToptenzType === RANK_TYPE.mine ? MineLogTbl : PVPEvent_ItemRenderer);
        ui.ShowCtrl(this.curSkin?.none, !events.length && !this.PKData.IsEventInfoExpired());
    }
}

/** A fight for a place. */
export class PVPEvent_ItemRenderer extends BaseItemRenderer<PkLogRowSkin, EventInfo> {
    static skin = 'PkLogRowSkin';

    override OnDataChg(): void {
        const { parts, data } = this,
            { szOtherUserName, bIsAtker, bWin, i32PosChange, i32LeftSecs } = data,
            own = [PAPER_COLOR.green, ui.text(TEXT.you)],
            foe = [PAPER_COLOR.red, escapeMarkup(szOtherUserName)];
        ui.SetTextFlow(parts.desc, ui.text(TEXT.playerAttackedPlayer, ...(bIsAtker ? [...own, ...foe] : [...foe, ...own])));
        ui.SetImg(parts.result, bWin ? 'wd137_png' : 'wd137_1_png');
        ui.SetText(parts.time, dateText(i32LeftSecs));
        ui.showInLayout(parts.image_change, i32PosChange !== 0);
        ui.SetImg(parts.image_change, bWin ? 'bg140_png' : 'bg140_1_png');
        ui.SetText(parts.change, i32PosChange || ui.text(TEXT.arenaPlaceUnchanged));
        ui.SetTxtColor(parts.change, i32PosChange ? PAPER_COLOR.green : PLAIN_COLOR);
    }
}

/** A fight for a mine, which stands in place of the change. */
class MineLogTbl extends BaseItemRenderer<PkLogRowSkin, EventInfo> {
    static skin = 'PkLogRowSkin';

    override OnDataChg(): void {
        const { parts, data } = this;
        for (const part of [parts.result, parts.image_change, parts.change]) ui.showInLayout(part, false);
        ui.SetTextFlow(
            parts.desc,
            ui.text(TEXT.chipsTakenFromYou, escapeMarkup(data.szOtherUserName), s_mine.Ins.QueryName(data.i32PosChange)),
        );
        ui.SetText(parts.time, dateText(data.i32LeftSecs));
    }
}
