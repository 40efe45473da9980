import { Ins, UIMgr } from '#core';
import { ui, UIFlyWndMgr, VQGuildMgr, WndBase } from '#game';
import type { AskHelpSkin } from '#types';

const WND_STAGE_BOSS = 612;
/** Whom the player asks; the request carries it. */
enum ASKED {
    all,
    guild,
}

/** Asks whose help the player wants against the boss of the stage. */
export class WndAskHelp extends WndBase<AskHelpSkin> {
    static get Ins(): WndAskHelp {
        return Ins(WndAskHelp);
    }
    static wnd = { id: 188, skin: 'AskHelpSkin', zVal: 6, need_black: 31, ani: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('btn_all', () => this.ask(ASKED.all));
        this.AddEvt('btn_guild', () => {
            if (VQGuildMgr.Ins.GetMyGuildId()) this.ask(ASKED.guild);
            else UIFlyWndMgr.Ins.openErrorTipWindow2(38990023);
        });
    }

    /** @param _boss 1 the boss of the stage */
    openFor(_boss = 1): void {
        UIMgr.Ins.OpenWindow(188);
    }

    private ask(whom: ASKED): void {
        this.SimpleClose();
        ui.callWndFn(WND_STAGE_BOSS, 'OnReqHelp', whom);
    }
}
