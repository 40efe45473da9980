import { Ins, Observer } from '#core';
import {
    AchieveMgr,
    ACTIVITY,
    BsnsSerInfoMgr,
    Config,
    DAILY_GIFT_OPEN_FLAG,
    DEPTH,
    ENABLE_VIP_WELFARE,
    EVT_NOTICE,
    ExpReturnMgr,
    FLAG,
    FourTimesRechargeMgr,
    GOAL_CATEGORY,
    GOD_MER_OPEN_LEV,
    GOD_MER_RES_OPEN_LEV,
    GOAL,
    GodMerMgr,
    HALL_TAB,
    MainCommon,
    MINE_DOT,
    PETCARDLEV,
    PRIVILEGE_CARD,
    PublicNoticeMgr,
    RechargeFirstMgr,
    s_achieve,
    s_privilege,
    SYSTEM,
    ui,
    VQAchCateObserver,
    VQGuildMgr,
    WEEK_CARD_OPEN_FLAG,
    WND,
} from '#game';
import { GOD_GOALS, hallFund, MineMgr, WndPageHub, WndQuestionnaire, type HubPage } from '#late';
import { TEXT } from '#texts';

const pays = () => !Config.NOT_SHOW_PAY;
const isCardOpen = (card: number) => s_privilege.Ins.isOpen(card);

function mayOpenArtifact(): boolean {
    if (!MainCommon.requireSystem(SYSTEM.artifactPrivilege)) return false;
    return RechargeFirstMgr.Ins.isRechargeFirstGot() || ui.refuse(TEXT.hallNeedsFirstRecharge);
}

/** Cards, privileges, gifts and notices, each on a page of its own. */
export class WndWelfareHall extends WndPageHub {
    static get Ins(): WndWelfareHall {
        return Ins(WndWelfareHall);
    }
    static wnd = { id: WND.welfareHall, skin: 'PageHubSkin', zVal: DEPTH.recharge, need_black: true };

    protected readonly title = TEXT.welfareHall;
    // prettier-ignore
    protected readonly pages: readonly HubPage[] = [
        { key: HALL_TAB.earnedCards, label: TEXT.supremeMonthCard, icon: 'entry_card_png', wnd: WND.firstPrivilegeCard, shows: () => pays() && isCardOpen(PRIVILEGE_CARD.supremeWeek), mayOpen: () => s_privilege.Ins.isOpen(PRIVILEGE_CARD.supremeWeek, true), dots: [FLAG.privilege] },
        { key: HALL_TAB.monthCard, label: TEXT.monthCard, icon: 'entry_calendar_png', wnd: WND.monthCard, shows: pays, dots: [FLAG.monthCard] },
        { key: HALL_TAB.weekCard, label: TEXT.weekCard, icon: 'entry_days_png', wnd: WND.weekCard, shows: () => pays() && WEEK_CARD_OPEN_FLAG, dots: [FLAG.weekCard] },
        { key: HALL_TAB.petCard, label: TEXT.petCard, icon: 'entry_paw_png', wnd: WND.petCard, shows: () => pays() && MainCommon.CheckTeamLev(PETCARDLEV), dots: [FLAG.petCard] },
        { key: HALL_TAB.weekCardPrivileges, label: TEXT.privilegeCard, icon: 'entry_pass_png', wnd: WND.weekCardPrivileges, shows: () => pays() && isCardOpen(PRIVILEGE_CARD.explorer), dots: [FLAG.newWeekCard] },
        { key: HALL_TAB.petWeekCard, label: TEXT.petPrivilege, icon: 'entry_egg_png', wnd: WND.petWeekCard, shows: () => pays() && isCardOpen(PRIVILEGE_CARD.navigator), dots: [FLAG.petWeekCard] },
        { key: HALL_TAB.artifactPrivilege, label: TEXT.artifactPrivilege, icon: 'entry_artifact_png', wnd: WND.artifactPrivilege, shows: pays, mayOpen: mayOpenArtifact, dots: [FLAG.artifactPrivilege] },
        { key: HALL_TAB.minePrivilege, label: TEXT.minePrivilege, icon: 'entry_ore_png', wnd: WND.minePrivilege, shows: () => pays() && MineMgr.Ins.isMineOpen(), mayOpen: () => MineMgr.Ins.isMineOpen(true), dots: [[FLAG.mine, MINE_DOT.privilege]] },
        { key: HALL_TAB.fourTimesRecharge, label: TEXT.fivefoldRecharge, icon: 'entry_diamond_png', wnd: WND.fourTimesRecharge, shows: () => FourTimesRechargeMgr.Ins.isShow(), dots: [FLAG.rechargeFourTimes] },
        { key: HALL_TAB.lifelongVipCard, label: TEXT.lifetimeVipCard, icon: 'entry_vip_png', wnd: WND.lifelongVipCard, shows: pays, dots: [FLAG.vipLifelong, FLAG.sVipLifelong] },
        { key: HALL_TAB.rechargeCycle, label: TEXT.rainbowLamp, icon: 'entry_lantern_png', wnd: WND.rechargeCycle, shows: pays, dots: [FLAG.cycleLight] },
        { key: HALL_TAB.dailyGifts, label: TEXT.vipDailyGifts, icon: 'entry_gift_png', wnd: WND.dailyGifts, shows: () => pays() && DAILY_GIFT_OPEN_FLAG, dots: [FLAG.giftDaily] },
        { key: HALL_TAB.openingGifts, label: TEXT.openingGifts, icon: 'entry_package_png', wnd: WND.threeGiftPackages, shows: pays, dots: [FLAG.actThree] },
        { key: HALL_TAB.sevenDayRecharge, label: TEXT.hallRechargeDays, icon: 'entry_first_png', wnd: WND.sevenDayRecharge, shows: () => pays() && BsnsSerInfoMgr.Ins.GetLeftTime(ACTIVITY.sevenDayRecharge) > 0, dots: [FLAG.seven] },
        { key: HALL_TAB.levelFund, label: TEXT.growthFund, icon: 'entry_level_fund_png', wnd: WND.levelFund, args: () => [hallFund()], shows: () => pays() && !!hallFund(), lit: () => BsnsSerInfoMgr.Ins.GetFlag(hallFund()) || AchieveMgr.Ins.CanGetByAchType(GOAL.levelFundGift) },
        { key: HALL_TAB.vipWelfare, label: TEXT.vipWelfare, icon: 'entry_surprise_png', wnd: WND.vipWelfare, args: () => [1, 0], shows: () => pays() && !!ENABLE_VIP_WELFARE, dots: [FLAG.vipWelfare] },
        { key: HALL_TAB.guildWelfare, label: TEXT.guildWelfare, icon: 'entry_guild_png', wnd: WND.guildWelfare, shows: () => !!VQGuildMgr.Ins.GetMyGuildId(), dots: [FLAG.actGang] },
        { key: HALL_TAB.godMercenaryGoals, label: TEXT.recruitmentWelfare, icon: 'entry_recruit_png', wnd: WND.godMercenaryAchievements, args: () => [GOAL_CATEGORY.recruits], shows: () => MainCommon.CheckTeamLev(GOD_MER_RES_OPEN_LEV) && !s_achieve.Ins.IsDone(GOAL_CATEGORY.recruits), lit: () => s_achieve.Ins.CanGet(GOAL_CATEGORY.recruits) },
        { key: HALL_TAB.drawGoals, label: TEXT.recruitmentGoals, icon: 'entry_medal_png', wnd: WND.welfareLotteryAchievements, shows: () => MainCommon.CheckTeamLev(GOD_MER_RES_OPEN_LEV) && !s_achieve.Ins.IsDone(GOAL_CATEGORY.draws), lit: () => s_achieve.Ins.CanGet(GOAL_CATEGORY.draws) },
        { key: HALL_TAB.loginGifts, label: TEXT.loginWelfare, icon: 'entry_online_png', wnd: WND.godMercenaryAchievements, args: () => [GOAL_CATEGORY.godLogins], shows: () => !s_achieve.Ins.IsDone(GOAL_CATEGORY.godLogins), lit: () => s_achieve.Ins.CanGet(GOAL_CATEGORY.godLogins) },
        { key: HALL_TAB.callDiscounts, label: TEXT.summoningOffers, icon: 'entry_god_png', wnd: WND.callDiscounts, shows: () => MainCommon.CheckTeamLev(GOD_MER_OPEN_LEV) && GodMerMgr.Ins.HasDiscount(), dots: [FLAG.gmCallDis] },
        { key: HALL_TAB.signIn, label: TEXT.hallDailySignIn, icon: 'entry_daily_png', wnd: WND.signIn, dots: [FLAG.actSign] },
        { key: HALL_TAB.experienceReturn, label: TEXT.expRetrieval, icon: 'entry_ball_png', wnd: WND.experienceReturn, shows: () => ExpReturnMgr.Ins.CanGetExpReturn(), dots: [FLAG.expReturn] },
        { key: HALL_TAB.jadePavilion, label: TEXT.jadePavilion, icon: 'entry_jade_png', wnd: WND.jadePavilion, dots: [FLAG.jadePavilion] },
        { key: HALL_TAB.treasureBox, label: TEXT.treasureBoxes, icon: 'entry_chest_png', wnd: WND.treasureBox, dots: [FLAG.treasureBox] },
        { key: HALL_TAB.luckyTurntable, label: TEXT.luckyDraw, icon: 'entry_wheel_png', wnd: WND.luckyTurntable, dots: [FLAG.dayLimit] },
        { key: HALL_TAB.questionnaire, label: TEXT.survey, icon: 'entry_survey_png', wnd: WND.questionnaire, shows: () => WndQuestionnaire.Ins.isOpen, dots: [FLAG.questionnaire] },
        { key: HALL_TAB.giftCode, label: TEXT.giftCode, icon: 'entry_key_png', wnd: WND.giftCode },
        { key: HALL_TAB.antiFraudNotice, label: TEXT.fraudPrevention, icon: 'entry_shield_png', wnd: WND.antiFraudNotice, dots: [FLAG.preventFraud] },
        { key: HALL_TAB.notice, label: TEXT.hallNotice, icon: 'entry_notice_png', wnd: WND.publicNotice, args: () => [5] },
        { key: HALL_TAB.updateNotice, label: TEXT.updateNotice, icon: 'entry_update_png', wnd: WND.updateNotice, args: () => [6], shows: () => PublicNoticeMgr.Ins.HasUpdNotice() },
    ];

    /** An award waits on a page that has no red dot of its own to be read by. */
    get hasAward(): boolean {
        return this.pages.some(({ lit, shows }) => lit?.() && shows?.());
    }

    override openFor(key: number = pays() ? 0 : HALL_TAB.notice): void {
        // Where payment is hidden, so are the paid pages, but not all ways to them.
        if (!pays() && !this.shownPages.some(it => it.key === key)) ui.tellNotOpen();
        else super.openFor(key);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_NOTICE, this.OnUpdateUI);
        for (const category of [...GOD_GOALS, GOAL_CATEGORY.draws]) this.listen(VQAchCateObserver, category, this.OnUpdateUI);
    }
}
