import { Message, reply, rest, times, u16 } from '#core';
import { VQCardInfoMgr } from '#game';

/** The player's cards and where they stand. */
export class MsgCardInfo extends Message {
    static reply1 = reply([u16, rest], (count, r) => times(count, r, () => VQCardInfoMgr.Ins.ParseCardInfo(r)));

    static reply2 = reply([rest], r => VQCardInfoMgr.Ins.GetBattlePosInfoFromSer(r));
}
