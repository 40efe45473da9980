import { Ins, Observer } from '#core';
import { BsnsSerInfoMgr, bus_list_ser, EVT_ACTIVITY_LIST, EVT_SERVER_DAY } from '#game';
import { FESTIVAL, ORDINATION, SwjlMgr } from '#late';

/** Groups whose entries in the city have a red dot: 1 to 5. */
const GROUPS = [1, 2, 3, 4, 5];

/** Fetches the events that the city has entries for, at the login and on each new day, so that their red dots are right. */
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
        const listed = GROUPS.flatMap(group => bus_list_ser.Ins.QueryAll(group)).flatMap(row => row.activities);
        for (const type of [...listed, FESTIVAL.main, ORDINATION.activity, ...SwjlMgr.Ins.getCurActs()]) BsnsSerInfoMgr.Ins.CheckInit(type);
    }
}
