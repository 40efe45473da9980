import { Message, i64, push, reply, requests, requestsOnce, rest, row, times, u16, u32, u8, type Field } from '#core';
import { MAX_BATTLE_POS, MSG_TYPE, PET_POS_MAX_NUM, PET_POS_MAX_WAIT_NUM, VQTrupFormationMgr, ZbgRechargeMgr, tipResult, ui } from '#game';
import { TEXT } from '#texts';

const ask = requests(MSG_TYPE.VXBranch),
    once = requestsOnce(MSG_TYPE.VXBranch);

/** Cards by battle position and waiting pets; 0 is an empty place. */
export interface TroopFormation {
    cards: number[];
    waitPets: number[];
}

const CARDS = row(MAX_BATTLE_POS, i64),
    WAIT_PETS = row(PET_POS_MAX_WAIT_NUM, i64);

/** Formations up to the packet's end; the troop type says how many there are. */
const FORMATIONS: Field<readonly (Partial<TroopFormation> | undefined)[]> = {
    read(r) {
        const all: TroopFormation[] = [];
        times(Infinity, r, () => all.push({ cards: CARDS.read(r), waitPets: WAIT_PETS.read(r) }));
        return all;
    },
    write(w, all) {
        for (const f of all) {
            CARDS.write(w, f?.cards ?? []);
            WAIT_PETS.write(w, f?.waitPets ?? []);
        }
    },
};

/** Troops of several formations, and awards for the number of recharges. */
export class MsgVXBranch extends Message {
    static AskSetTrupExtraFormation = ask<[troop: number, formations: readonly (Partial<TroopFormation> | undefined)[]]>(1, u8, FORMATIONS);
    /** @param order each formation's place as a decimal digit, 213 for second, first, third */
    static AskSetTrupFightOrder = ask<[troop: number, order: number]>(3, u8, u16);
    static AskSetTrupHideFlag = ask<[troop: number, hiddenBits: number]>(5, u8, u8);
    static AskQueryTrupExtParam = ask<[troop: number]>(7, u8);

    static ZbgRechargeInfoReq = ask(27);
    static msgvx4AwardZbgRechargeReq = once<[award: number]>(29, u32);
    static AskSetExtraFormationPetReq = ask<[formation: number, pets: number[]]>(31, u8, row(PET_POS_MAX_NUM, i64));

    static reply2 = reply([rest], r => VQTrupFormationMgr.Ins.parseSetTrupExtraFormationRet(r));
    static reply4 = reply([rest], r => VQTrupFormationMgr.Ins.parseSetTrupFightOrderRet(r));
    static reply6 = reply([rest], r => VQTrupFormationMgr.Ins.parseSetTrupHideFlagRet(r));
    static reply8 = reply([rest], r => VQTrupFormationMgr.Ins.parseTrupExtParamInfo(r));
    /** The awards for repeated purchases: at login, with a new day, and after each change. It begins with 0 when it names all. */
    static reply28 = push([rest], r => ZbgRechargeMgr.Ins.setRechargeInfo(r));
    static reply30 = reply([u8], result => {
        if (!result) ui.refuse(TEXT.claimFailedTryLater);
    });
    static reply32 = reply([u8], result => tipResult(!!result, TEXT.petTeamSaved, TEXT.petTeamSaveFailed));
}
