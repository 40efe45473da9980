import { Ins } from '#core';

/** The main screen's column of activities. */
export class WndBattleAct {
    static get Ins(): WndBattleAct {
        return Ins(WndBattleAct);
    }

    InitData(): void {}
}
