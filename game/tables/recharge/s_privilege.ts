/*
 * Looks up privilege cards, the values they grant and the packages that sell them. A grant is
 * named by its place counted from 1, starting at the daily_goal column, so 3 means offline_money.
 * Lookups by number answer 0 when nothing fits.
 */
import { Ins } from '#core';
import { _SD, cellsFrom, ENABLE_PRIVILEGE_2, ENABLE_PRIVILEGE_3, GOAL, KeyTable, MainCommon, RowOf, type Dic } from '#game';

/** A privilege card. */
export class s_privilege_item extends RowOf({
    card_type: 0,
    card_name: '',
    icon: '',
    /** The recharge package that buys it. */
    add_lev: 0,
    none_desc: '',
    has_desc: '',
    // What it grants, in the order of `PRIVILEGE`
    daily_goal: 0,
    map_attempts: 0,
    offline_money: 0,
    auction_share: _SD(11),
    conversion_bonus: _SD(13),
    offline_exp: 0,
    chapter_clear: _SD(17),
    fst_got_achieve: _SD(19, GOAL.firstPrivilegeDay),
    recommend_lev: _SD(23),
    btn_img: '',
    is_lifelong: false,
    recharge_num: 0,
    remaindays: 0,
    open_day: 0,
}) {
    readonly func_parm_bg = this.places.daily_goal;

    /** @param i counted from 1 */
    getParm(i: number): any {
        return cellsFrom(this, 'daily_goal')[i - 1];
    }
}

export class s_privilege extends KeyTable(s_privilege_item) {
    static get Ins(): s_privilege {
        return Ins(s_privilege);
    }

    private readonly arr = this.valuesIn('card_type');
    private readonly packages = this.rowBy('add_lev');
    /**
     * Types without an entry read as undefined here and so count as enabled.
     */
    private readonly disableTypes: Dic<boolean> = { 2: !ENABLE_PRIVILEGE_2, 3: !ENABLE_PRIVILEGE_3 };

    GetParm(cardType: number, i: number): any {
        return this.Query(cardType)?.getParm(i) ?? 0;
    }

    /** The first card that grants a value. */
    queryCardTypeByPrivilege(i: number): number {
        // Tests the cards in the order of arr; a granted value of 0 counts as not granted.
        return this.arr.find(card => this.GetParm(card, i)) ?? 0;
    }

    isOpen(cardType: number, showTip = false): boolean {
        // A disabled type is handled like a missing card: CheckOpen is not reached, so showTip has
        // no effect.
        const card = this.disableTypes[cardType] ? undefined : this.Query(cardType);
        return !!card && MainCommon.CheckOpen(card.recommend_lev, card.open_day, showTip);
    }

    get PrivilegeArr(): number[] {
        return this.arr;
    }

    getPrivilegeTypeByRmb(packageId: number): number {
        return this.look(this.packages[packageId])?.card_type ?? 0;
    }
}
