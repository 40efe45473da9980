// The activities that the server announces, with their steps and the role's progress.
import { ActivityContent, ActivityStep, AnnouncedActivity, ATTR, bus_list_ser, DAY_SECONDS, ENDLESS, GoodItemInfo, MsgCard2 } from '#game';
import type { Connection } from './Connection';
import { levelForDeed, onDeed, timesOf, type Deed } from './deeds';
import { atNewDay, ORDER } from './hooks';
import type { Amount } from './items';
import { mailUnclaimed } from './mail';
import type { Realm } from './Realm';
import { Registry } from './Registry';
import { attr } from './role';
import { isInSeason, timesOfSeason, type Season } from './seasons';
import { onTell, roleState, serverState, tells } from './state';

type Counts = number | readonly number[];

type Steps = readonly { target: Counts; award: readonly Amount[] }[];

export interface Announced {
    /** The activity's name for the player, where `bus_list_ser` has no title. */
    name?: string;
    /** It runs on these days only; without them, always. In a new season its counts begin anew. */
    days?: Season;
    /** Each step has up to three targets, one for each counter, and its award. */
    steps?: Steps | ((c: Connection) => Steps);
    /**
     * What its steps take: a deed of the role since the season began, of a certain kind or not, or up to three counters. Then progress
     * and claims follow by themselves.
     */
    counts?: Deed | readonly [deed: Deed, of: number] | ((c: Connection) => Counts);
    /** What the targets are compared with, where that isn't the counters alone. */
    reached?: (c: Connection) => Counts;
    /** A counter that all players share, for the steps that have one. */
    shared?: (r: Realm) => number;
    /** The step that the player could have reached by now, where missed ones are sold. */
    possible?: (c: Connection) => number;
    /** How the client learns which steps are claimed: from the bits of `taken`, or, with another kind than 2 and 3, from the counters. */
    kind?: number;
    /** When it began and ends, where that matters and `days` doesn't say it; else it is said to begin now and to have no end. */
    start?: (c: Connection) => number;
    end?: (c: Connection) => number;
    /** The gift on show. */
    gift?: (c: Connection) => number;
    /** Claims the step with this index. What it returns is paid, together with other steps claimed at once; then the progress is sent. */
    claim?: (c: Connection, step: number) => readonly Amount[] | void;
    /** Up to three counters; `taken` has a bit for each step that is claimed. */
    progress?: (c: Connection) => { value: Counts; taken: number };
    /** What is owed when it ends, and comes by mail. Without this rule, the steps that could be claimed. */
    owed?: (c: Connection) => readonly Amount[];
    /** A player who doesn't claim in time gets nothing. */
    lapses?: boolean;
    /** Answers `CreateActivityBuyReq`; the progress is sent afterwards. */
    buy?: (c: Connection) => void;
}

/** The server tells which steps are claimed. */
const CLAIMS_TOLD = 2;

/** Seconds for which the console has an activity run outside its season. */
const FORCED_FOR = 30 * DAY_SECONDS;

export const announced: Registry<number, Announced> = new Registry(
    type => `Activity ${type} is announced twice (free are the numbers from ${Math.max(...announced.keys()) + 1} on)`,
);

const threeOf = (values: Counts) => Object.assign([0, 0, 0], typeof values === 'number' ? [values] : values);

const stepsOf = (c: Connection, { steps = [] }: Announced): Steps => (typeof steps === 'function' ? steps(c) : steps);

/**
 * Has an activity run for every role. With `counts`, its steps are goals that count and pay by themselves. A taken number is an
 * error that names the free ones.
 */
export function announce(type: number, activity: Announced = {}): void {
    announced.set(type, activity);
}

/** The console can have all of them run at once, in their season or not. */
export const calendar = serverState('calendar', () => ({ isFull: false }));

export const runs = (r: Realm, type: number): boolean =>
    announced.has(type) && (calendar(r).isFull || isInSeason(r, announced.get(type)!.days));

/** The level from which its goals can be reached. */
function levelFor({ counts }: Announced): number {
    const deed = Array.isArray(counts) ? (counts[0] as Deed) : counts;
    return typeof deed === 'string' ? levelForDeed(deed) : 1;
}

/** The activities that run today and ask for nothing that the role can't do yet. The version of one with a season tells its turns apart. */
tells(MsgCard2, 42, (c, tell) => {
    const types = [...announced.keys()].filter(type => runs(c, type) && levelFor(announced.get(type)!) <= attr(c, ATTR.level));
    tell(types.map(type => AnnouncedActivity.of({ type, version: Math.max(1, announced.get(type)!.days?.(c)?.[0] ?? 1) })));
});

// Goals

/** By activity type: the first day of the season, what was counted in it, and a bit for each step that is claimed. */
const goals = roleState('activityGoals', () => ({}) as Record<number, { season: number; count: number; taken: number }>);

/** A role's count and claims in the present season. */
export function goalOf(c: Connection, type: number) {
    const season = announced.get(type)!.days?.(c)?.[0] ?? 0,
        goal = goals(c)[type];
    return goal?.season === season ? goal : (goals(c)[type] = { season, count: 0, taken: 0 });
}

onDeed((c, deed, value, of) => {
    for (const [type, { counts }] of announced) {
        const isMeant = counts === deed || (Array.isArray(counts) && counts[0] === deed && counts[1] === of);
        if (isMeant && runs(c, type)) goalOf(c, type).count += timesOf(deed, value);
    }
});

function progressOf(c: Connection, type: number): { value: Counts; taken: number } {
    const { counts, progress } = announced.get(type)!;
    if (progress || !counts) return progress?.(c) ?? { value: 0, taken: 0 };
    const { count, taken } = goalOf(c, type);
    return { value: typeof counts === 'function' ? counts(c) : count, taken };
}

/** Claims a step by the activity's own rule, or a goal that is reached. */
export function claimStep(c: Connection, type: number, step: number): readonly Amount[] {
    const activity = announced.get(type);
    if (!activity || !runs(c, type)) return [];
    if (activity.claim || !activity.counts) return activity.claim?.(c, step) ?? [];
    const goal = goalOf(c, type),
        it = stepsOf(c, activity)[step],
        reached = threeOf(activity.reached?.(c) ?? progressOf(c, type).value);
    if (!it || goal.taken & (1 << step) || threeOf(it.target).some((target: number, i) => reached[i] < target)) return [];
    goal.taken |= 1 << step;
    return it.award;
}

/** The title of the page that shows it. */
const titleOf = (type: number): string | undefined =>
    Object.keys(bus_list_ser.Ins.dicData)
        .map(id => bus_list_ser.Ins.Query(Number(id))!)
        .find(it => it.activities.includes(type))?.title;

/** What a player has earned and not claimed comes by mail when its activity ends, also while he is away. */
atNewDay((c, daysPassed) => {
    const { clock } = c.store,
        { now, midnight } = clock,
        names = new Set<string>(),
        owed: Amount[] = [];
    for (const [type, activity] of announced) {
        const { owed: rule, days } = activity;
        if (activity.lapses) continue;
        // The activity as it stood when the player was last here.
        clock.at(midnight - daysPassed * DAY_SECONDS - 1, () => {
            const end = activity.end?.(c) ?? (days ? timesOfSeason(c, days)[1] : Infinity);
            if (!runs(c, type) || end > now) return;
            const items = clock.at(end - 1, () => rule?.(c) ?? stepsOf(c, activity).flatMap((_, step) => claimStep(c, type, step)));
            if (items.length) names.add(activity.name ?? titleOf(type) ?? '限時活動');
            owed.push(...items);
        });
    }
    mailUnclaimed(c, [...names].join('、'), owed);
}, ORDER.first);

// What the client is told

/** The progress that each client knows, by activity type. */
const known = new WeakMap<Connection, Map<number, string>>();

export function sendActivityContent(c: Connection, type: number): void {
    const activity = announced.get(type);
    if (!activity) return;
    const steps = stepsOf(c, activity).map(({ target, award }, i) =>
        ActivityStep.of({
            id: 1000 * type + i,
            getType: activity.kind ?? CLAIMS_TOLD,
            maxPrg: threeOf(target),
            items: award.map(([idItemType, unItemAmount]) => GoodItemInfo.of({ idItemType, unItemAmount })),
        }),
    );
    const isForced = calendar(c).isFull && !isInSeason(c, activity.days),
        season = isForced ? [c.now, c.now + FORCED_FOR] : activity.days && timesOfSeason(c, activity.days),
        startTime = activity.start?.(c) ?? season?.[0] ?? c.now,
        endTime = (runs(c, type) ? activity.end?.(c) : undefined) ?? season?.[1];
    c.send(
        MsgCard2,
        46,
        ActivityContent.of({
            type,
            startTime,
            totalTime: endTime ? endTime - startTime : ENDLESS,
            endTime: endTime ?? ENDLESS,
            giftId: activity.gift?.(c) ?? 0,
            steps,
        }),
    );
}

export function sendActivityProgress(c: Connection, type: number): void {
    if (!announced.has(type)) return;
    const progress = progressOf(c, type),
        { value, taken } = progress;
    if (!known.has(c)) known.set(c, new Map());
    known.get(c)!.set(type, JSON.stringify(progress));
    c.send(MsgCard2, 43, type, 1000 * type, threeOf(value), taken, 0, c.now);
}

// A client that has asked for an activity's progress hears of each change.
onTell(c => {
    for (const [type, told] of known.get(c) ?? []) if (JSON.stringify(progressOf(c, type)) !== told) sendActivityProgress(c, type);
});
