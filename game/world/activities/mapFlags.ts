import { Ins } from '#core';
import {
    AchieveMgr,
    ACT_TYPE,
    ActivityMapData,
    ATTR,
    BattleMgr,
    BsnsSerInfoMgr,
    DailyActRecordMgr,
    EVT_ACHIEVE_GOT,
    EVT_ACTIVITY_MAPS,
    EVT_COPY_CHAPTER_POINTS,
    EVT_COPY_PROGRESS,
    EVT_DAILY_MARKS,
    EVT_SHOP_GOODS,
    EVT_WINDOWS_ADDED,
    FLAG,
    Flag,
    FlagBase,
    GetPetChallengeOpenLev,
    GOAL,
    GOAL_CATEGORY,
    MainCommon,
    MATERIAL_MAP_ID,
    PRIVILEGE,
    PrivilegeMgr,
    s_achieve,
    s_map,
    s_map_limit,
    s_sys_open_limit,
    SHOP,
    SYSTEM,
    ui,
    USER_DATA,
    UserDataMgr,
    VQActInsChapterMgr,
    VQActInsMapMgr,
    VQActivityMapMgr,
    VQShopMgr,
    WND,
    type FlagTriggers,
} from '#game';

export const PET_CHALLENGE_DOT = { sweep: 1, newStage: 2, award: 3, newChapter: 4 } as const;
/** The keys of `attMapFlag`: the tabs of the activity maps. */
export const ACTIVITY_MAP_DOT = { others: 1, materials: 2, petChallenge: 3, godGift: 5 } as const;

const petChallengeIsOpen = () => MainCommon.CheckTeamLev(GetPetChallengeOpenLev(0)) && s_sys_open_limit.Ins.checkOpen(SYSTEM.petChallenge);

/** By `PET_CHALLENGE_DOT`. */
export class PetChallengeFlag extends FlagBase {
    static get Ins(): PetChallengeFlag {
        return Ins(PetChallengeFlag);
    }

    override flagID = FLAG.petChallenge;

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level], events: [EVT_COPY_PROGRESS, EVT_COPY_CHAPTER_POINTS, EVT_ACTIVITY_MAPS, EVT_ACHIEVE_GOT] };
    }

    override UpdateOp(): void {
        this.Reset();
        const type = ACT_TYPE.petChallenge,
            chapters = VQActInsChapterMgr.Ins;
        this.Set(UserDataMgr.Ins.GetData(USER_DATA.petChapterSeen) < chapters.GetMaxChapter(type), PET_CHALLENGE_DOT.newChapter);
        if (!petChallengeIsOpen()) return;
        this.Set(VQActInsMapMgr.Ins.IsCanSweep(type), PET_CHALLENGE_DOT.sweep);
        this.Set(this.hasNewStage(), PET_CHALLENGE_DOT.newStage);
        this.Set(chapters.CanGetLimitChapterAch(type, 0, true), PET_CHALLENGE_DOT.award);
    }

    /** Notes that the window shows this chapter. Turning back to an earlier one doesn't make the later ones new again. */
    updChapterFlag(chapter: number): void {
        if (chapter > UserDataMgr.Ins.GetData(USER_DATA.petChapterSeen)) UserDataMgr.Ins.SetData(USER_DATA.petChapterSeen, chapter);
        this.Notify();
    }

    private hasNewStage(): boolean {
        const map = VQActInsMapMgr.Ins.GetDefSelMapId(ACT_TYPE.petChallenge);
        if (!map) return true;
        const progress = VQActivityMapMgr.Ins.GetTypeTotalData(ACT_TYPE.petChallenge),
            next = s_map.Ins.Query(map + 1);
        return !!progress && !progress.IsPhaseMax && !!next && MainCommon.CheckTeamLev(next.needlev);
    }
}

/** By `ACTIVITY_MAP_DOT`: attempts or gifts are left. */
export class attMapFlag extends FlagBase {
    static get Ins(): attMapFlag {
        return Ins(attMapFlag);
    }

    override flagID = FLAG.attMap;

    protected override triggers(): FlagTriggers {
        return {
            attrs: [ATTR.level, ATTR.privilegeCardEnd],
            events: [EVT_COPY_PROGRESS, EVT_SHOP_GOODS, EVT_DAILY_MARKS, EVT_WINDOWS_ADDED],
            achievements: [GOAL.godTrialFloors],
            flags: [FLAG.petChallenge],
        };
    }

    override UpdateOp(): void {
        this.Reset();
        // Without the window of these maps their attempts can't be spent.
        const maps = ui.isBuilt(WND.materialMaps) && VQActivityMapMgr.Ins.GetActivity(ACT_TYPE.materialCopy);
        for (const [mapId, entry] of Object.entries(maps ?? {})) {
            const isMaterial = MATERIAL_MAP_ID.includes(Number(mapId));
            if (entry && this.canFight(entry, isMaterial))
                this.Set(true, isMaterial ? ACTIVITY_MAP_DOT.materials : ACTIVITY_MAP_DOT.others);
        }
        const challenge = (key: number) => !!Flag.Get(FLAG.petChallenge, key);
        if (petChallengeIsOpen())
            this.Set(
                // A player who has won all stages can still sweep them.
                ((challenge(PET_CHALLENGE_DOT.newStage) || challenge(PET_CHALLENGE_DOT.sweep)) && this.PetLoginFlag) ||
                    challenge(PET_CHALLENGE_DOT.newChapter),
                ACTIVITY_MAP_DOT.petChallenge,
            );
        this.Set(
            !!ui.callInsFn('GodGiftMgr', 'hasGift') || AchieveMgr.Ins.CanGetAny(GOAL_CATEGORY.godTrial, GOAL.godTrialFloors),
            ACTIVITY_MAP_DOT.godGift,
        );
        Flag.Set(FLAG.materialShop, !!VQShopMgr.Ins.GetShopByType(SHOP.materialCopy)?.CanGetLock());
    }

    /** The pet challenge has not been looked at today. */
    get PetLoginFlag(): boolean {
        return petChallengeIsOpen() && !DailyActRecordMgr.Ins.getActMap(ACT_TYPE.petChallenge);
    }

    /** The pet challenge is shown. */
    onLoginFlag(): void {
        DailyActRecordMgr.Ins.setActMap(ACT_TYPE.petChallenge);
    }

    /** @param isMaterial a privilege card pays for further attempts there */
    private canFight({ nPhase, RemainAmount, BuyAmount }: ActivityMapData, isMaterial: boolean): boolean {
        const map = s_map.Ins.Query(nPhase);
        if (!map || !MainCommon.CheckTeamLev(map.needlev)) return false;
        if (RemainAmount > 0) return (s_map_limit.Ins.query(nPhase)?.care_type ?? 0) <= BsnsSerInfoMgr.Ins.OpenDay;
        return isMaterial && BuyAmount < PrivilegeMgr.Ins.GetParam(PRIVILEGE.mapAttempts);
    }
}

/** The stage's boss. It has no keys: read its properties when it notifies. */
export class BossFightFlag extends FlagBase {
    static get Ins(): BossFightFlag {
        return Ins(BossFightFlag);
    }

    override flagID = FLAG.bossFight;

    protected override triggers(): FlagTriggers {
        return { achievementCategories: [GOAL_CATEGORY.bosses] };
    }

    /** The boss can be fought. */
    get Clear(): boolean {
        return BattleMgr.Ins.bossFightFlag && VQActivityMapMgr.Ins.GetTypeTotalData()?.IsPhaseMax === false;
    }

    /** An award for won boss fights can be claimed. */
    get Read(): boolean {
        return s_achieve.Ins.CanGet(GOAL_CATEGORY.bosses);
    }

    get FlagCacheX(): boolean {
        return this.Clear || this.Read;
    }
}
