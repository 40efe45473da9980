import { many, payments, rec, reply, requests, u32, u8 } from '#core';
import { MSG_TYPE } from '#game';
import { DicMgr, PosInfo } from '#late';

const ask = requests(MSG_TYPE.ML2),
    pay = payments(MSG_TYPE.ML2);
const ofBoard = (op: number, kind = ask) => kind<[board: number]>(op, u8).from((board: number = 1) => [board]);

export const QueryDicePos = ofBoard(176);
export const reply176 = reply([u8, u8], (board, square) => DicMgr.Ins.SetCurPos(square, board));
export const QueryDiceTStep = ofBoard(177);
export const reply177 = reply([u8, u32], (board, steps) => DicMgr.Ins.SetTotalStep(steps, board));
export const QueryDiceBuff = ofBoard(178);
const cardsReply = () => reply([u8, u8], (board, cards) => DicMgr.Ins.SetBuyState(cards, board));
export const reply178 = cardsReply();
export const QueryDiceMoney = ofBoard(179);
export const reply179 = reply([u8, u32], (board, money) => DicMgr.Ins.SetTmoney(money, board));
export const QueryDiceLeft = ofBoard(180);
export const reply180 = reply([u8, u32, u32], (board, left, spent) => {
    DicMgr.Ins.SetLeftNum(left, board);
    DicMgr.Ins.SetTotalCost(spent, board);
});
export const AskDice = ofBoard(181, pay);
/** The throw's gains have come before this answer. */
export const reply181 = reply([u8, u32, u32, many(u8, rec(PosInfo))], (board, left, steps, results) => {
    DicMgr.Ins.SetLeftNum(left, board);
    DicMgr.Ins.SetTotalStep(steps, board);
    for (const { rs, rp, pos, rp2 } of results) DicMgr.Ins.SetRoll(rs, rp, pos, rp2, board);
});
export const BuyDiceCard1 = ofBoard(182, pay);
export const reply182 = cardsReply();
export const BuyDiceCard2 = ofBoard(183, pay);
export const reply183 = cardsReply();
