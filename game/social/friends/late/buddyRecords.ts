import { flag, i64, MsgRecord, rec, str, text, u16, u32, u8 } from '#core';
import { _MAX_NAMESIZE, DAY_SECONDS, isRobot, SerTimeMgr, ToptenzUserTraCard, YYMMTimeToTimer, ui } from '#game';
import { s_chat_machine_lookface } from '#late';
import { TEXT } from '#texts';

/** How long a player has been away: up to so many days, the text. */
const AWAY: readonly [days: number, text: number][] = [
    [0, TEXT.seenToday],
    [5, TEXT.seenDaysAgo],
    [10, TEXT.notSeenForWeek],
    [20, TEXT.notSeenForTenDays],
    [Infinity, TEXT.notSeenForLong],
];

/** What lists show of another player. All lists that he is in share one record. */
export class ComBuddyInfo extends MsgRecord({
    uid: i64,
    u32LookFace: u32,
    bOnline: flag,
    u8GiftStatus: u8,
    i64LoginTime: i64,
    i64BattlePower: i64,
    u8Level: u16,
    u8VipLevel: u8,
    uName: str(_MAX_NAMESIZE),
    jobQuality: u8,
    /** One of `INVITE_RELATION`. */
    inviteRelation: u8,
    hasTeam: flag,
}) {
    get isRobot(): boolean {
        return isRobot(this.uid);
    }

    /** Whether he is online, else since when he hasn't been. */
    get stateDesc(): string {
        // A player who has never been there has no login time.
        const days = Math.floor((SerTimeMgr.Ins.NowRelSec - YYMMTimeToTimer(this.i64LoginTime) / 1000) / DAY_SECONDS) || 0,
            [, away] = AWAY.find(([most]) => days <= most)!;
        return ui.text(TEXT.friendStateInBrackets, ui.text(this.bOnline ? TEXT.friendOnline : away, days));
    }
}

export class OnlineState extends MsgRecord({ uid: i64, bOnline: flag }) {}

/** A player in one of the lists: what is known of him, with what belongs to this list alone. */
export interface BuddyInfo extends ComBuddyInfo {
    /** One of `BUDDY_LIST`. */
    bType: number;
    /** One of `GIFT_STATE`. */
    u8GiftStatus: number;
}

/** Another player as his page shows him. */
export class SUserInfo extends MsgRecord({
    uid: i64,
    i64BattlePower: i64,
    u32LookFace: u32,
    u8Level: u16,
    u8VipLevel: u8,
    u8GuildJob: u8,
    u8MonthCardStatus: u8,
    u8WeekCardStatus: u8,
    trainCard: rec(ToptenzUserTraCard),
    /** His server. */
    u32GsId: u32,
    /** Wedding package that he has bought; 0 for none. */
    u8RingLev: u8,
    u8MarriedStatus: u8,
    uJobQuality: u8,
    PrivilegeCard4Status: u8,
    FreeVipLev: u8,
    nLastOnlineTime: i64,
    uName: text(u8),
    guildName: text(u8),
}) {
    get isRobot(): boolean {
        return isRobot(this.uid);
    }
    isMarried(): boolean {
        return this.u8MarriedStatus === 1;
    }
    isBuyed(): boolean {
        return this.u8RingLev > 0;
    }
    getMarryDesc(): string {
        return marriageText(this.isMarried());
    }
}

export const marriageText = (isMarried: boolean): string => ui.text(TEXT.marriageState, ui.text(isMarried ? TEXT.married : TEXT.unmarried));

/** What the game makes up of a robot; nothing until the table of looks is there. */
export function robotRecords(uid: number, uName: string, look: number): { card: SUserInfo; buddy: ComBuddyInfo } | null {
    const row = s_chat_machine_lookface.Ins.Query(look);
    if (!row) return null;
    const known = { uid, uName, u32LookFace: row.Lookface, i64BattlePower: row.Battle_power, u8Level: row.level, u8VipLevel: row.SVip_lev };
    const trainCard = ToptenzUserTraCard.of({
        nTitleTypeId: row.Title_card,
        nRideTypeId: row.Bicycle_card,
        u8RideRank: 1,
        nGodWeaponTypeId: row.Shenbing_card,
        uGodWeaponRank: 1,
        nMagWeaponTypeId: row.Fabao_card,
        u8MagWeaponRank: 1,
        nWingTypeId: row.Chibang_card,
        u8WingRank: 1,
    });
    return {
        buddy: ComBuddyInfo.of({ ...known, bOnline: true, jobQuality: 1 }),
        card: SUserInfo.of({
            ...known,
            trainCard,
            u8GuildJob: -1,
            uJobQuality: 1,
            FreeVipLev: row.Vip_lev,
            u8MonthCardStatus: row.monthCard,
            u8WeekCardStatus: row.weekCard,
            PrivilegeCard4Status: row.monthCard,
        }),
    };
}
