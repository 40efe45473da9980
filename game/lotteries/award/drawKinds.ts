/*
 * Works out, from the kind of a finished draw, whether and how it can be repeated: button text,
 * count, callback and, for some kinds, the cost. The kinds are tried group by group, and one that
 * fits none gives undefined. Nothing is drawn here until the caller runs the callback.
 */
import { DRAW, GodMerMgr, ITEM, ui, WEEK_OFFER, weekOfferPrice } from '#game';
import { TEXT } from '#texts';

export const RECRUIT_DRAWS: readonly number[] = [DRAW.recruitMany, DRAW.recruitOne, DRAW.recruitThirty];

/** How a draw is repeated from its result. */
export interface DrawAgain {
    textId: number;
    count: number;
    draw: () => void;
    /** What the draw costs now. */
    cost?: readonly [item: number, count: number];
    /** The cost is this week's offer. */
    isCheaper?: boolean;
}

/**
 * Indexed by a kind's distance from the first of its group, so the three kinds of a group must be
 * consecutive and in this order.
 */
const COUNTS = [1, 10, 50];

function recruitCost(kind: number): Pick<DrawAgain, 'cost' | 'isCheaper'> {
    const count = GodMerMgr.Ins.GetLotteryNum(),
        item = GodMerMgr.Ins.GetLotteryOrderCost(count),
        mayBeCheaper = kind === DRAW.recruitMany && item === ITEM.premiumMoney && (count === 10 || count === 50),
        offer = mayBeCheaper ? weekOfferPrice(WEEK_OFFER.draws) : 0;
    // The offer is a price for ten draws: at 300, fifty cost 300 * 50 / 10 = 1500. An offer of 0
    // falls back to the ordinary cost and isn't marked cheaper.
    return { cost: [item, offer ? (offer * count) / 10 : GodMerMgr.Ins.GetLotteryOrderCostNum(count)], isCheaper: !!offer };
}

/** Nothing for the kinds that can't be repeated. The windows that draw come later, so they are reached by name. */
export function drawAgainOf(kind: number): DrawAgain | undefined {
    if (RECRUIT_DRAWS.includes(kind)) {
        const last = kind === DRAW.recruitThirty ? 30 : GodMerMgr.Ins.GetLotteryNum(),
            count = kind === DRAW.recruitOne ? 1 : kind === DRAW.recruitThirty || last === 50 ? last : 10;
        return {
            textId: TEXT.drawAgain,
            count,
            draw: () => ui.callInsFn('WndGMNewRecruit', 'onLottrtyConfirm', last),
            ...recruitCost(kind),
        };
    }
    if (kind === DRAW.fateTen) return { textId: TEXT.drawAgain, count: 10, draw: () => ui.callInsFn('WndFateLottery', 'onTen') };
    if (kind === DRAW.fateOne) return { textId: TEXT.drawAgain, count: 1, draw: () => ui.callInsFn('WndFateLottery', 'onOne') };
    // A kind outside a group gives an index that COUNTS lacks, negative ones included, hence
    // undefined. The third pet kind gives index 2, so 50.
    const pets = COUNTS[kind - DRAW.petParkOne],
        seals = COUNTS[kind - DRAW.sealOne],
        treasures = COUNTS[kind - DRAW.treasureOne] as 1 | 10 | 50 | undefined;
    if (pets)
        return {
            textId: TEXT.searchPetsAgain,
            count: pets,
            draw: () => ui.callInsFn('Wnd_PetPark', 'readySend', pets),
            cost: ui.callInsFn('Wnd_PetPark', 'costOf', pets),
        };
    if (seals) return { textId: TEXT.appraiseSealsAgain, count: seals, draw: () => ui.callInsFn('WndNewJewelForge', 'onLottery', seals) };
    if (treasures)
        return {
            textId: TEXT.searchPetsAgain,
            count: treasures,
            draw: () => ui.callInsFn('WndTreasureDraw', 'readySend', treasures),
            cost: [ITEM.premiumMoney, ui.callInsFn('WndTreasureDraw', 'priceOf', treasures) ?? 0],
        };
    // From here on only lucky boxes are left.
    if (kind !== DRAW.luckyBox) return undefined;
    const count = ui.callInsFn('WndWelfareLucky', 'curTimes') ?? 1;
    // So many boxes may not be left.
    if (ui.callInsFn('WndWelfareLucky', 'shortage', count)) return undefined;
    return { textId: TEXT.openLuckyBoxesAgain, count, draw: () => ui.callInsFn('WndWelfareLucky', 'OnGetOne') };
}
