/*
 * Answers the client's messages about running events: their content, the progress, purchases and
 * the claiming of awards. The rules of an event come from `announced`, looked up by its type, and
 * events that don't run are passed over or refused. Single and collective claims share `claim`,
 * which pays and then sends the new progress.
 */
import { ACTID2ACTINDEX, ACTID2ACTTYPE, GAIN, MsgCard2, MsgH5, MsgVX4 } from '#game';
import { MsgML, PhaseItem } from '#late';
import { announced, claimStep, runs, sendActivityContent, sendActivityProgress } from '../game/announcements';
import { on } from '../game/answers';
import type { Connection } from '../game/Connection';
import { grant } from '../game/items';
import { refuse } from '../game/refuse';
import { tells } from '../game/state';
import { TEXT } from '#texts';

on(MsgCard2.CreateActContentQuery, sendActivityContent);
on(MsgCard2.CreateActPrgQuery, sendActivityProgress);
const sharedProgress = (c: Connection) =>
    [...announced].flatMap(([type, { shared }]) => (shared && runs(c, type) ? MsgML.GroupProgress.of({ type, value: shared(c) }) : []));
tells(MsgML, 234, (c, tell) => tell(sharedProgress(c)));
on(MsgML.createReqQueryGroup, c => {
    // Type and amount are packed into one number: type 12 with 3 possible gives 12003.
    for (const [ActivityType, { possible }] of announced)
        if (possible && runs(c, ActivityType))
            c.send(MsgML, 235, PhaseItem.of({ ActivityType, MaxProgress: ActivityType * 1000 + possible(c) }));
    c.send(MsgML, 234, sharedProgress(c));
});

on(MsgML.CreateActivityBuyReq, (c, type) => {
    if (runs(c, type)) announced.get(type)!.buy?.(c);
    else refuse(c, TEXT.eventHasEnded);
    // Sent after a refusal too, so the client's view is brought up to date either way.
    sendActivityProgress(c, type);
});

/** Whether anything waited there. */
function claim(c: Connection, steps: readonly number[]): boolean {
    // Steps with nothing waiting add nothing, so the rest is still paid, in a single grant.
    const award = steps.flatMap(step => claimStep(c, ACTID2ACTTYPE(step), ACTID2ACTINDEX(step)));
    if (award.length) grant(c, award, GAIN.awardWindow);
    // Several steps of one event cause one progress message.
    for (const type of new Set(steps.map(ACTID2ACTTYPE))) sendActivityProgress(c, type);
    return !!award.length;
}

// `claim` runs while the arguments are built, so award and progress go out before this answer.
on(MsgH5.CreateActGetReq, (c, step) => c.send(MsgH5, 176, step, Number(claim(c, [step]))));
on(MsgVX4.AskOneKeyActAward, (c, steps) => c.send(MsgVX4, 6, Number(claim(c, steps))));
