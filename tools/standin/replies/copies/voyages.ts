// Voyages: tasks on offer, gods on their way, the level and the privileges.
import type { OutBuffer } from '#core';
import {
    CARD_KIND,
    GAIN,
    GOD_EXPLORE_EXP_NUM,
    GOD_EXPLORE_FREE_TIME,
    GOD_EXPLORE_REFRESH_EMOEY_NUM,
    GOD_EXPLORE_REFRESH_FREE_MAX,
    GOD_EXPLORE_REFRESH_NUM,
    GOD_EXPLORE_SPEED_EMOEY_NUM,
    GOD_EXPLORE_SPEED_ITEM,
    GOD_EXPLORE_SPEED_TIME_NUM,
    ITEM,
    s_card,
    s_voyage_privilege,
    WEEK_OFFER,
} from '#game';
import { MsgVX3, s_voyage_lev, s_voyage_need, s_voyage_refresh, UserVoyageInfo, voyageExp, VoyaInfo } from '#late';
import { TEXT } from '#texts';
import { on } from '../../game/answers';
import { cardOf } from '../../game/cards';
import { body, type Connection } from '../../game/Connection';
import { did } from '../../game/deeds';
import { forVeteran } from '../../game/hooks';
import { giftOf, grant, pay, type Amount } from '../../game/items';
import { onPurchase, packageStock } from '../../game/payment';
import { pick, seeded } from '../../game/random';
import { refuse } from '../../game/refuse';
import { dailyState } from '../../game/state';
import { weekPrice } from '../../game/weeks';

const SLOTS = [1, 2, 3, 4];
const TASKS = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10];
/** Tasks of a fine grade come more often with the second privilege; with the highest the first slot that is free has a rare one. */
const FINE = 3,
    RARE = 4,
    FINE_PRIVILEGE = 2,
    TOP_PRIVILEGE = 3,
    FINE_FACTOR = 2;
const PRIVILEGES = [1, FINE_PRIVILEGE, TOP_PRIVILEGE];

interface Task {
    slot: number;
    type: number;
    /** 0 while the task is on offer. */
    id: number;
    card: number;
    endsAt: number;
}

const voyages = dailyState(
    'voyages',
    () => ({ freeRefreshes: 0 }),
    () => ({
        tasks: [] as Task[],
        lastId: 0,
        /** So many tasks were offered so far; the next one follows from it. */
        offers: 0,
        level: 0,
        exp: 0,
        done: 0,
        privilege: 0,
        paidPrivilege: 0,
    }),
);

function offer(c: Connection, slot: number): Task {
    const state = voyages(c),
        { level, privilege } = state,
        row = s_voyage_refresh.Ins.queryItemByOrder(Math.max(1, level), slot)!,
        isAway = (it: number) => state.tasks.some(task => task.slot === it && task.id),
        isRare = privilege >= TOP_PRIVILEGE && slot === SLOTS.find(it => !isAway(it));
    const chanceOf = (type: number) => {
            const { quality } = s_voyage_need.Ins.Query(type)!;
            if (isRare && quality < RARE) return 0;
            return row[`rate${type}` as 'rate1'] * (privilege >= FINE_PRIVILEGE && quality >= FINE ? FINE_FACTOR : 1);
        },
        type = pick(seeded(c.role.id + ++state.offers), TASKS, chanceOf);
    return { slot, type, id: 0, card: 0, endsAt: 0 };
}

function tasksOf(c: Connection): Task[] {
    const state = voyages(c);
    for (const slot of SLOTS) if (!state.tasks.some(it => it.slot === slot)) state.tasks.push(offer(c, slot));
    return state.tasks;
}

const taskInfo = (it: Task): VoyaInfo =>
    VoyaInfo.of({
        received: Number(it.id > 0),
        nPos: it.slot,
        nTaskId: it.id,
        nTaskTypeId: it.type,
        idCard: it.card,
        nEndTime: it.endsAt,
    });

function writeTasks(c: Connection, w: OutBuffer): void {
    const tasks = tasksOf(c);
    w.pushUint8(tasks.length);
    for (const it of tasks) taskInfo(it).serialize(w);
}

function writeInfo(c: Connection, w: OutBuffer): void {
    const { privilege, paidPrivilege, freeRefreshes, level, exp, done } = voyages(c);
    UserVoyageInfo.of({
        nPrivilegeLev: privilege,
        nPrivilegeLevFlag: paidPrivilege,
        nDailyFreeCnt: freeRefreshes,
        nExpLev: level,
        nExp: exp,
        nTaskCnt: done,
    }).serialize(w);
}

const NOTHING = () => {};

on(MsgVX3.UserVoyageInfoReq, c =>
    c.send(
        MsgVX3,
        175,
        body(w => writeInfo(c, w)),
    ),
);
on(MsgVX3.QueryUserVoyageInfoListReq, c =>
    c.send(
        MsgVX3,
        176,
        body(w => writeTasks(c, w)),
    ),
);

forVeteran(c =>
    grant(
        c,
        [
            [ITEM.voyagePoints, 9000],
            [ITEM.voyageRefreshItem, 5],
            [GOD_EXPLORE_SPEED_ITEM, 5],
            [ITEM.idleGainItem, 2],
        ],
        GAIN.silent,
    ),
);

on(MsgVX3.UserVoyageInfoRefreshReq, (c, payment) => {
    const state = voyages(c),
        hasOffers = tasksOf(c).some(it => !it.id),
        isFree = payment === 0 && state.freeRefreshes < GOD_EXPLORE_REFRESH_FREE_MAX,
        price = weekPrice(c, WEEK_OFFER.voyages) || GOD_EXPLORE_REFRESH_EMOEY_NUM,
        cost: Amount = payment === 1 ? [ITEM.voyageRefreshItem, GOD_EXPLORE_REFRESH_NUM] : [ITEM.premiumMoney, price];
    if (!hasOffers) refuse(c, TEXT.noVoyagesToRefresh);
    else if (isFree || (payment > 0 && pay(c, [cost]))) {
        if (isFree) state.freeRefreshes++;
        state.tasks = state.tasks.filter(it => it.id);
    }
    const answer = (w: OutBuffer) => {
        writeInfo(c, w);
        writeTasks(c, w);
    };
    c.send(MsgVX3, 177, body(answer));
});

on(MsgVX3.UserVoyageReceiveReq, (c, slot, uid) => {
    const state = voyages(c),
        task = tasksOf(c).find(it => it.slot === slot && !it.id),
        row = task && s_voyage_need.Ins.Query(task.type),
        card = cardOf(c, uid),
        mayGo =
            !!row &&
            card?.mainType === CARD_KIND.godMercenary &&
            s_card.Ins.QueryQua(card.TypeID) >= row.sj_quality &&
            !state.tasks.some(it => it.card === uid);
    if (!mayGo || !pay(c, [[ITEM.voyagePoints, GOD_EXPLORE_EXP_NUM]])) return c.send(MsgVX3, 178, slot, body(NOTHING));
    Object.assign(task!, { id: ++state.lastId, card: uid, endsAt: c.now + row!.run_time });
    c.send(
        MsgVX3,
        178,
        slot,
        body(w => taskInfo(task!).serialize(w)),
    );
});

on(MsgVX3.UserVoyageSpeedReq, (c, isFreeOrItem, id) => {
    const task = voyages(c).tasks.find(it => it.id === id && id > 0),
        rest = task ? task.endsAt - c.now - GOD_EXPLORE_FREE_TIME : 0,
        price = Math.ceil(rest / GOD_EXPLORE_SPEED_TIME_NUM) * GOD_EXPLORE_SPEED_EMOEY_NUM;
    if (task && (rest <= 0 || pay(c, [isFreeOrItem ? [GOD_EXPLORE_SPEED_ITEM, 1] : [ITEM.premiumMoney, price]])))
        task.endsAt = Math.min(task.endsAt, c.now);
    c.send(MsgVX3, 180, body(task ? w => taskInfo(task).serialize(w) : NOTHING));
});

on(MsgVX3.UserVoyageCompleteTaskReq, (c, id) => {
    const state = voyages(c),
        task = state.tasks.find(it => it.id === id && id > 0 && it.endsAt <= c.now);
    if (!task) return c.send(MsgVX3, 179, body(NOTHING));
    const row = s_voyage_need.Ins.Query(task.type)!;
    state.tasks = state.tasks.filter(it => it !== task);
    state.exp += voyageExp(row, state.privilege);
    state.done++;
    did(c, 'voyageDone');
    grant(c, giftOf(row.gift_id), GAIN.awardWindow);
    const next = tasksOf(c).find(it => it.slot === task.slot)!;
    const answer = (w: OutBuffer) => {
        w.pushUint32(id);
        taskInfo(next).serialize(w);
        writeInfo(c, w);
    };
    c.send(MsgVX3, 179, body(answer));
});

on(MsgVX3.UserVoyageLevelUpReq, c => {
    const state = voyages(c),
        next = s_voyage_lev.Ins.Query(state.level + 1);
    if (next && state.exp >= next.exp_need) {
        state.exp -= next.exp_need;
        state.level++;
        grant(c, giftOf(next.gift_id), GAIN.awardWindow);
    }
    c.send(
        MsgVX3,
        181,
        body(w => writeInfo(c, w)),
    );
});

packageStock((c, pkg) => {
    const { privilege, paidPrivilege } = voyages(c),
        level = PRIVILEGES.find(it => s_voyage_privilege.Ins.Query(it)?.rmb_lev === pkg);
    return level && Number(level === privilege + 1 && paidPrivilege === privilege);
});
onPurchase((c, pkg) => {
    const state = voyages(c);
    if (pkg.id !== s_voyage_privilege.Ins.Query(state.privilege + 1)?.rmb_lev) return;
    state.paidPrivilege = state.privilege + 1;
});

on(MsgVX3.GetVoyagePrivilegeAwardReq, c => {
    const state = voyages(c);
    if (state.privilege >= state.paidPrivilege) return c.send(MsgVX3, 182, body(NOTHING));
    state.privilege++;
    grant(c, giftOf(s_voyage_privilege.Ins.Query(state.privilege)!.gift), GAIN.awardWindow);
    c.send(
        MsgVX3,
        182,
        body(w => writeInfo(c, w)),
    );
});
