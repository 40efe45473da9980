import { Ins } from '#core';
import { GameSettingBase, GameSettingClt, GameSettingTmp, USER_DATA, UserDataMgr } from '#game';

/** What a new role hides at first. */
const FIRST_ENTRY = [10, 11, 12, 13];
/** What slow devices do without. */
const SAVING = [4, 7, 8];

/** The player's settings as the server keeps them. */
export class GameSettingSer extends GameSettingBase {
    static get Ins(): GameSettingSer {
        return Ins(GameSettingSer);
    }

    /** The server has told the player's data: all copies begin with it. */
    InitLastData(): void {
        this.m_cardss = UserDataMgr.Ins.GetData(USER_DATA.settings);
        this.m_extss = UserDataMgr.Ins.GetData(USER_DATA.moreSettings);
        GameSettingClt.Ins.CopyFrom(this);
        GameSettingTmp.Ins.CopyFrom(this);
    }

    FstEnterGame(): void {
        const settings = GameSettingTmp.Ins;
        for (const bit of FIRST_ENTRY) settings.SetCardSS(bit, true);
        settings.SaveToSer();
    }

    /** All that a slow device can spare is spared already. */
    CheckPerformance(): boolean {
        return SAVING.every(bit => this.GetCardSS(bit));
    }
}
