import { Ins } from '#core';

/** The player's settings while they are being changed. */
export class GameSettingTmp {
    static get Ins(): GameSettingTmp { return Ins(GameSettingTmp); }

    initWebFlag(): void {}

    /** Takes over the saved settings. */
    Reset(): void {}

    SetCardSS(_bit: number, _on: boolean): void {}

    SaveToSer(): void {}
}
