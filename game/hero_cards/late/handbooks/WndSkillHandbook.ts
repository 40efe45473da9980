import { Ins, UIMgr } from '#core';
import {
    BaseItemRenderer,
    CARD_ATTR,
    CARD_KIND,
    Groom_hufu_skill,
    MainCommon,
    s_card_learn_skill,
    s_skill,
    s_skill_sign,
    SKILL_TAB,
    ui,
    WND,
    WndBase,
} from '#game';
import { Groom_skill, Groom_skill3, openSkillRules, s_skill_hb } from '#late';
import type { SkillBookTblSkin, SkillHandbookSkin } from '#types';
import { TEXT } from '#texts';

export interface SkillBookEntry {
    skillId: number;
    mainType: number;
    isRecommended?: boolean;
}

/** The skills that god mercenaries can get. */
export class WndSkillHandbook extends WndBase<SkillHandbookSkin> {
    static get Ins(): WndSkillHandbook {
        return Ins(WndSkillHandbook);
    }
    static wnd = { id: WND.skillHandbook, skin: 'SkillHandbookSkin', zVal: WND.skillTip + 1, need_black: true };

    private menuTab: number = SKILL_TAB.talents;
    private cardType = 0;

    /** @param cardType the card whose recommended skills are marked */
    OpenFor(tab: number = SKILL_TAB.talents, cardType = 0): void {
        this.menuTab = tab;
        this.cardType = cardType;
        UIMgr.Ins.OpenWindow(WND.skillHandbook);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('rule', openSkillRules);
        this.AddRbtEvt('rbt1', () => (this.MenuTab = ui.GetSelectionVal(this.curSkin?.rbt1) || SKILL_TAB.talents));
        ui.SetBtnText(this.curSkin?.rbt1, ui.text(TEXT.talentSkills));
        ui.SetBtnText(this.curSkin?.rbt2, ui.text(TEXT.amuletSkills));
        ui.InitList(this.curSkin?.award_list, [], SkillBookTbl);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetSelectionVal(this.curSkin?.rbt1, this.menuTab);
        this.MenuTab = this.menuTab;
    }

    set MenuTab(tab: number) {
        this.menuTab = tab;
        ui.SetListData(this.curSkin?.award_list, this.Arr, tab);
    }

    /** Recommended skills first, then the harder to learn. */
    get Arr(): SkillBookEntry[] {
        const book = s_skill_hb.Ins,
            learnType = (it: SkillBookEntry) => s_card_learn_skill.Ins.GetLearnType(it.skillId);
        return (this.menuTab === SKILL_TAB.race ? book.GetGodKingRaceSkills() : book.GetSkills(this.menuTab === SKILL_TAB.amulets))
            .map(skillId => ({ skillId, mainType: CARD_KIND.godMercenary, isRecommended: this.isRecommendSkill(skillId) }))
            .sort((a, b) => +b.isRecommended - +a.isRecommended || learnType(b) - learnType(a));
    }

    private isRecommendSkill(skillId: number): boolean {
        const table = this.menuTab === SKILL_TAB.race ? Groom_skill3 : this.menuTab === SKILL_TAB.amulets ? Groom_hufu_skill : Groom_skill;
        return table.Ins.isRecommendSkill(skillId, this.cardType);
    }
}

/** A skill with its description. */
export class SkillBookTbl extends BaseItemRenderer<SkillBookTblSkin, SkillBookEntry> {
    static skin = 'SkillBookTblSkin';

    override OnCreateTbl(): void {
        this.AddEvt('show_skill_0', () => ui.openFor(WND.skillTip, this.data.skillId, this.data.mainType, CARD_ATTR.firstSkill, false));
    }

    override OnDataChg(): void {
        const { parts } = this,
            { skillId, mainType, isRecommended } = this.data,
            skill = s_skill.Ins.Query(skillId);
        if (!skill) return;
        MainCommon.SetSkillBySkillId(parts.show_skill_0, skillId, mainType);
        ui.SetText(parts.skill_name, skill.name);
        ui.SetStr(parts.skill_lev, TEXT.skillBookLevel, skill.lev);
        ui.SetTextFlow(parts.skill_explain, ui.text(TEXT.skillDescription, skill.desc));
        ui.SetText(parts.lx_sm, s_skill_sign.Ins.GetSkillType(skillId));
        ui.ShowCtrl(parts.flag2, !!isRecommended);
    }
}
