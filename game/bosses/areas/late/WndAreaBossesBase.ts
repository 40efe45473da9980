import { Event, type Button, type DisplayObject, type Label } from '#engine';
import { Observer, TapMeaning } from '#core';
import {
    ACT_TYPE,
    BaseItemRenderer,
    clockText,
    EVT_ACTIVITY_MAPS,
    EVT_CHAT_LINE,
    EVT_WORLD_BOSSES,
    ITEM,
    MainCommon,
    MsgCard2,
    RANK_TYPE,
    RoleInfoMgr,
    s_activity_instance,
    s_gift,
    s_map,
    SECOND_MS,
    ui,
    VQActivityMapMgr,
    WND,
    WndBase,
    type ActivityMapData,
    type BaseList,
    type s_map_item,
} from '#game';
import {
    BossInfoMgr,
    getRebornBossCost,
    getRebornBossCostType,
    hasRevivals,
    MsgML,
    recoveryLeft,
    Wnd_bossHurt_rank,
    type WorldBossData,
} from '#late';
import type { BossRowSkin } from '#types';
import { TEXT } from '#texts';

const TYPE = ACT_TYPE.areaBoss;
/** The living bosses are asked for at every third second. */
const POLL_SECONDS = 3;
/** The data of an event that asks for all bosses anew. */
const ALL_BOSSES = 3;
const LAIRS = 6;
const REMINDERS_LEVEL = 15;

export interface AreaBossesParts {
    boss_remind: Button;
    boss_list: BaseList;
    whole_num: Label;
    dw_g: DisplayObject;
    whole_time: Label;
    buy: Button;
}

/** Opens the players by their damage to a boss. */
export function openDamageRank(mapId: number, rankType: number = RANK_TYPE.mapBoss): void {
    Wnd_bossHurt_rank.Ins.SetMapId(mapId);
    MsgCard2.CreateQueryRankInfo(rankType, 0, 19, mapId).sendReliably();
    ui.openFor(WND.bossDamageRank);
}

/** A boss's figure before its lair, its name and what it leaves. */
export function showBossInRow(parts: BossRowSkin, map: s_map_item): void {
    if (RoleInfoMgr.Ins.Query(map.boss_show_id)) MainCommon.SetMerBody(parts.boss_icon, map.boss_show_id);
    ui.SetImg(parts.lair, `boss_lair_${1 + (map.id % LAIRS)}_png`);
    ui.SetText(parts.boss_name, map.ownName);
    MainCommon.ShowGiftAuto(s_gift.Ins.QueryImm(map.boss_show_gift), parts, 'item');
}

/** A list of the areas' bosses, with the fights that the player has left. One clock redraws all that counts down. */
export abstract class WndAreaBossesBase<S extends AreaBossesParts> extends WndBase<S> {
    private seconds = 0;
    private willSaveScrollPos = false;
    /** Where the list stood when a fight closed the window, until it is there again. */
    private savedScrollV = 0;

    /** Why a boss is out of the player's reach; empty when he may fight it. */
    abstract lockOf(map: s_map_item): string;
    abstract fight(map: s_map_item): void;
    abstract revive(map: s_map_item): void;
    /** The order of the list. */
    protected sorted(bosses: WorldBossData[]): WorldBossData[] {
        return bosses;
    }
    /** False while another list stands in place of the bosses. */
    protected get showsBosses(): boolean {
        return true;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvtObj(this.curSkin?.boss_remind, () => {
            if (MainCommon.CheckTeamLev(REMINDERS_LEVEL)) ui.openFor(WND.bossReminders, TYPE);
            else ui.refuse(TEXT.needsLevel, REMINDERS_LEVEL);
        });
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_WORLD_BOSSES, this.AddList);
        this.listen(Observer, EVT_ACTIVITY_MAPS, this.UpdateTotalNum);
        this.listen(Observer, EVT_CHAT_LINE, ({ data }: Event) => data === ALL_BOSSES && this.queryAll());
        this.every(SECOND_MS, this.tick);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        if (!this.showsBosses) return;
        this.askOnce(() => this.queryAll(), 'bosses');
        this.AddList();
        this.UpdateTotalNum();
        this.tick();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.savedScrollV = this.willSaveScrollPos ? ui.getScrollY(ui.GetListScroll(this.curSkin?.boss_list)) : 0;
        this.willSaveScrollPos = false;
    }

    /** The list comes back at the same place after the fight that begins now. */
    protected keepScroll(): void {
        this.willSaveScrollPos = true;
    }

    protected restoreScroll(): void {
        if (this.savedScrollV) ui.SetScrollY(ui.GetListScroll(this.curSkin?.boss_list), this.savedScrollV, true);
        this.savedScrollV = 0;
    }

    GetAttMapData(): ActivityMapData | null {
        return VQActivityMapMgr.Ins.GetAttMapData(TYPE);
    }

    /** The living bosses, and those that must be back by now. */
    GetAliveArr(): number[] {
        return (BossInfoMgr.Ins.getBossInfos(TYPE) ?? []).filter(it => !it.getLeftTime()).map(it => it.nMapId);
    }

    private queryAll(): void {
        MsgML.CreateQueryWorldBossInfoReq().send();
    }

    protected AddList(): void {
        if (!this.showsBosses) return;
        const bosses = BossInfoMgr.Ins.getBossInfos(TYPE) ?? [];
        ui.SetListData(this.curSkin?.boss_list, this.sorted([...bosses]));
        if (bosses.length) this.restoreScroll();
    }

    protected UpdateTotalNum(): void {
        if (!this.showsBosses) return;
        const left = this.GetAttMapData()?.RemainAmount ?? 0;
        ui.SetText(this.curSkin?.whole_num, `${left}/${s_activity_instance.Ins.GetFightNum(TYPE)}`);
        ui.ShowCtrl(this.curSkin?.buy, left <= 0);
    }

    private tick(): void {
        if (!this.showsBosses) return;
        const left = recoveryLeft();
        ui.ShowCtrl(this.curSkin?.dw_g, left > 0);
        if (left) ui.SetText(this.curSkin?.whole_time, clockText(left));
        // Rows of another list may still stand there.
        ui.CallVisibleListItem(this.curSkin?.boss_list, function (this: Partial<WorldBossPeopleRenderer>) {
            this.showReturn?.();
        });
        const bosses = this.GetAliveArr();
        if (bosses.length && ++this.seconds % POLL_SECONDS === 0) MsgML.CreateQueryWorldBossInfoReq(bosses).send();
    }
}

export class WorldBossPeopleRenderer extends BaseItemRenderer<BossRowSkin, WorldBossData> {
    static skin = 'BossRowSkin';

    /** The map whose boss and loot the row shows; 0 for none. */
    private shownMap = 0;

    private get wnd(): WndAreaBossesBase<AreaBossesParts> {
        return this.GetCtrlClass() as WndAreaBossesBase<AreaBossesParts>;
    }

    private get map(): s_map_item {
        return s_map.Ins.Query(this.data.nMapId)!;
    }

    override OnCreateTbl(): void {
        this.AddEvt('person_num', () => openDamageRank(this.data.nMapId));
        this.AddEvt('view', () => ui.openFor(WND.bossKillers, this.data.nMapId));
        this.AddEvt('reborn', () => this.wnd.revive(this.map));
        this.AddEvtObj(this.parts.fight.button, () => this.wnd.fight(this.map));
        // The figure is removed with the window, and must be made anew.
        this.addEventListener(Event.REMOVED_FROM_STAGE, () => (this.shownMap = 0));
    }

    override OnDataChg(): void {
        const { parts, data, map } = this,
            isDead = data.isDead(),
            lock = this.wnd.lockOf(map),
            ticket = getRebornBossCostType(map.id),
            hasTicket = MainCommon.CheckItemNumEx(ticket, 1);
        // The server sends the bosses every few seconds, and a figure that is made anew would begin its animation again.
        if (this.shownMap !== map.id) showBossInRow(parts, map);
        this.shownMap = map.id;
        // A living boss is fought, a dead one revived for a ticket.
        TapMeaning.Ins.setSubject(this, `${map.id} ${isDead}`);
        ui.ShowCtrl(parts.left_num, false);
        ui.ShowCtrl(parts.dead_g, isDead);
        ui.ShowCtrl(parts.alive_g, !isDead);
        ui.ShowCtrl(parts.unopened, !!lock);
        ui.SetText(parts.open_condition, lock);
        ui.ShowCtrl(parts.fight, !isDead && !lock);
        ui.ShowCtrl(parts.rebornG, isDead && !lock && ticket > 0);
        ui.toggleAbleShow(parts.reborn, hasRevivals(), TEXT.bossRevivalsUsed);
        MainCommon.SetAchState(parts.fight, 'button', ui.text(TEXT.fight));
        ui.SetPrgCustomText(parts.hp_pro, data.nCurHpPer, 100, `${data.nCurHpPer}%`);
        ui.SetBtnText(parts.person_num, ui.text(TEXT.playersFightingBoss, data.nAtkAmount));
        ui.SetImgEx(parts.cost_icon, hasTicket ? ticket : ITEM.premiumMoney);
        ui.SetText(parts.cost_num, `x${hasTicket ? 1 : getRebornBossCost(map.id)}`);
        this.showReturn();
    }

    /** The count-down to the return of a dead boss. */
    showReturn(): void {
        const left = this.data?.getLeftTime() ?? 0;
        if (this.data?.isDead()) ui.SetText(this.parts.reborn_time, left ? ui.text(TEXT.bossRevivesIn, clockText(left)) : '');
    }
}
