import { s_card, VQCardInfoMgr, type CardInfo, type CardRef } from '#game';

/** A card type in a list: the owned card, or a preview of it. */
export class CardBaseInfo implements CardRef {
    private cardInfo: CardInfo | null = null;

    /** @param idCard 0 for a type that the player doesn't own */
    constructor(
        public typeId = 0,
        public idCard = 0,
    ) {}

    isValid(): boolean {
        return this.idCard !== 0;
    }

    getCard(): CardInfo | null {
        return this.idCard ? VQCardInfoMgr.Ins.GetCardInfoById(this.idCard) : (this.cardInfo ??= s_card.Ins.GetCardInfo(this.typeId));
    }

    reset(): void {
        this.idCard = this.typeId = 0;
        this.cardInfo = null;
    }
}
