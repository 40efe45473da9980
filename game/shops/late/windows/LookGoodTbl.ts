/*
 * Adds to the shop cell a view of what the good activates, by finding the card for its item type
 * and passing both ids on to be drawn.
 */
import { CARD_KIND, MainCommon, s_card, ShopItemTbl, ui } from '#game';
import type { LookCellSkin } from '#types';

/** A good on a pedestal: the model of the look that it activates, or its icon. */
export class LookGoodTbl extends ShopItemTbl<LookCellSkin> {
    static override skin = 'LookCellSkin';

    override OnCreateTbl(): void {
        this.AddEvt('btnBuy', this.onTap);
    }

    override OnDataChg(): void {
        super.OnDataChg();
        const { parts } = this,
            { idItemType, unItemAmount } = this.data,
            card = s_card.Ins.QueryByActItem(idItemType);
        // Without a card the kind is undefined, so neither group shows.
        ui.ShowCtrl(parts.model_fashion, card?.mainType === CARD_KIND.dress);
        ui.ShowCtrl(parts.model_title, card?.mainType === CARD_KIND.title);
        MainCommon.setModelAll(parts, card?.id, idItemType);
        // A single item gets no number; five show as X5.
        ui.SetText(parts.amount_text, unItemAmount > 1 ? `X${unItemAmount}` : '');
    }
}
