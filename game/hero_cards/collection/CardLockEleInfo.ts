import { BitTest, CARD_ATTR, type CardInfo } from '#game';

const LOCKS = [1, 2, 3, 4, 5];

/** A mercenary's two elements and their locks. It reads the card, so it is never out of date. */
export class CardLockEleInfo {
    constructor(private readonly card: CardInfo) {}

    get LockVal(): number {
        return this.card.GetAttr(CARD_ATTR.elementLocks);
    }

    get LockNum(): number {
        return LOCKS.filter(n => this.getIfLock(n)).length;
    }

    get AttArr(): { eleTyep: number; eleVal: number }[] {
        return [CARD_ATTR.element1Type, CARD_ATTR.element2Type].map(attr => ({
            eleTyep: this.card.GetAttr(attr),
            eleVal: this.card.GetAttr(attr + 1),
        }));
    }

    getCardLockFlag(): number {
        return 0;
    }

    GettAttVal(element: number): number {
        return this.AttArr.find(it => it.eleTyep === element)?.eleVal ?? 0;
    }

    /** @param n from 1 */
    getIfLock(n: number): boolean {
        return !!BitTest(this.LockVal, n - 1);
    }
}
