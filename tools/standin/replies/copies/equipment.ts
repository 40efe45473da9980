import { ACT_TYPE, RANK_TYPE, s_map, SHOP } from '#game';
import { command } from '../../game/answers';
import { activityRule, progressOf, setProgress } from '../../game/battle/activities';
import type { Connection } from '../../game/Connection';
import { did } from '../../game/deeds';
import { giftOf } from '../../game/items';
import { ranking } from '../../game/rankings';
import { shopRule } from '../../game/shops';

const TYPE = ACT_TYPE.equipmentCopy;

const stages = () => s_map.Ins.mapsOf(TYPE);
const stageAt = (n: number): number | undefined => stages()[n]?.id;
/** Each stage that was reached has a record, which tells how many were passed by then. */
const stagesPassed = (c: Connection): number => progressOf(c, TYPE, latest(c))?.nAmount ?? 0;
const latest = (c: Connection): number | undefined => stages().findLast(it => progressOf(c, TYPE, it.id))?.id;

function pass(c: Connection, stage: number): void {
    const amount = stagesPassed(c) + 1,
        next = stageAt(amount);
    setProgress(c, TYPE, next ?? stage, { nAmount: amount, nBattledTimes: amount, IsPhaseMax: Number(!next) });
}

activityRule([TYPE], {
    mayFight: (c, map, sweeps) => !sweeps && map.id === stageAt(stagesPassed(c)),
    gains: (_c, map) => giftOf(map.boss_gift),
    onWin(c, map) {
        pass(c, map.id);
        did(c, 'bossBeaten', map.id);
    },
});

command('equipcopy <stages>', (c, stages) => {
    while (stagesPassed(c) < stages && stageAt(stagesPassed(c))) pass(c, stageAt(stagesPassed(c))!);
});

ranking(RANK_TYPE.equipmentCopy, player =>
    player.role ? stagesPassed(player.role) : Math.min(stages().length, Math.max(0, Math.floor((player.level - 25) / 3))),
);

for (const shop of [SHOP.equipmentCopyPoints, SHOP.equipmentCopy])
    shopRule(shop, { isUnlocked: (c, good) => stagesPassed(c) >= good.u8Unlock });
