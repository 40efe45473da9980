import { TouchEvent, Tween, type Button, type Component, type DisplayObject, type Label } from '#engine';
import { EFFECT_POS, Observer, UIEffect } from '#core';
import {
    ActOpFunc,
    ATTR,
    BtlPosMgr,
    CARD_KIND,
    CARD_PAGE,
    CARD_POINT_TOP,
    CardBaseInfo,
    celebrate,
    CfgOpFunc,
    EVT_CARD_GAINED,
    EVT_CARD_RANK_STEP,
    EVT_CARD_SKILLS,
    EVT_CARD_STAR_UP,
    EVT_FORMATION,
    GetReBirthName,
    ITEM,
    JUMP,
    MainCommon,
    MAX_RACE_TALENT_NUM,
    maxSoulLevel,
    MsgML,
    pointRankPlate,
    POS_KIND,
    REBORN_POWER_RANK_MONEY,
    s_card,
    s_card_soul_cost,
    s_rank_cost,
    showActivation,
    showCardOff,
    showCardSkills,
    showPointRank,
    showSkillChange,
    showSoulCost,
    SYSTEM,
    ui,
    updShowOffButton,
    VQAttrObserver,
    VQCardInfoMgr,
    WND,
    WndHoldUpBase,
    type ActivationParts,
    type BaseList,
    type CardInfo,
    type CardSkillParts,
    type PointRankParts,
    type SkillChangeParts,
    type SoulCostParts,
} from '#game';
import { TEXT } from '#texts';

const OWNED_PARTS = ['star', 'ad_g', 'starup_g'] as const,
    NOT_OWNED_PARTS = ['class_unactivate', 'unactivate', 'activeStr', 'pow'] as const,
    SKILL_CELLS = [
        'skill1',
        'show_skill1',
        'open_skill',
        'show_open_skill',
        'skill_s1',
        'skill_s2',
        'open_skill_s1',
        'open_skill_s2',
    ] as const;

type Shown = (typeof NOT_OWNED_PARTS)[number] | 'ad_g' | 'starup_g' | 'class_chapter' | 'bt_show_off' | 'pg_skill' | 'pg_skill2';
type Groups = 'class_up_g' | 'one_up_g' | 'battle_g' | 'detail_g' | 'mer_battle_red' | 'rank_up';

/** What the base fills, where the skin has it. */
interface CardListParts
    extends
        CardSkillParts,
        SkillChangeParts,
        SoulCostParts,
        ActivationParts,
        PointRankParts,
        Record<Shown | Groups, DisplayObject>,
        Record<'mName' | 'mName1' | 'title' | 'power_type' | 'num0' | 'num' | 'power' | 'ad', Label>,
        Record<'starup' | 'class_up' | 'one_up' | 'inbattle', Button> {
    star: Component & Partial<MainCommon.StarParts>;
    head: { feet: DisplayObject };
}

/**
 * Base of the windows that list all cards of one main type (`cType`) and work on the chosen one. A window sets `cType`, `topType` and
 * `listWrapper`, makes its steps in `onUp`, and adds what else it shows of the chosen card to `updPage`.
 */
export class WndPetTblBase<S> extends WndHoldUpBase<S> {
    listWrapper: BaseList | null | undefined = null;
    cards: CardBaseInfo[] = [];
    selIndex = 0;
    /** One of `CARD_PAGE`. */
    oType: number = CARD_PAGE.rank;
    cType = 0;
    /** The card type to choose when the list is built. */
    cacheType = 0;
    /** The rank list of scores whose place is shown. */
    topType: number = CARD_POINT_TOP.pets;
    /** The player has just activated a card here. */
    isActivateCard = false;
    private activatedType = 0;

    private get cardParts(): Partial<CardListParts> | null {
        return this.curSkin as Partial<CardListParts> | null;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const bind = (name: string, handler: (e: TouchEvent) => unknown, type?: string) =>
            this.AddEvtObj(ui.getCtrl(this.curSkin, name), handler, this, type);
        const taps: Record<string, (e: TouchEvent) => unknown> = {
            body: this.OnOpenPetAttWnd,
            one_up: () => this.preRankUpBtn(true),
            class_up: () => this.preRankUpBtn(false),
            rank_up: () => this.preRankUpBtn(false),
            left_move: this.onLeft,
            right_move: this.onRight,
            battle: this.openBtlPos,
            gowhere: this.goToActivate,
            go_desc: this.onGetActivate,
            activate: this.onActivateCard,
            button_fate: this.opnMerFetterWnd,
            button_addtion: this.opnMerAttrAddWnd,
            detail: this.opnMerAttrWnd,
            btn_start_reborn: this.onStartReborn,
            bt_show_off: this.onShowOff,
            reborn: () => this.onRankUp(true),
        };
        for (const name in taps) bind(name, taps[name]);
        ui.AddClickCTEvt(ui.getCtrl(this.curSkin, 'inbattle'), this.onBtlPosFunc, this);
        for (const name of SKILL_CELLS) bind(name, this.onSkillTip);
        for (const name of ['card_need', 'item']) bind(name, MainCommon.ShowItemTip, TouchEvent.END);
        for (let n = 1; n <= MAX_RACE_TALENT_NUM; n++) bind(`show_talent${n}`, this.onRaceTalentTip);
    }

    override OnInit(): void {
        super.OnInit();
        this.isActivateCard = false;
        this.listen(Observer, EVT_FORMATION, this.onBtlPosRet);
        this.listen(Observer, EVT_FORMATION, this.UpdBattleInfo);
        this.listen(Observer, EVT_CARD_RANK_STEP, this.onPreRankRet);
        this.listen(Observer, EVT_CARD_STAR_UP, this.onPreBreakUp);
        this.listen(Observer, EVT_CARD_GAINED, this.onActivateRet);
        this.listen(Observer, EVT_CARD_SKILLS, this.updSkill);
        this.listen(VQAttrObserver, ATTR.openPositions, this.UpdBattleInfo);
        this.every(1000, () => updShowOffButton(this.cardParts?.bt_show_off));
        for (const [typeId] of s_card.Ins.QueryByType(this.cType)) {
            this.listen(VQAttrObserver, s_card.Ins.QueryActiveItem(typeId), this.onActItemUpd);
            this.listen(VQAttrObserver, s_card.Ins.GetBreakCostType(typeId), this.onBreakItemUpd);
        }
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.addList();
        this.selIndex = Math.max(
            0,
            this.cards.findIndex(it => it.typeId === this.cacheType),
        );
        this.cacheType = this.getSelItem()?.typeId ?? 0;
        this.updSeleCard();
    }

    // The list

    /** The owned cards, and a preview of each type that isn't owned. */
    addList(): void {
        const owned = VQCardInfoMgr.Ins,
            table = s_card.Ins;
        this.cards = [
            ...owned.GetDicByCType(this.cType).map(card => new CardBaseInfo(card.TypeID, card.ID)),
            ...table.QueryByType(this.cType).flatMap(([typeId]) => (owned.isActivated(typeId) ? [] : new CardBaseInfo(typeId))),
        ].sort((a, b) => table.sortByActState(a, b));
        ui.SetListData(this.listWrapper, this.cards);
    }

    getItem(index: number): CardBaseInfo | null {
        return this.cards[index] ?? null;
    }

    getSelItem(): CardBaseInfo | null {
        return this.getItem(this.selIndex);
    }

    /** The owned card, or the preview of its type. */
    getCurCardInfo(): CardInfo | null {
        return this.getSelItem()?.getCard() ?? null;
    }

    /** Only the rank page shows cards that aren't owned. */
    updSelItem(index: number, force = false): void {
        if (!this.curSkin) {
            this.selIndex = index;
            return;
        }
        const item = this.getItem(index);
        if (!item || (index === this.selIndex && !force)) return;
        if (this.oType === CARD_PAGE.rank || item.isValid()) this.selIndex = index;
        else ui.refuse(TEXT.cardNotActivated, s_card.Ins.QueryName(item.typeId));
        this.cacheType = item.typeId;
        this.updSeleCard();
    }

    /** Makes the first card with which there is something to do the one to choose: to activate it, or to place it. */
    SetSelectedCard(): void {
        this.addList();
        const isDue = (it: CardBaseInfo) =>
            it.isValid()
                ? !VQCardInfoMgr.Ins.GetBattlePosIndex(it.idCard) && this.hasFreePosition(CARD_KIND.mercenary)
                : s_card.Ins.bCanAct(it.typeId);
        this.cacheType = this.cards.find(isDue)?.typeId ?? this.cacheType;
    }

    /** A run ends when another card is chosen: it would go on paying for that one. */
    updSeleCard(): void {
        const uid = this.getSelItem()?.idCard ?? 0;
        if (uid !== this.idCard) {
            this.doFails();
            this.rmvRankEff();
        }
        this.idCard = uid;
        ui.RefreshVisibleListData(this.listWrapper);
        this.updPage();
    }

    onLeft(): void {
        this.moveSelection(-1);
    }

    onRight(): void {
        this.moveSelection(1);
    }

    // What the page shows

    /** All that is shown of the chosen card. */
    updPage(): void {
        this.cardValues.shown();
        updShowOffButton(this.cardParts?.bt_show_off);
        this.updBase();
        this.updTotal();
        this.updShowGroup();
        this.updBtn();
        this.updBtlState();
        this.updPointRank();
    }

    protected override redrawCard(): void {
        this.rmvRankEff();
        this.updSeleCard();
    }

    updShowGroup(): void {
        const parts = this.cardParts,
            card = this.getCurCardInfo();
        if (!parts || !card) return;
        const isOwned = !!card.ID;
        for (const name of OWNED_PARTS) ui.ShowCtrl(parts[name], isOwned);
        for (const name of NOT_OWNED_PARTS) ui.ShowCtrl(parts[name], !isOwned);
        ui.ShowCtrl(parts.class_chapter, isOwned && this.oType === CARD_PAGE.rank);
        ui.showInLayout(parts.bt_show_off, isOwned);
        updShowOffButton(parts.bt_show_off);
        for (const part of [parts.pg_skill, parts.pg_skill2]) ui.showInLayout(part, !isOwned);
        if (isOwned) {
            if (this.oType === CARD_PAGE.rank) this.updRank();
            if (this.oType === CARD_PAGE.soul) this.updBreak();
            return;
        }
        if (card.mainType === CARD_KIND.mercenary && this.oType !== CARD_PAGE.rank) {
            this.oType = CARD_PAGE.rank;
            ui.callWndFn(WND.petHub, 'ChangeTab', CARD_PAGE.rank);
        }
        this.updActivate();
    }

    updBase(): void {
        this.updSkill();
        const parts = this.cardParts,
            card = this.getCurCardInfo(),
            type = card && s_card.Ins.Query(card.TypeID);
        if (!parts || !type) return;
        const kindName = s_card.Ins.GetTypeDesc(card.mainType, card.mainType === CARD_KIND.talisman ? '' : ' ');
        ui.SetTextByQua(parts.mName, s_card.Ins.GetDefName(card), type.quality);
        ui.SetTextByQua(parts.mName1, type.desc, type.quality);
        this.updTitle();
        MainCommon.showStar(parts.star, card.soulLevel, card.mainType);
        ui.SetText(parts.title, kindName);
        ui.SetStr(parts.power_type, TEXT.cardKindPower, kindName);
    }

    /** The card's rank, as the line under its name. */
    updTitle(): void {
        const card = this.getCardInfo();
        ui.SetText(this.cardParts?.ad, card ? s_card.Ins.GetRankDesc(card.mainType, card.rank) : '');
    }

    updTotal(): void {
        ui.SetText(this.cardParts?.num0, VQCardInfoMgr.Ins.GetDicByCType(this.cType).length);
        ui.SetText(this.cardParts?.power, MainCommon.MoneyFormate(ui.callInsFn('RankPlayerMgr', 'getSelfTotalPower', this.cType) ?? 0));
        this.UpdBattleInfo();
    }

    updSkill(): void {
        const card = this.getCurCardInfo();
        if (this.cardParts && card) showCardSkills(this.cardParts, card);
    }

    override updBtn(): void {
        super.updBtn();
        const parts = this.cardParts,
            card = this.getCardInfo();
        if (!parts || !card) return;
        ui.SetBtnText(parts.starup, ui.text(GetReBirthName(s_card.Ins.QueryQua(card.TypeID))));
        ui.ShowCtrl(parts.rank_up, false);
        if (s_rank_cost.Ins.IsInReborn(card.mainType, card.rank)) return;
        ui.ShowCtrl(parts.class_up_g, true);
        ui.ShowCtrl(parts.one_up_g, !s_rank_cost.Ins.IsUseRebornPower(card.mainType, card.rank));
        ui.SetEnable(parts.class_up, !this.isTimerRunning);
        ui.SetBtnText(parts.one_up, ui.text(this.isTimerRunning ? TEXT.stopOneKey : TEXT.oneKeyLevelUp));
    }

    updBreak(): void {
        const parts = this.cardParts,
            card = this.getCardInfo();
        if (!parts || !card) return;
        this.showSkillChg(parts, card);
        MainCommon.showStar(parts.star, card.soulLevel, card.mainType);
        showSoulCost(parts, card);
    }

    showSkillChg(skin: object | null | undefined, card: CardInfo | null | undefined): void {
        if (skin && card) showSkillChange(skin, card);
    }

    updActivate(): void {
        if (this.cardParts) showActivation(this.cardParts, this.getSelItem()?.typeId ?? 0);
    }

    updPointRank(): void {
        showPointRank(this.cardParts, this.idCard, this.topType);
    }

    getBaseLev(pos: number): number {
        return pointRankPlate(pos);
    }

    /** A flash on the star that the card has gained last. */
    onStarEffect(skin: object | null | undefined, card: CardInfo | null | undefined): void {
        const row = (skin as Partial<CardListParts> | null | undefined)?.star,
            star: DisplayObject | undefined = ui.getCtrl(row, `s${card?.soulLevel}`);
        if (!star) return;
        UIEffect.DelSeqAni(row);
        const effect = UIEffect.AddEffectFront(row, 'shengxing', EFFECT_POS.center, 1);
        if (!effect) return;
        Tween.removeAll(effect);
        effect.alpha = 1;
        effect.y = star.y + star.height / 2;
        Tween.get<DisplayObject>(effect).wait(1000).to({ alpha: 0 }, 500);
    }

    // Ranks and soul levels

    preRankUpBtn(oneKey: boolean): void {
        const card = this.getCardInfo();
        if (!card) return;
        if (s_rank_cost.Ins.IsUseRebornPower(card.mainType, card.rank)) {
            if (MainCommon.requireItems(ITEM.money, REBORN_POWER_RANK_MONEY))
                MsgML.CreateMerCardRankUpReq(card.ID, 0, 0, s_rank_cost.Ins.GetRebornPowder(card.mainType)).send();
        } else if (oneKey) this.onOneKey();
        else this.onBtnRankUp();
    }

    override onRankRet(critical: boolean): void {
        super.onRankRet(critical);
        this.updTitle();
        this.updRank();
        this.updTotal();
        this.updBtn();
        ui.ListItemUpd(this.listWrapper, this.selIndex);
    }

    onBreakUp(): void {
        const card = this.getCardInfo();
        if (!card) return void ui.refuse(TEXT.activateFirst);
        if (card.soulLevel >= maxSoulLevel(card)) return void ui.refuse(TEXT.cardStarsFull);
        const row = s_card_soul_cost.Ins.Query(card.mainType, card.soulLevel, s_card.Ins.QuerySubType(card.TypeID));
        if (!row) return;
        if (card.rank < row.rank) return void ui.refuse(TEXT.starUpNeedsCardLevel, row.rank);
        const holds = (item: number, count: number) => MainCommon.requireItems(item, count);
        if (holds(s_card.Ins.GetBreakCostType(card.TypeID), row.card_chip) && holds(ITEM.money, row.money)) this.onBreakMsg(card.ID);
    }

    onBreakMsg(uid: number): void {
        MsgML.CreateMerCardSoulRankUpReq(uid).send();
    }

    onPreBreakUp(): void {
        this.updSeleCard();
    }

    onBreakItemUpd(): void {
        this.updSeleCard();
    }

    onStartReborn(): void {
        const card = this.getCardInfo();
        if (card?.mainType === CARD_KIND.godMercenary) ui.openFor(WND.godMercenaryRebirth, card);
        else if (card) ui.openFor(WND.petRebirth, card.TypeID, card);
    }

    // Activation

    onActivateCard(): void {
        const type = s_card.Ins.Query(this.getSelItem()?.typeId ?? 0);
        if (!type || !MainCommon.requireItems(type.activate_item, type.activate_num || 1)) return;
        this.isActivateCard = true;
        this.activatedType = type.id;
        MsgML.CreateMerCardActivateReq(type.id).send();
    }

    onActivateRet(): void {
        this.OnUpdateUI();
        // Another card may have come first.
        if (!this.isActivateCard || !VQCardInfoMgr.Ins.isActivated(this.activatedType)) return;
        this.isActivateCard = false;
        if (this.activatedType !== this.cacheType) return;
        // An owned card has another place in the list.
        ui.ScrollListTo(this.listWrapper, this.selIndex);
        celebrate(this.cardParts?.head?.feet, 'new_look');
    }

    onActItemUpd(): void {
        this.OnUpdateUI();
    }

    goToActivate(): void {
        const type = s_card.Ins.Query(this.getSelItem()?.typeId ?? 0);
        if (type) ActOpFunc(type.go_type, type.id);
    }

    onGetActivate(): void {
        const item = s_card.Ins.QueryActiveItem(this.getSelItem()?.typeId ?? 0);
        if (item) MainCommon.ItemUnEnoughTips(item);
    }

    // Battle positions

    isInBtl(item: CardBaseInfo | null): boolean {
        return BtlPosMgr.Ins.isInBtl(item?.getCard());
    }

    updBtlState(): void {
        this.onBtlFlag();
        const parts = this.cardParts,
            item = this.getSelItem();
        if (!parts || !item) return;
        const isPlaced = this.isInBtl(item);
        ui.showInLayout(parts.battle_g, item.isValid());
        ui.SetBtnText(parts.inbattle, ui.text(isPlaced ? TEXT.sendToRest : TEXT.sendToFight));
        ui.SetBtnImg(parts.inbattle, isPlaced ? 'q8_wd069_1_png' : 'q8_wd069_png');
        ui.ShowCtrl(parts.detail_g, item.isValid() && this.hasFreePosition(CARD_KIND.mercenary));
    }

    /** The cards in battle against the open positions. */
    UpdBattleInfo(): void {
        const placed = VQCardInfoMgr.Ins.GetCurBattlePosNum(this.cType);
        ui.SetTextByFlag(this.cardParts?.num, `${placed}/${this.openPositions(this.cType)}`, this.hasFreePosition(this.cType));
    }

    onBtlFlag(): void {
        const item = this.getSelItem();
        ui.ShowCtrl(this.cardParts?.mer_battle_red, !!item?.isValid() && !this.isInBtl(item) && this.hasFreePosition(this.cType));
    }

    onBtlPosRet(): void {
        ui.RefreshVisibleListData(this.listWrapper);
        this.updBtlState();
    }

    onBtlPosFunc(): void {
        const card = this.getCardInfo();
        if (!card) return void ui.refuse(TEXT.activateFirst);
        if (BtlPosMgr.Ins.isInBtl(card)) return this.onRest();
        const level = s_card.Ins.Query(card.TypeID)?.pet_battle_lev_req ?? 0;
        if (!MainCommon.CheckOpen(level)) ui.refuse(TEXT.cardFightsFromTeamLevel, level, s_card.Ins.GetDefName(card));
        else if (card.mainType === CARD_KIND.mercenary) CfgOpFunc(JUMP.petFormation);
        else this.openBtlPos();
    }

    onRest(): void {
        MsgML.CreatSET_CARDPOS(0, this.idCard, !VQCardInfoMgr.Ins.GetBattlePosIndex(this.idCard)).send();
    }

    openBtlPos(): void {
        const card = this.getCardInfo();
        if (card) ui.openFor(WND.formationQuickPlace, card);
    }

    // Ways to other windows

    onShowOff(): void {
        showCardOff(this.getCardInfo());
    }

    onSkillTip(e: TouchEvent): void {
        MainCommon.OnSkillTip(e);
    }

    onRaceTalentTip(e: TouchEvent): void {
        MainCommon.OnSkillTip(e);
    }

    OnOpenPetAttWnd(): void {
        const card = this.getCurCardInfo();
        if (card) ui.openFor(WND.cardAttributes, card);
    }

    opnMerAttrWnd(): void {
        const card = this.getCardInfo();
        if (card?.mainType === CARD_KIND.godMercenary) ui.openFor(WND.learnedSkillAttributes, card.TypeID);
        else this.OnOpenPetAttWnd();
    }

    opnMerFetterWnd(): void {
        if (MainCommon.requireSystem(SYSTEM.fetters)) ui.openFor(WND.fetters, this.cType);
    }

    opnMerAttrAddWnd(): void {
        ui.openFor(WND.collectionBonus, this.cType);
    }

    private moveSelection(by: number): void {
        const { length } = this.cards;
        this.updSelItem((this.selIndex + by + length) % length);
        ui.ScrollListTo(this.listWrapper, this.selIndex);
    }

    private openPositions(mainType: number): number {
        return BtlPosMgr.Ins.getOpenedCount(mainType === CARD_KIND.mercenary ? POS_KIND.pet : POS_KIND.godMercenary);
    }

    private hasFreePosition(mainType: number): boolean {
        return VQCardInfoMgr.Ins.GetCurBattlePosNum(mainType) < this.openPositions(mainType);
    }
}
