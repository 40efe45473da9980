import { AchieveMgr, BsnsSerInfoMgr, Config, EVT_ACTIVITY_LIST, FlagBase, type FlagTriggers } from '#game';

/** Awards that one key of a dot stands for: steps of activities, and goals by their achievement types. */
export interface Awards {
    activities?: readonly number[];
    goals?: readonly number[];
}

/**
 * A dot that is lit while awards for purchases can be claimed: `awards = { 1: { goals: [GOAL.threeDaysGift] } }`.
 * It stays dark where payment is hidden.
 */
export abstract class AwardsFlag extends FlagBase {
    protected abstract readonly awards: Readonly<Record<number, Awards>>;

    protected override triggers(): FlagTriggers {
        const all = Object.values(this.awards);
        return {
            activities: all.flatMap(it => it.activities ?? []),
            achievements: all.flatMap(it => it.goals ?? []),
            events: [EVT_ACTIVITY_LIST],
        };
    }

    /** Whether the player may have them at all. */
    protected isOpen(_key: number): boolean {
        return true;
    }

    override UpdateOp(): void {
        this.Reset();
        if (Config.NOT_SHOW_PAY) return;
        for (const [key, { activities = [], goals = [] }] of Object.entries(this.awards)) {
            for (const type of activities) BsnsSerInfoMgr.Ins.CheckInit(type);
            const waits =
                activities.some(type => BsnsSerInfoMgr.Ins.IsCanGet(type)) || goals.some(type => AchieveMgr.Ins.CanGetByAchType(type));
            this.Set(waits && this.isOpen(+key), +key);
        }
    }
}
