import { Ins, Observer } from '#core';
import { ATTR, BATTLE_SKIP_CFG, BattleMgr, battleScreenWindow, EVT_BATTLE_ROUND, SendaiMgr, ui, VQAttrObserver, WND, WndBase } from '#game';
import type { BattleComSkin } from '#types';

/** The buttons that hurry a battle. */
export class WndBattleCom extends WndBase<BattleComSkin> {
    static get Ins(): WndBattleCom {
        return Ins(WndBattleCom);
    }
    static wnd = { id: WND.battleControls, skin: 'BattleComSkin', ...battleScreenWindow };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('skipBtl', () => BattleMgr.Ins.canSkipBattle(true) && BattleMgr.Ins.SkipBattle());
        this.AddEvt('bth_js', () => BattleMgr.Ins.toggleSpdRate());
    }

    override OnInit(): void {
        super.OnInit();
        for (const id of [ATTR.battleSpeed, ATTR.isFirstRechargeFlag, ATTR.level]) this.listen(VQAttrObserver, id, this.SetBattle);
        this.listen(Observer, EVT_BATTLE_ROUND, this.SetBattle);
        ui.PlayTweenG(this.curSkin?.anniu, true);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.SetBattle();
    }

    SetBattle(): void {
        const skin = this.curSkin,
            battle = BattleMgr.Ins;
        if (!skin) return;
        ui.ShowCtrl(skin.achGuideEff, battle.canShowSpdRateGuide() && !SendaiMgr.Ins.isBattleReplay);
        ui.ShowCtrl(skin.skipBtl, battle.canShowSkipBattle(false));
        ui.SetBtnImg(skin.skipBtl, battle.canSkipBattle(false) ? BATTLE_SKIP_CFG.btn_on : BATTLE_SKIP_CFG.btn_off);
        ui.ShowCtrl(skin.bth_js, battle.canShowSpdRate() && !SendaiMgr.Ins.isBattleReplay);
        ui.SetBtnImg(skin.bth_js, `wld_wd00429_${battle.getSpdRate()}_png`);
    }

    OnBattleEndShow(): void {
        for (const part of [this.curSkin?.skipBtl, this.curSkin?.bth_js, this.curSkin?.achGuideEff]) ui.ShowCtrl(part, false);
    }
}
