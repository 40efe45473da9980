import {
    AMULETSKILLNUM,
    ITEM,
    ITEM_ATTR,
    s_amulet_recast,
    s_amulet_recast_item,
    s_common,
    s_item_type,
    s_skill,
    VQComAttrMgr,
    VQItemInfo,
} from '#game';

/** From the lowest to the starshine amulet. */
export const AMULET_TYPES: readonly number[] = [0, 1, 2, 3, 4].map(step => ITEM.firstAmulet + step);
/** Skill slots that every amulet has, and the number of a starshine amulet's attribute skills. */
export const AMULET_BASE_SKILLS = 3;
export const AMULETS_PER_COMPOSITION = 5;
/** `ITEM_ATTR.amuletMark` of an amulet that is kept as material. */
export const AMULET_MATERIAL = 1;

type Amulet = VQItemInfo | null | undefined;

const run = (amulet: Amulet, first: number, count: number) => Array.from({ length: count }, (_, i) => amulet?.GetAttr(first + i) ?? 0);

/** By slot; 0 for an empty one. */
export const amuletSkills = (amulet: Amulet, count = AMULETSKILLNUM): number[] => run(amulet, ITEM_ATTR.firstSkill, count);
export const amuletAttributeSkills = (amulet: Amulet): number[] => run(amulet, ITEM_ATTR.firstAttributeSkill, AMULET_BASE_SKILLS);
export const amuletPendingSkills = (amulet: Amulet): number[] => run(amulet, ITEM_ATTR.firstPendingSkill, AMULET_BASE_SKILLS);
export const hasAmuletSkills = (amulet: Amulet): boolean => amuletSkills(amulet, AMULET_BASE_SKILLS).some(Boolean);
export const amuletQuality = (amulet: VQItemInfo): number => s_item_type.Ins.QueryQua(amulet.TypeID);
export const isMaterialAmulet = (amulet: VQItemInfo): boolean => amulet.GetAttr(ITEM_ATTR.amuletMark) === AMULET_MATERIAL;

/** One of the skills is this one, at any level. */
export function hasSkillKind(skills: readonly number[], skill: number): boolean {
    return !!skill && skills.some(it => s_skill.getSkillType(it) === s_skill.getSkillType(skill));
}

/** A skill at the level of another one; at level 1 in place of none. */
export function skillAtLevelOf(skill: number, other: number): number {
    return skill && s_skill.getSkillByTypeLev(s_skill.getSkillType(skill), s_skill.getSkillLev(other) || 1);
}

/** What recasting and dismantling an amulet of a type cost. */
export function amuletCosts(type: number): s_amulet_recast_item | undefined {
    return s_amulet_recast.Ins.QueryByQua(1, s_item_type.Ins.QueryQua(type));
}

/** The money that pairing two amulets of a type costs. */
export function amuletPairPrice(type: number): number {
    return s_common.Ins.getCfgVal(5, 1, s_item_type.Ins.QueryQua(type)) ?? 0;
}

const skillLevels = (amulet: VQItemInfo) => amuletSkills(amulet).reduce((sum, skill) => sum + s_skill.getSkillLev(skill), 0);

/** Unworn amulets of the lowest type of which there are enough for a composition, those with the fewest skill levels. */
export function amuletsToCompose(): VQItemInfo[] | undefined {
    return AMULET_TYPES.filter(type => type < ITEM.amulet)
        .map(type => VQComAttrMgr.Ins.GetItemTypeArr(type).filter(it => it.IsEffect() && !it.GetAttr(ITEM_ATTR.wearer)))
        .find(spare => spare.length >= AMULETS_PER_COMPOSITION)
        ?.sort((a, b) => skillLevels(a) - skillLevels(b))
        .slice(0, AMULETS_PER_COMPOSITION);
}
