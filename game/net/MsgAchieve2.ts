import { Message, Observer, i32, payments, push, reply, requestsOnce, rest, u8 } from '#core';
import { AchieveMgr, ActiveSysMgr, EVT_ACHIEVE_GOT, EVT_RETRIEVED, MSG_TYPE, OK_ONLY, ui, WndConfirm } from '#game';
import { TEXT } from '#texts';

const once = requestsOnce(MSG_TYPE.Achieve2),
    pay = payments(MSG_TYPE.Achieve2);

/** Progress of achievements, and the claims of their awards. */
export class MsgAchieve2 extends Message {
    static CreateGet = once<[type: number, goal: number, multiple: number]>(2, i32, i32, u8).from((type: number, goal: number) => [
        type,
        goal,
        0,
    ]);
    /** The same for a price, which multiplies the award. */
    static BuyMultiple = pay<[type: number, goal: number, multiple: number]>(2, i32, i32, u8);
    /** Retrieves what was missed in the period before. */
    static CreateLastGet = pay<[type: number]>(3, i32);
    /** Claims all goals of a type that are reached. Its new progress answers. */
    static QueryDailyAward = once<[type: number]>(4, i32);

    /** Progress on goals: all at login, later those that have changed. */
    static reply0 = push([rest], r => AchieveMgr.Ins.OnPrgUpdate(r.popUint16(), r));
    /** The same for a single goal. */
    static reply1 = push([rest], r => AchieveMgr.Ins.OnPrgUpdate(1, r));

    static reply2 = reply([i32], result => {
        if (result < 0) ui.refuse(TEXT.awardClaimFailed);
        else Observer.dispatchEvent(EVT_ACHIEVE_GOT);
    });

    static reply3 = reply([i32], result => {
        if (result < 0) {
            ActiveSysMgr.Ins.CleanBack();
            return ui.refuse(TEXT.retrievalFailed);
        }
        const back = ActiveSysMgr.Ins.GetCacheBack();
        if (back && result === ActiveSysMgr.Ins.BackType) {
            WndConfirm.Ins.openFor(back, OK_ONLY);
            ActiveSysMgr.Ins.CleanBack();
        }
        Observer.dispatchEvent(EVT_RETRIEVED);
    });
}
