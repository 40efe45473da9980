import { VQComStr } from '#game';
import { TEXT } from '#texts';

/** Text on paper: green for what is met, active or enough, red for what is not; labels and paler notes. */
export const PAPER_COLOR: Readonly<Record<'green' | 'red' | 'softRed' | 'label' | 'note', number>> = {
    green: 0x12922a,
    red: 0xff1419,
    softRed: 0xd64534,
    label: 0x7e451b,
    note: 0x8a6a42,
};

/** The same on dark grounds. */
export const NIGHT_COLOR = { green: 0x6cf080, red: 0xff8a70 };

/** Names of men and women in the news. */
export const SEX_COLOR = { man: 0x516cc3, woman: 0xbd38bb };

/** The colours of the qualities 1, 2 ... and that of all others. */
type Colors = readonly [colors: readonly number[], other: number];

const pick = ([colors, other]: Colors, quality: number): number => colors[quality - 1] ?? other;

const GREEN = PAPER_COLOR.green,
    BLUE = 0x2d67d2,
    PINK = 0xe208d3,
    ORANGE = 0xd56400,
    RED = PAPER_COLOR.red,
    CREAM = 0xfff088,
    LILAC = 0xf0e1ff;
const WHITE = 0xffffff,
    GREY = 0x4f4f4f,
    PALE = 0x898989;

const TEXT_ON_DARK: Colors = [[WHITE, GREEN, BLUE, PINK, ORANGE, RED, CREAM, LILAC, LILAC], WHITE];
const TEXT_ON_PAPER: Colors = [[GREY, GREEN, BLUE, PINK, ORANGE, RED, 0xa9690f, 0xb0246f, 0x0c7f8c], GREY];
const EQUIP_LIGHT: Colors = [[WHITE, GREEN, BLUE, PINK, ORANGE, RED, RED], WHITE];
const ITEM: Colors = [[GREY, GREEN, BLUE, PINK, CREAM, RED, RED], 0];
const EQUIP: Colors = [[PALE, GREEN, BLUE, PINK, ORANGE, RED, RED], PALE];
const CARD: Colors = [[GREY, GREEN, BLUE, PINK, ORANGE, RED, CREAM, LILAC, LILAC], GREY];
const OUTLINE: Colors = [[0, 0x144100, 0x005075, 0x8200b8, 0x844100, 0x8e0000, 0x8e0000], 0];
const OUTLINE_DARK: Colors = [[0x011701, 0x011701, 0x010c22, 0x36042d, 0x4b1704, 0x380404], 0x011701];
const SEAL: Colors = [[0x011701, 0x1ee23e, 0x4ca4f7, 0xf74cf1, 0xffa42f, 0xfd2d18], 0x011701];
const CARD_OUTLINE: Colors = [[0x014e76, 0x014e76, 0x014e76, 0x5c0155, 0x760101, 0x5a0000], 0x014e76];
const MERCENARY: Colors = [[0x3c2b13, 0x3c2b13, 0x1da7ff, 0xad1dff, 0xffcc00], 0x3c2b13];
const RING: Colors = [[GREY, 0x114f24, 0x1d3861, 0x5b155a, 0x763433, 0x622424], 0];
const LOTTERY: Colors = [[0x00ff36, 0x00ff36, 0xcb2dff, 0xfff600], 0x00ff36];
const CHAT_BAR: Colors = [[WHITE, 0x1ee23e, 0x4ca4f7, 0xf74cf1, 0xffa42f, 0xff5a4f, CREAM, LILAC, LILAC], WHITE];
/** System (twice), game master, the player, men, women, what they say. */
const CHAT_BAR_WORDS: Colors = [[0xffe9a3, 0xffe9a3, 0xff5a4f, 0x1ee23e, 0x7cc4ff, 0xff9ad5], WHITE];
const CHAT_WORDS: Colors = [[ORANGE, ORANGE, PAPER_COLOR.softRed, GREEN, BLUE, PINK], 0x4a2c17];

/** @param dark for light backgrounds, where white can't be read */
export function GetColorByQua(quality: number, dark = false): number {
    return pick(dark ? TEXT_ON_PAPER : TEXT_ON_DARK, quality);
}

export const qualityColorOnPaper = (quality: number): number => pick(TEXT_ON_PAPER, quality);

/** Lighter colours for those that sink into a dark ground. */
const ON_NIGHT: Record<number, number> = {
    [GREY]: WHITE,
    [GREEN]: NIGHT_COLOR.green,
    [BLUE]: 0x7cc4ff,
    [PINK]: 0xf59bff,
    [ORANGE]: 0xffb547,
    [RED]: NIGHT_COLOR.red,
    [SEX_COLOR.man]: 0x7cc4ff,
    [SEX_COLOR.woman]: 0xf59bff,
};
export const onNight = (color: number): number => ON_NIGHT[color] ?? color;

/** The colours of the qualities from 7 on, which can't be read on paper without an outline. */
export const isPaleQualityColor = (color: number): boolean => color === CREAM || color === LILAC;

/** What stands for them, and for white, on paper. */
const ON_PAPER: Record<number, number> = { [WHITE]: GREY, [CREAM]: 0xa9690f, [LILAC]: 0xb0246f };
export const paleOnPaper = (color: number): number => ON_PAPER[color] ?? color;

export const GetColorByEquipQua = (quality: number): number => pick(EQUIP_LIGHT, quality);
export const GetItemColorByQua = (quality: number): number => pick(ITEM, quality);
export const GetEquipColorByQua = (quality: number): number => pick(EQUIP, quality);
export const GetCardColorByQua = (quality: number): number => pick(CARD, quality);
export const GetStrokeColorByQua = (quality: number): number => pick(OUTLINE, quality);
export const GetStrokeByQua = (quality: number): number => pick(OUTLINE_DARK, quality);
export const GetSealAwardColorByQua = (quality: number): number => pick(SEAL, quality);
export const GetCardSColorByQua = (quality: number): number => pick(CARD_OUTLINE, quality);
export const GetMerColorByQua = (quality: number): number => pick(MERCENARY, quality);
export const GetRingSColor = (quality: number): number => pick(RING, quality);
export const GetLotteryColor = (quality: number): number => pick(LOTTERY, quality);
/** Colours of things named in the chat. @param style 1 the bar, on dark ground; 2 the window */
export const GetChatQualityColor = (quality: number, style: number): number => pick(style === 1 ? CHAT_BAR : TEXT_ON_PAPER, quality);
/** Colours of the names and words in the chat, by the kind of speaker. */
export const GetColorCfg = (entry: number, style: number): number => pick(style === 1 ? CHAT_BAR_WORDS : CHAT_WORDS, entry);
export const GetEleTextColor = (_element: number): number => WHITE;
export const GetEleStrokeColor = (_element: number): number => WHITE;

const STR_QUALITY = [TEXT.qualityCommon, TEXT.qualityGood, TEXT.qualityFine, TEXT.qualityEpic, TEXT.qualityLegendary, TEXT.qualityMythic];
const FIRST_QUALITY = TEXT.colourWhite;

export function GetQuaDesc(quality: number): string {
    return VQComStr.Ins.Get(STR_QUALITY[quality - 1] ?? STR_QUALITY[0]);
}

export function GetQuaDescBase(quality: number): string {
    return VQComStr.Ins.Get(FIRST_QUALITY + quality - 1);
}
