import { frameLoop } from '#engine';
import { Ins, Observer } from '#core';
import { BsnsSerInfoMgr, DynFlag, EVT_ACTIVITY_LIST, EVT_SERVER_DAY } from '#game';
import { MsgML } from '#late';

/** On some days more than a hundred activities are announced. */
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
        const asks = Object.keys(activities.GetAllActType()).map(type => () => activities.CheckInit(Number(type)));
        // What all players have done together belongs to the steps, so it comes after them.
        frameLoop.spread([...asks, () => MsgML.createReqQueryGroup().send()], ASKED_PER_FRAME, ask => {
            if (DynFlag.IsLoginEnd) ask();
        });
    }
}
