import { Ins, Observer, UIMgr } from '#core';
import {
    BaseItemRenderer,
    CARD_KIND,
    DEPTH,
    EVT_SKIN_SKILLS,
    FORM_TYPE,
    MainCommon,
    partN,
    ReconnetMgr,
    s_card,
    s_skill,
    s_skill_item,
    setSkinSkill,
    SKILL_MAIN_TYPES,
    SKIN_SKILL_CFG,
    SkinSkillMgr,
    ui,
    WND,
    WndBase,
} from '#game';
import type { SkinSkillsSkin, SkinSkillTblSkin } from '#types';
import { TEXT } from '#texts';

/** Chooses the four skin skills of a formation. Every choice is saved at once. */
export class WndSkinSkill extends WndBase<SkinSkillsSkin> {
    static get Ins(): WndSkinSkill {
        return Ins(WndSkinSkill);
    }
    static wnd = { id: WND.skinSkills, skin: 'SkinSkillsSkin', zVal: DEPTH.skinSkills, need_black: true };

    private formType: number = FORM_TYPE.main;
    private cardMainType: number = CARD_KIND.mount;
    /** By slot. */
    private selectedSkills: number[] = [];
    /** The last choice, until the server has answered it: what comes before doesn't hold it yet. */
    private choice: number[] | null = null;
    /** That choice was made in an earlier opening: another one now, also for another team of the troop, would take it back. */
    private isBehind = false;

    openFor(formType: number, cardMainType: number = CARD_KIND.mount): void {
        this.formType = formType;
        this.cardMainType = cardMainType;
        UIMgr.Ins.OpenWindow(WND.skinSkills);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin!;
        ui.InitList(skin.list, [], SkinSkillTbl);
        this.AddRbtEvt('rb_zuoqi', () => {
            this.cardMainType = ui.GetSelectionVal(skin.rb_zuoqi);
            this.OnUpdateUI();
        });
        this.AddEvt('change_save', () => {
            // The toast is still off after a choice for a troop, whose answer doesn't reset it.
            SkinSkillMgr.Ins.ShowSaveTip = true;
            this.save();
            this.SimpleClose();
        });
        SKIN_SKILL_CFG.main_types.forEach((mainType, i) =>
            this.AddEvtObj(partN(skin, 'show_skill_', i + 1), () => this.skillOf(mainType) && this.selectSkill(this.skillOf(mainType))),
        );
    }

    override OnInit(): void {
        super.OnInit();
        SkinSkillMgr.Ins.reqSkinSkillInfo(this.formType);
        this.isBehind = !!this.choice;
        this.readRecord();
        this.listen(Observer, EVT_SKIN_SKILLS, this.onRecord);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        if (!skin) return;
        const { isKnown } = this,
            candidates = (mainType: number) => (isKnown ? SkinSkillMgr.Ins.getSkills(mainType, this.formType) : []),
            quality = (skill: number) => s_skill.Ins.GetSkillQua(skill) || 1,
            level = s_skill_item.GetLevS;
        const skills = candidates(this.cardMainType).sort(
            (a, b) => +this.isSelected(b) - +this.isSelected(a) || quality(b) - quality(a) || level(b) - level(a) || a - b,
        );
        ui.SetSelectionVal(skin.rb_zuoqi, this.cardMainType);
        ui.SetListData(skin.list, skills, this.cardMainType);
        ui.ShowCtrl(skin.none, isKnown && !skills.length);
        SKIN_SKILL_CFG.main_types.forEach((mainType, i) => {
            setSkinSkill(partN(skin, 'show_skill_', i + 1), partN(skin, 'lb_skillname', i + 1), this.skillOf(mainType));
            ui.ShowCtrl(partN(skin, 'red_', mainType), !this.skillOf(mainType) && candidates(mainType).length > 0);
        });
    }

    isSelected(skill: number): boolean {
        return this.selectedSkills.includes(skill);
    }

    /** Asks whether to take a skill, or to take it off if it is chosen. */
    selectSkill(skill: number): void {
        if (!this.isKnown) return void ui.refuse(TEXT.formationsLoading);
        const slot = SkinSkillMgr.Ins.getMainTypeIdxBySkillID(skill);
        ui.openFor(WND.skinSkillCompare, this.formType, skill, this.selectedSkills[slot], () => {
            this.selectedSkills[slot] = this.isSelected(skill) ? 0 : skill;
            this.OnUpdateUI();
            SkinSkillMgr.Ins.ShowSaveTip = false;
            this.save();
        });
    }

    /** The formation's record has come. A save without it would empty the other slots, and those of the troop. */
    private get isKnown(): boolean {
        return !this.isBehind && !!SkinSkillMgr.Ins.getSkinSkillInfo(this.formType);
    }

    private skillOf(mainType: number): number {
        return SkinSkillMgr.Ins.getCurrSkillIDByMainTypeAndSkills(this.selectedSkills, mainType);
    }

    private onRecord(): void {
        if (!this.choice) this.readRecord();
        this.OnUpdateUI();
    }

    private readRecord(): void {
        this.selectedSkills = SKILL_MAIN_TYPES.map((_, slot) => SkinSkillMgr.Ins.getSkillIDByIdx(this.formType, slot));
    }

    private save(): void {
        const manager = SkinSkillMgr.Ins;
        if (!this.isKnown) return;
        const choice = (this.choice = this.selectedSkills.map(skill => manager.getCardIDBySkillID(skill)));
        manager.reqSaveSkill(this.formType, choice);
        ReconnetMgr.Ins.whenAnswered(() => {
            if (this.choice !== choice) return;
            this.choice = null;
            this.isBehind = false;
            this.onRecord();
        });
    }
}

class SkinSkillTbl extends BaseItemRenderer<SkinSkillTblSkin, number> {
    static skin = 'SkinSkillTblSkin';

    override OnCreateTbl(): void {
        this.AddEvtObj(this, () => WndSkinSkill.Ins.selectSkill(this.data));
    }

    override OnDataChg(): void {
        const { parts, data: skill } = this,
            look = SkinSkillMgr.Ins.getCardTypeBySkillID(skill),
            isChosen = WndSkinSkill.Ins.isSelected(skill);
        setSkinSkill(parts.skill, parts.item_name, skill);
        ui.SetTextFlow(parts.desc, s_skill.Ins.Query(skill)?.desc ?? '');
        ui.SetStr(parts.origin, TEXT.lookSkillOrigin, s_card.Ins.Query(look)?.name);
        MainCommon.showCardIcon(parts.look, look);
        ui.SetImg(parts.bg, isChosen ? 'row_on_png' : 'row_png');
        ui.ShowCtrl(parts.choose_img, isChosen);
    }
}
