import type { Event } from '#engine';
import { Ins, LOCK_KIND, Observer, ResMgr, UIMgr } from '#core';
import {
    askForName,
    checkInput,
    EVT_USER_RENAMED,
    MaxUserNameLen,
    RANDOM_NAMES,
    ui,
    VqRandomNameData,
    WND,
    WndBase,
    WndCreateRole,
    WndFstEnterGame,
} from '#game';
import type { NamePreSkin } from '#types';

/** A new player gives his role a name, unless he has just made it in its window. The first gift follows. */
export class WndNamePre extends WndBase<NamePreSkin> {
    static get Ins(): WndNamePre {
        return Ins(WndNamePre);
    }
    static wnd = { id: WND.firstName, skin: 'Name_preSkin', need_black: true, not_close: true };

    CheckOpen(): void {
        if (WndCreateRole.Ins.isNewBie) return WndFstEnterGame.Ins.OpenWnd();
        ResMgr.Ins.getResAsync(
            RANDOM_NAMES,
            () => {
                // The player has gone back to the login.
                if (this !== WndNamePre.Ins) return;
                VqRandomNameData.Ins.Init_Data();
                UIMgr.Ins.openUnasked(() => UIMgr.Ins.OpenWindow(WND.firstName));
            },
            this,
        );
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('random', this.suggest);
        this.AddClickCTEvt('sure', this.onSure, this, 800);
        this.AddEvt('later', this.SimpleClose);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_USER_RENAMED, this.onNamed);
        this.suggest();
    }

    private suggest(): void {
        ui.SetVal(this.curSkin?.username, VqRandomNameData.Ins.GetRandomName(Math.random() < 0.5 ? 1 : 2));
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        ResMgr.Ins.unlockFile(LOCK_KIND.RES, RANDOM_NAMES);
        VqRandomNameData.Ins.Clear();
    }

    private onSure(): void {
        const typed = () => ui.GetText(this.curSkin?.username).trim();
        checkInput(typed, MaxUserNameLen, this, ok => ok && askForName(typed()));
    }

    private onNamed(e: Event): void {
        if (!e.data) this.SimpleClose();
    }

    /** The first gift follows however the window closes, since the team waits for it. */
    override OnClosed(): void {
        super.OnClosed();
        WndFstEnterGame.Ins.OpenWnd();
    }

    override OnUnseen(): void {
        this.OnClosed();
    }
}
