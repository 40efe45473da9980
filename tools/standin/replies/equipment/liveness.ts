import {
    ActiveEquip,
    activeCategories,
    addAttrs,
    CARD_KIND,
    DAILY_GOAL,
    GAIN,
    LIVENESS,
    s_achieve,
    s_active_equip,
    type AttrObj,
} from '#game';
import { MsgGuild, MsgML } from '#late';
import { rec, type OutBuffer } from '#core';
import { goalsOf, onGoalClaimed, onRetrieved, progress, setProgress } from '../../game/achievements';
import { on } from '../../game/answers';
import { powerChanged, powerSource } from '../../game/cards';
import { body, type Connection } from '../../game/Connection';
import { guildActivity } from '../../game/guilds';
import { afterRequest, atLogin, forVeteran } from '../../game/hooks';
import { grant } from '../../game/items';
import { roleState } from '../../game/state';

/** The tracks by type; each begins with its first points. */
const tracksOf = roleState('liveness', () => ({}) as Record<number, { equipType: number; activeValue: number; lev: number }>);

/** Tasks of these tracks have no claim: each step pays its points at once. */
const SELF_PAYING = [LIVENESS.god, LIVENESS.guild];
const trackOf = (category: number) => [LIVENESS.daily, ...SELF_PAYING].find(type => activeCategories(type).includes(category));

const write = (w: OutBuffer, c: Connection, type: number) => rec(ActiveEquip).write(w, ActiveEquip.of(tracksOf(c)[type]));
const sendTrack = (c: Connection, type: number) =>
    c.send(
        MsgML,
        94,
        body(w => write(w, c, type)),
    );

function addPoints(c: Connection, type: number, points: number): void {
    const isNew = !tracksOf(c)[type];
    (tracksOf(c)[type] ??= { equipType: type, activeValue: 0, lev: 1 }).activeValue += points;
    // The client shows the guild's points only as a gain.
    if (type === LIVENESS.guild) grant(c, [], GAIN.toasts, () => sendTrack(c, type));
    else sendTrack(c, type);
    if (isNew) powerChanged(c);
}

atLogin(c =>
    c.send(
        MsgML,
        93,
        body(w => {
            const types = Object.keys(tracksOf(c)).map(Number);
            w.pushUint8(types.length);
            for (const type of types) write(w, c, type);
        }),
    ),
);

// A claimed daily task counts for the track and for today's chests, a retrieved one only for the track.
onGoalClaimed((c, goal, isRetrieved) => {
    if (isRetrieved || trackOf(goal.TypeID) !== LIVENESS.daily) return;
    const points = goal.GoalVal * goal.activeExp;
    setProgress(c, DAILY_GOAL.points, { reached: progress(c, DAILY_GOAL.points).reached + points });
    addPoints(c, LIVENESS.daily, points);
});

onRetrieved((c, type, steps) => {
    const goal = goalsOf(type).at(-1)!,
        track = trackOf(goal.TypeID);
    if (track) addPoints(c, track, steps * goal.activeExp);
});

afterRequest(c => {
    for (const track of SELF_PAYING)
        for (const goal of activeCategories(track).flatMap(category => s_achieve.Ins.QuerySubList(category))) {
            const { reached, claimed } = progress(c, goal.AchieveType),
                steps = Math.min(reached, goal.GoalVal) - claimed;
            if (steps <= 0) continue;
            setProgress(c, goal.AchieveType, { claimed: claimed + steps });
            addPoints(c, track, steps * goal.activeExp);
        }
});

on(MsgGuild.QueryDailyActiveReq, c => c.send(MsgGuild, 148, guildActivity(c)));

on(MsgML.createActEqpLevUp, (c, type) => {
    const track = tracksOf(c)[type],
        needed = track && s_active_equip.Ins.QueryItem(type, track.lev)?.expReq;
    if (!needed || track.activeValue < needed || s_active_equip.Ins.CheckMaxLev(type, track.lev)) return c.send(MsgML, 92, false);
    track.activeValue -= needed;
    const { giftId } = s_active_equip.Ins.QueryItem(type, ++track.lev)!;
    sendTrack(c, type);
    if (giftId) grant(c, giftId, GAIN.toasts);
    powerChanged(c);
    c.send(MsgML, 92, true);
});

powerSource((c, card) =>
    card.mainType === CARD_KIND.hero
        ? Object.values(tracksOf(c)).reduce(
              (attrs: AttrObj, it) => addAttrs(attrs, s_active_equip.Ins.QueryItem(it.equipType, it.lev)?.attrObj ?? {}),
              {},
          )
        : {},
);

// One level short of a new look, with yesterday's first tasks left to retrieve
forVeteran(c => {
    tracksOf(c)[LIVENESS.daily] = { equipType: LIVENESS.daily, activeValue: 290, lev: 5 };
    for (const goal of s_achieve.Ins.QuerySubList(activeCategories(LIVENESS.daily)[0]).slice(0, 3))
        setProgress(c, goal.AchieveType, { lastReached: goal.GoalVal, lastClaimed: 0 });
    powerChanged(c);
});
