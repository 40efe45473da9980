import { Ins, Observer, UIMgr } from '#core';
import {
    ACT_TYPE,
    DEPTH,
    ELEMENT_TOWERS,
    ELEMENT_TRIAL_TYPES,
    EVT_SERVER_DAY,
    EVT_TOWER_PROGRESS,
    FLAG,
    Flag,
    MainCommon,
    partN,
    s_activity_instance,
    SENDAI_OPN_LEV,
    SendaiMgr,
    TOWER_TYPES,
    ui,
    WND,
    WndBase,
} from '#game';
import { KingGodWayMgr, SendaiTowerMgr, towerSky, TRIAL_DOT } from '#late';
import type { GodTrialMainSkin } from '#types';
import { TEXT } from '#texts';

/** The last card stands for a tower to come. */
const CARDS = [...TOWER_TYPES, 0];

/** The towers of the god trial, a card for each. */
export class WndGodTrialMain extends WndBase<GodTrialMainSkin> {
    static get Ins(): WndGodTrialMain {
        return Ins(WndGodTrialMain);
    }
    static wnd = { id: WND.trialHub, skin: 'GodTrialMainSkin', zVal: DEPTH.trialHub, need_black: true };

    /** While only the main tower is open, it opens in place of this window. */
    openFor(): void {
        if (MainCommon.requireLevel(SENDAI_OPN_LEV)) UIMgr.Ins.OpenWindow(SendaiMgr.Ins.IsOpenElement() ? WND.trialHub : WND.trialTower);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('g_60', () => ui.openFor(WND.trialTower));
        for (const type of ELEMENT_TRIAL_TYPES) this.AddEvtObj(partN(this.curSkin, 'g_', type), () => ui.openFor(WND.elementTower, type));
        this.AddEvt('swzl_hd', () => ui.openFor(WND.kingGodWayHub));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_SERVER_DAY, this.OnUpdateUI);
        this.listen(Observer, EVT_TOWER_PROGRESS, this.OnUpdateUI);
        for (const type of CARDS.slice(0, -1))
            this.bindDot(partN(this.curSkin, 'g_', type)!.flag, FLAG.sendai, () =>
                [TRIAL_DOT.gift, TRIAL_DOT.notVisited, TRIAL_DOT.freeSweep].some(dot => Flag.Get(FLAG.sendai, dot, type)),
            );
        this.bindDot(this.curSkin?.swzl_hd.flag, FLAG.kingGodWay);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin } = this;
        for (const type of CARDS) {
            const card = partN(skin, 'g_', type)!,
                activity = s_activity_instance.Ins.Query(type),
                isOpen = SendaiTowerMgr.Ins.isOpenToday(type);
            ui.ShowCtrl(card.g_unlock, !type);
            ui.ShowCtrl(card.g_open, !!type);
            ui.ShowCtrl(card.floor, !!type);
            ui.ShowCtrl(card.lock, !!type && !isOpen);
            if (!type) ui.ShowCtrl(card.flag, false);
            if (!activity) continue;
            ui.SetImg(card.bg, type === ACT_TYPE.godTrial ? towerSky() : 'tower_sky_png');
            ui.SetImg(card.floor, `tower_floor_${ELEMENT_TOWERS[type]?.element ?? 8}_png`);
            ui.SetText(card.title, activity.name);
            ui.SetStr(card.num, TEXT.towerFloor, SendaiMgr.Ins.GetCurFloor(type));
            ui.SetText(card.open_time, isOpen ? '' : ui.text(TEXT.elementTowerOpenDays, SendaiTowerMgr.Ins.getOpenDay(type)));
        }
        ui.ShowCtrl(skin?.swzl_hd, KingGodWayMgr.Ins.hasTowerLadder);
    }
}
