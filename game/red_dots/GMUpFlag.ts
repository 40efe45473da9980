import { Ins } from '#core';

/** Red dots of the god mercenaries' growth. */
export class GMUpFlag {
    static get Ins(): GMUpFlag {
        return Ins(GMUpFlag);
    }

    /** @stub red_dots */
    GetStarUpFlag(_kind: number, _typeId = 0): boolean {
        return false;
    }

    /** @stub red_dots */
    GetCardFlag(_typeId: number): boolean {
        return false;
    }

    /** @stub red_dots */
    GetActiveFlag(_typeId: number): boolean {
        return false;
    }

    /** @stub red_dots */
    GetUpFlag(_typeId: number): boolean {
        return false;
    }

    /** @stub red_dots */
    GetBattleFlag(_typeId: number): boolean {
        return false;
    }

    /** @stub red_dots */
    GetAllBattleFlag(): boolean {
        return false;
    }
}
