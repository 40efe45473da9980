import { Observer, UIMgr } from '#core';
import {
    CountStepper,
    DATA_SET,
    EVT_ITEMS,
    MainCommon,
    s_card,
    s_item_type,
    showItemHead,
    showTipCard,
    ui,
    VQComAttrMgr,
    WndBase,
} from '#game';
import type { ItemBatchUseSkin } from '#types';
import { TEXT } from '#texts';

/** Asks how many of an item are to be used. */
export abstract class WndItemCountBase extends WndBase<ItemBatchUseSkin> {
    protected itemType = 0;
    protected readonly stepper = new CountStepper({
        most: () => this.most(),
        toasts: {
            belowLeast: TEXT.useAtLeastOne,
            aboveMost: TEXT.noMoreItemsToUse,
            alreadyMost: TEXT.mostAlreadyChosen,
            alreadyLeast: TEXT.leastAlreadyChosen,
        },
    });

    /** False if nothing was ordered: the last use of the item may still wait for its answer. */
    protected abstract use(type: number, count: number): boolean;

    OpenFor(type: number): void {
        if (!s_item_type.Ins.Query(type)) return;
        this.itemType = type;
        UIMgr.Ins.OpenWindow(this.wndId);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.stepper.attach(this.curSkin?.stepper);
        this.AddEvt('give_up', () => this.SimpleClose());
        this.AddEvt('sure', () => {
            if (this.use(this.itemType, this.stepper.count)) this.SimpleClose();
        });
        this.AddEvt('preview', () => {
            this.SimpleClose();
            MainCommon.JumpSkin(this.itemType);
        });
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_ITEMS, () => this.stepper.showSteps());
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, itemType: type } = this;
        if (!skin) return;
        showTipCard(skin.bg, s_item_type.Ins.QueryQua(type));
        showItemHead(skin.head, type);
        ui.ShowCtrl(skin.preview, s_card.Ins.IsSkinCard(type));
        ui.toggleAbleShow(skin.sure, this.most() >= 1, TEXT.noMoreItemsToUse);
        this.stepper.set(this.firstCount());
    }

    protected most(): number {
        return VQComAttrMgr.Ins.QueryAmount(this.itemType, 0, DATA_SET.items);
    }

    protected firstCount(): number {
        return Infinity;
    }
}
