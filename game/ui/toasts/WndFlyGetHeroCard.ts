import { FLY_WND, FlyWndBase, ITEM, MainCommon, s_card, ui, type DFlyWndGetCardData, type FlyWndData } from '#game';
import type { FlyGetHeroSkin } from '#types';
import { TEXT } from '#texts';

export class WndFlyGetHeroCard extends FlyWndBase<FLY_WND.card, FlyGetHeroSkin> {
    constructor(data: FlyWndData<FLY_WND.card>) {
        super(data, 'FlyGetHeroSkin');
    }

    protected override fill(parts: FlyGetHeroSkin, { idCard, count }: DFlyWndGetCardData): void {
        MainCommon.SetCardById(parts.HeroPic, idCard, 0);
        const name = s_card.Ins.Query(idCard % ITEM.merChipPrefix)?.name;
        if (!name) return;
        ui.SetText(
            parts.ItemNumber,
            name + (idCard > ITEM.merChipPrefix ? ui.text(TEXT.chipsGained, count) : count === 1 ? '' : `x${count}`),
        );
    }
}
