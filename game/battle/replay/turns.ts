// Cuts the event records of a report into turns.
import { CacheDelete, CacheNew, Observer } from '#core';
import {
    BattleHelper,
    BUFF_OP,
    CAMP,
    EVT_OWN_FIGHTER_DIED,
    HERO_SLOT,
    HIT_RESULT,
    REPORT,
    SHIELD_BUFF_ID,
    TURN_INFO,
    type BattleInfoMgr,
    type BattleRecord,
} from '#game';

/** A longer turn goes on as the next one. */
const MAX_RECORDS = 9999;

/** Reads the records of one turn; nothing when none is left. */
export function NextTurnInfo(report: Pick<BattleInfoMgr, 'CurIndex' | 'GetCurEvent' | 'GoToNext'>): TURN_INFO | undefined {
    const turn = CacheNew(TURN_INFO),
        isFirst = report.CurIndex === 0;
    /** An entering fighter's records go to a turn of his own. */
    let receiver = turn;
    for (let read = 0; read < MAX_RECORDS; read++, report.GoToNext()) {
        const record = report.GetCurEvent(),
            owner = receiver.turnOwner;
        if (!record) break;
        if (record.u8EventType === REPORT.turn) {
            if (owner.IsInited() && !owner.equalTo(record.eUserCamp, record.u8UserPos)) break;
            owner.setTo(record.eUserCamp, record.u8UserPos);
        } else if (record.u8EventType === REPORT.round) {
            if (owner.IsInited()) break;
            receiver.round = record.u8RoundNum;
            // what happens before the first turn needs an owner too
            if (isFirst) owner.setTo(CAMP.own, HERO_SLOT);
        } else if (record.u8EventType === REPORT.enter) receiver = receiver.AddNewRole(record);
        else if (record.u8EventType === REPORT.enterEnd) receiver = turn;
        else addRecord(receiver, record);
    }
    if (!turn.turnOwner.IsInited()) {
        CacheDelete(turn);
        return undefined;
    }
    turn.OnCreateDone();
    return turn;
}

function addRecord(turn: TURN_INFO, record: BattleRecord): void {
    if (!('eUserCamp' in record)) return;
    const { eUserCamp: camp, u8UserPos: pos } = record;
    if ('eAttrType' in record) turn.openSkill.AddAttr(camp, pos, record.eAttrType, record.u32Val, record.I32ChgVal);
    switch (record.u8EventType) {
        case REPORT.skill:
            return turn.AddTarget(record.nSkillId, record.eTargetCamp, record.u8TargetPos, record.u8SkillRes);
        case REPORT.buff:
            return turn.openSkill.AddBuff(camp, pos, record.eType, record.nBuffId);
        case REPORT.shield:
            // the shield's aura is a buff that the report doesn't name
            turn.openSkill.AddBuff(camp, pos, BUFF_OP.remove, SHIELD_BUFF_ID);
            if (record.u32Val > 0) turn.openSkill.AddBuff(camp, pos, BUFF_OP.add, SHIELD_BUFF_ID);
            return;
        case REPORT.protect:
            return turn.SetRunPos(camp, pos, record.eTargetCamp, record.u8TargetPos);
        case REPORT.buffCounter:
            return turn.openSkill.AddBuffCount(camp, pos, record.nBuffId, record.u16CounterVal);
        case REPORT.fieldSkill:
            return turn.AddNoTarget(record.nSkillId, HIT_RESULT.none);
        case REPORT.skinSkill:
            if (record.isNoTarget) return turn.AddNoTarget(record.nSkillId, record.u8SkillRes);
            return turn.AddTarget(record.nSkillId, record.eTargetCamp, record.u8TargetPos, record.u8SkillRes);
        case REPORT.skillEvent:
            if ([1, 3].includes(record.u8SkillEvent)) turn.BegNewSkillEvent(record.nSkillId, camp, pos);
            else if ([2, 4].includes(record.u8SkillEvent)) turn.EndNewSkillEvent(record.nSkillId, camp, pos);
            return;
        case REPORT.death:
            if (camp !== CAMP.own) return;
            BattleHelper.Ins.AddHeroDieNum();
            return Observer.dispatchEvent(EVT_OWN_FIGHTER_DIED);
        case REPORT.effect:
            return turn.openSkill.AddSkillEffect(camp, pos, record.nEffectId);
    }
}
