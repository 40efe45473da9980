import { i32, i64, Ins, Observer, u32, u8, type Field, type InBuffer } from '#core';
import {
    ATTR,
    EVT_FREE_VIP,
    EVT_LOGIN,
    EVT_PK_INFO,
    EVT_RELOGIN,
    EVT_TOWER_PROGRESS,
    MsgBuddy,
    ownAttr,
    s_show_achieve,
    s_show_achieve_item,
    SerTimeMgr,
    SendaiMgr,
    ACT_TYPE,
    VQAttrObserver,
} from '#game';

/** Stands in `BADGE_RECORD` for the player's id. */
export const BADGE_OWNER = 0;

/** The fields of a player's record, each with the show types that it fills. */
// prettier-ignore
export const BADGE_RECORD: [field: Field<number>, ...showTypes: number[]][] = [
    [u8, 8], [u8, 9, 10, 11], [u8, 19], [u8, 3], [u8, 4], [i32, 12], [i32, 13], [i32, 14],
    [u32, 15], [u32, 16], [u32, 17], [u32, 18], [u32, 23],
    [i64, BADGE_OWNER], [i64, 2], [i64, 1], [i64, 5], [i64, 6], [i64, 7], [i64, 21], [i64, 22], [u8, 20],
];

const LAST_SHOWN_TYPE = 22;
const PER_ROW = 4;
const NONE = -1;
/** Show types whose value is the time at which a privilege ends, a level, a mark, a place counted from 0. */
const END_TIMES = [1, 2, 5, 6, 7, 21, 22],
    LEVELS = [3, 4, 19],
    MARKS = [8, 20],
    PLACES = [12, 13, 14];
/** Show types that share one value, and the value that each stands for. */
const CHOICES: Record<number, number> = { 9: 1, 10: 2, 11: 3 };
/** Show types whose value is a tower's map: the tower, and how many floors its badges are ahead of the map. */
export const TOWER_BADGES: Record<number, [activityType: number, ahead: number]> = {
    15: [ACT_TYPE.godTrial, 0],
    16: [ACT_TYPE.fireTrial, 1],
    17: [ACT_TYPE.waterTrial, 1],
    18: [ACT_TYPE.woodTrial, 1],
};

/** One row of the list of badges. */
export interface PrivilegeAchieveInfo {
    /** 1 privileges, 2 achievements. */
    eType: number;
    /** The row carries the group's title. */
    isFirst: boolean;
    idArr: number[];
}

/** The privileges and achievements that players show as badges. */
export class UserInfoMgr {
    static get Ins(): UserInfoMgr {
        return Ins(UserInfoMgr);
    }

    /** Values by show type, by player. */
    private readonly mUserPriDicInfo = new Map<number, number[]>();

    constructor() {
        const askForOwn = () => this.GetUserPriviegeInfoReq(ownAttr(ATTR.id));
        // The red dot makes this manager, after the first login.
        askForOwn();
        Observer.addEventListener(EVT_LOGIN, askForOwn, this);
        for (const id of [ATTR.vipLevel, ATTR.monthCardEnd, ATTR.privilegeCardEnd, ATTR.weekCardEnd])
            VQAttrObserver.addEventListener(id, this.renewOwn, this);
        for (const event of [EVT_FREE_VIP, EVT_TOWER_PROGRESS, EVT_PK_INFO]) Observer.addEventListener(event, this.renewOwn, this);
        Observer.addEventListener(EVT_RELOGIN, () => this.mUserPriDicInfo.clear(), this);
    }

    /** The player may have earned a badge. */
    private renewOwn(): void {
        const ownId = ownAttr(ATTR.id);
        if (this.mUserPriDicInfo.has(ownId)) this.GetUserPriviegeInfoReq(ownId);
    }

    GetUserPriviegeInfoReq(userId: number): void {
        if (userId) MsgBuddy.GetUserPriviegeInfoReq(userId).send();
    }

    ParseUserPriviegeInfo(r: InBuffer): void {
        const values: number[] = [];
        for (const [field, ...types] of BADGE_RECORD) {
            const value = field.read(r);
            for (const type of types) values[type] = value;
        }
        this.mUserPriDicInfo.set(values[BADGE_OWNER], values);
    }

    getUserPrinfoByUid(userId: number): readonly number[] | undefined {
        return this.mUserPriDicInfo.get(userId);
    }

    /** The badge that a value earns, or -1. */
    getShowIdByTypeId(type: number, value: number): number {
        const badges = s_show_achieve.Ins.QueryByType(type)
                .map(row => new s_show_achieve_item(row))
                .sort((a, b) => a.achVal - b.achVal),
            firstIf = (holds: boolean) => (holds ? badges[0]?.id : undefined) ?? NONE,
            highest = (reached: number) => badges.filter(it => it.achVal <= reached).pop()?.id ?? NONE;
        if (END_TIMES.includes(type)) return firstIf(value > SerTimeMgr.Ins.NowRelSec);
        if (LEVELS.includes(type)) return highest(value);
        if (MARKS.includes(type)) return firstIf(value !== 0);
        if (type in CHOICES) return firstIf(value === CHOICES[type]);
        if (PLACES.includes(type)) return value === NONE ? NONE : (badges.find(it => it.achVal > value)?.id ?? NONE);
        return type in TOWER_BADGES ? highest(value - SendaiMgr.Ins.getBeginId(TOWER_BADGES[type][0]) + TOWER_BADGES[type][1]) : NONE;
    }

    /** The privileges, then the achievements; a group without badges still has its title row. */
    getPrivilegeAchieve(userId: number): PrivilegeAchieveInfo[] {
        const values = this.getUserPrinfoByUid(userId),
            groups: number[][] = [[], []];
        if (!values) return [];
        for (let type = 1; type <= LAST_SHOWN_TYPE; type++) {
            const id = this.getShowIdByTypeId(type, values[type]);
            if (id !== NONE) groups[s_show_achieve.Ins.QueryShowTypeByTypeId(type) === 1 ? 0 : 1].push(id);
        }
        return groups.flatMap((ids, group) =>
            Array.from({ length: Math.ceil(ids.length / PER_ROW) || 1 }, (_, i) => ({
                eType: group + 1,
                isFirst: i === 0,
                idArr: ids.slice(i * PER_ROW, (i + 1) * PER_ROW),
            })),
        );
    }

    /** The type is a place in a ranking: smaller is better. */
    isPlace(type: number): boolean {
        return PLACES.includes(type);
    }

    /** Badges of this type show their number. */
    isShowLev(type: number): boolean {
        return type >= 12 && (type < 20 || type > LAST_SHOWN_TYPE);
    }
}
