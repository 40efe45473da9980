import { Ins, Observer, UIMgr } from '#core';
import { escapeMarkup } from '#engine';
import {
    ATTR,
    BaseItemRenderer,
    DEPTH,
    EVT_PK_FORMATION,
    EVT_RACE_ATTACK_DETAIL,
    EVT_RACE_FORTS,
    EVT_RACE_PLAYER,
    EVT_RACE_RECORDS,
    EVT_RACE_SKILL,
    FAMILY_RACE_CFG,
    FLAG,
    Flag,
    MainCommon,
    ownAttr,
    partN,
    s_gift,
    TROOP,
    ui,
    WND,
    WndBase,
} from '#game';
import {
    countOf,
    FamilyRaceMgr,
    GUILD_CHECK_MS,
    KFBattleMgr,
    RACE_DOT,
    s_msb_guild_pk,
    setFortStar,
    setGloryFormationRound,
    showLeftFights,
    showRaceSkill,
    type FamilyFortInfo,
    type FortRecordInfo,
} from '#late';
import type {
    RaceAttackRowSkin,
    RaceFortDetailSkin,
    RaceFortRowSkin,
    RaceFortsSkin,
    RaceListSkin,
    RaceLogRowSkin,
    RaceRoundsSkin,
    RaceSkillTipSkin,
} from '#types';
import { TEXT } from '#texts';

const race = () => FamilyRaceMgr.Ins;
const power = (value: number) => MainCommon.MoneyFormate(value);

/** A list whose rows name players: it is redrawn when one becomes known. */
abstract class RaceListWnd<S extends { list: RaceListSkin['list']; none?: RaceListSkin['none'] }> extends WndBase<S> {
    protected isSelfFort = false;
    protected abstract readonly rowClass: new () => BaseItemRenderer<any, any>;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], this.rowClass);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_RACE_PLAYER, () => ui.RefreshVisibleListData(this.curSkin?.list));
    }

    /** @param rows undefined until the server has answered */
    protected showRows<T>(rows?: readonly T[]): void {
        ui.SetListData(this.curSkin?.list, [...(rows ?? [])]);
        ui.ShowCtrl(this.curSkin?.none, rows?.length === 0);
    }
}

// The forts of a side

export class WndFamilyRaceFortList extends RaceListWnd<RaceFortsSkin> {
    static get Ins(): WndFamilyRaceFortList {
        return Ins(WndFamilyRaceFortList);
    }
    static wnd = { id: WND.guildRaceForts, skin: 'RaceFortsSkin', zVal: DEPTH.guildWarPopUp, need_black: true };

    protected override readonly rowClass = FamilyRaceFortTbl;

    openFor(isSelfFort: boolean): void {
        this.isSelfFort = isSelfFort;
        UIMgr.Ins.OpenWindow(WND.guildRaceForts);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_RACE_FORTS, this.OnUpdateUI);
        this.listenFlag(FLAG.familyRace, () => ui.RefreshVisibleListData(this.curSkin?.list));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.showRows(race().getFortInfoList(this.isSelfFort).getSortList());
        showLeftFights(this.curSkin?.rank);
    }
}

class FamilyRaceFortTbl extends BaseItemRenderer<RaceFortRowSkin, FamilyFortInfo> {
    static skin = 'RaceFortRowSkin';

    override OnCreateTbl(): void {
        this.AddEvtObj(this.parts.battle1, () => ui.openFor(WND.guildRaceFort, false, this.data.fortID));
    }

    override OnDataChg(): void {
        const { parts, data } = this;
        ui.SetText(parts.mc, data.fortID);
        setFortStar(parts, data.nStarNum, 'g_');
        ui.SetStr(parts.role_name1, TEXT.raceFortDefender, data.getUserName());
        ui.SetText(parts.power0, power(data.getBattlePower()));
        ui.ShowCtrl(parts.battle1, !data.isSelfFort);
        ui.ShowCtrl(parts.role_flag1, !!Flag.Get(FLAG.familyRace, RACE_DOT.forts, data.fortID));
    }
}

// A fort of the rival

export class WndFamilyRaceFortDetail extends WndBase<RaceFortDetailSkin> {
    static get Ins(): WndFamilyRaceFortDetail {
        return Ins(WndFamilyRaceFortDetail);
    }
    static wnd = { id: WND.guildRaceFort, skin: 'RaceFortDetailSkin', zVal: DEPTH.guildWarDetail, need_black: true };

    private isSelfFort = false;
    private fortID = 0;

    openFor(isSelfFort: boolean, fort: number): void {
        if (!race().isInFightTime(true)) return;
        this.isSelfFort = isSelfFort;
        this.fortID = fort;
        UIMgr.Ins.OpenWindow(WND.guildRaceFort);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('look', () => ui.openFor(WND.guildRaceFortLog, this.isSelfFort, this.fortID));
        this.AddEvt('detail', () => ui.openFor(WND.guildRacePeek, this.fortID, 0, true));
        for (let stars = 1; stars <= FAMILY_RACE_CFG.max_fort_star; stars++)
            this.AddEvtObj(partN(this.curSkin, 'jd_fight', stars), () => this.goFight(stars));
        this.AddEvt('fx_fight', () => this.goFight(0));
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_RACE_PLAYER, EVT_RACE_FORTS, EVT_RACE_SKILL]) this.listen(Observer, event, this.OnUpdateUI);
    }

    /** The player confirms the attack where he sees the teams. @param stars 0 on a ruin */
    private goFight(stars: number): void {
        const { fortID } = this;
        if (!race().canFight(fortID, stars, true)) return;
        this.SimpleClose();
        ui.openFor(WND.guildRacePeek, fortID, stars);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            fort = race().getFortInfo(this.isSelfFort, this.fortID);
        if (!skin || !fort) return;
        const hasFights = race().leftFightTimes > 0,
            { isRuin, leftStarNum, fortID } = fort,
            points = (stars: number) => ui.text(TEXT.raceAttackPoints, s_msb_guild_pk.Ins.getScore(fortID, stars, true));
        setFortStar(skin, fort.nStarNum, 's_');
        ui.SetText(skin.place, fort.fortID);
        MainCommon.ShowGiftAuto(s_gift.Ins.QueryImm(FAMILY_RACE_CFG.star_gifts[leftStarNum]), skin, 'item');
        ui.SetText(skin.power1, power(ownAttr(ATTR.battlePower)));
        ui.SetText(skin.power2, power(fort.getBattlePower()));
        ui.SetText(skin.name2, fort.getUserName());
        ui.ShowCtrl(skin.fx_g, isRuin);
        ui.ShowCtrl(skin.jd_g, !isRuin);
        ui.SetText(skin.cs_2, countOf(fort.getLeftRuinTimes(), FAMILY_RACE_CFG.ruin_max_times));
        ui.SetText(skin.fx_zj, points(0));
        ui.ShowCtrl(skin.fight_flag3, hasFights && fort.getLeftRuinTimes() > 0);
        ui.toggleAbleShow(skin.fx_fight, hasFights && fort.getLeftRuinTimes() > 0);
        for (let stars = 1; stars <= FAMILY_RACE_CFG.max_fort_star; stars++) {
            const canFight = hasFights && leftStarNum >= stars;
            ui.SetText(partN(skin, 'jd_zj', stars), points(stars));
            ui.showInLayout(partN(skin, 'jd_offer', stars), canFight);
        }
        showLeftFights(skin.cs_1);
        showRaceSkill(skin.skill);
    }
}

export class WndFamilyRaceSkillTip extends WndBase<RaceSkillTipSkin> {
    static get Ins(): WndFamilyRaceSkillTip {
        return Ins(WndFamilyRaceSkillTip);
    }
    static wnd = { id: WND.guildRaceSkillTip, skin: 'RaceSkillTipSkin', zVal: DEPTH.guildWarPopUp, need_black: true };

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_RACE_SKILL, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetStr(this.curSkin?.skill_lev, TEXT.raceDefenderLevel, race().getCurrentSkillLev());
        showRaceSkill(this.curSkin?.skill);
    }
}

// Attacks

/** The defender in an attack; nobody before the forts have come. */
const defenderOf = (it: FortRecordInfo): FamilyFortInfo | undefined => race().getFortInfo(it.isSelfFort, it.fortID);

abstract class RaceAttacksWnd extends RaceListWnd<RaceListSkin> {
    private fortID = 0;

    /** @param fort 0 for all of the side */
    openFor(isSelfFort: boolean, fort = 0): void {
        this.isSelfFort = isSelfFort;
        this.fortID = fort;
        UIMgr.Ins.OpenWindow(this.wndId);
    }

    override OnInit(): void {
        super.OnInit();
        const ask = () => race().checkBattleRecordLog(this.isSelfFort, this.fortID);
        ask();
        this.every(GUILD_CHECK_MS, ask);
        this.listen(Observer, EVT_RACE_RECORDS, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.showRows(race().getFortRecordInfos(this.isSelfFort, this.fortID));
    }
}

/** All attacks on the forts of a side. */
export class WndFamilyRaceBattleLog extends RaceAttacksWnd {
    static get Ins(): WndFamilyRaceBattleLog {
        return Ins(WndFamilyRaceBattleLog);
    }
    static wnd = { id: WND.guildRaceLog, skin: 'RaceListSkin', zVal: DEPTH.guildWarPopUp, need_black: true };

    protected override readonly rowClass = FamilyRaceBattleLogTbl;
}

class FamilyRaceBattleLogTbl extends BaseItemRenderer<RaceLogRowSkin, FortRecordInfo> {
    static skin = 'RaceLogRowSkin';

    override OnDataChg(): void {
        const { parts, data } = this,
            { fortID, nStar, isVictory } = data,
            names = [data.getUserName(), defenderOf(data)?.getUserName() ?? ''].map(escapeMarkup);
        ui.SetTextFlow(parts.desc, ui.text(TEXT.raceFortAttacked, ...names));
        if (isVictory && !nStar) ui.SetStr(parts.k_1, TEXT.raceRuinTaken);
        else ui.SetStr(parts.k_1, TEXT.racePointsGained, s_msb_guild_pk.Ins.getScore(fortID, nStar, isVictory));
        ui.SetImg(parts.result, isVictory ? 'win_png' : 'lose_png');
    }
}

export class WndFamilyRaceFortDefendRecord extends RaceAttacksWnd {
    static get Ins(): WndFamilyRaceFortDefendRecord {
        return Ins(WndFamilyRaceFortDefendRecord);
    }
    static wnd = { id: WND.guildRaceFortLog, skin: 'RaceListSkin', zVal: DEPTH.guildWarDetail - 1, need_black: true };

    protected override readonly rowClass = FamilyRaceFortDefendRecordTbl;
}

class FamilyRaceFortDefendRecordTbl extends BaseItemRenderer<RaceAttackRowSkin, FortRecordInfo> {
    static skin = 'RaceAttackRowSkin';

    override OnCreateTbl(): void {
        this.AddEvtObj(this.parts.vcd, () => race().reqReplay(this.data.fortID, this.data.nRecordId));
        this.AddEvtObj(this.parts.detail, () => ui.openFor(WND.guildRaceAttackDetail, false, this.data.fortID, this.data.nRecordId));
    }

    override OnDataChg(): void {
        const { parts, data } = this,
            { isVictory, nStar, isSelfFort } = data,
            fort = defenderOf(data);
        ui.SetText(parts.G_1, race().getFamilyInfo(isSelfFort).getDesc());
        ui.SetText(parts.G_2, data.getUserName());
        MainCommon.showBattleResRoleAvatar(parts.else, isVictory, data.getLookFace(), data.getJobQuality(), data.UID);
        ui.SetText(parts.power1, power(data.getBattlePower()));
        ui.SetText(parts.G_4, race().getFamilyInfo(!isSelfFort).getDesc());
        ui.SetText(parts.G_3, fort?.getUserName() ?? '');
        MainCommon.showBattleResRoleAvatar(parts.else2, !isVictory, fort?.getLookFace() ?? 0, fort?.getJobQuality() ?? 0, fort?.UID ?? 0);
        ui.SetText(parts.power2, power(fort?.getBattlePower() ?? 0));
        ui.SetStr(parts.fight_type, nStar ? TEXT.raceStarsTaken : TEXT.raceRuinAttacked, nStar);
        ui.SetTextByFlag(parts.result, ui.text(isVictory ? TEXT.raceFightWon : TEXT.raceFightLost), isVictory);
        for (const button of [parts.vcd, parts.detail]) ui.ShowCtrl(button, !isSelfFort);
    }
}

/** An attack round by round. */
export class WndFamilyRaceFortDefendRecordDetail extends WndBase<RaceRoundsSkin> {
    static get Ins(): WndFamilyRaceFortDefendRecordDetail {
        return Ins(WndFamilyRaceFortDefendRecordDetail);
    }
    static wnd = { id: WND.guildRaceAttackDetail, skin: 'RaceRoundsSkin', zVal: DEPTH.guildRaceRounds, need_black: true };

    private isSelfFort = false;
    private fortID = 0;
    private recordID = 0;

    openFor(isSelfFort: boolean, fort: number, record: number): void {
        this.isSelfFort = isSelfFort;
        this.fortID = fort;
        this.recordID = record;
        UIMgr.Ins.OpenWindow(WND.guildRaceAttackDetail);
    }

    private get fort(): FamilyFortInfo | undefined {
        return race().getFortInfo(this.isSelfFort, this.fortID);
    }

    override OnInit(): void {
        super.OnInit();
        race().checkFortDetail(this.isSelfFort, this.fortID, this.recordID);
        if (this.fort && !this.fort.isRobot) KFBattleMgr.Ins.checkKFTrupFormation(this.fort.UID, TROOP.guildRace);
        for (const event of [EVT_PK_FORMATION, EVT_RACE_ATTACK_DETAIL, EVT_RACE_PLAYER]) this.listen(Observer, event, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, fort, isSelfFort } = this,
            attack = race().getRecordInfo(isSelfFort, this.fortID, this.recordID);
        if (!skin || !fort || !attack) return;
        ui.SetText(skin.G_1, race().getFamilyInfo(isSelfFort).getDesc());
        ui.SetText(skin.G_2, attack.getUserName());
        ui.SetText(skin.G_4, race().getFamilyInfo(!isSelfFort).getDesc());
        ui.SetText(skin.G_3, fort.getUserName());
        ui.SetStr(skin.bs, TEXT.raceRoundsWonAndLost, attack.winCount, attack.lossCount);
        for (let round = 0, panel; (panel = partN(skin, 'team', round + 1)); round++)
            setGloryFormationRound(panel, attack.getForm(round), fort.getForm(round), round, attack.getResult(round));
    }
}
