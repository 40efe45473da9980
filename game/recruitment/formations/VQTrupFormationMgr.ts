import { Ins, Observer, type InBuffer } from '#core';
import {
    EVT_FORMATION_SAVED,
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
    UIFlyWndMgr,
} from '#game';
import { TEXT } from '#texts';

/** Troops of several formations. A window saves one in three steps: order, hidden flags, formations. */
export class VQTrupFormationMgr {
    static get Ins(): VQTrupFormationMgr {
        return Ins(VQTrupFormationMgr);
    }

    private type2param: Record<number, TrupExtParamInfo | undefined> = {};
    /** What was asked for last, while its answer is awaited: the next tap goes on from there. */
    private readonly asked = new Map<string, Record<number, number | boolean>>();

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => (this.type2param = {}), this);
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
        const key = `order ${troop}`,
            known = this.asked.get(key) ?? this.type2param[troop]?.OrderMap,
            places = Object.keys(orderMap).map(Number);
        if (!known || places.every(place => orderMap[place] === known[place])) return false;
        const digits = TRUP_TYPE2FORM_TYPES[troop]!.map(type => places.find(place => orderMap[place] === type) ?? 0);
        MsgVXBranch.AskSetTrupFightOrder(troop, Number(digits.join(''))).send();
        this.awaitAnswer(key, orderMap);
        return true;
    }

    /** False when there is nothing to send. @param hiddenMap by formation type */
    AskSetExtFormationHidden(troop: number, _orderMap: unknown, hiddenMap: Record<number, number | boolean>): boolean {
        const key = `hidden ${troop}`,
            known = this.asked.get(key) ?? this.type2param[troop]?.HiddenInfoMap;
        if (!known || Object.entries(hiddenMap).every(([type, hidden]) => !!hidden === !!known[+type])) return false;
        const bits = TRUP_TYPE2FORM_TYPES[troop]!.reduce((all, type, i) => (hiddenMap[type] ? all | (1 << i) : all), 0);
        MsgVXBranch.AskSetTrupHideFlag(troop, bits).send();
        this.awaitAnswer(key, hiddenMap);
        return true;
    }

    private awaitAnswer(key: string, wanted: Record<number, number | boolean>): void {
        const copy = { ...wanted };
        this.asked.set(key, copy);
        ReconnetMgr.Ins.whenAnswered(() => this.asked.get(key) === copy && this.asked.delete(key));
    }

    parseSetTrupExtraFormationRet(r: InBuffer): void {
        const result = r.popUint8();
        UIFlyWndMgr.Ins.openErrorTipWindow2(result ? TEXT.formationSaved : TEXT.formationSaveFailed);
        Observer.dispatchEvent(result ? EVT_TROOP_SAVED : EVT_TROOP_REFUSED);
        Observer.dispatchEvent(EVT_FORMATION_SAVED, result);
    }

    parseSetTrupFightOrderRet(r: InBuffer): void {
        this.endStep(r.popUint8(), EVT_TROOP_ORDER_SAVED, EVT_TROOP_ORDER_REFUSED);
    }

    parseSetTrupHideFlagRet(r: InBuffer): void {
        this.endStep(r.popUint8(), EVT_TROOP_HIDING_SAVED, EVT_TROOP_HIDING_REFUSED);
    }

    /** A refused step ends the save, so it says that the save failed. */
    private endStep(result: number, saved: number, refused: number): void {
        if (!result) UIFlyWndMgr.Ins.openErrorTipWindow2(TEXT.formationSaveFailed);
        Observer.dispatchEvent(result ? saved : refused);
    }

    parseTrupExtParamInfo(r: InBuffer): void {
        const info = new TrupExtParamInfo();
        info.parse(r);
        this.type2param[info.nType] = info;
        Observer.dispatchEvent(EVT_TROOP_PARAMS);
        Observer.dispatchEvent(EVT_TROOP);
    }
}
