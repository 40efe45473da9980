import { escapeMarkup } from '#engine';
import { i32, i64, MsgRecord, row, str, u32, u8 } from '#core';
import { _MAX_NAMESIZE, ACT_TYPE, CHIP_PK_CFG, ownName, s_activity_instance, s_item_type, SerTimeMgr, VQActivityMapMgr, ui } from '#game';
import { KFBattleMgr } from '#late';
import { TEXT } from '#texts';

/** The chip that the player fights for, and a rival for each quality of chips; 0 is none. */
export class ChipPKInfo extends MsgRecord({ nQuality: u8, nItemType: i32, uids: row(CHIP_PK_CFG.chip_qualities.length, i64) }) {
    rivalOf(quality: number): number {
        return this.uids[CHIP_PK_CFG.chip_qualities.indexOf(quality)] ?? 0;
    }
    get matchedUID(): number {
        return this.rivalOf(this.nQuality);
    }
    hasMatched4Card(chip: number): boolean {
        return this.rivalOf(s_item_type.Ins.QueryQua(chip)) !== 0;
    }
    /** Fights used. */
    get nPlayCnt(): number {
        const left = VQActivityMapMgr.Ins.GetAttMapData(ACT_TYPE.chipFight)?.RemainAmount;
        return left === undefined ? 0 : s_activity_instance.Ins.GetFightNum(ACT_TYPE.chipFight) - left;
    }
}

/** What the logs of attacks and of defences say alike. */
interface ChipFight {
    isAtker: boolean;
    isWin: number;
    awardItemType: number;
    awardItemNum: number;
    username: string;
}

export function getFightDesc({ isAtker, username }: ChipFight): string {
    const names = [ownName(), username].map(escapeMarkup);
    return ui.text(TEXT.chipDuelFought, ...(isAtker ? names : names.reverse()));
}

export function getResultDesc({ isWin, awardItemType, awardItemNum }: ChipFight): string {
    return isWin ? ui.text(TEXT.chipDuelWon, s_item_type.Ins.QueryName(awardItemType), awardItemNum) : '';
}

/** The player has attacked. */
export class ChipPKAtkLogInfo extends MsgRecord({
    isWin: u8,
    star: u8,
    awardItemType: i32,
    awardItemNum: u32,
    matchID: i64,
    timestamp: i64,
    username: str(_MAX_NAMESIZE),
}) {
    readonly isAtker = true;
}

/** The player was attacked. Until `timestamp` he may take the chips back; then it is a win. */
export class ChipPKDefLogInfo extends MsgRecord({
    isWin: u8,
    idx: u8,
    awardItemType: i32,
    awardItemNum: u32,
    matchID: i64,
    timestamp: i64,
}) {
    readonly isAtker = false;

    get username(): string {
        return KFBattleMgr.Ins.GetUserDetailInfo(this.matchID)?.szName ?? '';
    }
    /** In seconds. */
    get leftTime(): number {
        return Math.max(0, this.timestamp - SerTimeMgr.Ins.NowRelSec);
    }
    get expired(): boolean {
        return !this.leftTime;
    }
    get canRetake(): boolean {
        return !this.isWin && !this.expired;
    }
}
