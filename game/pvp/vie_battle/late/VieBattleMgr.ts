import { Ins, Observer } from '#core';
import {
    ATTR,
    EVT_RELOGIN,
    EVT_VIE_SCORES,
    MainCommon,
    ownAttr,
    ownName,
    SerTimeMgr,
    SSJS_JF_CLOSE_TM,
    SSJS_JF_START_TM,
    SSJS_SY_TIME,
    ui,
    VQConstVal,
} from '#game';
import { s_vie_battle, VieBattlePosInfo, type s_vie_battle_item, type VieBattleBlood, type VieBattlePKLog } from '#late';
import { TEXT } from '#texts';

/** Everybody may hold this altar at once. */
export const COMMON_ALTAR = 255;
const ERROR_CLOSED = 150;

/** The altars for which players fight: who holds them, the fights, and what the own one has scored. */
export class VieBattleMgr {
    static get Ins(): VieBattleMgr {
        return Ins(VieBattleMgr);
    }

    /** The common altar. */
    readonly SpecialOne = COMMON_ALTAR;
    /** By altar. */
    private readonly posInfoDic = new Map<number, VieBattlePosInfo>();
    /** By altar and number of the fight. */
    private readonly pkLogDic = new Map<number, Map<number, VieBattlePKLog>>();
    private bloodInfo?: VieBattleBlood;
    /** As the server has last told them, without what the common altar has added since. */
    private scores = { person: 0, week: 0, guild: 0 };
    /** When the player took the common altar, in seconds of the server's clock; 0 while he doesn't hold it. */
    private last_common_timestamp = 0;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => {
            this.posInfoDic.clear();
            this.pkLogDic.clear();
            this.bloodInfo = undefined;
            this.scores = { person: 0, week: 0, guild: 0 };
            this.last_common_timestamp = 0;
        });
    }

    // What the server tells

    SetPosInfoDic(holder: VieBattlePosInfo): void {
        this.posInfoDic.set(holder.u8Pos, holder);
    }

    UpdPosHpById(altar: number, percent: number): void {
        const holder = this.posInfoDic.get(altar);
        if (holder) holder.u8HpPercent = percent;
    }

    SetPKLogDic(log: VieBattlePKLog, altar: number, key: number): void {
        const logs = this.pkLogDic.get(altar) ?? new Map<number, VieBattlePKLog>();
        this.pkLogDic.set(altar, logs.set(key, log));
    }

    /** Called before the whole log of an altar comes anew: each period begins without fights. */
    clearLog(altar: number): void {
        this.pkLogDic.set(altar, new Map());
    }

    SetBloodInfo(blood: VieBattleBlood): void {
        this.bloodInfo = blood;
    }

    SetCurScore(person: number, week: number, guild: number, commonSince: number): void {
        this.scores = { person, week, guild };
        this.last_common_timestamp = commonSince;
        Observer.dispatchEvent(EVT_VIE_SCORES);
    }

    /** The server refuses a fight. */
    ProecssError(code: number): void {
        if (code === ERROR_CLOSED) ui.refuse(TEXT.altarBattleClosed);
        else ui.refuse(TEXT.fightCannotBegin, code);
    }

    // Altars

    /** As the holder of the common altar, the player sees himself. */
    GetPosInfoById(altar: number): VieBattlePosInfo | undefined {
        if (altar !== COMMON_ALTAR) return this.posInfoDic.get(altar);
        if (!this.IsCommonOccupied) return undefined;
        return VieBattlePosInfo.of({
            u8Pos: COMMON_ALTAR,
            idUser: ownAttr(ATTR.id),
            u8HpPercent: 100,
            u16UserLev: ownAttr(ATTR.level),
            i64BattlePower: ownAttr(ATTR.battlePower),
            u32Lookface: ownAttr(ATTR.look),
            szName: ownName(),
        });
    }

    /** Undefined until the log has come. */
    GetPkLogById(altar: number): ReadonlyMap<number, VieBattlePKLog> | undefined {
        return this.pkLogDic.get(altar);
    }

    GetBloodInfo(): VieBattleBlood | undefined {
        return this.bloodInfo;
    }

    /** The altar that the player holds, -1 for none. */
    getCurZLPos(): number {
        const altars = [...this.posInfoDic.keys(), COMMON_ALTAR].sort((a, b) => a - b);
        const isOwn = (it?: VieBattlePosInfo) => !!it && MainCommon.IsMe(it.idUser) && it.szName === ownName();
        return altars.find(altar => isOwn(this.GetPosInfoById(altar))) ?? -1;
    }

    get CurOccupy(): s_vie_battle_item | undefined {
        return s_vie_battle.Ins.QueryById(this.getCurZLPos());
    }

    GetCurZLName(): string {
        return this.CurOccupy?.map_name ?? VQConstVal.NONE;
    }

    GetCurZLQuality(): number {
        return this.CurOccupy?.quality ?? 1;
    }

    // Scores

    get IsCommonOccupied(): boolean {
        return this.last_common_timestamp > 0;
    }

    /** What the common altar has added since it was taken. */
    get CommonScore(): number {
        const points = s_vie_battle.Ins.QueryById(COMMON_ALTAR)?.jifen_point ?? 0;
        // The client's clock may be a little behind.
        const held = Math.max(0, SerTimeMgr.Ins.NowRelSec - this.last_common_timestamp);
        return this.IsCommonOccupied ? Math.floor(held / SSJS_SY_TIME) * points : 0;
    }
    get PersonScore(): number {
        return this.scores.person + this.CommonScore;
    }
    get GuildScore(): number {
        return this.scores.guild + this.CommonScore;
    }
    get WeekScore(): number {
        return this.scores.week + this.CommonScore;
    }

    /** Between two weeks the scores are hidden. */
    getIsShowJiFen(): boolean {
        const date = SerTimeMgr.Ins.ServerDate,
            [closeDay, closeHour] = SSJS_JF_CLOSE_TM,
            [startDay, startHour] = SSJS_JF_START_TM;
        if (date.getDay() === closeDay) return date.getHours() !== closeHour;
        return date.getDay() !== startDay || date.getHours() >= startHour;
    }
}
