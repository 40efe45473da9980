import { HorizontalLayout, TileLayout, type DisplayObject, type RadioButton } from '#engine';
import { Observer, type UISkinBase } from '#core';
import {
    BtlPosMgr,
    CARD_ATTR,
    CARD_KIND,
    CARD_PAGE,
    CardBaseInfo,
    EVT_CARD_ATTR,
    EVT_PET_RENAMED,
    FLAG,
    OpenSubWnd,
    PET_SHOW_SKILL_NUM,
    POS_KIND,
    s_card,
    SkillInfo,
    ui,
    VQCardInfoMgr,
    WndPetTblBase,
    type BaseList,
    type CardCellMarks,
    type CardInfo,
    type PartName,
    type WndComponentBase,
} from '#game';
import { PetHead, PetIconTbl, WndPetInfo, WndPetTbl } from '#late';
import { TEXT } from '#texts';

export const ALL_PETS = 100;

/** Base of the hub's pages: the list of pets with its filter and totals, and the chosen pet's head. The choice is kept by type. */
export abstract class WndPetPageBase<S extends { list: BaseList }> extends WndPetTblBase<S> {
    override cType: number = CARD_KIND.mercenary;
    override oType: number = CARD_PAGE.soul;
    subType = ALL_PETS;

    override get ComponentClses(): (new () => WndComponentBase<any>)[] {
        return [PetHead];
    }

    set CardTppe(petType: number) {
        this.updSelItem(this.cards.findIndex(it => it.typeId === petType));
    }

    IsSelected(petType: number): boolean {
        return petType === this.cacheType;
    }

    /** Opens the page in a frame. Without a type that it may show, it takes the first of its list. */
    openIn(frame: UISkinBase | null, petType: number): void {
        const isFit = (it: CardBaseInfo) => this.oType === CARD_PAGE.rank || it.isValid();
        this.resetFilters();
        const pets = this.getListData().filter(isFit);
        this.cacheType = (pets.find(it => it.typeId === petType) ?? pets[0])?.typeId ?? 0;
        OpenSubWnd(this.wndId, frame);
    }

    /** Whether a pet's cell has a red dot. */
    hasDot(_pet: CardBaseInfo): boolean {
        return false;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.listWrapper = this.curSkin?.list;
        const layout = Object.assign(new HorizontalLayout(), { gap: 12, paddingLeft: 6, paddingTop: 6, paddingRight: 6 });
        ui.InitList(this.listWrapper, [], PetListTbl, layout);
        const filter: RadioButton = ui.getCtrl(this.curSkin, 'bt_type1');
        this.AddRbtEvt('bt_type1' as PartName<S>, () => {
            this.subType = ui.GetSelectionVal(filter);
            this.onFilter();
        });
    }

    override OnInit(): void {
        super.OnInit();
        for (const flag of [FLAG.pet, FLAG.petStarUpAchieve, FLAG.petEquip, FLAG.surpriseGift8])
            this.listenFlag(flag, this.onRefreshListFlag);
        this.listen(Observer, EVT_PET_RENAMED, this.onRefreshListFlag);
        this.listen(Observer, EVT_CARD_ATTR, ({ data }) => data.attrType === CARD_ATTR.power && this.updTotal());
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetSelectionVal(ui.getCtrl(this.curSkin, 'bt_type1'), this.subType);
    }

    /** What the list is narrowed down to. */
    protected get filter(): string {
        return String(this.subType);
    }

    /** Cards that are only met as enemies are left out. */
    getListData(subType = this.subType): CardBaseInfo[] {
        return VQCardInfoMgr.Ins.GetPetArr(subType).filter(it => it.isValid() || s_card.Ins.QueryActiveItem(it.typeId));
    }

    override addList(): void {
        this.cards = this.getListData();
        ui.SetListData(
            this.listWrapper,
            this.cards,
            this.filter,
            this.cards.findIndex(it => it.typeId === this.cacheType),
        );
    }

    /** The chosen pet stays chosen when a filter hides it. */
    override getSelItem(): CardBaseInfo | null {
        const uid = VQCardInfoMgr.Ins.TransTypeId2Uid(this.cacheType),
            listed = this.cards.find(it => it.typeId === this.cacheType && it.idCard === uid);
        return listed ?? (this.cacheType ? new CardBaseInfo(this.cacheType, uid) : null);
    }

    getSelIndex(): number {
        return this.selIndex;
    }

    /** The base would remember a pet that it refuses, and the next refresh would jump to it. */
    override updSelItem(index: number, force = false): void {
        const pet = this.getItem(index);
        if (!pet || (this.IsSelected(pet.typeId) && !force)) return;
        if (!pet.isValid() && this.oType !== CARD_PAGE.rank) return this.refuse(pet);
        this.selIndex = index;
        this.cacheType = pet.typeId;
        this.updSeleCard();
    }

    override updPage(): void {
        WndPetInfo.Ins.CardType = WndPetTbl.Ins.cacheType = this.cacheType;
        super.updPage();
        this.getComponent(PetHead)!.show(this.getCurCardInfo());
    }

    /** Red while a battle position is empty. */
    override UpdBattleInfo(): void {
        const placed = VQCardInfoMgr.Ins.GetCurBattlePosNum(this.cType),
            open = BtlPosMgr.Ins.getOpenedCount(POS_KIND.pet);
        ui.SetTextByFlag(ui.getCtrl(this.curSkin, 'num'), `${placed}/${open}`, placed >= open, 0x1fff1a, 0xee2307);
    }

    /** Tells the player that he doesn't own the pet. */
    protected refuse(pet: CardBaseInfo): void {
        ui.refuse(TEXT.cardNotActivated, s_card.Ins.QueryName(pet.typeId));
    }

    protected resetFilters(): void {
        this.subType = ALL_PETS;
    }

    protected onFilter(): void {
        this.OnUpdateUI();
    }

    protected onRefreshListFlag(): void {
        ui.RefreshVisibleListData(this.listWrapper);
    }

    /** A tap that acts on the chosen pet, if it is owned. */
    protected onPetTap(part: DisplayObject | undefined, handler: (card: CardInfo) => unknown): void {
        ui.AddClickCTEvt(
            part,
            () => {
                const card = this.getCardInfo();
                if (card) handler(card);
            },
            this,
            350,
        );
    }
}

class PetListTbl extends PetIconTbl {
    override get marks(): CardCellMarks {
        const page = this.window as unknown as WndPetPageBase<{ list: BaseList }> | null;
        return { selected: page?.IsSelected(this.data.typeId), dot: page?.hasDot(this.data) };
    }
}

/** A row of skills that scrolls sideways. */
export const skillRowLayout = () => Object.assign(new HorizontalLayout(), { gap: 12 });

/** Skills in rows of so many. */
export const skillGridLayout = (columns: number, gap = 14) =>
    Object.assign(new TileLayout(), { requestedColumnCount: columns, horizontalGap: gap, verticalGap: 8, paddingTop: 8, paddingLeft: 8 });

/** The skills that a card has in a run of attributes. */
export function petSkillsIn(card: CardInfo, first: number, count: number): SkillInfo[] {
    return Array.from({ length: count }, (_, i) => new SkillInfo(card.GetAttr(first + i), first + i, card.ID)).filter(it => it.IsEffect());
}

/** Fills a list of skills up with empty cells. */
export function withEmptySkills(skills: SkillInfo[]): SkillInfo[] {
    return [...skills, ...Array.from({ length: Math.max(0, PET_SHOW_SKILL_NUM - skills.length) }, () => new SkillInfo())];
}
