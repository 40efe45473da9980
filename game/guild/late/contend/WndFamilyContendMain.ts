import { Ins, Observer, UIEffect, UIMgr } from '#core';
import {
    ACT_TYPE,
    CHANNEL,
    EVT_CONTEND_FORTS,
    EVT_CONTEND_LADDER,
    EVT_CONTEND_PAIR,
    EVT_RANK,
    EVT_SERVER_DAY,
    FLAG,
    Flag,
    FORM_TYPE,
    GUILD_BATTLE_REQ_TIME,
    MainCommon,
    partN,
    RANK_TYPE,
    RANKING_TAB,
    s_activity_instance,
    s_map,
    s_vip_2,
    ui,
    BattleMgr,
    VIP_RIGHT,
    VQActivityMapMgr,
    VQGuildMgr,
    WND,
    WndBase,
} from '#game';
import { CONTEND_DOT, FamilyContendMgr, formationDot, GMbattleMgr, MsgCard2, RankDataMgr, s_guild_contend } from '#late';
import type { FamilyContendSkin } from '#types';
import { TEXT } from '#texts';

const MARK = 'ui_zd01';
const LAST_RANK = 19;
/** How the challenge window is opened. */
export const CONTEND_FIGHT = { stage: 1, guardian: 2, holder: 3, log: 4 } as const;

const { contendLadder, contendFort } = ACT_TYPE;
const isRunning = (type: number) => isContendWeek() && s_activity_instance.Ins.isInTime(type);
/** The activity type of what is open now; 0 for nothing. */
const phaseNow = () => [contendLadder, contendFort].find(isRunning) ?? 0;
/** What opens later today; 0 for nothing. */
const phaseToCome = () => (isContendWeek() && [contendLadder, contendFort].find(it => !s_activity_instance.Ins.hasBeganInDay(it))) || 0;
const hours = (type: number) => `${s_activity_instance.Ins.getShowTimeBeg(type)}-${s_activity_instance.Ins.getShowTimeEnd(type)}`;

export function isContendWeek(): boolean {
    const row = s_activity_instance.Ins.Query(contendLadder);
    return !!row && MainCommon.CheckWeekOpen(row.open_date);
}

/** The number of a stage, from 1. */
const stageNumber = (map: number) => s_map.Ins.GetMapIndex(contendLadder, map);

/** The guild contend: both guilds, the ladder and the ten forts. */
export class WndFamilyContendMain extends WndBase<FamilyContendSkin> {
    static get Ins(): WndFamilyContendMain {
        return Ins(WndFamilyContendMain);
    }
    static wnd = { id: WND.guildContend, skin: 'FamilyContendSkin', need_black: true };

    private shownStage = 0;
    private shownPhase = 0;

    OpenFor(): void {
        if (FamilyContendMgr.Ins.canEnterMain(true)) UIMgr.Ins.OpenWindow(WND.guildContend);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('wdbz', () => ui.openFor(WND.guildContendFormation));
        this.AddEvt('bx', () => ui.openFor(WND.guildContendBoxes));
        this.AddEvt('fight', () => ui.openFor(WND.guildContendChallenge, CONTEND_FIGHT.stage, FamilyContendMgr.Ins.getCurMapId()));
        this.AddEvt('jgyl', () => ui.openFor(WND.guildContendForts));
        this.AddEvt('rz', () => ui.openFor(WND.guildContendLog));
        this.AddEvt('look', () => ui.openFor(WND.guildContendRank, RANKING_TAB.ranking));
        this.AddEvt('jl', () => ui.openFor(WND.guildContendRank, RANKING_TAB.awards));
        this.AddEvt('swap', this.onSweep);
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.guildContendRulesTitle, TEXT.guildContendRules));
        this.AddEvt('lt', () => ui.openFor(WND.fullChat, CHANNEL.guild));
        for (const { id } of s_guild_contend.Ins.all) this.AddEvtObj(partN(this.curSkin, 'yaosai', id), () => this.onFort(id));
    }

    override OnInit(): void {
        super.OnInit();
        this.shownStage = 0;
        this.listen(Observer, EVT_CONTEND_PAIR, () => {
            this.showGuilds();
            // Somebody may have won points.
            MsgCard2.CreateQueryRankInfo(RANK_TYPE.guildContend, 0, LAST_RANK).send();
        });
        for (const event of [EVT_CONTEND_FORTS, EVT_CONTEND_LADDER])
            this.listen(Observer, event, () => {
                this.showLadder();
                this.showOwnFort();
                this.showForts();
                this.showGuilds();
            });
        // A swept stage brings points while the window stays open.
        this.listen(Observer, EVT_CONTEND_LADDER, () => FamilyContendMgr.Ins.queryGuildBattleInfo());
        this.listen(Observer, EVT_RANK, this.showRank);
        this.listen(Observer, EVT_SERVER_DAY, this.refresh);
        this.every(GUILD_BATTLE_REQ_TIME, this.refresh);
        this.every(1000, () => {
            if (phaseNow() === this.shownPhase) return;
            this.OnUpdateUI();
            Flag.NotifyUpdate(FLAG.familyContend);
        });
        this.bindDot(this.curSkin?.bx_flag, FLAG.familyContend, () => Flag.Get(FLAG.familyContend, CONTEND_DOT.box));
        this.bindDot(this.curSkin?.jgyl_flag, FLAG.familyContend, () => Flag.Get(FLAG.familyContend, CONTEND_DOT.forts));
        this.bindDot(this.curSkin?.fight_flag, FLAG.familyContend, () => Flag.Get(FLAG.familyContend, CONTEND_DOT.stage));
        this.bindDot(this.curSkin?.sweep_flag, FLAG.familyContend, () => Flag.Get(FLAG.familyContend, CONTEND_DOT.sweep));
        this.bindDot(this.curSkin?.wdbz_flag, ...formationDot(FORM_TYPE.guildContend));
        GMbattleMgr.Ins.reqBattlePositon(FORM_TYPE.guildContend);
        FamilyContendMgr.Ins.queryGuildBattleInfo();
        FamilyContendMgr.Ins.queryGuildBattleFort();
    }

    private refresh(): void {
        FamilyContendMgr.Ins.queryGuildBattleInfo();
        this.OnUpdateUI();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.showPhase();
        this.showGuilds();
        this.showOwnFort();
        this.showLadder();
        this.showForts();
        this.showRank();
    }

    private showPhase(): void {
        const skin = this.curSkin,
            phase = (this.shownPhase = phaseNow()),
            told = phase || phaseToCome();
        ui.ShowCtrl(skin?.gb, !told);
        ui.ShowCtrl(skin?.kq, !!told);
        ui.showInLayout(skin?.kq_g, phase === contendFort);
        ui.showInLayout(skin?.g_fight, phase !== contendFort);
        ui.showInLayout(skin?.box_g, !!FamilyContendMgr.Ins.getGuildGroup()?.idWiner);
        if (!told) return;
        ui.SetStr(skin?.time_txt, told === contendLadder ? TEXT.contendStageTime : TEXT.contendFortTime);
        ui.SetText(skin?.time, hours(told));
    }

    private showGuilds(): void {
        const pair = FamilyContendMgr.Ins.getGuildGroup();
        pair?.guilds.forEach(({ idGuild, szGuildName, nScore }, i) => {
            ui.SetText(partN(this.curSkin, 'name_', i + 1), szGuildName);
            ui.SetText(partN(this.curSkin, 'jf_', i + 1), nScore);
            ui.SetText(partN(this.curSkin, 'num_', i + 1), FamilyContendMgr.Ins.getGuildFortInfo(idGuild));
            ui.ShowCtrl(partN(this.curSkin, 'win', i + 1), pair.idWiner === idGuild);
        });
        ui.showInLayout(this.curSkin?.box_g, !!pair?.idWiner);
    }

    private showOwnFort(): void {
        const fort = FamilyContendMgr.Ins.getFortBySelf(),
            row = s_guild_contend.Ins.Query(fort?.nFortId ?? 0);
        ui.ShowCtrl(this.curSkin?.zl_g, !!row);
        ui.SetText(this.curSkin?.dj, row?.name ?? '');
        ui.SetText(this.curSkin?.sy, row?.sroce ?? 0);
    }

    private showLadder(): void {
        const skin = this.curSkin,
            mgr = FamilyContendMgr.Ins,
            current = mgr.getCurMapId(),
            record = VQActivityMapMgr.Ins.GetActivityItem(contendLadder),
            isOpen = isRunning(contendLadder);
        s_map.Ins.GetMapArr(contendLadder).forEach(([id], i) => {
            const stage = partN(skin, 'judian', i + 1);
            if (!stage) return;
            ui.SetText(stage.num, i + 1);
            ui.ShowCtrl(stage.pass, id < current);
            ui.ShowCtrl(stage.state, id === current);
            UIEffect.DelSeqAni(stage.state);
            if (id !== current) return;
            // The view stays where the player has scrolled to.
            if (id !== this.shownStage) ui.SetScrollY(skin?.scroller, stage.y, true);
            this.shownStage = id;
            if (isOpen) UIEffect.AddEffectFront(stage.state, MARK);
        });
        ui.showInLayout(skin?.swap_g, mgr.hasPhaseMax() && !mgr.hasMax());
        ui.toggleAbleShow(skin?.swap, isOpen, TEXT.notInContendTime);
        const vip = s_vip_2.Ins.GetMinVip(VIP_RIGHT.contendSweep);
        ui.ShowCtrl(skin?.vip_req_g, !MainCommon.CheckVipLev(vip));
        ui.SetStr(skin?.vip_req_g, TEXT.needsVip, vip);
        ui.toggleAbleShow(skin?.fight, isOpen && !mgr.hasMax(), isOpen ? TEXT.contendAllStagesPassed : TEXT.notInContendTime);
        ui.SetStr(skin?.xdjd_title, TEXT.contendStagePassed, record?.nPhase ? stageNumber(record.nPhase) : 0);
    }

    private showForts(): void {
        const own = VQGuildMgr.Ins.GetMyGuildId(),
            current = FamilyContendMgr.Ins.getCurMapId(),
            isFighting = isRunning(contendFort),
            isStillToCome = isContendWeek() && !s_activity_instance.Ins.hasBeganInDay(contendFort);
        ui.SetStr(this.curSkin?.kq_g, FamilyContendMgr.Ins.hasOpenFort ? TEXT.tapFortToFight : TEXT.noFortOpenYet);
        for (const { id, name, frontId } of s_guild_contend.Ins.all) {
            const slot = partN(this.curSkin, 'yaosai', id),
                user = FamilyContendMgr.Ins.getFortInfoById(id)?.user,
                isOpen = current > frontId;
            if (!slot) continue;
            ui.SetText(slot.name_, name);
            ui.SetImg(slot.fort, `fort_${id}_png`);
            UIEffect.DelSeqAni(slot.atk_state);
            if (isFighting && isOpen) UIEffect.AddEffectFront(slot.atk_state, MARK);
            ui.ShowCtrl(slot.fortress_state, !isOpen || isStillToCome);
            if (isOpen) ui.SetStr(slot.fortress_state, TEXT.contendFightBeginsAt, s_activity_instance.Ins.getShowTimeBeg(contendFort));
            else ui.SetStr(slot.fortress_state, TEXT.fortOpensAfterStage, stageNumber(frontId));
            ui.ShowCtrl(slot.user_g, !!user?.idUser);
            ui.SetImg(slot.bg, !user?.idUser ? 'fort_free_png' : user.idGuild === own ? 'vxbg1698_3_png' : 'vxbg1698_2_png');
            if (!user?.idUser) continue;
            MainCommon.showCommonRoleAvatar(slot.user_icon, user.u32Lookface, user.u8JobQuality, user.idUser);
            ui.SetText(slot.user_name, user.szName);
            ui.SetText(slot.pow, MainCommon.MoneyFormate(user.i64BattlePower));
        }
    }

    private showRank(): void {
        const ranking = RankDataMgr.Ins.getRankByType(RANK_TYPE.guildContend);
        if (!ranking) return;
        const entries = ranking.GetAllRankData();
        for (let n = 1, label; (label = partN(this.curSkin, 'name', n)); n++) {
            const entry = entries[n - 1];
            ui.SetText(label, entry?.val ? entry.name : ui.text(TEXT.guildContestPlaceVacant));
        }
    }

    private onFort(id: number): void {
        const fort = FamilyContendMgr.Ins.getFortInfoById(id);
        if (fort && isRunning(contendFort)) openFort(id);
    }

    private onSweep(): void {
        const mgr = FamilyContendMgr.Ins;
        if (!isRunning(contendLadder)) ui.refuse(TEXT.notInContendTime);
        else if (!mgr.hasPhaseMax()) ui.refuse(TEXT.contendSweepAllStagesFirst);
        else if (MainCommon.requireVip(s_vip_2.Ins.GetMinVip(VIP_RIGHT.contendSweep))) BattleMgr.Ins.ReqSwapBattle(mgr.getCurMapId(), 1);
    }
}

/** The player's own fort, or what a fight for another one takes. */
export function openFort(id: number): void {
    const holder = FamilyContendMgr.Ins.getFortInfoById(id)?.user.idUser ?? 0;
    if (holder && MainCommon.IsMe(holder)) ui.openFor(WND.guildContendOwnFort, id);
    else ui.openFor(WND.guildContendChallenge, holder ? CONTEND_FIGHT.holder : CONTEND_FIGHT.guardian, id);
}
