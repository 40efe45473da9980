import { Ins, Observer, UIEffect, UIMgr } from '#core';
import {
    EVT_RACE_AWARDS,
    EVT_RACE_FORTS,
    EVT_RACE_OWN_GUILD,
    EVT_RACE_PLAYER,
    EVT_RACE_RIVAL_GUILD,
    EVT_RACE_SKILL,
    EVT_RANK,
    FLAG,
    Flag,
    goTimerSAuto,
    GUILD_RACE_RANKING_TAB,
    MainCommon,
    partN,
    RANK_TYPE,
    SkinSkillMgr,
    TROOP,
    TRUP_TYPE2FORM_TYPES,
    ui,
    VQTrupFormationMgr,
    WND,
    WndBase,
} from '#game';
import {
    FamilyRaceMgr,
    formationDot,
    GUILD_CHECK_MS,
    MsgCard2,
    RACE_DOT,
    RankDataMgr,
    setFortStar,
    showLeftFights,
    TROOP_OVERVIEW,
    type FamilyFortInfo,
} from '#late';
import type { FamilyRaceSkin, RaceFortSkin } from '#types';
import { TEXT } from '#texts';

const RUIN = 'ui_ghz01';
const LAST_RANK = 19;
const TEAMS = TRUP_TYPE2FORM_TYPES[TROOP.guildRace]!;
/** There are ten pictures of forts, each grander than the one before. */
const FORTS_PER_PICTURE = 2.5;

/** The guilds' race: both sides and the forts of one of them. */
export class WndFamilyRaceMain extends WndBase<FamilyRaceSkin> {
    static get Ins(): WndFamilyRaceMain {
        return Ins(WndFamilyRaceMain);
    }
    static wnd = { id: WND.guildRace, skin: 'FamilyRaceSkin', need_black: true };

    private isSelfFort = false;
    private scrolledTo = 0;
    /** The race has come so near that the forts are known: this window has asked for them. */
    private hasForts = false;

    /** @param mode 1 for the player's own forts @param resumeScroll shows them where the player had scrolled to */
    openFor(mode = 0, resumeScroll = false): void {
        if (!FamilyRaceMgr.Ins.canEnterMain(true)) return;
        this.isSelfFort = mode === 1;
        if (!resumeScroll) this.scrolledTo = 0;
        UIMgr.Ins.OpenWindow(WND.guildRace);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.guildRaceRulesTitle, TEXT.guildRaceRules));
        this.AddEvt('jgyl', () => ui.openFor(WND.guildRaceForts, false));
        this.AddEvt('wdbz', () => ui.openFor(WND.multiTeamSetup, TROOP_OVERVIEW, TROOP.guildRace));
        this.AddEvt('zd', () => {
            this.isSelfFort = !this.isSelfFort;
            this.updateMode();
        });
        this.AddEvt('rz', () => ui.openFor(WND.guildRaceLog, this.isSelfFort));
        for (const part of ['jl', 'look'] as const)
            this.AddEvt(part, () => ui.openFor(WND.guildRaceRankHub, GUILD_RACE_RANKING_TAB.scores));
        this.AddEvt('bx', () => ui.openFor(WND.guildRaceBoxes));
        this.AddEvt('buff_1', () => ui.openFor(WND.guildRaceSkillTip));
        for (let fort = 1, button; (button = partN(this.curSkin, 'judian', fort)); fort++) {
            const id = fort;
            this.AddEvtObj(button, () => ui.openFor(this.isSelfFort ? WND.guildRaceFortLog : WND.guildRaceFort, this.isSelfFort, id));
        }
    }

    override OnInit(): void {
        super.OnInit();
        const race = FamilyRaceMgr.Ins;
        this.hasForts = false;
        race.tellsMissingForts = true;
        // Guilds grow stronger over the day.
        race.reqSelfFamilyInfo();
        if (race.hasRival) race.reqRivalFamilyInfo();
        else race.askForRace();
        VQTrupFormationMgr.Ins.ReqGmPvpFormation(TROOP.guildRace);
        SkinSkillMgr.Ins.reqTrupSkinSkillInfo(TROOP.guildRace);
        for (const event of [EVT_RACE_FORTS, EVT_RACE_PLAYER]) this.listen(Observer, event, this.OnUpdateUI);
        this.listen(Observer, EVT_RACE_SKILL, this.showSkill);
        for (const event of [EVT_RACE_OWN_GUILD, EVT_RACE_RIVAL_GUILD]) this.listen(Observer, event, this.showGuilds);
        this.listen(Observer, EVT_RACE_AWARDS, this.showResult);
        this.listen(Observer, EVT_RANK, this.showRank);
        this.bindDot(this.curSkin?.bx_flag, FLAG.familyRace, () => Flag.Get(FLAG.familyRace, RACE_DOT.box));
        this.bindDot(this.curSkin?.wdbz_flag, ...formationDot(...TEAMS));
        this.every(1000, this.showTime);
        this.every(GUILD_CHECK_MS, () => {
            race.checkFortList();
            this.askForRank();
        });
        this.askForRank();
        ui.SetScrollY(this.curSkin?.scroller, this.scrolledTo, true);
    }

    private askForRank(): void {
        MsgCard2.CreateQueryRankInfo(RANK_TYPE.guildRace, 0, LAST_RANK).send();
    }

    override OnHideWindow(): void {
        FamilyRaceMgr.Ins.tellsMissingForts = false;
        this.scrolledTo = ui.getScrollY(this.curSkin?.scroller);
        super.OnHideWindow();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.showGuilds();
        this.showSkill();
        this.updateMode();
        this.showTime();
        this.showRank();
        this.showResult();
    }

    private showGuilds(): void {
        const skin = this.curSkin,
            race = FamilyRaceMgr.Ins;
        if (!skin) return;
        for (const [isRival, name, stars, power] of [
            [false, skin.name_1, skin.num_1, skin.battlePower],
            [true, skin.name_2, skin.num_2, skin.ebattlePower],
        ] as const) {
            const guild = race.getFamilyInfo(isRival),
                strength = guild.getBattlePower();
            ui.SetText(name, guild.getDesc());
            ui.SetText(stars, race.getTotalStar(isRival));
            // The power of made-up defenders is known with their forts.
            ui.ShowCtrl(power.parent, strength > 0);
            ui.SetText(power, MainCommon.MoneyFormate(strength));
        }
        showLeftFights(skin.cs_1);
    }

    private showSkill(): void {
        const race = FamilyRaceMgr.Ins;
        MainCommon.SetFamilyRaceSkillIcon(this.curSkin?.buff_1, race.getCurrentShowSkill());
        ui.SetStr(this.curSkin?.cs_2, TEXT.raceSkillLevel, race.getCurrentSkillLev(), race.getMaxSkillLev());
    }

    private updateMode(): void {
        const skin = this.curSkin;
        for (let fort = 1, button; (button = partN(skin, 'judian', fort)); fort++)
            showFort(button, FamilyRaceMgr.Ins.getFortInfo(this.isSelfFort, fort));
        ui.showInLayout(skin?.jgyl, !this.isSelfFort);
        ui.SetBtnText(skin?.zd, ui.text(this.isSelfFort ? TEXT.showRivalRaceForts : TEXT.showOwnRaceForts));
        ui.SetStr(skin?.side, this.isSelfFort ? TEXT.ownRaceForts : TEXT.rivalRaceForts);
        ui.ShowCtrl(skin?.gx_1, !this.isSelfFort);
        ui.ShowCtrl(skin?.gx_2, this.isSelfFort);
    }

    private showTime(): void {
        const skin = this.curSkin,
            race = FamilyRaceMgr.Ins,
            left = race.getLeftTime(),
            isShown = race.isShowFightTime(),
            isSearching = race.hasRight() && race.canReqRivalID() && !race.hasRival,
            hadForts = this.hasForts;
        this.hasForts = race.canReqFortList();
        if (this.hasForts && !hadForts) race.checkFortList();
        ui.SetText(skin?.time, left > 0 ? ui.text(TEXT.raceEndsIn, goTimerSAuto(left)) : ui.text(TEXT.guildRaceOver));
        ui.ShowCtrl(skin?.kq, isShown);
        ui.ShowCtrl(skin?.gb, !isShown);
        ui.ShowCtrl(skin?.title1, !isSearching);
        ui.ShowCtrl(skin?.title3, isSearching);
    }

    private showRank(): void {
        const ranking = RankDataMgr.Ins.getRankByType(RANK_TYPE.guildRace);
        if (!ranking) return;
        const entries = ranking.GetAllRankData();
        for (let n = 1, label; (label = partN(this.curSkin, 'name', n)); n++)
            ui.SetText(label, entries[n - 1]?.val ? entries[n - 1]!.name : ui.text(TEXT.guildContestPlaceVacant));
    }

    private showResult(): void {
        const { isVictory } = FamilyRaceMgr.Ins,
            isOver = FamilyRaceMgr.Ins.canShowAwardResult();
        for (const part of [this.curSkin?.win, this.curSkin?.zy]) ui.ShowCtrl(part, isOver);
        ui.showInLayout(this.curSkin?.box_g, isOver);
        ui.SetImg(this.curSkin?.win, isVictory ? 'wld_wd004896_1_png' : 'wld_wd004896_2_png');
        ui.SetImg(this.curSkin?.zy, isVictory ? 'wld_wd004896_2_png' : 'wld_wd004896_1_png');
    }
}

function showFort(button: RaceFortSkin, fort: FamilyFortInfo | undefined): void {
    ui.showInLayout(button, !!fort);
    if (!fort) return;
    const { fortID, isRuin, isSelfFort } = fort;
    ui.SetImg(button.fort, `fort_${Math.ceil(fortID / FORTS_PER_PICTURE)}_png`);
    ui.SetImg(button.plate, isSelfFort ? 'fort_own_png' : 'fort_foe_png');
    setFortStar(button, fort.nStarNum, 'g_');
    ui.ShowCtrl(button.ruin, isRuin && !isSelfFort);
    // A running effect goes on.
    if (isRuin !== !!button.mh.numChildren) {
        UIEffect.DelSeqAni(button.mh);
        if (isRuin) UIEffect.AddEffectFront(button.mh, RUIN);
    }
    ui.SetText(button.mc, fortID);
    ui.SetText(button.k_2, fort.getUserName());
    ui.SetText(button.k_1, MainCommon.MoneyFormate(fort.getBattlePower()));
}
