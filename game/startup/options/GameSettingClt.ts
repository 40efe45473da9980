import { Ins } from '#core';
import { GameSettingBase } from '#game';

/** The settings by which the game is shown. */
export class GameSettingClt extends GameSettingBase {
    static get Ins(): GameSettingClt {
        return Ins(GameSettingClt);
    }
}
