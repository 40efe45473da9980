import { Ins, Observer } from '#core';
import {
    BtlPosMgr,
    CARD_ATTR,
    EVT_RELOGIN,
    GM_POS_SORT,
    GMPkFormationMgr,
    HERO_POS,
    Lineup,
    MAX_BATTLE_POS,
    PET_POS,
    POS_KIND,
    SkinSkillMgr,
    TRUP_TYPE2FORM_TYPES,
    VQCardInfoMgr,
    VQTrupFormationMgr,
    type CardInfo,
    type TroopFormation,
} from '#game';
import { clearCacheFormType2PetArray, editedPets, onPetsSent, type ShownFormation } from '#late';

/** The three teams of a troop while they are edited: who stands where, in which order they fight, and which one rivals don't see. */
export class TroopDraft {
    /** Formation types in the order of the fights. */
    order: number[] = [];
    /** The formation type that is hidden. */
    hidden = 0;
    /** Order and hidden team as the server has them, or was last asked to. */
    private sent = '';
    /** A save that is under way, or whose answer was lost with the connection: the player will save again. */
    isSaving = (): boolean => false;
    /** What the player has changed, by formation type; he sees the other teams as the server has them. */
    private readonly edited = new Map<number, Lineup>();

    constructor(readonly troop: number) {
        this.renewOrder();
    }

    get formTypes(): readonly number[] {
        return TRUP_TYPE2FORM_TYPES[this.troop] ?? [];
    }

    /** Order and hidden team as the server has them. One team always hides. */
    private get storedOrder(): [order: number[], hidden: number] {
        const { formTypes } = this,
            stored = VQTrupFormationMgr.Ins.getParamInfo(this.troop);
        return [
            formTypes.map((type, i) => stored?.GetExtInformationTypebyOrder(i + 1) ?? type),
            formTypes.find(type => stored?.GetHiddenInfo(type)) ?? formTypes[0],
        ];
    }

    /** A record has come. One that brings nothing new, as with each opening, leaves what the player has changed. */
    renewOrder(): void {
        if (this.isSaving() || String(this.storedOrder) === this.sent) return;
        [this.order, this.hidden] = this.storedOrder;
        this.onOrderSent();
    }

    onOrderSent(): void {
        this.sent = String([this.order, this.hidden]);
    }

    /** Two neighbours change places, from 0. */
    swap(place: number): void {
        const { order } = this;
        [order[place], order[place + 1]] = [order[place + 1], order[place]];
    }

    /** Formation types by place, from 1. */
    get orderMap(): Record<number, number> {
        return Object.fromEntries(this.order.map((type, i) => [i + 1, type]));
    }
    /** By formation type. */
    get hiddenMap(): Record<number, boolean> {
        return Object.fromEntries(this.formTypes.map(type => [type, type === this.hidden]));
    }

    // Cards

    /** The god mercenaries of a team; nothing before its formation has come. */
    lineupOf(formType: number): Lineup | undefined {
        const edited = this.edited.get(formType),
            stored = GMPkFormationMgr.Ins.getGloryData(formType);
        if (!stored) return edited;
        const lineup = new Lineup(
            GM_POS_SORT,
            // The fighting pet takes the place of a god.
            () => BtlPosMgr.Ins.getOpenedCount(POS_KIND.godMercenary) - Number(!!editedPets(formType)[0]),
            pos => stored.GetCardByBattlePos(pos),
        );
        return edited?.follow(lineup) ?? lineup;
    }

    /** From now on the lineup that the player has edited counts for the team. */
    edit(formType: number, lineup: Lineup): void {
        this.edited.set(formType, lineup);
    }

    /** The card on a position, hero and pet among them. */
    cardAt(formType: number, pos: number): CardInfo | null {
        const cards = VQCardInfoMgr.Ins;
        if (pos === HERO_POS) return cards.GetHeroInfo();
        if (pos === PET_POS) return cards.GetCardInfoById(editedPets(formType)[0]);
        return this.lineupOf(formType)?.cards[pos] ?? null;
    }

    private cardsOf(formType: number): (CardInfo | null)[] {
        return Array.from({ length: MAX_BATTLE_POS }, (_, i) => this.cardAt(formType, i + 1));
    }

    powerOf(formType: number): number {
        return this.cardsOf(formType).reduce((sum, card) => sum + (card?.GetAttr(CARD_ATTR.power) ?? 0), 0);
    }

    /** Cards that stand in another team of the troop. */
    takenFrom(formType: number): CardInfo[] {
        return this.formTypes.filter(type => type !== formType).flatMap(type => this.lineupOf(type)?.placed ?? []);
    }

    /** A team as its panel shows it. */
    teamOf(formType: number): ShownFormation {
        return {
            ftype: 0,
            GetCardByPos: pos => this.cardAt(formType, pos)?.TypeID ?? 0,
            getOwnCard: pos => this.cardAt(formType, pos),
            getSkillByCtrlIdx: control => SkinSkillMgr.Ins.getSkinSkillInfo(formType)?.getSkillByCtrlIdx(control) ?? 0,
        };
    }

    /** A pet was chosen for a team whose places the gods had filled. */
    get isOverfull(): boolean {
        return this.formTypes.some(type => {
            const lineup = this.lineupOf(type);
            return !!lineup && lineup.placed.length > lineup.limit();
        });
    }

    /** All teams as a save sends them; nothing while one is missing. The hero goes without saying. */
    get formations(): TroopFormation[] | undefined {
        const { formTypes } = this;
        if (!formTypes.every(type => this.lineupOf(type))) return undefined;
        return formTypes.map(type => ({
            cards: this.cardsOf(type).map((card, i) => (i + 1 === HERO_POS ? 0 : (card?.ID ?? 0))),
            waitPets: editedPets(type).slice(1),
        }));
    }

    /** All changes were sent. */
    onSent(): void {
        this.onOrderSent();
        for (const lineup of this.edited.values()) lineup.isSent = true;
        onPetsSent();
    }

    /** Forgets what was changed. */
    dropTeams(): void {
        this.edited.clear();
    }
}

/** Keeps what is edited, by troop. All windows that show the player's teams read it here. */
export class TroopDraftMgr {
    static get Ins(): TroopDraftMgr {
        return Ins(TroopDraftMgr);
    }

    private readonly drafts = new Map<number, TroopDraft>();

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.clear, this);
    }

    of(troop: number): TroopDraft {
        const draft = this.drafts.get(troop) ?? new TroopDraft(troop);
        this.drafts.set(troop, draft);
        return draft;
    }

    clear(): void {
        this.drafts.clear();
        clearCacheFormType2PetArray();
    }
}
