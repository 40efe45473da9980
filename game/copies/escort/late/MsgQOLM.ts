import { i32, many, payments, push, rec, reply, requests, times, u8, type Field } from '#core';
import { MSG_TYPE } from '#game';
import { DartAmouontInfo, DartDummyInfo, DartInfo, DartInfoMgr, DartLogInfo, escortReply, RobDartInfo } from '#late';

const ask = requests(MSG_TYPE.QOLM),
    pay = payments(MSG_TYPE.QOLM);

// The escort

/** Draws the cart's quality anew. */
export const RefreshDart = pay(170);
export const reply170 = escortReply();
export const StartShipDart = pay(171);
export const reply171 = escortReply();
/** Ends the escort at once. */
export const OneKeyShipDartReq = pay(172);
export const reply172 = escortReply();

const ROB_INFO = rec(RobDartInfo);
/** How many carts follow stands before how many there are in all. */
const ROB_LIST: Field<{ total: number; carts: RobDartInfo[] }> = {
    read(r) {
        const count = r.popUint8(),
            list = { total: r.popUint16(), carts: [] as RobDartInfo[] };
        times(count, r, () => list.carts.push(ROB_INFO.read(r)));
        return list;
    },
    write(w, { total, carts }) {
        w.pushUint8(carts.length);
        w.pushUint16(total);
        for (const cart of carts) ROB_INFO.write(w, cart);
    },
};

/** Carts that may be robbed, from the first to the last one, counted from 0. */
export const QueryDartInfos = ask<[first: number, last: number]>(173, i32, i32);
export const reply173 = reply([ROB_LIST], ({ total, carts }) => DartInfoMgr.Ins.parseRobInfos(total, carts));

export const QueryLogInfos = ask(174);
export const reply174 = reply([many(u8, rec(DartLogInfo))], log => DartInfoMgr.Ins.parseLogInfos(log));

/** Other carts on the road. */
export const DartDummyPlayerReq = ask(175);
export const reply175 = reply([many(u8, rec(DartDummyInfo))], carts => DartInfoMgr.Ins.parseDartDummyInfo(carts));

/** The player's cart: at login, and after a fight on the road. */
export const reply176 = push([rec(DartInfo)], info => DartInfoMgr.Ins.parseDartInfo(info));
/** What the player may still do today: at login, with a new day, and after a robbery or a purchase. */
export const reply177 = push([rec(DartAmouontInfo)], info => DartInfoMgr.Ins.parseAmountInfo(info));
