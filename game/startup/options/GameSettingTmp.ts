import { Ins, Observer } from '#core';
import { EVT_SETTINGS, GameSettingBase, GameSettingClt, GameSettingSer, UserDataMgr } from '#game';

/** Numbers of the settings among the data that the server keeps for the player. */
export const USER_DATA_SETTINGS = { cards: 3, ext: 4 };

/** The player's settings while they are being changed. */
export class GameSettingTmp extends GameSettingBase {
    static get Ins(): GameSettingTmp {
        return Ins(GameSettingTmp);
    }

    /** Drops what was changed and not saved. */
    Reset(): void {
        this.CopyFrom(GameSettingClt.Ins);
    }

    SaveToSer(): void {
        const changed = GameSettingClt.Ins.CopyFrom(this);
        GameSettingSer.Ins.CopyFrom(this);
        UserDataMgr.Ins.SetData(USER_DATA_SETTINGS.cards, this.m_cardss);
        UserDataMgr.Ins.SetData(USER_DATA_SETTINGS.ext, this.m_extss);
        if (changed) Observer.dispatchEvent(EVT_SETTINGS);
    }
}
