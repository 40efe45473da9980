import { EFFECT_POS, Ins, UIEffect, UIMgr, type WND_REG } from '#core';
import { FLAG, partN, s_item_type, ui, WND, WndBag, type s_item_create_item } from '#game';
import { WndComposeTbl, type RecipeGroup } from '#late';
import type { ItemComposeSkin } from '#types';
import { TEXT } from '#texts';

/** The plain recipe page: every recipe whatever the level and day, one at a time, and no notice of the product. No entry leads to it. */
export class WndComposeRETbl extends WndComposeTbl {
    static override get Ins(): WndComposeRETbl {
        return Ins(WndComposeRETbl);
    }
    static override wnd: WND_REG = { id: WND.composeRecipesSingleTab, skin: 'Item_composeSkin' };

    override toggle(group: RecipeGroup): void {
        group.isOpen = !group.isOpen;
        this.Refresh();
        this.UpdateListPos(this.sourceArr.indexOf(group), group.isOpen);
    }

    /** The heading of the last group stays in sight when it is folded. */
    UpdateListPos(index: number, isOpen: boolean): void {
        const list = this.curSkin?.recipes.list;
        if (!isOpen && index > 0 && index === this.sourceArr.length - 1) list?.scrollTo(list.GetDataLen() - 1, false);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const parts = this.curSkin?.recipes;
        for (const part of [parts?.num_page, parts?.display]) ui.ShowCtrl(part, false);
        ui.ShowCtrl(this.curSkin?.plain_g, true);
        ui.SetStr(this.curSkin?.plain_title, TEXT.composeEquipmentTitle);
        this.AddEvt('smelt', () => {
            UIMgr.Ins.CloseWindow(WND.compose);
            ui.openFor(WND.smelting);
        });
    }

    override OnInit(): void {
        super.OnInit();
        this.bindDot(this.curSkin?.smelt_red, FLAG.equip, () => WndBag.Ins.ISred());
    }

    protected override groups(): RecipeGroup[] {
        return this.allGroups();
    }

    protected override defaultRecipe(): s_item_create_item | undefined {
        return this.sourceArr[0]?.info[0];
    }

    protected override showForge(skin: ItemComposeSkin): void {
        super.showForge(skin);
        ui.showInLayout(skin.recipes.bt_one_key, false);
        ui.SetTextFlow(skin.item_desc, s_item_type.Ins.Query(this.selectedItem?.id ?? 0)?.desc ?? '');
    }

    /** The effect plays as the request leaves, not when it is answered. */
    protected override onCompose(): void {
        const { curSkin: skin, selectedItem: recipe } = this;
        if (!recipe || !this.composeNum) return void ui.refuse(TEXT.cannotComposeNow);
        if (!this.OnComposeFunc(recipe, 1)) return;
        UIEffect.AddEffectFront(skin?.ani0, 'ronghe', EFFECT_POS.center, 1);
        for (const slot of [1, 2, 3, 4]) UIEffect.AddEffectFront(partN(skin, 'ani', slot), 'ronghe_2', EFFECT_POS.center, 1);
    }

    protected override effectSteps(): [] {
        return [];
    }

    protected override announce(): void {}
}
