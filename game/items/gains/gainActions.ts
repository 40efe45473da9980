import { coloured, setTimeout } from '#engine';
import { Observer, UIMgr } from '#core';
import {
    ACT_TYPE,
    AMDynInfoMgr,
    BattleMgr,
    CARD_KIND,
    EVT_GAINS_104,
    EVT_GAINS_82,
    EVT_RECHARGE_AWARD_SHOWN,
    GAIN,
    gainEntries,
    GET_TIP_EQUIPS,
    GetColorByQua,
    GuideNewMgr,
    IsGoldEquip,
    IsRedEquip,
    ITEM,
    OfflineGiftMgr,
    postGainLine,
    s_card,
    s_item_type,
    s_map,
    toastGains,
    ui,
    UIFlyWndMgr,
    VQComStr,
    WND,
    VQLotteryInfoMgr,
    WndSwapSettle,
    WndTask,
    type Gains,
} from '#game';
import { TEXT } from '#texts';

type Action = (gains: Gains, method: number) => void;

/** Items of this quality and above announce the god mercenary that they activate. */
const ANNOUNCED_QUALITY = 6;
const EGG_BOARDS = [WND.goldenEggs, WND.treasureWheel];

const shownOf = (gains: Gains) => gainEntries(gains).map(([itemType, item_data]) => ({ itemType, item_data }));
const award = (gains: Gains) => ui.openFor(WND.drawResult, AMDynInfoMgr.Ins.gatherAward(gains));
const toasts = (gains: Gains) => AMDynInfoMgr.Ins.ShowNormalFlyWnd(gains);

function toastLast(gains: Gains): void {
    const last = gainEntries(gains).at(-1);
    if (last) UIFlyWndMgr.Ins.openGetItemWindow(...last);
}

function nextTask(delay: number): void {
    WndTask.Ins.OnGetNew(delay);
}

/** The guide goes on once the task on a map of that activity is done. */
function advanceGuide(activityType: number): void {
    const map = s_map.Ins.Query(WndTask.Ins.CurNewItem?.mapId ?? 0);
    if (map?.activity_type === activityType && GuideNewMgr.Ins.GetReq(map.id) === 1) GuideNewMgr.Ins.setReq(map.id, 2);
}

/** What happens when a group closes, by its method. Each action gets a copy of the gains that it may keep. */
const ACTIONS: [methods: number[], action: Action][] = [
    // The award window
    [[GAIN.awardWindow, GAIN.newAmulets, 6, 44, 73, 81, 84, 91, 94, 97, 101, 115, 130, 131, 132, 135, 136, 140, 143, 145], award],
    [[153, 158, 166, 168, 176, 189, 191, 192, 197, 199, 200, 204, 205, 207, 208, 213, 214, 220, 310], award],
    [
        [100, 175],
        gains => {
            WndSwapSettle.Ins.SetIsPlayEffect(true);
            award(gains);
        },
    ],
    [[209], gains => ui.openFor(WND.drawResult, gains, 0, 0, false, false, false)],
    [[218], gains => Object.keys(gains).length && award(gains)],
    [
        [GAIN.contendSweep],
        gains => {
            ui.callInsFn('FamilyContendMgr', 'setAwardEnd', false);
            const score = ui.callInsFn('FamilyContendMgr', 'getIncScore') ?? 0;
            award(score > 0 ? { ...gains, [ITEM.contendScore]: score } : gains);
        },
    ],
    [
        [149],
        gains => {
            for (const [type, amount] of gainEntries(gains)) {
                const row = s_item_type.Ins.Query(type);
                if (!row) continue;
                const name = coloured(GetColorByQua(row.quantity), row.name);
                postGainLine(ui.text(TEXT.systemMessage), VQComStr.Ins.Format2(TEXT.dugUpWithTreasureMap, [name, amount]));
            }
            ui.openFor(WND.drawResult, gains, 0, 0, false, true);
        },
    ],
    [
        [198],
        gains => {
            award(gains);
            for (const [type] of gainEntries(gains)) if (GET_TIP_EQUIPS.includes(type)) ui.openFor(WND.itemGained, type, 1);
        },
    ],
    [[219], gains => ui.callWndFn(WND.carnivalLottery, 'showLotteryAni', shownOf(gains), () => award(gains))],
    [[190], (gains, method) => ui.openFor(WND.drawResultSecond, gains, 0, method)],
    [[202], (gains, method) => ui.openFor(WND.drawResultWithText, gains, 0, method, true)],
    [[311], gains => ui.callInsFn('WndSwapSettle4QQCoupons', 'openFor', gains)],

    // Toasts
    [[38, 134], toasts],
    [
        [125, 127],
        gains => {
            toasts(gains);
            BattleMgr.Ins.ResetBattleRun();
            nextTask(500);
        },
    ],
    [
        [124],
        gains => {
            toasts(gains);
            advanceGuide(ACT_TYPE.guideCollect);
            nextTask(200);
        },
    ],
    [
        [126],
        gains => {
            toasts(gains);
            nextTask(200);
            advanceGuide(ACT_TYPE.guidePerson);
        },
    ],
    [
        [128],
        gains => {
            for (const [type, amount] of gainEntries(gains))
                if (IsGoldEquip(type) && !IsRedEquip(type)) ui.openFor(WND.itemGained, type, amount);
            toasts(gains);
        },
    ],
    [
        [GAIN.climb],
        gains => {
            AMDynInfoMgr.Ins.AddGiftBoradDxt(gains);
            toasts(gains);
        },
    ],
    [
        [GAIN.envelope],
        gains => {
            // The gains of a batch have no window of their own.
            if (ui.callInsFn('HBdropMgr', 'getHBNum')) toasts(gains);
            else ui.callInsFn('HBdropMgr', 'parseOpenHBData', gains);
        },
    ],
    [[255], gains => toastGains(gains)],
    [
        [GAIN.recruitShow],
        gains => {
            toastGains(gains);
            const items = gainEntries(gains).filter(([type]) => s_item_type.Ins.QueryQua(type) >= ANNOUNCED_QUALITY),
                cards = gainEntries(AMDynInfoMgr.Ins.GetDynCardInfo()).map(([type]) => s_card.Ins.Query(type)),
                gods = cards.filter(card => card?.mainType === CARD_KIND.godMercenary);
            for (const card of [...gods, ...items.map(([type]) => s_card.Ins.QueryByActItem(type))])
                if (card) ui.openFor(WND.recruitLeadIn, () => ui.openFor(WND.recruitShow, card.id));
        },
    ],
    [
        [104],
        gains => {
            Observer.dispatchEvent(EVT_GAINS_104);
            setTimeout(() => toastLast(gains), null, 1500);
        },
    ],
    [[120], toastLast],
    [
        [76],
        gains => ITEM.shop7Currency in gains && UIFlyWndMgr.Ins.openSuccessTipWindow2(TEXT.recruitScoreGained, gains[ITEM.shop7Currency]),
    ],

    // Features that show their gains themselves
    [[GAIN.silent, 103, 109, 111, 117, 152, 194], () => {}],
    [[85], gains => ui.callInsFn('LuckyLotteryMgr', 'storeLucky', gains)],
    [[GAIN.luckyBox], gains => ui.callInsFn('WndWelfareLucky', 'SetItemInfo', gains)],
    [[GAIN.lotteryBox], gains => ui.callInsFn('WndLotteryBox', 'SetItemInfo', gains)],
    [
        [GAIN.goldenEggs],
        gains => {
            // The board shows them after its animation. If it was closed meanwhile, nobody else would.
            if (EGG_BOARDS.some(id => UIMgr.Ins.IsWndOpn(id))) VQLotteryInfoMgr.Ins.LotteryObj = gains;
            else ui.openFor(WND.drawResult, gains);
        },
    ],
    [
        [GAIN.wheel],
        gains => {
            VQLotteryInfoMgr.Ins.LotteryObj = gains;
            const isLucky = VQLotteryInfoMgr.Ins.OpenRing && !UIMgr.Ins.IsWndOpn(WND.mergeWheel);
            ui.callInsFn(isLucky ? 'WndRoulette' : 'WndMixRing', 'SetItemInfo', { ...gains });
        },
    ],
    [[GAIN.diceWalk], gains => ui.callInsFn('DicMgr', 'setWalkGains', gains)],
    [[GAIN.diceEvent], gains => ui.callInsFn('DicMgr', 'setEventGains', gains)],
    [[151], gains => ui.callInsFn('DockMgr', 'setBackItemInfo', gains)],
    [[185], gains => OfflineGiftMgr.Ins.setCurrAwardsInfo(gains)],
    [
        [210],
        gains => {
            OfflineGiftMgr.Ins.setCurrAwardsInfo(gains);
            OfflineGiftMgr.Ins.openOffline(1);
        },
    ],
    [[GAIN.expTeam], gains => ui.callInsFn('ExpTeamMgr', 'endAward', gains)],
    [[215], gains => ui.callInsFn('ChipPKMgr', 'addOneKeyAward', gains)],
    [[82], () => Observer.dispatchEvent(EVT_GAINS_82)],
    [[43], () => Observer.dispatchEvent(EVT_RECHARGE_AWARD_SHOWN)],
];

/** For any other method, `GAIN.toasts` among them. */
function toastWithCards(gains: Gains): void {
    toasts(gains);
    for (const [type, count] of gainEntries(AMDynInfoMgr.Ins.GetDynCardInfo())) {
        if (s_card.Ins.Query(type)) UIFlyWndMgr.Ins.openGetCardWindow(type, count);
    }
}

export function showGains(method: number, gains: Gains): void {
    (ACTIONS.find(([methods]) => methods.includes(method))?.[1] ?? toastWithCards)(gains, method);
}

export function onGroupOpened(method: number): void {
    if (method === GAIN.contendSweep) ui.callInsFn('FamilyContendMgr', 'setAwardBeg', true);
}
