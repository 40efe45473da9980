import { Ins, MsgRecord, Observer, u32, u8 } from '#core';
import {
    CARD_KIND,
    EVT_FETTERS,
    EVT_RELOGIN,
    MsgVX2,
    s_mer_fate,
    tipResult,
    ui,
    UIFlyWndMgr,
    VQCardInfoMgr,
    type s_mer_fate_item,
} from '#game';
import { TEXT } from '#texts';

/** An active fetter. */
export class CardRelativeNewInfo extends MsgRecord({ rlativeId: u32, lev: u8 }) {}

/** The fetters that the player has activated between cards. */
export class MerFetterMgr {
    static get Ins(): MerFetterMgr {
        return Ins(MerFetterMgr);
    }

    /** By relation. */
    private readonly infoObj = new Map<number, CardRelativeNewInfo>();
    /** The last request was an activation. */
    private isForActive = false;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.clear, this);
    }

    clear(): void {
        this.infoObj.clear();
    }

    getCardRelativeInfoArr(): readonly CardRelativeNewInfo[] {
        return [...this.infoObj.values()];
    }

    getCardRelativeInfo(relation: number): CardRelativeNewInfo | undefined {
        return this.infoObj.get(relation);
    }

    /** 0 while it isn't active. */
    getCardRelativeLev(relation: number): number {
        return this.infoObj.get(relation)?.lev ?? 0;
    }

    /** The next level of each fetter of the god mercenaries; nothing for one at its top. */
    getCurCardMerObj(): Record<number, s_mer_fate_item | undefined> {
        const table = s_mer_fate.Ins,
            relations = Object.keys(table.getFateObj(CARD_KIND.godMercenary) ?? {}).map(Number);
        return Object.fromEntries(
            relations.map(id => [id, table.GetMerFateRlativeDic(CARD_KIND.godMercenary, id, this.getCardRelativeLev(id) + 1)]),
        );
    }

    /** The sum of the soul levels of the members that the player owns. */
    getSoulSum(fetter: s_mer_fate_item): number {
        return fetter.members.reduce((sum, type) => sum + (VQCardInfoMgr.Ins.GetCardInfoByTypeId(type)?.soulLevel ?? 0), 0);
    }

    /** What a fetter lacks for this level; '' for nothing. */
    whyNot(next: s_mer_fate_item): string {
        const souls = this.getSoulSum(next);
        if (!next.members.every(type => VQCardInfoMgr.Ins.isActivated(type))) return ui.text(TEXT.activateGodFirst);
        return souls < next.total_soul_lev ? ui.text(TEXT.fetterStarSumShort, souls, next.total_soul_lev) : '';
    }

    /** Activates or raises a fetter, or says what it lacks. */
    OnUpMer(cardType: number, merType: number, relation: number): void {
        const level = this.getCardRelativeLev(relation),
            next = s_mer_fate.Ins.GetMerFateLevDic(cardType, merType, relation, level + 1);
        if (!next) return;
        const why = this.whyNot(next);
        if (why) UIFlyWndMgr.Ins.openErrorTipWindow(why);
        else if (MsgVX2.CardRelativeNewUpGradeReq(relation).send()) this.isForActive = !level;
    }

    parseCardRelativeInfo(all: readonly CardRelativeNewInfo[]): void {
        this.clear();
        for (const info of all) this.infoObj.set(info.rlativeId, info);
        Observer.dispatchEvent(EVT_FETTERS);
    }

    updateCardRelativeInfo(info: CardRelativeNewInfo): void {
        this.infoObj.set(info.rlativeId, info);
        Observer.dispatchEvent(EVT_FETTERS);
    }

    onActiveOrUpRet(ok: boolean): void {
        if (this.isForActive) tipResult(ok, TEXT.fetterActivated, TEXT.fetterActivationFailed);
        else tipResult(ok, TEXT.fetterLevelled, TEXT.fetterLevelFailed);
    }
}
