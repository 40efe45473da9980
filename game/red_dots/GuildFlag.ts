/*
 * Exposes the guild's dots as read-only fields fixed at false on the instance from `Ins`, so their
 * readers see none lit.
 */
import { Ins } from '#core';

/** Red dots of the guild. @stub guild */
export class GuildFlag {
    static get Ins(): GuildFlag {
        return Ins(GuildFlag);
    }

    readonly AddCache: boolean = false;
    readonly ExpFlag: boolean = false;
    readonly BattleFlag: boolean = false;
    readonly ShopFlag: boolean = false;
    readonly BuildCache: boolean = false;
    readonly SkillFlag: boolean = false;
    readonly AllCache: boolean = false;
}
