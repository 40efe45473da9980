import { Ins, UIMgr } from '#core';
import {
    CARD_ATTR,
    DEPTH,
    FLAG,
    MainCommon,
    MAX_RACE_TALENT_NUM,
    PET_BAG_OPEN_LEV,
    PET_POS,
    PET_STAT_OPEN_LEV,
    PetSkillTbl,
    PetFlag,
    ui,
    VQCardInfoMgr,
    WND,
    WndBase,
} from '#game';
import { openPetRules, petSkillsIn, showBeast, skillRowLayout, withEmptySkills, WndPetStarTbl, WndPetTbl } from '#late';
import type { PetTalentHubSkin } from '#types';
import { TEXT } from '#texts';

const STAR_TAB = 5;
/** With text ids. Tabs 3 and 4 are closed. */
const TABS: Record<number, { level: number; title: number; rules: [title: number, text: number] } | undefined> = {
    1: { level: PET_BAG_OPEN_LEV, title: TEXT.petCollectionRulesTitle, rules: [TEXT.petCollectionRulesTitle, TEXT.petCollectionRules] },
    2: { level: PET_BAG_OPEN_LEV, title: TEXT.petTalentRulesTitle, rules: [TEXT.petTalentRulesTitle, TEXT.petTalentRules] },
    [STAR_TAB]: { level: PET_STAT_OPEN_LEV, title: TEXT.petStarsTitle, rules: [TEXT.petStarUpRulesTitle, TEXT.petStarUpRules] },
};

function mayOpen(tab: number): boolean {
    if (!TABS[tab]) ui.refuse(TEXT.noEntryNow);
    return !!TABS[tab] && MainCommon.requireLevel(TABS[tab].level);
}

/** A second frame around the star page. Its other tabs have no page, and show the pet, its talents and their rules. */
export class WndTalentMain extends WndBase<PetTalentHubSkin> {
    static get Ins(): WndTalentMain {
        return Ins(WndTalentMain);
    }
    static wnd = { id: WND.petTalentTabs, skin: 'PetTalentHubSkin', zVal: DEPTH.hub - 1 };

    protected override readonly followsVip = false;
    private curTab = STAR_TAB;

    OpenFor(tab: number = STAR_TAB): void {
        if (!mayOpen(tab)) return;
        this.curTab = tab;
        UIMgr.Ins.OpenWindow(WND.petTalentTabs);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.skills, [], PetSkillTbl, skillRowLayout());
        this.AddEvt('rule', () => openPetRules(...TABS[this.curTab]!.rules));
        this.AddRbtEvt('bt1', () => {
            const tab = ui.GetSelectionVal(this.curSkin?.bt1);
            if (mayOpen(tab)) this.curTab = tab;
            this.OnUpdateUI();
        });
    }

    override OnInit(): void {
        super.OnInit();
        this.bindDot(this.curSkin?.bt5.flag, FLAG.pet, () => PetFlag.Ins.GetStarFlag(WndPetTbl.Ins.getCurCardInfo()));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, curTab } = this,
            { title, rules } = TABS[curTab]!;
        if (!skin) return;
        ui.SetSelectionVal(skin.bt1, curTab);
        skin.frame.title = ui.text(title);
        ui.ShowCtrl(skin.intro, curTab !== STAR_TAB);
        if (curTab === STAR_TAB) return WndPetStarTbl.Ins.openIn(skin, WndPetTbl.Ins.cacheType);
        UIMgr.Ins.CloseWindow(WND.petStars);
        const pet = WndPetTbl.Ins.getCurCardInfo() ?? VQCardInfoMgr.Ins.GetCardByBattlePos(PET_POS);
        showBeast(skin.pet, pet?.TypeID ?? 0);
        ui.SetListData(skin.skills, withEmptySkills(pet ? petSkillsIn(pet, CARD_ATTR.firstTalent, MAX_RACE_TALENT_NUM) : []));
        ui.SetTextFlow(skin.text, ui.text(rules[1]));
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        UIMgr.Ins.CloseWindow(WND.petStars);
    }
}
