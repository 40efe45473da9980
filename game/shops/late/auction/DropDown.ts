import { TouchEvent, VerticalLayout, type Button } from '#engine';
import { BaseItemRenderer, ui, type BaseList } from '#game';
import type { MaincityAuctionSkinTbl2 } from '#types';

export interface Choice {
    label: string;
    isChosen: boolean;
    /** Stands in a row on the window, not in a menu over other things. */
    isTab?: boolean;
    choose: () => void;
}

/** One of a few choices in a list. */
export class ChoiceTbl extends BaseItemRenderer<MaincityAuctionSkinTbl2, Choice> {
    static skin = 'Maincity_auctionSkin_tbl2';

    override OnCreateTbl(): void {
        ui.AddEvt(this, TouchEvent.TAP, () => this.data.choose());
    }

    override OnDataChg(): void {
        ui.SetText(this.parts.goods_name, this.data.label);
        ui.ShowCtrl(this.parts.change, this.data.isChosen);
        ui.ShowCtrl(this.parts.ground, !this.data.isTab);
    }
}

/** A button that names the current choice and unfolds the list of all. */
export class DropDown {
    constructor(
        private readonly button: Button,
        private readonly list: BaseList,
        private readonly labelOf: (value: number) => string,
        private readonly onChoose: (value: number) => void,
    ) {
        ui.InitList(list, [], ChoiceTbl, Object.assign(new VerticalLayout(), { gap: -2 }));
        ui.AddClickCTEvt(button, () => ui.ShowCtrl(list, !list.visible));
        this.fold();
    }

    show(values: readonly number[], current: number): void {
        const choose = (value: number) => {
            this.fold();
            this.onChoose(value);
        };
        ui.SetBtnText(this.button, `${this.labelOf(current)} ▾`);
        ui.SetListData(
            this.list,
            values.map((value): Choice => ({ label: this.labelOf(value), isChosen: value === current, choose: () => choose(value) })),
        );
    }

    fold(): void {
        ui.ShowCtrl(this.list, false);
    }
}
