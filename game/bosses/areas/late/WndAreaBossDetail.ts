import { Ins, Observer, TapMeaning, UIMgr } from '#core';
import {
    ACT_TYPE,
    ATTR,
    clockText,
    CommonItemTbl,
    EVT_ACTIVITY_MAPS,
    EVT_WORLD_BOSSES,
    ITEM,
    MainCommon,
    rowLayout,
    s_activity_instance,
    s_map,
    SECOND_MS,
    ui,
    VQAttrObserver,
    WND,
    WndBase,
    WORLD_MAP_TAB,
    type s_map_item,
} from '#game';
import {
    BossFightMgr,
    BossInfoMgr,
    getBossLeftAmount,
    getRebornBossCost,
    getRebornBossCostType,
    HuntBossMgr,
    hasReachedBoss,
    hasRevivals,
    mayFightAreaBoss,
    MsgML,
    openDamageRank,
    recoveryLeft,
    reviveBoss,
    type WorldBossData,
    showBoss,
} from '#late';
import type { BossDetailSkin } from '#types';
import { TEXT } from '#texts';

/** What `WndCBuyNum` calls fights against these bosses. */
const BUY_AREA_FIGHTS = 3;

/** One boss of an area. */
export class WndAreaBossDetail extends WndBase<BossDetailSkin> {
    static get Ins(): WndAreaBossDetail {
        return Ins(WndAreaBossDetail);
    }
    static wnd = { id: WND.areaBossDetail, skin: 'BossDetailSkin', need_black: true };

    private aType: number = ACT_TYPE.areaBoss;
    private mapId = 0;

    openFor(aType: number, mapId: number): void {
        this.aType = aType;
        this.mapId = mapId;
        UIMgr.Ins.OpenWindow(WND.areaBossDetail);
    }

    private get map(): s_map_item | undefined {
        return s_map.Ins.Query(this.mapId);
    }

    private get boss(): WorldBossData | undefined {
        return BossInfoMgr.Ins.getBossInfo(this.mapId);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const { curSkin: skin } = this;
        for (const part of [skin?.ele_g1, skin?.ele_g2, skin?.dead_flag, skin?.fight_flag, skin?.next_time]) ui.ShowCtrl(part, false);
        ui.InitList(skin?.list, [], CommonItemTbl, rowLayout());
        this.AddEvt('bt_fight', this.onFightFunc);
        this.AddEvt('bt_rank', this.onRankFunc);
        this.AddEvt('bt_remind', () => ui.openFor(WND.bossReminders, this.aType));
        this.AddEvt('bt_buy', this.opnBuyNumWnd);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_ACTIVITY_MAPS, this.updTotalNum);
        this.listen(Observer, EVT_WORLD_BOSSES, this.updBossInfo);
        this.listen(VQAttrObserver, ATTR.bossRebirths, this.updBossInfo);
        this.every(SECOND_MS, this.onTimerUpdateCD);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, map } = this;
        if (!skin || !map) return;
        showBoss(skin, this.aType, map);
        this.updBossInfo();
        this.updTotalNum();
        this.onTimerUpdateCD();
    }

    private updBossInfo(): void {
        const { curSkin: skin, boss, map } = this;
        if (!skin || !map) return;
        const isDead = !!boss?.isDead(),
            isWithinReach = map.can_fight && hasReachedBoss(map);
        ui.toggleAbleShow(skin.bt_fight, isWithinReach && (!isDead || hasRevivals()), isWithinReach ? TEXT.bossRevivalsUsed : undefined);
        if (!boss) return;
        const price = getRebornBossCost(map.id),
            ticket = getRebornBossCostType(map.id),
            hasTicket = MainCommon.CheckItemNumEx(ticket, 1);
        ui.SetBtnText(skin.bt_rank, isDead ? ui.text(TEXT.showBossKillers) : ui.text(TEXT.playersFighting, boss.nAtkAmount));
        TapMeaning.Ins.setSubject(skin.bt_fight, isDead);
        ui.SetBtnText(skin.bt_fight, ui.text(isDead ? TEXT.reviveAndFight : TEXT.fight));
        ui.ShowCtrl(skin.cost_g, isDead && price > 0);
        ui.SetImgEx(skin.cost_icon, hasTicket ? ticket : ITEM.premiumMoney);
        ui.SetStr(skin.cost_num, TEXT.ticketPrice, hasTicket ? 1 : price);
        ui.SetPrgCustomText(skin.hp_pro, boss.nCurHpPer, 100, `${boss.nCurHpPer}%`);
        this.updRebornTimer();
    }

    private updRebornTimer(): void {
        const back = this.boss?.getLeftTime() ?? 0;
        ui.SetText(this.curSkin?.state, back ? ui.text(TEXT.bossRevivesIn, clockText(back)) : '');
    }

    private updTotalNum(): void {
        const left = getBossLeftAmount(this.aType);
        ui.SetStr(this.curSkin?.total_num, TEXT.bossFightsOfMost, left, s_activity_instance.Ins.GetFightNum(this.aType));
        ui.ShowCtrl(this.curSkin?.bt_buy, !left);
    }

    private onTimerUpdateCD(): void {
        const recovery = recoveryLeft(this.aType);
        // Other players fight this boss, too, and a dead one may have revived.
        if (!this.boss?.getLeftTime() && this.aType === ACT_TYPE.areaBoss) MsgML.CreateQueryWorldBossInfoReq([this.mapId]).send();
        this.updRebornTimer();
        ui.SetText(this.curSkin?.recovery_time, recovery ? ui.text(TEXT.nextBossFightIn, clockText(recovery)) : '');
    }

    private opnBuyNumWnd(): void {
        ui.openFor(WND.buyAttempts, this.aType === ACT_TYPE.areaBoss ? BUY_AREA_FIGHTS : 0);
    }

    private onRankFunc(): void {
        if (this.boss?.isDead()) ui.openFor(WND.bossKillers, this.mapId);
        else if (this.boss) openDamageRank(this.mapId, BossFightMgr.Ins.getRankType(this.aType));
    }

    private onFightFunc(): void {
        const { map, boss } = this;
        if (!map || !boss || !mayFightAreaBoss(map, () => this.opnBuyNumWnd())) return;
        if (boss.isDead()) reviveBoss(map, () => this.start(map, true));
        else this.start(map, false);
    }

    private start(map: s_map_item, isRevival: boolean): void {
        const { aType } = this;
        HuntBossMgr.Ins.startFight(map, isRevival, () => {
            ui.openFor(WND.worldMap, WORLD_MAP_TAB.areaBosses);
            this.openFor(aType, map.id);
        });
        if (isRevival) this.SimpleClose();
    }
}
