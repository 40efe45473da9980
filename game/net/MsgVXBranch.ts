import { Message, flag, i64, reply, requests, rest, row, times, u16, u32, u8, type Field } from '#core';
import {
    FamilyRaceMgr,
    MAX_BATTLE_POS,
    MSG_TYPE,
    PET_POS_MAX_NUM,
    PET_POS_MAX_WAIT_NUM,
    UIFlyWndMgr,
    VQTrupFormationMgr,
    ZbgRechargeMgr,
    tipResult,
} from '#game';

const ask = requests(MSG_TYPE.VXBranch);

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

/** Troops of several formations, the guilds' race on one server, and awards for the number of recharges. */
export class MsgVXBranch extends Message {
    static AskSetTrupExtraFormation = ask<[troop: number, formations: readonly (Partial<TroopFormation> | undefined)[]]>(1, u8, FORMATIONS);
    /** @param order each formation's place as a decimal digit, 213 for second, first, third */
    static AskSetTrupFightOrder = ask<[troop: number, order: number]>(3, u8, u16);
    static AskSetTrupHideFlag = ask<[troop: number, hiddenBits: number]>(5, u8, u8);
    static AskQueryTrupExtParam = ask<[troop: number]>(7, u8);

    static AskMsbGuildPkMatchId = ask(9);
    static AskQueryMsbGuildPkNodeInfo = ask<[ownSide: boolean]>(11, flag);
    static AskProcessMsbGuildPkNodeReq = ask<[fort: number, stars: number]>(13, u8, u8);
    static AskQueryMsbGuildPkNodeRecordList = ask<[fort: number]>(15, u8);
    static AskReplayMsbGuildPkReq = ask<[fort: number, record: number]>(17, u8, u8);
    static AskMsgvxbranchQueryPkNodeRecordDetailReq = ask<[fort: number, record: number]>(18, u8, u8);
    static AskMsbGuildPkBox = ask(20);
    static AskEMsbGuildPkBoxReq = ask<[box: number]>(22, u8);
    static AskMsbGuildPkSkill = ask(24);

    static ZbgRechargeInfoReq = ask(27);
    static msgvx4AwardZbgRechargeReq = ask<[award: number]>(29, u32);
    static AskSetExtraFormationPetReq = ask<[formation: number, pets: number[]]>(31, u8, row(PET_POS_MAX_NUM, i64));

    static reply2 = reply([rest], r => VQTrupFormationMgr.Ins.parseSetTrupExtraFormationRet(r));
    static reply4 = reply([rest], r => VQTrupFormationMgr.Ins.parseSetTrupFightOrderRet(r));
    static reply6 = reply([rest], r => VQTrupFormationMgr.Ins.parseSetTrupHideFlagRet(r));
    static reply8 = reply([rest], r => VQTrupFormationMgr.Ins.parseTrupExtParamInfo(r));
    static reply10 = reply([rest], r => FamilyRaceMgr.Ins.parseMsbGuildPkMatchIdRet(r));
    static reply12 = reply([rest], r => FamilyRaceMgr.Ins.parseMsbGuildPkNodeInfo(r));
    static reply14 = reply([rest], r => FamilyRaceMgr.Ins.parseProcessMsbGuildPkNodeRet(r));
    static reply16 = reply([rest], r => FamilyRaceMgr.Ins.parseMsbGuildPkNodeRecordList(r));
    static reply19 = reply([rest], r => FamilyRaceMgr.Ins.parsePkNodeRecordDetailRet(r));
    static reply21 = reply([rest], r => FamilyRaceMgr.Ins.parseMsbGuildPkBoxList(r));
    static reply23 = reply([rest], r => FamilyRaceMgr.Ins.parseReceiveMsbGuildPkBoxRet(r));
    static reply25 = reply([rest], r => FamilyRaceMgr.Ins.parsePkSkill(r));
    static reply26 = reply([rest], r => FamilyRaceMgr.Ins.parseUpdateUserMsbGuildPkInfo(r));
    static reply28 = reply([rest], r => ZbgRechargeMgr.Ins.setRechargeInfo(r));
    static reply30 = reply([u8], result => {
        if (!result) UIFlyWndMgr.Ins.openErrorTipWindow2(10400162);
    });
    static reply32 = reply([u8], result => tipResult(!!result, 38200856, 38200857));
}
