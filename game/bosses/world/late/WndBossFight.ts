import { Ins, Observer, UIMgr } from '#core';
import {
    BattleMgr,
    CommonItemTbl,
    EVT_BOSS_BUYS,
    EVT_BOSS_HEALTH,
    EVT_RANK,
    FLAG,
    MainCommon,
    MsgCard2,
    partN,
    rowLayout,
    s_map,
    s_map_ele,
    SECOND_MS,
    ui,
    WND,
    WndBase,
    type s_map_item,
} from '#game';
import { BOSS_FIGHT, BossFightMgr, getMaxAmount, MsgQOLM, openDamageRank, RankDataMgr, showBoss, Wnd_world_boss_hp } from '#late';
import type { BossDetailSkin } from '#types';
import { TEXT } from '#texts';

/** Why a fight is refused. */
const REFUSALS: Readonly<Record<number, number | undefined>> = {
    [BOSS_FIGHT.dead]: TEXT.bossBeaten,
    [BOSS_FIGHT.needsLevel]: TEXT.bossNeedsLevel,
    [BOSS_FIGHT.closed]: TEXT.bossNotAppeared,
};
/** What `WndCBuyNum` calls fights against world bosses. */
const BUY_WORLD_FIGHTS = 6;
/** The button of the ranking has its row for itself. */
const WIDE_BUTTON = 580;

/** One world boss. */
export class WndBossFight extends WndBase<BossDetailSkin> {
    static get Ins(): WndBossFight {
        return Ins(WndBossFight);
    }
    static wnd = { id: WND.worldBossDetail, skin: 'BossDetailSkin', need_black: true };

    private mapId = 0;

    private get map(): s_map_item | undefined {
        return s_map.Ins.Query(this.mapId);
    }
    private get aType(): number {
        return this.map?.activity_type ?? 0;
    }

    openFor(mapId: number): void {
        this.mapId = mapId;
        UIMgr.Ins.OpenWindow(WND.worldBossDetail);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const { curSkin: skin } = this;
        for (const part of [skin?.bt_remind, skin?.cost_g, skin?.recovery_time]) ui.ShowCtrl(part, false);
        ui.SetWidth(skin?.bt_rank, WIDE_BUTTON);
        ui.InitList(skin?.list, [], CommonItemTbl, rowLayout());
        ui.SetBtnText(skin?.bt_fight, ui.text(TEXT.fight));
        this.AddEvt('bt_fight', this.fight);
        this.AddEvt('bt_buy', this.buy);
        this.AddEvt('bt_rank', () => openDamageRank(this.mapId, BossFightMgr.Ins.getRankType(this.aType)));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_BOSS_BUYS, this.showFights);
        for (const event of [EVT_BOSS_HEALTH, EVT_RANK]) this.listen(Observer, event, this.showState);
        // A player who strikes joins the ranking.
        this.listen(Observer, EVT_BOSS_HEALTH, this.askRank);
        this.bindDot(this.curSkin?.fight_flag, FLAG.newWorldBoss, () => BossFightMgr.Ins.canFight(this.mapId));
        this.every(SECOND_MS, this.showState);
        MsgQOLM.querySecretBossCountReq(this.aType).send();
        this.askRank();
    }

    private askRank(): void {
        MsgCard2.CreateQueryRankInfo(BossFightMgr.Ins.getRankType(this.aType), 0, 19, this.mapId).send();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, map } = this;
        if (!skin || !map) return;
        showBoss(skin, this.aType, map);
        this.showElements();
        this.showFights();
        this.showState();
    }

    private showElements(): void {
        const row = s_map_ele.Ins.Query(this.mapId);
        const elements = [
            [row?.eleType1 ?? 0, row?.eleVal1 ?? 0],
            [row?.eleType2 ?? 0, row?.eleVal2 ?? 0],
        ];
        elements.forEach(([type, value], i) => {
            ui.showInLayout(partN(this.curSkin, 'ele_g', i + 1), value > 0);
            ui.SetImg(partN(this.curSkin, 'element_user', i + 1), value ? MainCommon.GetEleImgEx(type) : '');
            ui.SetText(ui.getCtrl(this.curSkin, `element_user${i + 1}_num`), value);
        });
    }

    private showFights(): void {
        const fights = BossFightMgr.Ins.getBuyInfo(this.aType);
        if (!fights) return;
        ui.SetStr(this.curSkin?.total_num, TEXT.bossFightsOfMost, fights.leftCount, getMaxAmount(this.aType));
        ui.ShowCtrl(this.curSkin?.bt_buy, fights.leftCount <= 0);
    }

    /** The boss and the fight, while he can be struck; else when the next one begins. */
    private showState(): void {
        const { curSkin: skin } = this,
            info = BossFightMgr.Ins.getFightInfo(this.mapId),
            isInTime = BossFightMgr.Ins.isInTime(this.mapId),
            canStrike = isInTime && !info.is_dead,
            attackers = RankDataMgr.Ins.GetRankDate(this.mapId).length;
        ui.ShowCtrl(skin?.dead_flag, isInTime && info.is_dead);
        ui.SetPrgCustomText(skin?.hp_pro, info.curHpPer, 100, `${info.curHpPer}%`);
        ui.ShowCtrl(skin?.fightG, canStrike);
        ui.ShowCtrl(skin?.next_time, !canStrike);
        ui.SetText(skin?.state, canStrike ? info.state_desc : '');
        ui.SetText(skin?.next_time, info.reborn_desc);
        ui.SetBtnText(skin?.bt_rank, canStrike ? ui.text(TEXT.playersFighting, attackers) : ui.text(TEXT.showDamageRanking));
    }

    private buy(): void {
        ui.openFor(WND.buyAttempts, BUY_WORLD_FIGHTS);
    }

    private fight(): void {
        const { map } = this,
            state = BossFightMgr.Ins.getBossFightState(this.mapId);
        if (!map) return;
        if (state === BOSS_FIGHT.noFights) return this.buy();
        if (state === BOSS_FIGHT.bagFull) return MainCommon.BagUnenoughTips();
        if (REFUSALS[state]) return void ui.refuse(REFUSALS[state], map.needlev);
        Wnd_world_boss_hp.Ins.SetRankType(map.id);
        this.askRank();
        BattleMgr.Ins.ReqBattleBoss(map.id, map.activity_type);
    }
}
