import { Observer } from '#core';
import {
    EVT_CARD_SKILL_BOUGHT,
    EVT_GM_CARD,
    GM_SKILL_UP_LEV,
    MainCommon,
    PAPER_COLOR,
    s_item_type,
    s_skill,
    s_skill_box_buy,
    s_st_levup,
    ui,
    VQAttrObserver,
    VQCardInfoMgr,
    VQComAttrMgr,
    WndTipSkillBase,
    type CardInfo,
} from '#game';
import { TEXT } from '#texts';

/** The tip of a learned skill, which raises it and follows its slot. Without a card it only describes the skill. */
export abstract class WndSkillRaiseBase extends WndTipSkillBase {
    protected cardUid = 0;

    protected abstract sendRaise(card: CardInfo): void;

    protected get card(): CardInfo | null {
        return VQCardInfoMgr.Ins.GetCardInfoById(this.cardUid);
    }

    /** The price of the next level; none at the highest. */
    protected get cost(): { cost_type: number; cost_num: number } | null | undefined {
        const id = this.skillID;
        return s_skill.Ins.IsSkillMax(id) || s_skill.getSkillLev(id) >= GM_SKILL_UP_LEV ? undefined : s_st_levup.Ins.Query(id);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('bt_lev_up', this.onRaise);
        this.AddEvt('cost_item', MainCommon.ShowItemTip);
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_GM_CARD, EVT_CARD_SKILL_BOUGHT]) this.listen(Observer, event, this.OnUpdateUI);
        for (const item of s_st_levup.Ins.GetCostArr()) this.listen(VQAttrObserver, item, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        const { card, tip } = this;
        this.skillID = card?.GetAttr(this.cardAttr) || this.skillID;
        super.OnUpdateUI();
        const id = this.skillID,
            need = (card && s_skill_box_buy.Ins.getRankLevByAttrType(card.mainType, this.cardAttr)) || 0,
            isOpen = !!card && card.rank >= need,
            top = s_skill.Ins.GetSkillMaxLevId(id);
        this.showHead(id);
        ui.ShowCtrl(tip.skill_type, true);
        this.showSections(isOpen || !card ? id : 0, isOpen ? id + 1 : 0, card && top !== id ? top : 0);
        this.showSection(tip.unlockdesc, tip.hufu_g, card && !isOpen ? ui.text(TEXT.skillUnlocksAtGodLevel, need) : '');
        ui.showInLayout(tip.activate_chapter, isOpen);
        if (isOpen) this.showCost(card.IsAmuletSkill(id));
    }

    private showCost(ofAmulet: boolean): void {
        const { tip, cost } = this;
        ui.ShowCtrl(tip.skill_max_g, !cost);
        ui.SetStr(tip.skill_max_g, ofAmulet ? TEXT.amuletSkillNotRaised : TEXT.skillLevelHighest);
        for (const part of [tip.lev_cost_g, tip.bt_lev_up_g]) ui.showInLayout(part, !!cost);
        if (!cost) return;
        const held = VQComAttrMgr.Ins.QueryAmount(cost.cost_type),
            isEnough = held >= cost.cost_num;
        MainCommon.SetItemById(tip.cost_item, cost.cost_type, cost.cost_num);
        ui.SetText(tip.cost_item_req, `${s_item_type.Ins.QueryName(cost.cost_type)}x${cost.cost_num}`);
        ui.SetTextFlow(tip.cost_item_owner, ui.text(TEXT.skillBooksHeld, isEnough ? PAPER_COLOR.green : PAPER_COLOR.red, held));
        ui.ShowCtrl(tip.flag, isEnough);
    }

    private onRaise(): void {
        const { card, cost } = this;
        if (card && cost && MainCommon.requireItems(cost.cost_type, cost.cost_num)) this.sendRaise(card);
    }
}
