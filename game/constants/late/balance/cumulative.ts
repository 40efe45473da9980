import { coloured } from '#engine';
// Rankings by what players have spent or done in an event.
import type { ByNum } from '#game';
import { TEXT } from '#texts';

interface Days {
    readonly begDay: number;
    readonly endDay: number;
}

export interface CumulativeAct {
    readonly participate_gift: readonly (Days & { readonly packageid: number })[];
    /** Award set of the ranking by open day. */
    readonly rank_gift: readonly (Days & { readonly giftType: number })[];
    readonly rank_showG1: boolean;
    /** Column heading, label of one's own value, label on each row, note of a row below its minimum. */
    readonly rank_txt1: string;
    readonly rank_txt2: string;
    readonly rank_txt3: string;
    readonly rank_txt4: string;
    readonly title: string;
    /** Award rows: for taking part, for one place {0} and for places {0} to {1}; the last placeholder is the minimum. */
    readonly participation: string;
    readonly oneRank: string;
    readonly moreRank: string;
    readonly rule_title: string;
    readonly rule_content: number;
    readonly rule_content2: number;
    /** HHMM, 2400 is midnight. */
    readonly settle_time: number;
    /** The activity is the ranking itself. */
    readonly only_rank?: boolean;
}

const green = (text: number | string) => coloured(0x0e7003, text);

/** Texts of a ranking: what is counted, with its measure, and how much of it takes part. */
function texts(needed: string, least: number, unit: string) {
    return {
        participation: `參與活動，且最低${needed}達到${green(least)}${unit}`,
        oneRank: `第{0}名，且最低${needed}達到${green('{1}')}${unit}`,
        moreRank: `第{0}-{1}名，且最低${needed}達到${green('{2}')}${unit}`,
        rule_title: '規則標題',
    };
}

/** One of the seven opening days: an action is counted on its day alone. */
function dayOfAction(day: number, packageid: number, action: string, least: number): CumulativeAct {
    return {
        participate_gift: [{ begDay: day, endDay: day, packageid }],
        rank_gift: [{ begDay: day, endDay: day, giftType: 0 }],
        rank_showG1: false,
        rank_txt1: `${action}次數`,
        rank_txt2: '當前次數：',
        rank_txt3: `${action}次數:`,
        rank_txt4: '（最低參與次數不足，獎勵降檔）',
        title: `累計${action}${least}次可獲取參與獎`,
        ...texts(`${action}次數`, least, '次'),
        rule_content: TEXT.rankRulesByCount,
        rule_content2: TEXT.awardsMailedNextDay,
        settle_time: 2400,
    };
}

/** By activity type. */
export const CUMULATIVE_ACT_CFG: ByNum<CumulativeAct> = {
    10485: {
        participate_gift: [
            { begDay: 1, endDay: 4, packageid: 1772004 },
            { begDay: 5, endDay: 9999, packageid: 1772104 },
        ],
        rank_gift: [
            { begDay: 1, endDay: 4, giftType: 1 },
            { begDay: 5, endDay: 9999, giftType: 2 },
        ],
        rank_showG1: false,
        rank_txt1: '累計消費(元寶)',
        rank_txt2: '當前消費元寶：',
        rank_txt3: '消耗元寶:',
        rank_txt4: '（最低消費數量不足，獎勵降檔）',
        title: '累計消費10000元寶可獲取參與獎',
        ...texts('消費數量', 10000, '元寶'),
        rule_content: TEXT.rankRulesBySpending,
        rule_content2: TEXT.awardsMailedAfterSettling,
        settle_time: 2300,
        only_rank: true,
    },
    10486: {
        participate_gift: [
            { begDay: 1, endDay: 2, packageid: 1771004 },
            { begDay: 3, endDay: 3, packageid: 1771304 },
            { begDay: 4, endDay: 4, packageid: 1771404 },
            { begDay: 5, endDay: 9999, packageid: 1771104 },
        ],
        rank_gift: [
            { begDay: 1, endDay: 2, giftType: 1 },
            { begDay: 3, endDay: 3, giftType: 2 },
            { begDay: 4, endDay: 4, giftType: 3 },
            { begDay: 5, endDay: 9999, giftType: 4 },
        ],
        rank_showG1: true,
        rank_txt1: '累計積分',
        rank_txt2: '當前積分：',
        rank_txt3: '獲得積分:',
        rank_txt4: '（最低積分數量不足，獎勵降檔）',
        title: '累計獲得3000積分可獲取參與獎',
        ...texts('獲得數量', 3000, '積分'),
        rule_content: TEXT.rankRulesByScore,
        rule_content2: TEXT.awardsMailedAfterSettling,
        settle_time: 2300,
        only_rank: true,
    },
    2300: dayOfAction(4, 2240205, '狩獵寵物', 30),
    2301: dayOfAction(1, 2240005, '招募夥伴', 20),
    2302: dayOfAction(2, 2240105, '招募夥伴', 20),
    2303: dayOfAction(7, 2240605, '符文製作', 30),
    2304: dayOfAction(6, 2240505, '至尊神裝箱開啟', 2),
    2305: dayOfAction(3, 2240305, '寶石鑄造', 30),
    2306: dayOfAction(5, 2240405, '紅裝寶庫開啟', 1),
};

/** The entry whose days hold the open day. */
function ofDay<T extends Days>(list: readonly T[] | undefined, openDay: number): T | undefined {
    return list?.find(g => openDay >= g.begDay && openDay <= g.endDay);
}

export function GetCumulativeParticipateGift(activityType: number, openDay: number): number | undefined {
    return ofDay(CUMULATIVE_ACT_CFG[activityType]?.participate_gift, openDay)?.packageid;
}

export function GetCumulativeRankGift(activityType: number, openDay: number): number | undefined {
    return ofDay(CUMULATIVE_ACT_CFG[activityType]?.rank_gift, openDay)?.giftType;
}
