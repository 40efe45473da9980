import { Ins } from '#core';
import type { AttrObj } from '#game';

/** What the player has chosen for each card kind. */
export class VQUserCardInfoMgr {
    static get Ins(): VQUserCardInfoMgr {
        return Ins(VQUserCardInfoMgr);
    }

    Query(_mainType: number): { cardInit: number; rankLev: number } | null {
        return null;
    }

    /** Type of the card worn for a kind. */
    GetCardId(_mainType: number): number {
        return 0;
    }

    /** The card that carries a kind, by its uid. */
    GetCardInit(mainType: number): number {
        return this.Query(mainType)?.cardInit ?? 0;
    }

    GetSoulBeadPower(_mainType: number): number | undefined {
        return undefined;
    }

    /** Attributes of a kind's equipment. */
    GetEquipAttr(_mainType: number): AttrObj {
        return {};
    }

    OnLoginEnd(): void {}
}
