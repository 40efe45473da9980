import { rec } from '#core';
import { ATTR, DAY_SECONDS, GAIN, LOOP_KIND, LoopAchieveInfo, LoopAchieveInfoList, MsgML, s_loop_achieve } from '#game';
import { FESTIVAL } from '#late';
import { goalsOf, progress, setProgress, takeGoals } from '../../game/achievements';
import { body, type Connection } from '../../game/Connection';
import { onDeed } from '../../game/deeds';
import { atNewDay, forVeteran, onAttr } from '../../game/hooks';
import { giftOf, grant } from '../../game/items';
import { mailUnclaimed } from '../../game/mail';
import { onPurchase, packageStock } from '../../game/payment';
import { attr } from '../../game/role';
import { sendShops, shopRule } from '../../game/shops';
import { tells } from '../../game/state';

/** All activities of the table run, and begin anew after so many days. */
const ROUND_DAYS = 7;
const OPEN_LEVEL = 30;
const WINS_FOR_A_DROP = 5;

const loopsOf = (kind: number) => s_loop_achieve.Ins.itemsOfType(kind);
const allLoops = () => Object.values(LOOP_KIND).flatMap(loopsOf);
const takesPart = (c: Connection) => attr(c, ATTR.level) >= OPEN_LEVEL;
/** From 0. */
const dayOfRound = (c: Connection) => (c.store.clock.day - 1) % ROUND_DAYS;
const endOfRound = (c: Connection) => c.store.clock.midnight + (ROUND_DAYS - 1 - dayOfRound(c)) * DAY_SECONDS;

tells(MsgML, 136, (c, tell) => {
    const infos = (takesPart(c) ? allLoops() : []).map(({ type, group, order }) =>
        LoopAchieveInfo.of({ type, group, order, endTime: endOfRound(c) }),
    );
    tell(body(w => rec(LoopAchieveInfoList).write(w, LoopAchieveInfoList.of({ infos }))));
});

// A shop without an end isn't on show.
shopRule(FESTIVAL.points, { endsAt: c => (takesPart(c) ? endOfRound(c) : 0) });
onAttr((c, id, level, old) => {
    if (id === ATTR.level && old < OPEN_LEVEL && level >= OPEN_LEVEL) sendShops(c);
});

atNewDay((c, daysPassed) => {
    if (dayOfRound(c) >= daysPassed) return;
    // The recruitments were paid for.
    if (takesPart(c))
        mailUnclaimed(
            c,
            '限時好禮',
            loopsOf(LOOP_KIND.goals).flatMap(loop => takeGoals(c, loop.achieveType)),
        );
    for (const loop of allLoops()) setProgress(c, loop.achieveType, { reached: 0, claimed: 0 });
});

packageStock((c, pkg) => {
    const loop = loopsOf(LOOP_KIND.packages).find(it => it.rmb_pkg === pkg);
    return loop && goalsOf(loop.achieveType).length - progress(c, loop.achieveType).reached;
});

// A package of these activities pays its goal's award at once.
onPurchase((c, pkg, count) => {
    for (const { rmb_pkg, achieveType } of takesPart(c) ? loopsOf(LOOP_KIND.packages) : []) {
        const { reached } = progress(c, achieveType),
            goals = goalsOf(achieveType).filter(goal => goal.GoalVal > reached && goal.GoalVal <= reached + count);
        if (rmb_pkg !== pkg.id || !goals.length) continue;
        setProgress(c, achieveType, { reached: goals.at(-1)!.GoalVal, claimed: goals.at(-1)!.GoalVal });
        grant(
            c,
            goals.flatMap(goal => giftOf(goal.GiftID)),
            GAIN.awardWindow,
        );
    }
});

onDeed((c, deed) => {
    if (deed !== 'fightWon' || !takesPart(c)) return;
    for (const loop of loopsOf(LOOP_KIND.drops))
        if (progress(c, loop.achieveType).reached % WINS_FOR_A_DROP === 0) grant(c, loop.drop_gift, GAIN.toasts);
});

forVeteran(c => {
    for (const loop of loopsOf(LOOP_KIND.drops)) grant(c, giftOf(loop.drop_gift, 100), GAIN.silent);
});
