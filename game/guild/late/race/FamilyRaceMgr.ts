import { setTimeout } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import {
    ACT_TYPE,
    BattleMgr,
    EVT_CROSS_USER_DETAILS,
    EVT_GUILD_INFO,
    EVT_GUILD_LEFT,
    EVT_RACE_ATTACK_DETAIL,
    EVT_RACE_AWARDS,
    EVT_RACE_FORTS,
    EVT_RACE_OWN_GUILD,
    EVT_RACE_PLAYER,
    EVT_RACE_RECORDS,
    EVT_RACE_RIVAL_GUILD,
    EVT_RACE_SKILL,
    EVT_RACE_WEB_FORTS,
    EVT_RELOGIN,
    EVT_SERVER_DAY,
    EVT_USER_CARD,
    FAMILY_RACE_CFG,
    getCurHHMM,
    MainCommon,
    RANK_TYPE,
    s_activity_instance,
    SerTimeMgr,
    ui,
    VQGuildMgr,
    VQTimerMgr,
    WND,
} from '#game';
import {
    FAMILY_RACE_ROBOT_INFO,
    FAMILY_RACE_SERVER_WAR_ROBOT,
    FamilyBriefInfo,
    FamilyFortInfoList,
    FamilyRaceAwardBox,
    FortRecordInfo,
    GUILD_CHECK_MS,
    KFBattleReqMgr,
    MsgVXBranch,
    RankDataMgr,
    type AttackRecord,
    type AttackTeams,
    type FamilyFortInfo,
    type FortRecord,
    type RaceBox,
    type WebAttack,
    type WebFort,
} from '#late';
import { TEXT } from '#texts';

/** HHMM: from three hours before the race on its forts are known. */
const FORTS_BEFORE = -300;
const ALL_FORTS = 0;
const { condition } = FAMILY_RACE_CFG;

/**
 * The race against a guild of another server: each of the members defends a fort with three teams, and attacks two forts of the
 * rival. Attacks on the rival are kept by this server, those on the player's guild by the web service.
 */
export class FamilyRaceMgr {
    static get Ins(): FamilyRaceMgr {
        return Ins(FamilyRaceMgr);
    }

    static atLogin(): void {
        FamilyRaceMgr.Ins.ask();
        VQTimerMgr.Ins.Register(FamilyRaceMgr.Ins.onCheckTimer, FamilyRaceMgr.Ins, GUILD_CHECK_MS);
    }

    private readonly rivalFortList = new FamilyFortInfoList(false);
    private readonly selfFortList = new FamilyFortInfoList(true);
    /** Attacks by side and fort; those on all forts of a side stand under 0. */
    private readonly attacks = new Map<string, FortRecordInfo[]>();
    private selfFamilyInfo = new FamilyBriefInfo();
    rivalFamilyInfo = new FamilyBriefInfo();
    private boxes: FamilyRaceAwardBox[] = [];
    private skillID = 0;
    private rivalFamilyID = 0;
    private winner = 0;
    /** The guild whose race was asked for. */
    private askedFor = 0;
    usedFightTimes = 0;
    /** The player's box is being opened on the screen. */
    isReqAward = false;
    /** The player looks at the race, and hasn't read yet that forts are missing: they are asked for every 10 s. */
    tellsMissingForts = false;
    /** The attack that is fought or watched. */
    readonly currentBattleInfo = { fortID: 0, starNum: 0, recordID: 0 };

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.clear, this);
        Observer.addEventListener(EVT_SERVER_DAY, this.renew, this);
        Observer.addEventListener(EVT_GUILD_LEFT, this.clear, this);
        Observer.addEventListener(EVT_GUILD_INFO, this.ask, this);
        for (const event of [EVT_USER_CARD, EVT_CROSS_USER_DETAILS])
            Observer.addEventListener(event, () => Observer.dispatchEvent(EVT_RACE_PLAYER), this);
    }

    private clear(): void {
        this.rivalFortList.reset();
        this.selfFortList.reset();
        this.attacks.clear();
        this.selfFamilyInfo = new FamilyBriefInfo();
        this.rivalFamilyInfo = new FamilyBriefInfo();
        this.boxes = [];
        this.skillID = this.rivalFamilyID = this.winner = this.usedFightTimes = this.askedFor = 0;
        this.isReqAward = false;
        for (const event of [EVT_RACE_FORTS, EVT_RACE_AWARDS, EVT_RACE_RECORDS]) Observer.dispatchEvent(event);
    }

    /** A new day brings another rival. */
    private renew(): void {
        const { selfFamilyInfo } = this;
        this.clear();
        this.selfFamilyInfo = selfFamilyInfo;
        RankDataMgr.Ins.DeleteRankItem(RANK_TYPE.guildRace);
        this.ask();
    }

    /** Asks for what no window asks for, once for each guild and day. */
    private ask(): void {
        const own = VQGuildMgr.Ins.GetMyGuildId();
        if (own === this.askedFor || !this.canEnterMain()) return;
        if (this.askedFor) this.clear();
        this.askedFor = own;
        this.askForRace();
    }

    /** Asks for what the game server knows of the race. */
    askForRace(): void {
        if (!this.isRaceDay()) return;
        MsgVXBranch.AskMsbGuildPkMatchId().send();
        MsgVXBranch.AskMsbGuildPkSkill().send();
        if (this.canReqFortList()) MsgVXBranch.AskQueryMsbGuildPkNodeInfo(false).send();
    }

    /** Others fight, and the race ends, whether the player looks or not. */
    private onCheckTimer(): void {
        const [now, race] = [getCurHHMM(), s_activity_instance.Ins.Query(ACT_TYPE.guildRace)];
        if (!race || this.winner || !this.canEnterMain()) return;
        // A guild without a rival at the race's end gets none.
        if (now >= race.begin_time + FORTS_BEFORE && (this.hasRival || now < race.end_time)) this.askForRace();
    }

    // Times and rights

    canEnterMain(showTip = false): boolean {
        const { is_open, open_guild_lev, open_lev, open_day } = condition;
        if (!is_open || !VQGuildMgr.Ins.checkGuildAvailable(showTip)) return false;
        if (VQGuildMgr.Ins.GetMyGuildInfo()!.lev < open_guild_lev) return showTip && ui.refuse(TEXT.contestNeedsGuildLevel, open_guild_lev);
        return MainCommon.CheckOpen(open_lev, open_day, showTip);
    }

    private isRaceDay(): boolean {
        const row = s_activity_instance.Ins.Query(ACT_TYPE.guildRace);
        return !!row && MainCommon.CheckWeekOpen(row.open_date);
    }

    /** @param offset added to the beginning as HHMM */
    private hasBegun(showTip: boolean, offset = 0): boolean {
        if (!this.isRaceDay() || !s_activity_instance.Ins.hasBeganInDay(ACT_TYPE.guildRace, offset))
            return showTip && ui.refuse(TEXT.notInGuildRaceTime);
        return this.hasRival || (showTip && ui.refuse(TEXT.raceRivalNotFound));
    }
    isShowFightTime(showTip = false): boolean {
        return this.hasBegun(showTip);
    }
    canReqFortList(showTip = false): boolean {
        return this.hasBegun(showTip, FORTS_BEFORE);
    }
    isInFightTime(showTip = false): boolean {
        return (
            this.hasBegun(showTip) &&
            (s_activity_instance.Ins.isInTime(ACT_TYPE.guildRace) || (showTip && ui.refuse(TEXT.notInGuildRaceTime)))
        );
    }
    /** A rival can be found today. */
    canReqRivalID(showTip = false): boolean {
        return this.canEnterMain(showTip) && (this.isRaceDay() || (showTip && ui.refuse(TEXT.notInGuildRaceTime)));
    }
    /** The player takes part. */
    hasRight(showTip = false): boolean {
        return this.canEnterMain(showTip);
    }

    /** Seconds until the race ends; 0 outside it. */
    getLeftTime(): number {
        return this.isInFightTime() ? s_activity_instance.Ins.getLeftTimeInDay(ACT_TYPE.guildRace) : 0;
    }

    // The two guilds

    get hasRival(): boolean {
        return this.rivalFamilyID > 0;
    }
    isRobot(player: number): boolean {
        return player in FAMILY_RACE_SERVER_WAR_ROBOT;
    }
    isRobotFamily(guild: number): boolean {
        return guild === FAMILY_RACE_ROBOT_INFO.guildid;
    }
    getFamilyInfo(isRival: boolean): FamilyBriefInfo {
        return isRival ? this.rivalFamilyInfo : this.selfFamilyInfo;
    }
    /** Stars that a guild has taken. */
    getTotalStar(isRival: boolean): number {
        return this.getFortInfoList(isRival).infos.reduce((sum, it) => sum + it.nStarNum, 0);
    }
    get isVictory(): boolean {
        return !!this.winner && this.winner === VQGuildMgr.Ins.GetMyGuildId();
    }
    canShowAwardResult(): boolean {
        return this.winner > 0;
    }

    parseMsbGuildPkMatchIdRet(rival: number, winner: number): void {
        const isNew = rival !== this.rivalFamilyID,
            isOver = winner !== this.winner;
        this.rivalFamilyID = rival;
        this.winner = winner;
        if (isNew && rival) {
            this.reqRivalFamilyInfo();
            this.checkFortList();
        } else if (isOver) this.askWebForForts(true);
        if (isOver) this.askForBoxes();
        Observer.dispatchEvent(EVT_RACE_RIVAL_GUILD);
        Observer.dispatchEvent(EVT_RACE_AWARDS);
    }

    reqRivalFamilyInfo(): void {
        if (!this.isRobotFamily(this.rivalFamilyID))
            return this.askForGuild(this.rivalFamilyID, this.rivalFamilyInfo, EVT_RACE_RIVAL_GUILD);
        Object.assign(this.rivalFamilyInfo, FAMILY_RACE_ROBOT_INFO);
        Observer.dispatchEvent(EVT_RACE_RIVAL_GUILD);
    }
    reqSelfFamilyInfo(): void {
        this.askForGuild(VQGuildMgr.Ins.GetMyGuildId(), this.selfFamilyInfo, EVT_RACE_OWN_GUILD);
    }
    private askForGuild(id: number, guild: FamilyBriefInfo, event: typeof EVT_RACE_RIVAL_GUILD | typeof EVT_RACE_OWN_GUILD): void {
        KFBattleReqMgr.Ins.whenReady(() =>
            KFBattleReqMgr.Ins.reqGuildPKBaseInfo<{ info: [number, string, number, number] }>(id, reply => {
                if (!reply) return;
                if (reply.code !== 1) return void ui.refuse(TEXT.raceGuildDataMissing);
                if (reply.info) [guild.guildid, guild.guildname, guild.gs, guild.battlePower] = reply.info;
                Observer.dispatchEvent(event);
            }),
        );
    }

    // Forts

    getFortInfoList(isSelfFort: boolean): FamilyFortInfoList {
        return isSelfFort ? this.selfFortList : this.rivalFortList;
    }
    getFortInfo(isSelfFort: boolean, fort: number): FamilyFortInfo | undefined {
        return this.getFortInfoList(isSelfFort).getInfo(fort);
    }

    /** Both sides have as many forts. The stars of the player's own are counted on the other server. */
    checkFortList(): void {
        if (!this.canReqFortList()) return;
        const [own, rival] = [this.selfFortList, this.rivalFortList],
            [owned, rivals] = [own.infos.length, rival.infos.length];
        if (!rivals || rivals < owned) MsgVXBranch.AskQueryMsbGuildPkNodeInfo(false).send();
        if (!owned || owned < rivals) MsgVXBranch.AskQueryMsbGuildPkNodeInfo(true).send();
        else if (own.isExpired) this.askWebForForts(true);
    }

    parseMsbGuildPkNodeInfo(isSelfFort: boolean, forts: readonly FortRecord[]): void {
        const hasNew = this.getFortInfoList(isSelfFort).parse(forts);
        Observer.dispatchEvent(EVT_RACE_FORTS);
        // Forts come every 10 s, also to a player who doesn't look at them.
        if (hasNew || UIMgr.Ins.IsWndOpn(WND.guildRace)) this.askWebForForts(isSelfFort);
    }

    /** Names, looks and powers of the defenders. */
    private askWebForForts(isSelfFort: boolean): void {
        const guild = isSelfFort ? VQGuildMgr.Ins.GetMyGuildId() : this.rivalFamilyID;
        if (this.isRobotFamily(guild)) return;
        KFBattleReqMgr.Ins.reqGuildPKFortInfo<{ node: WebFort[]; star: number[] }>(guild, reply => {
            if (!reply) return;
            if (reply.code !== 1) {
                if (this.tellsMissingForts) ui.refuse(TEXT.raceFortDataMissing);
                this.tellsMissingForts = false;
                return;
            }
            this.getFortInfoList(isSelfFort).parseFromWeb(reply.node, reply.star);
            Observer.dispatchEvent(EVT_RACE_FORTS);
            Observer.dispatchEvent(EVT_RACE_WEB_FORTS);
        });
    }

    // Attacks

    private key(isSelfFort: boolean, fort: number): string {
        return `${isSelfFort} ${fort}`;
    }
    /** Undefined until they have come. @param fort 0 for all of the side */
    getFortRecordInfos(isSelfFort: boolean, fort = ALL_FORTS): readonly FortRecordInfo[] | undefined {
        return this.attacks.get(this.key(isSelfFort, fort));
    }
    getRecordInfo(isSelfFort: boolean, fort: number, record: number): FortRecordInfo | undefined {
        return this.getFortRecordInfos(isSelfFort, fort)?.find(it => it.nRecordId === record);
    }

    /** Asks for the attacks on a fort. @param fort 0 for all of the side */
    checkBattleRecordLog(isSelfFort: boolean, fort: number): void {
        if (!isSelfFort) return void MsgVXBranch.AskQueryMsbGuildPkNodeRecordList(fort).send();
        KFBattleReqMgr.Ins.reqGuildPKRecord<{ record: WebAttack[] }>(VQGuildMgr.Ins.GetMyGuildId(), fort, reply => {
            if (!reply) return;
            if (reply.code !== 1) return void ui.refuse(TEXT.raceRecordsMissing);
            this.setAttacks(
                true,
                fort,
                (reply.record ?? []).map(it => FortRecordInfo.ofWeb(it, true)),
            );
        });
    }
    parseMsbGuildPkNodeRecordList(fort: number, attacks: readonly AttackRecord[]): void {
        const sorted = [...attacks].sort((a, b) => a.recordIndex - b.recordIndex);
        // The teams that have come for an attack stay.
        const withTeams = (it: FortRecordInfo) => Object.assign(it, { teams: this.getRecordInfo(false, fort, it.nRecordId)?.teams ?? [] });
        this.setAttacks(
            false,
            fort,
            sorted.map(it => withTeams(FortRecordInfo.of(it, false))),
        );
    }
    private setAttacks(isSelfFort: boolean, fort: number, attacks: FortRecordInfo[]): void {
        this.attacks.set(this.key(isSelfFort, fort), attacks);
        Observer.dispatchEvent(EVT_RACE_RECORDS);
    }

    /** Asks for the attacker's teams unless they are known. */
    checkFortDetail(isSelfFort: boolean, fort: number, record: number): void {
        const attack = this.getRecordInfo(isSelfFort, fort, record);
        if (attack && !isSelfFort && !attack.teams.length) MsgVXBranch.AskMsgvxbranchQueryPkNodeRecordDetailReq(fort, record).send();
    }
    parsePkNodeRecordDetailRet(detail: AttackTeams): void {
        const attack = this.getRecordInfo(false, detail.fortID, detail.recordID);
        if (attack) attack.teams = detail.teams;
        Observer.dispatchEvent(EVT_RACE_ATTACK_DETAIL);
    }

    // Fights

    get leftFightTimes(): number {
        return Math.max(0, FAMILY_RACE_CFG.player_max_times - this.usedFightTimes);
    }

    /** @param stars 0 for an attack on a ruin */
    canFight(fort: number, stars: number, showTip = false): boolean {
        const target = this.getFortInfo(false, fort);
        if (!this.isInFightTime(showTip)) return false;
        if (BattleMgr.Ins.CheckInUnNorBattle()) return showTip && ui.refuse(TEXT.battleRunning);
        if (!target) return showTip && ui.refuse(TEXT.raceFortNotFound);
        if (target.leftStarNum < stars) return showTip && ui.refuse(TEXT.raceFortStarsShort);
        if (!stars && target.getLeftRuinTimes() <= 0) return showTip && ui.refuse(TEXT.raceRuinSpent);
        return this.leftFightTimes > 0 || (showTip && ui.refuse(TEXT.raceAttacksOfDayUsed));
    }

    /** Returns whether the fight was asked for. */
    reqFight(fort: number, stars: number): boolean {
        const request = MsgVXBranch.AskProcessMsbGuildPkNodeReq(fort, stars);
        if (!this.canFight(fort, stars, true) || !BattleMgr.Ins.ReqTeamBattleSpecial(ACT_TYPE.guildRace, request)) return false;
        this.currentBattleInfo.fortID = fort;
        this.currentBattleInfo.starNum = stars;
        this.currentBattleInfo.recordID = 0;
        return true;
    }
    /** The battle follows, unless it was refused. */
    parseProcessMsbGuildPkNodeRet(code: number): void {
        this.askForRace();
        if (!code) return;
        BattleMgr.Ins.OnReqBattleFailed();
        ui.refuse(TEXT.raceFortChanged);
    }
    parseUpdateUserMsbGuildPkInfo(fights: number): void {
        this.usedFightTimes = fights;
        Observer.dispatchEvent(EVT_RACE_FORTS);
    }

    reqReplay(fort: number, record: number): void {
        if (BattleMgr.Ins.CheckInUnNorBattle()) return void ui.refuse(TEXT.battleRunning);
        if (!this.getRecordInfo(false, fort, record) || !this.getFortInfo(false, fort)) return void ui.refuse(TEXT.raceReplayNotFound);
        this.currentBattleInfo.fortID = fort;
        this.currentBattleInfo.recordID = record;
        this.checkFortDetail(false, fort, record);
        BattleMgr.Ins.SetReqState(true, false);
        BattleMgr.Ins.OnBattleReady(ACT_TYPE.guildRace);
        BattleMgr.Ins.isReplay = true;
        MsgVXBranch.AskReplayMsbGuildPkReq(fort, record).send();
    }

    // Boxes

    askForBoxes(): void {
        MsgVXBranch.AskMsbGuildPkBox().send();
    }
    /** Shows the player's box open when its effect has been seen. */
    endOpening(ms: number): void {
        setTimeout(
            () => {
                if (!this.isReqAward) return;
                this.isReqAward = false;
                Observer.dispatchEvent(EVT_RACE_AWARDS);
            },
            this,
            ms,
        );
    }
    getAwardBoxes(): readonly FamilyRaceAwardBox[] {
        return this.boxes;
    }
    /** Seconds in which a box can be taken. */
    getLeftTime4AwardBox(): number {
        return Math.max(0, ...this.boxes.map(it => it.nTime)) - SerTimeMgr.Ins.NowRelSec;
    }
    canGetAnyAwardBox(showTip = false): boolean {
        if (this.boxes.some(it => MainCommon.IsMe(it.UID))) return showTip && ui.refuse(TEXT.contestBoxAlreadyTaken);
        // Only a player who has attacked gets a box.
        return (
            (this.usedFightTimes > 0 && this.boxes.some(it => !it.isGot) && this.getLeftTime4AwardBox() > 0) ||
            (showTip && ui.refuse(TEXT.noContestBoxToOpen))
        );
    }
    reqGetAwardBox(place: number): void {
        if (this.canGetAnyAwardBox(true)) MsgVXBranch.AskEMsbGuildPkBoxReq(place).send();
    }
    parseMsbGuildPkBoxList(boxes: readonly RaceBox[]): void {
        this.boxes = boxes.map(it => new FamilyRaceAwardBox(it));
        Observer.dispatchEvent(EVT_RACE_AWARDS);
    }
    parseReceiveMsbGuildPkBoxRet(code: number): void {
        this.isReqAward = !code;
        if (code) ui.refuse(this.canGetAnyAwardBox() ? TEXT.boxOpenedByOther : TEXT.noContestBoxToOpen);
        this.askForBoxes();
    }

    // The race's skill

    parsePkSkill(skill: number): void {
        this.skillID = skill;
        Observer.dispatchEvent(EVT_RACE_SKILL);
    }
    getCurrentShowSkill(): number {
        return this.skillID || FAMILY_RACE_CFG.init_skill;
    }
    getCurrentSkillLev(): number {
        const level = this.getCurrentShowSkill() - FAMILY_RACE_CFG.init_skill;
        return Math.max(0, Math.min(level, this.getMaxSkillLev()));
    }
    getMaxSkillLev(): number {
        return FAMILY_RACE_CFG.skill_buff[0].values.length - 1;
    }
}
