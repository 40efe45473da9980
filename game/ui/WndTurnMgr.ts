import { player } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import { BattleMgr, EVT_RELOGIN, guidePassed, SCREEN_WINDOWS, ui, VQTimerMgr, WND } from '#game';

const CHECK_MS = 1000;
/** How long the player must have seen nothing but the map; he may also ignore a hand or an arrow that points at something there. */
const REST_CHECKS = 3,
    IGNORED_CHECKS = 15;
const POINTERS = [WND.weakGuide, WND.achievementGuide];

/** What opens without a tap: one after the other, and never over a window, a fight, a talk, the guide or what the player types. */
export class WndTurnMgr {
    static get Ins(): WndTurnMgr {
        return Ins(WndTurnMgr);
    }

    private waiting: { open: () => unknown; inGuide: boolean }[] = [];
    private rested = 0;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => (this.waiting = []), this);
    }

    /**
     * @param open runs when its turn has come; it checks whether there is still something to show
     * @param inGuide it doesn't wait for the end of the newcomer's guide, only for a pause in it
     */
    add(open: () => unknown, inGuide = false): void {
        this.waiting.push({ open, inGuide });
        VQTimerMgr.Ins.Register(this.check, this, CHECK_MS);
    }

    private check(): void {
        const { Ins: battle } = BattleMgr,
            next = this.waiting.findIndex(it => it.inGuide || guidePassed()),
            isAtRest =
                next >= 0 &&
                battle.isNormalMap &&
                !battle.CheckInUnNorBattle() &&
                !player.isTyping &&
                ui.checkAllowWins([...SCREEN_WINDOWS, ...POINTERS]);
        this.rested = isAtRest ? this.rested + 1 : 0;
        if (this.rested < (POINTERS.some(id => UIMgr.Ins.IsWndOpn(id)) ? IGNORED_CHECKS : REST_CHECKS)) return;
        const [{ open }] = this.waiting.splice(next, 1);
        UIMgr.Ins.openUnasked(open);
        if (!this.waiting.length) VQTimerMgr.Ins.UnRegister(this.check, this);
    }
}
