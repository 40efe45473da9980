import { UIMgr, type UISkinBase } from '#core';
import {
    ACT_TYPE,
    AUCTION,
    AuctionFlag,
    CARD_KIND,
    Flag,
    FLAG,
    GUILD_OPEN_LEV,
    GUILD_DOT,
    LIVENESS,
    LIVENESS_DOT,
    MARRIAGE_OPN_LEV,
    MARRIAGE_TEAM_COPY_OPN_LEV,
    NAV_PAGE,
    OpenSubWnd,
    RING,
    RING_OPN_LEV,
    s_sys_open_limit,
    SHEN_OPN_LEV,
    SOUL_OPN_LEV,
    SYSTEM,
    TEAM_OPN_LEV,
    TITLE_OPEN_LEV,
    ui,
    VipWelfareFlag,
    WND,
    SHOP,
} from '#game';
import { TEXT } from '#texts';

/** What a tab opens, and what it needs to know of the frame. */
type OpenTab = (frame: UISkinBase | null, tab: number, param: unknown, familyPage: number) => void;

export interface NavTab {
    /** Text of its button; a tab without one is only reached by its number. */
    name?: number;
    lev?: () => number;
    day?: () => number;
    /** System that hides the tab as long as its preview is closed. */
    module?: number;
    open?: OpenTab;
    flag?: () => unknown;
    /** The growth line that it shows. */
    line?: number;
    /** The tab opens a pop-up over the page of the first tab, which stays selected. */
    popsUp?: true;
    /** Title and text of its rules. */
    rule?: [title: number, text: number];
}

export interface NavPage {
    /** Frame that shows the page. */
    wnd?: number;
    tabs: NavTab[];
    /** Windows that go when the page is left. */
    close?: number[];
}

/** Title and text of the growth lines' rules. */
const LINE_RULES: Record<number, [title: number, text: number]> = {
    [CARD_KIND.wing]: [TEXT.wingRulesTitle, TEXT.wingRules],
    [CARD_KIND.mount]: [TEXT.mountRulesTitle, TEXT.mountRules],
    [CARD_KIND.talisman]: [TEXT.talismanRulesTitle, TEXT.talismanRules],
    [CARD_KIND.weapon]: [TEXT.weaponRulesTitle, TEXT.weaponRules],
    [CARD_KIND.formation]: [TEXT.formationRulesTitle, TEXT.formationRules],
    [CARD_KIND.beast]: [TEXT.beastRulesTitle, TEXT.beastRules],
    [CARD_KIND.state]: [TEXT.stateRulesTitle, TEXT.stateRules],
    [CARD_KIND.maid]: [TEXT.maidRulesTitle, TEXT.maidRules],
    [CARD_KIND.warBook]: [TEXT.warBookRulesTitle, TEXT.warBookRules],
    [CARD_KIND.godSpear]: [TEXT.godSpearRulesTitle, TEXT.godSpearRules],
    [CARD_KIND.lineage]: [TEXT.lineageRulesTitle, TEXT.lineageRules],
    [CARD_KIND.specialArmour]: [TEXT.specialArmourRulesTitle, TEXT.specialArmourRules],
};

export const lineRule = (kind: number): [title: number, text: number] => LINE_RULES[kind];

const from = (lev: number) => ({ lev: () => lev });
const sysLev = (id: number) => ({ lev: () => s_sys_open_limit.Ins.getLev(id) });
const sys = (id: number) => ({ ...sysLev(id), day: () => s_sys_open_limit.Ins.getDay(id) });
/** The tab is hidden until the system's preview. */
const previewed = (id: number) => ({ ...sys(id), module: id });
const flag = (id: number, key: number) => ({ flag: () => Flag.Get(id, key) });
const growth = (mainType: number) => ({
    line: mainType,
    open: () => ui.openFor(WND.growthLine, mainType),
    rule: lineRule(mainType),
});
const active = (kind: number) => ({ open: () => ui.openFor(WND.liveness, kind), ...flag(FLAG.activeSys, Math.min(kind, 2)) });

/** Opens a window inside the frame, in place of the others that belong there. */
const inside = (id: number, ...others: number[]): { open: OpenTab } => ({
    open: frame => {
        for (const other of others) UIMgr.Ins.CloseWindow(other);
        OpenSubWnd(id, frame);
    },
});

const plain = (id: number, ...others: number[]): { open: OpenTab } => ({
    open: () => {
        for (const other of others) UIMgr.Ins.CloseWindow(other);
        UIMgr.Ins.OpenWindow(id);
    },
});

/** Windows of the guild. */
export const GUILD_WNDS: readonly number[] = [
    WND.guild,
    WND.guildHall,

    WND.guildSkills,
    WND.liveness,

    WND.guildBattleOwnDoors,
    WND.guildBattleOwnDoor,
];

function guildDuty(): boolean {
    const { applications, experience, shop, battle } = GUILD_DOT;
    return (
        AuctionFlag.Ins.GetFlag(AUCTION.guild) ||
        [applications, experience, shop, battle].some(key => Flag.Get(FLAG.guild, key)) ||
        [
            [FLAG.guildMap],
            [FLAG.fb],
            [FLAG.activeSys, LIVENESS.guild],
            [FLAG.activeSys, LIVENESS_DOT.guildRewards],
            [FLAG.shopGet, SHOP.guildExchange],
            [FLAG.familyRace],
        ].some(([id, ...keys]) => Flag.Get(id, ...keys) !== 0)
    );
}

/** A tab of the guild: nothing else of it stays open. */
const guild = (open: OpenTab): { open: OpenTab } => ({
    open: (frame, ...rest) => {
        for (const id of GUILD_WNDS) UIMgr.Ins.CloseWindow(id);
        open(frame, ...rest);
    },
});

export function makeNavPages(): Record<number, NavPage> {
    const guildLev = from(GUILD_OPEN_LEV),
        married = from(MARRIAGE_OPN_LEV);
    return {
        [NAV_PAGE.wardrobe]: {
            close: [WND.wardrobe, WND.wardrobeBonus],
            tabs: [
                { name: TEXT.tabTitles, ...from(TITLE_OPEN_LEV), ...flag(FLAG.fashion, CARD_KIND.title) },
                { name: TEXT.tabFashion, ...sysLev(SYSTEM.wardrobe), ...flag(FLAG.fashion, CARD_KIND.dress) },
            ],
        },
        [NAV_PAGE.vipWelfare]: {
            tabs: [
                { name: TEXT.tabDailyWelfare, flag: () => Flag.Get(FLAG.vipWelfare) },
                { name: TEXT.tabWeeklyOffers, flag: () => !VipWelfareFlag.Ins.Click },
            ],
        },
        [NAV_PAGE.ringTasks]: {
            tabs: [
                { name: TEXT.tabRingTask, ...from(RING_OPN_LEV), ...flag(FLAG.ringTask, RING.monsters) },
                { name: TEXT.tabTeam, ...from(TEAM_OPN_LEV), ...flag(FLAG.ringTask, RING.teamCopies) },
                { name: TEXT.tabEliteRing, ...from(RING_OPN_LEV), ...flag(FLAG.ringTask, RING.seniorCopies) },
            ],
        },
        [NAV_PAGE.looks]: {
            close: [WND.skinWardrobe],
            tabs: Array.from(
                { length: CARD_KIND.ring },
                () => ({ open: (frame, tab, param) => ui.openFor(WND.skinWardrobe, tab, param, frame) }) as NavTab,
            ),
        },
        [NAV_PAGE.liveness]: {
            close: [WND.liveness],
            tabs: [
                { name: TEXT.tabDailyActivity, ...from(SOUL_OPN_LEV), ...active(LIVENESS.daily) },
                { name: TEXT.tabAdvancedActivity, ...from(SHEN_OPN_LEV), ...active(LIVENESS.god) },
            ],
        },
        [NAV_PAGE.treasures]: {
            close: [WND.growthLine, WND.skinWardrobe],
            tabs: [
                { name: TEXT.tabTalisman, ...sys(SYSTEM.talisman), ...growth(CARD_KIND.talisman), ...flag(FLAG.cardTreasure, 1) },
                { name: TEXT.tabWeapon, ...previewed(SYSTEM.godWeapon), ...growth(CARD_KIND.weapon), ...flag(FLAG.cardTreasure, 2) },
                { name: TEXT.tabFormation, ...previewed(SYSTEM.formation), ...growth(CARD_KIND.formation), ...flag(FLAG.cardTreasure, 3) },
                { name: TEXT.tabBeast, ...previewed(SYSTEM.beast), ...growth(CARD_KIND.beast), ...flag(FLAG.spCard, 12) },
                { name: TEXT.tabState, ...previewed(SYSTEM.state), ...growth(CARD_KIND.state), ...flag(FLAG.cardTreasure, 4) },
            ],
        },
        [NAV_PAGE.guild]: {
            wnd: WND.guildNavigation,
            close: [...GUILD_WNDS],
            tabs: [
                {
                    name: TEXT.tabGuild,
                    ...guildLev,
                    flag: guildDuty,
                    rule: [TEXT.guildRulesTitle, TEXT.guildRules],
                    ...guild((frame, _tab, _param, page) => {
                        OpenSubWnd(WND.guild, frame);
                        if (page) ui.callWndFn(WND.guild, 'setmCurPage', page);
                    }),
                },
                {
                    name: TEXT.tabGuildHall,
                    ...guildLev,
                    flag: () => Flag.Get(FLAG.guild, GUILD_DOT.hall),
                    rule: [TEXT.guildRulesTitle, TEXT.guildRules],
                    ...guild(frame => OpenSubWnd(WND.guildHall, frame)),
                },
                {
                    name: TEXT.tabGuildSkills,
                    ...guildLev,
                    flag: () => Flag.Get(FLAG.guild, GUILD_DOT.skills),
                    rule: [TEXT.guildRulesTitle, TEXT.guildRules],
                    ...guild(frame => OpenSubWnd(WND.guildSkills, frame)),
                },
            ],
        },
        [NAV_PAGE.drugs]: {
            wnd: WND.drugNavigation,
            close: [WND.firstDrugPage, WND.secondDrugPage],
            tabs: [
                { name: TEXT.tabTrainingDrugs, ...previewed(SYSTEM.drug), ...inside(WND.firstDrugPage, WND.secondDrugPage) },
                { name: TEXT.tabAttributeDrugs, ...previewed(SYSTEM.attributeDrug), ...inside(WND.secondDrugPage, WND.firstDrugPage) },
            ],
        },
        [NAV_PAGE.guildLiveness]: {
            wnd: WND.guildNavigation,
            close: [WND.liveness],
            tabs: [
                { ...guildLev, ...active(LIVENESS.guild), ...flag(FLAG.activeSys, 1) },
                { ...active(LIVENESS.guild), ...flag(FLAG.activeSys, 2) },
            ],
        },
        [NAV_PAGE.chapterTasks]: {
            close: [WND.levelTasks, WND.chapterTasks],
            tabs: [{ name: TEXT.chapterTasks, ...inside(WND.levelTasks, WND.chapterTasks) }, inside(WND.chapterTasks, WND.levelTasks)],
        },
        [NAV_PAGE.maids]: {
            close: [WND.growthLine, WND.skinWardrobe],
            tabs: [
                { name: TEXT.tabMaid, ...sysLev(SYSTEM.maid), ...growth(CARD_KIND.maid), ...flag(FLAG.cardMaid, 1) },
                { name: TEXT.tabWarBook, ...previewed(SYSTEM.warBook), ...growth(CARD_KIND.warBook), ...flag(FLAG.cardMaid, 2) },
                { name: TEXT.tabGodSpear, ...previewed(SYSTEM.godSpear), ...growth(CARD_KIND.godSpear), ...flag(FLAG.cardMaid, 3) },
                { name: TEXT.tabLineage, ...previewed(SYSTEM.lineage), ...growth(CARD_KIND.lineage), ...flag(FLAG.spCard, 13) },
                {
                    name: TEXT.tabSpecialArmour,
                    ...previewed(SYSTEM.specialArmour),
                    ...growth(CARD_KIND.specialArmour),
                    ...flag(FLAG.cardMaid, 4),
                },
            ],
        },
        [NAV_PAGE.marriage]: {
            close: [WND.marriageCopy, WND.couple],
            tabs: [
                { name: TEXT.tabMarriage, ...married, ...plain(WND.couple, WND.marriageCopy) },
                {
                    // The shops for couples, over the couple's page
                    name: TEXT.tabLoveShop,
                    ...married,
                    popsUp: true,
                    open: (...page) => {
                        plain(WND.couple, WND.marriageCopy).open(...page);
                        ui.openFor(WND.loveShop);
                    },
                },
                {
                    name: TEXT.tabCoupleCopy,
                    ...from(MARRIAGE_TEAM_COPY_OPN_LEV),
                    open: frame => {
                        UIMgr.Ins.CloseWindow(WND.couple);
                        ui.callInsFn('WndCopyMarriage', 'OpenIn', ACT_TYPE.marriageCopy, frame);
                    },
                },
            ],
        },
        [NAV_PAGE.marriagePackages]: {
            close: [WND.marriagePackages],
            tabs: [{ name: TEXT.tabMarriage, ...married, ...plain(WND.marriagePackages) }],
        },
        [NAV_PAGE.weddingRing]: {
            close: [WND.weddingRing],
            tabs: [{ name: TEXT.tabWeddingRing, ...married, rule: [TEXT.weddingRingRulesTitle, TEXT.weddingRingRules] }],
        },
    };
}
