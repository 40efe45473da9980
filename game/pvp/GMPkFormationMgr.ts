import { Ins } from '#core';

/** The formations of the player's god mercenaries for fights with others. @stub pvp */
export class GMPkFormationMgr {
    static get Ins(): GMPkFormationMgr {
        return Ins(GMPkFormationMgr);
    }

    IsBattle(_typeId: number): boolean {
        return false;
    }

    /** @stub pets */
    getGloryData(_formType: number): { GetCardByPos(pos: number): number } | null {
        return null;
    }
}
