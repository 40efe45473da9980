import { escapeMarkup } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import {
    ACT_TYPE,
    ActiveSysMgr,
    ATTR,
    AUCTION,
    AuctionFlag,
    BattleMgr,
    ENABLE_FAMILY_AUCTION,
    Entries,
    type EntryRows,
    EVT_GUILD_ANNOUNCEMENT,
    EVT_GUILD_INFO,
    EVT_GUILD_JOB,
    EVT_GUILD_MEMBER_GONE,
    EVT_GUILD_RENAMED,
    EVT_RACE_RIVAL_GUILD,
    FAMILY_CONTEND_CFG,
    FAMILY_RACE_CFG,
    FLAG,
    GUILD_DOT,
    GUILD_EXPERIENCE_TAB,
    GUILD_JOB,
    HUNT_DOT,
    ITEM,
    LIVENESS,
    LIVENESS_DOT,
    MainCommon,
    MODIFY_FAMILY_NOTICE_FAMILY_LEV,
    NAV_PAGE,
    openGuild,
    type Opening,
    opensAtLevel,
    ownAttr,
    ReconnetMgr,
    s_active_equip,
    s_map,
    SHOP,
    TRANSITION,
    ui,
    VQAttrObserver,
    VQGuildMgr,
    WFML_OPEN,
    WFML_OPEN_DAY,
    WND,
    WndBase,
    WndNavMgr,
} from '#game';
import {
    askAboutGuild,
    FamilyContendMgr,
    FamilyRaceMgr,
    FmlBattleMgr,
    GUILD_EXP_DOT,
    GuildFlag,
    HuntBossMgr,
    MsgGuild,
    s_guild_job,
    s_guild_up,
    showGuildExp,
    WndCopyTeam,
} from '#late';
import type { FamilyMainSkin } from '#types';
import { TEXT } from '#texts';

/** How often windows ask what other members do meanwhile. */
export const GUILD_CHECK_MS = 10000;
const RENAME_GUILD = 1;
const RACE_COLOR = { left: 0x00ff1a, none: 0xff5214 };

/** The weekend's battle opens late, if at all. */
const weekendBattle: Opening = {
    check: showTip => !WFML_OPEN || MainCommon.CheckOpen(1, WFML_OPEN_DAY, showTip),
    hint: () => ui.text(TEXT.opensOnServerDay, WFML_OPEN_DAY),
};

/** An opening that also asks for a level of the guild. */
const forGrownGuild = (
    check: Opening['check'],
    { open_guild_lev, open_lev, open_day }: { open_guild_lev: number; open_lev: number; open_day: number },
): Opening => ({
    check,
    hint() {
        if ((VQGuildMgr.Ins.GetMyGuildInfo()?.lev ?? 0) < open_guild_lev) return ui.text(TEXT.unlocksAtGuildLevel, open_guild_lev);
        // A player who has contended for another guild today waits for the next contend.
        return MainCommon.CheckOpen(open_lev, open_day) ? ui.text(TEXT.relicOpensTomorrow) : opensAtLevel(open_lev, open_day).hint();
    },
});
const contend = forGrownGuild(showTip => FamilyContendMgr.Ins.canEnterMain(showTip), FAMILY_CONTEND_CFG),
    guildRace = forGrownGuild(showTip => FamilyRaceMgr.Ins.canEnterMain(showTip), FAMILY_RACE_CFG.condition);

const never: Opening = {
    check(showTip) {
        if (showTip) ui.tellNotOpen();
        return false;
    },
    hint: () => ui.text(TEXT.notOpenYet),
};

/** The player's guild, with an entry for each of its features on two pages. */
export class WndFamilyMain extends WndBase<FamilyMainSkin> {
    static get Ins(): WndFamilyMain {
        return Ins(WndFamilyMain);
    }
    static wnd = { id: WND.guild, skin: 'FamilyMainSkin' };

    private mCurPage = 1;
    private opensWithCopy = false;
    private entries!: Entries<FamilyMainSkin>;

    /** @param page 1 or 2 */
    setmCurPage(page: number): void {
        this.mCurPage = page;
        this.showPage();
    }

    private rows(): EntryRows<FamilyMainSkin> {
        const own = () => VQGuildMgr.Ins.GetMyGuildInfo();
        return {
            FamilyBattle: {
                wnd: WND.teamCopy,
                tap: () => this.onCopy(),
                lit: () => GuildFlag.Ins.CopyFlag && (own()?.lev ?? 0) >= firstCopyLevel(),
                on: { flags: [FLAG.guild] },
            },
            Family_map: {
                wnd: WND.guildMapPanel,
                tap: () => this.onMap(),
                dots: [FLAG.guildMap, [FLAG.shopGet, SHOP.guildExchange]],
            },
            Family_god: { wnd: WND.guildBeasts, dots: [FLAG.fb] },
            Family_shop: { wnd: WND.guildShop, dots: [[FLAG.guild, GUILD_DOT.shop]] },
            Family_battle: {
                wnd: WND.guildBattle,
                opens: weekendBattle,
                tap: () => ui.openFor(FmlBattleMgr.Ins.CanBet ? WND.guildBattleBetting : WND.guildBattle),
                dots: [FLAG.fbhpInfo, [FLAG.guild, GUILD_DOT.battle]],
            },
            Family_pk: {
                wnd: WND.guildContend,
                opens: contend,
                dots: [FLAG.familyContend],
            },
            Familyboss: {
                wnd: WND.huntHall,
                opens: { check: showTip => HuntBossMgr.Ins.checkOpen(showTip), hint: () => HuntBossMgr.Ins.lockHint },
                dots: [[FLAG.huntBoss, HUNT_DOT.fight]],
            },
            Familytreasure: {
                wnd: WND.liveness,
                tap: () => ui.openFor(WND.navigation, NAV_PAGE.guildLiveness),
                dots: [
                    [FLAG.activeSys, LIVENESS.guild],
                    [FLAG.activeSys, LIVENESS_DOT.guildRewards],
                ],
            },
            rb1: { opens: never, tap() {} },
            rb3: { opens: never, tap() {} },

            FamilyMember_manage: { wnd: WND.guildMembers, dots: [[FLAG.guild, GUILD_DOT.applications], FLAG.redEnvelope] },
            FamilyRank_view: { wnd: WND.guildRank },
            family_recruit: { shows: () => s_guild_job.Ins.canWorldAdd(own()?.job ?? 0), tap: () => MsgGuild.RecruitReq().send() },
            bt_wzdh: {
                wnd: WND.guildExperience,
                tap: () => ui.openFor(WND.guildExperience, GUILD_EXPERIENCE_TAB.experience),
                dots: [[FLAG.guildExp, GUILD_EXP_DOT.experience]],
            },
            exchange: {
                wnd: WND.guildExperience,
                tap: () => ui.openFor(WND.guildExperience, GUILD_EXPERIENCE_TAB.exchange),
                dots: [[FLAG.guildExp, GUILD_EXP_DOT.exchange]],
            },
            Family_sale: {
                wnd: WND.auction,
                shows: () => !!ENABLE_FAMILY_AUCTION,
                tap: () => ui.openFor(WND.auction, AUCTION.guild),
                lit: () => !!AuctionFlag.Ins.GetFlag(AUCTION.guild),
                on: { flags: [FLAG.auction] },
            },
            gzjl0: { wnd: WND.guildWages },
            slbx_g: { wnd: WND.huntBoxes, dots: [[FLAG.huntBoss, HUNT_DOT.award]] },
        };
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.entries = new Entries<FamilyMainSkin>(this.curSkin!, this.rows(), () => this.showPageDots());
        this.AddEvt('Announce', this.onAnno);
        this.AddEvt('announcement', this.readAnnouncement);
        this.AddEvt('BtnChangeName', () => ui.openFor(WND.rename, RENAME_GUILD));
        this.AddEvt('rule_leader', () => ui.openFor(WND.rules, TEXT.guildRulesTitle, TEXT.guildRules));
        this.AddEvt('devote', () => ui.openFor(WND.itemTip, false, ITEM.guildContribution));
        this.AddEvt('Family_set', () => ui.openFor(WND.guildJoinSettings));
        this.AddEvt('Family_stepout', () => this.onCheckOut());
        this.AddEvt('leave_copy', () => {
            this.showCopy(false);
            ui.dropSecondTap();
        });
        this.AddEvt('btn_left0', () => this.setmCurPage(1));
        this.AddEvt('btn_right0', () => this.setmCurPage(2));
        this.AddEvt('rb2', () => (ui.isBuilt(WND.guildRace) ? ui.openFor(WND.guildRace) : ui.tellNotOpen()));
    }

    override OnInit(): void {
        super.OnInit();
        this.showCopy(this.opensWithCopy);
        this.opensWithCopy = false;
        this.untilHidden(this.entries.start());
        for (const event of [EVT_GUILD_ANNOUNCEMENT, EVT_GUILD_RENAMED, EVT_GUILD_MEMBER_GONE, EVT_GUILD_JOB, EVT_GUILD_INFO])
            this.listen(Observer, event, this.OnUpdateUI);
        this.listen(Observer, EVT_RACE_RIVAL_GUILD, this.updateFamilyRace);
        this.listen(VQAttrObserver, ITEM.guildContribution, this.OnUpdateUI);
        this.bindDot(this.curSkin?.rb2.ghz_flag, FLAG.familyRace);
        for (const id of [FLAG.guild, FLAG.redEnvelope, FLAG.auction]) this.listenFlag(id, () => WndNavMgr.Ins.onFlag(NAV_PAGE.guild));
        this.ask();
        this.every(GUILD_CHECK_MS, () => MsgGuild.CreateQueryMyInfo().send());
    }

    /** The guild's copy closes as well: its rooms would go on joining fights by themselves. */
    override OnHideWindow(): void {
        super.OnHideWindow();
        this.closeAllSubWnds();
    }

    private ask(): void {
        MsgGuild.CreateQueryMyInfo().send();
        askAboutGuild();
        askForMembers();
        FamilyContendMgr.Ins.queryGuildBattleInfo();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            guild = VQGuildMgr.Ins.GetMyGuildInfo();
        if (!skin) return;
        this.entries.refresh();
        this.showPage();
        this.updateFamilyRace();
        this.showActLook();
        if (!guild) return;
        guild.devote = ownAttr(ITEM.guildContribution);
        const jobs = s_guild_job.Ins;
        ui.SetText(skin.FamilyAnnounce, guild.announce || ui.text(TEXT.noGuildAnnouncement));
        ui.ShowCtrl(skin.more, skin.FamilyAnnounce.numLines > 1);
        ui.SetText(skin.qqqun, guild.qq || ui.text(TEXT.noneYet));
        ui.SetText(skin.family_lev, guild.lev);
        ui.SetText(skin.family_battle_power, MainCommon.MoneyFormate(guild.battlePower));
        ui.SetText(skin.FamilyName, guild.guildName);
        ui.SetText(skin.FamilInfo, guild.leaderName);
        ui.SetText(skin.FamilyRank, guild.pos || ui.text(TEXT.unranked));
        ui.SetText(skin.own_contribution, guild.devote);
        ui.SetText(skin.FamilyMember, `${guild.memberNum}/${s_guild_up.Ins.GetMaxMember(guild.lev)}`);
        showGuildExp(skin.exp_pro, guild);
        ui.SetBtnText(skin.Family_stepout, ui.text(guild.job === GUILD_JOB.leader ? TEXT.guildLeaderAffairs : TEXT.leaveGuild));
        ui.toggleAbleShow(skin.Announce, guild.lev >= MODIFY_FAMILY_NOTICE_FAMILY_LEV && jobs.canSetAnno(guild.job));
        ui.showInLayout(skin.BtnChangeName, jobs.canRename(guild.job));
        ui.ShowCtrl(skin.Family_set, guild.job >= GUILD_JOB.viceLeader);
    }

    // Pages

    /** The second page exists for the guilds' race. */
    private showPage(): void {
        const skin = this.curSkin,
            hasPages = !!FAMILY_RACE_CFG.condition.is_open && ui.isBuilt(WND.guildRace);
        if (!skin) return;
        if (!hasPages) this.mCurPage = 1;
        ui.ShowCtrl(skin.page1, this.mCurPage === 1);
        ui.ShowCtrl(skin.page2, this.mCurPage === 2);
        ui.ShowCtrl(skin.btn_left0.parent, hasPages && this.mCurPage === 2);
        ui.ShowCtrl(skin.btn_right0.parent, hasPages && this.mCurPage === 1);
        this.showPageDots();
    }

    /** The arrow to the other page shows whether something is to do there. */
    private showPageDots(): void {
        const skin = this.curSkin;
        if (!skin) return;
        const first = skin.page1.children as readonly { visible: boolean; flag?: { visible: boolean } }[];
        ui.ShowCtrl(
            skin.btn_left_flag0,
            first.some(it => it.visible && it.flag?.visible),
        );
        ui.ShowCtrl(skin.btn_right_flag0, skin.rb2.ghz_flag.visible);
    }

    private updateFamilyRace(): void {
        const race = FamilyRaceMgr.Ins,
            part = this.curSkin?.rb2;
        if (!part) return;
        const { leftFightTimes: left, hasRival } = race,
            rival = race.rivalFamilyInfo?.getDesc() ?? '';
        const isOpen = guildRace.check(false);
        ui.ShowCtrl(part.ghz_fight_g, !isOpen || race.canReqRivalID());
        ui.SetTextFlow(
            part.fight_num,
            isOpen
                ? ui.text(TEXT.guildRaceAttacksLeft, left > 0 ? RACE_COLOR.left : RACE_COLOR.none, left, FAMILY_RACE_CFG.player_max_times)
                : guildRace.hint(),
        );
        ui.SetText(part.family_name, rival);
        ui.SetText(
            part.labelDisplay,
            hasRival ? rival : ui.text(race.canReqRivalID() ? TEXT.raceRivalBeingSought : TEXT.guildRaceRulesTitle),
        );
        for (const it of [part.battle_bg, part.battle_num, part.family_name]) ui.ShowCtrl(it, hasRival);
    }

    /** The newest look of the guild's liveness track. */
    showActLook(): void {
        const track = ActiveSysMgr.Ins.GetEquip(LIVENESS.guild),
            looks = s_active_equip.Ins;
        MainCommon.SetActiveEquip(
            this.curSkin?.act_look,
            LIVENESS.guild,
            track ? looks.GetLookLev(looks.GetLook(LIVENESS.guild, track.lev)) : 0,
        );
    }

    // Entries

    /** The guild's copy opens inside this window, in place of the entries. */
    onCopy(): void {
        if (UIMgr.Ins.IsWndVisible(WND.guild)) return this.showCopy(true);
        this.opensWithCopy = !!VQGuildMgr.Ins.GetMyGuildId();
        openGuild();
    }

    showCopy(isOpen: boolean): void {
        ui.ShowCtrl(this.curSkin?.hub, !isOpen);
        ui.ShowCtrl(this.curSkin?.copy_g, isOpen);
        if (isOpen) WndCopyTeam.Ins.OpenIn(ACT_TYPE.guildCopy, 0, this.curSkin);
        else this.closeAllSubWnds();
    }

    private onMap(): void {
        const map = s_map.Ins.QueryByLev(ACT_TYPE.guildMap, ownAttr(ATTR.level));
        const battle = BattleMgr.Ins,
            isThere = battle.GetCurMapData()?.activity_type === ACT_TYPE.guildMap;
        if (isThere || (map && battle.TryEnterMap(map, true, TRANSITION.ordinary))) UIMgr.Ins.CloseAllWindow();
        else ui.refuse(TEXT.battleRunning);
    }

    private onAnno(): void {
        const guild = VQGuildMgr.Ins.GetMyGuildInfo();
        if (!guild) return;
        if (guild.lev < MODIFY_FAMILY_NOTICE_FAMILY_LEV) ui.refuse(TEXT.opensAtGuildLevel, MODIFY_FAMILY_NOTICE_FAMILY_LEV);
        else if (s_guild_job.Ins.canSetAnno(guild.job)) ui.openFor(WND.guildAnnouncement);
        else ui.refuse(TEXT.noRightInGuild);
    }

    /** Opens the whole announcement: the page has room only for its first line. */
    private readAnnouncement(): void {
        const guild = VQGuildMgr.Ins.GetMyGuildInfo();
        if (guild?.announce) ui.openFor(WND.rules, guild.guildName, escapeMarkup(guild.announce));
    }

    private onCheckOut(hasWaited = false): void {
        const me = VQGuildMgr.Ins.GetMyGuildMember(ownAttr(ATTR.id));
        if (!this.IsSkinShow()) return;
        if (me) ui.openFor(WND.guildMemberActions, me);
        // The members may still be on their way.
        else if (!hasWaited) ReconnetMgr.Ins.whenAnswered(() => this.onCheckOut(true));
    }
}

/** Guild level that the first map of the guild's copy needs. */
const firstCopyLevel = () => s_map.Ins.QueryFst(ACT_TYPE.guildCopy)?.needlev ?? Infinity;

/** Asks for the members, of whom there may be one more by now. */
export function askForMembers(): void {
    const guild = VQGuildMgr.Ins.GetMyGuildInfo();
    if (guild) MsgGuild.CreateGetMembers(guild.idGuild, 0, guild.memberNum + 1).send();
}

/** Officers ask for those who want to join. */
export function askForApplications(): void {
    if (s_guild_job.Ins.canAddMem(VQGuildMgr.Ins.GetMyGuildInfo()?.job ?? 0)) MsgGuild.CreateGetJoinList().send();
}
