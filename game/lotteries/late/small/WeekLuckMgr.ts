import { Ins, MsgRecord, Observer, u32, u8 } from '#core';
import { EVT_RELOGIN, EVT_WEEK_LUCK, valuesOf, type Dic } from '#game';

/** The states of a card: face down, its prize waits, turned. */
const CARD = { down: 0, waits: 1, turned: 2 } as const;

/** A card of the week's luck; the item lies under a turned one. */
export class WeekLuckInfo extends MsgRecord({ u8Pos: u8, u8State: u8, u32ItemType: u32, itemNum: u32 }) {
    get CanGet(): boolean {
        return this.u8State === CARD.waits;
    }
    get IsGot(): boolean {
        return this.u8State === CARD.turned;
    }
}

/** The board of six cards that belongs to the weekly war. */
export class WeekLuckMgr {
    static get Ins(): WeekLuckMgr {
        return Ins(WeekLuckMgr);
    }

    /** By place, from 1. */
    private mLuckInfosDic: Dic<WeekLuckInfo> = {};

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => (this.mLuckInfosDic = {}));
    }

    /** Fires no event: the packet that ends the cards does. */
    ParseLuckInfos(cards: WeekLuckInfo[]): void {
        for (const card of cards) this.mLuckInfosDic[card.u8Pos] = card;
    }

    GetWeekInfo(place: number): WeekLuckInfo | undefined {
        return this.mLuckInfosDic[place];
    }

    /** A card waits to be turned. */
    GetCanGetFlag(): boolean {
        return valuesOf(this.mLuckInfosDic).some(card => card.CanGet);
    }

    /** The board is complete. */
    GetAllGotFlag(): boolean {
        return !!this.mLuckInfosDic[1] && valuesOf(this.mLuckInfosDic).every(card => card.IsGot);
    }

    ResetDicInfo(): void {
        for (const card of valuesOf(this.mLuckInfosDic)) {
            card.u8State = CARD.down;
            card.u32ItemType = 0;
        }
        Observer.dispatchEvent(EVT_WEEK_LUCK);
    }
}
