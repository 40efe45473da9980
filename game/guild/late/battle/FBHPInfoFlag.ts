import { Ins } from '#core';
import {
    EVT_GUILD_BATTLE_JOINED,
    EVT_GUILD_BEAST_HEALED,
    EVT_GUILD_BEAST_HEALTH,
    EVT_GUILD_LEFT,
    EVT_SERVER_TICK,
    FB_HP_RECOVERY_COST,
    FLAG,
    FlagBase,
    ITEM,
    VQComAttrMgr,
    type FlagTriggers,
} from '#game';
import { BEAST, DOORS, FBHPInfoMgr, GetTypeByDoorType } from '#late';

/** One of the guild's beasts is hurt, and can be healed and paid now: key 1 for those that attack, 2 for the others. */
export class FBHPInfoFlag extends FlagBase {
    static get Ins(): FBHPInfoFlag {
        return Ins(FBHPInfoFlag);
    }

    override flagID = FLAG.fbhpInfo;

    protected override triggers(): FlagTriggers {
        return {
            events: [EVT_GUILD_BEAST_HEALTH, EVT_GUILD_BEAST_HEALED, EVT_GUILD_BATTLE_JOINED, EVT_GUILD_LEFT, EVT_SERVER_TICK],
            attrs: [ITEM.giftMoney, ITEM.premiumMoney],
        };
    }

    override UpdateOp(): void {
        this.Reset();
        const beasts = FBHPInfoMgr.Ins,
            isPaid = [ITEM.giftMoney, ITEM.premiumMoney].some(item => VQComAttrMgr.Ins.QueryAmount(item) >= FB_HP_RECOVERY_COST);
        if (!isPaid || !beasts.CanRecoveryEx()) return;
        for (const kind of Object.values(BEAST))
            this.Set(
                DOORS.some(door => beasts.GetFBHPInfo(GetTypeByDoorType(door, kind))?.isHurt),
                kind + 1,
            );
    }
}
