import { Flag, FLAG, FORM_TYPE, GMSuitFlag, GMUpFlag, GodMerMgr, MerFetterMgr } from '#game';

/** The kinds of `GMUpFlag.GetStarUpFlag`, and the first key of the star dots. */
export const GOD_DOT = { inBattle: 1, resting: 2 } as const;
/** The first key of the artifact dots. */
export const ARTIFACT_DOT = { wear: 0, raise: 1, any: 2 } as const;

export const hasSoulDot = (typeId: number) => !!Flag.Get(FLAG.gmStar, GOD_DOT.inBattle, typeId);
export const hasArtifactDot = (typeId: number) => !!Flag.Get(FLAG.gmGodEquip, ARTIFACT_DOT.any, typeId);
/** The card's own artifact lies in the bag. */
export const hasOwnArtifactDot = (typeId: number) => !!Flag.Get(FLAG.gmSoulEquip, typeId);

/** The card is in battle, and the bag has a piece of equipment for it. */
export const hasPieceDot = (typeId: number) =>
    GMSuitFlag.Ins.GetFlag() && GodMerMgr.Ins.IsInBattle(typeId) && GMSuitFlag.Ins.GetCardFlag(typeId);

/** A fetter of the card can be activated or raised. */
export function hasFetterDot(typeId: number): boolean {
    const fetters = Flag.Get(FLAG.gmMer) ? Object.values(MerFetterMgr.Ins.getCurCardMerObj()) : [];
    return fetters.some(next => next?.members.includes(typeId) && next.canActive());
}

/** There is something to do on a god mercenary's first tab. */
export function hasGrowthDot(typeId: number): boolean {
    const up = GMUpFlag.Ins;
    return (
        up.GetActiveFlag(typeId) ||
        up.GetUpFlag(typeId) ||
        up.GetStarUpFlag(GOD_DOT.inBattle, typeId) ||
        hasSoulDot(typeId) ||
        !!Flag.Get(FLAG.gmHufu, typeId)
    );
}

/** A skin skill can be set in the main formation or in the co-op one. */
export const hasSkinSkillDot = () => [FORM_TYPE.main, FORM_TYPE.coop].some(formation => Flag.Get(FLAG.skinSkill, 0, formation));
