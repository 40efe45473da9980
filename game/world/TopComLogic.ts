import { Ins } from '#core';

/** The main screen's navigation. */
export class TopComLogic {
    static get Ins(): TopComLogic { return Ins(TopComLogic); }

    Init(): void {}
}
