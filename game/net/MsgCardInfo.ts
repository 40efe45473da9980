import { i64, Message, push, rest, times, u16, type InBuffer } from '#core';
import { VQCardInfoMgr, VQUserCardInfoMgr } from '#game';

const records = (read: (r: InBuffer) => void) => push([u16, rest], (count, r) => times(count, r, () => read(r)));

/** The player's cards and where they stand. */
export class MsgCardInfo extends Message {
    /** The player's cards: all at login, later those that are new or renamed. Their skills and the like follow. */
    static reply1 = records(r => VQCardInfoMgr.Ins.ParseCardInfo(r));
    /** Where the player's cards stand: at login, and when it has changed. */
    static reply2 = push([rest], r => VQCardInfoMgr.Ins.GetBattlePosInfoFromSer(r));
    /** The skills of the cards that `reply1` has just named. */
    static reply3 = records(r => VQCardInfoMgr.Ins.ParseCardSkillInfo(r));
    /** The battle attributes of the cards that `reply1` has just named. */
    static reply4 = records(r => VQCardInfoMgr.Ins.ParseCardAttrInfo(r));
    /** The player has won a card. All its records follow. */
    static reply5 = push([rest], r => VQCardInfoMgr.Ins.AddCardInfo(r));
    /** An attribute of a card has changed. */
    static reply6 = push([rest], r => VQCardInfoMgr.Ins.refreshCardInfo(r));
    /** Ends a batch of refreshes; the show of the battle power waits for it. */
    static reply7 = push([], () => VQCardInfoMgr.Ins.setAttrCalcEnd());
    /** What the player has and wears of each kind of card, at login. */
    static reply8 = push([rest], r => VQUserCardInfoMgr.Ins.GetUserCardTypeInfoList(r));
    /** One of the values of `reply8` has changed. */
    static reply9 = push([rest], r => VQUserCardInfoMgr.Ins.UpdateUserCardInfo(r));
    /** The head ring that the player wears: at login, and when he has changed it. */
    static reply10 = push([i64], uid => VQCardInfoMgr.Ins.setHeadRing(uid));
}
