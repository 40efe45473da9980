import { DisplayObjectContainer, getTimer, Rectangle } from '#engine';
import { CacheClear, CacheDelete, CacheNew, GetDistance2, RandGet, SceneMgr, VQAnimation } from '#core';
import {
    ATTR,
    BATTLE_KICK_OFF_CFG,
    BattleHelper,
    CARD_KIND,
    DecoratedRole,
    DIGITAL,
    DigitalShowManager,
    HIT_RESULT,
    HitRecord,
    MapEffect,
    MapTalisman,
    ownAttr,
    ROLE_ACT,
    ROLE_ATTR,
    ROLE_BARS,
    ROLE_LAYER,
    ROLE_PART,
    ROLE_STATUS,
    talisman_info,
    VQActionParseMgr,
    VQBuffMgr,
    VQCmdMgr,
    VQRoleRebornMgr,
    VQRoleSkillMgr,
    VQRoleSuperSkillShow,
    VQRoleUI,
    VQRoleUIB,
    VQSkillEffectMgr,
    type role_info_item,
    type SKILL_INFO,
    type TARGET_INFO,
} from '#game';

/** A banner or the like that hangs on a role and goes with it. */
export interface ISpeakEffect {
    destroy(): void;
}

/** At most one number rises from a role in this time. */
const HIT_GAP = 400;
/** A role this near to a point stands on it. */
const NEAR = 2;
/** Degrees in a ms that a role turns when it is kicked off the field. */
const SPIN = 1.1;
const FOES = 2;
/** The element that each one restrains: fire, water and wood in a ring, light and dark each other. */
const RESTRAINS: Record<number, number> = { 1: 3, 2: 1, 3: 2, 4: 5, 5: 4 };

/**
 * Everybody who stands on the map, fights or is shown in a window. Take one from the pool, `Create`, `Load` and `Born` it; end it with
 * `Release` and give it back, or with `TryToRelease`, after which it goes back by itself.
 */
export class MapRoleBase extends DecoratedRole {
    readonly CmdMgr = new VQCmdMgr();
    readonly ActEventMgr = new VQActionParseMgr();
    readonly SkillMgr = new VQRoleSkillMgr();
    readonly BuffMgr = new VQBuffMgr();
    readonly SkillEffectMgr = new VQSkillEffectMgr();
    readonly m_talisman = new MapTalisman();
    /** Where it was born; in a battle, its place. */
    readonly posBorn = { x: 0, y: 0 };
    /** A buff makes it so much larger. */
    scaleExt = 1;
    /** The role whose damage a copy deals. */
    dmgReRole: MapRoleBase | null = null;
    /** Walks around what is in the way. */
    protected needCheckMask = false;
    private camp = 0;
    /** Loaded, and has not left the battle. */
    private isPresent = false;
    /** It releases itself as soon as it has nothing more to show. */
    tryToRelease = false;
    private isKickedOff = false;
    private readonly shadow = new VQAnimation();
    private readonly digitalCache: HitRecord[] = [];
    private digitSDT = -Infinity;
    private readonly speakEffects = new Set<ISpeakEffect>();
    private speakBattleCD = 0;
    private lastAtker: MapRoleBase | null = null;
    private readonly EleArr: { type: number; value: number }[] = [];

    constructor() {
        super();
        this.getRootContainer().addChild(this.figure);
    }

    // Life

    Create(info: role_info_item, camp: number): boolean {
        this.Reset();
        this.ChgLook(info, camp);
        this.SetHalosTitle(0, 0);
        this.SetBaseImg(0, 0);
        this.SetTitle(0, 0);
        this.SetPointEff(0);
        return true;
    }

    /** Gives the role another body, with nothing on but what that brings. */
    ChgLook(info: role_info_item, camp: number): boolean {
        this.baseInfo = info;
        this.SetCamp(camp);
        this.SetDress(0, 0, false);
        this.SetWing(0, 0, false);
        this.SetWeapon(info.weaponID, 1, false);
        this.SetTalisman(0, 0);
        this.SetMount(info.mountID, 1);
        return true;
    }

    override Reset(): void {
        super.Reset();
        this.ResetDisplay();
        this.tryToRelease = this.isKickedOff = false;
        this.dmgReRole = null;
        this.digitSDT = -Infinity;
        this.AttrMgr.Reset();
        this.ResetEles();
        this.EffectMgr.DelAll();
    }

    ResetDisplay(): void {
        const root = this.getRootContainer();
        this.visible = this.GetLayer(ROLE_LAYER.ground).visible = true;
        this.alpha = root.alpha = 1;
        root.filters = null;
        this.rotation = root.rotation = root.x = root.y = 0;
        this.clearScale();
        this.clearMask();
    }

    /** Brings the role to life; where it shows is up to the caller. */
    BaseLoader(withShadow = true): void {
        this.isPresent = true;
        this.needCheckMask = false;
        this.setOwner(this);
        super.Load();
        this.clearScale();
        this.GetLayer(ROLE_LAYER.ground).addChildAt(this.shadow, 0);
        if (withShadow && this.shadow.SetAction(this.IsBoss ? 'boss_bj' : 'shadow', '')) this.shadow.gotoAndPlay(1, -1);
        else this.shadow.clearAniObj();
    }

    /** Into the battle. */
    override Load(): void {
        this.isFighter = true;
        this.BaseLoader();
        SceneMgr.Ins.MapLayer_GroundObj.addChild(this);
        this.OnLoaded();
    }

    /** Into a window, or onto any layer. */
    LoadForShow(container: DisplayObjectContainer): void {
        if (!this.baseInfo) return;
        this.BaseLoader();
        this.UpdFRateSTD(1);
        container.addChild(this);
        this.OnLoaded();
    }

    OnLoaded(): void {
        // The role may have been dressed before.
        this.renewHalo();
        this.loadTalisman();
    }

    /** Puts the role's feet on its place. @param _show off for a role that is moved again at once */
    Born(x: number, y: number, posIndex = 0, _show = true, _mode = 0): void {
        this.posBorn.x = x;
        this.posBorn.y = y;
        this.AttrMgr.SetAttr(ROLE_ATTR.bornIndex, posIndex);
        this.SetPosWithTalisman(x, y);
    }

    /** Places the role and its talisman, which would otherwise drift after it. */
    SetPosWithTalisman(x: number, y: number): void {
        this.SetPos(x, y);
        this.m_talisman.UpdatePos(true);
    }

    override Release(): void {
        this.isPresent = this.isFighter = false;
        this.setOwner(null);
        VQRoleRebornMgr.Ins.UnRegister(this);
        CacheClear(this.digitalCache);
        this.lastAtker = this.dmgReRole = this.setting = null;
        this.shadow.Release();
        this.m_talisman.Release();
        this.releaseAllSpeakEffects();
        this.clearSpeakBattle();
        this.ShowUIInfo(ROLE_BARS.none);
        this.parent?.removeChild(this);
        super.Release();
        if (!this.tryToRelease) return;
        this.tryToRelease = false;
        CacheDelete(this);
    }

    /** Goes now, or as soon as it has nothing more to show; returns whether it has gone. */
    TryToRelease(): boolean {
        this.tryToRelease = true;
        if (this.IsInBusy) return false;
        this.Release();
        return true;
    }

    /** Has left the battle, but keeps its slot until it is released. */
    ShallowRelease(): void {
        this.isPresent = this.visible = false;
        this.CmdMgr.StopAll();
        this.releaseAllSpeakEffects();
    }

    private setOwner(role: this | null): void {
        this.ActEventMgr.SetOwner(role);
        this.EffectMgr.SetOwner(role);
        this.CmdMgr.SetOwner(role);
        this.SkillMgr.SetOwner(role);
        this.BuffMgr.SetOwner(role);
        this.SkillEffectMgr.SetOwner(role);
    }

    override OnUpdate(dt: number): void {
        super.OnUpdate(dt);
        if (this.tryToRelease && this.TryToRelease()) return;
        this.updateMarks(dt);
        if (this.isKickedOff) this.rotation += SPIN * dt;
        this.SkillMgr.OnUpdate(dt);
        this.CmdMgr.OnUpdate(dt);
        this.EffectMgr.Process(dt);
        this.m_talisman.OnUpdate(dt);
        if (this.digitalCache.length) this.showNextHit();
        this.OnUpdateSpeakBattle(dt);
    }

    override OnActionChg(looped: boolean): void {
        super.OnActionChg(looped);
        this.ActEventMgr.SetActionInfo(this.actionDatas[ROLE_PART.body]?.[this.actionTag]);
        this.ActEventMgr.OnActionChg(looped);
    }

    override OnActionKFUpd(): void {
        this.ActEventMgr.OnKFUpdate(this.logFrameProcessed);
    }

    override OnActionEnd(): void {
        super.OnActionEnd();
        this.ActEventMgr.OnActionEnd();
    }

    override OnDirUpd(): void {
        super.OnDirUpd();
        this.ActEventMgr.OnDirUpd();
        this.m_talisman.OnDirUpd();
    }

    // State

    /** In a battle 1 is the player's side and 2 the opponents. */
    get Camp(): number {
        return this.camp;
    }

    SetCamp(camp: number): void {
        this.camp = camp;
    }

    SetMainType(attr: number, mainType: number): void {
        this.AttrMgr.SetAttr(attr, mainType);
        this.m_uiInfoB?.UpdateName();
    }

    /** Loaded and alive, on the map too. */
    get IsInBattle(): boolean {
        return this.isPresent && !this.IsDead;
    }

    get IsInBusy(): boolean {
        return (
            this.SkillMgr.IsCastSkill ||
            this.CmdMgr.IsMoving ||
            this.CheckStatus(ROLE_STATUS.dying) ||
            this.CheckStatus(ROLE_STATUS.leaving)
        );
    }

    get IsBoss(): boolean {
        return !!this.baseInfo?.isBoss;
    }

    get isInBornPos(): boolean {
        return GetDistance2(this.worldX, this.worldY, this.posBorn.x, this.posBorn.y) <= NEAR * NEAR;
    }

    get CanRunBack(): boolean {
        return this.IsInBattle && !this.needCheckMask && !this.isInBornPos;
    }

    get NeedCheckMask(): boolean {
        return this.needCheckMask;
    }

    GetBaseRoleW(): number {
        return this.baseInfo?.width ?? this.GetRelRoleW();
    }

    // Mask and size

    /** Cuts the figure off outside a rectangle that is given from the feet. */
    updateMask(x: number, y: number, width: number, height: number): void {
        this.mask = new Rectangle(x, y, width, height);
    }

    clearMask(): void {
        this.mask = null;
    }

    /** Back to the size that its attribute says. */
    clearScale(): void {
        this.scaleExt = 1;
        this.Scale = this.AttrMgr.GetVal(ROLE_ATTR.scale, 100) / 100;
    }

    protected override OnShapeChg(): void {
        this.m_uiInfo?.UpdatePos();
        this.m_talisman.UpdatePos();
    }

    // Talisman

    SetTalisman(cardType: number, rank: number): void {
        const look = talisman_info.Ins.Query(cardType, rank);
        this.m_talisman.Release();
        if (!look) return;
        this.m_talisman.Create(this, look);
        this.loadTalisman();
    }

    /** In the scene it floats among the figures; in a window it belongs to the role. */
    private loadTalisman(): void {
        if (this.m_talisman.isCreated && this.parent)
            this.m_talisman.LoadWithLayer(this.isOnUI ? this.GetLayer(ROLE_LAYER.head) : this.parent);
    }

    SetTalismanSPK(scene: number): void {
        this.m_talisman.SetSpkScene(scene);
    }

    get CanShowTalisman(): boolean {
        return this.visible && this.IsInBattle && !this.setting?.GetCardSS(CARD_KIND.talisman);
    }

    // Bars, name and speech

    /** @param mode see `ROLE_BARS` */
    ShowUIInfo(mode: number): void {
        if (!mode) {
            this.m_uiInfoB?.Release();
            this.m_uiInfo?.Release();
            return;
        }
        for (const it of [(this.m_uiInfoB ??= new VQRoleUIB()), (this.m_uiInfo ??= new VQRoleUI())]) {
            it.visible = true;
            it.Create(this, mode);
            this.GetLayer(ROLE_LAYER.head).addChild(it);
        }
    }

    private showBars(on: boolean): void {
        if (this.m_uiInfo && this.m_uiInfoB) this.m_uiInfo.visible = this.m_uiInfoB.visible = on;
    }

    SetName(name: string, cardId = 0): void {
        this.AttrMgr.SetAttr(ROLE_ATTR.name, name);
        if (cardId) this.AttrMgr.SetAttr(ROLE_ATTR.cardId, cardId);
        this.m_uiInfoB?.UpdateName();
    }

    SetBuffCount(): void {
        this.m_uiInfo?.UpdateBuffCount();
    }

    /** A banner with words rises; it goes by itself. */
    SpeakBuff(text: string | null | undefined): void {
        if (text) this.raiseBanner(text);
    }

    /** The same with the banner of a skill. */
    SpeakSkill(roar: { readonly banner: string | number } | null | undefined): void {
        if (roar?.banner) this.raiseBanner(roar.banner);
    }

    private raiseBanner(idOrText: number | string): void {
        // The banner rises where the role's words stand.
        this.clearSpeakBattle();
        const banner = CacheNew(VQRoleSuperSkillShow);
        banner.SetOwner(this);
        banner.Init(idOrText, true);
    }

    bindSpeakEffect(effect: ISpeakEffect): void {
        this.speakEffects.add(effect);
    }

    unbindSpeakEffect(effect: ISpeakEffect): void {
        this.speakEffects.delete(effect);
    }

    releaseAllSpeakEffects(): void {
        for (const effect of this.speakEffects) effect.destroy();
        this.speakEffects.clear();
    }

    SpeakBattle(text: string, ms: number): void {
        this.speakBattleCD = Math.max(1, ms);
        this.m_uiInfo?.SpeakBattle(text);
    }

    clearSpeakBattle(): void {
        this.speakBattleCD = 0;
        this.m_uiInfo?.SpeakBattle(null);
    }

    OnUpdateSpeakBattle(dt: number): void {
        if (this.speakBattleCD > 0 && (this.speakBattleCD -= dt) <= 0) this.clearSpeakBattle();
    }

    // Skills

    CastSkill(skill: SKILL_INFO): boolean {
        return this.SkillMgr.CastSkill(skill);
    }

    /** Plays the show with which a buff comes or goes. */
    playShowSkill(showId: number | undefined): void {
        if (showId && this.IsInBattle) this.SkillMgr.CastSkillEx(showId, null, 1, true);
    }

    /** The targets of the skill that is being cast. */
    get Targets(): TARGET_INFO[] {
        return this.SkillMgr.GetTargets() ?? [];
    }

    /** A show is over. @param handled it has seen to the way back itself */
    OnSkillEnd(skillType: number, handled: boolean): void {
        const skills = this.SkillMgr,
            { DEF_DIE_SKILL, DEF_DRESSED_DIE_SKILL, DEF_KICKOFF_SKILL, DEF_OUT_SKILL, DEF_REBORN_SKILL, DEF_RUNBACK_SKILL } =
                VQRoleSkillMgr;
        // The show of a death may still wait behind the one that has ended.
        if (this.CheckStatus(ROLE_STATUS.dying)) {
            if (skills.IsCastSkill && ![DEF_DIE_SKILL, DEF_DRESSED_DIE_SKILL, DEF_KICKOFF_SKILL].includes(skillType)) return;
            this.SetStatus(ROLE_STATUS.dying, false);
            this.OnPlayDieEnd(skillType === DEF_KICKOFF_SKILL);
        } else if (skillType === DEF_OUT_SKILL || (this.CheckStatus(ROLE_STATUS.leaving) && !skills.IsCastSkill)) {
            this.SetStatus(ROLE_STATUS.leaving, false);
            this.ShallowRelease();
        } else if (skillType === DEF_REBORN_SKILL) this.endRevival();
        else if (
            !handled &&
            skillType !== DEF_RUNBACK_SKILL &&
            !skills.IsCastSkill &&
            this.CanRunBack &&
            !this.CheckStatus(ROLE_STATUS.castsAgain)
        )
            skills.CastRunBack();
    }

    get LastAtker(): MapRoleBase | null {
        return this.lastAtker;
    }

    UpdLastAtker(role: MapRoleBase | null): void {
        this.lastAtker = role;
    }

    UpdDmgReRole(role: MapRoleBase | null): void {
        this.dmgReRole = role;
    }

    AddEle(type: number, value: number): void {
        if (type && value) this.EleArr.push({ type, value });
    }

    ResetEles(): void {
        this.EleArr.length = 0;
    }

    /** How strongly its elements restrain those of a target; 10 is the most that a card has. */
    CalcEleRes(target: MapRoleBase): number {
        let sum = 0;
        for (const own of (this.dmgReRole ?? this).EleArr)
            for (const other of target.EleArr) if (RESTRAINS[own.type] === other.type) sum += Math.min(own.value, other.value);
        return sum;
    }

    // Hits

    /** Queues a number. @param value below 0 it heals @param atkType see `HIT_RESULT` @param attType the attribute that changed */
    OnBeHit(value: number, atkType: number, kind: DIGITAL, extInfo: string | null = null, attType: number = ROLE_ATTR.hp): void {
        this.digitalCache.push(
            Object.assign(CacheNew(HitRecord), { nDmg: value, eAtkType: atkType, eType: kind, extInfo: extInfo ?? '', attType }),
        );
    }

    private showNextHit(): void {
        const now = getTimer();
        if (now - this.digitSDT < HIT_GAP) return;
        this.digitSDT = now;
        const hit = this.digitalCache.shift()!;
        this.doBeHit(hit);
        CacheDelete(hit);
    }

    doBeHit(hit: HitRecord): void {
        if (hit.eAtkType !== HIT_RESULT.dodge) {
            this.AttrMgr.SetAttr(ROLE_ATTR.lastDamage, hit.nDmg);
            if (hit.nDmg >= 0 && this.CheckAct(ROLE_ACT.idle) && !this.IsDead && hit.attType !== ROLE_ATTR.quietHP)
                this.SkillMgr.CastBeHit();
        }
        const { text, kind } = hit.describe(),
            height = this.GetRelRoleH() * (kind === DIGITAL.heal || kind === DIGITAL.dodge ? 0.5 : 1);
        DigitalShowManager.Ins.AddDigitalShow(text, this.worldX, this.worldY - height + 20 - 10 * Math.random(), kind);
    }

    SetMP(mp: number): void {
        this.AttrMgr.SetAttr(ROLE_ATTR.mp, mp);
        this.m_uiInfo?.UpdateMP();
    }

    /** A shield that grows is full again. */
    setShield(value: number, change: number): void {
        this.AttrMgr.SetAttr(ROLE_ATTR.shield, value);
        if (change > 0) this.AttrMgr.SetAttr(ROLE_ATTR.maxShield, value);
        this.m_uiInfo?.UpdateShield();
    }

    SetHP(hp: number): void {
        this.AttrMgr.SetAttr(ROLE_ATTR.hp, hp);
        this.m_uiInfo?.UpdateHP();
        if (hp > 0 || this.IsDead) return;
        this.SetStatus(ROLE_STATUS.dead, true);
        if (this.AttrMgr.GetVal(ROLE_ATTR.revives) > 0) {
            this.awaitRevival();
            return this.PlayDie();
        }
        const isLast = this.camp === FOES && BattleHelper.Ins.IsRoundLastMons();
        if (isLast) this.SetStatus(ROLE_STATUS.lastMonster, true);
        if (this.camp === FOES) BattleHelper.Ins.AddDieNum();
        this.PlayDie(!isLast && isKickedOff(this.AttrMgr.GetVal(ROLE_ATTR.cardType)));
    }

    // Death and revival

    PlayDie(kickOff = false): void {
        this.showBaseImage();
        this.m_talisman.OnOwnerDie();
        this.CmdMgr.StopAll();
        this.EffectMgr.DelAll();
        this.curAction.SetPos(0, 0);
        this.showBars(false);
        if (this.SkillMgr.CastDie(kickOff)) return this.SetStatus(ROLE_STATUS.dying, true);
        const puff = CacheNew(MapEffect);
        puff.Create('die', this.worldX, this.worldY, this.Scale, this.Scale);
        puff.Load();
        this.OnPlayDieEnd();
    }

    OnKickOff(): void {
        this.isKickedOff = true;
        this.GetLayer(ROLE_LAYER.ground).visible = false;
    }

    /** Heroes and gods stay where they fell; all others leave. */
    OnPlayDieEnd(kickedOff = false): void {
        this.isKickedOff = false;
        if (this.CheckStatus(ROLE_STATUS.reviving) || this.AttrMgr.GetVal(ROLE_ATTR.revives) > 0) return this.PrepareForReborn();
        if (this.cardKind === CARD_KIND.hero || this.cardKind === CARD_KIND.godMercenary) return;
        if (!kickedOff && this.SkillMgr.CastOutBattle()) this.SetStatus(ROLE_STATUS.leaving, true);
        else this.ShallowRelease();
    }

    /** Stands up again; its health comes with a later turn. */
    PrepareForReborn(): void {
        this.awaitRevival();
        this.SetStatus(ROLE_STATUS.dead, false);
        this.isPresent = true;
        this.ResetDisplay();
        this.SetIdleAction(ROLE_ACT.idle);
        this.showBars(true);
        this.OnSettingUpd();
        if (this.starCard) this.createStarEffect(...this.starCard);
        this.BuffMgr.OnRebornEvent();
        if (!this.SkillMgr.CastReborn()) this.endRevival();
    }

    /** Somebody else's skill brings the role back. */
    RebornOnOthersTurn(): void {
        if (!this.IsDead) return;
        this.awaitRevival();
        if (this.CheckStatus(ROLE_STATUS.dying)) return;
        if (this.CheckStatus(ROLE_STATUS.leaving)) this.SkillMgr.StopAllSkill();
        // A role that was kicked off lies outside the field.
        this.SetPosWithTalisman(this.posBorn.x, this.posBorn.y);
        this.PrepareForReborn();
    }

    private awaitRevival(): void {
        this.SetStatus(ROLE_STATUS.reviving, true);
        VQRoleRebornMgr.Ins.Register(this);
    }

    private endRevival(): void {
        this.SetStatus(ROLE_STATUS.reviving, false);
        VQRoleRebornMgr.Ins.UnRegister(this);
    }
}

/** Draws whether a card that dies is thrown off the field. */
function isKickedOff(cardType: number): boolean {
    if (!BATTLE_KICK_OFF_CFG.CARD_TYPES.includes(cardType)) return false;
    const level = ownAttr(ATTR.level),
        chance = BATTLE_KICK_OFF_CFG.possibilities.find(it => level >= it.min_lev && level <= (it.max_lev ?? Infinity));
    return (chance?.percentage ?? 0) >= RandGet(100);
}
