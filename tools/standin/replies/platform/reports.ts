import { ATTR, GAIN, GOAL, MsgH5, MsgML, SHARE_CD, SHARE_KIND } from '#game';
import { goalsOf, progress, setProgress } from '../../game/achievements';
import { on } from '../../game/answers';
import type { Connection } from '../../game/Connection';
import { did } from '../../game/deeds';
import { beforeLogin } from '../../game/hooks';
import { grant } from '../../game/items';
import { attr, setAttr } from '../../game/role';

/** An advert pays the next gift at once, without a claim. */
function payAdvert(c: Connection): void {
    const type = GOAL.advertisements,
        goal = goalsOf(type).find(it => it.GoalVal > progress(c, type).claimed);
    if (!goal) return;
    setProgress(c, type, { reached: goal.GoalVal, claimed: goal.GoalVal });
    grant(c, goal.GiftID, GAIN.awardWindow);
}

function countDailyShare(c: Connection): void {
    if (c.now < attr(c, ATTR.lastShareAt) + SHARE_CD) return;
    setAttr(c, ATTR.lastShareAt, c.now);
    did(c, 'sharedDaily');
}

/** What the client reports of the platform is believed. */
const REPORTS: Record<number, (c: Connection) => void> = {
    [SHARE_KIND.daily]: countDailyShare,
    [SHARE_KIND.menu]: c => did(c, 'sharedFromMenu'),
    [SHARE_KIND.first]: c => did(c, 'sharedFirst'),
    [SHARE_KIND.invite]: c => did(c, 'sharedInvitation'),
    [SHARE_KIND.authorised]: c => did(c, 'authorised'),
    [SHARE_KIND.onDesktop]: c => did(c, 'addedToDesktop'),
    [SHARE_KIND.subscribed](c) {
        did(c, 'subscribed');
        setAttr(c, ATTR.noticeSubscribed, 1);
    },
    [SHARE_KIND.followedInHost]: c => did(c, 'followed'),
    [SHARE_KIND.certified]: c => did(c, 'certified'),
    [SHARE_KIND.advert]: payAdvert,
};

on(MsgML.CreateShareReq, (c, kind) => REPORTS[kind]?.(c));

/** The follow counts for each role of the account. */
beforeLogin(c => {
    if (c.account?.follows) did(c, 'followed');
});

// What the device's log tells needs no answer.
on(MsgH5.CreateDCLogDataReq, () => {});
