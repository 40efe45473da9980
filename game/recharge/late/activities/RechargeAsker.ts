import { Ins, Observer } from '#core';
import { BsnsSerInfoMgr, EVT_ACTIVITY_LIST, EVT_SERVER_DAY, HALL_FUNDS, QUESTIONNAIRE_ACTIVITY } from '#game';

/** The activities that have entries on the main screen or in the welfare hall, apart from the level funds. */
const TYPES = [96, 97, 98, 99, 100, 101, 166, 167, 241, 242, 243, 244, 245, 271, 272, 609, 610, 2518, 2519, 10482, 10483, 10484];

/** Fetches them at the login and on each new day, so that their entries and red dots are right. */
export class RechargeAsker {
    static get Ins(): RechargeAsker {
        return Ins(RechargeAsker);
    }

    static atLogin(): void {
        RechargeAsker.Ins.ask();
    }

    constructor() {
        for (const event of [EVT_ACTIVITY_LIST, EVT_SERVER_DAY]) Observer.addEventListener(event, this.ask, this);
    }

    private ask(): void {
        for (const type of [...TYPES, QUESTIONNAIRE_ACTIVITY, ...HALL_FUNDS, ...BsnsSerInfoMgr.Ins.levFundTypes])
            BsnsSerInfoMgr.Ins.CheckInit(type);
    }
}
