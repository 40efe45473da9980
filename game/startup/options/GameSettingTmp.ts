import { Ins, Observer } from '#core';
import { EVT_SETTINGS, GameSettingBase, GameSettingClt, GameSettingSer, USER_DATA, UserDataMgr } from '#game';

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
        UserDataMgr.Ins.SetData(USER_DATA.settings, this.m_cardss);
        UserDataMgr.Ins.SetData(USER_DATA.moreSettings, this.m_extss);
        if (changed) Observer.dispatchEvent(EVT_SETTINGS);
    }
}
