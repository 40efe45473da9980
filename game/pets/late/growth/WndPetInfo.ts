import { Ins, UIMgr, WND_INFO } from '#core';
import {
    DEPTH,
    FLAG,
    Flag,
    MainCommon,
    PET_DOT,
    PET_EQP_OPEN_DAY,
    PET_EQP_OPEN_LEV,
    PET_OPN_LEV,
    PET_TAB,
    s_card,
    ui,
    VQCardInfoMgr,
    WND,
    WndBase,
} from '#game';
import { ALL_PETS, openPetRules, WndPetPageBase } from '#late';
import type { PetHubSkin } from '#types';
import { TEXT } from '#texts';

const PAGES: Record<number, { wnd: number; rules: Parameters<typeof openPetRules> }> = {
    [PET_TAB.training]: { wnd: WND.petTraining, rules: [TEXT.petTrainingRulesTitle, TEXT.petTrainingRules, WND.petRules] },
    [PET_TAB.stars]: { wnd: WND.petStars, rules: [TEXT.petStarUpRulesTitle, TEXT.petStarUpRules] },
    [PET_TAB.skills]: { wnd: WND.petSkills, rules: [TEXT.petSkillRulesTitle, TEXT.petSkillRules, WND.petRules] },
    [PET_TAB.items]: { wnd: WND.petActivationItems, rules: [TEXT.petEatingRulesTitle, TEXT.petEatingRules] },
    [PET_TAB.equipment]: { wnd: WND.petEquipment, rules: [TEXT.petEquipmentRulesTitle, TEXT.petEquipmentRules] },
};
/** The special target that asks for the first owned pet. */
const FIRST_OWNED = 1;

/** The frame of the pet pages. */
export class WndPetInfo extends WndBase<PetHubSkin> {
    static get Ins(): WndPetInfo {
        return Ins(WndPetInfo);
    }
    static wnd = { id: WND.petHub, skin: 'PetHubSkin', zVal: DEPTH.hub };

    /** The pet that the pages show; 0 or less leaves the choice to them. */
    CardType = 0;
    private curTab: number = PET_TAB.training;
    private special = 0;

    OpenFor(tab: number = PET_TAB.training, petType = 0, special = 0): void {
        if (!MainCommon.CheckOpen(this.GetPetOpenLev())) return void ui.refuse(TEXT.needsLevel, this.GetPetOpenLev());
        this.curTab = tab;
        this.CardType = petType;
        this.special = special;
        UIMgr.Ins.OpenWindow(WND.petHub);
    }

    GetPetOpenLev(): number {
        return PET_OPN_LEV;
    }

    checkChangeTab(tab: number, showTip = true): boolean {
        return tab === PET_TAB.equipment
            ? MainCommon.CheckOpen(PET_EQP_OPEN_LEV, PET_EQP_OPEN_DAY, showTip)
            : MainCommon.CheckOpen(PET_OPN_LEV);
    }

    /** Marks a tab without opening its page. */
    ChangeTab(tab: number): void {
        this.curTab = tab;
        ui.SetSelectionVal(this.curSkin?.mercenary, tab);
    }

    OnInitWnd(): void {
        this.showTab(PET_TAB.training);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddRbtEvt('mercenary', this.onTab);
        this.AddEvt('rule', () => openPetRules(...PAGES[this.curTab].rules));
    }

    override OnInit(): void {
        super.OnInit();
        const skin = this.curSkin!,
            flags = [FLAG.pet, FLAG.btlPosAct],
            isLit =
                (...keys: number[]) =>
                () =>
                    keys.some(key => Flag.Get(FLAG.pet, key));
        this.bindDot(
            skin.mercenary.flag,
            [...flags, FLAG.petStarUpAchieve, FLAG.petEquip, FLAG.surpriseGift8],
            () =>
                isLit(PET_DOT.activate, PET_DOT.rank, PET_DOT.place, PET_DOT.extraStar)() ||
                Flag.GetAll(FLAG.petStarUpAchieve, FLAG.petEquip, FLAG.surpriseGift8),
        );
        this.bindDot(skin.star_up.flag, flags, isLit(PET_DOT.star));
        this.bindDot(skin.fairy_front.flag, FLAG.trainCardActivate);
        this.bindDot(skin.boundry.flag, FLAG.petEquip, () => this.checkChangeTab(PET_TAB.equipment, false) && !!Flag.Get(FLAG.petEquip));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        if (this.special === FIRST_OWNED && (this.curTab === PET_TAB.training || this.curTab === PET_TAB.skills))
            this.CardType = VQCardInfoMgr.Ins.GetPetArr(ALL_PETS).find(it => it.isValid())?.typeId ?? this.CardType;
        this.special = 0;
        this.showTab(this.curTab);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.closePages();
    }

    private closePages(except = 0): void {
        for (const { wnd } of Object.values(PAGES)) if (wnd !== except) UIMgr.Ins.CloseWindow(wnd);
    }

    private showTab(tab: number): void {
        const { wnd } = PAGES[tab],
            page = WND_INFO[wnd]?.cls.Ins;
        this.closePages(wnd);
        this.ChangeTab(tab);
        if (page instanceof WndPetPageBase) page.openIn(this.curSkin, this.CardType);
        else ui.openFor(WND.petEquipment, this.CardType);
    }

    private onTab(): void {
        const tab = ui.GetSelectionVal(this.curSkin?.mercenary),
            needsPet = tab !== PET_TAB.training && !VQCardInfoMgr.Ins.isActivated(this.CardType);
        if (!this.checkChangeTab(tab)) return this.OnInitWnd();
        if (needsPet) ui.refuse(TEXT.cardNotActivated, s_card.Ins.QueryName(this.CardType));
        this.showTab(needsPet ? PET_TAB.training : tab);
    }
}
