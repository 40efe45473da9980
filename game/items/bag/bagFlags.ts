import { Ins, Observer } from '#core';
import {
    ATTR,
    COMPOSE_TAB,
    DynFlag,
    EVT_CARD_GAINED,
    EVT_ITEMS,
    EVT_RELOGIN,
    FLAG,
    FlagBase,
    ITEM,
    MainCommon,
    PKG,
    s_card,
    s_holy_beast_lottery_type,
    s_item_create,
    s_item_create_item,
    s_item_use_cost,
    s_sys_open_limit,
    SYSTEM,
    VQComAttrMgr,
    type FlagTriggers,
} from '#game';

/** The keys of `SkinSplitFlag`. */
export const SPLIT_DOT = { looks: 1, chips: 2 } as const;
const COMPOSE_TYPES = [9, COMPOSE_TAB.soulItems, 11];

/** A box has come since the box tab was seen. */
export class BoxItemFlag extends FlagBase {
    static get Ins(): BoxItemFlag {
        return Ins(BoxItemFlag);
    }

    override flagID = FLAG.boxItem;

    private hasNewBox = false;

    constructor() {
        super();
        Observer.addEventListener(EVT_RELOGIN, () => (this.hasNewBox = false));
    }

    protected override triggers(): FlagTriggers {
        return { packages: [PKG.boxes] };
    }

    override UpdateOp(): void {
        this.Set(this.hasNewBox && VQComAttrMgr.Ins.itemsIn(PKG.boxes).some(box => box.IsEffect()));
    }

    /** The boxes that the login brings are not new. */
    OnBoxAdded(): void {
        this.hasNewBox ||= DynFlag.IsLoginEnd;
        this.Notify();
    }

    OnBoxChecked(): void {
        this.hasNewBox = false;
        this.Notify();
    }
}

/** Whether an item can be used straight away, with what that takes. */
export function isUsableNow(type: number, holds: (type: number, count: number) => boolean = MainCommon.CheckItemNumEx): boolean {
    const use = s_item_use_cost.Ins.Query(type);
    if (use) return use.meetLevelCondition && (use.isFree || holds(use.costItemType, use.costItemNumber));
    return s_card.Ins.canUseActCard(type) || !!s_holy_beast_lottery_type.Ins.QueryByItem(type)?.hasEnoughItem;
}

/** A tab of the bag holds something that can be used now. */
abstract class UsableItemFlag extends FlagBase {
    protected abstract readonly pkg: number;

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level], packages: [this.pkg], events: [EVT_CARD_GAINED] };
    }

    override UpdateOp(): void {
        const holds = (type: number, count: number) => this.holds(type, count);
        this.Set(VQComAttrMgr.Ins.itemsIn(this.pkg).some(item => item.IsEffect() && isUsableNow(item.TypeID, holds)));
    }
}

export class BagPackageItemFlag extends UsableItemFlag {
    static get Ins(): BagPackageItemFlag {
        return Ins(BagPackageItemFlag);
    }

    override flagID = FLAG.bagPackageItem;
    protected readonly pkg = PKG.giftPackages;
}

export class BagCommonItemFlag extends UsableItemFlag {
    static get Ins(): BagCommonItemFlag {
        return Ins(BagCommonItemFlag);
    }

    override flagID = FLAG.bagCommonItem;
    protected readonly pkg = PKG.general;
}

/** By `SPLIT_DOT`: something is left over that can be split. */
export class SkinSplitFlag extends FlagBase {
    static get Ins(): SkinSplitFlag {
        return Ins(SkinSplitFlag);
    }

    override flagID = FLAG.skinSplit;

    protected override triggers(): FlagTriggers {
        return { packages: [PKG.chips], events: [EVT_CARD_GAINED] };
    }

    override UpdateOp(): void {
        this.Set(VQComAttrMgr.Ins.GetSmeltSkin().length > 0, SPLIT_DOT.looks);
        this.Set(VQComAttrMgr.Ins.GetGMChip().length > 0, SPLIT_DOT.chips);
    }
}

/** By recipe, and by type of recipes: it can be composed. */
export class ComposeFlag extends FlagBase {
    static get Ins(): ComposeFlag {
        return Ins(ComposeFlag);
    }

    override flagID = FLAG.compose;

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level, ITEM.money], events: [EVT_ITEMS] };
    }

    override UpdateOp(): void {
        this.Reset();
        for (const type of COMPOSE_TYPES) {
            if (type === COMPOSE_TAB.soulItems && !s_sys_open_limit.Ins.checkOpen(SYSTEM.artifactCompose)) continue;
            for (const row of s_item_create.Ins.QueryByType(type) ?? []) {
                const recipe = new s_item_create_item(row);
                if (recipe.max_compose_num > 0) for (const key of [recipe.id, type]) this.Set(true, key);
            }
        }
    }
}
