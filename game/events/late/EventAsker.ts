import { Ins, Observer } from '#core';
import { BsnsSerInfoMgr, EVT_ACTIVITY_LIST, EVT_SERVER_DAY } from '#game';

/** Fetches all announced activities at the login and on each new day, so that their entries, countdowns and red dots are right. */
export class EventAsker {
    static get Ins(): EventAsker {
        return Ins(EventAsker);
    }

    static atLogin(): void {
        EventAsker.Ins.ask();
    }

    constructor() {
        for (const event of [EVT_ACTIVITY_LIST, EVT_SERVER_DAY]) Observer.addEventListener(event, this.ask, this);
    }

    private ask(): void {
        for (const type in BsnsSerInfoMgr.Ins.GetAllActType()) BsnsSerInfoMgr.Ins.CheckInit(Number(type));
    }
}
