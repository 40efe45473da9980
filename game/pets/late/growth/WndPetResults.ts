// What is shown when a pet has gained a star, a skill, a rank of note or its variant look.
import { Ins, UIMgr, type WND_REG } from '#core';
import {
    CARD_ATTR,
    CARD_KIND,
    celebrate,
    DEPTH,
    GetEffectVal,
    MainCommon,
    maxSoulLevel,
    partN,
    PET_NEW_MODE_LEV,
    PET_SKILL_CLEAR_LEV,
    rankCeiling,
    s_card,
    s_card_soul_attr,
    s_card_star_cost,
    s_effect,
    s_skill,
    ui,
    WND,
    type CardInfo,
} from '#game';
import { WndPetCardBase, WndPetTbl } from '#late';
import type { PetResultSkin } from '#types';
import { TEXT } from '#texts';

type Change = [name: string, before: string | number, after: string | number];

interface PetResult {
    /** Text id. */
    title: number;
    moment: 'star_up' | 'new_look';
    text?: string;
    changes?: Change[];
    /** Skills as they were and as they are, 0 for what isn't shown, and the card attribute of those that rise with the stars. */
    skills?: [before: number, after: number, cardAttr?: number][];
}

const RESULT = { zVal: DEPTH.petResult, need_black: true };

/** The pet on its pedestal, above what it has gained. */
export abstract class WndPetResultBase extends WndPetCardBase<PetResultSkin> {
    protected abstract result(card: CardInfo): PetResult;

    protected open(card: CardInfo | null): void {
        this.cardInfo = card;
        if (card) UIMgr.Ins.OpenWindow(this.wndId);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin!;
        skin.head.touchChildren = false;
        for (const cell of [skin.skill_old1, skin.skill_old2, skin.skill_up1, skin.skill_up2]) this.AddEvtObj(cell, MainCommon.OnSkillTip);
    }

    override OnInit(): void {
        super.OnInit();
        this.holdGains();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        if (!skin || !this.cardInfo) return;
        const { title, moment, text = '', changes = [], skills = [] } = this.result(this.cardInfo);
        ui.SetStr(skin.title, title);
        ui.SetTextFlow(skin.text, text);
        ui.showInLayout(skin.text, !!text);
        for (const n of [1, 2, 3]) {
            const line = partN(skin, 'change', n)!,
                [name, before, after] = changes[n - 1] ?? ['', '', ''];
            ui.showInLayout(line, !!name);
            ui.SetText(line.attr, name);
            ui.SetText(line.before, before);
            ui.SetText(line.after, after);
        }
        ui.showInLayout(skin.skill_g, skills.length > 0);
        for (const n of [1, 2]) {
            const [before, after, cardAttr = 0] = skills[n - 1] ?? [0, 0],
                rises = !!cardAttr && this.cardInfo.soulLevel < maxSoulLevel(this.cardInfo);
            ui.showInLayout(partN(skin, 'to_img', n), s_skill.Ins.IsEffectSkill(before) && !!after);
            showResultSkill(partN(skin, 'skill_old', n)!, before, cardAttr, rises);
            showResultSkill(partN(skin, 'skill_up', n)!, after, cardAttr, rises);
        }
        celebrate(skin.head.feet, moment);
    }
}

/** @param rises the skill's tip says what raises it further */
function showResultSkill(cell: PetResultSkin['skill_up1'], skillId: number, cardAttr: number, rises: boolean): void {
    MainCommon.showCardSkill(cell, skillId, cardAttr);
    ui.SetText(cell.skillname, s_skill.Ins.QueryName(skillId));
    cell.mainType = rises ? CARD_KIND.mercenary : 0;
    ui.showInLayout(cell, s_skill.Ins.IsEffectSkill(skillId));
}

const attrChange = (type: number, before: number, after: number): Change => [
    s_effect.Ins.QueryDesc(type),
    GetEffectVal(type, before),
    GetEffectVal(type, after),
];

export class WndPetStarUp1 extends WndPetResultBase {
    static get Ins(): WndPetStarUp1 {
        return Ins(WndPetStarUp1);
    }
    static wnd = { id: WND.petStarUpResult, skin: 'PetResultSkin', ...RESULT };

    private newSkillId = 0;

    openFor(card: CardInfo): void {
        this.open(card);
    }

    /** The skill is shown when this window closes. */
    setNewSkillId(skillId: number): void {
        this.newSkillId = skillId;
    }

    protected result(card: CardInfo): PetResult {
        const { TypeID, soulLevel } = card,
            stars = [soulLevel - 1, soulLevel],
            [before, after] = stars.map(star => {
                const row = s_card_soul_attr.Ins.queryBy(TypeID, star);
                return { power: Math.floor(row?.bp ?? 0), type: row?.attr_type9 ?? 0, value: row?.attr_val9 ?? 0 };
            }),
            [oldLimit, limit] = stars.map(star => rankCeiling(card, star));
        return {
            title: TEXT.petStarUpDone,
            moment: 'star_up',
            changes: [
                [ui.text(TEXT.powerFromStars), before.power, after.power],
                [ui.text(TEXT.levelLimit), oldLimit, limit],
                attrChange(after.type, before.value, after.value),
            ],
            skills: [CARD_ATTR.mainSkill, CARD_ATTR.godSkill]
                .filter(attr => card.GetAttr(attr))
                .map(attr => [card.GetAttr(attr) - 1, card.GetAttr(attr), attr]),
        };
    }

    override OnClosed(): void {
        super.OnClosed();
        if (this.newSkillId) WndPetStarUp5.Ins.openFor(this.newSkillId, this.cardInfo);
        this.newSkillId = 0;
    }
}

export class WndPetStarUp5 extends WndPetResultBase {
    static get Ins(): WndPetStarUp5 {
        return Ins(WndPetStarUp5);
    }
    static wnd = { id: WND.petNewSkill, skin: 'PetResultSkin', ...RESULT };

    private skillId = 0;

    openFor(skillId: number, card = WndPetTbl.Ins.getCurCardInfo()): void {
        this.skillId = skillId;
        this.open(card);
    }

    protected result(): PetResult {
        const { skillId } = this;
        return {
            title: TEXT.petSkillGained,
            moment: 'new_look',
            text: s_skill.Ins.Query(skillId)?.desc,
            skills: [[skillId - 1, skillId]],
        };
    }

    override OnClosed(): void {
        super.OnClosed();
        WndPetTbl.Ins.checkOpen();
    }
}

/** An extra star of a light or dark pet. */
export class WndPetStarUp7 extends WndPetResultBase {
    static get Ins(): WndPetStarUp7 {
        return Ins(WndPetStarUp7);
    }
    static wnd = { id: WND.petExtraStarResult, skin: 'PetResultSkin', ...RESULT };

    openFor(card: CardInfo): void {
        this.open(card);
    }

    protected result(card: CardInfo): PetResult {
        const star = card.GetAttr(CARD_ATTR.starLevel),
            old = s_card_star_cost.Ins.QueryByStar(card.TypeID, star - 1),
            now = s_card_star_cost.Ins.QueryByStar(card.TypeID, star),
            lines = ([1, 2, 3] as const).filter(n => now?.[`attrType${n}`]),
            buffs = lines.flatMap(n => s_skill.Ins.Query(now![`skill${n}`])?.desc ?? []);
        return {
            title: TEXT.petPromoted,
            moment: 'star_up',
            text: [ui.text(TEXT.petPromotedToStep, star), ...buffs].join('　'),
            changes: lines.map(n => attrChange(now![`attrType${n}`], old?.[`attrVal${n}`] ?? 0, now![`attrVal${n}`])),
            skills: old && now && now.extSkill > old.extSkill ? [[old.extSkill, now.extSkill]] : [],
        };
    }
}

export class WndPetRankNotice extends WndPetResultBase {
    static wnd: WND_REG = { id: WND.petSkillClearNotice, skin: 'PetResultSkin', ...RESULT };

    openFor(card: CardInfo): void {
        this.open(card);
    }

    protected result(card: CardInfo): PetResult {
        return {
            title: TEXT.petMastered,
            moment: 'new_look',
            text: ui.text(TEXT.petMasteredWashSkills, s_card.Ins.GetDefName(card), PET_SKILL_CLEAR_LEV),
        };
    }
}

export class WndPetNewModelNotice extends WndPetRankNotice {
    static override wnd = { ...WndPetRankNotice.wnd, id: WND.petNewModelNotice };

    protected override result(card: CardInfo): PetResult {
        return {
            title: TEXT.petNewPose,
            moment: 'new_look',
            text: ui.text(TEXT.petNewPoseAtLevel, s_card.Ins.GetDefName(card), PET_NEW_MODE_LEV),
        };
    }
}

export class WndPetVariantNotice extends WndPetRankNotice {
    static override wnd = { ...WndPetRankNotice.wnd, id: WND.petVariantNotice };

    protected override result(card: CardInfo): PetResult {
        return {
            title: TEXT.petVariationDone,
            moment: 'new_look',
            text: ui.text(TEXT.petTookVariationForm, s_card.Ins.GetDefName(card)),
        };
    }
}
