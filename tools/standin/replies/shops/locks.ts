// What unlocks the goods of the shops that follow an activity's progress or the guild's level.
import { ACT_TYPE, SHOP } from '#game';
import type { Connection } from '../../game/Connection';
import { progressOf, progressTotal } from '../../game/battle/activities';
import { ownGuild } from '../../game/guilds';
import { shopRule } from '../../game/shops';

const BY_FIGHTS = [
    [SHOP.materialCopy, 3],
    [SHOP.personalBoss, ACT_TYPE.personalBoss],
    [SHOP.areaBoss, ACT_TYPE.areaBoss],
    [SHOP.supply, ACT_TYPE.supplyCopy],
];
const FIRST_FLOOR_MAP = ACT_TYPE.godTrial * 100000;

for (const [shop, activity] of BY_FIGHTS)
    shopRule(shop, { isUnlocked: (c, good) => progressTotal(c, activity, 'nBattledTimes') >= good.u8Unlock });

const trialFloor = (c: Connection) => (progressOf(c, ACT_TYPE.godTrial)?.i64PhaseMax ?? FIRST_FLOOR_MAP) - FIRST_FLOOR_MAP + 1;
shopRule(SHOP.godTrial, { isUnlocked: (c, good) => trialFloor(c) >= good.u8Unlock });
shopRule(SHOP.kingGodWay, { isUnlocked: (c, good) => trialFloor(c) > good.u8Unlock });

shopRule(SHOP.guild, { isUnlocked: (c, good) => (ownGuild(c)?.level ?? 0) >= good.u8Unlock });
