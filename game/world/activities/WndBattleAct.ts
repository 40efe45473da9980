import type { Event, TileLayout } from '#engine';
import { getScreenWidth, Ins, Observer, UIEffect, UIMgr, VQScrObserver, WND_EVT } from '#core';
import {
    accountIcons,
    ACT_TYPE,
    activityIcons,
    ATTR,
    AUTO_GET_LEV_GIFT,
    BattleMgr,
    Entries,
    EVT_BATTLE_ENDED,
    EVT_BATTLE_SHOWN,
    EVT_BOSS_ROUNDS,
    EVT_GOD_TRIAL_SEASON,
    EVT_MAP,
    FLAG,
    foldIcons,
    GoNewMapFlag,
    guidePassed,
    ownAttr,
    PlayerMainMgr,
    rechargeIcons,
    s_map,
    SENDAI_REQ_TOP_TIME,
    TASK_TYPE,
    TaskMgr,
    TaskObserver,
    ui,
    UISubBase,
    VQActivityMapMgr,
    VQAttrObserver,
    VQTimerMgr,
    WND,
    type EntryRows,
} from '#game';
import type { BattleActSkin } from '#types';

/** From this level on the speed button of a player at speed 2 glitters. */
const TOP_SPEED_HINT_LEV = 60;
const COORDINATES_MS = 200;
/** Room of one icon, and what the tasks take at the left. */
const ICON_WIDTH = 92,
    TASKS_WIDTH = 304,
    MOST_COLUMNS = 10;

/** The stage's name with the way to the world map, and the icons of offers, activities and the player's account. */
export class WndBattleAct extends UISubBase<BattleActSkin> {
    static get Ins(): WndBattleAct {
        return Ins(WndBattleAct);
    }

    /** Cleared when the year boss has been looked at. */
    ClickYear = true;
    private entries!: Entries<BattleActSkin>;

    /** Called at the end of each login. */
    InitData(): void {
        this.ClickYear = true;
        VQTimerMgr.Ins.Register(this.OnTimerUpdateTop, this, SENDAI_REQ_TOP_TIME);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin!,
            rows = { ...this.mapEntries(), ...activityIcons(), ...rechargeIcons(), ...accountIcons() };
        this.entries = new Entries<BattleActSkin>(skin, rows, () => this.flowIcons());
        this.AddEvt('more', this.flowIcons);
    }

    override OnInit(): void {
        super.OnInit();
        this.untilHidden(this.entries.start());
        for (const event of [EVT_BATTLE_SHOWN, EVT_BATTLE_ENDED]) this.listen(Observer, event, this.SetBattle);
        for (const event of [EVT_MAP, EVT_BOSS_ROUNDS]) this.listen(Observer, event, this.UpdBossMapName);
        this.listen(Observer, EVT_GOD_TRIAL_SEASON, this.OnTimerUpdateTop);
        this.listen(VQAttrObserver, ATTR.level, this.showPet);
        this.listen(TaskObserver, TASK_TYPE.levelGift, this.showPet);
        this.listen(VQScrObserver, VQScrObserver.SIZE_CHG, this.flowIcons);
        for (const news of [WND_EVT.shown, WND_EVT.closed])
            this.listen(UIMgr.Ins, String(news), (e: Event) => e.data === WND.currencyBar && this._checkOpenedWindows());
        this.every(COORDINATES_MS, this.OnUpdHeroInfo);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.entries.refresh();
        this.UpdBossMapName();
        this.SetBattle();
        this.OnUpdHeroInfo();
        this._checkOpenedWindows();
    }

    /** A battle has begun or ended. */
    SetBattle(): void {
        const skin = this.curSkin;
        if (!skin) return;
        const inBattle = BattleMgr.Ins.InUIBtlStatus(),
            map = inBattle ? BattleMgr.Ins.GetCurActMapData() : null,
            named = map && map.activity_type !== ACT_TYPE.petChallenge ? map : null;
        this.setCurState(inBattle ? 'battle' : 'all');
        ui.SetEnable(skin.map, !inBattle);
        ui.ShowCtrl(skin.act_map, !!named);
        ui.ShowCtrl(skin.stage_map, !named);
        ui.SetText(skin.map_name, named?.name ?? '');
        ui.SetText(skin.map_drop, named?.map_des ?? '');
        ui.showInLayout(skin.map_drop, !!named?.map_des);
        this.entries.refresh('scfl0', 'scfl_battle', 'te_quan', 'fund_lev');
        if (!inBattle) this.showPet();
    }

    /** Claims the level gift that is due, and shows the next one. */
    showPet(): void {
        if (!this.curSkin) return;
        if (AUTO_GET_LEV_GIFT) TaskMgr.Ins.SendLevGet(TaskMgr.Ins.GetTaskData(TASK_TYPE.levelGift));
        this.entries.refresh('pet_get');
    }

    /** The boss to fight next, or the stage once that is beaten. */
    UpdBossMapName(): void {
        const chain = VQActivityMapMgr.Ins.GetTypeTotalData(BattleMgr.Ins.normal_map_type),
            map = chain && !GoNewMapFlag.Ins.FlagCache ? s_map.Ins.Query(chain.i64PhaseMax) : BattleMgr.Ins.GetCurMapData();
        if (map) ui.SetText(this.curSkin?.map_name1, map.name);
    }

    private OnUpdHeroInfo(): void {
        const { hero } = PlayerMainMgr.Ins;
        if (hero && !BattleMgr.Ins.InUIBtlStatus())
            ui.SetText(this.curSkin?.map_coor, `(${Math.trunc(hero.worldX)},${Math.trunc(hero.worldY)})`);
    }

    /** Keeps the player's place in the god trial fresh while it is fought. */
    private OnTimerUpdateTop(): void {
        ui.callInsFn('SendaiSeasonMgr', 'askTopInBattle');
    }

    private _checkOpenedWindows(): void {
        ui.ShowCtrl(this.curSkin?.group1, !UIMgr.Ins.IsWndOpn(WND.currencyBar));
    }

    /** The rows end at the right edge, however few icons they hold. There are none before the newcomer's guide has ended. */
    private flowIcons(): void {
        const skin = this.curSkin;
        if (!skin) return;
        const shown = skin.moreG.children.filter(icon => icon.visible).length,
            layout = skin.moreG.layout as TileLayout,
            columns = Math.max(1, Math.min(shown, MOST_COLUMNS, Math.floor((getScreenWidth() - TASKS_WIDTH) / ICON_WIDTH)));
        if (layout.requestedColumnCount !== columns) layout.requestedColumnCount = columns;
        skin.offers.width = columns * ICON_WIDTH;
        foldIcons(skin.offers, skin.moreG, skin.more, columns);
        ui.ShowCtrl(skin.actG1, guidePassed());
    }

    private mapEntries(): EntryRows<BattleActSkin> {
        const battle = BattleMgr.Ins,
            rate = () => Math.max(1, battle.getSpdRate());
        return {
            map: {
                wnd: WND.worldMap,
                building: true,
                shows: guidePassed,
                dots: [[FLAG.goNewMap, 2]],
            },
            speed_up: {
                shows: () => rate() < 3,
                tap: () => battle.toggleSpdRate(),
                draw(button) {
                    ui.SetBtnImg(button, `sxl_18_${rate()}_png`);
                    const level = rate() === 1 ? battle.SPD_RATE_LEV_MIN : TOP_SPEED_HINT_LEV;
                    UIEffect.DelSeqAni(button.ani);
                    if (ownAttr(ATTR.vipLevel) > 0 || ownAttr(ATTR.level) >= level) UIEffect.AddEffectFront(button.ani, 'zhandoujiasu');
                },
                on: { attrs: [ATTR.battleSpeed, ATTR.vipLevel] },
            },
        };
    }
}
