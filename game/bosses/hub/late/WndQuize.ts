import { Ins, Observer, UIMgr } from '#core';
import {
    ACT_TYPE,
    ATTR,
    BaseItemRenderer,
    BOSS_HALL_TAB,
    CfgOpFunc,
    CLIMB,
    CLIMB_GOALS,
    COPY_TAB,
    DXT_CLOSE_TIME,
    DXT_OPEN_DAY,
    DXT_OPEN_LEV,
    DXT_OPEN_TIME,
    DxtMgr,
    ENABLE_CIRCLE_BOSS2,
    ENABLE_DXT,
    ENABLE_FSB,
    ENABLE_GOD_RELIC,
    ENABLE_PEOPLE_BOSS,
    ENABLE_SSJS,
    EVENT_RANK,
    EVT_GOD_RELIC,
    EVT_SERVER_DAY,
    FLAG,
    Flag,
    FSB_BEGIN_TIME,
    FSB_END_TIME,
    FSB_OPEN_DAY,
    FSB_OPEN_LEV,
    FSB_RANK_TYPE_BY_DAY,
    getCurHHMM,
    GOD_RELIC_GIFT,
    GOD_RELIC_OPEN_LEV,
    ITEM,
    JUMP,
    MainCommon,
    num2HHMM,
    partN,
    QUIZE_GIFT,
    s_activity_instance,
    s_gift,
    s_sys_open_limit,
    SerTimeMgr,
    SSJS_OPEN_LEV,
    SSJS_OPEN_SER_DAY,
    SYSTEM,
    ui,
    VQAttrObserver,
    VQComAttrMgr,
    WND,
    WndBase,
    type ClimbRun,
    type FlagKey,
} from '#game';
import { DartInfoMgr, GodRelicMgr, openRelicExchange, SSJSFlag } from '#late';
import type { HubActivityRowSkin, TimedHubSkin } from '#types';
import { TEXT } from '#texts';

const [FIRST_GOALS, ...SECOND_GOALS] = CLIMB_GOALS;
const BUTTONS = 4;

interface HubButton {
    label: number;
    /** The window that it leads to. Until that is built, the button is hidden. */
    wnd: number;
    shows?: () => boolean;
    tap: () => unknown;
    /** Outside these hours the button refuses. */
    isOpen?: () => boolean;
    isLit?: () => unknown;
}

/** One activity, or some that belong together. */
interface HubActivity {
    title: number;
    picture: string;
    /** Activities can be switched off for good. */
    isOn?: boolean;
    level: () => number;
    day?: () => number;
    /** A gift of `s_gift`; 0 for none. */
    gift: () => number;
    note?: () => string;
    buttons: readonly HubButton[];
}

const lit =
    (flag: number, ...keys: FlagKey[]) =>
    () =>
        Flag.Get(flag, ...keys);
const inSystems = (read: (system: number) => number) => Math.max(...[SYSTEM.escort, SYSTEM.escortRob].map(read));
const isOpen = ({ level, day }: HubActivity) => MainCommon.CheckOpen(level(), day?.() ?? 1);
const weekday = () => SerTimeMgr.Ins.ServerDate.getDay();

/** When carts can be escorted; twice a day they earn double. */
function escortTimes(): string {
    const row = s_activity_instance.Ins.Query(ACT_TYPE.shipDart),
        now = getCurHHMM();
    if (!row) return '';
    const window = row.windowAt(now),
        text = window
            ? ui.text(TEXT.activityOpenUntil, num2HHMM(window === 1 ? row.end_time : row.end_time2))
            : ui.text(TEXT.activityNextOpen, ...(s_activity_instance.Ins.getNextTime(ACT_TYPE.shipDart) ?? ['']));
    return DartInfoMgr.Ins.isInDouble() ? text + ui.text(TEXT.doubleGains) : text;
}

/** Today's end while the climb is open, else its hours. */
const climbTimes = (run: ClimbRun, hours: number, begin: number, end: number) => () =>
    DxtMgr.Ins.isShown(run) ? ui.text(TEXT.activityOpenUntil, num2HHMM(end)) : ui.text(hours, num2HHMM(begin), num2HHMM(end));

const ACTIVITIES: readonly HubActivity[] = [
    {
        title: TEXT.activityRelics,
        picture: 'relic_hall_png',
        isOn: !!ENABLE_GOD_RELIC,
        level: () => GOD_RELIC_OPEN_LEV,
        gift: () => GOD_RELIC_GIFT[GodRelicMgr.Ins.getopenType()]?.giftid ?? 0,
        note: () => GOD_RELIC_GIFT[GodRelicMgr.Ins.getopenType()]?.desc ?? '',
        buttons: [
            {
                label: TEXT.goToActivity,
                wnd: WND.godRelic,
                tap: () => CfgOpFunc(JUMP.godRelic),
                isLit: lit(FLAG.circleBoss, ACT_TYPE.circleBoss),
            },
            { label: TEXT.exchangeRelicPieces, wnd: WND.godRelicExchange, tap: openRelicExchange, isLit: () => GodRelicMgr.Ins.canConvert },
            { label: TEXT.showActivityDetails, wnd: WND.godRelicDetail, tap: () => ui.openFor(WND.godRelicDetail) },
        ],
    },
    {
        title: TEXT.activityPersonalBosses,
        picture: 'boss_lair_png',
        level: () => 1,
        gift: () => 0,
        buttons: [
            {
                label: TEXT.fightInActivity,
                wnd: WND.bossHall,
                tap: () => ui.openFor(WND.activityMapHub, COPY_TAB.personalBoss),
                isLit: lit(FLAG.personalBoss),
            },
            {
                label: TEXT.fightTogether,
                wnd: WND.bossHall,
                shows: () => !!ENABLE_PEOPLE_BOSS,
                tap: () => ui.openFor(WND.bossHall, BOSS_HALL_TAB.people),
                isLit: lit(FLAG.bossPeople),
            },
        ],
    },
    {
        title: TEXT.activityEscort,
        picture: 'escort_road_png',
        level: () => inSystems(it => s_sys_open_limit.Ins.getLev(it)),
        day: () => inSystems(it => s_sys_open_limit.Ins.getDay(it)),
        gift: () => QUIZE_GIFT[1]!,
        note: escortTimes,
        buttons: [
            { label: TEXT.escortCart, wnd: WND.escort, tap: () => CfgOpFunc(JUMP.escort), isLit: lit(FLAG.dart) },
            { label: TEXT.robCarts, wnd: WND.escortRobList, tap: () => CfgOpFunc(JUMP.escortRob), isLit: lit(FLAG.dartRob) },
        ],
    },
    {
        title: TEXT.activityChipDuel,
        picture: 'duel_scene_png',
        level: () => s_sys_open_limit.Ins.getLev(SYSTEM.chipPk),
        day: () => s_sys_open_limit.Ins.getDay(SYSTEM.chipPk),
        gift: () => 0,
        buttons: [{ label: TEXT.goToActivity, wnd: WND.chipDuel, tap: () => CfgOpFunc(JUMP.chipDuel), isLit: lit(FLAG.chipPK) }],
    },
    {
        title: TEXT.activityImmortalClimb,
        picture: 'tower_sky_png',
        isOn: !!ENABLE_DXT,
        level: () => DXT_OPEN_LEV,
        day: () => DXT_OPEN_DAY,
        gift: () => QUIZE_GIFT[6]!,
        note: climbTimes(CLIMB.first, TEXT.climbOpensDaily, DXT_OPEN_TIME, DXT_CLOSE_TIME),
        buttons: [
            {
                label: TEXT.goToActivity,
                wnd: WND.climbingBar,
                tap: () => CfgOpFunc(JUMP.firstClimb, true),
                isOpen: () => DxtMgr.Ins.isShown(CLIMB.first),
                isLit: () => DxtMgr.Ins.isShown(CLIMB.first),
            },
            { label: TEXT.showActivityRanking, wnd: WND.climbingBar, tap: () => ui.openFor(WND.eventRank, EVENT_RANK.climb) },
            { label: TEXT.exchangeRelicPieces, wnd: WND.climbingStore, tap: () => ui.openFor(WND.climbingStore) },
            {
                label: TEXT.showActivityAwards,
                wnd: WND.climbingGifts,
                tap: () => ui.openFor(WND.climbingGifts),
                isLit: lit(FLAG.activity, FIRST_GOALS),
            },
        ],
    },
    {
        title: TEXT.activityOrdinationClimb,
        picture: 'tower_sky_night_png',
        isOn: !!ENABLE_FSB,
        level: () => FSB_OPEN_LEV,
        day: () => FSB_OPEN_DAY,
        gift: () => QUIZE_GIFT[7]!,
        note: climbTimes(CLIMB.second, TEXT.secondClimbOpens, FSB_BEGIN_TIME, FSB_END_TIME),
        buttons: [
            {
                label: TEXT.goToActivity,
                wnd: WND.secondClimbingBar,
                tap() {
                    DxtMgr.Ins.clickState = true;
                    CfgOpFunc(JUMP.secondClimb);
                },
                isOpen: () => DxtMgr.Ins.isShown(CLIMB.second),
                isLit: () =>
                    DxtMgr.Ins.isShown(CLIMB.second) && (!DxtMgr.Ins.clickState || VQComAttrMgr.Ins.QueryAmount(ITEM.climbTicket) > 0),
            },
            {
                label: TEXT.showActivityRanking,
                wnd: WND.secondClimbingBar,
                shows: () => weekday() in FSB_RANK_TYPE_BY_DAY,
                tap: () => ui.openFor(WND.eventRank, EVENT_RANK.secondClimb),
            },
            {
                label: TEXT.showActivityAwards,
                wnd: WND.secondClimbingGifts,
                tap: () => ui.openFor(WND.secondClimbingGifts),
                isLit: () => SECOND_GOALS.some(category => Flag.Get(FLAG.activity, category)),
            },
        ],
    },
    {
        title: TEXT.activityDemonHunt,
        picture: 'relic_hall_png',
        isOn: !!ENABLE_CIRCLE_BOSS2,
        level: () => 1,
        gift: () => QUIZE_GIFT[5]!,
        buttons: [
            {
                label: TEXT.goToActivity,
                wnd: WND.secondCircleBoss,
                tap: () => CfgOpFunc(JUMP.circleBoss),
                isLit: lit(FLAG.circleBoss, ACT_TYPE.circleBoss2),
            },
        ],
    },
    {
        title: TEXT.activityAltars,
        picture: 'arena_ring_png',
        isOn: !!ENABLE_SSJS,
        level: () => SSJS_OPEN_LEV,
        day: () => SSJS_OPEN_SER_DAY,
        gift: () => 0,
        buttons: [
            { label: TEXT.goToActivity, wnd: WND.vieBattle, tap: () => CfgOpFunc(JUMP.vieBattle), isLit: () => SSJSFlag.Ins.getAllFlag() },
            { label: TEXT.exchangeRelicPieces, wnd: WND.vieBattleShop, tap: () => CfgOpFunc(JUMP.vieBattleShop) },
        ],
    },
];
const FLAGS = [FLAG.dart, FLAG.dartRob, FLAG.bossPeople, FLAG.personalBoss, FLAG.circleBoss, FLAG.godRelic, FLAG.chipPK];

const buttonsOf = ({ buttons }: HubActivity) => buttons.filter(it => ui.isBuilt(it.wnd) && (it.shows?.() ?? true));

/** What a row shows now. */
interface Shown {
    activity: HubActivity;
    /** Empty once it is open. */
    lock: string;
    note: string;
    buttons: readonly HubButton[];
    open: boolean[];
    lit: boolean[];
}

function shownOf(activity: HubActivity): Shown {
    const day = activity.day?.() ?? 1,
        lock = isOpen(activity)
            ? ''
            : MainCommon.CheckOpen(1, day)
              ? ui.text(TEXT.activityNeedsLevel, activity.level())
              : ui.text(TEXT.opensOnServerDay, day),
        buttons = buttonsOf(activity);
    return {
        activity,
        lock,
        note: activity.note?.() ?? '',
        buttons,
        open: buttons.map(it => it.isOpen?.() ?? true),
        lit: buttons.map(it => !lock && !!it.isLit?.()),
    };
}

/** The way to all activities that are fought at certain times, or against bosses. */
export class WndQuize extends WndBase<TimedHubSkin> {
    static get Ins(): WndQuize {
        return Ins(WndQuize);
    }
    static wnd = { id: WND.timedActivityHub, skin: 'TimedHubSkin', need_black: true };

    /** What the list shows, so that a tick draws only what has changed. */
    private drawn = '';

    openFor(): void {
        if (MainCommon.requireSystem(SYSTEM.timedActivities)) UIMgr.Ins.OpenWindow(WND.timedActivityHub);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], HubActivityTbl);
    }

    override OnInit(): void {
        super.OnInit();
        this.drawn = '';
        for (const event of [EVT_SERVER_DAY, EVT_GOD_RELIC]) this.listen(Observer, event, this.OnUpdateUI);
        this.listen(VQAttrObserver, ATTR.level, this.OnUpdateUI);
        for (const flag of FLAGS) this.listenFlag(flag, () => this.OnUpdateUI());
        this.every(1000, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const rows = ACTIVITIES.filter(it => it.isOn !== false && buttonsOf(it).length).map(shownOf),
            drawn = JSON.stringify(rows);
        if (drawn !== this.drawn) ui.SetListData(this.curSkin?.list, rows);
        this.drawn = drawn;
    }
}

class HubActivityTbl extends BaseItemRenderer<HubActivityRowSkin, Shown> {
    static skin = 'HubActivityRowSkin';

    override OnCreateTbl(): void {
        for (let n = 1; n <= BUTTONS; n++) this.AddEvtObj(partN(this.parts, 'bt', n), () => this.data.buttons[n - 1].tap());
    }

    override OnDataChg(): void {
        const { parts, data } = this,
            { activity, lock, note, buttons, open, lit: dots } = data,
            gift = activity.gift();
        ui.SetImg(parts.picture, activity.picture);
        ui.SetStr(parts.title, activity.title);
        ui.SetText(parts.note, note);
        ui.ShowCtrl(parts.lock_g, !!lock);
        ui.SetText(parts.lock, lock);
        MainCommon.ShowGiftAuto(gift ? s_gift.Ins.QueryImm(gift) : null, parts, 'item');
        for (let n = 1; n <= BUTTONS; n++) {
            const button = partN(parts, 'bt', n);
            ui.showInLayout(partN(parts, 'g', n), !lock && n <= buttons.length);
            ui.toggleAbleShow(button, open[n - 1] ?? true, TEXT.eventNotBegun);
            ui.SetBtnText(button, buttons[n - 1] ? ui.text(buttons[n - 1].label) : '');
            ui.ShowCtrl(partN(parts, 'flag', n), !!dots[n - 1]);
        }
    }
}
