import { setTimeout } from '#engine';
import { many, Observer, rec, u8, type InBuffer } from '#core';
import {
    AMDynInfoMgr,
    ATTR,
    BATTLE_STEP,
    BattleFlyWndMgr,
    BattleMgr,
    BoxItemFlag,
    CARD_KIND,
    DATA_SET,
    DynFlag,
    EVT_AMULET_GAINED,
    EVT_EQUIP_WORN,
    EVT_PET_BAG_COUNT,
    EVT_RED_CHIPS,
    EVT_RELOGIN,
    EVT_WILD_PET_COUNT,
    FLAG,
    Flag,
    GAIN,
    GEqpAttr,
    IsAmuletItem,
    IsAutoUseItem,
    IsBeginnerPkg,
    IsGuildItem,
    IsPetSkillBookItem,
    IsRedChipItem,
    IsWildItem,
    ITEM,
    ITEM_ATTR,
    MsgCard2,
    PKG,
    s_equip,
    s_item_spllit,
    s_item_type,
    ui,
    VQAttrObserver,
    VQItemInfo,
    VQPKGObserver,
    WND,
    WndTurnMgr,
    BtlPosMgr,
    type InstanceRecord,
    type s_equip_item,
} from '#game';

/** Instances by uid. */
export type ItemsById = Record<number, VQItemInfo>;

/** Pushes of these ids carry the gain itself, not a new total. */
const PUSHED_AS_GAIN = [6, 108, 80000];
const QUALITY = { gold: 5, red: 6 };
const ANNOUNCE_DELAY = 2300;
/** The kind of battle position whose opening is announced. */
const ANNOUNCED_POSITION = 1;

/** The row of a piece for the role's ten positions; god equipment is none. */
export function roleEquipRow(type: number): s_equip_item | undefined {
    const row = s_equip.Ins.Query(type);
    return row?.equip_type === CARD_KIND.hero && !row.isGEquip && !row.isRebornGEqp ? row : undefined;
}

/** Role equipment of gold quality or better. */
export function IsGoldEquip(type: number): boolean {
    return (roleEquipRow(type)?.quantity ?? 0) >= QUALITY.gold;
}

export function IsRedEquip(type: number): boolean {
    return roleEquipRow(type)?.quantity === QUALITY.red;
}

/**
 * The part of `VQComAttrMgr` that mirrors the server: it applies the pushes, enters gains into the open gain group,
 * and fires `VQAttrObserver` (attribute or item type) and `VQPKGObserver` (package).
 */
export class AttrItemStore {
    /** See `DATA_SET`. */
    private readonly sets: [Record<number, any>, Record<number, any>, Record<number, ItemsById>] = [{}, {}, {}];
    /** Package, item type: the same dictionaries as in the set of items. */
    private packages: Record<number, Record<number, ItemsById>> = {};
    private readonly dicIdData = new Map<number, VQItemInfo>();

    /** How often the server has told that the player has less of something that he pays with. */
    takings = 0;
    totalPetPkgCellNum = 0;
    totalWildPkgNum = 0;
    /** The beginner package that was used up last. */
    hasGotBeginnerPkgType = 0;
    /** The last piece of red equipment that battles have won, until its tip has its turn. */
    private wonRed = 0;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => {
            for (const set of this.sets) for (const id in set) delete set[id];
            this.packages = {};
            this.dicIdData.clear();
            this.totalPetPkgCellNum = this.totalWildPkgNum = this.hasGotBeginnerPkgType = this.wonRed = 0;
        });
    }

    /** An attribute, or the instances of an item type by uid. @param set without it, wherever the id is found */
    Query<T = number>(id: number, none: T, set?: number): T {
        if (set !== undefined) return this.sets[set][id] ?? none;
        return this.sets.find(s => id in s)?.[id] ?? none;
    }

    /** Values of a set by id. Writing here fires no event. */
    QueryDataSet(set: number): Record<number, any> {
        return this.sets[set];
    }

    QueryItem(uid: number): VQItemInfo | null {
        return this.dicIdData.get(uid) ?? null;
    }

    GetItemTypeArr(type: number): VQItemInfo[] {
        return Object.values(this.sets[DATA_SET.items][type] ?? {});
    }

    /** The item types of which the player has any, ascending. */
    heldTypes(): number[] {
        return Object.keys(this.sets[DATA_SET.items])
            .map(Number)
            .filter(type => totalOf(this.GetItemTypeArr(type)));
    }

    /** The instances of a package, by item type and uid. */
    QueryPkgData(pkg: number): Record<number, ItemsById> {
        return this.packages[pkg] ?? {};
    }

    /** The same as one list, in the order of the types. */
    itemsIn(pkg: number): VQItemInfo[] {
        return Object.values(this.QueryPkgData(pkg)).flatMap(items => Object.values(items));
    }

    /** Files the items that came before their table. */
    OnLoginEnd(): void {
        this.packages = {};
        for (const type of Object.keys(this.sets[DATA_SET.items])) this.GetItemsSetWithPkg(Number(type));
        this.UpdEqpCellNum();
        this.UpdPetPkgCellNum();
    }

    Update(id: number, value: number, set: number): void {
        const group = AMDynInfoMgr.Ins,
            isHeldBack = id === ITEM.giftMoney && group.LockLuky,
            old = (isHeldBack ? group.realVal : null) ?? this.Query(id, 0, set);
        const gain = PUSHED_AS_GAIN.includes(id) ? value : value - old;
        // Experience also falls where it raises the level.
        if (gain < 0 && id !== ITEM.exp && s_item_type.Ins.Query(id)) this.takings++;
        group.addGain(id, gain);
        if (isHeldBack) group.realVal = value;
        else this.sets[set][id] = value;
        VQAttrObserver.dispatchEvent(id);
        // The old value goes first: the show measures from the first that it is given.
        if (id === ATTR.battlePower && DynFlag.IsLoginEnd) for (const power of [old, value]) BattleFlyWndMgr.Ins.cache(power, value, true);
        if (id === ATTR.openPositions && value > old) {
            const position = Math.floor(Math.log2(value - old));
            if (position && BtlPosMgr.Ins.getPosType(position) === ANNOUNCED_POSITION)
                WndTurnMgr.Ins.add(() => BtlPosMgr.Ins.getBtlFlag(position) && ui.openFor(WND.positionOpenedNotice, position));
        }
    }

    /** Creates or overwrites an instance; its whole count is a gain. @param attrs further attributes, set before its event is fired */
    AddItem(uid: number, type: number, count: number, time = 0, attrs: readonly { id: number; value: number }[] = []): VQItemInfo {
        const item = (this.GetItemsSetWithPkg(type)[uid] ??= new VQItemInfo(uid, type));
        this.dicIdData.set(uid, item);
        item.SetAttr(ITEM_ATTR.count, count);
        item.SetAttr(ITEM_ATTR.obtainedAt, time);
        for (const { id, value } of attrs) item.SetAttr(id, value);
        const gain = item.Num;
        if (AMDynInfoMgr.Ins.IsLock() && gain > 0) {
            if (IsRedEquip(type)) {
                if (BattleMgr.Ins.CheckBattleStep(BATTLE_STEP.result)) this.celebrateAfterBattle(uid);
                else this.celebrate(uid);
            }
            if (s_item_type.Ins.GetPkgType(type) === PKG.announced)
                setTimeout(() => DynFlag.IsLoginEnd && ui.openFor(WND.itemGained, type, gain), this, ANNOUNCE_DELAY);
        }
        this.onCountChanged(item, gain);
        this.announce(type, gain);
        return item;
    }

    private celebrate(uid: number): void {
        const type = this.QueryItem(uid)?.TypeID;
        if (type) ui.openFor(WND.redEquipmentTip, s_equip.Ins.Query(type)!, uid, true);
    }

    /** The tip would cover the battle's result, which closes by itself. */
    private celebrateAfterBattle(uid: number): void {
        if (!this.wonRed) {
            WndTurnMgr.Ins.add(() => {
                this.celebrate(this.wonRed);
                this.wonRed = 0;
            });
        }
        this.wonRed = uid;
    }

    UpdateItem(uid: number, attr: number, value: number): void {
        const item = this.QueryItem(uid);
        if (!item) return;
        const type = item.TypeID,
            change = attr === ITEM_ATTR.count ? value - item.Num : 0;
        if (change < 0) this.takings++;
        item.SetAttr(attr, value);
        if (attr === ITEM_ATTR.count) {
            if (AMDynInfoMgr.Ins.IsLock() && change > 0 && s_item_type.Ins.GetPkgType(type) === PKG.gmArtifacts) {
                ui.openFor(WND.itemGained, type, change);
            }
            this.onCountChanged(item, change);
        }
        this.announce(type, change);
    }

    /** A deletion never counts against the gains of a group. */
    DelItem(uid: number): void {
        const item = this.QueryItem(uid);
        if (!item) return;
        this.takings++;
        item.SetAttr(ITEM_ATTR.count, 0);
        delete this.sets[DATA_SET.items][item.TypeID][uid];
        this.dicIdData.delete(uid);
        this.onCountChanged(item, 0);
        this.announce(item.TypeID);
        if (IsPetSkillBookItem(item.TypeID)) VQPKGObserver.dispatchEvent(PKG.general);
    }

    /** Reads a uid and the attributes of that piece of god equipment. */
    UpdateGEquip(r: InBuffer): void {
        const item = this.QueryItem(r.popInt64()),
            attrs = many(u8, rec(GEqpAttr)).read(r);
        if (!item) return;
        for (const it of attrs) it.quality %= 10;
        item.SetAttr(ITEM_ATTR.godAttrs, attrs);
        this.announcePackage(item.TypeID);
    }

    ParseUnstackableItems(records: readonly InstanceRecord[]): void {
        for (const record of records) this.ParseUnstackableItems1(record);
    }

    /** Returns the item's type. */
    ParseUnstackableItems1({ uid, itemType, time, attrs }: InstanceRecord): number {
        return this.AddItem(uid, itemType, 1, time, attrs).TypeID;
    }

    /** Equipment came or went, or was put on or taken off. A burst makes one event. */
    UpdEqpCellNum(): void {
        Observer.dispatchEvent(EVT_EQUIP_WORN);
    }

    UpdPetPkgCellNum(): void {
        const pets = this.itemsIn(PKG.pets),
            total = totalOf(pets),
            wild = totalOf(pets.filter(item => IsWildItem(item.TypeID)));
        if (total !== this.totalPetPkgCellNum) Observer.dispatchEvent(EVT_PET_BAG_COUNT);
        if (wild !== this.totalWildPkgNum) Observer.dispatchEvent(EVT_WILD_PET_COUNT);
        this.totalPetPkgCellNum = total;
        this.totalWildPkgNum = wild;
    }

    /** The dictionary of a type's instances, entered in its package. */
    private GetItemsSetWithPkg(type: number): ItemsById {
        const items = (this.sets[DATA_SET.items][type] ??= {});
        (this.packages[s_item_type.Ins.GetPkgType(type)] ??= {})[type] = items;
        return items;
    }

    /** Everything that follows from a new count, but the two events of the store. */
    private onCountChanged(item: VQItemInfo, change: number): void {
        const type = item.TypeID,
            pkg = s_item_type.Ins.GetPkgType(type),
            group = AMDynInfoMgr.Ins;
        if (change) group.addGain(type, change);
        if (change > 0) {
            if (IsAmuletItem(type) && group.isCurrLockMethod(GAIN.newAmulets)) {
                ui.openFor(WND.amuletGained, item.ID);
                Observer.dispatchEvent(EVT_AMULET_GAINED);
            }
            if (IsAutoUseItem(type)) MsgCard2.CreateUSEITEM_REQ(type, change, 0).send();
            else if (pkg === PKG.boxes) BoxItemFlag.Ins.OnBoxAdded();
        }
        if (!item.Num && IsBeginnerPkg(type)) this.hasGotBeginnerPkgType = type;
        if (pkg === PKG.equipment) this.UpdEqpCellNum();
        if (pkg === PKG.pets) this.UpdPetPkgCellNum();
        if (IsRedChipItem(type)) Observer.dispatchEvent(EVT_RED_CHIPS);
        if (IsGoldEquip(type)) Flag.NotifyUpdate(FLAG.equipCopy);
        if (IsGuildItem(type)) Flag.NotifyUpdate(FLAG.guild);
        if (s_item_spllit.Ins.GetGiftId(type)) Flag.NotifyUpdate(FLAG.skinSplit);
    }

    private announce(type: number, change?: number): void {
        VQAttrObserver.dispatchEvent(type, change);
        this.announcePackage(type);
    }

    private announcePackage(type: number): void {
        const row = s_item_type.Ins.Query(type);
        if (row && DynFlag.IsLoginEnd) VQPKGObserver.dispatchEvent(row.package_type);
    }
}

/** The sum of the counts of some instances. */
export function totalOf(items: readonly VQItemInfo[]): number {
    return items.reduce((sum, item) => sum + item.Num, 0);
}
