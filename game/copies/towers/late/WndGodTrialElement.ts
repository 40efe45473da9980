import { Ins, Observer, UIMgr } from '#core';
import {
    DEPTH,
    ELEMENT_TOWERS,
    EVT_ACHIEVE_PROGRESS,
    EVT_MAP_PACKAGES,
    EVT_PK_FORMATION,
    EVT_SERVER_DAY,
    EVT_TOWER_PROGRESS,
    FLAG,
    Flag,
    MsgVX,
    s_activity_instance,
    ui,
    VQActivityMapMgr,
    WND,
} from '#game';
import { GodGiftMgr, SendaiFlag, SendaiTowerMgr, showTower, showTowerAwards, TRIAL_DOT, WndTowerFight } from '#late';
import type { GodTrialElementSkin } from '#types';
import { TEXT } from '#texts';

const STR_RULES = [TEXT.elementTowerRulesTitle, TEXT.elementTowerRules];

/** A tower that only gods of one element climb, on some weekdays. */
export class WndGodTrialElement extends WndTowerFight<GodTrialElementSkin> {
    static get Ins(): WndGodTrialElement {
        return Ins(WndGodTrialElement);
    }
    static wnd = { id: WND.elementTower, skin: 'GodTrialElementSkin', zVal: DEPTH.trialTower, need_black: true };

    protected get autoParts() {
        return this.curSkin?.foot;
    }

    openFor(type: number): void {
        if (!s_activity_instance.Ins.Query(type)) return;
        if (!SendaiTowerMgr.Ins.isOpenToday(type)) return void ui.refuse(TEXT.elementTowerClosedToday, SendaiTowerMgr.Ins.getOpenDay(type));
        // The automatic fights of another tower don't go on in this one.
        if (type !== this.actType) this.setAutoBossBase(false);
        this.actType = type;
        SendaiFlag.Ins.onLoginFlag(type);
        UIMgr.Ins.OpenWindow(WND.elementTower);
    }

    /** Also on a finished tower, where the button says so. */
    private get hasFightButton(): boolean {
        return SendaiTowerMgr.Ins.fightsLeft(this.actType) > 0 || VQActivityMapMgr.Ins.IsDone(this.actType);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.auto.formation = WND.elementTowerFormation;
        const skin = this.curSkin!;
        this.AddEvtObj(skin.foot.bt_fight, this.onFight);
        this.AddEvtObj(skin.foot.js_g2, () => ui.openFor(WND.elementTowerGifts, this.actType));
        this.AddEvt('bpos', () => ui.openFor(WND.elementTowerFormation, this.actType));
        this.AddEvt('bt_hbsd', () => ui.openFor(WND.godMercenaryShop));
        this.AddEvt('god_gift1', () => ui.openFor(WND.trialRechargeGift));
        this.AddEvt('rule', () => ui.openFor(WND.rules, ui.text(STR_RULES[0]), ui.text(STR_RULES[1])));
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_ACHIEVE_PROGRESS, EVT_TOWER_PROGRESS, EVT_PK_FORMATION, EVT_MAP_PACKAGES])
            this.listen(Observer, event, this.OnUpdateUI);
        this.listen(Observer, EVT_SERVER_DAY, () => {
            if (!SendaiTowerMgr.Ins.isOpenToday(this.actType)) this.SimpleClose();
        });
        this.bindDot(this.curSkin?.bpos.flag, FLAG.sendai, () => Flag.Get(FLAG.sendai, TRIAL_DOT.emptyFormation, this.actType));
        MsgVX.AskGmPvpFormation(ELEMENT_TOWERS[this.actType].formation).send();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, actType } = this;
        if (!skin) return;
        const fights = SendaiTowerMgr.Ins.fightsLeft(actType),
            { hasFightButton } = this;
        skin.frame.title = s_activity_instance.Ins.Query(actType)!.name;
        showTower(skin.tower, actType);
        showTowerAwards(skin.foot, actType);
        ui.SetText(skin.foot.note, '');
        ui.ShowCtrl(skin.foot.bt_fight, hasFightButton);
        ui.ShowCtrl(skin.foot.max, !hasFightButton);
        ui.SetText(skin.foot.num, hasFightButton ? ui.text(TEXT.elementTowerFightsLeft, fights) : '');
        ui.showInLayout(skin.god_gift1, GodGiftMgr.Ins.hasGift());
    }

    protected override hasTeam(): boolean {
        return !SendaiTowerMgr.Ins.isFormationEmpty(ELEMENT_TOWERS[this.actType].formation);
    }

    protected override onFight(): void {
        if (!this.hasTeam()) {
            ui.refuse(TEXT.placeGodFirst);
            ui.openFor(WND.elementTowerFormation, this.actType);
        } else if (this.hasFightButton) super.onFight();
    }
}
