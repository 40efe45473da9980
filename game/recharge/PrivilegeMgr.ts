import { Ins, Observer } from '#core';
import {
    ATTR,
    EARNED_CARDS,
    EVT_PRIVILEGE_RECHARGE,
    EVT_RELOGIN,
    GetPrivlegeLeftT,
    GetWeekCardLeftT,
    MsgVX2,
    PRIVILEGE_CARD,
    PRIVILEGE_CARD_END,
    s_privilege,
    VQAttrObserver,
} from '#game';

/** The privilege cards: each runs until a time that stands in an attribute, and grants the values of its row in `s_privilege`. */
export class PrivilegeMgr {
    static get Ins(): PrivilegeMgr {
        return Ins(PrivilegeMgr);
    }

    /** Hundredths recharged toward each earned card. */
    private readonly cardRecharges = new Map<number, number>();

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => this.cardRecharges.clear(), this);
        VQAttrObserver.addEventListener(ATTR.totalRecharge, this.reqAllPrivilegeRecharge, this);
    }

    /** Seconds, or whole days. */
    GetLeftTime(cardType: number, days = false): number {
        const end = PRIVILEGE_CARD_END[cardType];
        if (!end || (cardType === PRIVILEGE_CARD.supremeWeek && !GetWeekCardLeftT())) return 0;
        return GetPrivlegeLeftT(cardType, end, days);
    }

    HasPrivilegeCard(cardType: number): boolean {
        return this.GetLeftTime(cardType) > 0;
    }

    /**
     * One of the values `PRIVILEGE`; 0 for a player without the card. Only the first card of the table that defines it counts.
     * @param always tells the value also for a player without the card
     */
    GetParam(privilege: number, always = false): number {
        const card = s_privilege.Ins.queryCardTypeByPrivilege(privilege);
        return card && (always || this.HasPrivilegeCard(card)) ? Number(s_privilege.Ins.GetParm(card, privilege)) : 0;
    }

    HasHasPrivilege(privilege: number): boolean {
        return this.HasPrivilegeCard(s_privilege.Ins.queryCardTypeByPrivilege(privilege));
    }

    /** The attribute that changes when the player buys the card with this privilege. */
    endOf(privilege: number): number {
        return PRIVILEGE_CARD_END[s_privilege.Ins.queryCardTypeByPrivilege(privilege)]!;
    }

    /** Whether a bundle may be bought: one of its cards doesn't run. */
    WeekCardIsCanRecharge(cards: readonly number[]): boolean {
        return cards.some(card => !this.HasPrivilegeCard(card));
    }

    // Earned cards

    getRechargedRMB(cardType: number): number {
        return this.cardRecharges.get(cardType) ?? 0;
    }

    reqAllPrivilegeRecharge(): void {
        for (const card of EARNED_CARDS) MsgVX2.AskPrivilegeRecharge(card).send();
    }

    setPrivilegeRechargeRet(cardType: number, amount: number): void {
        this.cardRecharges.set(cardType, amount);
        Observer.dispatchEvent(EVT_PRIVILEGE_RECHARGE);
    }
}
