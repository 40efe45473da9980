import { Ins, Observer, type InBuffer, type Message } from '#core';
import {
    EVT_FORMATION_SAVED,
    EVT_RECONNECTED,
    EVT_RELOGIN,
    EVT_TROOP,
    EVT_TROOP_HIDING_REFUSED,
    EVT_TROOP_HIDING_SAVED,
    EVT_TROOP_ORDER_REFUSED,
    EVT_TROOP_ORDER_SAVED,
    EVT_TROOP_PARAMS,
    EVT_TROOP_REFUSED,
    EVT_TROOP_SAVED,
    MsgVX,
    MsgVXBranch,
    ReconnetMgr,
    TROOP,
    TRUP_TYPE2FORM_TYPES,
    TrupExtParamInfo,
    ui,
    UIFlyWndMgr,
    type TroopFormation,
} from '#game';
import { TEXT } from '#texts';

type Setting = 'orders' | 'hides';

/** Troops of several formations. A window saves one in three steps: order, hidden flags, formations. */
export class VQTrupFormationMgr {
    static get Ins(): VQTrupFormationMgr {
        return Ins(VQTrupFormationMgr);
    }

    private type2param: Record<number, TrupExtParamInfo | undefined> = {};
    /** Changes that were sent, in the order in which they are answered: only then the record has them. */
    private asked: Record<Setting, { troop: number; values: number[] }[]> = { orders: [], hides: [] };

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => {
            this.type2param = {};
            this.renew();
        });
        Observer.addEventListener(EVT_RECONNECTED, this.renew, this);
    }

    /** Some answers were lost, so the records are asked for, which tell what was saved. */
    private renew(): void {
        this.asked = { orders: [], hides: [] };
        for (const troop of Object.keys(this.type2param)) MsgVXBranch.AskQueryTrupExtParam(Number(troop)).send();
    }

    /** 0 for a formation outside troops. */
    getTrupType(formType: number): number {
        return Object.values(TROOP).find(troop => TRUP_TYPE2FORM_TYPES[troop]!.includes(formType)) ?? 0;
    }

    isTrupType(formType: number): boolean {
        return this.getTrupType(formType) !== 0;
    }

    /** The formations that share their cards with this one, itself among them. */
    getSharingTypes(formType: number): readonly number[] {
        return TRUP_TYPE2FORM_TYPES[this.getTrupType(formType)] ?? [formType];
    }

    getDefaltOrderIndex(formType: number): number {
        return TRUP_TYPE2FORM_TYPES[this.getTrupType(formType)]?.indexOf(formType) ?? -1;
    }

    getFormType(troop: number, index: number): number {
        return TRUP_TYPE2FORM_TYPES[troop]?.[index] ?? 0;
    }

    getParamInfo(troop: number): TrupExtParamInfo | undefined {
        return this.type2param[troop];
    }

    /** Asks for a record that is missing. */
    checkParamInfo(troop: number): TrupExtParamInfo | undefined {
        if (!this.type2param[troop]) MsgVXBranch.AskQueryTrupExtParam(troop).send();
        return this.type2param[troop];
    }

    ReqGmPvpFormation(troop: number): void {
        MsgVXBranch.AskQueryTrupExtParam(troop).send();
        for (const type of TRUP_TYPE2FORM_TYPES[troop] ?? []) MsgVX.AskGmPvpFormation(type).send();
    }

    /** False when there is nothing to send. @param orderMap formation types by their place in the order */
    AskSetExtFormationOrder(troop: number, orderMap: Record<number, number>): boolean {
        const places = Object.keys(orderMap).map(Number),
            orders = TRUP_TYPE2FORM_TYPES[troop]!.map(type => places.find(place => orderMap[place] === type) ?? 0);
        return this.change('orders', troop, orders, () => MsgVXBranch.AskSetTrupFightOrder(troop, Number(orders.join(''))));
    }

    /** False when there is nothing to send. @param hiddenMap by formation type */
    AskSetExtFormationHidden(troop: number, _orderMap: unknown, hiddenMap: Record<number, number | boolean>): boolean {
        const hides = TRUP_TYPE2FORM_TYPES[troop]!.map(type => Number(!!hiddenMap[type])),
            bits = hides.reduce((all, isHidden, i) => all | (isHidden << i), 0);
        return this.change('hides', troop, hides, () => MsgVXBranch.AskSetTrupHideFlag(troop, bits));
    }

    private change(setting: Setting, troop: number, values: number[], request: () => Message): boolean {
        const last = this.asked[setting].filter(it => it.troop === troop).at(-1)?.values ?? this.type2param[troop]?.[setting];
        if (!last || values.every((value, i) => value === Number(last[i]))) return false;
        const message = request(),
            change = { troop, values };
        if (message.send()) this.asked[setting].push(change);
        ReconnetMgr.Ins.whenAnswered(isLost => isLost && this.asked[setting].includes(change) && this.renew(), message);
        return true;
    }

    /** The answer says nothing of the cards, so they are asked for as well. */
    saveFormations(troop: number, formations: readonly TroopFormation[]): void {
        MsgVXBranch.AskSetTrupExtraFormation(troop, formations).send();
        this.ReqGmPvpFormation(troop);
    }

    /** The same for the pets of any formation but the main one: the fighting one, then those that wait. */
    savePets(formType: number, pets: number[]): void {
        MsgVXBranch.AskSetExtraFormationPetReq(formType, pets).send();
        MsgVX.AskGmPvpFormation(formType).send();
    }

    parseSetTrupExtraFormationRet(r: InBuffer): void {
        const result = r.popUint8();
        UIFlyWndMgr.Ins.openErrorTipWindow2(result ? TEXT.formationSaved : TEXT.formationSaveFailed);
        Observer.dispatchEvent(result ? EVT_TROOP_SAVED : EVT_TROOP_REFUSED);
        Observer.dispatchEvent(EVT_FORMATION_SAVED, result);
    }

    parseSetTrupFightOrderRet(r: InBuffer): void {
        this.endStep('orders', r.popUint8(), EVT_TROOP_ORDER_SAVED, EVT_TROOP_ORDER_REFUSED);
    }

    parseSetTrupHideFlagRet(r: InBuffer): void {
        this.endStep('hides', r.popUint8(), EVT_TROOP_HIDING_SAVED, EVT_TROOP_HIDING_REFUSED);
    }

    /** A refused step ends the save, so the player is told that the save failed. */
    private endStep(setting: Setting, result: number, saved: number, refused: number): void {
        const change = this.asked[setting].shift(),
            info = change && this.type2param[change.troop];
        if (!result) ui.refuse(TEXT.formationSaveFailed);
        else if (info) info[setting] = change.values;
        // An event with data is delivered at once, so the next step goes out before windows show the record.
        Observer.dispatchEvent(result ? saved : refused, true);
        this.tellTroop();
    }

    /** Windows go on showing a change that is under way. */
    private tellTroop(): void {
        if (!this.asked.orders.length && !this.asked.hides.length) Observer.dispatchEvent(EVT_TROOP);
    }

    parseTrupExtParamInfo(r: InBuffer): void {
        const info = new TrupExtParamInfo();
        info.parse(r);
        this.type2param[info.nType] = info;
        Observer.dispatchEvent(EVT_TROOP_PARAMS);
        this.tellTroop();
    }
}
