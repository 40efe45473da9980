import { CacheDelete, CacheNew, getScreenHeight, Ins, Observer, WorldInfoMgr } from '#core';
import {
    BATTLE_POS_INFO,
    BATTLE_POS_ONE,
    BTL_SPD,
    BattleHelper,
    BattleInfoMgr,
    BattleMgr,
    BattleReportPosInfo,
    CAMP,
    CAMP_POS_OFFSET,
    CARD_KIND,
    DressRole,
    EVT_RAGE_ROUND,
    EVT_SETTINGS,
    FAKE_ROLE_POS_ATK,
    FAKE_ROLE_POS_DEF,
    GameSettingClt,
    MapRoleBase,
    MapRoleBaseFake,
    RAGE_BUFF_ID,
    ROLE_ATTR,
    ROLE_BARS,
    ROLE_SCALE_IN_BATTLE,
    ROLE_STATUS,
    RoleInfoMgr,
    VQCardInfoMgr,
    VQRoleRebornMgr,
    s_card,
    type BattleReportPosItem,
    type BtlExtInfo,
    type role_info_item,
    type XY,
    type s_map_ele_item,
    type s_map_item,
} from '#game';

const BATTLE_INIT_CAMP = [1, 2];
/** Facing codes: the camps look at each other. */
const BATTLE_CAMP_DIR: Record<number, number> = { 1: 17, 2: 34 };
/** Behind its owner's name, where several players bring their god mercenaries. */
const GM_OWNER_STR = '\n的眾神';
/** The looks that each kind of fighter shows. */
const LOOKS_OF_KIND: Record<number, number[] | undefined> = {
    [CARD_KIND.hero]: [CARD_KIND.dress, CARD_KIND.wing, CARD_KIND.weapon, CARD_KIND.mount, CARD_KIND.talisman, CARD_KIND.title],
    [CARD_KIND.mercenary]: [CARD_KIND.beast, CARD_KIND.lineage],
};

type Camps = Record<number, (MapRoleBase | undefined)[]>;
type MapElements = s_map_ele_item | null | undefined;

const isMercenary = (kind: number) => kind === CARD_KIND.mercenary || kind === CARD_KIND.godMercenary;

/** The roles that fight. Camp 1 is the player's side. */
export class RoleMgr {
    static get Ins(): RoleMgr {
        return Ins(RoleMgr);
    }

    /** Camp, slot. */
    private readonly dicCamp: Camps = { 1: [], 2: [] };
    /** By camp. */
    private readonly fieldRoles = new Map<number, MapRoleBaseFake>();
    /** Roles that have lost their slot, and go when they have nothing more to show. */
    private readonly leaving = new Set<MapRoleBase>();

    constructor() {
        Observer.addEventListener(EVT_SETTINGS, () => this.fighters().forEach(role => role.OnSettingUpd()));
        Observer.addEventListener(EVT_RAGE_ROUND, () => {
            for (const role of this.dicCamp[CAMP.foes]) if (role && !role.IsDead) role.BuffMgr.AddBuff(RAGE_BUFF_ID);
        });
    }

    InitBattle(_map?: s_map_item | null, elements?: MapElements): boolean {
        this.DestroyBattle();
        WorldInfoMgr.Ins.FixedCamera();
        // Both camps run in where the battle has a screen of its own; a stage fight begins at once.
        return this.placeUnit(elements, () => BattleMgr.Ins.CheckInUnNorBattle());
    }

    /** The next wave. */
    InitMidBattle(_map: s_map_item | null, elements: MapElements): boolean {
        this.DestroyCamp(CAMP.own);
        this.DestroyCamp(CAMP.foes, false);
        return this.placeUnit(elements, camp => camp === CAMP.foes);
    }

    private placeUnit(elements: MapElements, runsIn: (camp: number) => boolean): boolean {
        let key = 1;
        VQRoleRebornMgr.Ins.Clear();
        BattleHelper.Ins.Reset();
        for (const camp of BATTLE_INIT_CAMP)
            for (const card of Object.values(BattleInfoMgr.Ins.GetCamp(camp))) {
                if (card.hp <= 0) continue;
                BattleHelper.Ins.AddPosMap(camp, card.pos, card.pos);
                const role = this.CreateRole(key++, camp, card.pos, card, runsIn(camp));
                if (!role || !elements || camp !== CAMP.foes) continue;
                role.ResetEles();
                role.AddEle(elements.eleType1, elements.eleVal1);
                role.AddEle(elements.eleType2, elements.eleVal2);
            }
        return true;
    }

    /** Returns nothing for a card without a figure, or a slot without a place. */
    CreateRole(key: number, camp: number, slot: number, fighter: BattleReportPosItem, runIn = false): MapRoleBase | undefined {
        const store = BattleInfoMgr.Ins,
            kind = s_card.Ins.Query(fighter.card_type)?.mainType ?? 0,
            ownerPos = store.GetDescInfo(camp)?.posHeroPos[fighter.pos] ?? -1,
            owner = ownerPos < 0 ? undefined : store.GetPosExtInfo(camp, ownerPos % CAMP_POS_OFFSET),
            info = isMercenary(kind) || ownerPos < 0 ? store.GetPosExtInfo(camp, fighter.pos) : owner,
            look = lookOf(fighter, kind, info),
            place = placeOf(camp, slot);
        if (!look || !place) return undefined;

        const role = CacheNew(MapRoleBase),
            world = WorldInfoMgr.Ins;
        this.leaving.delete(role);
        role.Create(look, camp);
        role.ROLE_DIR = this.GetCampDir(camp);
        for (const [id, value] of [
            [ROLE_ATTR.key, key],
            [ROLE_ATTR.cardType, fighter.card_type],
            [ROLE_ATTR.mainType, kind],
            [ROLE_ATTR.hp, fighter.hp],
            [ROLE_ATTR.maxHP, fighter.max_hp],
            [ROLE_ATTR.mp, fighter.mp],
            [ROLE_ATTR.maxMP, fighter.max_mp],
            [ROLE_ATTR.soulLevel, fighter.soul_lev],
            [ROLE_ATTR.speed, BTL_SPD],
            [ROLE_ATTR.slot, slot],
            [ROLE_ATTR.scale, ROLE_SCALE_IN_BATTLE],
        ])
            role.AttrMgr.SetAttr(id, value);
        if (kind === CARD_KIND.godMercenary) {
            const card = VQCardInfoMgr.Ins.GetCardInfoById(info?.idCard ?? 0),
                ownName = s_card.Ins.GetDefName(card) || s_card.Ins.QueryName(fighter.card_type);
            // A report names a god mercenary after his owner, or not at all.
            role.SetName(info && store.GetDescInfo(camp) ? (owner?.userName ? owner.userName + GM_OWNER_STR : '') : ownName);
        }
        if (info) describe(role, kind, info);

        role.Load();
        role.Born(Math.trunc(world.ScrToWorld_X(place.x)), Math.trunc(world.ScrToWorld_Y(place.y)), fighter.pos, !runIn);
        role.ShowUIInfo(ROLE_BARS.battle);
        if (isMercenary(kind)) role.createStarEffect(fighter.card_type, fighter.rankLev);
        role.SetDecorationCard(info?.decorationCard ?? 0);
        this.AddRole(camp, fighter.pos, role);
        if (runIn) {
            const { left, top, right, bottom } = world.GetCameraRect();
            // The hero's talisman, which is slow to follow, already waits at his place.
            role.SetPos(camp === CAMP.own ? right : left, camp === CAMP.own ? bottom : top);
            role.SkillMgr.CastBackUpRun();
        }
        return role;
    }

    AddRole(camp: number, pos: number, role: MapRoleBase): void {
        this.dismiss(this.dicCamp[camp][pos], false);
        this.dicCamp[camp][pos] = role;
    }

    private dismiss(role: MapRoleBase | undefined, atOnce: boolean): void {
        if (!role) return;
        if (atOnce) {
            role.Release();
            CacheDelete(role);
        } else if (!role.TryToRelease()) this.leaving.add(role);
    }

    DestroyCamp(camp: number, atOnce = true): void {
        for (const role of this.dicCamp[camp]?.splice(0) ?? []) this.dismiss(role, atOnce);
    }

    DestroyBattle(): boolean {
        for (const camp of BATTLE_INIT_CAMP) this.DestroyCamp(camp);
        // Roles without `tryToRelease` have gone by themselves, and may already fight again.
        for (const role of this.leaving) if (role.tryToRelease) this.dismiss(role, true);
        for (const role of this.fieldRoles.values()) this.dismiss(role, true);
        this.leaving.clear();
        this.fieldRoles.clear();
        return true;
    }

    /** A field role's position gives the unseen role that casts for the whole camp. */
    GetRole(camp: number, pos: number, inBattleOnly = true): MapRoleBase | undefined {
        if (this.isFakePos(pos)) return this.fieldRoleOf(camp);
        const role = this.dicCamp[camp]?.[pos];
        return inBattleOnly && !role?.IsInBattle ? undefined : role;
    }

    GetSkillRole(camp: number, pos: number, inBattleOnly = true): MapRoleBase | undefined {
        return this.GetRole(camp, pos, inBattleOnly);
    }

    private fieldRoleOf(camp: number): MapRoleBase {
        let role = this.fieldRoles.get(camp);
        if (!role) {
            this.fieldRoles.set(camp, (role = CacheNew(MapRoleBaseFake)));
            role.SetCamp(camp);
            role.Load();
        }
        return role;
    }

    private fighters(): MapRoleBase[] {
        return [...this.dicCamp[CAMP.own], ...this.dicCamp[CAMP.foes]].filter(role => !!role);
    }

    private everybody(): MapRoleBase[] {
        return [...this.fighters(), ...this.fieldRoles.values()];
    }

    IsAnyRoleInBusy(inBattleOnly = true): boolean {
        return this.everybody().some(role => role.IsInBusy && (!inBattleOnly || role.IsInBattle || role.CheckStatus(ROLE_STATUS.reviving)));
    }

    AllRunBack(): void {
        for (const role of this.fighters()) if (role.IsInBattle && !role.isInBornPos) role.SkillMgr.CastRunBack();
    }

    StopAllSkills(): void {
        for (const role of this.everybody()) role.SkillMgr.StopAllSkill();
    }

    GetCampDir(camp: number): number {
        return BATTLE_CAMP_DIR[camp];
    }
    getDicCamp(): Readonly<Camps> {
        return this.dicCamp;
    }
    isFakePos(pos: number): boolean {
        return pos === FAKE_ROLE_POS_ATK || pos === FAKE_ROLE_POS_DEF;
    }

    CalcBossHP(): number {
        return this.sumOfBosses(ROLE_ATTR.hp);
    }
    CalcBossTotalHP(): number {
        return this.sumOfBosses(ROLE_ATTR.maxHP);
    }
    private sumOfBosses(attr: number): number {
        return this.dicCamp[CAMP.foes].reduce((sum, role) => sum + (role?.IsBoss ? role.AttrMgr.GetVal(attr) : 0), 0);
    }
}

/** The figure of a pet depends on its flag: it shows its second model. One that the report doesn't describe is grown. */
function lookOf(fighter: BattleReportPosItem, kind: number, info: BtlExtInfo | undefined): role_info_item | undefined {
    const looks = RoleInfoMgr.Ins,
        type = fighter.card_type;
    if (kind !== CARD_KIND.mercenary) return looks.Query(type);
    const flag = fighter instanceof BattleReportPosInfo ? fighter.flag : info?.petflag;
    return looks.QueryEx(type, flag ?? 0, info ? 0 : 1);
}

/** The fights of the stage are seen between the icons over the map and the boss's panel, in less room than the others. */
const STAGE_FIELD = { height: 0.75, down: 45 };

/** The point of the screen on which a slot stands. */
function placeOf(camp: number, slot: number): XY | undefined {
    const store = BattleInfoMgr.Ins,
        players = store.GetTeamRoleNum(),
        layout = players <= 1 ? BATTLE_POS_ONE[store.GetFstFormNum() - 1] : BATTLE_POS_INFO[players - 1];
    const place = (layout ?? BATTLE_POS_INFO[0])[camp]?.[slot];
    if (!place || !BattleMgr.Ins.isStageFight) return place;
    const middle = getScreenHeight() / 2;
    return { x: place.x, y: middle + STAGE_FIELD.down + (place.y - middle) * STAGE_FIELD.height };
}

/** Gives a role the name and the looks that the report has for it. */
function describe(role: MapRoleBase, kind: number, info: BtlExtInfo): void {
    role.setting = GameSettingClt.Ins;
    if (kind === CARD_KIND.hero) {
        role.AttrMgr.SetAttr(ROLE_ATTR.vip, info.vipLev);
        role.AttrMgr.SetAttr(ROLE_ATTR.jobQuality, info.jobQuality);
        role.SetName(BattleMgr.Ins.getHeroName(info.userName, info.jobQuality, true));
    } else if (kind === CARD_KIND.mercenary) {
        role.SetName(info.userName || (VQCardInfoMgr.Ins.GetCardInfoById(info.idCard)?.Name ?? ''), info.idCard);
        for (const { u8Type, u32Val } of info.petEles) role.AddEle(u8Type, u32Val);
    }
    const worn = (lookKind: number) => {
        if (lookKind === CARD_KIND.headRing && kind === CARD_KIND.hero) return { typeId: info.gloryTypeId, rankLev: 1 };
        const look = LOOKS_OF_KIND[kind]?.includes(lookKind) ? info.GetTrainInfo(lookKind) : undefined;
        return look && { typeId: look.nCardType, rankLev: look.nRankLev };
    };
    DressRole(role, worn, info.gloryLimiTime);
}
