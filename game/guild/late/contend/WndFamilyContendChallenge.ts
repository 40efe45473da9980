import { Ins, Observer, UIMgr } from '#core';
import {
    ACT_TYPE,
    askToPay,
    ATTR,
    BattleMgr,
    CHOICE,
    clockText,
    DEPTH,
    EVT_CONTEND_FIGHT,
    EVT_CONTEND_FORTS,
    EVT_CONTEND_LADDER,
    EVT_OTHER_FORMATION,
    EVT_PK_FORMATION,
    FORM_TYPE,
    GMPkFormationMgr,
    GodMerMgr,
    GUILD_BATTLE_CLEAR_CD_MONEY,
    ITEM,
    MainCommon,
    ownAttr,
    ownName,
    s_activity_instance,
    s_gift,
    s_map,
    SerTimeMgr,
    SkinSkillMgr,
    ui,
    valuesOf,
    VQActivityMapMgr,
    VQGuildMgr,
    WND,
    WndBase,
} from '#game';
import {
    CONTEND_FIGHT,
    FamilyContendMgr,
    formationDot,
    MsgVX3,
    s_guild_contend,
    setGloryFormationBase,
    UserBaseInfo,
    WndSingleBattlePosBase,
    type GuildBattleLog,
} from '#late';
import type { ContendChallengeSkin, ContendFortSkin, PetChallengeFormationSkin } from '#types';
import { TEXT } from '#texts';

const TICK_MS = 500;
const SHOWN_GIFTS = 4;
const FORM = FORM_TYPE.guildContend;

/** Seconds until the player may fight for a fort again. */
function secondsToWait(): number {
    // Each fort has a record of its own.
    const last = Math.max(0, ...valuesOf(VQActivityMapMgr.Ins.GetActivity(ACT_TYPE.contendFort) ?? {}).map(it => it.nLastAtkTime)),
        pause = s_activity_instance.Ins.Query(ACT_TYPE.contendFort)?.interval_time ?? 0;
    return last ? Math.max(0, last + pause - SerTimeMgr.Ins.NowRelSec) : 0;
}

/** What the player meets before a fight: the boss of a stage, a fort's guardian or its holder; also the rival of a past fight. */
export class WndFamilyContendChallenge extends WndBase<ContendChallengeSkin> {
    static get Ins(): WndFamilyContendChallenge {
        return Ins(WndFamilyContendChallenge);
    }
    static wnd = { id: WND.guildContendChallenge, skin: 'ContendChallengeSkin', zVal: DEPTH.guildWarDetail, need_black: true };

    private openedFor: number = CONTEND_FIGHT.stage;
    /** The map of a stage, or the fort. */
    private target = 0;
    private logged: GuildBattleLog | null = null;

    /** @param type one of `CONTEND_FIGHT` @param target the map of a stage, or the fort */
    OpenFor(type: number, target: number): void {
        this.openedFor = type;
        this.target = target;
        UIMgr.Ins.OpenWindow(WND.guildContendChallenge);
    }

    OpenForLog(type: number, fight: GuildBattleLog): void {
        this.openedFor = type;
        this.logged = fight;
        this.target = fight.nFort;
        UIMgr.Ins.OpenWindow(WND.guildContendChallenge);
    }

    /** The player who holds the fort now. */
    private get holder(): UserBaseInfo {
        return FamilyContendMgr.Ins.getFortInfoById(this.target)?.user ?? new UserBaseInfo();
    }

    /** Others may take the fort meanwhile, or give it up. */
    private get fightType(): number {
        if (this.openedFor === CONTEND_FIGHT.stage || this.openedFor === CONTEND_FIGHT.log) return this.openedFor;
        return this.holder.idUser ? CONTEND_FIGHT.holder : CONTEND_FIGHT.guardian;
    }

    private get isOwnSide(): boolean {
        return this.fightType === CONTEND_FIGHT.holder && this.holder.idGuild === VQGuildMgr.Ins.GetMyGuildId();
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('wdbz', () => ui.openFor(WND.guildContendFormation));
        this.AddEvt('qc', this.onClear);
        this.AddEvt('fight', this.onFight);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_OTHER_FORMATION, this.OnUpdateUI);
        this.listen(Observer, EVT_CONTEND_FORTS, this.OnUpdateUI);
        this.listen(Observer, EVT_CONTEND_LADDER, this.onLadder);
        this.listen(Observer, EVT_CONTEND_FIGHT, this.onFight);
        this.every(TICK_MS, this.showWait);
        GMPkFormationMgr.Ins.checkGloryData(FORM);
        SkinSkillMgr.Ins.reqSkinSkillInfo(FORM);
        this.bindDot(this.curSkin?.bpos_flag, ...formationDot(FORM));
    }

    /** The player may look at a stage while his fight for it is still shown. */
    private onLadder(): void {
        if (this.openedFor !== CONTEND_FIGHT.stage) return;
        if (FamilyContendMgr.Ins.hasMax()) return this.SimpleClose();
        this.target = FamilyContendMgr.Ins.getCurMapId();
        this.OnUpdateUI();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            { fightType: type, target } = this,
            isStage = type === CONTEND_FIGHT.stage,
            againstMonster = isStage || type === CONTEND_FIGHT.guardian;
        ui.ShowCtrl(skin?.monster_g, againstMonster);
        ui.ShowCtrl(skin?.pvp_g, !againstMonster);
        ui.ShowCtrl(skin?.pvp_gift, !isStage);
        ui.ShowCtrl(skin?.pve_gift, isStage);
        // A past fight can only be looked at.
        for (const part of [skin?.fight, skin?.wdbz_g]) ui.ShowCtrl(part, type !== CONTEND_FIGHT.log);
        ui.toggleAbleShow(skin?.fight, !this.isOwnSide);
        const row = isStage ? undefined : s_guild_contend.Ins.Query(target);
        ui.SetText(skin?.place, isStage ? (s_map.Ins.Query(target)?.ownName ?? '') : (row?.name ?? ''));
        ui.SetText(skin?.num, row?.sroce ?? 0);
        if (againstMonster) this.showBoss(isStage ? target : (row?.mapId ?? 0));
        else this.showPlayers();
        this.showWait();
    }

    private showBoss(mapId: number): void {
        const skin = this.curSkin,
            map = s_map.Ins.Query(mapId);
        MainCommon.SetBossBody(skin?.boss_body, map?.boss_show_id ?? 0);
        ui.SetText(skin?.boss_name, map?.BossName ?? '');
        ui.SetText(skin?.boss_power, MainCommon.MoneyFormate(map?.battle_power ?? 0));
        MainCommon.SetGiftShow(map ? s_gift.Ins.QueryImm(map.boss_gift) : [], SHOWN_GIFTS, 'pve_gift', skin);
    }

    /** The player, or the member who fought for his guild, and the rival. */
    private sides(): [own: UserBaseInfo, rival: UserBaseInfo] {
        if (this.fightType === CONTEND_FIGHT.log && this.logged) {
            const { atker, defender } = this.logged;
            return atker.idGuild === VQGuildMgr.Ins.GetMyGuildId() ? [atker, defender] : [defender, atker];
        }
        const me = UserBaseInfo.of({
            idUser: ownAttr(ATTR.id),
            szName: ownName(),
            u32Lookface: ownAttr(ATTR.look),
            u8JobQuality: GodMerMgr.Ins.GetJobSkillQua(),
            i64BattlePower: ownAttr(ATTR.battlePower),
        });
        return [me, this.holder];
    }

    private showPlayers(): void {
        const skin = this.curSkin,
            [own, rival] = this.sides(),
            formation = FamilyContendMgr.Ins.getTargetPos(rival.idUser);
        MainCommon.showCommonRoleAvatar(skin?.my, own.u32Lookface, own.u8JobQuality, own.idUser);
        ui.SetText(skin?.my_name, own.szName);
        ui.SetText(skin?.user_battle_power0, MainCommon.MoneyFormate(own.i64BattlePower));
        MainCommon.showCommonRoleAvatar(skin?.else, rival.u32Lookface, rival.u8JobQuality, rival.idUser);
        ui.SetText(skin?.else_name, rival.szName);
        ui.SetText(skin?.user_battle_power1, MainCommon.MoneyFormate(rival.i64BattlePower));
        setGloryFormationBase(skin?.team, formation, rival.u8JobQuality, rival.u32Lookface, rival.idUser);
        // The rival may have changed his team since.
        if (rival.idUser) this.askOnce(() => FamilyContendMgr.Ins.queryOtherExtraFormationReq(rival.idUser), rival.idUser);
    }

    private showWait(): void {
        const left = this.fightType === CONTEND_FIGHT.guardian || this.fightType === CONTEND_FIGHT.holder ? secondsToWait() : 0;
        ui.ShowCtrl(this.curSkin?.tzlq, left > 0);
        ui.SetText(this.curSkin?.time, clockText(left));
        ui.toggleAbleShow(this.curSkin?.fight, !this.isOwnSide && !this.obstacle);
    }

    /** Why the fight can't begin now, as the id of a text; 0 if it can. */
    private get obstacle(): number {
        const { contendLadder, contendFort } = ACT_TYPE;
        if (this.fightType === CONTEND_FIGHT.stage) return s_activity_instance.Ins.isInTime(contendLadder) ? 0 : TEXT.notInContendTime;
        if (!s_activity_instance.Ins.isInTime(contendFort)) return TEXT.notInContendTime;
        if (secondsToWait() > 0) return TEXT.contendCoolingDown;
        const row = s_guild_contend.Ins.Query(this.target);
        return !row || FamilyContendMgr.Ins.getCurMapId() <= row.frontId ? TEXT.fortStagesFirst : 0;
    }

    private onClear(): void {
        const question = () => (secondsToWait() ? ui.text(TEXT.askClearContendCooldown, GUILD_BATTLE_CLEAR_CD_MONEY) : '');
        askToPay(
            question,
            () => MainCommon.requireItems(ITEM.money, GUILD_BATTLE_CLEAR_CD_MONEY) && MsgVX3.ClearGuildBattleCDReq().send(),
            CHOICE.contendCoolDown,
        );
    }

    private onFight(): void {
        const { contendLadder, contendFort } = ACT_TYPE,
            { fightType: type, target, obstacle } = this;
        if (type === CONTEND_FIGHT.log) return;
        if (this.isOwnSide) return void ui.refuse(TEXT.fortHeldByGuildMember);
        if (!GMPkFormationMgr.Ins.checkSetPos(FORM)) return void ui.openFor(WND.guildContendFormation);
        if (obstacle) return void ui.refuse(obstacle);
        const isStage = type === CONTEND_FIGHT.stage;
        if (isStage && s_map.Ins.CanFight(target, true)) return;
        const isAsked = isStage
            ? BattleMgr.Ins.ReqBattleBoss(target, contendLadder)
            : BattleMgr.Ins.ReqTeamBattleSpecial(contendFort, MsgVX3.GuildBattleReq(target, this.holder.idUser));
        if (isAsked) UIMgr.Ins.CloseAllWindow();
    }
}

/** The team that attacks and defends forts. */
export class WndFamilyContendFormation extends WndSingleBattlePosBase<PetChallengeFormationSkin> {
    static get Ins(): WndFamilyContendFormation {
        return Ins(WndFamilyContendFormation);
    }
    static wnd = { id: WND.guildContendFormation, skin: 'PetChallengeFormationSkin', zVal: DEPTH.formation, need_black: true };

    override formType: number = FORM;

    override OnCreateWindow(): void {
        // Another window shares this skin, so its tabs need a group of their own.
        for (const tab of [this.curSkin?.bth_zs, this.curSkin?.bth_cw]) ui.SetRbtGroup(tab, 'contendFormation');
        super.OnCreateWindow();
    }
}

/** The fort that the player holds. */
export class WndFamilyContendOwnFort extends WndBase<ContendFortSkin> {
    static get Ins(): WndFamilyContendOwnFort {
        return Ins(WndFamilyContendOwnFort);
    }
    static wnd = { id: WND.guildContendOwnFort, skin: 'ContendFortSkin', zVal: DEPTH.guildWarDetail, need_black: true };

    private fort = 0;

    OpenFor(fort: number): void {
        this.fort = fort;
        UIMgr.Ins.OpenWindow(WND.guildContendOwnFort);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('wdbz', () => ui.openFor(WND.guildContendFormation));
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_CONTEND_FORTS, EVT_PK_FORMATION]) this.listen(Observer, event, this.OnUpdateUI);
        this.every(1000, this.showTime);
        GMPkFormationMgr.Ins.checkGloryData(FORM);
        this.bindDot(this.curSkin?.wdbz_flag, ...formationDot(FORM));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const holder = FamilyContendMgr.Ins.getFortInfoById(this.fort)?.user.idUser;
        // Somebody else has taken the fort.
        if (holder && !MainCommon.IsMe(holder)) return this.SimpleClose();
        const row = s_guild_contend.Ins.Query(this.fort);
        ui.SetText(this.curSkin?.place, row?.name ?? '');
        ui.SetImg(this.curSkin?.fort, `fort_${this.fort}_png`);
        ui.SetText(this.curSkin?.num, row?.sroce ?? 0);
        ui.SetText(this.curSkin?.power, MainCommon.MoneyFormate(GMPkFormationMgr.Ins.GetBp(FORM)));
        this.showTime();
    }

    private showTime(): void {
        const since = FamilyContendMgr.Ins.getFortInfoById(this.fort)?.nBeginTime ?? 0;
        ui.SetText(this.curSkin?.time, since ? clockText(SerTimeMgr.Ins.NowRelSec - since) : '');
    }
}
