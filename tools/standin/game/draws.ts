import { AwardItemInfo, DrawResult, drawOdds, GAIN, s_card, type s_level_lottery_item } from '#game';
import { cardOfType } from './cards';
import type { Connection } from './Connection';
import { grant, held, type Amount } from './items';
import { pick } from './random';
import type { Realm } from './Realm';
import { Registry } from './Registry';

/** What a card that the role already has turns into. */
export const CHIPS_FOR_A_CARD = 20;

/** One prize of a gift, by its odds. */
export function drawFrom(r: Realm, giftId: number): Amount {
    const { prize } = pick(r.random, drawOdds(giftId), it => it.chance);
    return [prize.itemtype, prize.item_data];
}

/** Gives the prizes of a draw and returns the body of its reply. A card that is owned, waits in the bag or comes twice turns into chips. */
export function givePrizes(c: Connection, kind: number, prizes: readonly Amount[]): DrawResult {
    const entries = prizes.map(([item, count], i) => {
        const card = s_card.Ins.QueryByActItem(item),
            isOwned = card && (cardOfType(c, card.id) || held(c, item) || prizes.findIndex(([other]) => other === item) < i);
        return AwardItemInfo.of(
            isOwned
                ? { itemType: s_card.Ins.QueryPiece(card.id), itemNum: CHIPS_FOR_A_CARD, extraType: item, extraNum: count }
                : { itemType: item, itemNum: count, extraType: 0, extraNum: 0 },
        );
    });
    grant(
        c,
        entries.map(it => [it.itemType, it.itemNum]),
        GAIN.silent,
    );
    return DrawResult.of({ kind, entries });
}

/** A draw of `AskGMLottery`, beside those of heroes. */
export interface LevelLottery {
    /** How the client shows it, one of `DRAW`. */
    kind: number;
    /** Pays and draws; returns nothing to refuse. */
    draw: (c: Connection, row: s_level_lottery_item, count: number) => Amount[] | undefined;
}

export const levelLotteries = new Registry<number, LevelLottery>(type => `The level lottery ${type} is given twice`);

/** Registers a draw by its type in `s_level_lottery`. */
export function levelLottery(type: number, lottery: LevelLottery): void {
    levelLotteries.set(type, lottery);
}
