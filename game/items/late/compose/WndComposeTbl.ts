import type { Group } from '#engine';
import { Ins, UIMgr, type WND_REG } from '#core';
import {
    askToPay,
    ATTR,
    COM_OPEN_DAY,
    COMPOSE_DEFAULT_UNFOLD,
    COMPOSE_TAB,
    DATA_SET,
    ITEM,
    MainCommon,
    MsgH5,
    MsgML2,
    partN,
    s_item_create,
    s_item_type,
    ui,
    VQAttrObserver,
    VQComAttrMgr,
    WND,
    type Dic,
    type ExtraComposeInfo,
    type s_item_create_item,
    NIGHT_COLOR,
} from '#game';
import { recipesOf, stackName, WndRecipesBase, type RecipeGroup } from '#late';
import type { ItemComposeSkin } from '#types';
import { TEXT } from '#texts';

const SLOTS = [1, 2, 3, 4];
const ONE_KEY_INTERVAL_MS = 1000;

interface Material {
    type: number;
    needed: number;
    /** Of unstackable equipment the very piece is used: 0 when none is spare. */
    piece?: number;
}

/** Two slots of one type get two different pieces. */
function materialsOf(recipe: s_item_create_item): Material[] {
    const lastPicked: Dic<number> = {};
    return Array.from({ length: recipe.need_num }, (_, slot) => {
        const type = recipe.GetType(slot),
            needed = recipe.GetNum(slot),
            item = s_item_type.Ins.Query(type);
        if (!item?.isEquip || !item.is_unstackable) return { type, needed };
        const piece = VQComAttrMgr.Ins.GetReqEquipId(type, lastPicked[type] ?? 0);
        if (piece) lastPicked[type] = piece;
        return { type, needed, piece };
    });
}

const openDayOf = (group: RecipeGroup) => COM_OPEN_DAY[group.info[0].classfication_type] ?? 0;

/** Composes items from up to four materials. */
export class WndComposeTbl extends WndRecipesBase<ItemComposeSkin> {
    static get Ins(): WndComposeTbl {
        return Ins(WndComposeTbl);
    }
    static wnd: WND_REG = { id: WND.composeRecipes, skin: 'Item_composeSkin' };

    private index = 0;
    private createItemindex = 0;

    openFor(parent: Group | null): void {
        UIMgr.Ins.OpenWindow(this.wndId, parent);
    }

    /** The group, and the recipe, that the next opening selects. */
    SetSelIndex(index: number): void {
        this.index = index;
    }
    SetSelcreateItemIndex(recipeId: number): void {
        this.createItemindex = recipeId;
        if (this.IsSkinShow()) this.UpdateSelected(s_item_create.Ins.Query(recipeId));
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin;
        this.showTipsOn(skin?.item, ...SLOTS.map(slot => partN(skin, 'item_need', slot)));
        ui.AddClickCTEvt(skin?.recipes.bt_one_key, this.OnOneKeyCompose, this, ONE_KEY_INTERVAL_MS);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(VQAttrObserver, ATTR.level, this.AddList);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.isFilter = false;
        this.index = this.createItemindex = 0;
    }

    protected allGroups(): RecipeGroup[] {
        const classes = Object.entries(s_item_create.Ins.GetObj(COMPOSE_TAB.items) ?? {});
        return classes.map(([lev, rows]) => ({ lev, info: recipesOf(rows), isOpen: false }));
    }

    protected groups(): RecipeGroup[] {
        const isListed = (recipe: s_item_create_item) =>
            MainCommon.CheckOpen(recipe.lev_req) && (!this.isFilter || recipe.max_compose_num >= 1);
        return this.allGroups()
            .filter(group => MainCommon.CheckOpen(1, openDayOf(group)))
            .sort((a, b) => openDayOf(a) - openDayOf(b))
            .map(group => ({ ...group, info: group.info.filter(isListed).sort((a, b) => b.id - a.id) }));
    }

    /** The preset recipe, else the lowest of the preset group. */
    protected override defaultRecipe(): s_item_create_item | undefined {
        const group = this.sourceArr[this.isFilter ? 0 : this.index];
        if (!group || this.isFilter) return group?.info.at(-1);
        group.isOpen ||= !!COMPOSE_DEFAULT_UNFOLD;
        return s_item_create.Ins.Query(this.createItemindex) ?? group.info.at(-1);
    }

    protected most(): number {
        return this.selectedItem?.max_compose_num ?? 0;
    }

    protected showForge(skin: ItemComposeSkin): void {
        const recipe = this.selectedItem,
            materials = recipe ? materialsOf(recipe) : [],
            money = recipe?.money ?? 0;
        MainCommon.SetItemByIdEff(skin.item, recipe?.id ?? 0);
        MainCommon.SetItemNameFull(skin.item_name, recipe?.id ?? 0);
        ui.SetTextByFlag(skin.need_money_cost, MainCommon.MoneyFormate(money), MainCommon.CheckItemNumEx(ITEM.money, money), 0xffe9a3);
        ui.showInLayout(skin.recipes.bt_one_key, !!recipe?.bCanOneKey);
        // A player who lacks something that is for sale is offered it.
        const isMissing = ({ type, needed, piece }: Material) =>
            !s_item_type.Ins.CanFastBuy(type) && !(piece ?? MainCommon.CheckItemNumEx(type, needed));
        ui.toggleAbleShow(skin.recipes.compose, !!recipe && !materials.some(isMissing));
        for (const slot of SLOTS) {
            const cell = partN(skin, 'item_need', slot)!,
                material: Material | undefined = materials[slot - 1];
            ui.ShowCtrl(partN(skin, 'lock', slot), !material);
            ui.ShowCtrl(cell, !!material);
            if (!material) continue;
            const { type, needed, piece } = material,
                held = piece === undefined ? VQComAttrMgr.Ins.QueryAmount(type, 0, DATA_SET.items) : Number(!!piece);
            MainCommon.SetItemByItem(cell, VQComAttrMgr.Ins.QueryItem(piece ?? 0) ?? s_item_type.Ins.Query(type));
            ui.SetTextByFlag(cell.num, `${MainCommon.CostFormate(held)}/${needed}`, held >= needed, NIGHT_COLOR.green, NIGHT_COLOR.red);
        }
    }

    /** The materials flash, their light runs to the furnace and from there up to the product. */
    protected effectSteps(skin: ItemComposeSkin): [Group | undefined, string][][] {
        const used = SLOTS.slice(0, this.selectedItem?.need_num ?? 0);
        return [
            used.map(slot => [partN(skin, 'ani', slot), 'ui_hecheng3']),
            used.map(slot => [partN(skin, 'ani_lu_', slot), slot <= 2 ? 'ui_hecheng' : 'ui_hecheng1']),
            [[skin.ani_lu_0, 'ui_hecheng1']],
            [[skin.ani0, 'ui_hecheng2']],
        ];
    }

    protected onCompose(): void {
        const recipe = this.selectedItem;
        if (!recipe) return void ui.refuse(TEXT.cannotComposeNow);
        if (!MainCommon.CheckOpen(recipe.lev_req)) return void ui.refuse(TEXT.needsLevel, recipe.lev_req);
        if (this.composeNum) this.OnComposeFunc(recipe, this.composeNum);
        // With everything held, a worn piece is what is lacking.
        else if (recipe.checkCost(true) && MainCommon.requireItems(ITEM.money, recipe.money)) ui.refuse(TEXT.cannotComposeNow);
    }

    /** Returns whether the request has gone out. */
    protected OnComposeFunc(recipe: s_item_create_item, count: number): boolean {
        const pieces = materialsOf(recipe).flatMap(it => it.piece ?? []);
        if (pieces.includes(0)) return false;
        const send = () =>
            this.order(
                recipe,
                count,
                pieces.length
                    ? MsgML2.CreateItemFromUnstackableReq(recipe.id, pieces.length, pieces)
                    : MsgH5.CreateItemCreateReq(recipe.id, count),
            );
        if (!pieces.length || !VQComAttrMgr.Ins.IsOverEquiped(pieces.at(-1)!)) return send();
        askToPay(() => ui.text(TEXT.askComposeWithBetterEquipment), send);
        return false;
    }

    /** As many as possible of each tier up to the selected one, counting on the products that are still to come, and what that uses up. */
    private planTo(top: s_item_create_item) {
        const table = s_item_create.Ins,
            changes: ExtraComposeInfo[] = [],
            steps: [s_item_create_item, count: number][] = [],
            used: Record<string, number> = {};
        for (const recipe of recipesOf(table.GetArr(top.create_type, top.classfication))) {
            const count = top.CanRecured(recipe.id) && MainCommon.CheckOpen(recipe.lev_req) ? recipe.GetMaxComposeNum(changes) : 0;
            if (count < 1) continue;
            table.UpdExtraArr(recipe.id, count, changes);
            steps.push([recipe, count]);
        }
        for (const { mItemType, mItemNum } of changes) used[mItemType] = (used[mItemType] ?? 0) - mItemNum;
        return { steps, costs: Object.entries(used).filter(([, count]) => count > 0) };
    }

    private OnOneKeyCompose(): void {
        const top = this.selectedItem;
        if (!top?.bCanOneKey) return void ui.refuse(top ? TEXT.recipeLacksOneKey : TEXT.cannotComposeNow);
        // Items that drop while the question stands aren't used.
        const { steps, costs } = this.planTo(top);
        if (!steps.length) return void ui.refuse(TEXT.nothingToComposeAtOnce);
        const isHeld = () => costs.every(([type, count]) => MainCommon.CheckItemNumEx(Number(type), count)),
            named = costs.map(([type, count]) => stackName(Number(type), count)).join('、');
        askToPay(
            () => (isHeld() ? ui.text(TEXT.askOneKeyCompose, named) : ''),
            () => steps.forEach(([recipe, count]) => this.OnComposeFunc(recipe, count)),
        );
    }
}
