import { frameLoop } from '#engine';
import { Ins, Observer } from '#core';
import { BsnsSerInfoMgr, DynFlag, EVT_ACTIVITY_LIST, EVT_SERVER_DAY } from '#game';

/** On some days more than a hundred are announced. */
const ASKED_PER_FRAME = 20;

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
        const activities = BsnsSerInfoMgr.Ins;
        frameLoop.spread(Object.keys(activities.GetAllActType()), ASKED_PER_FRAME, type => {
            if (DynFlag.IsLoginEnd) activities.CheckInit(Number(type));
        });
    }
}
