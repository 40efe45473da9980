import type { ObserverEvents } from '#core';
import {
    ACT_TYPE,
    ATTR,
    CAMP,
    CARD_ATTR,
    CARD_KIND,
    CardPointMgr,
    type EVT_CARD_ATTR,
    FOLLOWER_SLOTS,
    GameSettingClt,
    GodMerMgr,
    HERO_MOVE_SPEED,
    ownAttr,
    ownName,
    PetShowOffMgr,
    PlayerMainMgr,
    ROLE_ATTR,
    ROLE_BARS,
    RoleInfoMgr,
    FACING,
    s_card,
    SetLocRolePart,
    TaskMgr,
    VQCardInfoMgr,
    s_common,
    type CardInfo,
    type MapPlayerBase,
    type role_info_item,
    RANK_TYPE,
    type BattleMgr,
} from '#game';

/** Where a team stands until its map has placed it. */
export const FIRST_PLACE = [350, 660] as const;
/** Rankings of card points that a follower's name plate shows. */
const POINT_RANKINGS: Record<number, number[] | undefined> = {
    [CARD_KIND.mercenary]: [RANK_TYPE.petScores, RANK_TYPE.crossPetScores],
    [CARD_KIND.godMercenary]: [RANK_TYPE.godScores, RANK_TYPE.crossGodScores],
};
/** In `s_common`: the type of the job titles, and the value that is the same for all jobs. */
const JOB_TITLES = { type: 10, short: 8 };

/** The hero and his two followers on the map. */
export class OwnTeam {
    /** Battle positions, which count from 1. */
    readonly merPri: readonly number[] = FOLLOWER_SLOTS.mer.map(slot => slot + 1);
    readonly petPri: readonly number[] = FOLLOWER_SLOTS.pet.map(slot => slot + 1);

    constructor(private readonly battle: BattleMgr) {}

    /** A player's name behind the title of his job's stage. */
    getHeroName(name: string, jobQuality = 0, withTitle = true): string {
        const title = withTitle && s_common.Ins.getCfgVal(JOB_TITLES.type, JOB_TITLES.short, jobQuality);
        return title ? `[${title}]${name}` : name;
    }

    /** Builds the team anew; one that is on the map stays where it stands. */
    UpdateMyTeam(): void {
        const { hero } = PlayerMainMgr.Ins,
            card = VQCardInfoMgr.Ins.GetHeroInfo(),
            look = card && RoleInfoMgr.Ins.Query(card.TypeID);
        if (!look || !this.battle.curMapData) return;
        // A new figure forgets where it was running to.
        PlayerMainMgr.Ins.StopRun();
        this.embody(hero, look, card, FACING.up, ...FIRST_PLACE);
        hero.AttrMgr.SetAttr(ROLE_ATTR.speed, HERO_MOVE_SPEED);
        hero.ShowUIInfo(ROLE_BARS.map);
        this.UpdateVipLev();
        this.UpdateHeroRolePart();
        this.updateFollowers();
        hero.EnRunPath();
        PlayerMainMgr.Ins.UpdateTick();
    }

    updateFollowers(): void {
        const { hero, heroTeam: team } = PlayerMainMgr.Ins,
            type = this.battle.mapType;
        if (!hero.parent) return;
        const isAlone = type === ACT_TYPE.guildMap || type === ACT_TYPE.climbing || TaskMgr.Ins.IsInNewrMap(type);
        this.UpdateFollower(isAlone ? [] : this.merPri, team.mer, hero);
        this.UpdateFollower(isAlone ? [] : this.petPri, team.pet, hero);
        this.updMyGmName();
        this.UpdateMyPetName();
        team.UpdateFollowOrder();
    }

    /** The map shows how long the hero's ring lasts, and a follower's stars and variant look. */
    onCardAttr({ cardId, attrType, oldVal, newVal }: ObserverEvents[typeof EVT_CARD_ATTR]): void {
        if (attrType === CARD_ATTR.timeLimit) return this.UpdateHeroRolePart();
        const { mer, pet } = PlayerMainMgr.Ins.heroTeam,
            follower = [mer, pet].find(it => it.IsInMap && it.AttrMgr.GetVal(ROLE_ATTR.key) === cardId);
        if (!follower) return;
        if (attrType === CARD_ATTR.variantLook) return this.updateFollowers();
        if (attrType !== CARD_ATTR.rank) return;
        const type = follower.AttrMgr.GetVal(ROLE_ATTR.cardType);
        follower.delStarEffect(type, oldVal);
        follower.createStarEffect(type, newVal);
    }

    UpdateFollower(positions: readonly number[], follower: MapPlayerBase, hero: MapPlayerBase): void {
        const cards = VQCardInfoMgr.Ins;
        let card = positions.map(pos => cards.GetCardByBattlePos(pos)).find(Boolean);
        if (card?.mainType === CARD_KIND.mercenary) card = cards.GetCardInfoByTypeId(PetShowOffMgr.Ins.GetShowOffType()) ?? card;
        const look = card && RoleInfoMgr.Ins.Query(card.TypeID, Number(card.GetAttr(CARD_ATTR.variantLook) === 1));
        if (!card || !look) return follower.Release();
        for (const ranking of POINT_RANKINGS[card.mainType] ?? []) CardPointMgr.Ins.queryPosInfo(ranking, card.ID);
        this.embody(follower, look, card, FACING.down, hero.worldX, hero.worldY);
        follower.AttrMgr.SetAttr(ROLE_ATTR.key, card.ID);
        follower.ShowUIInfo(ROLE_BARS.name);
        follower.createStarEffect(card.TypeID, card.rank);
    }

    /** @param x where a role is put that is not on the map yet */
    private embody(role: MapPlayerBase, look: role_info_item, card: CardInfo, facing: number, x: number, y: number): void {
        if (role.parent) [x, y] = [role.worldX, role.worldY];
        role.Release();
        role.Create(look, CAMP.own);
        role.ROLE_DIR = facing;
        role.setting = GameSettingClt.Ins;
        role.AttrMgr.SetAttr(ROLE_ATTR.cardType, card.TypeID);
        role.AttrMgr.SetAttr(ROLE_ATTR.mainType, card.mainType);
        role.Load();
        role.Born(x, y);
    }

    UpdateHeroRolePart(): void {
        const { hero } = PlayerMainMgr.Ins;
        if (hero.parent) SetLocRolePart(hero);
    }

    UpdateVipLev(): void {
        PlayerMainMgr.Ins.hero.AttrMgr.SetAttr(ROLE_ATTR.vip, ownAttr(ATTR.vipLevel));
        this.updateHeroName();
    }

    updateHeroName(): void {
        const { hero } = PlayerMainMgr.Ins,
            quality = GodMerMgr.Ins.GetJobSkillQua();
        hero.AttrMgr.SetAttr(ROLE_ATTR.jobQuality, quality);
        hero.SetName(this.getHeroName(ownName(), quality));
    }

    UpdateMyPetName(): void {
        this.name(PlayerMainMgr.Ins.heroTeam.pet);
    }
    updMyGmName(): void {
        this.name(PlayerMainMgr.Ins.heroTeam.mer);
    }

    private name(follower: MapPlayerBase): void {
        const card = follower.parent && VQCardInfoMgr.Ins.GetCardInfoById(follower.AttrMgr.GetVal(ROLE_ATTR.key));
        if (!card) return;
        follower.SetName(s_card.Ins.GetDefName(card), card.ID);
        follower.SetPointEff(CardPointMgr.Ins.getCSRankPos(card.mainType === CARD_KIND.godMercenary, card.ID));
    }
}
