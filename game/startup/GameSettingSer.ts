import { Ins } from '#core';

/** The player's settings as they are saved. */
export class GameSettingSer {
    static get Ins(): GameSettingSer { return Ins(GameSettingSer); }

    GetCardSS(_bit: number): boolean {
        return false;
    }
}
