import { i64, Message, reply, rest, times, u16, type InBuffer } from '#core';
import { VQCardInfoMgr, VQUserCardInfoMgr } from '#game';

const records = (read: (r: InBuffer) => void) => reply([u16, rest], (count, r) => times(count, r, () => read(r)));

/** The player's cards and where they stand. */
export class MsgCardInfo extends Message {
    static reply1 = records(r => VQCardInfoMgr.Ins.ParseCardInfo(r));
    static reply2 = reply([rest], r => VQCardInfoMgr.Ins.GetBattlePosInfoFromSer(r));
    static reply3 = records(r => VQCardInfoMgr.Ins.ParseCardSkillInfo(r));
    static reply4 = records(r => VQCardInfoMgr.Ins.ParseCardAttrInfo(r));
    static reply5 = reply([rest], r => VQCardInfoMgr.Ins.AddCardInfo(r));
    static reply6 = reply([rest], r => VQCardInfoMgr.Ins.refreshCardInfo(r));
    /** Ends a batch of refreshes; the show of the battle power waits for it. */
    static reply7 = reply([], () => VQCardInfoMgr.Ins.setAttrCalcEnd());
    static reply8 = reply([rest], r => VQUserCardInfoMgr.Ins.GetUserCardTypeInfoList(r));
    static reply9 = reply([rest], r => VQUserCardInfoMgr.Ins.UpdateUserCardInfo(r));
    static reply10 = reply([i64], uid => VQCardInfoMgr.Ins.setHeadRing(uid));
}
