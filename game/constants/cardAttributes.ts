/** A card's attributes. A name that begins with `first` starts a run of numbers. */
export const CARD_ATTR = {
    level: 1, // level of a mercenary
    exp: 2, // experience of a mercenary
    soulLevel: 3, // soul level, drawn as the card's stars
    growth: 13, // growth rate, two decimals
    isBaby: 15, // 1: a baby pet, with its full attribute range
    name: 16, // text: the card's own name
    power: 20, // battle power of the card
    storage: 21, // storage state: 1 out, 2 in the package
    rank: 22, // rank level
    rankSteps: 23, // steps within the rank; god mercenaries: rank experience
    element1Type: 24, // type of a mercenary's first element
    element1Value: 25, // value of the first element
    element2Type: 26, // type of a mercenary's second element
    element2Value: 27, // value of the second element
    elementLocks: 28, // element lock bits 0 to 4
    variations: 30, // variations done on a mercenary
    timeLimit: 31, // time limit of a time-limited look
    godStar: 36, // god-star steps taken, ten for each soul level
    typeId: 37, // not stored: a refresh replaces the card's TypeID
    score: 38, // server's card score; 0 or less: summed locally
    variantLook: 39, // non-zero: a mercenary shows its second model
    comprehension: 40, // skill comprehension level of a mercenary
    hitPoints: 100, // maximum hit points (effect 1)
    effect15: 101, // battle attribute of effect 15
    attack: 102, // attack (effect 2)
    defence: 103, // physical defence (effect 3)
    effect16: 104, // battle attribute of effect 16
    effect5: 105, // battle attribute of effect 5
    critical: 106, // critical (effect 8)
    criticalDefence: 107, // critical defence (effect 9)
    speed: 108, // speed (effect 10)
    hit: 109, // hit (effect 6)
    dodge: 110, // dodge (effect 7)
    damageIncrease: 111, // damage increase (effect 11)
    damageReduction: 112, // damage reduction (effect 12)
    pvpDamage: 113, // PvP damage (effect 66)
    pvpDefence: 114, // PvP defence (effect 67)
    criticalDamage: 115, // critical damage (effect 68)
    criticalDamageDefence: 116, // critical damage defence (effect 69)
    strongDamage: 117, // strong damage (effect 60)
    strongDefence: 118, // strong defence (effect 61)
    pveDamage: 119, // PvE damage (effect 70)
    pveDefence: 120, // PvE defence (effect 71)
    firstSpareBattleAttr: 121, // 121 to 132: stored battle attributes without an effect
    controlEnhancement: 137, // control enhancement (hero sheet: effect 90)
    controlResistance: 138, // control resistance (hero sheet: effect 91)
    mainSkill: 150, // id of the main (default) skill
    firstSkill: 151, // 151 to 162: skill ids of slots 1 to 12
    firstTalent: 201, // 201 to 212: talent skills; mercenaries' race talents 201-204
    godSkill: 212, // mercenary's god (open) skill; god mercenaries: talent 12
    firstAmuletSkill: 221, // 221 to 230: skills from amulets
    firstAmuletMasterSkill: 231, // 231 to 233: amulet master skills
    talentSlots: 400, // opened talent (skill) boxes
    talentLocks: 401, // bit k: skill slot 151 + k is locked
    starLevel: 402, // second star count, beside the soul level
    skillSlotCount: 10001, // skill slots in the last skill record (12)
    skillMap: 10002, // map: slot 1 to 12 to its non-zero skill id
    soulEquipLevel: 10003, // soul-equipment level of another player's god mercenary
    firstExtSkill: 10007, // extension skills, four per kind; 10007-10010 god-king race skills
} as const;

/** The main types of cards. */
export const CARD_KIND = {
    hero: 1, // the player's own role card; exactly one
    mercenary: 2, // mercenaries, which the pet windows call pets
    pet: 3, // only summed with kind 20; not the pet windows' pets
    wing: 4, // look that gains ranks
    mount: 5, // look that gains ranks
    weapon: 6, // god weapon; look that gains ranks
    talisman: 7, // look that gains ranks
    title: 8, // look; always counts as a skin
    dress: 9, // fashion; always counts as a skin
    formation: 10, // god formation; look that gains ranks
    state: 11, // look that gains ranks; treasure page
    beast: 12, // gains ranks; base picture under the pet
    lineage: 13, // gains ranks; title over the pet
    kind14: 14, // meaning not given; its gain opens window 20
    maid: 15, // look that gains ranks; maid page
    warBook: 16, // look that gains ranks; maid page
    godSpear: 17, // look that gains ranks; maid page
    specialArmour: 18, // look that gains ranks; maid page
    face: 19, // head pictures
    petCompanion: 20, // pet-related; only summed with kind 3 in power totals
    headTitle: 21, // one card, whose rank drives the head title
    headRing: 22, // halo over the head; time-limited (attribute 31)
    godMercenary: 24, // god stars, soul equipment, amulets, race skills
    bone: 25, // soul bone; a rank step opens the new-model show
    ring: 26, // wedding ring
    totem: 27, // element totems 27000001-27000003, king totems 27000101-27000108
} as const;

/** The card type of the head title, under which `s_rank_pos` holds its looks. */
export const LEV_GET_RING = 21000000;

/** Wing, mount, god weapon and talisman. */
export function isMainLookKind(mainType: number): boolean {
    return mainType >= CARD_KIND.wing && mainType <= CARD_KIND.talisman;
}

/** The four kinds on the maid's page. */
export function isMaidKind(mainType: number): boolean {
    return mainType >= CARD_KIND.maid && mainType <= CARD_KIND.specialArmour;
}

/** The twelve kinds of looks that gain ranks. */
export function isRankedLookKind(mainType: number): boolean {
    return isMainLookKind(mainType) || (mainType >= CARD_KIND.formation && mainType <= CARD_KIND.lineage) || isMaidKind(mainType);
}

export const RANKED_LOOK_KINDS: readonly number[] = Object.values(CARD_KIND).filter(isRankedLookKind);

/** What a card is trained with: pills, or further copies of what activated a pet or a look. */
export const TRAINING = { pills: 1, pet: 2, look: 3 } as const;

/** A frame around the portrait, a badge beside it, and the plate behind the name on the map. */
export const DECORATION = { frame: 1, badge: 2, plate: 3 } as const;
