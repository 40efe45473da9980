import { VQComStr } from '#game';

/** The colours of the qualities 1, 2 ... and that of all others. */
type Colors = readonly [colors: readonly number[], other: number];

const pick = ([colors, other]: Colors, quality: number): number => colors[quality - 1] ?? other;

const GREEN = 0x12922A, BLUE = 0x2D67D2, PINK = 0xE208D3, ORANGE = 0xD56400, RED = 0xFF1419, CREAM = 0xFFF088, LILAC = 0xF0E1FF;
const WHITE = 0xFFFFFF, GREY = 0x4F4F4F, PALE = 0x898989;

const TEXT: Colors = [[WHITE, GREEN, BLUE, PINK, ORANGE, RED, CREAM, LILAC, LILAC], WHITE];
const EQUIP_LIGHT: Colors = [[WHITE, GREEN, BLUE, PINK, ORANGE, RED, RED], WHITE];
const ITEM: Colors = [[GREY, GREEN, BLUE, PINK, CREAM, RED, RED], 0];
const EQUIP: Colors = [[PALE, GREEN, BLUE, PINK, ORANGE, RED, RED], PALE];
const CARD: Colors = [[GREY, GREEN, BLUE, PINK, ORANGE, RED, CREAM, LILAC, LILAC], GREY];
const OUTLINE: Colors = [[0, 0x144100, 0x005075, 0x8200B8, 0x844100, 0x8E0000, 0x8E0000], 0];
const OUTLINE_DARK: Colors = [[0x011701, 0x011701, 0x010C22, 0x36042D, 0x4B1704, 0x380404], 0x011701];
const SEAL: Colors = [[0x011701, 0x1EE23E, 0x4CA4F7, 0xF74CF1, 0xFFA42F, 0xFD2D18], 0x011701];
const CARD_OUTLINE: Colors = [[0x014E76, 0x014E76, 0x014E76, 0x5C0155, 0x760101, 0x5A0000], 0x014E76];
const MERCENARY: Colors = [[0x3C2B13, 0x3C2B13, 0x1DA7FF, 0xAD1DFF, 0xFFCC00], 0x3C2B13];
const RING: Colors = [[GREY, 0x114F24, 0x1D3861, 0x5B155A, 0x763433, 0x622424], 0];
const LOTTERY: Colors = [[0x00FF36, 0x00FF36, 0xCB2DFF, 0xFFF600], 0x00FF36];
const CHAT_BAR: Colors = [[WHITE, 0x1EE23E, 0x4CA4F7, 0xF74CF1, 0xFFA42F, 0xFF5A4F, CREAM, LILAC, LILAC], WHITE];
/** System (twice), game master, the player, men, women, what they say. */
const CHAT_BAR_WORDS: Colors = [[0xFFE9A3, 0xFFE9A3, 0xFF5A4F, 0x1EE23E, 0x7CC4FF, 0xFF9AD5], WHITE];
const CHAT_WORDS: Colors = [[ORANGE, ORANGE, 0xD64534, GREEN, BLUE, PINK], 0x4A2C17];

/** @param dark for light backgrounds, where white can't be read */
export function GetColorByQua(quality: number, dark = false): number {
    return dark && quality === 1 ? GREY : pick(TEXT, quality);
}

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
/** Of things named in the chat. @param style 1 the bar, on dark ground; 2 the window */
export const GetChatQualityColor = (quality: number, style: number): number => pick(style === 1 ? CHAT_BAR : EQUIP, quality);
/** Of the names and words in the chat, by who speaks. */
export const GetColorCfg = (entry: number, style: number): number => pick(style === 1 ? CHAT_BAR_WORDS : CHAT_WORDS, entry);
export const GetEleTextColor = (_element: number): number => WHITE;
export const GetEleStrokeColor = (_element: number): number => WHITE;

const STR_QUALITY = [4008311, 4008312, 4008313, 4008314, 4008315, 4008316];
const FIRST_QUALITY = 40008171;

export function GetQuaDesc(quality: number): string {
    return VQComStr.Ins.Get(STR_QUALITY[quality - 1] ?? STR_QUALITY[0]);
}

export function GetQuaDescBase(quality: number): string {
    return VQComStr.Ins.Get(FIRST_QUALITY + quality - 1);
}
