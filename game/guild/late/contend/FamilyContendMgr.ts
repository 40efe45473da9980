import { Ins, Observer } from '#core';
import {
    ACT_TYPE,
    ATTR,
    EVT_GUILD_INFO,
    EVT_GUILD_LEFT,
    EVT_GUILD_MEMBERS,
    EVT_RELOGIN,
    EVT_SERVER_DAY,
    FAMILY_CONTEND_CFG,
    MainCommon,
    ownAttr,
    RANK_TYPE,
    s_map,
    ui,
    VQActivityMapMgr,
    VQAttrObserver,
    VQGuildMgr,
} from '#game';
import {
    GuildBattleInfo,
    MsgVX3,
    RankDataMgr,
    s_guild_contend,
    type GuildBattleFortInfo,
    type GuildBattleGroup,
    type GuildBattleLog,
    type GuildPkBoxInfo,
    type OtherPosInfo,
} from '#late';
import { TEXT } from '#texts';

/** The guild that stands in where there is no rival. */
const STAND_IN = 1;

/**
 * The contend of two guilds: by day each member climbs a ladder of monsters, which opens forts to him; in the evening he takes
 * and defends one of them.
 */
export class FamilyContendMgr {
    static get Ins(): FamilyContendMgr {
        return Ins(FamilyContendMgr);
    }

    static atLogin(): void {
        FamilyContendMgr.Ins.askForState();
    }

    private pair: GuildBattleGroup | null = null;
    /** By fort. */
    private readonly forts = new Map<number, GuildBattleFortInfo>();
    private ownFort: GuildBattleFortInfo | null = null;
    private log: GuildBattleLog[] = [];
    /** What the server has told since the last clear. */
    private readonly known = new Set<'forts' | 'log' | 'boxes'>();
    /** The next log answers a question, and replaces what is known. */
    private isLogAsked = false;
    /** By place. */
    private readonly boxes = new Map<number, GuildPkBoxInfo>();
    /** By player. */
    private readonly formations = new Map<number, OtherPosInfo>();
    private score = 0;
    private gained = 0;
    /** Scores add up while a group of gains is open. */
    private isAddingUp = false;
    private canJoin = true;
    private isAsked = false;

    constructor() {
        for (const event of [EVT_RELOGIN, EVT_GUILD_LEFT]) Observer.addEventListener(event, this.clearCache, this);
        Observer.addEventListener(EVT_SERVER_DAY, this.onDayPass, this);
        Observer.addEventListener(EVT_GUILD_INFO, this.askForState, this);
        Observer.addEventListener(EVT_GUILD_MEMBERS, this.onBoxRight, this);
        VQAttrObserver.addEventListener(ATTR.contendBoxRight, this.onBoxRight, this);
    }

    /** What the red dots need, once for each guild and day. */
    private askForState(): void {
        if (this.isAsked || !this.canEnterMain()) return;
        this.isAsked = true;
        this.queryGuildBattleInfo();
        this.queryGuildBattleFort();
        this.queryGuildPkBox();
    }

    /** The contend is over, and a box waits for the player. */
    private onBoxRight(): void {
        if (!this.hasBoxRight || this.boxes.size || !this.canEnterMain()) return;
        this.queryGuildBattleInfo();
        this.queryGuildPkBox();
    }

    clearCache(): void {
        this.pair = this.ownFort = null;
        this.forts.clear();
        this.boxes.clear();
        this.known.clear();
        this.log = [];
        this.score = this.gained = 0;
        this.isAddingUp = this.isAsked = false;
        this.canJoin = true;
    }

    private onDayPass(): void {
        RankDataMgr.Ins.DeleteRankItem(RANK_TYPE.guildContend);
        this.clearCache();
        this.askForState();
    }

    // Requests

    queryGuildBattleInfo(): void {
        MsgVX3.QueryGuildBattleInfo().send();
    }
    queryGuildBattleFort(): void {
        MsgVX3.QueryGuildBattleFort().send();
    }
    queryGuildBattleLogList(): void {
        MsgVX3.QueryGuildBattleLogList().send();
        this.isLogAsked = true;
    }
    queryGuildPkBox(): void {
        MsgVX3.QueryGuildPkBox().send();
    }
    /** Takes a box. Somebody else may have been faster. */
    receiveGuildPkBoxReq(place: number): void {
        if (MsgVX3.ReceiveGuildPkBoxReq(place).send()) this.queryGuildPkBox();
    }
    queryOtherExtraFormationReq(player: number): void {
        MsgVX3.QueryOtherExtraFormationReq(player).send();
    }

    // What the server tells

    parseGuildBattleGroup(pair: GuildBattleGroup): void {
        const id = VQGuildMgr.Ins.GetMyGuildId(),
            own = pair.guilds.find(it => it.idGuild === id),
            rival = pair.guilds.find(it => it.idGuild !== id);
        // A pair without the player's guild doesn't count.
        pair.guilds = own ? [own, rival?.idGuild ? rival : this.getDefaultGuild()] : [];
        this.pair = pair;
    }

    getDefaultGuild(): GuildBattleInfo {
        return GuildBattleInfo.of({
            idGuild: STAND_IN,
            szGuildName: ui.text(TEXT.contendMonsterGuild),
            nBattlePower: parseInt(ui.text(TEXT.contendMonsterGuildPower)),
        });
    }

    parseGuildBattleFort(forts: GuildBattleFortInfo[]): void {
        this.known.add('forts');
        for (const fort of forts) this.updGuildBattleFort(fort);
    }
    updGuildBattleFort(fort: GuildBattleFortInfo): void {
        this.forts.set(fort.nFortId, fort);
        // The player's new fort may be told of before the one that he has given up for it.
        if (!this.ownFort || this.ownFort.nFortId === fort.nFortId)
            this.ownFort = this.getFortInfo().find(({ user }) => MainCommon.IsMe(user.idUser)) ?? null;
    }

    parseGuildBattleLogList(fights: GuildBattleLog[]): void {
        // A fight that ends between question and answer comes by both, and two questions bring two answers. The later list has the order.
        const comesAgain = (it: GuildBattleLog) =>
            fights.some(one => one.nTime === it.nTime && one.nFort === it.nFort && one.atker.idUser === it.atker.idUser);
        if (this.isLogAsked) this.known.add('log');
        this.log = this.isLogAsked ? fights : [...this.log.filter(it => !comesAgain(it)), ...fights];
        this.isLogAsked = false;
    }

    parseGuildPkBoxList(boxes: GuildPkBoxInfo[]): void {
        this.known.add('boxes');
        for (const box of boxes) this.boxes.set(box.nPos, box);
    }

    setOtherExtraFormationInfo(info: OtherPosInfo): void {
        this.formations.set(info.idTarget, info);
    }

    /** The player has taken part in this contend for another guild. */
    updGuildBattleJoin(): void {
        this.canJoin = false;
    }

    // The player's score

    updGuildBattleScore(total: number): void {
        if (total === this.score) return;
        this.gained = (this.isAddingUp ? this.gained : 0) + total - this.score;
        this.score = total;
    }
    setAwardBeg(on: boolean): void {
        this.isAddingUp = on;
        this.gained = 0;
    }
    setAwardEnd(on: boolean): void {
        this.isAddingUp = on;
    }
    /** What the last fight, or the last group of gains, has brought. */
    getIncScore(): number {
        return this.gained;
    }

    /** Whether a list has come, which may be empty. */
    knows(list: 'forts' | 'log' | 'boxes'): boolean {
        return this.known.has(list);
    }

    // The guilds and their forts

    /** The player's guild comes first. */
    getGuildGroup(): GuildBattleGroup | null {
        return this.pair;
    }
    get hasRival(): boolean {
        return !!this.pair?.guilds.at(-1)?.idGuild;
    }
    get isVictory(): boolean {
        return !!this.pair && this.pair.idWiner === VQGuildMgr.Ins.GetMyGuildId();
    }
    getFortInfo(): GuildBattleFortInfo[] {
        return [...this.forts.values()].sort((a, b) => a.nFortId - b.nFortId);
    }
    getFortInfoById(fort: number): GuildBattleFortInfo | undefined {
        return this.forts.get(fort);
    }
    /** How many forts a guild holds. */
    getGuildFortInfo(guild: number): number {
        return this.getFortInfo().filter(({ user }) => user.idUser && user.idGuild === guild).length;
    }
    getFortBySelf(): GuildBattleFortInfo | null {
        return this.ownFort;
    }
    getTargetPos(player: number): OtherPosInfo | undefined {
        return this.formations.get(player);
    }
    /** @param type 0 for the attacks of the player's guild, else those on it */
    getBattleInfo(type: number): GuildBattleLog[] {
        const own = VQGuildMgr.Ins.GetMyGuildId();
        return this.log.filter(({ atker }) => atker.idUser && (atker.idGuild === own) === !type);
    }

    // The ladder

    private get ladder() {
        return VQActivityMapMgr.Ins.GetActivityItem(ACT_TYPE.contendLadder);
    }
    /** The stage to fight next. */
    getCurMapId(): number {
        const won = this.ladder?.nPhase;
        return won ? won + 1 : s_map.Ins.GetCopyMapIdFirst(ACT_TYPE.contendLadder);
    }
    /** The player has climbed far enough to fight for a fort. */
    get hasOpenFort(): boolean {
        return s_guild_contend.Ins.all.some(it => this.getCurMapId() > it.frontId);
    }
    /** The whole ladder was climbed once. */
    hasPhaseMax(): boolean {
        const last = s_map.Ins.QueryEnd(ACT_TYPE.contendLadder)?.id;
        return !!last && last === this.ladder?.i64PhaseMax;
    }
    /** The whole ladder was climbed today. */
    hasMax(): boolean {
        return !!this.ladder?.IsPhaseMax;
    }

    // Rights

    canEnterMain(showTip = false): boolean {
        const { is_open, open_guild_lev, open_lev, open_day } = FAMILY_CONTEND_CFG;
        if (!is_open || !VQGuildMgr.Ins.checkGuildAvailable(showTip)) return false;
        if (VQGuildMgr.Ins.GetMyGuildInfo()!.lev < open_guild_lev) return showTip && ui.refuse(TEXT.contestNeedsGuildLevel, open_guild_lev);
        return MainCommon.CheckOpen(open_lev, open_day, showTip) && (this.canJoin || (showTip && ui.refuse(TEXT.contendedForOtherGuild)));
    }

    private get hasBoxRight(): boolean {
        return !!(ownAttr(ATTR.contendBoxRight) || VQGuildMgr.Ins.GetMyGuildMember(ownAttr(ATTR.id))?.u8PkBoxState);
    }

    canGetAnyAwardBox(showTip = false): boolean {
        const { hasBoxRight } = this,
            hasTaken = this.getAwardBoxes().some(it => MainCommon.IsMe(it.idUser));
        if (showTip && (hasTaken || !hasBoxRight)) ui.refuse(hasTaken ? TEXT.contestBoxAlreadyTaken : TEXT.noContestBoxToOpen);
        return !hasTaken && hasBoxRight;
    }

    getAwardBoxes(): GuildPkBoxInfo[] {
        return [...this.boxes.values()];
    }
}
