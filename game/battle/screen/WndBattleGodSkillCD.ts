import { Component } from '#engine';
import { Ins, Observer, UIEffect, UIMgr } from '#core';
import {
    BattleMgr,
    battleScreenWindow,
    CAMPS,
    CfgOpFunc,
    ElementCooldownMgr,
    elementsOfGods,
    EVT_BATTLE_NEXT_UNIT,
    EVT_BATTLE_ROUND,
    EVT_ELEMENT_SKILL_CAST,
    getGMELEDesc,
    JUMP,
    MainCommon,
    partN,
    TOTEM_CARD_ID,
    ui,
    WND,
    WndBase,
    type ElementCooldown,
} from '#game';
import type { BattleGodSkillCDSkin } from '#types';
import { TEXT } from '#texts';

const READY_EFFECT = 'ui_swhh';
const ICON_SKIN = 'ElementCooldownSkin';
const DARK = 0.7;
/** Each element of god mercenaries has its totem. */
const elements = () => Object.keys(TOTEM_CARD_ID).map(Number);

/** For both sides, the rounds until each element skill can fire. Elements without a skill are dark. */
export class WndBattleGodSkillCD extends WndBase<BattleGodSkillCDSkin> {
    static get Ins(): WndBattleGodSkillCD {
        return Ins(WndBattleGodSkillCD);
    }
    static wnd = { id: WND.elementSkillCooldowns, skin: 'BattleGodSkillCDSkin', ...battleScreenWindow };

    OpenFor(): void {
        UIMgr.Ins.OpenWindow(WND.elementSkillCooldowns);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        for (const camp of CAMPS) for (const element of elements()) partN(this.curSkin, 'g', camp)?.addChild(this.newIcon(camp, element));
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_BATTLE_ROUND, EVT_BATTLE_NEXT_UNIT, EVT_ELEMENT_SKILL_CAST]) this.listen(Observer, event, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        for (const camp of CAMPS) {
            const group = partN(this.curSkin, 'g', camp);
            ui.ShowCtrl(group, ElementCooldownMgr.Ins.skills[camp].length > 0 && BattleMgr.Ins.InUIBtlStatus());
            elements().forEach((element, i) => this.showIcon(group?.children[i], skillOf(camp, element)));
        }
    }

    private showIcon(icon: unknown, skill: ElementCooldown | undefined): void {
        const part = (name: string) => ui.getCtrl(icon as Component, name),
            ready = part('ready');
        if (skill?.cd !== 0) UIEffect.DelSeqAni(ready);
        else if (!UIEffect.GetEffect(ready, READY_EFFECT)) UIEffect.AddEffectFront(ready, READY_EFFECT);
        ui.SetAlpha(icon as Component, skill ? 1 : DARK);
        ui.SetImg(part('frame'), skill ? `vxbg1862_${skill.num}_png` : '');
        ui.ShowCtrl(part('lock'), skill?.cd !== 0);
        ui.SetText(part('left_time'), skill?.cd ?? '');
    }

    private newIcon(camp: number, element: number): Component {
        const icon = new Component();
        icon.skinName = ICON_SKIN;
        ui.SetImg(ui.getCtrl(icon, 'icon'), MainCommon.GetEleImg(element));
        this.AddEvtObj(icon, () => {
            const skill = skillOf(camp, element);
            if (skill) return CfgOpFunc(JUMP.elementBuffTip, element, skill.num, true);
            const hasGod = elementsOfGods(ElementCooldownMgr.Ins.cardsOf(camp)).includes(element);
            ui.refuse(hasGod ? TEXT.elementHasNoSkill : TEXT.elementHasNoGod, getGMELEDesc(element, true));
        });
        return icon;
    }
}

const skillOf = (camp: number, element: number) => ElementCooldownMgr.Ins.skills[camp].find(it => it.eleType === element);
