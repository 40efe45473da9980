import { _SD, CARD_KIND, cellsFrom, ITEM, KeyTable, RowOf, s_skill, type Dic, type Row } from '#game';

export class s_card_item extends RowOf({
    id: 0,
    name: '',
    quality: 0,
    /** 1 hero, 2 mercenary, 24 god mercenary; the others are looks, titles, rings and companions. */
    mainType: 0,
    init_soul: 0,
    init_rank: 0,
    activate_item: 0,
    default_skill: 0,
    skill1: 0,
    skill2: 0,
    skill3: 0,
    skill4: 0,
    skill5: 0,
    skill6: 0,
    skill7: 0,
    skill8: 0,
    skill9: 0,
    skill10: 0,
    skill11: 0,
    skill12: 0,
    pet_battle_lev_req: 0,
    pet_love_num: 0,
    type_mark: 0,
    /** Second line of the name. */
    desc: '',
    init_hp: 0,
    init_mag: 0,
    init_phyatt: 0,
    init_magatt: 0,
    init_phydef: 0,
    init_magdef: 0,
    init_hit: 0,
    init_dod: 0,
    init_cri: 0,
    init_cridef: 0,
    init_spe: 0,
    skill_tal1: 0,
    skill_tal2: 0,
    skill_tal3: 0,
    skill_tal4: 0,
    skill_tal5: 0,
    skill_tal6: 0,
    skill_tal7: 0,
    skill_tal8: 0,
    skill_tal9: 0,
    skill_tal10: 0,
    skill_tal11: 0,
    skill_tal12: 0,
    /** Where the card is to be had, and the jump that leads there. */
    go_desc: '',
    go_type: 0,
    init_ele_type: 0,
    subType: 0,
    is_skin: 0,
    position: _SD(56),
    position_desc: '',
    forgetskill_rank: 0,
    activate_num: 0,
    /** Item that operations on its skills cost. */
    skill_cost: 0,
    /** Item that the card is made of and grows by, 0 for none. */
    piece: _SD(61, 0),
}) {
    /** Every card counts once for its element. */
    get init_ele_num(): number {
        return 1;
    }

    /** Skill 1 to 12. */
    GetSkill(n: number): number {
        return cellsFrom(this, 'skill1', 12)[n - 1] ?? 0;
    }

    /** Talent skill 1 to 12. */
    getTalent(n: number): number {
        return cellsFrom(this, 'skill_tal1', 12)[n - 1] ?? 0;
    }
}

/** The rows of the card table and the ways to find them. */
export class s_card_base extends KeyTable(s_card_item) {
    // first and last card type of the heroes, of the next million and of the mercenaries
    readonly roleCardIdBegin = 1001000;
    readonly roleCardIdEnd = 1999999;
    readonly merCardIdBegin = 2000000;
    readonly merCardIdEnd = 2999999;
    readonly petCardIdBegin = 3000000;
    readonly petCardIdEnd = 3999999;
    readonly merChipPrefix = ITEM.merChipPrefix;

    private readonly typeArr = this.rowsBy('mainType');
    private readonly actItemObj: Dic<number> = {};
    private readonly pieces: Dic<number> = {};

    override parseItem(row: Row): void {
        super.parseItem(row);
        const { id, activate_item, piece } = this.look(row);
        if (activate_item) this.actItemObj[activate_item] = id;
        if (piece) this.pieces[piece] = id;
    }

    // A card type's values

    QueryName(typeId: number): string {
        return this.Query(typeId)?.name ?? '';
    }

    QueryQua(typeId: number): number {
        return this.Query(typeId)?.quality ?? 0;
    }

    QuerySubType(typeId: number): number {
        return this.Query(typeId)?.subType ?? 0;
    }

    QueryEleType(typeId: number): number {
        return this.Query(typeId)?.init_ele_type ?? 0;
    }

    getHeroType(typeId: number): number {
        return this.Query(typeId)?.mainType ?? 0;
    }

    /** Battle position that suits a god mercenary. */
    getPositionById(typeId: number): number {
        return this.Query(typeId)?.position ?? 0;
    }

    getPositionDescById(typeId: number): string {
        return this.Query(typeId)?.position_desc ?? '';
    }

    IsSkin(typeId: number): boolean {
        return !!this.Query(typeId)?.is_skin;
    }

    /** God pets have a skill that no other mercenary has. */
    isGodPet(typeId: number): boolean {
        return this.getHeroType(typeId) === CARD_KIND.mercenary && !!this.Query(typeId)?.skill_tal12;
    }

    // Items that stand for cards

    QueryActiveItem(typeId: number): number {
        return this.Query(typeId)?.activate_item ?? 0;
    }

    QueryByActItem(itemType: number): s_card_item | undefined {
        const id = this.actItemObj[itemType];
        return id === undefined ? undefined : this.Query(id);
    }

    GetAcivateCard(itemType: number): number {
        return this.actItemObj[itemType] ?? 0;
    }

    GetAcivateType(itemType: number): number {
        return this.getHeroType(this.GetAcivateCard(itemType));
    }

    GetItemActive(itemType: number): boolean {
        return itemType in this.actItemObj;
    }

    IsSkinCard(itemType: number): boolean {
        return this.IsSkin(this.GetAcivateCard(itemType));
    }

    QueryPiece(typeId: number, _kind = 0): number {
        return this.Query(typeId)?.piece ?? 0;
    }

    QueryCardByPiece(chipType: number): number {
        return this.pieces[chipType] ?? 0;
    }

    /** Cards break up with their own pieces. */
    GetBreakCostType(typeId: number): number {
        return this.QueryPiece(typeId);
    }

    // Cards of a kind

    QueryByType(mainType: number): Row[] {
        return this.typeArr[mainType] ?? [];
    }

    /** The card that carries a kind of looks; the looks themselves are skins. */
    QuerySkinSelf(mainType: number): s_card_item | undefined {
        return this.view(this.QueryByType(mainType).find(row => !this.look(row).is_skin));
    }

    /** The looks of a kind, of one page (their sub-type) or of all. */
    QuerySkinItem(mainType: number, page?: number): Row[] {
        return this.QueryByType(mainType).filter(row => {
            const { is_skin, subType } = this.look(row);
            return is_skin && (page === undefined || subType === page);
        });
    }

    /** The god mercenaries of an element. */
    getCardItemByEle(element: number): s_card_item[] {
        return this.views(this.QueryByType(CARD_KIND.godMercenary)).filter(card => card.init_ele_type === element);
    }

    /** Place of a skill among those of its hero: 1 the main skill, 2 to 8 the skills 1 to 7, 0 none. */
    GetRoleSkillPos(skillId: number): number {
        const type = s_skill.getSkillType(skillId);
        for (const row of this.QueryByType(CARD_KIND.hero)) {
            const at = cellsFrom(this.look(row), 'default_skill', 8).findIndex(skill => skill && s_skill.getSkillType(skill) === type);
            if (at >= 0) return at + 1;
        }
        return 0;
    }
}
