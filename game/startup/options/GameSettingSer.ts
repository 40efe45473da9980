import { Ins } from '#core';
import { CARD_KIND, GameSettingBase, GameSettingClt, GameSettingTmp, SPARED_LOOKS, USER_DATA, UserDataMgr } from '#game';

/** What a new role hides at first. */
const FIRST_ENTRY = [CARD_KIND.formation, CARD_KIND.state, CARD_KIND.beast, CARD_KIND.lineage];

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
        for (const kind of FIRST_ENTRY) settings.SetCardSS(kind, true);
        settings.SaveToSer();
    }

    /** Whether all looks that a slow device can spare are switched off already. */
    CheckPerformance(): boolean {
        return SPARED_LOOKS.every(kind => this.GetCardSS(kind));
    }
}
