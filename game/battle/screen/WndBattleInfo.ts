import type { Event } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import {
    BattleEventMgr,
    BattleMgr,
    battleScreenWindow,
    EVT_BATTLE_NEXT_UNIT,
    EVT_BATTLE_ROUND,
    EVT_RAGE_FAR,
    EVT_RAGE_NEXT_ROUND,
    EVT_RAGE_ROUND,
    MainCommon,
    ui,
    WND,
    WndBase,
    WndConfirm,
    YES_NO,
    type s_map_ele_item,
} from '#game';
import type { BattleInfoSkin } from '#types';
import { TEXT } from '#texts';

/** The round counter, the warning before the rage round, and the way out of a battle. */
export class WndBattleInfo extends WndBase<BattleInfoSkin> {
    static get Ins(): WndBattleInfo {
        return Ins(WndBattleInfo);
    }
    static wnd = { id: WND.battleInfo, skin: 'BattleInfoSkin', ...battleScreenWindow };

    private _isRageComing = false;
    private elements?: s_map_ele_item | null;

    /** @param elements those that count more on the map */
    openFor(elements?: s_map_ele_item | null): void {
        this.elements = elements;
        UIMgr.Ins.OpenWindow(WND.battleInfo);
    }

    get isRageComing(): boolean {
        return this._isRageComing;
    }
    set isRageComing(on: boolean) {
        this._isRageComing = on;
        ui.ShowCtrl(this.curSkin?.image, on);
        if (on) ui.PlayTweenG(this.curSkin?.tweenGroup, true);
        else ui.StopTweenG(this.curSkin?.tweenGroup);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('Quit', this.askToQuit);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_BATTLE_ROUND, ({ data }: Event) => this.showRound(data ?? 0));
        this.listen(Observer, EVT_BATTLE_NEXT_UNIT, () => this.showRound(0));
        this.listen(Observer, EVT_RAGE_NEXT_ROUND, () => (this.isRageComing = true));
        for (const event of [EVT_RAGE_ROUND, EVT_RAGE_FAR]) this.listen(Observer, event, () => (this.isRageComing = false));
        this.untilHidden(() => WndConfirm.Ins.withdraw(this));
        this.isRageComing = false;
        for (const part of [this.curSkin?.info, this.curSkin?.Quit]) ui.ShowCtrl(part, BattleMgr.Ins.InUIBtlStatus());
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.showRound(BattleEventMgr.Ins.GetCurRound());
        ui.ShowCtrl(this.curSkin?.eleG, !!this.elements);
        ui.SetImg(this.curSkin?.ele1, MainCommon.GetEleImg(this.elements?.eleType1 ?? 0));
        ui.SetImg(this.curSkin?.ele2, MainCommon.GetEleImg(this.elements?.eleType2 ?? 0));
    }

    private showRound(round: number): void {
        ui.SetText(this.curSkin?.round, round);
        if (round) ui.PlayTweenG(this.curSkin?.change);
    }

    private askToQuit(): void {
        // A replay has neither a result nor an award to lose.
        if (BattleMgr.Ins.isReplay) return BattleMgr.Ins.QuitBattle();
        WndConfirm.Ins.openFor(ui.text(TEXT.askRetreatWithoutAward), YES_NO, this, () => BattleMgr.Ins.QuitBattle());
    }
}
