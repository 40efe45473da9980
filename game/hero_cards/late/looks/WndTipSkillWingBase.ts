import { Ins, Observer, UIMgr } from '#core';
import {
    CARD_ATTR,
    CARD_KIND,
    EVT_CARD_SKILL_UP,
    lineCard,
    MainCommon,
    MsgML,
    PAPER_COLOR,
    s_card,
    s_card_skill_cost,
    s_item_type,
    s_skill,
    s_team_skill_cost,
    tipPlace,
    ui,
    VQComAttrMgr,
    VQUserCardInfoMgr,
    WND,
    WndBase,
    type s_card_skill_cost_item,
} from '#game';
import type { GrowthSkillTipSkin } from '#types';
import { TEXT } from '#texts';

/** Lines that can study only their first skill. */
const ONE_SKILL: number[] = [CARD_KIND.warBook, CARD_KIND.godSpear, CARD_KIND.specialArmour];

/** A skill of a growth line or of the hero's team, with its next level and the book that teaches it. */
export class WndTipSkillWingBase extends WndBase<GrowthSkillTipSkin> {
    static get Ins(): WndTipSkillWingBase {
        return Ins(WndTipSkillWingBase);
    }
    static wnd = { id: WND.growthSkillTip, skin: 'GrowthSkillTipSkin', need_black: true };

    private skillType = 0;
    private mainType = 0;
    private isAct = false;
    private index = 0;
    private pos = 0;

    /** @param skillId at the level owned @param canStudy shows the book @param slot from 1 @param pos of a hero's skill */
    OpenFor(skillId: number, mainType: number, canStudy = false, slot = 0, pos = 0): void {
        this.skillType = skillId;
        this.mainType = mainType;
        this.isAct = canStudy;
        this.index = slot;
        this.pos = pos;
        UIMgr.Ins.OpenWindow(WND.growthSkillTip);
    }

    SetPos(x: number, y: number, width: number, height: number): void {
        if (this.curSkin) Object.assign(this.curSkin, tipPlace(x, y, width, height));
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('skillbook_study', this.OnSkillUp);
        this.AddEvt('skillbook_req', MainCommon.ShowItemTip);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_CARD_SKILL_UP, () => {
            // On a slow line the answer may be about the skill that was shown before.
            this.skillType = lineCard(this.mainType)?.GetAttr(CARD_ATTR.mainSkill + (this.index || this.pos), 0) || this.skillType;
            this.OnUpdateUI();
        });
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, mainType } = this,
            level = s_skill.getSkillLev(this.skillType),
            id = s_skill.Ins.GetEffectSkillId(this.skillType),
            row = s_skill.Ins.Query(id),
            isTeam = mainType === CARD_KIND.hero;
        if (!skin || !row) return;
        const hasCost = isTeam ? s_team_skill_cost.Ins.QueryBySkillId(id, level || 1) : s_card_skill_cost.Ins.Query(mainType, level + 1),
            next = level ? hasCost && s_skill.Ins.Query(id + 1) : row,
            canStudy = this.isAct && !!next && !!hasCost,
            cost = canStudy && !isTeam ? s_card_skill_cost.Ins.Query(mainType, level) : undefined;
        ui.SetText(skin.sName, row.name);
        ui.SetSkillImg(skin.skill_image, id);
        ui.SetText(skin.skill_lev, level ? ui.text(TEXT.rankLevel, level) : ui.text(TEXT.skillNotLearned));
        ui.SetText(skin.skill_type, isTeam ? '' : ui.text(TEXT.lookKindSkill, s_card.Ins.GetTypeDesc(mainType)));
        ui.showInLayout(skin.txt, level > 0);
        ui.SetTextFlow(skin.Desc, row.desc);
        ui.showInLayout(skin.next_chapter, !!next);
        ui.SetTextFlow(skin.next_lev_desc, next?.desc ?? '');
        if (cost) return this.showBook(skin, cost);
        for (const part of [skin.skill_max_g, skin.study_chapter]) ui.showInLayout(part, false);
        ui.showInLayout(skin.skillbook_study, isTeam && canStudy);
    }

    /** The book that teaches the next level of a growth line's skill, or the rank that it needs first. */
    private showBook(skin: GrowthSkillTipSkin, cost: s_card_skill_cost_item): void {
        const { mainType } = this,
            lacksRank = VQUserCardInfoMgr.Ins.GetRankLev(mainType) < cost.rank_req,
            held = VQComAttrMgr.Ins.QueryAmount(cost.cost_item_type),
            isEnough = held >= cost.cost_item_num,
            color = isEnough ? PAPER_COLOR.green : PAPER_COLOR.red,
            book = s_item_type.Ins.QueryName(cost.cost_item_type);
        ui.showInLayout(skin.skill_max_g, lacksRank);
        ui.showInLayout(skin.study_chapter, !lacksRank);
        ui.showInLayout(skin.skillbook_study, isEnough && !lacksRank && !(ONE_SKILL.includes(mainType) && this.index > 1));
        ui.SetStr(skin.skill_max_g, TEXT.needsLookRank, cost.rank_req);
        MainCommon.SetItemById(skin.skillbook_req, cost.cost_item_type);
        ui.SetTextFlow(skin.skillbook_reqnum, ui.text(TEXT.skillBooksNeeded, book, color, cost.cost_item_num));
        ui.SetTextFlow(skin.skillbook_own, ui.text(TEXT.skillBooksHeld, color, held));
    }

    private OnSkillUp(): void {
        if (this.mainType === CARD_KIND.hero) MsgML.Creat_SKILL_LEVELUP_REQ(this.skillType, this.pos).send();
        else MsgML.CreateCardTrainSkillUpReq(this.mainType, this.index - 1, s_skill.getSkillLev(this.skillType) + 1).send();
    }
}
