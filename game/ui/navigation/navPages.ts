import { UIMgr, type UISkinBase } from '#core';
import {
    Flag,
    GUILD_OPEN_LEV,
    GuildBossFlag,
    GuildFlag,
    MARRIAGE_OPN_LEV,
    MARRIAGE_TEAM_COPY_OPN_LEV,
    OpenSubWnd,
    RING_OPN_LEV,
    s_sys_open_limit,
    SHEN_OPN_LEV,
    SOUL_OPN_LEV,
    TEAM_OPN_LEV,
    TITLE_OPEN_LEV,
    ui,
    VipWelfareFlag,
    VQGuildMapFlag,
} from '#game';

/** Flags of the red dots. */
const VIP_WELFARE = 13,
    ACTIVE = 18,
    AUCTION = 27,
    MAIDS = 39,
    TREASURES = 42,
    LOOKS = 68,
    PRAYER = 76,
    RING = 154,
    SHOPS = 166,
    GROWTH = 169,
    FAMILY_RACE = 228;
const WND_GROWTH = 473,
    WND_ACTIVE = 501;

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

const from = (lev: number) => ({ lev: () => lev });
const sysLev = (id: number) => ({ lev: () => s_sys_open_limit.Ins.getLev(id) });
const sys = (id: number, module = 0) => ({ ...sysLev(id), day: () => s_sys_open_limit.Ins.getDay(id), module });
const flag = (id: number, key: number) => ({ flag: () => Flag.Get(id, key) });
const growth = (mainType: number, title: number) => ({
    open: () => ui.openFor(WND_GROWTH, mainType),
    rule: [title, title + 1] as [number, number],
});
const active = (kind: number) => ({ open: () => ui.openFor(WND_ACTIVE, kind), ...flag(ACTIVE, Math.min(kind, 2)) });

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
export const GUILD_WNDS: readonly number[] = [542, 530, 529, 531, 501, 519, 518, 517];
const WND_GUILD = 542,
    WND_COPY = 61;

function guildDuty(): boolean {
    const guild = GuildFlag.Ins;
    return (
        guild.AddCache ||
        guild.ExpFlag ||
        guild.BattleFlag ||
        guild.ShopFlag ||
        GuildBossFlag.Ins.Get() ||
        VQGuildMapFlag.Ins.Get() ||
        [[PRAYER], [ACTIVE, 3], [ACTIVE, 10000], [AUCTION, 1], [SHOPS, 132], [FAMILY_RACE]].some(
            ([id, ...keys]) => Flag.Get(id, ...keys) !== 0,
        )
    );
}

/** A tab of the guild: nothing else of it stays open. */
const guild = (open: OpenTab): { open: OpenTab } => ({
    open: (frame, ...rest) => {
        for (const id of GUILD_WNDS) UIMgr.Ins.CloseWindow(id);
        open(frame, ...rest);
    },
});

/** The pages by their number. */
export function makeNavPages(): NavPage[] {
    const guildLev = from(GUILD_OPEN_LEV),
        married = from(MARRIAGE_OPN_LEV);
    return [
        {
            // 0 titles and dresses
            close: [494, 493],
            tabs: [
                { name: 40000234, ...from(TITLE_OPEN_LEV), ...flag(LOOKS, 8) },
                { name: 40000235, ...sysLev(39), ...flag(LOOKS, 9) },
            ],
        },
        {
            // 1 welfare of the VIP levels
            tabs: [
                { name: 34000209, flag: () => Flag.Get(VIP_WELFARE) },
                { name: 34000210, flag: () => !VipWelfareFlag.Ins.Click },
            ],
        },
        {
            // 2 ring tasks and teams
            tabs: [
                { name: 33000114, ...from(RING_OPN_LEV), ...flag(RING, 20) },
                { name: 33000115, ...from(TEAM_OPN_LEV), ...flag(RING, 23) },
                { name: 34000123, ...from(RING_OPN_LEV), ...flag(RING, 25) },
            ],
        },
        {
            // 3 looks of mounts
            close: [495],
            tabs: Array.from({ length: 5 }, () => ({ open: (frame, tab, param) => ui.openFor(495, tab, param, frame) }) as NavTab),
        },
        {
            // 4 liveness
            close: [WND_ACTIVE],
            tabs: [
                { name: 33000073, ...from(SOUL_OPN_LEV), ...active(1) },
                { name: 33000074, ...from(SHEN_OPN_LEV), ...active(2) },
            ],
        },
        {
            // 5 treasures
            close: [WND_GROWTH, 495],
            tabs: [
                { name: 40003233, ...sys(27), ...growth(7, 39000051), ...flag(TREASURES, 1) },
                { name: 40003234, ...sys(1, 1), ...growth(6, 39000061), ...flag(TREASURES, 2) },
                { name: 10400001, ...sys(2, 2), ...growth(10, 39000071), ...flag(TREASURES, 3) },
                { name: 40000415, ...sys(10, 10), ...growth(12, 39000091), ...flag(GROWTH, 12) },
                { name: 10400002, ...sys(3, 3), ...growth(11, 39000081), ...flag(TREASURES, 4) },
            ],
        },
        {
            // 6 guild
            wnd: 545,
            close: [...GUILD_WNDS],
            tabs: [
                {
                    name: 33000131,
                    ...guildLev,
                    flag: guildDuty,
                    rule: [34000452, 34000453],
                    ...guild((frame, _tab, _param, page) => {
                        OpenSubWnd(WND_GUILD, frame);
                        if (page) ui.callWndFn(WND_GUILD, 'setmCurPage', page);
                    }),
                },
                {
                    name: 33000132,
                    ...guildLev,
                    flag: () => GuildFlag.Ins.BuildCache,
                    rule: [34000452, 34000453],
                    ...guild(frame => OpenSubWnd(530, frame)),
                },
                {
                    name: 33000134,
                    ...guildLev,
                    flag: () => GuildFlag.Ins.SkillFlag,
                    rule: [34000452, 34000453],
                    ...guild(frame => OpenSubWnd(531, frame)),
                },
            ],
        },
        {
            // 7 drugs
            wnd: 546,
            close: [399, 398],
            tabs: [
                { name: 34000781, ...sys(31, 31), ...inside(399, 398) },
                { name: 34000782, ...sys(4, 4), ...inside(398, 399) },
            ],
        },
        {
            // 8 activities of the guild
            wnd: 545,
            close: [WND_ACTIVE],
            tabs: [
                { ...guildLev, ...active(3), ...flag(ACTIVE, 1) },
                { ...active(3), ...flag(ACTIVE, 2) },
            ],
        },
        {
            // 9 tasks by chapter
            close: [169, 823],
            tabs: [{ name: 3400893, ...inside(169, 823) }, inside(823, 169)],
        },
        {
            // 10 maids
            close: [WND_GROWTH, 495],
            tabs: [
                { name: 10400003, ...sysLev(20), ...growth(15, 10400007), ...flag(MAIDS, 1) },
                { name: 10400004, ...sys(5, 5), ...growth(16, 10400009), ...flag(MAIDS, 2) },
                { name: 10400005, ...sys(6, 6), ...growth(17, 10400011), ...flag(MAIDS, 3) },
                { name: 40000416, ...sys(11, 11), ...growth(13, 39000101), ...flag(GROWTH, 13) },
                { name: 10400006, ...sys(7, 7), ...growth(18, 10400013), ...flag(MAIDS, 5) },
            ],
        },
        {
            // 11 marriage
            close: [376, 176, 379],
            tabs: [
                { name: 5000002, ...married, ...plain(379, 176, 376) },
                { name: 5000003, ...married, ...inside(176, 379, 376) },
                {
                    name: 4009314,
                    ...from(MARRIAGE_TEAM_COPY_OPN_LEV),
                    open: frame => {
                        for (const id of [176, 379]) UIMgr.Ins.CloseWindow(id);
                        ui.callInsFn('WndCopyMarriage', 'OpenIn', WND_COPY, frame);
                    },
                },
            ],
        },
        { close: [380], tabs: [{ name: 5000002, ...married, ...plain(380) }] }, // 12
        { close: [450], tabs: [{ name: 4011531, ...married, rule: [4011547, 4011548] }] }, // 13
    ];
}
