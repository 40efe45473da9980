/*
 * Opens lucky boxes for keys, and keeps packages that are offered for passed tower floors, raised
 * in level for a price and collected once. Opening boxes pays before it draws, then grants the
 * prizes and updates the goal and the boxes left. Floor packages form a list in the role's state,
 * and requests name them by position, counted from 1, so entries must not be removed or reordered.
 */
import { ATTR, GAIN, GOAL, ITEM, OPEN_TREASURE_BOX_COST, valuesOf, type Row } from '#game';
import { GodGiftInfo, MsgVX2, s_auspicious_box, s_map_phase_recharge_task, GOD_GIFT_LEVELS } from '#late';
import { TEXT } from '#texts';
import { progress, setProgress } from '../../game/achievements';
import { command, on } from '../../game/answers';
import type { Connection } from '../../game/Connection';
import { onDeed } from '../../game/deeds';
import { giftOf, grant, pay } from '../../game/items';
import { pick } from '../../game/random';
import { attr } from '../../game/role';
import { refuse } from '../../game/refuse';
import { roleState, tells } from '../../game/state';
import { boxesLeft, openBoxes } from '../../game/treasureFinds';

// The lucky boxes of the treasure map: the wheel stops at the first prize, also when several boxes are opened

const GOALS: Record<number, number | undefined> = { [ITEM.luckyBoxKeyA]: GOAL.luckyBoxA, [ITEM.luckyBoxKeyB]: GOAL.luckyBoxB };

/** The prizes of a key for a level: those of the highest group that it reaches. */
function prizesOf(c: Connection, key: number) {
    // With groups at levels 1, 30 and 60, a player of level 45 gets group 30; one below the first
    // group still gets the first. Taking the last match relies on the rows standing in ascending
    // order of level.
    const rows = s_auspicious_box.Ins.views(valuesOf<Row>(s_auspicious_box.Ins.dicData)).filter(row => row.costType === key),
        levels = [...new Set(rows.map(row => row.lev))],
        group = levels.filter(it => it <= attr(c, ATTR.level)).at(-1) ?? levels[0];
    return rows.filter(row => row.lev === group);
}

on(MsgVX2.AuspiciousBoxOpenReq, (c, key, count) => {
    const cost = OPEN_TREASURE_BOX_COST[count],
        goal = GOALS[key],
        prizes = goal ? prizesOf(c, key) : [];
    const areThere = boxesLeft(c, key) >= count;
    if (!areThere) refuse(c, TEXT.luckyBoxesAllOpened);
    // `pay` stands last so that keys are spent only when all other checks have passed. The answer
    // 0 also ends the request after the refusal above.
    if (!cost || !goal || !prizes.length || !areThere || !pay(c, [[key, cost]])) return c.send(MsgVX2, 213, 0);
    // Each box draws on its own, so a prize can come up more than once.
    const won = Array.from({ length: count }, () => pick(c.random, prizes));
    grant(
        c,
        won.map(it => [it.rewardType, it.reward_num]),
        GAIN.luckyBox,
    );
    setProgress(c, goal, { reached: progress(c, goal).reached + count });
    openBoxes(c, key, count);
    c.send(MsgVX2, 213, won[0].id);
});

// Packages for floors of the god trial

const packages = roleState('floorPackages', () => [] as { map: number; level: number; isTaken: boolean }[]);

const sendPackages = tells(MsgVX2, 214, (c, tell) =>
    tell(
        packages(c).map(({ map, level, isTaken }, i) =>
            GodGiftInfo.of({ u32MapID: map, u8PackageLev: level, u8MapType: i + 1, bIsGet: isTaken }),
        ),
    ),
);

function offer(c: Connection, map: number): void {
    // A floor without a row, or one that already has its package, adds nothing, so passing it
    // again is harmless.
    if (!s_map_phase_recharge_task.Ins.Query(map) || packages(c).some(it => it.map === map)) return;
    packages(c).push({ map, level: 0, isTaken: false });
}
onDeed((c, deed, map) => {
    if (deed === 'towerFloorPassed') offer(c, map);
});
command('floorgift <floor>', (c, floor) => offer(c, 6000000 + floor - 1));

on(MsgVX2.MapPhaseRechargeTaskUpPackageLevReq, (c, number) => {
    const it = packages(c)[number - 1],
        row = it && s_map_phase_recharge_task.Ins.Query(it.map);
    // The price is that of the level being reached: going from 0 to 1 costs what the row names for
    // 1. The list is sent back even if nothing was raised.
    if (row && !it.isTaken && it.level < GOD_GIFT_LEVELS && pay(c, [[row.costItem(it.level + 1), row.costNum(it.level + 1)]])) it.level++;
    sendPackages(c);
});
on(MsgVX2.MapPhaseRechargeTaskGetPackageReq, (c, number) => {
    const it = packages(c)[number - 1],
        row = it && s_map_phase_recharge_task.Ins.Query(it.map);
    if (!row || it.isTaken) return;
    it.isTaken = true;
    // Lower levels are included: a package at level 2 grants the gifts of levels 0, 1 and 2, and
    // one never raised grants that of level 0.
    grant(c, Array.from({ length: it.level + 1 }, (_, level) => giftOf(row.upGift(level))).flat(), GAIN.awardWindow);
    c.send(MsgVX2, 215);
});
