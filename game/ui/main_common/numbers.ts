import type { Label } from '#engine';
import { durationText, goTimerSAuto, GUILD_JOB, PAPER_COLOR, qualityColorOnPaper, s_card, SerTimeMgr, ui, type ByNum } from '#game';

const WAN = 10000,
    YI = 100000000,
    ZHAO = 1e12;

/** Three digits that count, or fewer, and no zeros behind the point. */
function short(value: number, unit: number, name: string, decimals = 2): string {
    const scale = 10 ** Math.max(0, value < 10 * unit ? decimals : value < 100 * unit ? decimals - 1 : 0);
    // One division of whole numbers, so that 2.3 doesn't become 2.29.
    return Math.floor((value * scale) / unit) / scale + name;
}

/** An amount in few letters: from 100000 on in units of ten thousand, of a hundred million, then of a million million. Never more than there is. */
export function MoneyFormate(value: number): string {
    const size = Math.abs(value),
        sign = value < 0 ? '-' : '';
    if (size >= ZHAO) return sign + short(size, ZHAO, '兆');
    if (size >= YI) return sign + short(size, YI, '億');
    return size >= 10 * WAN ? sign + short(size, WAN, '萬') : String(Math.trunc(value));
}

/** The count of an item where four digits have room. */
export function NarrowFormate(count: number): string {
    if (count < WAN) return MoneyFormate(count);
    return count < YI ? short(count, WAN, '萬', 1) : short(count, YI, '億', 1);
}

export const PowerFormate = MoneyFormate;
export const CostFormate = MoneyFormate;

/** At least two digits. */
export function ForMatNumber(value: number): string {
    return String(value).padStart(2, '0');
}

/** At most so many decimals. */
export function FormatDecimal(value: number, digits: number): string {
    return String(Number(value.toFixed(digits)));
}

/** "09:05" of minutes and seconds. */
export function FormaTimeStr(seconds: number): string {
    return `${ForMatNumber(Math.trunc(seconds / 60))}:${ForMatNumber(Math.trunc(seconds % 60))}`;
}

/** Time left until a second of the server's clock. */
export function GetGapByNowTime(end: number): string {
    return goTimerSAuto(end - SerTimeMgr.Ins.NowRelSec);
}

/** How long a voyage takes. */
export function GetGodExploreRunTime(seconds: number): string {
    return durationText(seconds);
}

/** One letter below the other. */
export function Str2Ver(text: string): string {
    return [...text].join('\n');
}

const JOB_COLORS: ByNum<number> = {
    [GUILD_JOB.leader]: PAPER_COLOR.softRed,
    [GUILD_JOB.viceLeader]: 0xd56400,
    [GUILD_JOB.elder]: 0xe208d3,
    [GUILD_JOB.guardian]: 0x2d67d2,
    [GUILD_JOB.elite]: PAPER_COLOR.green,
    [GUILD_JOB.member]: PAPER_COLOR.label,
};

/** Which table of colours `setTextByColorInfo` takes. */
export enum COLOR_KIND {
    goods = 2,
    item = 3,
    guildJob = 4,
    recharge = 5,
}

/** A text in the colour that a table has for an entry: a quality, or a job in the guild. */
export function setTextByColorInfo(label: Label | null | undefined, text: string | number, kind: COLOR_KIND, entry: number): void {
    ui.SetAllTextAttr(
        label,
        text,
        kind === COLOR_KIND.guildJob ? (JOB_COLORS[entry] ?? JOB_COLORS[GUILD_JOB.member]) : qualityColorOnPaper(entry),
    );
}

export function GetHeroTypeStr(mainType: number): string {
    return s_card.Ins.getHeroTypeName(mainType);
}
