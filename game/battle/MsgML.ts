// A battle on a map is: unit begin (1), the blocks (22 to 30) and unit end (31) for each wave, then the report's end (32).
// One against a player begins with `MsgH5.reply51` instead. A series is: hold (33), each battle with its close (34), then 35.
import { flag, i32, i64, many, payments, push, reply, requests, rest, u32, u8, type InBuffer } from '#core';
import { BattleInfoMgr, BattleMgr, ChallengeDataMgr, ChatInfoMgr, MSG_TYPE, MultiBattleInfoMgr, ui, VQComStr } from '#game';
import { TEXT } from '#texts';

const ask = requests(MSG_TYPE.ML),
    pay = payments(MSG_TYPE.ML);

/** @param mode 0 a battle, 1 a sweep, which is not shown @param auto the id of an experience boss, else whether the boss was met by itself @param extra how often to sweep */
export const Create_BattleReq = pay<[map: number, mode: number, auto: number, extra: number]>(1, u32, u8, i64, u32).from(
    (map: number, mode: number = 0, auto: number = 0, extra: number = 0) => [map, mode, auto, extra],
);
export const Create_EnterMap = ask<[map: number]>(3, u32);
export const CreateBattleAwardReq = ask<[awardId: number, skipped: boolean, quit: boolean]>(20, u32, flag, flag).answeredBy(20);
/** Starts the battle of the player's room. */
export const createCoopStart = pay(21);
export const AskSweepMaps = pay<[maps: number[]]>(37, many(u8, u32));
export const AskHelpBattle = pay<[map: number, asker: number]>(38, u32, i64);
export const AskVieBattle = pay<[altar: number, holder: number]>(39, u32, i64);
export const AskClimbingBossBattle = pay<[map: number, boss: number, skip: boolean]>(40, u32, i64, flag);
export const AskClimbingPlayerBattle = pay<[map: number, player: number, skip: boolean]>(41, u32, i64, flag);
export const Create_EndMap = ask<[map: number]>(42, u32);

/** Begins a battle on a map, or one of its waves, for every player who is to see it, or refuses it to the one who asked. */
export const reply1 = push([i32, i32, u8, u8, u8, u32, i32, flag], (err, battleId, result, rounds, type, map, extra, show) =>
    BattleInfoMgr.Ins.OnOneUnitBeg(err, battleId, result, rounds, type, map, extra, show),
);

/** Why a request was refused, where its own answer doesn't say. A newer server may have texts that this page lacks. */
export const reply2 = push([u32], text => {
    const isKnown = text in VQComStr.Ins.dicData;
    if (!ui.callInsFn('MissionTeamMgr', 'isToldAgain', text)) ui.refuse(isKnown ? text : TEXT.stateChanged);
    BattleMgr.Ins.requests.onRefusal();
});
export const reply3 = reply([u32, flag], (map, accepted) => BattleMgr.Ins.onEnterMapAnswer(map, accepted));

/** The award's gains have come before this answer. */
export const reply20 = reply([u32, flag], (awardId, isPaid) => BattleMgr.Ins.onAwardAnswer(awardId, isPaid));

type Reader<T> = { [K in keyof T]: T[K] extends (r: InBuffer) => unknown ? K : never }[keyof T];

/** A block is kept while a series is being collected, else read at once. */
const block = (read: Reader<BattleInfoMgr> & `Parse${string}`, keep?: Reader<MultiBattleInfoMgr> & `parse${string}`) =>
    push([rest], r => {
        const series = MultiBattleInfoMgr.Ins;
        if (!series.IsMulty) BattleInfoMgr.Ins[read](r);
        else if (keep) series[keep](r);
    });

/** The fighters of the battle that has just begun. */
export const reply22 = block('ParseForm', 'parseForms');
/** One of these fighters looks like another card. */
export const reply23 = block('ParseFormEx');
/** What a hero among the fighters wears. */
export const reply24 = block('ParseTrainInfo', 'parseTrainInfos');
/** The name plate of a fighter. */
export const reply25 = block('ParseTrainInfoExt', 'parseTrainInfosExt');
/** The names of fighters who are players. */
export const reply26 = block('ParseTrainName', 'parseTrainNames');
/** What happens in the battle, in one or more parts. */
export const reply27 = block('ParseData', 'parseDatas');
/** The hero to whom each fighter of a side belongs, where several players fight together. */
export const reply28 = block('ParseDesc', 'parseDetails');
/** The pets among the fighters. */
export const reply29 = block('ParsePetInfos', 'parsePetInfos');
/** The god mercenaries among the fighters. */
export const reply30 = block('ParseGmInfos', 'parseGmInfos');

/** Ends the battle, or one of its waves. */
export const reply31 = push([], () => BattleInfoMgr.Ins.OnOneUnitEnd());

/** The award id is 0 when there is nothing to win. */
export const reply32 = push([u32], awardId => {
    if (!BattleInfoMgr.Ins.IgnoreCurBtlRpt()) ChatInfoMgr.Ins.AwardId = awardId;
    BattleInfoMgr.Ins.OnAllEvtRcv();
});

/** Begins a series of battles. */
export const reply33 = push([], () => MultiBattleInfoMgr.Ins.Hold());
/** Ends one of them, in place of 31. */
export const reply34 = push([], () => MultiBattleInfoMgr.Ins.CloseCurRound());
/**
 * Ends the series. `results` has a digit for each battle, the first one last: 1 won, 2 lost. `extVal` is 0 when the series is lost,
 * else how many battles were won.
 */
export const reply35 = push([u32, i32, u8, u32], (results, extVal, trupType, awardId) => {
    const series = MultiBattleInfoMgr.Ins;
    series.WinFlag = results;
    series.extVal = extVal;
    series.trupType = trupType;
    ChatInfoMgr.Ins.AwardId = awardId;
    series.UnLeash();
});

/** How often the player has fought, by the kind of map: all at login, later the kind that has changed. */
export const reply36 = push([rest], r => ChallengeDataMgr.Ins.onChallengeDataList(r));
