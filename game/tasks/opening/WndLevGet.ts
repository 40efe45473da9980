import { Ins, UIMgr } from '#core';
import {
    ATTR,
    Config,
    MainCommon,
    ownAttr,
    sys_open,
    ui,
    WND,
    WndBaseAutoClose,
    WndTopLayer1,
    WndTurnMgr,
    type sys_open_item,
} from '#game';
import type { SystemOpenedSkin } from '#types';
import { TEXT } from '#texts';

/** Presents a system that has just opened, for five seconds. */
export class WndLevGet extends WndBaseAutoClose<SystemOpenedSkin> {
    static get Ins(): WndLevGet {
        return Ins(WndLevGet);
    }
    static wnd = { id: WND.systemOpened, skin: 'system_openedSkin' };

    private openItem?: sys_open_item;

    /** Presents what the player's level has opened, once in a run. @param show off only notes that it is known */
    CheckOpen(show = true): void {
        const row = sys_open.Ins.GetOpenLev(ownAttr(ATTR.level));
        if (Config.NOT_SHOW_PAY || !row) return;
        if (show) this.OpenLast(row);
        else sys_open.Ins.SetOpenLog(row.lev, true);
    }

    OpenLast(row: sys_open_item): void {
        if (sys_open.Ins.GetOpenLog(row.lev)) return;
        sys_open.Ins.SetOpenLog(row.lev, true);
        // A player who hurries on is told of the newest system only: he has used the others by now.
        const isNewest = () => sys_open.Ins.GetOpenLev(ownAttr(ATTR.level))?.lev === row.lev;
        WndTurnMgr.Ins.add(() => isNewest() && this.present(row), true);
    }

    TestOpen(level: number): void {
        const row = sys_open.Ins.Query(level);
        if (row) this.present(row);
    }

    private present(row: sys_open_item): void {
        this.openItem = row;
        // A system that follows another is shown for its own five seconds.
        this.SimpleClose();
        UIMgr.Ins.OpenWindow(WND.systemOpened, WndTopLayer1.Ins.Layer);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('time', this.SimpleClose);
    }

    override OnInit(): void {
        super.OnInit();
        this.holdGains();
        UIMgr.Ins.OpenWindow(WND.systemOpenedBackdrop);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            row = this.openItem;
        if (!skin || !row) return;
        this.playTween(skin.car1);
        ui.ShowCtrl(skin.display1, false);
        ui.ShowCtrl(skin.display2, false);
        ui.SetStr(skin.new_name, TEXT.newFeature, row.name);
        ui.SetText(skin.nameBrf, MainCommon.Str2Ver(row.name));
        ui.SetImg(skin.title, row.title);
        ui.SetImg(skin.intro, row.intro);
        MainCommon.ShowLevGet(skin, row, true);
    }

    override onCloseTimer(elapsed: number, total: number): void {
        ui.SetStr(this.curSkin?.time, TEXT.closesInTapToGoOn, (total - elapsed) / 1000);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        if (this.curSkin) this.stopTween(this.curSkin.car1);
        UIMgr.Ins.CloseWindow(WND.systemOpenedBackdrop);
    }
}
