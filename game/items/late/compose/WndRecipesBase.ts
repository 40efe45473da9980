import { player, setTimeout, type DisplayObjectContainer, type Group, type TouchEvent } from '#engine';
import { EFFECT_POS, Observer, TapMeaning, UIEffect, type Message } from '#core';
import {
    BaseItemRenderer,
    CountStepper,
    EVT_ITEM_CREATED,
    EVT_ITEM_NOT_CREATED,
    EVT_ITEMS,
    FLAG,
    ITEM,
    MainCommon,
    s_item_create,
    ui,
    VQAttrObserver,
    WND,
    WndBase,
    type s_item_create_item,
} from '#game';
import type { RecipesSkin, RecipesTblSkin } from '#types';
import { TEXT } from '#texts';

const EFFECT_STEP_MS = 350;
const PRODUCT_SHOWN_AFTER_MS = 2000;

export interface RecipeGroup {
    /** The group's heading. */
    lev: string;
    info: s_item_create_item[];
    isOpen: boolean;
}

/** A line of the list: the heading of a group, or one of its recipes. */
interface RecipeLine {
    page: WndRecipesBase<RecipesPage>;
    group: RecipeGroup;
    recipe?: s_item_create_item;
}

interface RecipesPage {
    recipes: RecipesSkin;
}

/** A forge, and below it the recipes in groups of which one at most is unfolded. */
export abstract class WndRecipesBase<S extends RecipesPage> extends WndBase<S> {
    protected selectedItem?: s_item_create_item;
    /** The recipe of the last opening: it shows while nothing is listed. */
    private lastSelected?: s_item_create_item;
    /** Only what can be made now is listed. */
    protected isFilter = false;
    protected sourceArr: RecipeGroup[] = [];
    /** What the last tap has ordered. The answers come in this order, without saying what was made. */
    private ordered: [product: number, count: number][] = [];
    private orderedBy = 0;
    private readonly stepper: CountStepper = new CountStepper({
        most: () => this.most(),
        onChange: () => ui.SetText(this.curSkin?.recipes.num, this.composeNum),
        toasts: {
            belowLeast: TEXT.composeAtLeastOne,
            aboveMost: TEXT.cannotComposeMore,
            alreadyMost: TEXT.cannotComposeMore,
            mostIsNone: TEXT.cannotComposeNow,
        },
    });

    /** The groups to list, empty ones too. */
    protected abstract groups(): RecipeGroup[];
    /** How often the selected recipe can be made. */
    protected abstract most(): number;
    protected abstract showForge(skin: S): void;
    protected abstract onCompose(): void;
    /** The effects of a composition, step by step. */
    protected abstract effectSteps(skin: S): [part: Group | undefined, effect: string][][];

    protected get composeNum(): number {
        return Math.min(this.stepper.count, this.most());
    }

    /** Whether a heading, or a recipe, has its red dot. */
    isFlagged(_recipe?: s_item_create_item): boolean {
        return false;
    }

    GetSelectItem(): s_item_create_item | undefined {
        return this.selectedItem;
    }

    UpdateSelected(recipe: s_item_create_item | undefined): void {
        this.selectedItem = recipe;
        this.Refresh();
        this.UpdateItemSel();
    }

    toggle(group: RecipeGroup): void {
        group.isOpen = !group.isOpen;
        this.RefreshListState(this.sourceArr.indexOf(group));
    }

    /** Folds every group but one. */
    RefreshListState(index: number): void {
        this.sourceArr.forEach((group, i) => (group.isOpen &&= i === index));
        this.Refresh();
    }

    Refresh(): void {
        const lines = this.sourceArr.flatMap((group): RecipeLine[] => [
            { page: this, group },
            ...(group.isOpen ? group.info : []).map(recipe => ({ page: this, group, recipe })),
        ]);
        ui.SetListData(this.curSkin?.recipes.list, lines);
        ui.ShowCtrl(this.curSkin?.recipes.empty, !lines.length);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const parts = this.curSkin?.recipes;
        if (!parts) return;
        ui.InitList(parts.list, [], ComposeItemTbl);
        this.stepper.attach({ sub1: parts.sub, add1: parts.add, add_max: parts.add_max });
        ui.AddClickCTEvt(parts.compose, this.onCompose, this);
        this.AddEvtObj(parts.display, () => {
            this.isFilter = !this.isFilter;
            this.AddList();
        });
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_ITEM_CREATED, this.onComposeSuc);
        this.listen(Observer, EVT_ITEM_NOT_CREATED, () => this.ordered.shift());
        this.listenFlag(FLAG.compose, this.Refresh);
        this.listen(Observer, EVT_ITEMS, this.followHoldings);
        this.listen(VQAttrObserver, ITEM.money, this.followHoldings);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetSelected(this.curSkin?.recipes.display, this.isFilter);
        this.AddList();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.sourceArr = [];
        this.lastSelected = this.selectedItem;
        this.selectedItem = undefined;
    }

    /** Lists anew. What was unfolded and selected stays so while it is listed; an empty list leaves the forge as it is. */
    protected AddList(): void {
        this.listGroups();
        const listed = this.sourceArr.flatMap(group => group.info);
        this.UpdateSelected(
            listed.find(it => it.id === this.selectedItem?.id) ?? this.defaultRecipe() ?? this.selectedItem ?? this.lastSelected,
        );
    }

    private listGroups(): void {
        const before = this.sourceArr;
        this.sourceArr = this.groups().filter(group => group.info.length);
        for (const group of this.sourceArr) group.isOpen = before.find(it => it.lev === group.lev)?.isOpen ?? group.isOpen;
    }

    protected defaultRecipe(): s_item_create_item | undefined {
        return this.sourceArr[0]?.info[0];
    }

    protected UpdateItemSel(): void {
        this.stepper.set(1);
        this.redraw();
    }

    /** The chosen recipe and count stay: drops and money come in all the while. */
    private followHoldings(): void {
        if (this.isFilter) {
            this.listGroups();
            this.Refresh();
        }
        this.redraw();
    }

    private redraw(): void {
        ui.SetText(this.curSkin?.recipes.num, this.composeNum);
        this.stepper.showSteps();
        if (this.curSkin) this.showForge(this.curSkin);
    }

    protected showTipsOn(...cells: (DisplayObjectContainer | undefined)[]): void {
        for (const cell of cells) this.AddEvtObj(cell, (e: TouchEvent) => MainCommon.ShowItemTip(e));
    }

    /** Returns whether the request has gone out. */
    protected order(recipe: s_item_create_item, count: number, request: Message): boolean {
        if (!request.send()) return false;
        if (this.orderedBy !== player.touch.tap) this.ordered = [];
        this.orderedBy = player.touch.tap;
        this.ordered.push([recipe.id, count]);
        return true;
    }

    protected announce(product: number, count: number): void {
        setTimeout(() => ui.openFor(WND.itemGained, product, count), this, PRODUCT_SHOWN_AFTER_MS);
    }

    private onComposeSuc(): void {
        const steps = this.curSkin ? this.effectSteps(this.curSkin) : [];
        steps.forEach((step, i) => {
            const play = () => step.forEach(([part, effect]) => UIEffect.AddEffectFront(part, effect, EFFECT_POS.center, 1));
            setTimeout(play, this, i * EFFECT_STEP_MS);
        });
        const made = this.ordered.shift(),
            { selectedItem } = this;
        if (made) this.announce(...made);
        this.AddList();
        // The recipe can't be made again: a player who taps on doesn't mean the next one.
        if (this.selectedItem?.id !== selectedItem?.id) TapMeaning.Ins.changeMeaning();
    }
}

/** The recipes of a table's rows, as objects that may be kept. */
export function recipesOf(rows: readonly (readonly any[])[] = []): s_item_create_item[] {
    return rows.flatMap(([id]) => s_item_create.Ins.Query(id) ?? []);
}

class ComposeItemTbl extends BaseItemRenderer<RecipesTblSkin, RecipeLine> {
    static skin = 'Recipes_tblSkin';

    override OnCreateTbl(): void {
        this.AddEvt('title', () => this.data.page.toggle(this.data.group));
        this.AddEvt('bg', () => this.data.page.UpdateSelected(this.data.recipe));
        this.AddEvt('item_add', (e: TouchEvent) => MainCommon.ShowItemTip(e));
    }

    override OnDataChg(): void {
        const { parts } = this,
            { page, group, recipe } = this.data;
        ui.ShowCtrl(parts.title, !recipe);
        ui.ShowCtrl(parts.row, !!recipe);
        ui.ShowCtrl(parts.flag, page.isFlagged(recipe));
        if (!recipe) {
            ui.SetText(parts.lev, group.lev);
            MainCommon.SetItemImage(parts.sign, group.info[0].id);
            ui.SetImg(parts.open, group.isOpen ? 'arrow_up_png' : 'arrow_down_png');
            return;
        }
        ui.SetImg(parts.bg, recipe.id === page.GetSelectItem()?.id ? 'row_on_png' : 'row_png');
        MainCommon.SetItemById(parts.item_add, recipe.id);
        MainCommon.SetItemNameFull(parts.goods_name, recipe.id);
        ui.SetText(parts.needs, recipe.need_desc);
    }
}
