import { Ins, Observer, UIEffect } from '#core';
import {
    ACT_TYPE,
    AchieveMgr,
    ATTR,
    BattleMgr,
    checkBagRoom,
    EVT_ACTIVITY_MAPS,
    EVT_ACTIVITY_SWITCH,
    FLAG,
    GOAL,
    GOAL_CATEGORY,
    GoNewMapFlag,
    gotimerS_mm_ss,
    guidePassed,
    MainCommon,
    ownAttr,
    PAPER_COLOR,
    partN,
    s_achieve,
    s_gift,
    s_map,
    ui,
    UIFlyWndMgr,
    VQActivityMapMgr,
    VQAttrObserver,
    WND,
    WndBase,
    WndBattleChatEx,
    type s_map_item,
} from '#game';
import type { BossFightSkin } from '#types';
import { TEXT } from '#texts';

/** The boss wins that fill the bar. */
const WINS_IN_BAR = 10;
const READY_EFFECT = 'tiaozhan';

/** The boss at the end of the stage: what it takes to fight him, and what he leaves. */
export class Wnd_boss_fight extends WndBase<BossFightSkin> {
    static get Ins(): Wnd_boss_fight {
        return Ins(Wnd_boss_fight);
    }
    static wnd = { id: WND.stageBoss, skin: 'BossFightSkin', need_black: true };

    private get map(): s_map_item | undefined {
        const type = BattleMgr.Ins.normal_map_type,
            chain = VQActivityMapMgr.Ins.GetTypeTotalData(type),
            next = s_map.Ins.Query(VQActivityMapMgr.Ins.getCanGoNextMapId(type, false));
        // Until the player goes on to the next stage, the boss that he has beaten is shown.
        return chain ? s_map.Ins.Query(next?.need_boss_id ? next.need_boss_id - 1 : chain.i64PhaseMax) : undefined;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('fight', this.startFight);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_ACTIVITY_MAPS, this.OnUpdateUI);
        for (const id of [ATTR.winsTowardBoss, ATTR.level]) this.listen(VQAttrObserver, id, this.showTab);
        this.listenFlag(FLAG.goNewMap, this.showTab);
        this.every(1000, this.initShowCtrl);
        this.holdGains();
        ui.callInsFn('StageBossHelp', 'begin', this);
        this.untilHidden(() => ui.callInsFn('StageBossHelp', 'stopListening'));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, map } = this;
        if (!skin || !map) return;
        const goal = s_achieve.Ins.GetOneShowItem(GOAL_CATEGORY.bosses),
            goalGift = goal?.GiftArr ?? [];
        // Only this action is drawn large enough to stay sharp here.
        MainCommon.SetBody(skin.boss_body, map.boss_show_id, 0, 'd_show');
        ui.SetText(skin.boss_name, map.BossName);
        ui.SetText(skin.map_name, map.name);
        ui.SetPrgInfo(skin.pro, AchieveMgr.Ins.GetTotalVal(GOAL.bossWins) % WINS_IN_BAR, WINS_IN_BAR);
        MainCommon.ShowGiftAuto(goalGift, skin, 'item_', '', 0);
        ui.showInLayout(skin.g_award, goalGift.length > 0 && guidePassed());
        MainCommon.showGiftWithEffects(s_gift.Ins.QueryImm(map.boss_show_gift), skin, 'item');
        this.showTab();
    }

    private showTab(): void {
        const { curSkin: skin, map } = this,
            wins = BattleMgr.Ins.GetBossNeedRdNum(),
            isBeaten = GoNewMapFlag.Ins.FlagCache || this.isLastBeaten;
        if (!skin || !map) return;
        const conditions: [text: string, has: number, needs: number][] = [
            [ui.text(TEXT.goalStageBossLevel, map.needlev), ownAttr(ATTR.level), map.needlev],
            [ui.text(TEXT.goalWinFightsForStars, wins), isBeaten ? wins : ownAttr(ATTR.winsTowardBoss), wins],
            [ui.text(TEXT.goalBeatStageBoss, map.BossName), Number(isBeaten), 1],
        ];
        conditions.forEach(([text, has, needs], i) => {
            ui.SetText(partN(skin, 'condition', i + 1), text);
            ui.SetTextByFlag(
                partN(skin, 'progress', i + 1),
                `${Math.min(has, needs)}/${needs}`,
                has >= needs,
                PAPER_COLOR.green,
                PAPER_COLOR.red,
            );
        });
        this.initShowCtrl();
    }

    private get isLastBeaten(): boolean {
        return VQActivityMapMgr.Ins.IsDone(BattleMgr.Ins.normal_map_type);
    }

    /** Why the boss can't be fought now; empty when he stands there. */
    private whyNotNow(): string {
        const nextStage = s_map.Ins.Query(VQActivityMapMgr.Ins.getCanGoNextMapId(BattleMgr.Ins.normal_map_type, false)),
            left = BattleMgr.Ins.getBossFightLeftTime();
        if (!this.map || GoNewMapFlag.Ins.FlagCacheX) return ui.text(TEXT.stageBossBeatenGoOn);
        if (nextStage) return ui.text(TEXT.nextMapNeedsLevel, nextStage.needlev);
        if (this.isLastBeaten) return ui.text(TEXT.allBossesBeaten);
        return left > 0 ? ui.text(TEXT.bossWait, gotimerS_mm_ss(left)) : '';
    }

    private initShowCtrl(): void {
        const { curSkin: skin, map } = this;
        if (!skin) return;
        const why = this.whyNotNow(),
            level = map?.needlev || 1,
            hasLevel = MainCommon.CheckOpen(level);
        ui.ShowCtrl(skin.fightG, !why);
        ui.ShowCtrl(skin.time_g, !!why);
        ui.SetText(skin.left_time, why);
        ui.toggleAbleShow(skin.fight, hasLevel);
        ui.SetText(skin.des, hasLevel ? '' : ui.text(TEXT.stageFeatureOpensAtLevel, level));
        if (!hasLevel) UIEffect.DelSeqAni(skin.fightEffect);
        else if (!UIEffect.GetEffect(skin.fightEffect, READY_EFFECT)) UIEffect.AddEffectFront(skin.fightEffect, READY_EFFECT);
    }

    startFight(): void {
        this.ReqFight(false);
    }

    /** @param whom the answer of the window that asks whose help is wanted */
    OnReqHelp(whom: number): void {
        this.ReqFight(true, whom);
    }

    ReqFight(withHelp: boolean, whom = 0): void {
        const { map } = this,
            battle = BattleMgr.Ins,
            why = this.whyNotNow();
        if (!map) return;
        if (why) return UIFlyWndMgr.Ins.openErrorTipWindow(why);
        if (!MainCommon.CheckOpen(map.needlev)) return void ui.refuse(TEXT.stageBossFightNeedsLevel, map.needlev);
        if (!checkBagRoom()) return WndBattleChatEx.Ins.CloseAutoboss();
        if (withHelp) {
            Observer.dispatchEvent(EVT_ACTIVITY_SWITCH, ACT_TYPE.bossHelp);
            ui.callInsFn('BossHelpMgr', 'ReqHelp', map.id, whom);
        } else if (battle.ReqBattleBoss(map.id, battle.normal_map_type)) WndBattleChatEx.Ins.SetIsInBOSS(true);
        this.SimpleClose();
    }
}
