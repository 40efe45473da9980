import { Ins, Observer, UIMgr } from '#core';
import {
    DEPTH,
    EVT_GM_SKILL_LEARNED,
    GM_SKILL_UP_LEV,
    GodMerMgr,
    MainCommon,
    MsgVX,
    s_card_learn_skill,
    s_item_type,
    s_skill,
    s_skill_map,
    ui,
    VQCardInfoMgr,
    WND,
    WndConfirm,
    YES_NO,
    type CardInfo,
} from '#game';
import { Groom_skill, WndSkillChoiceBase } from '#late';
import { TEXT } from '#texts';

/** Where the price comes from, by learning type. */
const SOURCE_TEXTS = [TEXT.skillMaterialsShort, TEXT.middleSkillMaterialsShort, TEXT.highSkillMaterialsShort];
/** The learning type that shows no quick-buy price. */
const NOT_FOR_SALE = 1;

/** Learns a talent into an empty box. The first tab recommends; the others are the learning types. */
export class WndGMSLearn extends WndSkillChoiceBase {
    static get Ins(): WndGMSLearn {
        return Ins(WndGMSLearn);
    }
    static wnd = { id: WND.skillLearning, skin: 'SkillChoiceSkin', zVal: DEPTH.cardPage, need_black: true };

    OpenFor(cardType: number, tab = 0): void {
        this.CardType = cardType;
        this.menuTab = tab;
        UIMgr.Ins.OpenWindow(WND.skillLearning);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_GM_SKILL_LEARNED, () => this.SimpleClose());
    }

    protected skillsOf(tab: number): number[] {
        return tab ? s_card_learn_skill.Ins.GetSkillByType(tab - 1) : Groom_skill.Ins.GetSkillArr(this.CardType);
    }

    protected override showItem(): void {
        super.showItem();
        const skin = this.curSkin,
            row = s_card_learn_skill.Ins.Query(this.skillId);
        if (!skin || !row) return;
        const { cost_item, cost_num, learning_type } = row,
            item = s_item_type.Ins.Query(cost_item);
        ui.SetText(skin.tip, MainCommon.CheckItemNumEx(cost_item, cost_num) ? '' : ui.text(SOURCE_TEXTS[learning_type] ?? SOURCE_TEXTS[0]));
        ui.ShowCtrl(skin.auto_txt, learning_type !== NOT_FOR_SALE && !!item?.emoney_price);
        if (!item) return;
        MainCommon.SetItemImage(skin.item, item.emoney_type);
        ui.SetTextByFlag(skin.item_num, `x${item.emoney_price * cost_num}`, s_item_type.Ins.CanBuy(cost_item, cost_num));
    }

    protected refusal(): string {
        const { CardType: type, skillId } = this,
            card = VQCardInfoMgr.Ins.GetCardInfoByTypeId(type);
        if (!card) return '';
        if (GodMerMgr.Ins.HasLearnSkill(type, skillId)) return ui.text(TEXT.skillAlreadyLearned);
        if (card.GetEmptyBox() < 1) return ui.text(TEXT.noFreeSkillSlot);
        if (s_skill_map.Ins.hasSkillMap(type, skillId))
            return ui.text(TEXT.skillExcludedByLearned, s_skill.Ins.QueryName(s_skill_map.Ins.GetMapSkillForTwo(skillId)));
        return card.rank < (s_card_learn_skill.Ins.Query(skillId)?.rank_lev ?? 0) ? ui.text(TEXT.godLevelShortForSkill) : '';
    }

    protected onLearn(): void {
        const { CardType: type, skillId } = this,
            card = VQCardInfoMgr.Ins.GetCardInfoByTypeId(type);
        if (!card) return;
        const warning = this.HasLockSkill(card, skillId),
            send = () => this.checkCost() && MsgVX.AskGMSkillLearn(card.ID, skillId, 0).send();
        if (warning) WndConfirm.Ins.openFor(ui.text(warning), YES_NO, this, send);
        else send();
    }

    /** The warning for a card that holds the skill, or its opposite, still locked; else 0. */
    private HasLockSkill(card: CardInfo, skillId: number): number {
        const paired = s_skill_map.Ins.GetMapSkillForTwo(skillId);
        for (const id of [...card.talents(), ...card.amuletSkills()].filter(it => it % 10 === 0)) {
            if (Math.abs(id - skillId) <= GM_SKILL_UP_LEV) return TEXT.askLearnLockedSameSkill;
            if (paired && Math.abs(id - paired) <= GM_SKILL_UP_LEV) return TEXT.askLearnLockedExcludedSkill;
        }
        return 0;
    }
}
