import type { Label } from '#engine';
import { getScreenHeight, getScreenWidth } from '#core';
import {
    CARD_ATTR,
    CARD_KIND,
    CARD_SCORE,
    GetSkillTypeDesc,
    GM_SKILL_UP_RATE,
    ITEM,
    MainCommon,
    s_card,
    s_card_learn_skill,
    s_card_score,
    s_card_soul_cost,
    s_skill,
    s_skill_sign,
    s_team_skill_cost,
    showStarGs,
    showTipCard,
    ui,
    WndBase,
} from '#game';
import type { SkillTipSkin } from '#types';
import { TEXT } from '#texts';

const TIP = { width: 226, height: 97, gap: 10 };
const NEXT_LEVEL_COLOR = 0x0bdd00;
const PET_OWN_SKILLS: number[] = [CARD_ATTR.mainSkill, CARD_ATTR.godSkill];

/** Where a small tip stands above a touched point, kept on the screen. */
export function tipPlace(x: number, y: number, w: number, h: number): { x: number; y: number } {
    if (!x && !y && !w && !h) return { x: 0, y: 0 };
    return {
        x: Math.max(0, Math.min(x, getScreenWidth() - TIP.width)),
        y: Math.max(0, Math.min(y - TIP.height - TIP.gap, getScreenHeight() - TIP.height)),
    };
}

/** Base of the tips that explain one skill. A subclass fills the fields and opens itself; its skin is `SkillTipSkin` or has some of its parts. */
export class WndTipSkillBase<S extends object = SkillTipSkin> extends WndBase<S> {
    skillID = 0;
    /** The kind of card that has the skill. */
    heroType = 0;
    cardAttr = 0;
    /** A card's skill tells what raises it. */
    _showNext = false;
    _showSkillUp = false;
    /** The skill comes from an amulet. */
    __isHf = false;
    /** Off for a skill that isn't owned, of which only the highest level is told. */
    active = true;

    protected get tip(): Partial<SkillTipSkin> {
        return (this.curSkin ?? {}) as Partial<SkillTipSkin>;
    }

    private get isOfCard(): boolean {
        return this.heroType === CARD_KIND.mercenary || this.heroType === CARD_KIND.godMercenary;
    }

    override OnInit(): void {
        super.OnInit();
        ui.SetScrollY(this.tip.scroller, 0);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const id = s_skill.Ins.GetEffectSkillId(this.skillID),
            { tip } = this;
        if (!this.curSkin || !s_skill.Ins.Query(id)) return;
        this.showHead(id);
        this.showSections(this.active ? id : 0, 0, s_skill.Ins.GetSkillMaxLevId(id));
        ui.showInLayout(tip.skill_next_lev_g, false);
        if (!this.active) this.showLevel(id, s_skill.Ins.GetSkillMaxLev(id));
        else if (this.heroType === CARD_KIND.hero) this.showRoleNext(id);
        else if (this.isOfCard) this.showCardNext(id);
    }

    GetTypeDesc(): string {
        return GetSkillTypeDesc(this.heroType, this.cardAttr);
    }

    SetPos(x: number, y: number, w: number, h: number): void {
        if (this.curSkin) Object.assign(this.curSkin, tipPlace(x, y, w, h));
    }

    /** Icon, name, level and score; without a skill, an empty box. */
    protected showHead(id: number): void {
        const { tip } = this,
            row = s_skill.Ins.Query(id),
            score = row && s_card_score.Ins.queryByType(CARD_SCORE.skill, id);
        showTipCard(tip.card_bg, row?.quality ?? 1);
        ui.SetImg(tip.bg, MainCommon.getSkillBg(id));
        ui.SetImg(tip.skill_image, row ? MainCommon.getSkillRes(id) : '');
        ui.ShowCtrl(tip.empty, !row);
        ui.SetImg(tip.jiao_biao, s_skill_sign.Ins.GetIcon(id, this.__isHf));
        MainCommon.setLearnTypeIcon(tip.lev1, id);
        MainCommon.SetSkillEffect(tip, id);
        this.showLevel(id, row?.lev ?? 0);
        ui.SetText(tip.sName, row?.name ?? ui.text(TEXT.emptySkillSlot));
        ui.SetText(tip.skill_cost, row?.expend_MP ? ui.text(TEXT.skillManaCost, row.expend_MP) : '');
        ui.SetText(tip.skill_type, row ? s_skill_sign.Ins.GetSkillType(id, this.__isHf) : ui.text(TEXT.noSkillLearnedYet));
        ui.ShowCtrl(tip.skill_type, !row || (this.isOfCard && !!this.cardAttr));
        ui.ShowCtrl(tip.pf_g, !!score);
        ui.SetText(tip.pf, score?.score_point ?? '');
    }

    /** In words, and as stars for the kinds that have them; 0 for none. */
    private showLevel(id: number, level: number): void {
        MainCommon.SetPetSkillIconByLev(this.tip, showStarGs(id) ? level : 0);
        ui.showInLayout(this.tip.skill_lev, !!level);
        ui.SetText(this.tip.skill_lev, level ? ui.text(TEXT.rankLevel, level) : '');
    }

    /** The descriptions of a skill now, at its next level and at its highest. A skill without a row has no section. */
    protected showSections(now: number, next: number, top: number): void {
        const { tip } = this,
            descOf = (id: number) => s_skill.Ins.Query(id)?.desc ?? '';
        this.showSection(tip.txt, tip.Desc, descOf(now));
        this.showSection(tip.next_txt, tip.next_lev_desc, descOf(next) && ui.text(TEXT.nextSkillLevelEffect, descOf(next)));
        this.showSection(tip.top_txt, tip.top_lev_desc, descOf(top));
    }

    protected showSection(title: SkillTipSkin['txt'] | undefined, label: Label | undefined, text: string): void {
        for (const part of [title, label]) ui.showInLayout(part, !!text);
        ui.SetTextFlow(label, text);
    }

    private showRoleNext(id: number): void {
        const { tip } = this,
            next = s_skill.Ins.Query(id + 1),
            cost = next && s_team_skill_cost.Ins.Query(s_card.Ins.GetRoleSkillPos(id), s_skill.getSkillLev(id));
        this.showSection(
            tip.next_txt,
            tip.next_lev_desc,
            cost ? ui.text(TEXT.nextSkillLevelEffect, next.desc) : ui.text(TEXT.skillLevelHighest),
        );
        if (!cost) return;
        this.showNeed(false);
        ui.SetStr(tip.item1_name, TEXT.skillLevelCost);
        MainCommon.SetItemImage(tip.item_1_image, ITEM.exp);
        ui.SetText(tip.item1_num, cost.exp_cost);
    }

    private showCardNext(id: number): void {
        const { tip } = this,
            level = s_skill.getSkillLev(id),
            isGod = this.heroType === CARD_KIND.godMercenary,
            next = s_skill.Ins.Query(id + 1),
            top = isGod ? s_skill.Ins.GetSkillMaxLev(id) : s_card_soul_cost.Ins.GetMaxSoulLev(CARD_KIND.mercenary);
        this.showSection(tip.next_txt, tip.next_lev_desc, next ? ui.text(TEXT.nextSkillLevelEffect, next.desc) : '');
        if (!next || !this._showNext || level >= top) return;
        this.showNeed(true);
        ui.SetTextFlow(tip.skill_mer, this.whatRaises(id, level, isGod));
    }

    /** Learned skills rise for material, the card's own with its stars. */
    private whatRaises(id: number, level: number, isGod: boolean): string {
        const isOwn = isGod ? s_card_learn_skill.Ins.GetLearnType(id) < 0 : PET_OWN_SKILLS.includes(this.cardAttr);
        if (this.__isHf) return ui.text(TEXT.amuletSkillNotRaised);
        if (!isOwn) return isGod ? ui.text(TEXT.skillScoreOfLevel, level * GM_SKILL_UP_RATE) : ui.text(TEXT.petSkillRises);
        return isGod
            ? ui.text(TEXT.skillLevelRisesWithStars, level)
            : ui.text(TEXT.skillRisesAtStars, s_card.Ins.GetTypeDesc(CARD_KIND.mercenary), NEXT_LEVEL_COLOR, level + 1);
    }

    /** What the next level takes: a sentence for cards, a price for the hero. */
    private showNeed(inWords: boolean): void {
        ui.showInLayout(this.tip.skill_next_lev_g, true);
        ui.ShowCtrl(this.tip.skill_mer, inWords);
        ui.ShowCtrl(this.tip.item_req_div, !inWords);
    }
}
