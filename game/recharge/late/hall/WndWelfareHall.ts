import { Ins, Observer } from '#core';
import {
    Config,
    DEPTH,
    ENABLE_VIP_WELFARE,
    EVT_NOTICE,
    ExpReturnMgr,
    FLAG,
    FourTimesRechargeMgr,
    GOD_MER_OPEN_LEV,
    GodMerMgr,
    MainCommon,
    MINE_DOT,
    PETCARDLEV,
    PublicNoticeMgr,
    s_achieve,
    VQAchCateObserver,
    RechargeFirstMgr,
    s_privilege,
    s_sys_open_limit,
    SYSTEM,
    UIFlyWndMgr,
    VQGuildMgr,
    WEEK_CARD_OPEN_FLAG,
    WND,
    BsnsSerInfoMgr,
    DAILY_GIFT_OPEN_FLAG,
} from '#game';
import { GOD_GOALS, hallFund, MineMgr, WndPageHub, WndQuestionnaire, type HubPage } from '#late';
import { TEXT } from '#texts';

/** The tabs that others lead to. */
export const HALL_TAB = { notice: 5, vipWelfare: 25, earnedCards: 14, petCard: 12, treasureBox: 15 } as const;

const pays = () => !Config.NOT_SHOW_PAY;
const isCardOpen = (card: number) => s_privilege.Ins.isOpen(card);

function mayOpenArtifact(): boolean {
    if (!s_sys_open_limit.Ins.checkOpen(SYSTEM.artifactPrivilege, true)) return false;
    if (!RechargeFirstMgr.Ins.isRechargeFirstGot()) UIFlyWndMgr.Ins.openErrorTipWindow2(TEXT.hallNeedsFirstRecharge);
    return RechargeFirstMgr.Ins.isRechargeFirstGot();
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
        { key: HALL_TAB.earnedCards, label: TEXT.supremeMonthCard, icon: 'act_first_png', wnd: WND.firstPrivilegeCard, shows: () => pays() && isCardOpen(1), mayOpen: () => s_privilege.Ins.isOpen(1, true), dots: [FLAG.privilege] },
        { key: 3, label: TEXT.monthCard, icon: 'act_day_png', wnd: WND.monthCard, shows: pays, dots: [FLAG.monthCard] },
        { key: 8, label: TEXT.weekCard, icon: 'act_day_png', wnd: WND.weekCard, shows: () => pays() && WEEK_CARD_OPEN_FLAG, dots: [FLAG.weekCard] },
        { key: HALL_TAB.petCard, label: TEXT.petCard, icon: 'act_friend_png', wnd: WND.petCard, shows: () => pays() && MainCommon.CheckTeamLev(PETCARDLEV), dots: [FLAG.petCard] },
        { key: 39, label: TEXT.privilegeCard, icon: 'act_chest_png', wnd: WND.weekCardPrivileges, shows: () => pays() && isCardOpen(101), dots: [FLAG.newWeekCard] },
        { key: 40, label: TEXT.petPrivilege, icon: 'act_egg_png', wnd: WND.petWeekCard, shows: () => pays() && isCardOpen(104), dots: [FLAG.petWeekCard] },
        { key: 33, label: TEXT.artifactPrivilege, icon: 'act_forge_png', wnd: WND.artifactPrivilege, shows: pays, mayOpen: mayOpenArtifact, dots: [FLAG.artifactPrivilege] },
        { key: 34, label: TEXT.minePrivilege, icon: 'act_chest_png', wnd: WND.minePrivilege, shows: () => pays() && MineMgr.Ins.isMineOpen(), dots: [[FLAG.mine, MINE_DOT.privilege]] },
        { key: 13, label: TEXT.fivefoldRecharge, icon: 'act_shop_png', wnd: WND.fourTimesRecharge, shows: () => FourTimesRechargeMgr.Ins.isShow(), dots: [FLAG.rechargeFourTimes] },
        { key: 9, label: TEXT.lifetimeVipCard, icon: 'act_first_png', wnd: WND.lifelongVipCard, shows: pays, dots: [FLAG.vipLifelong, FLAG.sVipLifelong] },
        { key: 35, label: TEXT.rainbowLamp, icon: 'act_lantern_png', wnd: WND.rechargeCycle, shows: pays, dots: [FLAG.cycleLight] },
        { key: 10, label: TEXT.vipDailyGifts, icon: 'act_gift_png', wnd: WND.dailyGifts, shows: () => pays() && DAILY_GIFT_OPEN_FLAG, dots: [FLAG.giftDaily] },
        { key: 17, label: TEXT.openingGifts, icon: 'act_gift_png', wnd: WND.threeGiftPackages, shows: pays, dots: [FLAG.actThree] },
        { key: 18, label: TEXT.hallRechargeDays, icon: 'act_day_png', wnd: WND.sevenDayRecharge, shows: () => pays() && BsnsSerInfoMgr.Ins.GetLeftTime(272) > 0, dots: [FLAG.seven] },
        { key: 22, label: TEXT.growthFund, icon: 'act_rank_png', wnd: WND.levelFund, args: () => [hallFund()], shows: () => pays() && !!hallFund(), lit: () => BsnsSerInfoMgr.Ins.GetFlag(hallFund()) },
        { key: HALL_TAB.vipWelfare, label: TEXT.vipWelfare, icon: 'act_gift_png', wnd: WND.vipWelfare, args: () => [1, 0], shows: () => pays() && !!ENABLE_VIP_WELFARE, dots: [FLAG.vipWelfare] },
        { key: 26, label: TEXT.guildWelfare, icon: 'act_friend_png', wnd: WND.guildWelfare, shows: () => !!VQGuildMgr.Ins.GetMyGuildId(), dots: [FLAG.actGang] },
        { key: 20, label: TEXT.recruitmentWelfare, icon: 'act_boss_png', wnd: WND.godMercenaryAchievements, args: () => [GOD_GOALS.recruits], shows: () => MainCommon.CheckTeamLev(GOD_MER_OPEN_LEV) && !s_achieve.Ins.IsDone(GOD_GOALS.recruits), lit: () => s_achieve.Ins.CanGet(GOD_GOALS.recruits) },
        { key: 32, label: TEXT.summoningOffers, icon: 'act_egg_png', wnd: WND.callDiscounts, shows: () => MainCommon.CheckTeamLev(GOD_MER_OPEN_LEV) && GodMerMgr.Ins.HasDiscount(), dots: [FLAG.gmCallDis] },
        { key: 1, label: TEXT.hallDailySignIn, icon: 'act_day_png', wnd: WND.signIn, dots: [FLAG.actSign] },
        { key: 11, label: TEXT.expRetrieval, icon: 'act_arena_png', wnd: WND.experienceReturn, shows: () => ExpReturnMgr.Ins.CanGetExpReturn(), dots: [FLAG.expReturn] },
        { key: 28, label: TEXT.jadePavilion, icon: 'act_lantern_png', wnd: WND.jadePavilion, dots: [FLAG.jadePavilion] },
        { key: HALL_TAB.treasureBox, label: TEXT.treasureBoxes, icon: 'act_chest_png', wnd: WND.treasureBox, dots: [FLAG.treasureBox] },
        { key: 23, label: TEXT.luckyDraw, icon: 'act_egg_png', wnd: WND.luckyTurntable, dots: [FLAG.dayLimit] },
        { key: 38, label: TEXT.survey, icon: 'act_task_png', wnd: WND.questionnaire, shows: () => WndQuestionnaire.Ins.isOpen, dots: [FLAG.questionnaire] },
        { key: 4, label: TEXT.giftCode, icon: 'act_gift_png', wnd: WND.giftCode },
        { key: 36, label: TEXT.fraudPrevention, icon: 'act_guild_png', wnd: WND.antiFraudNotice, dots: [FLAG.preventFraud] },
        { key: HALL_TAB.notice, label: TEXT.hallNotice, icon: 'act_mail_png', wnd: WND.publicNotice, args: () => [5] },
        { key: 6, label: TEXT.updateNotice, icon: 'act_mail_png', wnd: WND.updateNotice, args: () => [6], shows: () => PublicNoticeMgr.Ins.HasUpdNotice() },
    ];

    override openFor(key: number = Config.NOT_SHOW_PAY ? HALL_TAB.notice : 0): void {
        super.openFor(key);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_NOTICE, this.OnUpdateUI);
        this.listen(VQAchCateObserver, GOD_GOALS.recruits, this.OnUpdateUI);
    }
}
