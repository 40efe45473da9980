import { Component, type Event } from '#engine';
import { Ins, Observer, UIEffect, UIMgr } from '#core';
import {
    BattleInfoMgr,
    BattleMgr,
    battleScreenWindow,
    CfgOpFunc,
    EVT_BATTLE_NEXT_UNIT,
    EVT_BATTLE_ROUND,
    EVT_ELEMENT_SKILL_CAST,
    JUMP,
    MainCommon,
    partN,
    s_card,
    s_sj_element_skill,
    s_skill_cd,
    ui,
    WND,
    WndBase,
    type SkillNotice,
} from '#game';
import type { BattleGodSkillCDSkin } from '#types';

export interface ElementCooldown {
    skillId: number;
    eleType: number;
    /** Cards of the side that have the element. */
    num: number;
    /** Rounds left, and what they start from: before the first cast, and after each. */
    cd: number;
    firstCd: number;
    roundCd: number;
}

const CAMPS = [1, 2];
const READY_EFFECT = 'ui_swhh';
const ICON_SKIN = 'ElementCooldownSkin';

/** The element skills that a side with these cards has. */
export function elementCooldowns(cardTypes: number[]): ElementCooldown[] {
    const elements = cardTypes.map(type => s_card.Ins.QueryEleType(type));
    return [...new Set(elements)]
        .sort((a, b) => a - b)
        .flatMap(eleType => {
            const count = elements.filter(it => it === eleType).length,
                num = Math.min(count, s_sj_element_skill.Ins.QueryMaxLev(eleType)),
                skillId = s_sj_element_skill.Ins.QueryByEle(eleType, num)?.skill_id ?? 0,
                row = s_skill_cd.Ins.Query(skillId);
            return row ? [{ skillId, eleType, num, cd: row.cd_before + 1, firstCd: row.cd_before, roundCd: row.cd_after }] : [];
        });
}

/** For both sides, the rounds until each element skill can fire. */
export class WndBattleGodSkillCD extends WndBase<BattleGodSkillCDSkin> {
    static get Ins(): WndBattleGodSkillCD {
        return Ins(WndBattleGodSkillCD);
    }
    static wnd = { id: WND.elementSkillCooldowns, skin: 'BattleGodSkillCDSkin', ...battleScreenWindow };

    /** By camp. */
    readonly skills: Record<number, ElementCooldown[]> = { 1: [], 2: [] };

    OpenFor(): void {
        UIMgr.Ins.OpenWindow(WND.elementSkillCooldowns);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_BATTLE_ROUND, () => this.change(CAMPS, it => Math.max(0, it.cd - 1)));
        // other foes, and none of the own who have fallen
        this.listen(Observer, EVT_BATTLE_NEXT_UNIT, () => CAMPS.forEach(this.initData, this));
        this.listen(Observer, EVT_ELEMENT_SKILL_CAST, ({ data }: Event) => {
            const { skillId, bAtker } = data as SkillNotice;
            this.change([bAtker ? 1 : 2], it => (it.skillId === skillId ? it.roundCd + 1 : it.cd));
        });
        CAMPS.forEach(this.initData, this);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        for (const camp of CAMPS) this.showIcon(camp);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.change(CAMPS, it => it.firstCd + 1);
    }

    private initData(camp: number): void {
        this.skills[camp] = elementCooldowns(Object.values(BattleInfoMgr.Ins.GetCamp(camp)).map(card => card.card_type));
        this.showIcon(camp);
    }

    private change(camps: number[], cdOf: (skill: ElementCooldown) => number): void {
        for (const camp of camps) {
            for (const skill of this.skills[camp]) skill.cd = cdOf(skill);
            this.showIcon(camp);
        }
    }

    private showIcon(camp: number): void {
        const group = partN(this.curSkin, 'g', camp),
            skills = this.skills[camp];
        if (!group) return;
        ui.ShowCtrl(group, skills.length > 0 && BattleMgr.Ins.InUIBtlStatus());
        while (group.numChildren < skills.length) group.addChild(this.newIcon(camp, group.numChildren));
        group.children.forEach((icon, i) => {
            const skill = skills[i],
                part = (name: string) => ui.getCtrl(icon, name);
            ui.ShowCtrl(icon, !!skill, true);
            if (skill?.cd !== 0) UIEffect.DelSeqAni(part('ready'));
            else if (!UIEffect.GetEffect(part('ready'), READY_EFFECT)) UIEffect.AddEffectFront(part('ready'), READY_EFFECT);
            if (!skill) return;
            ui.SetImg(part('icon'), MainCommon.GetEleImg(skill.eleType));
            ui.SetImg(part('frame'), `vxbg1862_${skill.num}_png`);
            ui.ShowCtrl(part('lock'), skill.cd > 0);
            ui.SetText(part('left_time'), skill.cd);
        });
    }

    private newIcon(camp: number, index: number): Component {
        const icon = new Component();
        icon.skinName = ICON_SKIN;
        this.AddEvtObj(icon, () => {
            const { eleType, num } = this.skills[camp][index];
            CfgOpFunc(JUMP.elementBuffTip, eleType, num, true);
        });
        return icon;
    }
}
