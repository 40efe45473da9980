import {
    Message,
    MsgRecord,
    Observer,
    flag,
    i32,
    i64,
    i8,
    many,
    payments,
    push,
    rec,
    reply,
    requests,
    row,
    str,
    u16,
    u32,
    u8,
} from '#core';
import {
    ActivityObserver,
    BsnsSerInfoItem,
    BsnsSerInfoMgr,
    EVT_ACTIVITY_INFO,
    EVT_ACTIVITY_LIST,
    EVT_ITEM_USED,
    EVT_SACRIFICE,
    EVT_USER_RENAMED,
    GoodItemInfo,
    MapPlayerMgr,
    MSG_TYPE,
    NAME_FAULTS,
    PlacedPlayer,
    ToptenzDetailMgr,
    TopPlayers,
    _MAX_NAMESIZE,
    s_item_use_cost,
    takeAskedName,
    ui,
} from '#game';
import { TEXT } from '#texts';

const ask = requests(MSG_TYPE.Card2),
    pay = payments(MSG_TYPE.Card2);
const GOODS = many(u8, rec(GoodItemInfo)),
    PLAYERS = many(u8, rec(PlacedPlayer));

/** Why an item leaves the bag: use, and use that shows what it turned into. */
const USE = 23;
const USE_AND_SHOW = 201;

class ItemCount extends MsgRecord({ itemType: u32, count: u32 }) {}
export class AnnouncedActivity extends MsgRecord({ type: u32, version: u32 }) {}

/** One step of an activity, as its content tells it. */
export class ActivityStep extends MsgRecord({ id: i32, getType: u8, maxPrg: row(3, i32), items: GOODS }) {}

/** Times in seconds of the server's clock. */
export class ActivityContent extends MsgRecord({
    type: u32,
    startTime: u32,
    totalTime: u32,
    endTime: u32,
    giftId: u32,
    steps: many(u16, rec(ActivityStep)),
}) {}

/** Items, activities and the leading players. A reply has the number of its request. */
export class MsgCard2 extends Message {
    static CreateUSEITEM_REQ = pay<[kind: number, itemType: number, count: number, uid: number, choice: number]>(20, u32, u32, u32, i64, u8)
        .each((_kind, itemType) => itemType)
        .from((itemType: number, count: number, choice: number = 0, kind: number = USE) => [
            kind === USE && s_item_use_cost.Ins.Query(itemType)?.showSwapSettle ? USE_AND_SHOW : kind,
            itemType,
            count,
            0,
            choice,
        ]);
    static CreateSetUserNameReq = pay<[name: string]>(24, str(_MAX_NAMESIZE));
    static CreateActPrgQuery = ask<[activityType: number]>(43, u32);
    static CreateActContentQuery = ask<[activityType: number]>(46, u32);
    /** Other players to show on the map. */
    static CreateMapPlayer_REQ = ask<[count: number]>(94, u8);
    /** `times` is 1; for fights against bosses, robberies and escorts it is the number of purchases before this one. */
    static CreateSacrifice = pay<[kind: number, times: number]>(185, u8, u32).from((kind: number, times: number = 1) => [kind, times]);
    static CreateDetailTop = ask<[rankType: number, first: number, last: number, extra: number]>(192, u32, i32, i32, i32).from(
        (first: number, last: number, rankType: number) => [rankType, first, last, 0],
    );
    /** Places count from 0, the last one included. */
    static CreateQueryRankInfo = ask<[rankType: number, first: number, last: number, map: number]>(215, u32, i32, i32, i32).from(
        (rankType: number, first: number = 0, last: number = 19, map: number = 0) => [rankType, first, last, map],
    );
    static OneKeyUseMultiItemReq = pay<[items: ItemCount[]]>(240, many(u16, rec(ItemCount))).from(
        (items: readonly (readonly [itemType: number, count: number])[]) => [
            items.map(([itemType, count]) => ItemCount.of({ itemType, count })),
        ],
    );

    static reply20 = reply([flag], ok => {
        if (ok) Observer.dispatchEvent(EVT_ITEM_USED);
        else ui.refuse(TEXT.stateChanged);
    });
    static reply24 = reply([u8], error => {
        if (!error) takeAskedName();
        else if (NAME_FAULTS[error]) ui.refuse(NAME_FAULTS[error]);
        Observer.dispatchEvent(EVT_USER_RENAMED, error);
    });
    static reply94 = reply([i8, PLAYERS], (result, places) =>
        MapPlayerMgr.Ins.ParseMapPlayerInfo(result === 1 ? places.map(it => it.player) : []),
    );
    static reply192 = reply([rec(TopPlayers)], top => ToptenzDetailMgr.Ins.take(top));
    static reply185 = reply([flag], ok => Observer.dispatchEvent(EVT_SACRIFICE, ok));

    /** The activities that run now, each with the version of its content. */
    static reply42 = push([many(u16, rec(AnnouncedActivity))], activities => {
        BsnsSerInfoMgr.Ins.ClearNewVersion();
        for (const a of activities) BsnsSerInfoMgr.Ins.UpdateNewVersion(a.type, a.version);
        Observer.dispatchEvent(EVT_ACTIVITY_INFO);
        Observer.dispatchEvent(EVT_ACTIVITY_LIST);
    });

    /**
     * Progress in an activity, told once: its steps share the counters, and those of `getType` 2 and 3 have a bit each in `taken`, in
     * their order. The first step of a level fund (500 to 515) has none. @param step names the type of the steps that are meant
     */
    static reply43 = push([u32, i32, row(3, i32), i64, i64, u32], (type, step, [prg1, prg2, prg3], taken, extraTaken, time) => {
        BsnsSerInfoMgr.Ins.UpdateUserItem(type, step, prg1, prg2, prg3, false, taken, extraTaken, time);
        Observer.dispatchEvent(EVT_ACTIVITY_INFO);
        ActivityObserver.dispatchEvent(type);
    });

    static reply46 = reply([rec(ActivityContent)], ({ type, startTime, totalTime, endTime, giftId, steps }) => {
        const mgr = BsnsSerInfoMgr.Ins;
        mgr.Lock(type);
        const activity = mgr.GetInfo(type, true)!;
        activity.ClearItems();
        activity.startTime = startTime;
        activity.totalTime = totalTime;
        activity.endTime = endTime;
        activity.giftId = giftId;
        for (const {
            id,
            getType,
            maxPrg: [maxPrg1, maxPrg2, maxPrg3],
            items,
        } of steps) {
            activity.vecItem.push(Object.assign(new BsnsSerInfoItem(), { id, getType, maxPrg1, maxPrg2, maxPrg3, itemObj: items }));
        }
        mgr.UpdateUpdVesion(type);
        mgr.UnLock();
        Observer.dispatchEvent(EVT_ACTIVITY_INFO);
        ActivityObserver.dispatchEvent(type);
    });
}
