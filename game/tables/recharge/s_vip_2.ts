import { Ins } from '#core';
import { ATTR, BitTest, cellsFrom, Config, ownAttr, RowOf, s_vip_right, TableOf, type Dic } from '#game';

const DAILY_GIFTS = 24;

/** A right at one VIP level. */
export class VipInfo {
    vip = 0;
    val: any = 0;

    isValid(): boolean {
        return !!this.val;
    }
}

/** A VIP right: its value at VIP level 0, 1 ... */
export class s_vip_2_item extends RowOf({ id: 0, vip0: 0 }) {
    /** Levels above the highest have its value. */
    vipRight(vip: number): any {
        const values = this.VipArr;
        return values[Math.min(vip, values.length - 1)];
    }

    /** The next level at which the value rises, one above the highest when none does. */
    GetNextVip(vip: number): number {
        const max = this.GetMaxVip();
        for (let next = vip + 1; next <= max; next++) if (this.vipRight(next) > this.vipRight(vip)) return next;
        return max + 1;
    }

    /** The level from which on the value no longer rises. */
    GetUnChangeMaxVip(): number {
        let best = 0,
            level = 0;
        for (let vip = 1; vip <= this.GetMaxVip(); vip++) if (this.vipRight(vip) > best) [best, level] = [this.vipRight(vip), vip];
        return level;
    }

    GetMaxVip(): number {
        return this.VipArr.length - 1;
    }

    /** The values by VIP level. */
    get VipArr(): any[] {
        return cellsFrom(this, 'vip0');
    }
}

/** What each VIP level allows. */
export class s_vip_2 extends TableOf(s_vip_2_item) {
    static get Ins(): s_vip_2 {
        return Ins(s_vip_2);
    }

    private readonly cacheDicInfo: Dic<VipInfo[]> = {};

    Query(right: number, vip: number): number {
        return this.at(right)?.vipRight(vip) ?? 0;
    }

    QueryNextVip(right: number, vip: number): number | undefined {
        return this.at(right)?.GetNextVip(vip);
    }

    GetMaxVip(right: number): number {
        return this.at(right)?.GetMaxVip() ?? s_vip_right.Ins.MaxVip;
    }

    GetUnChangeMaxVip(right: number): number {
        return this.at(right)?.GetUnChangeMaxVip() ?? s_vip_right.Ins.MaxVip;
    }

    /** The lowest level that has the right. */
    GetMinVip(right: number): number {
        const vip = this.at(right)?.VipArr.findIndex(value => value > 0) ?? -1;
        return vip < 0 ? s_vip_right.Ins.MaxVip : vip;
    }

    /** The lowest level that has more of a right; 0 for none, and where paying is hidden. */
    GetNextPriVip(right: number, vip: number): number {
        const values = Config.NOT_SHOW_PAY ? undefined : this.at(right)?.VipArr;
        return values
            ? Math.max(
                  0,
                  values.findIndex(value => value > (values[vip] ?? 0)),
              )
            : 0;
    }

    /** A right at every level, in one list that stays. */
    GetAll(right: number): VipInfo[] {
        const row = this.at(right);
        return row ? (this.cacheDicInfo[right] ??= row.VipArr.map((val, vip) => Object.assign(new VipInfo(), { vip, val }))) : [];
    }

    /** The daily gifts up to the level after the player's, without those claimed; that of the present level stays. */
    GetVipDayArr(): VipInfo[] {
        const vip = ownAttr(ATTR.vipLevel),
            claimed = ownAttr(ATTR.vipGiftsTaken);
        return this.GetAll(DAILY_GIFTS)
            .slice(0, vip + 2)
            .filter(it => it.vip === vip || !BitTest(claimed, it.vip));
    }
}
