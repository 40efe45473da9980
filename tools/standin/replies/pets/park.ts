import {
    ATTR,
    AwardItemInfo,
    DRAW,
    DrawResult,
    ENABLE_PET_CATCH,
    GAIN,
    GeneralLotteryItem,
    GeneralLotteryLog,
    getPetCatchInterval,
    ITEM,
    LOTTERY_FIELD,
    LOTTERY_PETPARK_COST_ITEM,
    LOTTERY_TREASURE_COST_ITEM,
    MsgCard3,
    PET_PARK_LOTTERY,
    PET_PARK_PRICES,
    PETPARK_LOTTERY_CIDS,
    s_card,
    SHOP,
    TREASURE_TEN_GIFT,
} from '#game';
import { MsgVX } from '#late';
import { on } from '../../game/answers';
import type { Connection } from '../../game/Connection';
import { drawFrom } from '../../game/draws';
import { atLogin, atNewDay, forVeteran } from '../../game/hooks';
import { grant, pay, type Amount } from '../../game/items';
import { attr, setAttr } from '../../game/role';
import { shopRules } from '../../game/shops';
import { roleState, serverState } from '../../game/state';

const PRIZES = 7162900;
const KINDS: Record<number, number> = { 1: DRAW.petParkOne, 10: DRAW.petParkTen, 50: DRAW.petParkFifty };
const FREE_DRAWS = 1,
    LOG_LENGTH = 20;
const piece = (typeId: number) => s_card.Ins.QueryPiece(typeId);

const draws = roleState('petPark', () => ({ lotteryNum: 0, freeNum: FREE_DRAWS, DailyLotteryNum: 0 }));
const wins = serverState('petParkWins', () =>
    ['聽雨客', '小滿', '南山樵夫', '阿青'].map((userName, i) => ({ userName, itemType: piece(PETPARK_LOTTERY_CIDS[i]), itemNum: 10 })),
);

function sendLottery(c: Connection): void {
    c.send(MsgVX, 125, [GeneralLotteryItem.of({ lotteryType: PET_PARK_LOTTERY, freeNumRecoverTime: c.store.clock.midnight, ...draws(c) })]);
}

function count(c: Connection, field: keyof ReturnType<typeof draws>, change: number): void {
    c.send(MsgVX, 126, PET_PARK_LOTTERY, LOTTERY_FIELD[field], (draws(c)[field] += change));
}

atLogin(sendLottery);

atNewDay(c => {
    Object.assign(draws(c), { freeNum: FREE_DRAWS, DailyLotteryNum: 0 });
    sendLottery(c);
});

function payDraws(c: Connection, times: number, withMoney: boolean): boolean {
    if (withMoney) return pay(c, [[ITEM.premiumMoney, PET_PARK_PRICES[times]!]]);
    if (times > 1 || !draws(c).freeNum) return pay(c, [[LOTTERY_TREASURE_COST_ITEM, times]]);
    count(c, 'freeNum', -1);
    return true;
}

on(MsgVX.AskGeneralLottery, (c, lottery, times, withMoney) => {
    const kind = KINDS[times];
    if (lottery !== PET_PARK_LOTTERY || !kind || !payDraws(c, times, withMoney))
        return c.send(MsgVX, 123, false, DrawResult.of({ kind: 0, entries: [] }));
    const prizes = Array.from({ length: times }, () => drawFrom(c, PRIZES)),
        extras: Amount[] = times > 1 ? [[TREASURE_TEN_GIFT, times / 10]] : [];
    count(c, 'lotteryNum', times);
    count(c, 'DailyLotteryNum', times);
    for (const [itemType, itemNum] of prizes)
        if (s_card.Ins.QueryCardByPiece(itemType)) wins(c).push({ userName: c.role.name, itemType, itemNum });
    wins(c).splice(0, Math.max(0, wins(c).length - LOG_LENGTH));
    grant(c, prizes, GAIN.silent);
    grant(c, [[LOTTERY_PETPARK_COST_ITEM, times], ...extras], GAIN.toasts);
    const entries = prizes.map(([itemType, itemNum]) => AwardItemInfo.of({ itemType, itemNum, extraType: 0, extraNum: 0 }));
    c.send(MsgVX, 123, true, DrawResult.of({ kind, entries }));
});

on(MsgVX.AskGeneralLotteryLog, (c, lottery) =>
    c.send(MsgVX, 124, lottery, lottery === PET_PARK_LOTTERY ? wins(c).map(it => GeneralLotteryLog.of(it)) : []),
);

for (const shop of [SHOP.godBeasts, SHOP.holyBeasts]) shopRules.set(shop, { keepsCounts: true, method: GAIN.awardWindow });

forVeteran(c =>
    grant(
        c,
        [
            [LOTTERY_TREASURE_COST_ITEM, 5],
            [LOTTERY_PETPARK_COST_ITEM, 200],
            [ITEM.godBeastCostItem, 600],
            [ITEM.holyBeastCostItem, 200],
        ],
        GAIN.silent,
    ),
);

// Catching: always the same pet

const WILD_PET = 3000051;

on(MsgCard3.CatchPetOpenGiftReq, c => {
    const catches = attr(c, ATTR.petCatches),
        mayCatch = !!ENABLE_PET_CATCH && !attr(c, ATTR.caughtPet) && c.now >= attr(c, ATTR.lastPetCatchAt) + getPetCatchInterval(catches);
    if (mayCatch) {
        setAttr(c, ATTR.caughtPet, piece(WILD_PET));
        setAttr(c, ATTR.petCatches, Math.min(catches + 1, 255));
        setAttr(c, ATTR.lastPetCatchAt, c.now);
    }
    c.send(MsgCard3, 33, Number(mayCatch));
});

on(MsgCard3.CatchPetAwardReq, c => {
    const item = attr(c, ATTR.caughtPet);
    setAttr(c, ATTR.caughtPet, 0);
    if (item) grant(c, [[item, 1]], GAIN.toasts);
    c.send(MsgCard3, 35, Number(!!item));
});
