import { ADVERT_AWARDS, GAIN, MsgML, SHARE_KIND } from '#game';
import { goalsOf, progress, setProgress } from '../../game/achievements';
import { on } from '../../game/answers';
import type { Connection } from '../../game/Connection';
import { did } from '../../game/deeds';
import { grant } from '../../game/items';

/** An advert pays the next gift at once, without a claim. */
function payAdvert(c: Connection): void {
    const { type } = ADVERT_AWARDS,
        goal = goalsOf(type).find(it => it.GoalVal > progress(c, type).claimed);
    if (!goal) return;
    setProgress(c, type, { reached: goal.GoalVal, claimed: goal.GoalVal });
    grant(c, goal.GiftID, GAIN.awardWindow);
}

/** What the client reports of the platform is believed. */
const REPORTS: Record<number, (c: Connection) => void> = {
    [SHARE_KIND.certified]: c => did(c, 'certified'),
    [SHARE_KIND.advert]: payAdvert,
};

on(MsgML.CreateShareReq, (c, kind) => REPORTS[kind]?.(c));
