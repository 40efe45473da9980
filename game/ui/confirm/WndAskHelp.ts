import { Ins, UIMgr } from '#core';
import { DEPTH, ui, VQGuildMgr, WND, Wnd_boss_fight, WndBase } from '#game';
import type { AskHelpSkin } from '#types';
import { TEXT } from '#texts';

const BOSS = { stage: 1, trial: 2 };

/** The players whom the player asks for help, as the request names them. */
enum ASKED {
    all,
    guild,
}

/** Asks whose help the player wants against the boss of the stage, or of a floor of the god trial. */
export class WndAskHelp extends WndBase<AskHelpSkin> {
    static get Ins(): WndAskHelp {
        return Ins(WndAskHelp);
    }
    static wnd = { id: WND.askBossHelp, skin: 'AskHelpSkin', zVal: DEPTH.prompt, need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('btn_all', () => this.ask(ASKED.all));
        this.AddEvt('btn_guild', () => this.ask(ASKED.guild));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.toggleAbleShow(this.curSkin?.btn_guild, !!VQGuildMgr.Ins.GetMyGuildId(), TEXT.notInGuild);
    }

    private boss = BOSS.stage;

    openFor(boss = BOSS.stage): void {
        this.boss = boss;
        UIMgr.Ins.OpenWindow(WND.askBossHelp);
    }

    private ask(whom: ASKED): void {
        this.SimpleClose();
        if (this.boss === BOSS.trial) ui.callInsFn('WndGodTrial', 'ReqFight', true, whom);
        else Wnd_boss_fight.Ins.OnReqHelp(whom);
    }
}
