import { getTimer, type DisplayObject } from '#engine';
import { Ins, Observer, UIEffect } from '#core';
import {
    ATTR,
    BtlPosActFlag,
    BtlPosActMgr,
    BtlPosMgr,
    CARD_ATTR,
    CARD_PAGE,
    CardRankMgr,
    EVT_ACTIVITY_INFO,
    EVT_CARD_EXTRA_STAR,
    EVT_CARD_ITEM_USED,
    EVT_CARD_REBORN,
    EVT_CARD_SKILL_BOUGHT,
    EVT_FORMATION,
    EVT_PET_SKILLS_KEPT,
    EVT_PET_VARIATION_STEP,
    FLAG,
    Flag,
    ITEM,
    lastPetRank,
    MainCommon,
    MAX_RACE_TALENT_NUM,
    MsgVX,
    NumToChNum,
    PET_DOT,
    PET_NEW_MODE_LEV,
    PET_SKILL_CLEAR_LEV,
    PET_TAB,
    PET_UP_EXP,
    PET_VARIANCE_OPN_LEV,
    PetCallMgr,
    PetEquipMgr,
    PetSkillTbl,
    POS_KIND,
    POSITION_DOT,
    RANK_PAY,
    RANK_STATE,
    rankCeiling,
    s_card,
    s_card_star_cost,
    s_item_type,
    s_shop,
    s_skill,
    s_star_pos,
    SEAL_STONE_SKILL_GET_MAX_NUM,
    SHOP,
    SkillInfo,
    TrainCardDrugMgr,
    TRAINING,
    ui,
    VQAttrObserver,
    VQCardInfoMgr,
    VQComAttrMgr,
    WND,
    type CardBaseInfo,
    type CardInfo,
    EVT_SURPRISE_GIFT8_BOUGHT,
    goTimerSAuto,
    EVT_SURPRISE_GIFT8_OPEN,
    expForRanks,
    s_pet_call,
} from '#game';
import {
    bindPetStarPanel,
    petSkillsIn,
    PetStarUpAchieveMgr,
    showPetStarPanel,
    skillRowLayout,
    withEmptySkills,
    WndPetComprehend,
    WndPetEleReset,
    WndPetEquip,
    WndPetInfo,
    WndPetPageBase,
    WndPetReBirth,
    WndPetSkillWash,
    WndPetStarUpAchieve,
    WndPetVariate,
    WndRename,
    SurpriseGiftMgr,
} from '#late';
import type { PetTrainingSkin } from '#types';
import { TEXT } from '#texts';

const TAB = { training: 1, equipment: 2 };
/** The line of surprise offers for pets. */
const PET_OFFERS = 8;
/** From this quality on the page leads to washing. */
const WASH_QUALITY = 6;
/** Where pets are won that aren't called, and the shop there that has their pieces. */
const PLACES = [
    [SHOP.godBeasts, WND.godBeasts],
    [SHOP.holyBeasts, WND.holyBeasts],
    [SHOP.petDungeon, WND.petDungeonHub],
    [SHOP.petPark, WND.petPark],
] as const;

/** A shop sells what activates a pet. */
const hasPieces = (shop: number, pet: number) => s_shop.Ins.Query(shop)?.some(good => s_card.Ins.GetAcivateCard(good.idItemType) === pet);

/** All pets, owned or not: activation, rank, and the ways to the other pet windows. */
export class WndPetTbl extends WndPetPageBase<PetTrainingSkin> {
    static get Ins(): WndPetTbl {
        return Ins(WndPetTbl);
    }
    static wnd = { id: WND.petTraining, skin: 'PetTrainingSkin' };

    static getTrainListFlag(petType: number): boolean {
        const card = VQCardInfoMgr.Ins.GetCardInfoByTypeId(petType),
            goals = PetStarUpAchieveMgr.Ins.getAchieveID(petType);
        if (Flag.Get(FLAG.surpriseGift8, petType)) return true;
        if (!card) return s_card.Ins.bCanAct(petType);
        return (
            [PET_DOT.rank, PET_DOT.star, PET_DOT.place, PET_DOT.extraStar].some(key => Flag.Get(FLAG.pet, key, petType)) ||
            (!!goals && !!Flag.Get(FLAG.petStarUpAchieve, goals))
        );
    }

    override oType: number = CARD_PAGE.rank;
    curTab = TAB.training;
    /** 0 for all. */
    eleType = 0;
    /** Ranks that one step for money buys. */
    readonly upLev2 = 1;
    /** The pet and its rank at the last look for a milestone. */
    private oldCardId = 0;
    private oldRankLev = 0;

    override get ComponentClses() {
        return [...super.ComponentClses, WndPetEquip];
    }

    openFor(_mode: number = CARD_PAGE.rank, petType = -1): void {
        WndPetInfo.Ins.OpenFor(PET_TAB.training, petType);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin!;
        ui.InitList(skin.skill_list, [], PetSkillTbl, skillRowLayout());
        this.AddRbtEvt('py', () => {
            this.curTab = ui.GetSelectionVal(skin.py);
            this.onUpdTab();
        });
        this.AddRbtEvt('bt_pos_skill0', () => {
            this.eleType = ui.GetSelectionVal(skin.bt_pos_skill0);
            this.onFilter();
        });
        this.AddClickCTEvt('more', () => ui.ShowCtrl(skin.more_g, !skin.more_g.visible));
        this.AddEvt('btn_left', this.onLeft);
        this.AddEvt('btn_right', this.onRight);
        this.AddEvt('formation0', () => {
            BtlPosActFlag.Ins.OnClick = POSITION_DOT.pet;
            ui.openFor(WND.petPositionGift, POS_KIND.pet);
        });
        this.AddEvt('bt_pos_skill', () => ui.openFor(WND.petPositionBuffs));
        this.AddEvt('go_up_cost', () => MainCommon.ItemUnEnoughTips(ITEM.petRankItem));
        this.onPetTap(skin.rename, card => WndRename.Ins.OpenFor(card));
        this.onPetTap(skin.variation, card => WndPetVariate.Ins.openFor(card));
        // Also for a pet that isn't owned: an offer may bring it.
        this.AddClickCTEvt('th', () => ui.openFor(WND.surpriseGift8, this.getCurCardInfo()?.TypeID));
        this.onPetTap(skin.fl, card => WndPetStarUpAchieve.Ins.openFor(card.TypeID));
        this.onPetTap(skin.lw, card => WndPetComprehend.Ins.OpenFor(card));
        this.onPetTap(skin.btnChangeSkill, card => WndPetSkillWash.Ins.OpenFor(card.TypeID));
        this.onPetTap(skin.starup, card => WndPetReBirth.Ins.openFor(card.TypeID, card));
        this.onPetTap(skin.ele_g, card => WndPetEleReset.Ins.OpenFor(card.ID));
        this.onPetTap(skin.buy, card => ui.openFor(WND.starLevelUp, card.TypeID));
        this.onPetTap(skin.bt_yl, card => ui.openFor(WND.nextLookTip, card.TypeID, card));
        this.onPetTap(skin.star_up, card => WndPetInfo.Ins.OpenFor(PET_TAB.stars, card.TypeID));
        this.onPetTap(skin.bt_activate_item, card => WndPetInfo.Ins.OpenFor(PET_TAB.items, card.TypeID));
        this.onPetTap(skin.detail1, card => ui.openFor(WND.nextStarTip, card));
        bindPetStarPanel(skin.stars);
    }

    override OnInit(): void {
        super.OnInit();
        const skin = this.curSkin!;
        ui.ShowCtrl(skin.more_g, false);
        for (const event of [EVT_CARD_EXTRA_STAR, EVT_CARD_REBORN, EVT_CARD_SKILL_BOUGHT, EVT_PET_SKILLS_KEPT, EVT_PET_VARIATION_STEP])
            this.listen(Observer, event, this.updSeleCard);
        this.listen(Observer, EVT_CARD_ITEM_USED, this.checkOpen);
        for (const event of [EVT_SURPRISE_GIFT8_OPEN, EVT_SURPRISE_GIFT8_BOUGHT]) this.listen(Observer, event, this.showOffer);
        this.every(1000, this.showOffer);
        this.listen(Observer, EVT_ACTIVITY_INFO, this.updPetBtlPosAct);
        for (const id of [ATTR.level, ATTR.openPositions]) this.listen(VQAttrObserver, id, this.updSeleCard);
        this.listen(Observer, EVT_FORMATION, this.updRank);
        for (const item of [ITEM.petRankItem, s_item_type.Ins.getMoneyType(ITEM.petRankItem) ?? 0])
            this.listen(VQAttrObserver, item, this.updRank);
        this.bindDot(skin.formation0.flag, FLAG.btlPosAct, () => BtlPosActFlag.Ins.Pet_Act_Flag);
        for (const flag of [FLAG.pet, FLAG.petSkill, FLAG.petEquip, FLAG.petStarUpAchieve, FLAG.trainCardActivate])
            this.listenFlag(flag, this.updDots);
        for (const item of [ITEM.money, ITEM.varianceStone]) this.listen(VQAttrObserver, item, this.updDots);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetSelectionVal(this.curSkin?.bt_pos_skill0, this.eleType);
    }

    // The list

    override getListData(): CardBaseInfo[] {
        return super.getListData().filter(it => !this.eleType || s_card.Ins.QueryEleType(it.typeId) === this.eleType);
    }

    protected override get filter(): string {
        return `${this.subType} ${this.eleType}`;
    }

    override hasDot(pet: CardBaseInfo): boolean {
        return WndPetTbl.getTrainListFlag(pet.typeId) || (pet.isValid() && !!Flag.Get(FLAG.petEquip, pet.idCard));
    }

    protected override resetFilters(): void {
        super.resetFilters();
        this.eleType = 0;
    }

    protected override onFilter(): void {
        const pets = this.getListData();
        if (pets.length && !pets.some(it => this.IsSelected(it.typeId))) this.cacheType = pets[0].typeId;
        super.onFilter();
    }

    // The chosen pet

    override updPage(): void {
        super.updPage();
        this.updPetBtlPosAct();
        this.onUpdTab();
        this.checkOpen();
    }

    override updShowGroup(): void {
        super.updShowGroup();
        const skin = this.curSkin,
            card = this.getCurCardInfo(),
            type = card && s_card.Ins.Query(card.TypeID);
        if (!skin || !type) return;
        const isOwned = !!card.ID,
            mayFight = MainCommon.CheckTeamLev(type.pet_battle_lev_req),
            goals = PetStarUpAchieveMgr.Ins.getAchieveID(type.id),
            show = (part: DisplayObject, shows = true) => ui.showInLayout(part, isOwned && shows);
        for (const part of [skin.more, skin.rename, skin.lw, skin.starup, skin.ele_g, skin.rbt_g, skin.bt_activate_item]) show(part);
        if (!isOwned) ui.ShowCtrl(skin.more_g, false);
        show(skin.variation, MainCommon.CheckTeamLev(PET_VARIANCE_OPN_LEV));
        show(skin.btnChangeSkill, type.quality >= WASH_QUALITY);
        show(skin.fl, !!goals);
        this.showOffer();
        show(skin.class_chapter, mayFight);
        show(skin.lev_req_desc, !mayFight);
        ui.SetStr(skin.lev_req_desc, TEXT.petTrainsAndFightsAtLevel, type.pet_battle_lev_req);
        this.updDots();
        this.updStarUpCost(skin, card);
    }

    /** The offer for this pet, with the time that it has left. */
    private showOffer(): void {
        const skin = this.curSkin,
            type = this.getCurCardInfo()?.TypeID ?? 0,
            offers = SurpriseGiftMgr.Ins,
            shows = offers.canShow(PET_OFFERS, type);
        ui.showInLayout(skin?.th, shows);
        ui.ShowCtrl(skin?.th.flag, shows && offers.isLit(PET_OFFERS, type));
        ui.SetBtnText(skin?.th, shows ? goTimerSAuto(offers.leftTime(PET_OFFERS, type)) : '');
    }

    private updDots(): void {
        const skin = this.curSkin,
            card = this.getCardInfo();
        if (!skin || !card) return;
        const goals = PetStarUpAchieveMgr.Ins.getAchieveID(card.TypeID),
            skills = petSkillsIn(card, CARD_ATTR.firstSkill, SEAL_STONE_SKILL_GET_MAX_NUM);
        for (const button of [skin.variation, skin.more]) ui.ShowCtrl(button.flag, s_card.Ins.IsCanVariated(card));
        ui.ShowCtrl(skin.fl.flag, !!goals && !!Flag.Get(FLAG.petStarUpAchieve, goals));
        ui.ShowCtrl(
            skin.lw.flag,
            skills.some(it => Flag.Get(FLAG.petSkill, card.TypeID, it.cardAttr)),
        );
        ui.ShowCtrl(skin.bt_activate_item.flag, TrainCardDrugMgr.Ins.canUse(TRAINING.pet, card.ID));
        ui.ShowCtrl(skin.star_flag, s_card.Ins.IsCanBreakUp(card));
        ui.ShowCtrl(skin.buy_flag, !!Flag.Get(FLAG.pet, PET_DOT.extraStar, card.TypeID));
        ui.ShowCtrl(skin.py2.flag, !!Flag.Get(FLAG.petEquip, card.ID));
        this.onBtlFlag();
    }

    /** Unlike a god, a pet can also wait for its turn. */
    override onBtlFlag(): void {
        const card = this.getCardInfo();
        ui.ShowCtrl(this.curSkin?.mer_battle_red, !!card && !!Flag.Get(FLAG.pet, PET_DOT.place, card.TypeID));
    }

    /** A pet that isn't owned shows its skills at their last level. */
    override updSkill(): void {
        const card = this.getCurCardInfo();
        if (!card) return;
        const starSkill = s_card_star_cost.Ins.QueryByStar(card.TypeID, card.GetAttr(CARD_ATTR.starLevel))?.extSkill;
        const skills = [
            ...petSkillsIn(card, CARD_ATTR.mainSkill, 1),
            ...petSkillsIn(card, CARD_ATTR.godSkill, 1),
            ...petSkillsIn(card, CARD_ATTR.firstTalent, MAX_RACE_TALENT_NUM),
            ...(starSkill ? [new SkillInfo(starSkill, 0, card.ID)] : []),
            ...petSkillsIn(card, CARD_ATTR.firstSkill, SEAL_STONE_SKILL_GET_MAX_NUM),
        ];
        if (!card.ID) for (const skill of skills) skill.skillId = s_skill.Ins.GetSkillMaxLevId(skill.skillId);
        ui.SetListData(this.curSkin?.skill_list, withEmptySkills(skills), card.TypeID);
    }

    /** Only light and dark pets have extra stars. */
    private updStarUpCost(skin: PetTrainingSkin, card: CardInfo): void {
        const star = card.GetAttr(CARD_ATTR.starLevel),
            row = s_card_star_cost.Ins.QueryByStar(card.TypeID, star),
            canRise = !!row && !s_card_star_cost.Ins.isMaxLev(card.TypeID, star),
            held = VQComAttrMgr.Ins.QueryAmount(row?.costItem ?? 0);
        ui.ShowCtrl(skin.star_g, !!card.ID && card.CanUpStar() && !!row);
        ui.SetText(skin.extra_star, star);
        ui.ShowCtrl(skin.buy_g, canRise);
        if (canRise) ui.SetPrgCustomText(skin.sx_pro, Math.min(held, row.costNum), row.costNum, `${held}/${row.costNum}`);
    }

    private onUpdTab(): void {
        const skin = this.curSkin!;
        if (!this.idCard) this.curTab = TAB.training;
        PetEquipMgr.Ins.checkToAsk(this.idCard);
        ui.SetSelectionVal(skin.py, this.curTab);
        ui.ShowCtrl(skin.peiyang_g, this.curTab === TAB.training);
        ui.ShowCtrl(skin.lingqi_g, this.curTab === TAB.equipment);
        this.getComponent(WndPetEquip)!.show(this.curTab === TAB.equipment ? this.getCardInfo() : null);
    }

    private updPetBtlPosAct(): void {
        const skin = this.curSkin!,
            isOffered = BtlPosActMgr.Ins.isShow(POS_KIND.pet);
        ui.showInLayout(skin.g_formation, isOffered);
        UIEffect.DelSeqAni(skin.formation_ani);
        if (!isOffered) return;
        ui.SetStr(skin.tip_desc0, TEXT.openPlaceEarly, NumToChNum(BtlPosMgr.Ins.getNextIndex(POS_KIND.pet)));
        UIEffect.AddEffectFront(skin.formation_ani, 'jingyan_sj');
    }

    /** The stars stand in the head. */
    override onStarEffect(skin: object | null | undefined, card: CardInfo | null | undefined): void {
        super.onStarEffect(ui.getCtrl(skin, 'head'), card);
    }

    override goToActivate(): void {
        const pet = this.cacheType,
            place = s_pet_call.Ins.isCalled(pet) ? undefined : PLACES.find(([shop]) => hasPieces(shop, pet));
        if (s_card.Ins.Query(pet)?.go_type) super.goToActivate();
        else if (place) ui.openFor(place[1]);
        else this.onGetActivate();
    }

    /** The name of the place sells the missing pieces, as far as they have a price. */
    override onGetActivate(): void {
        const pet = this.cacheType;
        // The way to the light pets starts where the others are called.
        if (!s_pet_call.Ins.isCalled(pet) && !hasPieces(SHOP.lightPets, pet)) super.onGetActivate();
        else if (PetCallMgr.Ins.checkOpen(true)) ui.openFor(WND.petAwakening, pet);
    }

    // Rank

    override updRank(): void {
        const skin = this.curSkin,
            card = this.getCardInfo(),
            row = this.getCostItem();
        if (!skin || !card || !row) return;
        const isFinal = card.rank >= lastPetRank(card.TypeID),
            needsStar = !isFinal && row.soul_lev_req > card.soulLevel;
        ui.ShowCtrl(skin.up_hide, !isFinal && !needsStar);
        ui.ShowCtrl(skin.over_page, isFinal);
        ui.ShowCtrl(skin.go_up_cost, !isFinal);
        ui.ShowCtrl(skin.pro_g, !needsStar);
        ui.ShowCtrl(skin.star_up_g, needsStar);
        ui.SetStr(skin.over_page, TEXT.petLevelHighest);
        ui.showInLayout(skin.bt_yl, !!s_star_pos.Ins.getNextShow(card.TypeID, card.rank));
        if (needsStar) showPetStarPanel(skin.stars, card);
        super.updRank();
        if (isFinal) ui.fillBarWithCount(skin.pro, row.rank_exp, row.rank_exp);
        this.setUpCost(skin, card, row.item_type_req);
    }

    override updTitle(): void {
        const card = this.getCardInfo();
        ui.SetText(this.curSkin?.ad, card ? `${card.rank}/${rankCeiling(card)}` : '');
    }

    private setUpCost(skin: PetTrainingSkin, card: CardInfo, item: number): void {
        const items = s_item_type.Ins,
            ranks = CardRankMgr.Ins,
            money = items.getMoneyType(item) ?? 0,
            price = ranks.QueryNeedCostItemForRankPet(card.TypeID, this.upLev2) * (items.getMoneyPrice(item) ?? 0);
        for (const [button, way, type, count, gain] of [
            [skin.g1, RANK_PAY.item, item, VQComAttrMgr.Ins.QueryAmount(item), ui.text(TEXT.expGain, PET_UP_EXP)],
            [skin.g2, RANK_PAY.money, money, price, ui.text(TEXT.raisePetByLevels, this.upLev2)],
        ] as const) {
            MainCommon.SetItemById(button.item_icon, type);
            ui.SetText(button.item_icon.num, `x${MainCommon.CostFormate(count)}`);
            ui.SetText(button.item_name, items.QueryName(type));
            ui.SetText(button.exp, gain);
            ui.ShowCtrl(button.item_flag, BtlPosMgr.Ins.isInBtl(card) && ranks.getRankState(card.ID, way) === RANK_STATE.ready);
        }
    }

    override onUp(way: number): void {
        const card = this.getCardInfo(),
            row = this.getCostItem();
        if (!card || !row || card.rank >= lastPetRank(card.TypeID)) return this.doUpFails();
        if (row.soul_lev_req > card.soulLevel) ui.refuse(TEXT.levelLimitStarUpFirst);
        else if (MainCommon.requireLevel(row.lev_req) && this.sendStep(card, row.item_type_req, way)) {
            this.isLving = this.isLeving = true;
            this.lstLevTime = getTimer();
            return;
        }
        this.doUpFails();
    }

    private sendStep(card: CardInfo, item: number, way: number): boolean {
        const ranks = CardRankMgr.Ins,
            open = rankCeiling(card) - card.rank;
        if (way === RANK_PAY.item) {
            if (!MainCommon.requireItems(item, 1)) return false;
            const count = Math.min(this.upSpd, ranks.QueryNeedCostItemForRankPet(card.TypeID, open), VQComAttrMgr.Ins.QueryAmount(item));
            this.willChgExp = count * PET_UP_EXP;
            return MsgVX.AskGmUp(card.ID, item, count).send();
        }
        const state = ranks.getRankState(card.ID, way);
        if (state === RANK_STATE.noItems) MainCommon.ItemUnEnoughTips(s_item_type.Ins.getMoneyType(item) ?? 0);
        if (state !== RANK_STATE.ready) return false;
        const count = Math.min(this.upLev2 * this.upSpd, open);
        this.willChgExp = expForRanks(card, count);
        return MsgVX.AskGmUpEx(card.ID, count).send();
    }

    override onRankRet(critical: boolean): void {
        super.onRankRet(critical);
        this.onRefreshListFlag();
        if (this.getCardInfo()?.rank !== this.oldRankLev) this.rankLabelEffect();
        this.checkOpen();
    }

    /** Tells of a milestone that the chosen pet has reached since the last look. */
    checkOpen(): void {
        const card = VQCardInfoMgr.Ins.GetCardInfoByTypeId(this.cacheType),
            old = card?.TypeID === this.oldCardId ? this.oldRankLev : Infinity;
        this.oldCardId = card?.TypeID ?? 0;
        this.oldRankLev = card?.rank ?? 0;
        if (!card || card.rank <= old) return;
        const reached = (rank: number) => old < rank && card.rank >= rank;
        if (reached(PET_SKILL_CLEAR_LEV)) ui.openFor(WND.petSkillClearNotice, card);
        if (reached(PET_NEW_MODE_LEV)) ui.openFor(WND.petNewModelNotice, card);
        if (reached(PET_SKILL_CLEAR_LEV) || reached(PET_NEW_MODE_LEV)) this.doUpFails();
    }
}
