import type { DisplayObject, Image, Label } from '#engine';
import { CardPointMgr, ELITE_COPY_MIN_TOP, ExpTeamToptenzMgr, PKRankToStr, RANK_UI_CFG, ui, VQServerIpMgr, RANK_TYPE } from '#game';
import { TEXT } from '#texts';
import { FormatDecimal, MoneyFormate } from './numbers';
import type { RankRowParts, Slot } from './parts';
import { SetVipImg } from './players';

/** Rank lists of cards over all servers. */
const CARD_RANKS: readonly number[] = [RANK_TYPE.crossGodScores, RANK_TYPE.godScores];

/** The first three places have a medal, the others a text. */
function showPlace(row: Slot<Pick<RankRowParts, 'pos' | 'posImg'>>, place: number): void {
    const isTop = place < 4;
    ui.ShowCtrl(row?.pos, !isTop);
    ui.ShowCtrl(row?.posImg, isTop);
    if (isTop) ui.SetImg(row?.posImg, `vxwd377_${place}_png`);
    else ui.SetText(row?.pos, PKRankToStr(place));
}

export interface RankRecord {
    name: string;
    extName: string;
    u32GsId: number;
    val: number;
    /** Place, from 1. */
    pos: number;
    /** The card, in lists of cards. */
    extVal: number;
}

/** A player's name behind his server, as far as the list of servers has it. */
export function nameOnServer(name: string, server: number): string {
    const region = VQServerIpMgr.Ins.Get_s_serverip(server)?.region_P;
    return region ? `${region}.${name}` : name;
}

/** One row of a rank list. */
export function updBaseTbl(row: Slot<RankRowParts>, rec: RankRecord | null | undefined, rankType: number): void {
    ui.ShowCtrl(row, !!rec);
    if (!row || !rec) return;
    ui.ShowCtrl(row.bt_detail, !!ui.callInsFn('RankPlayerMgr', 'isShowBtn', rankType));
    ui.SetText(row.pet_name, rec.name);
    ui.SetText(row.user_name, ui.callInsFn('RankPlayerMgr', 'isShowGs', rankType) ? nameOnServer(rec.extName, rec.u32GsId) : rec.extName);
    ui.SetStr(row.user_battle_power, TEXT.score, MoneyFormate(rec.val));
    showPlace(row, rec.pos);
    const ofCards = CARD_RANKS.includes(rankType),
        points = CardPointMgr.Ins;
    const place = (ofCards && points.getCSRankPos(true, rec.extVal)) || rec.pos,
        kind = ofCards ? 1 : 0;
    ui.SetImg(row.bg, points.getBgResByPos(place, kind));
    ui.SetTxtColor(row.pet_name, points.hasBgRes(place, kind) ? 0xffed71 : 0xac3901);
}

/** The second value of these rankings is a level. */
const BY_VALUE: readonly number[] = [RANK_TYPE.pets, RANK_TYPE.crossPetScores, RANK_TYPE.petScores, RANK_TYPE.godMercenaries];

export interface RankTotal {
    val: number;
    val2: number;
    lev: number;
    i64BattlePower: number;
    pos: number;
    name: string;
    vip: number;
}

/** Level, power, place, name and VIP level of a ranked player. */
export function ShowRankTotalLevText(skin: Slot<RankRowParts>, rec: RankTotal | null | undefined, rankType: number): void {
    if (!skin || !rec) return;
    const byLev = rankType === RANK_TYPE.power || rankType === RANK_TYPE.level,
        byValue = BY_VALUE.includes(rankType);
    ui.SetText(skin.user_lev, byLev || byValue ? ui.text(TEXT.rankLevel, byLev ? rec.lev : rec.val2) : ui.text(TEXT.rank, rec.val2));
    ui.SetStr(skin.user_battle_power, TEXT.memberPower, MoneyFormate(rankType === RANK_TYPE.level ? rec.i64BattlePower : rec.val));
    showPlace(skin, rec.pos);
    ui.SetText(skin.user_name, rec.name);
    SetVipImg(skin.vip_lev, rec.vip);
}

/**
 * Draws a row in the manner of its place: medal, background, and the colour of its texts. Names that the row lacks are skipped.
 * @param place from 1
 */
export function showRankUITbl<S extends object>(
    row: S | null | undefined,
    place: number,
    badgeName: (keyof S & string) | '',
    backName: (keyof S & string) | '',
    textNames: (keyof S & string) | '' | readonly (keyof S & string)[] = '',
): void {
    if (!row || place < 1) return;
    const { badge, bg, color, stroke, strokeColor } = RANK_UI_CFG,
        i = place - 1;
    const at = <T>(list: readonly T[]) => list[Math.min(i, list.length - 1)];
    const badgePart: Image | null = ui.getCtrl(row, badgeName);
    ui.ShowCtrl(badgePart, !!badge[i]);
    if (badge[i]) ui.SetImg(badgePart, badge[i]);
    ui.SetImg(ui.getCtrl(row, backName), at(bg));
    for (const name of [textNames].flat()) {
        const label: Label | null = ui.getCtrl(row, name as string);
        ui.SetTxtColor(label, at(color));
        ui.SetTxtStrokeSize(label, at(stroke));
        if (at(stroke)) ui.SetTxtStrokeColor(label, at(strokeColor) ?? 0);
    }
}

/** Background of a row in lists of fights. */
export function GetArenaRankBg(place: number): string {
    const { bg } = RANK_UI_CFG;
    return bg[Math.max(0, Math.min(place - 1, bg.length - 1))];
}

interface EliteParts {
    title0: DisplayObject;
    title1: Label;
    title3: Label;
    bg: Image;
    bg_1: Image;
}

/** The player's place among the elite teams. */
export function SetEilteRankTop(skin: Slot<EliteParts>): void {
    if (!skin) return;
    const { PosValve, UserPos, ToptenzRecNum } = ExpTeamToptenzMgr.Ins,
        isRanked = PosValve >= 1,
        hasMedal = UserPos >= 1 && UserPos <= 3;
    // A team alone has beaten all others.
    const beaten = ToptenzRecNum > 1 ? ((ToptenzRecNum - UserPos) / (ToptenzRecNum - 1)) * 100 : 100;
    ui.SetText(
        skin.title1,
        isRanked
            ? ui.text(TEXT.aheadOfTeams, beaten <= ELITE_COPY_MIN_TOP ? ELITE_COPY_MIN_TOP : FormatDecimal(beaten, 2))
            : ui.text(TEXT.notRankedYet),
    );
    ui.showInLayout(skin.title0, isRanked);
    ui.SetImg(skin.bg, `vxbg1675_${hasMedal ? UserPos : 4}_png`);
    ui.SetImg(skin.bg_1, hasMedal ? `wld_wd442_${UserPos}_png` : '');
    ui.showInLayout(skin.bg_1, hasMedal);
    ui.SetText(skin.title3, UserPos);
    ui.showInLayout(skin.title3, UserPos > 3);
}
