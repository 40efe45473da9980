import { Ins } from '#core';
import {
    ATTR,
    ENABLE_JEWEL,
    EquipMgr,
    EVT_EQUIP_POSITIONS,
    EVT_ITEM_CREATED,
    EVT_JEWELS,
    FLAG,
    FlagBase,
    GetSealCost,
    idsBetween,
    ITEM,
    JEWEL_RECIPES,
    JEWEL_SLOTS,
    jewelKind,
    MainCommon,
    NEW_JEWEL_PKG_NUM,
    NewJewelMgr,
    s_item_create,
    s_sys_open_limit,
    SYSTEM,
    VQComAttrMgr,
    type FlagTriggers,
} from '#game';

const LAST_JEWEL = 11399;

const jewelsAreOpen = () => !!ENABLE_JEWEL && s_sys_open_limit.Ins.checkOpen(SYSTEM.jewels);
const jewelSources = () => [ATTR.level, ...idsBetween(ITEM.firstJewel, LAST_JEWEL).filter(jewelKind)];

/** By classification: a jewel can be composed. */
export class NewJewelComposeFlag extends FlagBase {
    static get Ins(): NewJewelComposeFlag {
        return Ins(NewJewelComposeFlag);
    }

    override flagID = FLAG.newJewelCompose;

    protected override triggers(): FlagTriggers {
        return { attrs: [ITEM.money, ...jewelSources()], events: [EVT_ITEM_CREATED] };
    }

    override UpdateOp(): void {
        this.Reset();
        if (!jewelsAreOpen()) return;
        // A jewel is made of the one below it, so only the recipes above those in the bag are tried.
        for (const { TypeID } of NewJewelMgr.Ins.inBag()) {
            const recipe = s_item_create.Ins.Query(NewJewelMgr.Ins.getNextId(TypeID));
            if (recipe?.create_type === JEWEL_RECIPES && MainCommon.CheckTeamLev(recipe.lev_req) && recipe.max_compose_num > 0)
                this.Set(true, recipe.classfication_type);
        }
    }
}

/** By position and slot: the bag holds a better jewel. */
export class NewJewelEqpFlag extends FlagBase {
    static get Ins(): NewJewelEqpFlag {
        return Ins(NewJewelEqpFlag);
    }

    override flagID = FLAG.newJewelEqp;

    protected override triggers(): FlagTriggers {
        return { attrs: jewelSources(), events: [EVT_JEWELS, EVT_EQUIP_POSITIONS] };
    }

    override UpdateOp(): void {
        this.Reset();
        if (!jewelsAreOpen()) return;
        const jewels = NewJewelMgr.Ins,
            held = jewels.inBag();
        for (const pos of EquipMgr.Ins.filledPositions)
            for (const slot of JEWEL_SLOTS) if (held.some(it => jewels.canEqp(pos, slot, it.TypeID))) this.Set(true, pos, slot);
    }
}

/** By position and slot: its jewel can be raised. */
export class NewJewelLevFlag extends FlagBase {
    static get Ins(): NewJewelLevFlag {
        return Ins(NewJewelLevFlag);
    }

    override flagID = FLAG.newJewelLev;

    protected override triggers(): FlagTriggers {
        return { attrs: [ITEM.money, ...jewelSources()], events: [EVT_JEWELS, EVT_EQUIP_POSITIONS] };
    }

    override UpdateOp(): void {
        this.Reset();
        if (!jewelsAreOpen()) return;
        const jewels = NewJewelMgr.Ins;
        for (const pos of EquipMgr.Ins.filledPositions)
            for (const slot of JEWEL_SLOTS) {
                const jewel = jewels.getUserJewelInfo(pos).getJewel(slot),
                    next = jewel && jewels.canLevUp(pos, slot) && s_item_create.Ins.Query(jewels.getNextId(jewel));
                if (next) this.Set(MainCommon.CheckItemNumEx(ITEM.money, next.money), pos, slot);
            }
    }
}

const jewelPackages = () => idsBetween(ITEM.firstJewelPackage, ITEM.firstJewelPackage + NEW_JEWEL_PKG_NUM - 1);

/** The seal draws that can be made. It has no keys: read its properties when it notifies. */
export class VQSealAwardFlag extends FlagBase {
    static get Ins(): VQSealAwardFlag {
        return Ins(VQSealAwardFlag);
    }

    override flagID = FLAG.vqSealAward;

    protected override triggers(): FlagTriggers {
        return { attrs: [ITEM.sealStone, ATTR.freeSealDraws, ATTR.level, ...jewelPackages()] };
    }

    get FreeFlag(): boolean {
        return jewelsAreOpen() && VQComAttrMgr.Ins.Query<number>(ATTR.freeSealDraws, 0) > 0;
    }

    get OneFlag(): boolean {
        return this.FreeFlag || this.canPay(1);
    }

    get TenFlag(): boolean {
        return this.canPay(10);
    }

    get FiftyFlag(): boolean {
        return this.canPay(50);
    }

    /** A player who can make several draws can make one. */
    get AllFlag(): boolean {
        return this.OneFlag;
    }

    get CanUseFlag(): boolean {
        return jewelsAreOpen() && jewelPackages().some(type => VQComAttrMgr.Ins.HasItem(type));
    }

    private canPay(draws: number): boolean {
        return jewelsAreOpen() && MainCommon.CheckItemNumEx(ITEM.sealStone, GetSealCost(draws));
    }
}
