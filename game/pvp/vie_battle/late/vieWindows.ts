import { escapeMarkup } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import {
    BaseItemRenderer,
    CommonItemTbl,
    DEPTH,
    EVT_ACTIVITY_MAPS,
    EVT_VIE_HOLDER,
    EVT_VIE_LOG,
    dateText,
    ownName,
    PAPER_COLOR,
    rowLayout,
    s_gift,
    s_map,
    ui,
    WND,
    WndBase,
} from '#game';
import { MsgVX2, VieBattleMgr, VQSSJSMgr, type VieBattlePKLog } from '#late';
import type { PkLogRowSkin, PkLogSkin, VieGuardAwardSkin } from '#types';
import { TEXT } from '#texts';

/** What a guard pays: the award of the first win, or of those after it. */
export class WndSSJSAward extends WndBase<VieGuardAwardSkin> {
    static get Ins(): WndSSJSAward {
        return Ins(WndSSJSAward);
    }
    static wnd = { id: WND.vieBattleGuardAward, skin: 'VieGuardAwardSkin', zVal: DEPTH.vieBattlePopUp, need_black: true };

    private guardId = -1;

    openFor(map: number): void {
        this.guardId = map;
        UIMgr.Ins.OpenWindow(WND.vieBattleGuardAward);
    }

    get IsThrough(): boolean {
        return VQSSJSMgr.Ins.IsMapMax || this.guardId <= VQSSJSMgr.Ins.MaxMapId;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.itemlist, [], CommonItemTbl, rowLayout());
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_VIE_HOLDER, EVT_ACTIVITY_MAPS]) this.listen(Observer, event, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, IsThrough } = this,
            map = s_map.Ins.Query(this.guardId);
        if (!skin || !map) return;
        ui.SetStr(skin.title, IsThrough ? TEXT.awardPreview : TEXT.firstVictoryAward);
        ui.SetStr(skin.desc, IsThrough ? TEXT.awardForBeatingAgain : TEXT.awardForBeatingFirst, map.name);
        ui.SetListData(skin.itemlist, s_gift.Ins.QueryImm(IsThrough ? map.boss_show_gift : map.boss_gift));
    }
}

/** The fights for an altar. */
export class WndSSJSLog extends WndBase<PkLogSkin> {
    static get Ins(): WndSSJSLog {
        return Ins(WndSSJSLog);
    }
    static wnd = { id: WND.vieBattleLog, skin: 'PkLogSkin', zVal: DEPTH.vieBattlePopUp, need_black: true };

    private cur_pos_id = -1;

    openFor(altar: number): void {
        this.cur_pos_id = altar;
        MsgVX2.VieBattlePKLog(altar).send();
        UIMgr.Ins.OpenWindow(WND.vieBattleLog);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], SSJS_LOG_TBL);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_VIE_LOG, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const known = VieBattleMgr.Ins.GetPkLogById(this.cur_pos_id),
            logs = [...(known ?? [])].sort(([a], [b]) => a - b).map(([, log]) => log);
        ui.SetListData(this.curSkin?.list, logs);
        ui.ShowCtrl(this.curSkin?.none, known?.size === 0);
    }
}

class SSJS_LOG_TBL extends BaseItemRenderer<PkLogRowSkin, VieBattlePKLog> {
    static skin = 'PkLogRowSkin';

    override OnDataChg(): void {
        const { parts, data } = this,
            fighter = (name: string) =>
                name === ownName() ? [PAPER_COLOR.green, ui.text(TEXT.you)] : [PAPER_COLOR.red, escapeMarkup(name)],
            result = ui.text(data.u8Status ? TEXT.andWon : TEXT.andLost);
        ui.SetTextFlow(parts.desc, ui.text(TEXT.playerAttackedPlayer, ...fighter(data.szName1), ...fighter(data.szName2)) + result);
        ui.SetImg(parts.result, data.u8Status ? 'wd137_png' : 'wd137_1_png');
        ui.SetText(parts.time, dateText(data.i64Time));
        for (const part of [parts.image_change, parts.change]) ui.ShowCtrl(part, false);
    }
}
