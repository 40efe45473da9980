import { i64, Message, push, rest, times, u16, type InBuffer } from '#core';
import { VQCardInfoMgr, VQUserCardInfoMgr } from '#game';

const records = (read: (r: InBuffer) => void) => push([u16, rest], (count, r) => times(count, r, () => read(r)));

/** The player's cards and where they stand. */
export class MsgCardInfo extends Message {
    static reply1 = records(r => VQCardInfoMgr.Ins.ParseCardInfo(r));
    static reply2 = push([rest], r => VQCardInfoMgr.Ins.GetBattlePosInfoFromSer(r));
    static reply3 = records(r => VQCardInfoMgr.Ins.ParseCardSkillInfo(r));
    static reply4 = records(r => VQCardInfoMgr.Ins.ParseCardAttrInfo(r));
    static reply5 = push([rest], r => VQCardInfoMgr.Ins.AddCardInfo(r));
    static reply6 = push([rest], r => VQCardInfoMgr.Ins.refreshCardInfo(r));
    /** Ends a batch of refreshes; the show of the battle power waits for it. */
    static reply7 = push([], () => VQCardInfoMgr.Ins.setAttrCalcEnd());
    static reply8 = push([rest], r => VQUserCardInfoMgr.Ins.GetUserCardTypeInfoList(r));
    static reply9 = push([rest], r => VQUserCardInfoMgr.Ins.UpdateUserCardInfo(r));
    static reply10 = push([i64], uid => VQCardInfoMgr.Ins.setHeadRing(uid));
}
