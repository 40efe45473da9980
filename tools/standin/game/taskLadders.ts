// Ladders: groups of steps with a free gift each, and a second one that a package opens. A day after all is taken the next group begins.
import { GAIN, valuesOf } from '#game';
import { MainLineMapActItem, MsgVX3, s_group_task } from '#late';
import { on } from './answers';
import type { Connection } from './Connection';
import { atNewDay } from './hooks';
import { grant } from './items';
import { Registry } from './Registry';
import { onPurchase, packageStock } from './payment';
import { roleState, tells } from './state';

interface Climb {
    group: number;
    normal: number;
    recharge: number;
    isRecharge: boolean;
    /** When the last gift was taken. */
    doneAt: number;
}

const ladders = new Registry<number, (c: Connection) => number>(type => `The task ladder ${type} is given twice`);
const climbs = roleState('taskLadders', () => ({}) as Record<number, Climb>);
const climbOf = (c: Connection, type: number): Climb =>
    (climbs(c)[type] ??= { group: 1, normal: 0, recharge: 0, isRecharge: false, doneAt: 0 });

/** Registers a ladder by the task type of its steps in `s_group_task`. @param reached the farthest map; steps name theirs, which rise */
export function taskLadder(taskType: number, reached: (c: Connection) => number): void {
    ladders.set(taskType, reached);
}

const reachedOrder = (c: Connection, type: number) =>
    s_group_task.Ins.stepsOf(type, climbOf(c, type).group).filter(step => step.mapId <= ladders.get(type)!(c)).length;

function recordOf(c: Connection, taskType: number): MainLineMapActItem {
    const { group, normal, recharge, isRecharge, doneAt } = climbOf(c, taskType);
    return MainLineMapActItem.of({
        taskType,
        group,
        isRecharge,
        normalGetOrder: normal,
        rechargeGetOrder: recharge,
        allGetTimestamp: doneAt,
        curOrder: reachedOrder(c, taskType),
        curVal: ladders.get(taskType)!(c),
    });
}

tells(MsgVX3, 245, (c, tell) => tell([...ladders.keys()].map(type => recordOf(c, type))));

atNewDay(c => {
    for (const type of ladders.keys()) {
        const { group, doneAt } = climbOf(c, type);
        if (doneAt && group < (s_group_task.Ins.getGroupNumByType(type) ?? 0))
            climbs(c)[type] = { group: group + 1, normal: 0, recharge: 0, isRecharge: false, doneAt: 0 };
    }
});

/** The ladder whose second gifts a package opens. */
const typeWith = (c: Connection, pkg: number) =>
    [...ladders.keys()].find(type => s_group_task.Ins.stepsOf(type, climbOf(c, type).group)[0]?.recharge_Lev === pkg);

/** Whether a package belongs to any group of the ladders. */
const isOfLadder = (pkg: number) =>
    [...ladders.keys()].some(type =>
        valuesOf(s_group_task.Ins.queryArrByTaskType(type)).some(
            ([step]) => s_group_task.Ins.Query(step[0] as number)?.recharge_Lev === pkg,
        ),
    );

packageStock((c, pkg) => {
    const type = typeWith(c, pkg);
    // A package of another group, such as yesterday's, would open nothing.
    return type ? Number(!climbOf(c, type).isRecharge) : isOfLadder(pkg) ? 0 : undefined;
});
onPurchase((c, pkg) => {
    const type = typeWith(c, pkg.id),
        climb = type && climbOf(c, type);
    if (!climb || climb.isRecharge) return;
    Object.assign(climb, { isRecharge: true, doneAt: 0 });
    grant(c, s_group_task.Ins.stepsOf(type, climb.group)[0].allRecharge_giftId, GAIN.awardWindow);
});

on(MsgVX3.AskGetTaskReward, (c, type, kind) => {
    if (!ladders.has(type)) return;
    const climb = climbOf(c, type),
        steps = s_group_task.Ins.stepsOf(type, climb.group),
        field = kind ? 'recharge' : 'normal',
        next = steps[climb[field]];
    if (!next || climb[field] >= reachedOrder(c, type) || (kind && !climb.isRecharge)) return;
    climb[field]++;
    grant(c, kind ? next.recharge_giftId : next.normal_giftId, GAIN.awardWindow);
    if (climb.normal === steps.length && (!climb.isRecharge || climb.recharge === steps.length)) climb.doneAt = c.now;
});
