import type { UIElement } from '#engine';
import { Ins, Observer } from '#core';
import { ATTR, CARD_REALM, Config, EVT_PAY_STATE, ownAttr, payWords, VQAttrObserver } from '#game';

/**
 * Shows or hides the parts of skins that lead to a purchase. They are marked there by `name="pay_ios_sh"`. Where payment
 * shows, so does a marked part, even one that its skin hides: mark a group around parts that a window doesn't always use.
 */
export class IOSComponentMgr {
    static get Ins(): IOSComponentMgr {
        return Ins(IOSComponentMgr);
    }

    private readonly parts: UIElement[] = [];

    constructor() {
        Observer.addEventListener(EVT_PAY_STATE, this.onTeamLevUpdate, this);
        VQAttrObserver.addEventListener(ATTR.level, this.onTeamLevUpdate, this);
    }

    get CheckName(): string {
        return Config.AS_PRODUCT === CARD_REALM ? 'sh' : 'ios';
    }

    isIOSComponent(part: { name?: unknown } | null): boolean {
        return typeof part?.name === 'string' && part.name.includes(this.CheckName);
    }

    onUIBasePartAdded(_name: string, part: any): void {
        if (!this.isIOSComponent(part)) return;
        this.parts.push(part);
        this.checkComponentVisible(part);
    }

    onUIBasePartRemoved(_name: string, part: any): void {
        const at = this.parts.indexOf(part);
        if (at >= 0) this.parts.splice(at, 1);
    }

    onTeamLevUpdate(): void {
        if (payWords.NOT_SHOW_CZ) this.parts.forEach(this.checkComponentVisible, this);
    }

    checkComponentVisible(part: UIElement): void {
        part.visible = part.includeInLayout = this.isPayVisible();
    }

    isPayVisible(): boolean {
        if (Config.AS_PRODUCT === CARD_REALM) return !Config.FOR_AUDIT;
        return !Config.NOT_SHOW_PAY && (!payWords.NOT_SHOW_CZ || ownAttr(ATTR.level) >= Config.OPEN_CZ_LEV);
    }
}
