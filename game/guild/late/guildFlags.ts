import { Ins } from '#core';
import {
    ACT_TYPE,
    anyDotLit,
    ATTR,
    EVT_ACHIEVE_PROGRESS,
    EVT_ACTIVITY_INFO,
    EVT_ACTIVITY_MAPS,
    EVT_GUILD_APPLICATIONS,
    EVT_GUILD_BATTLE_JOINED,
    EVT_GUILD_BATTLE_RIVAL,
    EVT_GUILD_INFO,
    EVT_GUILD_LEFT,
    EVT_GUILD_MAP_BOSS,
    EVT_GUILD_SKILLS,
    EVT_ITEMS,
    FLAG,
    FlagBase,
    GetGuildBoxVal,
    GOAL_CATEGORY,
    GUILD_BAIBAI_DAY_NUM,
    GUILD_DOT,
    GUILD_OPEN_LEV,
    GUILD_SHOP_CFG,
    ITEM,
    MainCommon,
    MINUTE_MS,
    VQComAttrMgr,
    VQGuildMgr,
    type FlagTriggers,
    type MyGuildInfo,
} from '#game';
import {
    CONTEND_DOT,
    exchangesLeft,
    FmlBattleMgr,
    guildExchanges,
    MissionTeamMgr,
    RACE_DOT,
    s_guild_job,
    s_guild_skill,
    s_guild_up,
    VQGuildMapMgr,
    VQGuildSkill,
    VQWelfareGangMgr,
} from '#late';

const BOXES = [1, 2, 3];

/** What the player can do in his guild. */
export class GuildFlag extends FlagBase {
    static get Ins(): GuildFlag {
        return Ins(GuildFlag);
    }

    override flagID = FLAG.guild;

    protected override triggers(): FlagTriggers {
        const exp = Array.from({ length: 10 }, (_, i) => ITEM.firstGuildItem + i);
        return {
            attrs: [ATTR.level, ITEM.guildContribution, ITEM.money, ...exp],
            events: [
                ...[EVT_GUILD_INFO, EVT_GUILD_LEFT, EVT_GUILD_APPLICATIONS, EVT_GUILD_SKILLS],
                ...[EVT_GUILD_BATTLE_JOINED, EVT_GUILD_BATTLE_RIVAL],
            ],
            achievementCategories: [GOAL_CATEGORY.guildBattles],
            flags: [FLAG.familyContend, FLAG.familyRace],
        };
    }

    override UpdateOp(): void {
        this.Reset();
        const guild = VQGuildMgr.Ins.GetMyGuildInfo();
        if (!guild || !MainCommon.CheckTeamLev(GUILD_OPEN_LEV)) return;
        const most = s_guild_up.Ins.GetMaxMember(guild.lev),
            box = canOpenBox(guild),
            applies = s_guild_job.Ins.canAddMem(guild.job) && guild.memberNum < most && VQGuildMgr.Ins.GetJoinList().length > 0;
        const worships = guild.todayBaibaiNum < GUILD_BAIBAI_DAY_NUM && guild.u32TodayBuildUser < most;
        const { pos, mlev } = VQGuildSkill.Ins.GetSkillInfo(),
            skill = s_guild_skill.Ins.checkUpStatus(pos, mlev) === 0,
            shop = MainCommon.CheckItemNumEx(GUILD_SHOP_CFG.REFERSH_COST_ITEM, GUILD_SHOP_CFG.REFRESH_COST_NUM),
            battle = FmlBattleMgr.Ins.canClaim,
            // These boxes end with the day.
            nightBox = anyDotLit([
                [FLAG.familyContend, CONTEND_DOT.box],
                [FLAG.familyRace, RACE_DOT.box],
            ]);
        this.Set(applies, GUILD_DOT.applications);
        this.Set(worships || box, GUILD_DOT.hall);
        this.Set(VQComAttrMgr.Ins.GetGuildExp().length > 0, GUILD_DOT.experience);
        this.Set(skill, GUILD_DOT.skills);
        this.Set(shop, GUILD_DOT.shop);
        this.Set(battle, GUILD_DOT.battle);
        this.Set(box || applies || skill || shop || battle || nightBox, GUILD_DOT.city);
    }

    get AddCache(): boolean {
        return !!this.Get(GUILD_DOT.applications);
    }

    get ShopRefreshFlag(): boolean {
        return !!this.Get(GUILD_DOT.shop);
    }

    /** Attempts at the guild's copy are left. */
    get CopyFlag(): boolean {
        return MissionTeamMgr.Ins.GetLeftTimes(ACT_TYPE.guildCopy) > 0;
    }
}

function canOpenBox({ u8ActiveGiftProgress, u32TodayActivePoint }: MyGuildInfo): boolean {
    return BOXES.some(box => box > u8ActiveGiftProgress && GetGuildBoxVal(box) <= u32TodayActivePoint);
}

export const GUILD_EXP_DOT = { experience: 1, exchange: 2 } as const;

/** Items can be given to the guild. */
export class GuildExpFlag extends FlagBase {
    static get Ins(): GuildExpFlag {
        return Ins(GuildExpFlag);
    }

    override flagID = FLAG.guildExp;

    protected override triggers(): FlagTriggers {
        return { events: [EVT_ITEMS, EVT_ACHIEVE_PROGRESS] };
    }

    override UpdateOp(): void {
        this.Reset();
        this.Set(VQComAttrMgr.Ins.GetGuildExp().length > 0, GUILD_EXP_DOT.experience);
        this.Set(
            guildExchanges().some(it => exchangesLeft(it) > 0 && VQComAttrMgr.Ins.IsHadExchangeItem(it.item_type)),
            GUILD_EXP_DOT.exchange,
        );
    }
}

/** The boss of the guild's map can be attacked, or its box waits. */
export class VQGuildMapFlag extends FlagBase {
    static get Ins(): VQGuildMapFlag {
        return Ins(VQGuildMapFlag);
    }

    override flagID = FLAG.guildMap;

    protected override triggers(): FlagTriggers {
        return { events: [EVT_GUILD_MAP_BOSS, EVT_ACTIVITY_MAPS, EVT_GUILD_INFO, EVT_GUILD_LEFT], every: MINUTE_MS };
    }

    override UpdateOp(): void {
        this.Reset();
        this.Set(!!VQGuildMgr.Ins.GetMyGuildId() && VQGuildMapMgr.Ins.isDue);
    }
}

/** An award of the guild's welfare page waits. */
export class ActGangFlag extends FlagBase {
    static get Ins(): ActGangFlag {
        return Ins(ActGangFlag);
    }

    override flagID = FLAG.actGang;

    protected override triggers(): FlagTriggers {
        return { events: [EVT_ACTIVITY_INFO, EVT_GUILD_INFO, EVT_GUILD_LEFT] };
    }

    override UpdateOp(): void {
        this.Reset();
        this.Set(!!VQGuildMgr.Ins.GetMyGuildId() && VQWelfareGangMgr.Ins.CanGet());
    }
}
