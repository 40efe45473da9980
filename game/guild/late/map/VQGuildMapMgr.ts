import { flag, i32, i64, Ins, MsgRecord, Observer, u32 } from '#core';
import {
    ACT_TYPE,
    EVT_GUILD_INFO,
    EVT_GUILD_LEFT,
    EVT_GUILD_MAP_BOSS,
    EVT_RELOGIN,
    EVT_SERVER_DAY,
    s_activity_instance,
    SerTimeMgr,
    VQActivityMapMgr,
    VQGuildMgr,
} from '#game';
import { MsgGuild } from '#late';

/** The boss of the day on the guild's map. */
export class GuildMapInfo extends MsgRecord({
    /** The map on which it is fought; 0 for no boss today. */
    nMapId: i32,
    i64CurHp: i64,
    i64MaxHp: i64,
    bGotGift: flag,
    /** When the next boss comes, as the server says. */
    nSerTime: u32,
}) {
    /** The same as it is shown: midnight while something is left to do today. */
    nFlushTime = 0;
}

export class VQGuildMapMgr {
    static get Ins(): VQGuildMapMgr {
        return Ins(VQGuildMapMgr);
    }

    private info = new GuildMapInfo();
    /** The guild whose boss was asked for. */
    private guild = 0;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.clear, this);
        Observer.addEventListener(EVT_SERVER_DAY, this.onDay, this);
        for (const event of [EVT_GUILD_INFO, EVT_GUILD_LEFT]) Observer.addEventListener(event, this.onGuild, this);
        this.onGuild();
    }

    private clear(): void {
        this.info = new GuildMapInfo();
        this.guild = 0;
    }

    private onGuild(): void {
        const guild = VQGuildMgr.Ins.GetMyGuildId();
        if (guild === this.guild) return;
        this.clear();
        this.changed();
        this.guild = guild;
        if (guild) MsgGuild.CreateQueryGuildBoss().send();
    }

    GetMapInfo(): GuildMapInfo {
        return this.info;
    }

    /** Seconds until the player may attack the boss again. */
    get cooldown(): number {
        const last = VQActivityMapMgr.Ins.GetActivityData(ACT_TYPE.guildMapBoss, this.info.nMapId)?.nLastAtkTime,
            interval = s_activity_instance.Ins.Query(ACT_TYPE.guildMapBoss)?.interval_time ?? 0;
        return last === undefined ? 0 : Math.max(0, last + interval - SerTimeMgr.Ins.NowRelSec);
    }

    /** The boss can be attacked, or has left a box. */
    get isDue(): boolean {
        const { nMapId, i64CurHp, bGotGift } = this.info;
        return !!nMapId && (i64CurHp > 0 ? !this.cooldown : !bGotGift);
    }

    UpdMapInfo(info: GuildMapInfo): void {
        this.info = info;
        this.changed();
    }

    OnGetGiftSuc(): void {
        this.info.bGotGift = true;
        this.changed();
    }

    private onDay(): void {
        this.info.nMapId = 0;
        this.info.i64CurHp = 0;
        this.info.i64MaxHp = 0;
        this.info.bGotGift = false;
        this.changed();
        // The server may have told of the new boss before.
        if (this.guild) MsgGuild.CreateQueryGuildBoss().send();
    }

    private changed(): void {
        const { info } = this,
            endOfDay = SerTimeMgr.Ins.GetTodayMaxTS(),
            isOpen = !!info.nMapId && (info.i64CurHp > 0 || !info.bGotGift);
        info.nFlushTime = isOpen && info.nSerTime > endOfDay ? endOfDay : info.nSerTime;
        Observer.dispatchEvent(EVT_GUILD_MAP_BOSS);
    }
}
