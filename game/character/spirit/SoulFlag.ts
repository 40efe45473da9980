import { Ins } from '#core';
import {
    ATTR,
    EVT_SPIRIT_LEVEL,
    EVT_SPIRIT_SLOTS,
    FLAG,
    FlagBase,
    idsBetween,
    MainCommon,
    s_spirit,
    s_spirit_unlock,
    s_sys_open_limit,
    SOUL_POS_NUM,
    SOUL_POS_OPEN_COST_ITEM,
    SoulMgr,
    SYSTEM,
    type FlagTriggers,
} from '#game';

/** The keys of `SoulFlag`: a slot that the player has not looked at yet, feeding, and a slot that can be opened. */
export const SPIRIT_DOT = { newSlot: 1, feed: 2, slot: 3 } as const;

/** The hero's spirit. */
export class SoulFlag extends FlagBase {
    static get Ins(): SoulFlag {
        return Ins(SoulFlag);
    }

    override flagID = FLAG.soul;

    /** Codes of the slots that were looked at while this page was open. */
    private readonly hasLook = new Set<number>();

    protected override forgetRole(): void {
        this.hasLook.clear();
    }

    set HasLook(code: number) {
        if (this.hasLook.has(code)) return;
        this.hasLook.add(code);
        this.Notify();
    }

    protected override triggers(): FlagTriggers {
        const food = idsBetween(0, s_spirit.Ins.MaxLev).flatMap(level => s_spirit.Ins.Query(level)?.cost_item || []);
        return { attrs: [ATTR.level, SOUL_POS_OPEN_COST_ITEM, ...food], events: [EVT_SPIRIT_LEVEL, EVT_SPIRIT_SLOTS] };
    }

    override UpdateOp(): void {
        this.Reset();
        if (!s_sys_open_limit.Ins.checkOpen(SYSTEM.spirit)) return;
        const spirit = SoulMgr.Ins,
            next = spirit.GetNextOpen(),
            canPaySlot = s_spirit_unlock.Ins.CheckCost(next),
            food = s_spirit.Ins.Query(spirit.Lev + 1) && s_spirit.Ins.Query(spirit.Lev);
        this.Set(canPaySlot && spirit.GetOpenNum(spirit.Lev) < SOUL_POS_NUM && !this.hasLook.has(next), SPIRIT_DOT.newSlot);
        this.Set(!!food && MainCommon.CheckItemNumEx(food.cost_item, food.cost_num), SPIRIT_DOT.feed);
        this.Set(canPaySlot && spirit.isOpenForLv(next), SPIRIT_DOT.slot);
    }
}
