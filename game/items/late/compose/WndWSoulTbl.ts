import type { Group } from '#engine';
import { Ins, UIMgr } from '#core';
import {
    COMPOSE_TAB,
    DATA_SET,
    FLAG,
    Flag,
    MainCommon,
    MsgH5,
    s_item_create,
    ui,
    VQComAttrMgr,
    WND,
    type s_item_create_item,
    NIGHT_COLOR,
} from '#game';
import { recipesOf, WndRecipesBase, type RecipeGroup } from '#late';
import type { SoulComposeSkin } from '#types';
import { TEXT } from '#texts';

const heldFor = (recipe: s_item_create_item) => VQComAttrMgr.Ins.QueryAmount(recipe.type1, 0, DATA_SET.items);

/** Composes soul items. Only the first material of a recipe counts here. */
export class WndWSoulTbl extends WndRecipesBase<SoulComposeSkin> {
    static get Ins(): WndWSoulTbl {
        return Ins(WndWSoulTbl);
    }
    static wnd = { id: WND.composeSoulItems, skin: 'Soul_composeSkin' };

    protected override readonly followsVip = false;
    private selItem = 0;

    openFor(parent: Group | null): void {
        UIMgr.Ins.OpenWindow(WND.composeSoulItems, parent);
    }

    /** The recipe that the next opening selects. */
    setSelItem(recipeId: number): void {
        this.selItem = recipeId;
    }

    override isFlagged(recipe?: s_item_create_item): boolean {
        return !!Flag.Get(FLAG.compose, recipe?.id ?? COMPOSE_TAB.soulItems);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.showTipsOn(this.curSkin?.item, this.curSkin?.item_need1);
        ui.showInLayout(this.curSkin?.recipes.bt_one_key, false);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.selItem = 0;
    }

    protected groups(): RecipeGroup[] {
        const info = recipesOf(s_item_create.Ins.QueryByType(COMPOSE_TAB.soulItems)).filter(it => !this.isFilter || heldFor(it) >= it.num1);
        return [{ lev: ui.text(TEXT.tabComposeArtifacts), info, isOpen: true }];
    }

    protected override defaultRecipe(): s_item_create_item | undefined {
        return this.sourceArr[0]?.info.find(it => it.id === this.selItem) ?? super.defaultRecipe();
    }

    protected most(): number {
        return this.selectedItem ? Math.floor(heldFor(this.selectedItem) / this.selectedItem.num1) : 0;
    }

    protected showForge(skin: SoulComposeSkin): void {
        const recipe = this.selectedItem;
        ui.SetStr(skin.rule_desc, TEXT.composeArtifactHint);
        if (!recipe) return;
        MainCommon.SetItemByIdEff(skin.item, recipe.id);
        MainCommon.SetItemNameFull(skin.item_name, recipe.id);
        MainCommon.SetItemById(skin.item_need1, recipe.type1);
        ui.SetTextByFlag(
            skin.item_need1.num,
            `${MainCommon.CostFormate(heldFor(recipe))}/${recipe.num1}`,
            this.most() > 0,
            NIGHT_COLOR.green,
            NIGHT_COLOR.red,
        );
    }

    protected effectSteps(skin: SoulComposeSkin): [Group, string][][] {
        return [[[skin.ani1, 'ui_hecheng3']], [[skin.ani_lu_0, 'ui_hecheng1']], [[skin.ani0, 'ui_hecheng2']]];
    }

    protected onCompose(): void {
        const { selectedItem: recipe, composeNum } = this;
        if (recipe?.checkCost(true)) this.order(recipe, composeNum, MsgH5.CreateItemCreateReq(recipe.id, composeNum));
    }
}
