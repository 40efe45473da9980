import { Ins, Observer, UIMgr } from '#core';
import { AwardItemInfo, DRAW, DrawResult, EVT_RELOGIN, ITEM, RECRUIT_DRAWS, ShownItem, ui, WND } from '#game';

/** Remembers what the last draws really gave, and opens their result. */
export class LotteryItemMgr {
    static get Ins(): LotteryItemMgr {
        return Ins(LotteryItemMgr);
    }

    /** Entries by kind of draw. `DRAW.grant` holds the cards that were turned into chips outside a draw. */
    private obj: Record<number, AwardItemInfo[]> = {};
    /** Cards of the last group of gains that were turned into chips. An award window takes them over; toasts leave them. */
    private decomposed: AwardItemInfo[] = [];

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.clearCache, this);
    }

    SetInfo({ kind, entries }: DrawResult): void {
        this.obj[kind] = entries;
        const isFate = kind === DRAW.fateTen || kind === DRAW.fateOne,
            showsCards = RECRUIT_DRAWS.includes(kind) || kind >= DRAW.altar,
            shown = entries
                .filter(it => !isFate || it.itemType !== ITEM.shop207Currency)
                .map(it => (showsCards ? it.ShowObj : this.createItem(it.itemType, it.itemNum))),
            open = () =>
                ui.openForArr(WND.drawResult, shown, kind === DRAW.recruitMany && entries.length === 30 ? DRAW.recruitThirty : kind);
        if (kind === DRAW.swjl) ui.callInsFn('WndSwjlLottery', 'showLotteryAni', shown, open);
        else if (kind !== DRAW.festival) open();
        else if (UIMgr.Ins.IsWndOpn(WND.secondFestivalLottery)) ui.callInsFn('WndFestActLottery2', 'showLotteryAni', shown, open);
        else ui.callInsFn('WndFestActLottery', 'showLotteryAni', shown, open);
    }

    createItem(itemType: number, item_data: number): ShownItem {
        return { itemType, item_data };
    }

    /** What was given in place of a shown item. Each entry is returned once: of two equal cards the first may be new. */
    CheckReal(shown: ShownItem): ShownItem | undefined {
        for (const entries of Object.values(this.obj)) {
            const at = entries.findIndex(it => it.RealObj && it.extraType === shown.itemType && it.extraNum === shown.item_data);
            if (at >= 0) return entries.splice(at, 1)[0].RealObj;
        }
        return undefined;
    }

    /** A card of the present group of gains was turned into other items. */
    setObj(entry: AwardItemInfo): void {
        this.decomposed.push(entry);
    }

    /** Another group begins: what it brings didn't come from those cards. */
    forgetDecomposed(): void {
        this.decomposed = [];
    }

    /** Puts those cards in place of what they were turned into. */
    replaceCardDecompose(list: ShownItem[]): void {
        const entries = (this.obj[DRAW.grant] ??= []);
        entries.push(...this.decomposed.splice(0));
        for (const entry of entries) {
            const products = list.filter(it => it.itemType === entry.itemType);
            for (const it of products) if ((it.item_data -= entry.itemNum) <= 0) list.splice(list.indexOf(it), 1);
            if (products.length) list.unshift(this.createItem(entry.extraType, entry.extraNum));
        }
    }

    CleareHasShow(kind: number): void {
        delete this.obj[kind];
    }

    clearCache(): void {
        this.obj = {};
    }
}
