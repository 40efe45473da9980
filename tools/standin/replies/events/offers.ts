import { HOUR_SECONDS } from '#game';
import { MsgVX2 } from '#late';
import { playersOn } from '../../game/players';
import { tells } from '../../game/state';

const NEXT_WORLD_EXP = [12, 18, 21].map(hour => hour * HOUR_SECONDS);
/** The world's level is that of the player in this place. */
const WORLD_PLACE = 10;

// The world's level, and when its experience would be handed out next.
tells(MsgVX2, 235, (c, tell) => {
    const levels = playersOn(c).map(it => it.level),
        { timeOfDay } = c.store.clock,
        next = NEXT_WORLD_EXP.find(time => time > timeOfDay) ?? NEXT_WORLD_EXP[0] + 24 * HOUR_SECONDS;
    tell(levels.sort((a, b) => b - a)[WORLD_PLACE - 1] ?? 0, false, c.now - timeOfDay + next);
});
