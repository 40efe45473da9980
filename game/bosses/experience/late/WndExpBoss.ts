import { Tween, type TouchEvent } from '#engine';
import { EFFECT_POS, Ins, Observer, UIEffect, UIMgr } from '#core';
import {
    askToPay,
    BattleMgr,
    EVT_MAP_MONSTER_STAR,
    EVT_MAP_MONSTERS,
    EXPBOSS_STAR_MAX,
    EXPBOSS_UPSTAR_COST,
    ITEM,
    MainCommon,
    MapMonsMgr,
    ownAttr,
    partN,
    PlayerMainMgr,
    RING,
    RUN_FOR,
    s_achieve,
    s_gift,
    s_map,
    ui,
    VQComAttrMgr,
    WND,
    WndBase,
    WndBattleChatEx,
    type ExpBossInfo,
} from '#game';
import { MsgML, s_expboss_award } from '#late';
import type { ExpBossSkin } from '#types';
import { TEXT } from '#texts';

const STAR_MS = 100;

/** No star can be bought during a fight: what a boss yields is settled when it begins. */
const isFighting = () => BattleMgr.Ins.CheckInUnNorBattle() || BattleMgr.Ins.IsReqingSpBtl();

/** A boss that stands on the stage. Each of its stars raises what it yields. */
export class WndExpBoss extends WndBase<ExpBossSkin> {
    static get Ins(): WndExpBoss {
        return Ins(WndExpBoss);
    }
    static wnd = { id: WND.experienceBoss, skin: 'ExpBossSkin', need_black: true };

    private bossId = 0;
    /** The last boss for whom the automatic fights have bought a star. */
    private raisedBoss = 0;

    /** Looked up each time, since the server tells all bosses anew from time to time. */
    private get m_info(): ExpBossInfo | undefined {
        return MapMonsMgr.Ins.GetMonsInfo(this.bossId);
    }

    OpenFor(id: number): void {
        this.bossId = id;
        if (this.m_info) UIMgr.Ins.OpenWindow(WND.experienceBoss);
    }

    /** Raises a boss's star if the player lets that happen by itself. False when the automatic fights must stop, or are off. */
    OnAutoStar(id: number): boolean {
        return WndBattleChatEx.Ins.IsAutoExp && this.OnAutoAddStar(id);
    }

    private OnAutoAddStar(id: number): boolean {
        const boss = MapMonsMgr.Ins.GetMonsInfo(id),
            stage = WndBattleChatEx.Ins;
        if (!boss) return false;
        // Beyond the day's goal the hunt goes on without stars.
        const isGoalReached = s_achieve.Ins.CanGet(RING.monsters) || s_achieve.Ins.IsDone(RING.monsters);
        if (boss.nStarLev >= EXPBOSS_STAR_MAX || !stage.IsAutoMS || isGoalReached) return true;
        // The boss has his star already: the last fight against him was refused or lost on the line.
        if (boss.nStarLev && id === this.raisedBoss) return true;
        if (VQComAttrMgr.Ins.QueryAmount(ITEM.giftMoney) >= EXPBOSS_UPSTAR_COST) {
            if (MsgML.createExpBossUpLev(id).send()) this.raisedBoss = id;
            return true;
        }
        ui.refuse(TEXT.expBossStoppedWithoutMoney);
        stage.onStopExpBattle();
        return false;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('add', this.OnAddStar);
        this.AddEvt('fight', this.OnBtnFight);
        for (const item of ['exp', 'money'] as const) this.AddEvt(item, (e: TouchEvent) => MainCommon.ShowItemTip(e));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_MAP_MONSTER_STAR, this.OnAddStarRet);
        this.listen(Observer, EVT_MAP_MONSTERS, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, m_info: boss } = this;
        if (!boss) return this.SimpleClose();
        const map = s_map.Ins.Query(boss.nMapID),
            rate = s_expboss_award.Ins.GetRate(boss.nStarLev);
        if (!skin || !map) return;
        ui.SetText(skin.boss_name, map.name);
        MainCommon.SetMerBody(skin.boss_body, map.boss_show_id);
        MainCommon.SetItemById(skin.exp, ITEM.exp, Math.trunc(map.per_min_exp * rate));
        MainCommon.SetItemById(skin.money, ITEM.money, Math.trunc(map.per_min_money * rate));
        ui.showInLayout(skin.money, map.per_min_money > 0);
        MainCommon.ShowGiftAuto(s_gift.Ins.QueryImm(map.boss_show_gift), skin, 'item');
        this.UpdateStars(boss.nStarLev);
        ui.ShowCtrl(skin.cost_g, boss.nStarLev < EXPBOSS_STAR_MAX);
        ui.SetImgEx(skin.cost_item, ITEM.giftMoney);
        ui.SetText(skin.cost, String(EXPBOSS_UPSTAR_COST));
        ui.toggleAbleShow(skin.add, boss.nStarLev < EXPBOSS_STAR_MAX, TEXT.expBossAtMostStars);
    }

    private UpdateStars(lit: number): void {
        for (let n = 1; n <= EXPBOSS_STAR_MAX; n++) ui.SetImg(partN(this.curSkin, 'star', n), n <= lit ? 'bg89_png' : 'bg89_1_png');
    }

    /** The new stars flash one after the other. */
    private OnAddStarRet(): void {
        this.OnUpdateUI();
        const { curSkin: skin, m_info: boss } = this;
        if (!skin || !boss) return;
        for (let n = boss.nOldStarLev + 1; n <= boss.nStarLev; n++) {
            const star = partN(skin, 'star_g', n);
            Tween.get(star!)
                .wait(STAR_MS * (n - boss.nOldStarLev))
                .call(() => void UIEffect.AddEffectFront(star, 'shengxing', EFFECT_POS.center, 1));
        }
    }

    private OnAddStar(): void {
        const { m_info: boss } = this,
            missing = () => Math.max(0, EXPBOSS_UPSTAR_COST - ownAttr(ITEM.giftMoney));
        if (!boss) return;
        if (isFighting()) ui.refuse(TEXT.battleRunning);
        else if (boss.nStarLev >= EXPBOSS_STAR_MAX) ui.refuse(TEXT.expBossAtMostStars);
        else if (ownAttr(ITEM.premiumMoney) < missing()) MainCommon.ItemUnEnoughTips(ITEM.premiumMoney, missing());
        else
            askToPay(
                () =>
                    !isFighting() && (MapMonsMgr.Ins.GetMonsInfo(boss.nID)?.nStarLev ?? EXPBOSS_STAR_MAX) < EXPBOSS_STAR_MAX
                        ? ui.text(missing() ? TEXT.askPayExpBossStarWithPremium : TEXT.askPayExpBossStar, missing() || EXPBOSS_UPSTAR_COST)
                        : '',
                () => MsgML.createExpBossUpLev(boss.nID).send(),
            );
    }

    /** The hero runs to the boss, where the battle begins. */
    private OnBtnFight(): void {
        const { m_info: boss } = this,
            battle = BattleMgr.Ins,
            place = boss && MapMonsMgr.Ins.getMapInfoById(boss.nID);
        if (!battle.requests.refuseIfBusy() && place) {
            battle.QuitBattle();
            battle.UpdateMons(place);
            PlayerMainMgr.Ins.RunToFor(place.wX, place.wY, RUN_FOR.expBoss, boss, boss.nID);
            WndBattleChatEx.Ins.IsBattleExp = true;
            WndBattleChatEx.Ins.CloseAutoboss();
            this.SimpleClose();
        }
    }
}
