import { Ins, MsgRecord, Observer, i32, u32, u8 } from '#core';
import {
    ActiveSysMgr,
    BackdoorMgr,
    CARD_KIND,
    EQUIP_MAX_NUM,
    EQUIP_POSITIONS,
    EquipPosEnhanceMgr,
    EVT_EQUIP_CHANGED,
    EVT_EQUIP_POSITIONS,
    EVT_EQUIP_STAR_UP,
    EVT_EQUIP_STARS,
    EVT_EQUIP_TIP_DONE,
    EVT_GOD_EQUIP_STAR_UP,
    EVT_RELOGIN,
    godMasterLevel,
    ITEM_ATTR,
    MASTER,
    MAX_GEQP_ATTR_STAR,
    NewJewelMgr,
    PKG,
    s_active_equip,
    s_equip,
    s_equip_suit,
    VQCardInfoMgr,
    VQComAttrMgr,
    type GEqpAttr,
    type s_equip_item,
    type s_equip_suit_item,
    type VQItemInfo,
    LIVENESS,
    ui,
} from '#game';
import { TEXT } from '#texts';

const STAR_KIND = { normal: 1, god: 2 };
const GOD_MASTER_QUALITY = 5;
const RED_QUALITY = 6;

/** What is worn on one position. The piece itself stays in the item store. */
export class RoleEquipPosInfo {
    itemID = 0;

    get eqpID(): number {
        return this.itemID;
    }
    get eqpDInfo(): VQItemInfo | null {
        return VQComAttrMgr.Ins.QueryItem(this.itemID);
    }
    get TypeID(): number {
        return this.eqpDInfo?.TypeID ?? 0;
    }
    get eqpSInfo(): s_equip_item | undefined {
        return s_equip.Ins.Query(this.TypeID);
    }

    isEquiped(item: VQItemInfo): boolean {
        return item.ID === this.itemID;
    }
}

export class EquipPosStarInfo extends MsgRecord({ pos: u8, failTimes: u8, star: u32, rank: u32 }) {
    equiptype = STAR_KIND.normal;
}

export class EquipStarResult extends MsgRecord({ result: u8, kind: u8, pos: u8, star: i32, rank: i32, failTimes: u8 }) {}

const byPosition = <T>(make: (pos: number) => T): Record<number, T> => Object.fromEntries(EQUIP_POSITIONS.map(pos => [pos, make(pos)]));
const noStars = (equiptype: number) => byPosition(pos => Object.assign(new EquipPosStarInfo(), { pos, equiptype }));

/** The role's equipment positions: what is worn, their stars, and the masters that they reach. */
export class EquipMgr {
    static get Ins(): EquipMgr {
        return Ins(EquipMgr);
    }

    readonly EQUIP_POS_NUM = EQUIP_MAX_NUM;
    posEqpNomalStar = noStars(STAR_KIND.normal);
    posEqpGodStar = noStars(STAR_KIND.god);
    private readonly worn = byPosition(() => new RoleEquipPosInfo());

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.OnClearCache, this);
    }

    OnClearCache(): void {
        for (const pos of EQUIP_POSITIONS) this.worn[pos].itemID = 0;
        this.posEqpNomalStar = noStars(STAR_KIND.normal);
        this.posEqpGodStar = noStars(STAR_KIND.god);
    }

    OnLoginEnd(): void {
        VQComAttrMgr.Ins.UpdEqpCellNum();
    }

    // What is worn

    /** @param uids in the order of the positions, 0 for an empty one */
    setWorn(uids: readonly number[]): void {
        for (const pos of EQUIP_POSITIONS) this.worn[pos].itemID = uids[pos - 1] ?? 0;
        VQComAttrMgr.Ins.UpdEqpCellNum();
        Observer.dispatchEvent(EVT_EQUIP_POSITIONS);
        Observer.dispatchEvent(EVT_EQUIP_CHANGED);
        Observer.dispatchEvent(EVT_EQUIP_TIP_DONE);
    }

    GetPosInfoByIndex(pos: number): RoleEquipPosInfo | undefined {
        return this.worn[pos];
    }

    GetPosLevInfo(): Record<number, RoleEquipPosInfo> {
        return this.worn;
    }

    /** The positions that hold a piece: only these can be enhanced or take jewels. */
    get filledPositions(): number[] {
        return EQUIP_POSITIONS.filter(pos => this.worn[pos].TypeID);
    }

    sortByQua(this: void, a: RoleEquipPosInfo, b: RoleEquipPosInfo): number {
        return (a.eqpSInfo?.quality ?? 0) - (b.eqpSInfo?.quality ?? 0);
    }

    sortByEquStar(this: void, a: RoleEquipPosInfo, b: RoleEquipPosInfo): number {
        return (a.eqpSInfo?.equ_star ?? 0) - (b.eqpSInfo?.equ_star ?? 0);
    }

    /** The star of the weakest piece that is worn; 0 when none is. */
    GetEquipMininumStar(): number {
        const stars = EQUIP_POSITIONS.flatMap(pos => this.worn[pos].eqpSInfo?.equ_star ?? []);
        return stars.length ? Math.min(...stars) : 0;
    }

    /** The piece on the next filled position in a direction (1 or -1), going round; at last that of the position itself. */
    nextWorn(from: number, direction: number, accepts: (pos: number) => boolean = () => true): RoleEquipPosInfo | undefined {
        const round = EQUIP_POSITIONS.map(steps => ((from - 1 + steps * direction + EQUIP_MAX_NUM) % EQUIP_MAX_NUM) + 1);
        return this.worn[round.find(pos => this.worn[pos].TypeID && accepts(pos)) ?? 0];
    }

    // Stars

    UpdatePosStarInfo(records: readonly EquipPosStarInfo[]): void {
        for (const record of records) this.setStar('UpdatePosStarInfo', record);
        Observer.dispatchEvent(EVT_EQUIP_STARS);
    }

    OnStarEnRet({ result, kind, pos, star, rank, failTimes }: EquipStarResult): void {
        if (result !== 1 && kind === 1) ui.refuse(TEXT.equipmentStarUpFailed);
        this.setStar('OnStarEnRet', EquipPosStarInfo.of({ pos, failTimes, star, rank }));
        Observer.dispatchEvent(kind ? EVT_GOD_EQUIP_STAR_UP : EVT_EQUIP_STAR_UP, result === 1 ? pos : -1);
    }

    GetEqpStarByPos(pos: number): EquipPosStarInfo | undefined {
        return this.posEqpNomalStar[pos];
    }

    GetAllEqpStarInfo(): Record<number, EquipPosStarInfo> {
        return this.posEqpNomalStar;
    }

    // Masters

    /** The level and quality that the masters of a type are measured against. */
    getMasterStatus(type: number): { qua: number; lev: number } {
        const lev = this.GetMasterMinLev(type);
        if (type === MASTER.equipment) return { lev, qua: Object.values(this.worn).sort(this.sortByQua)[0].eqpSInfo?.quality ?? 0 };
        return { lev, qua: type === MASTER.godEquipment ? GOD_MASTER_QUALITY : 0 };
    }

    GetMasterMinLev(type: number): number {
        if (type === MASTER.godMercenaries)
            return godMasterLevel(VQCardInfoMgr.Ins.GetDicByCType(CARD_KIND.godMercenary).map(card => card.rank));
        return Math.min(...EQUIP_POSITIONS.map(pos => this.masterValue(type, pos)));
    }

    /** How many positions fit a master. */
    MasterPosNum(type: number, master: s_equip_suit_item): number {
        if (type !== MASTER.stars && type !== MASTER.equipment) return 0;
        return EQUIP_POSITIONS.filter(pos =>
            s_equip_suit.Ins.IsFitMaster(master, this.masterValue(type, pos), this.worn[pos].eqpSInfo?.quality ?? 0),
        ).length;
    }

    CurMaster(type: number): s_equip_suit_item | undefined {
        const { lev, qua } = this.getMasterStatus(type);
        return s_equip_suit.Ins.MasterCur(type, lev, qua);
    }

    /** The master in force and the next one, the progress as a text, and the power that the next adds. */
    MasterInfo(type: number): ReturnType<s_equip_suit['MasterArr']> {
        return s_equip_suit.Ins.MasterArr(this.CurMaster(type), type);
    }

    CheckMaster(type: number, lev: number, qua: number): boolean {
        const status = this.getMasterStatus(type);
        return status.lev >= lev && status.qua >= qua;
    }

    /** The way to a master: for the equipment's in pieces that have its star, for the others in levels. */
    getMasterNextValue(type: number, next: s_equip_suit_item): number {
        if (type !== MASTER.equipment) return this.GetMasterMinLev(type);
        return EQUIP_POSITIONS.filter(pos => this.masterValue(type, pos) >= next.mLev).length;
    }

    getMasterNextMaxValue(type: number, next: s_equip_suit_item): number {
        return type === MASTER.equipment ? EQUIP_MAX_NUM : next.mLev;
    }

    // God equipment: a worn piece has a wearer

    GetGEqpByPos(pos: number, secondKind = false): { sInfo: s_equip_item; dInfo: VQItemInfo } | undefined {
        const dInfo = wornGodEquipment(secondKind).find(item => s_equip.Ins.QueryPos(item.TypeID) === pos),
            sInfo = dInfo && s_equip.Ins.Query(dInfo.TypeID);
        return sInfo && { sInfo, dInfo };
    }

    IsGEqpOn(uid: number, secondKind = false): boolean {
        return wornGodEquipment(secondKind).some(item => item.ID === uid);
    }

    /** The effect of a piece's red attribute; 0 without one. */
    GetGattrRedEff(attrs: readonly GEqpAttr[]): number {
        return attrs.find(it => it.quality >= RED_QUALITY)?.eType ?? 0;
    }

    /** The worn piece has that red effect at its last star, so that another with it is of no use. */
    IsGeqpAttrMax(pos: number, redEffect: number, secondKind = false): boolean {
        return !!this.GetGEqpByPos(pos, secondKind)?.dInfo.godAttrs.some(it => it.eType === redEffect && it.star >= MAX_GEQP_ATTR_STAR);
    }

    GetGEqpPower(secondKind = false): number {
        let power = 0;
        for (const worn of EQUIP_POSITIONS.flatMap(pos => this.GetGEqpByPos(pos, secondKind) ?? []))
            power += worn.sInfo.power + worn.dInfo.GEqpPower;
        if (secondKind || !ActiveSysMgr.Ins.GetEquip(LIVENESS.godEquipment)) return power;
        return power + (s_active_equip.Ins.GetCurItem(LIVENESS.godEquipment)?.battlePower ?? 0);
    }

    private masterValue(type: number, pos: number): number {
        if (type === MASTER.stars) return this.posEqpNomalStar[pos].star;
        if (type === MASTER.equipment) return this.worn[pos].eqpSInfo?.equ_star ?? 0;
        if (type === MASTER.enhancement) return EquipPosEnhanceMgr.Ins.GetEquiPosEnhanceLev(pos);
        if (type === MASTER.jewels) return NewJewelMgr.Ins.getUserJewelInfo(pos).totalLevel;
        return type === MASTER.godEquipment ? (this.GetGEqpByPos(pos)?.sInfo.equ_star ?? 0) : 0;
    }

    private setStar(source: string, record: EquipPosStarInfo): void {
        this.posEqpNomalStar[record.pos] = record;
        BackdoorMgr.Ins.addLog(`${source} pos: ${record.pos}, star: ${record.star}, rank: ${record.rank}`);
    }
}

function wornGodEquipment(secondKind: boolean): VQItemInfo[] {
    return VQComAttrMgr.Ins.itemsIn(secondKind ? PKG.secondGodEquipment : PKG.godEquipment).filter(item => item.GetAttr(ITEM_ATTR.wearer));
}
