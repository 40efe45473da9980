import { coloured } from '#engine';

// Rules that several features share.

const STAR_TITLES: readonly [from: number, title: string, colour: number][] = [
    [581, '[滅世]', 0xf0e1ff],
    [481, '[聖魔]', 0xf0e1ff],
    [381, '[深淵]', 0xf0e1ff],
    [281, '[不朽]', 0xffde00],
    [241, '[神聖]', 0xff1d1d],
    [201, '[偉大]', 0xff6519],
    [161, '[非凡]', 0xf551ff],
    [121, '[卓越]', 0x38a8ff],
    [81, '[優秀]', 0x0cff00],
];

/** Title of a star value, '' below the first tier. With `exact`, only the first value of a tier has one. */
export function GetStarName(star: number, hasColour = false, exact = false): string {
    const tier = STAR_TITLES.find(t => star >= t[0]);
    if (!tier || (exact && star !== tier[0])) return '';
    return hasColour ? coloured(tier[2], tier[1]) : tier[1];
}

const ACT_ICONS: Record<number, number> = {
    146: 6,
    147: 7,
    148: 5,
    161: 4,
    162: 8,
    163: 9,
    176: 12,
    177: 6,
    178: 7,
    179: 5,
    192: 4,
    193: 8,
    194: 9,
    195: 12,
    236: 14,
    281: 13,
    2272: 15,
    10464: 2,
    10465: 2,
};

/** Tab icon of an activity in the merged-server window; rank activities have negative ids. Not in use. */
export function GetActIcon(id: number): string {
    const levelUp = (id >= 149 && id <= 160) || (id >= 180 && id <= 191);
    return `sxl_4_${id < 0 ? 10 : levelUp ? 11 : (ACT_ICONS[id] ?? 0)}_png`;
}

const AUCTION_FILTERS = ['全部', '中級技能書', '高級技能書', '藍色寶寶'];

/** Name of a goods filter of the auction house: from filter 4 on the blueprints, one grade each. */
export function GetAuctionSelStr(index: number): string {
    return AUCTION_FILTERS[index] ?? (index >= 4 && index <= 30 ? `${index - 1}階圖紙` : '');
}

/** Ordinary money of one exchange, by the exchanges already made today. */
export function getExchangeMoney(count: number): number {
    return 80000 + 25000 * Math.floor(Math.max(0, Math.min(count, 49)) / 3);
}

/** Image of the login-gift button on the main screen. */
export function GetImgByDay(group: number, day: number): string {
    let img = 0;
    if (group === 1 && day >= 1 && day <= 14) img = day === 1 ? 3 : day;
    if (group === 2 && day >= 1 && day <= 7) img = day + 8;
    return img ? `activity_8day_${String(img).padStart(2, '0')}_png` : 'wd_maincity_34_png';
}

/** Recharged money in currency units; it is held in hundredths. */
export function EMoney2Real(amount: number): number {
    return amount / 100;
}
