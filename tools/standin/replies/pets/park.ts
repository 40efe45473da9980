/*
 * Answers for the pet park: a lottery with 1, 10 or 50 draws, the two beast shops, and the
 * catching of a wild pet. The lottery and the shops are rules handed to shared code, while
 * catching is handled here in two requests. The first puts the caught pet's piece into a role
 * attribute, and the second grants it and empties the attribute, which allows the next catch.
 */
import {
    ATTR,
    DRAW,
    ENABLE_PET_CATCH,
    GAIN,
    getPetCatchInterval,
    ITEM,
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
import { on } from '../../game/answers';
import { did } from '../../game/deeds';
import { drawFrom } from '../../game/draws';
import { generalLottery } from '../../game/generalLotteries';
import { forVeteran } from '../../game/hooks';
import { grant } from '../../game/items';
import { attr, setAttr } from '../../game/role';
import { shopRule } from '../../game/shops';

const PRIZES = 7162900;
const piece = (typeId: number) => s_card.Ins.QueryPiece(typeId);

generalLottery(PET_PARK_LOTTERY, {
    kinds: { 1: DRAW.petParkOne, 10: DRAW.petParkTen, 50: DRAW.petParkFifty },
    freeDraws: 1,
    // Paid either with premium money at the list price for that count, or with one item per draw.
    price: (_c, count, withMoney) => [withMoney ? [ITEM.premiumMoney, PET_PARK_PRICES[count]!] : [LOTTERY_TREASURE_COST_ITEM, count]],
    prize: c => drawFrom(c, PRIZES),
    // 10 draws add 1 gift and 50 add 5; a single draw adds none.
    extras: count => [[LOTTERY_PETPARK_COST_ITEM, count], ...(count > 1 ? [[TREASURE_TEN_GIFT, count / 10] as const] : [])],
    onDraw: (c, count) => did(c, 'petsSearched', count),
    isNotable: ([itemType]) => !!s_card.Ins.QueryCardByPiece(itemType),
    // As a getter it looks the pieces up when the property is read, not when this object is built.
    get firstWins() {
        return ['聽雨客', '小滿', '南山樵夫', '阿青'].map((userName, i) => ({
            userName,
            itemType: piece(PETPARK_LOTTERY_CIDS[i]),
            itemNum: 10,
        }));
    },
});

for (const shop of [SHOP.godBeasts, SHOP.holyBeasts]) shopRule(shop, { keepsCounts: true, method: GAIN.awardWindow });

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
    // A catch has to be collected before the next one, and the wait since the last depends on how
    // many there have been.
    const catches = attr(c, ATTR.petCatches),
        mayCatch = !!ENABLE_PET_CATCH && !attr(c, ATTR.caughtPet) && c.now >= attr(c, ATTR.lastPetCatchAt) + getPetCatchInterval(catches);
    if (mayCatch) {
        setAttr(c, ATTR.caughtPet, piece(WILD_PET));
        // The counter stops at 255.
        setAttr(c, ATTR.petCatches, Math.min(catches + 1, 255));
        setAttr(c, ATTR.lastPetCatchAt, c.now);
    }
    c.send(MsgCard3, 33, Number(mayCatch));
});

on(MsgCard3.CatchPetAwardReq, c => {
    const item = attr(c, ATTR.caughtPet);
    // Emptied whether or not something was there, so a repeated request finds 0 and grants
    // nothing.
    setAttr(c, ATTR.caughtPet, 0);
    if (item) grant(c, [[item, 1]], GAIN.toasts);
    c.send(MsgCard3, 35, Number(!!item));
});
