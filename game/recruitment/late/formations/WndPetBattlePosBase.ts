import { Observer, UIEffect } from '#core';
import {
    ATTR,
    BtlPosMgr,
    CARD_ATTR,
    CARD_KIND,
    EVT_CARD_ATTR,
    EVT_FORMATION,
    EVT_PK_FORMATION,
    FORM_TYPE,
    GetBattleStatePri,
    GMPkFormationMgr,
    idsBetween,
    Lineup,
    lineupLayout,
    lineupOrder,
    MainCommon,
    MsgML,
    partN,
    PET_POS,
    PET_POS_MAX_NUM,
    PosIconTbl,
    s_card,
    s_pet_pos_buff_new,
    showPlace,
    ui,
    VQAttrObserver,
    VQCardInfoMgr,
    VQTrupFormationMgr,
    WAIT_POS_PET_OPEN_LEV,
    WND,
    WndComponentBase,
    type CardInfo,
    type LineupEditor,
} from '#game';
import { petAlliance } from '#late';
import type { PetBoardSkin } from '#types';
import { TEXT } from '#texts';

/** The places of the lineup: the first fights, the others wait. */
const PLACES = idsBetween(1, PET_POS_MAX_NUM);
const FIGHTER = 1;

type Pets = (CardInfo | null | undefined)[];

/** What was changed in a troop, by formation type, so that it outlasts a change between the teams. */
const CacheFormType2PetArray = new Map<number, Lineup>();

export function clearCacheFormType2PetArray(): void {
    CacheFormType2PetArray.clear();
}

/** A formation's pets as the server has them, in the order of the places; nothing before it has told. */
function savedPets(formType: number): Pets | undefined {
    const cards = VQCardInfoMgr.Ins;
    if (formType !== FORM_TYPE.main) return GMPkFormationMgr.Ins.getGloryData(formType)?.getAllPetInfos();
    return PLACES.map(place => (place === FIGHTER ? cards.GetCardByBattlePos(PET_POS) : cards.GetCardByWaitPos(place - 1)));
}

function petLineup(formType: number): Lineup {
    const pets = savedPets(formType),
        stored = new Lineup(
            PLACES,
            () => 1 + BtlPosMgr.Ins.getMaxWaitPetNum(formType),
            (_, i) => pets?.[i],
        );
    return CacheFormType2PetArray.get(formType)?.follow(stored) ?? stored;
}

/** The pets of a troop's team as they were last edited, else as saved: uids by place, 0 for none. */
export function editedPets(formType: number): number[] {
    const { cards } = petLineup(formType);
    return PLACES.map(place => cards[place]?.ID ?? 0);
}

/** The changed pets of a troop's teams were saved together. */
export function onPetsSent(): void {
    for (const lineup of CacheFormType2PetArray.values()) lineup.isSent = true;
}

const elementOf = (pet: CardInfo) => s_card.Ins.QueryEleType(pet.TypeID);
const fightLevel = (pet: CardInfo) => s_card.Ins.Query(pet.TypeID)?.pet_battle_lev_req ?? 0;
const mayFight = (pet: CardInfo) => s_card.Ins.isFightingAge(pet.TypeID);

/** Places the pets of one formation. The host's skin holds a `PetBoardSkin` as `pet_component`. */
export class WndPetBattlePosBase extends WndComponentBase<PetBoardSkin> implements LineupEditor {
    override subskinName = 'pet_component';
    formType: number = FORM_TYPE.main;
    /** The troop whose teams share their pets; 0 for none. */
    trupType = 0;
    /** The element that is listed; 0 all. */
    iconIndex = 0;
    lineup = new Lineup();
    protected cards: CardInfo[] = [];

    get ListItemRender(): typeof PosIconTbl {
        return PosIconTbl;
    }

    /** Whether the server has what is edited. */
    get isSaved(): boolean {
        const saved = savedPets(this.formType);
        return this.edited.every((pet, i) => pet?.ID === saved?.[i]?.ID);
    }

    private get petTypes(): number[] {
        return this.lineup.placed.map(pet => pet.TypeID);
    }

    private get edited(): Pets {
        return PLACES.map(place => this.lineup.cards[place]);
    }

    /** The host calls it before its own `OnInit`, and again when it turns to another team. */
    SetCfg(formType: number, inTroop: boolean): void {
        this.formType = formType;
        this.trupType = inTroop ? VQTrupFormationMgr.Ins.getTrupType(formType) : 0;
        this.lineup = petLineup(this.formType);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const board = this.curSkin;
        if (!board) return;
        ui.InitList(board.list1, [], this.ListItemRender, lineupLayout());
        this.AddRbtEvt('bt_pos_skill0', () => this.onChangePetTbl(ui.GetSelectionVal(board.bt_pos_skill0)));
        this.AddEvt('bt_pos_skill', () => ui.openFor(WND.petPositionBuffs, this.petTypes));
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.petTeamRulesTitle, TEXT.petTeamRules));
        this.AddEvt('quick', this.quickDeploy);
        for (const n of [1, 2])
            this.AddEvtObj(partN(board, 'gui_de', n), () => this.cards[n - 1] && this.SetSelectedCard(this.cards[n - 1]));
    }

    override OnInit(): void {
        super.OnInit();
        this.iconIndex = 0;
        this.lineup = petLineup(this.formType);
        this.listen(Observer, EVT_PK_FORMATION, this.onFormUpdate);
        this.listen(Observer, EVT_FORMATION, this.onFormUpdate);
        for (const id of [ATTR.openPositions, ATTR.level]) this.listen(VQAttrObserver, id, this.updPosShow);
        this.listen(Observer, EVT_CARD_ATTR, ({ data }) => data.attrType === CARD_ATTR.power && this.updPosShow());
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const board = this.curSkin;
        if (!board) return;
        this.cards = this.getListData().sort(this.sortByActState());
        ui.SetListData(
            board.list1,
            this.cards.map(cardInfo => ({ cardInfo, wndIns: this })),
            this.iconIndex,
        );
        ui.SetSelectionVal(board.bt_pos_skill0, this.iconIndex);
        ui.ShowCtrl(board.null_g, !this.cards.length);
        ui.SetStr(board.null_g.labelDisplay, TEXT.noSuitableCards, s_card.Ins.GetTypeDesc(CARD_KIND.mercenary));
        ui.SetStr(board.text1, TEXT.fightingPets);
        ui.SetStr(board.text2, TEXT.supportingPets);
        this.updPosShow();
    }

    /** How many pets may be placed. */
    getMaxBattleNum(): number {
        return this.lineup.limit();
    }

    getListData(): CardInfo[] {
        const others = this.trupType ? VQTrupFormationMgr.Ins.getSharingTypes(this.formType).filter(type => type !== this.formType) : [],
            taken = others.flatMap(type => this.uidsIn(type));
        return VQCardInfoMgr.Ins.GetDicByCType(CARD_KIND.mercenary).filter(
            pet => !taken.includes(pet.ID) && (!this.iconIndex || elementOf(pet) === this.iconIndex),
        );
    }

    getBattlePet(formType: number): number[] {
        return this.uidsIn(formType).slice(0, 1);
    }

    getWaitPets(formType: number): number[] {
        return this.uidsIn(formType).slice(1);
    }

    SetSelectedCard(card: CardInfo): void {
        if (!this.lineup.has(card) && !mayFight(card))
            return void ui.refuse(TEXT.cardFightsFromTeamLevel, fightLevel(card), s_card.Ins.GetDefName(card));
        this.lineup.toggle(card);
        this.updSelected();
    }

    /** Fills the empty places with the best of the listed pets. */
    quickDeploy(): void {
        for (const pet of this.getListData().sort(this.sortByActState()))
            if (this.lineup.nextFree && !this.lineup.has(pet) && mayFight(pet)) this.lineup.toggle(pet);
        this.updSelected();
    }

    Save(): void {
        if (!savedPets(this.formType) || this.isSaved) return;
        this.lineup.isSent = true;
        if (this.formType === FORM_TYPE.main) this.saveMain();
        else VQTrupFormationMgr.Ins.savePets(this.formType, this.uidsIn(this.formType));
    }

    /** The main formation is saved place by place. */
    private saveMain(): void {
        const { edited } = this,
            saved = savedPets(FORM_TYPE.main)!;
        edited.forEach((pet, i) => {
            const old = saved[i],
                waits = i > 0;
            if (pet && pet !== old) MsgML.CreatSET_CARDPOS(waits ? i : PET_POS, pet.ID, waits).send();
            // A pet that has moved to an earlier place has left this one already.
            else if (!pet && old && !edited.slice(0, i).includes(old)) MsgML.CreatSET_CARDPOS(0, old.ID, waits).send();
        });
    }

    private uidsIn(formType: number): number[] {
        return formType === this.formType ? this.edited.map(pet => pet?.ID ?? 0) : editedPets(formType);
    }

    private sortByActState() {
        const formation = GMPkFormationMgr.Ins.getGloryData(this.formType),
            states = this.formType === FORM_TYPE.main ? BtlPosMgr.Ins : formation;
        return lineupOrder(pet => GetBattleStatePri(states?.getBtlState(pet) ?? 0));
    }

    private onFormUpdate(): void {
        this.lineup = this.lineup.follow(petLineup(this.formType));
        this.OnUpdateUI();
    }

    private onChangePetTbl(element: number): void {
        this.iconIndex = element;
        this.OnUpdateUI();
    }

    private cacheFormData(): void {
        if (this.trupType) CacheFormType2PetArray.set(this.formType, this.lineup);
    }

    private updSelected(): void {
        this.cacheFormData();
        this.OnUpdateUI();
    }

    private updPosShow(): void {
        const { lineup, curSkin: board } = this,
            open = this.getMaxBattleNum();
        if (!board) return;
        for (const place of PLACES) {
            const parts = partN(board, 'g', place)!,
                pet = lineup.cards[place],
                opensAt = place === open + 1 ? WAIT_POS_PET_OPEN_LEV[open - 1] : 0;
            showPlace(parts, pet, { chosen: place === lineup.nextFree, locked: place > open, opensAt });
            ui.SetImg(parts.base, pet ? `pet_ground_${elementOf(pet)}_png` : 'formation_place_png');
        }
        ui.SetText(board.battlePower, MainCommon.MoneyFormate(lineup.power));
        this.updBuffBG(board, open);
    }

    private updBuffBG(board: PetBoardSkin, open: number): void {
        const alliance = petAlliance(this.lineup.placed.map(elementOf)),
            hasBuff = s_pet_pos_buff_new.Ins.buffsOf(this.petTypes).skills.length > 0;
        ui.SetImg(board.bt_pos_skill.icon, hasBuff ? 'pet_bond_1_png' : 'pet_bond_1_off_png');
        for (const place of PLACES) {
            const badge = partN(board, 'bg', place)!,
                member = alliance[place - 1];
            ui.SetImg(badge.bg, member ? `wdw_35_${member.element}_png` : '');
            ui.ShowCtrl(badge.nul, !member && place <= open);
            ui.ShowCtrl(badge.lock, !member && place > open);
            UIEffect.DelSeqAni(badge.ani);
            if (member?.effect) UIEffect.AddEffectFront(badge.ani, member.effect);
        }
    }
}
