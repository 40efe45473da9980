import {
    BaseItemRenderer,
    CARD_KIND,
    FLAG,
    GMSkillFlag,
    GodMerMgr,
    ITEM,
    MainCommon,
    s_card_learn_skill,
    s_item_type,
    s_skill,
    ui,
    VQAttrObserver,
    VQCardInfoMgr,
    WND,
    WndBase,
} from '#game';
import type { SkillChoiceSkin, SkillChoiceTblSkin } from '#types';
import { TEXT } from '#texts';

export function openSkillRules(): void {
    ui.openFor(WND.rules, ui.text(TEXT.godSkillRulesTitle), ui.text(TEXT.godSkillRules));
}

/** Lists the skills that a god mercenary can learn, with the price of the chosen one. */
export abstract class WndSkillChoiceBase extends WndBase<SkillChoiceSkin> {
    protected override readonly followsVip = false;
    CardType = 0;
    protected menuTab = 0;
    protected skillId = 0;

    protected abstract skillsOf(tab: number): number[];
    /** Why the chosen skill can't be learned; empty if it can. */
    protected abstract refusal(): string;
    protected abstract onLearn(): void;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('cost_item', MainCommon.ShowItemTip);
        this.AddEvt('rule', openSkillRules);
        this.AddEvt('learn', this.onLearn);
        this.AddRbtEvt('bt0', () => (this.MenuTab = ui.GetSelectionVal(this.curSkin?.bt0)));
        ui.InitList(this.curSkin?.award_list, [], SkillChoiceTbl);
    }

    override OnInit(): void {
        super.OnInit();
        this.listenFlag(FLAG.gmSkill, this.showItem);
        for (const item of [ITEM.premiumMoney, ...s_card_learn_skill.Ins.GetCostArr()]) this.listen(VQAttrObserver, item, this.showItem);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetSelectionVal(this.curSkin?.bt0, this.menuTab);
        this.MenuTab = this.menuTab;
    }

    set MenuTab(tab: number) {
        const skills = this.skillsOf(tab).sort((a, b) => this.sortSkill(a, b));
        this.menuTab = tab;
        ui.SetListData(this.curSkin?.award_list, skills, tab);
        ui.ShowCtrl(this.curSkin?.empty, !skills.length);
        this.SkillId = skills[0] ?? 0;
    }

    set SkillId(skillId: number) {
        this.skillId = skillId;
        this.showItem();
    }

    IsShowId(skillId: number): boolean {
        return skillId === this.skillId;
    }

    /** Learned skills first, then those that can be learned now. */
    sortSkill(a: number, b: number): number {
        const learned = (id: number) => +GodMerMgr.Ins.HasLearnSkill(this.CardType, id),
            ready = (id: number) => +GMSkillFlag.Ins.GetLearnFlag(this.CardType, id);
        return learned(b) - learned(a) || ready(b) - ready(a) || a - b;
    }

    protected showItem(): void {
        const skin = this.curSkin,
            row = s_card_learn_skill.Ins.Query(this.skillId);
        if (!skin) return;
        ui.RefreshVisibleListData(skin.award_list);
        ui.ShowCtrl(skin.cost_g, !!row);
        if (!row) return;
        ui.SetText(skin.title, s_item_type.Ins.QueryName(row.cost_item));
        MainCommon.SetItemById(skin.cost_item, row.cost_item);
        MainCommon.SetItemNum(skin.cost_item_num, row.cost_item, row.cost_num);
        const why = this.refusal();
        ui.toggleAbleShow(skin.learn, !why, why);
    }

    /** The chosen skill is paid for, or the player is told what he lacks. */
    protected checkCost(): boolean {
        const row = s_card_learn_skill.Ins.Query(this.skillId);
        return !!row && MainCommon.requireItems(row.cost_item, row.cost_num);
    }
}

class SkillChoiceTbl extends BaseItemRenderer<SkillChoiceTblSkin, number> {
    static skin = 'SkillChoiceTblSkin';

    private get window(): WndSkillChoiceBase {
        return this.GetCtrlClass() as WndSkillChoiceBase;
    }

    override OnCreateTbl(): void {
        this.touchChildren = false;
        this.AddEvtObj(this, () => (this.window.SkillId = this.data));
    }

    override OnDataChg(): void {
        const { parts, data: id, window } = this,
            skill = s_skill.Ins.Query(id);
        if (!skill || !window) return;
        const need = s_card_learn_skill.Ins.Query(id)?.rank_lev ?? 0,
            isLocked = (VQCardInfoMgr.Ins.GetCardInfoByTypeId(window.CardType)?.rank ?? 0) < need,
            isLearned = GodMerMgr.Ins.HasLearnSkill(window.CardType, id);
        MainCommon.SetSkillBySkillId(parts.show_skill_0, id, CARD_KIND.godMercenary);
        ui.ShowCtrl(parts.show_skill_0.lock, isLocked);
        ui.SetText(parts.skill_name, skill.name);
        ui.SetTextFlow(parts.skill_explain, skill.desc);
        ui.ShowCtrl(parts.choose, window.IsShowId(id));
        ui.ShowCtrl(parts.skill_flag, GMSkillFlag.Ins.GetLearnFlag(window.CardType, id));
        ui.SetTextByFlag(
            parts.title1,
            isLocked ? ui.text(TEXT.skillNeedsGodLevel, need) : isLearned ? ui.text(TEXT.skillLearned) : '',
            !isLocked,
        );
    }
}
