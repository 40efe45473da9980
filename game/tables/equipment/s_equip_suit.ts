import { Ins } from '#core';
import {
    _SD,
    attrColumns,
    attrsPower,
    AUTO_ACTIVE_EQUIP_ENHANCE_SUIT,
    cellsFrom,
    EquipEnhanceSuitMgr,
    EquipMgr,
    GetEffectVal,
    RowOf,
    s_effect,
    sumAttrs,
    TableOf,
    type AttrObj,
    type Row,
} from '#game';

/** An enhancement master: what all equipment positions give together when they reach a level and a quality. */
export class s_equip_suit_item extends RowOf({
    id: 0,
    mType: 0,
    mLev: 0,
    mQua: 0,
    ...attrColumns(4),
    title: _SD(12, ''),
    desc: _SD(13, ''),
}) {
    static readonly ATTR_BEG = this.prototype.places.attr_type1;
    static readonly ATTR_END = this.prototype.places.attr_val4;
    static readonly ATTR_SHOW_COL = 1;

    get buffDesc(): string {
        return this.pairs()
            .filter(([type]) => s_effect.Ins.QueryDesc(type))
            .map(
                ([type, value], i) =>
                    `${i && i % s_equip_suit_item.ATTR_SHOW_COL === 0 ? '\n' : ''}${s_effect.Ins.QueryDesc(type)}+${GetEffectVal(type, value)}  `,
            )
            .join('');
    }

    get battlePower(): number {
        return attrsPower(this.pairs());
    }

    get bpObj(): AttrObj {
        return sumAttrs(this.pairs());
    }

    get rdata(): Row {
        return this.data;
    }

    /** An attribute of value 0 is listed too. */
    private pairs(): [type: number, value: number][] {
        const values = cellsFrom(this, 'attr_val1', 4, 2);
        return cellsFrom(this, 'attr_type1', 4, 2).flatMap((type, i) => (type ? [[type, values[i] ?? 0]] : []));
    }
}

/** The ladders of enhancement masters, one for each master type, from the lowest up. */
export class s_equip_suit extends TableOf(s_equip_suit_item) {
    static get Ins(): s_equip_suit {
        return Ins(s_equip_suit);
    }

    private readonly masterArr = this.rowsBy('mType');

    QueryById(id: number): s_equip_suit_item | undefined {
        return this.at(id);
    }

    /** The current and the next master, how many positions fit the next, and the power it adds. */
    MasterArr(current: s_equip_suit_item | undefined, type: number): { arr: (s_equip_suit_item | undefined)[]; pro: string; abp: number } {
        const all = EquipMgr.Ins.EQUIP_POS_NUM,
            next = this.NextOf(current, type);
        const fit = next ? EquipMgr.Ins.MasterPosNum(type, next) : current ? all : 0;
        return {
            arr: current || next ? [current, next] : [current],
            pro: `(${fit}/${all})`,
            abp: next ? next.battlePower - (current?.battlePower ?? 0) : 0,
        };
    }

    /** The master after one; after none, the first. */
    NextOf(current: s_equip_suit_item | undefined, type: number): s_equip_suit_item | undefined {
        return this.QueryById(current ? this.nextId(current.id, type) : (this.ladder(type)[0]?.[0] ?? 0));
    }

    /** The highest master that a level and a quality reach and that the player has activated. */
    MasterCur(type: number, lev: number, qua = 0): s_equip_suit_item | undefined {
        const ladder = this.ladder(type);
        if (!this.IsFitMaster(this.look(ladder[0]), lev, qua)) return undefined;
        const active = EquipEnhanceSuitMgr.Ins.getInfo(type);
        const row = ladder.findLast(it => {
            const master = this.look(it);
            return (
                this.IsFitMaster(master, lev, qua) &&
                (!!AUTO_ACTIVE_EQUIP_ENHANCE_SUIT || (!!active && this.IsFitMaster(master, active.lev, active.quality)))
            );
        });
        return this.fresh(row);
    }

    IsFitMaster(master: s_equip_suit_item | undefined, lev: number, qua = 0): boolean {
        return !!master && master.mLev <= lev && master.mQua <= qua;
    }

    /** A master's step on its ladder, from 1; 0 for none. */
    GetMasterLev(master: s_equip_suit_item | undefined): number {
        return master ? this.ladder(master.mType).indexOf(master.rdata) + 1 : 0;
    }

    GetMaxMasterLev(type: number): number {
        return this.ladder(type).length;
    }

    /** The level that the player aims at. */
    NextMasterLev(type: number): number {
        const current = EquipMgr.Ins.CurMaster(type),
            ladder = this.ladder(type);
        if (!current) return this.look(ladder[0])?.mLev ?? 0;
        if (current.id === ladder.at(-1)?.[0]) return current.mLev;
        return this.QueryById(this.nextId(current.id, type))?.mLev ?? 0;
    }

    nextId(id: number, type: number): number {
        const ladder = this.ladder(type),
            i = ladder.findIndex(row => row[0] === id);
        return i < 0 ? 0 : (ladder.slice(i + 1).find(row => row[0])?.[0] ?? 0);
    }

    private ladder(type: number): Row[] {
        return this.masterArr[type] ?? [];
    }
}
