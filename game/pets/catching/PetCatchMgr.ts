import { clearTimeout, setTimeout } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import {
    ACT_TYPE,
    ATTR,
    BATTLE_TYPE,
    BattleInfoMgr,
    BattleMgr,
    CAMP,
    ENABLE_PET_CATCH,
    EVT_BATTLE_ENDED,
    EVT_PET_CATCH_GIFT,
    EVT_RELOGIN,
    getPetCatchInterval,
    MainCommon,
    MsgCard3,
    ownAttr,
    PET_CATCH_OPN_LEV,
    RoleMgr,
    s_map_gift,
    SerTimeMgr,
    VQActivityMapMgr,
    WND,
} from '#game';

/** The kind of `s_map_gift` that lets pets be caught on a map. */
const CATCH_GIFT = 1;
const WILD_PET = { camp: CAMP.foes, position: 7 };
const AWARD_DELAY_MS = 1000;

/** Catching wild pets on the stages, at growing intervals. Nothing of it shows while `ENABLE_PET_CATCH` is 0. */
export class PetCatchMgr {
    static get Ins(): PetCatchMgr {
        return Ins(PetCatchMgr);
    }

    /** Whether a catch is staged as a battle. */
    readonly use_battle_form: boolean = false;
    private isCatching = false;
    private timeId = 0;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.clearCache, this);
        Observer.addEventListener(EVT_PET_CATCH_GIFT, this.onGiftInfo, this);
        // No result window ends a staged catch that was skipped; the claim does.
        Observer.addEventListener(EVT_BATTLE_ENDED, () => this.isCatching && this.onGetAward(), this);
    }

    clearCache(): void {
        clearTimeout(this.timeId);
        this.isCatching = false;
    }

    /** The activation item of the pet that waits to be claimed, 0 for none. */
    getItemType(): number {
        return ownAttr(ATTR.caughtPet);
    }
    getItemTypes(): number[] {
        return this.getItemType() ? [this.getItemType()] : [];
    }
    getLstTime(): number {
        return ownAttr(ATTR.lastPetCatchAt);
    }
    getCatchCount(): number {
        return ownAttr(ATTR.petCatches);
    }
    /** Seconds until the next catch. */
    getLeftTime(): number {
        return Math.max(0, getPetCatchInterval(this.getCatchCount()) - (SerTimeMgr.Ins.NowRelSec - this.getLstTime()));
    }

    isEffect(): boolean {
        const map = ENABLE_PET_CATCH ? BattleMgr.Ins.GetCurMapData() : null;
        return !!map && MainCommon.CheckTeamLev(PET_CATCH_OPN_LEV) && !!s_map_gift.Ins.queryBy(CATCH_GIFT, map.id);
    }
    canCatch(): boolean {
        return this.isEffect() && !this.getLeftTime() && !this.canGet();
    }
    canGet(): boolean {
        return this.isEffect() && !!this.getItemType();
    }
    isShowCatch(): boolean {
        return (this.canCatch() || this.canGet()) && !BattleMgr.Ins.InUIBtlStatus();
    }
    isShowGet(): boolean {
        return this.canGet() && BattleMgr.Ins.InUIBtlStatus() && this.isCatching;
    }

    onBtnCatch(): void {
        BattleMgr.Ins.ReqCatchPet();
    }

    onGiftInfo(): void {
        if (!this.use_battle_form) return void UIMgr.Ins.OpenWindow(WND.petCatch);
        const battle = BattleInfoMgr.Ins;
        this.isCatching = battle.initCatchGiftInfo() && battle.initCatchData();
        if (this.isCatching) battle.OnAllEvtRcv();
    }

    /** Opens a won battle of one round, with the player's side; `onGiftInfo` adds the pet and starts it. */
    initBtlUnitInfo(): void {
        BattleInfoMgr.Ins.OnOneUnitBeg(0, 0, 1, 1, BATTLE_TYPE.petCatch, VQActivityMapMgr.Ins.GetCurMapId(ACT_TYPE.stageBoss));
        BattleInfoMgr.Ins.initCatchInfo();
    }

    onCatchGet(): void {
        if (!this.canGet()) return;
        RoleMgr.Ins.GetRole(WILD_PET.camp, WILD_PET.position)?.AddEffect('zhuachong_3', 0, 0);
        this.startTimer();
    }

    onGetAward(): void {
        if (this.canGet()) MsgCard3.CatchPetAwardReq().send();
    }

    onBtlInfoEnd(): void {
        // Any other battle that is running must go on.
        if (!this.isCatching) return;
        this.isCatching = false;
        BattleInfoMgr.Ins.OnOneUnitEnd();
        // It resets the run as well.
        BattleMgr.Ins.QuitBattle();
    }

    private startTimer(): void {
        clearTimeout(this.timeId);
        this.timeId = setTimeout(this.onGetAward, this, AWARD_DELAY_MS);
    }
}
