import { Ins, MsgRecord, Observer, times, u16, u32, u8, type InBuffer } from '#core';
import {
    EVT_GUILD_LEFT,
    EVT_RELOGIN,
    FB_HP_RE_SAT_BEG1_T,
    FB_HP_RE_SAT_BEG2_T,
    FB_HP_RE_SAT_END1_T,
    FB_HP_RE_SAT_END2_T,
    FB_HP_RE_SUN_BEG1_T,
    FB_HP_RE_SUN_BEG2_T,
    FB_HP_RE_SUN_END1_T,
    FB_HP_RE_SUN_END2_T,
    FB_HP_RE_WEEKDAY_BEG_T,
    FB_HP_RE_WEEKDAY_END_T,
    SerTimeMgr,
    ui,
} from '#game';
import { FmlBattleMgr, GUILD_SIDE, s_fb_levup } from '#late';
import { TEXT } from '#texts';

const SUNDAY = 0,
    SATURDAY = 6;

/** From one time of day to the other, as HHMMSS, both included. */
type Hours = [from: number, to: number];

const morning: Hours = [0, FB_HP_RE_WEEKDAY_END_T],
    weekday: Hours[] = [morning, [FB_HP_RE_WEEKDAY_BEG_T, 235959]];
/** When the guild's beasts can be healed and raised, by the weekday from Sunday. */
const HOURS: Hours[][] = [
    [
        [FB_HP_RE_SUN_BEG1_T, FB_HP_RE_SUN_END1_T],
        [FB_HP_RE_SUN_BEG2_T, FB_HP_RE_SUN_END2_T],
    ],
    weekday,
    weekday,
    weekday,
    weekday,
    [morning],
    [
        [FB_HP_RE_SAT_BEG1_T, FB_HP_RE_SAT_END1_T],
        [FB_HP_RE_SAT_BEG2_T, FB_HP_RE_SAT_END2_T],
    ],
];

/** Whether the guild's beasts can be healed and raised then. @param weekday 0 for Sunday @param time as HHMMSS */
export const isRecoveryTime = (weekday: number, time: number): boolean => HOURS[weekday].some(([from, to]) => time >= from && time <= to);

/** The two beasts of a door. */
export const BEAST = { attack: 0, defence: 1 } as const;
export const BEASTS = 8;

/** @param kind of `BEAST` */
export const GetTypeByDoorType = (door: number, kind: number): number => 2 * door + kind - 1;
export const GetDoorDesc = (door: number): string => ui.text(TEXT.firstGate + door - 1);
/** What a beast's health is good for. */
export const GetBuffDesc = (type: number): string => ui.text(TEXT.firstGateAttack + type - 1);

/** In per cent. */
const buffOf = (type: number, health: number): number => Math.floor(s_fb_levup.Ins.QueryEffectNum(type, health) / 100);

/** The health of a beast of the player's guild. */
export class FBHPInfo extends MsgRecord({ u8idType: u8, u8Status: u8, u16Lev: u16, u32HpTopLimit: u32, u32Hp: u32 }) {
    get isHurt(): boolean {
        return this.u32Hp < this.u32HpTopLimit;
    }

    GetHPStateDesc(): string {
        return ui.text(this.isHurt ? TEXT.guildBeastHurt : TEXT.guildBeastHealthy);
    }
    GetBuffDesc(): string {
        return GetBuffDesc(this.u8idType);
    }
    GetBuffPer(): number {
        return buffOf(this.u8idType, this.u32Hp);
    }
    GetHPBuffDesc(): string {
        return ui.text(TEXT.guildBeastBonus, this.GetBuffDesc(), this.GetBuffPer());
    }
}

/** The same for the opponent's guild. */
export class EnemyFBHPInfo {
    constructor(
        public u8idType = 0,
        public u32Hp = 0,
    ) {}

    GetBuffPer(): number {
        return buffOf(this.u8idType, this.u32Hp);
    }
}

/** The health of the guild's beasts. */
export class FBHPInfoMgr {
    static get Ins(): FBHPInfoMgr {
        return Ins(FBHPInfoMgr);
    }

    private readonly mFBHPInfoDic = new Map<number, FBHPInfo>();
    private readonly mEnemyHPIndoDic = new Map<number, EnemyFBHPInfo>();

    constructor() {
        for (const event of [EVT_RELOGIN, EVT_GUILD_LEFT]) Observer.addEventListener(event, this.ClearCache, this);
    }

    ClearCache(): void {
        this.mFBHPInfoDic.clear();
        this.mEnemyHPIndoDic.clear();
    }

    /** The health of all own beasts. A refusal changes nothing. */
    ParseFBHPInfos(r: InBuffer): void {
        if (r.popUint8() !== 1) return;
        r.popInt64();
        times(r.popUint8(), r, () => this.ParseFBHPInfo(r));
    }
    ParseFBHPInfo(r: InBuffer): void {
        const info = new FBHPInfo();
        info.parse(r);
        this.mFBHPInfoDic.set(info.u8idType, info);
    }

    /** The health of one side's beasts, in their order. */
    UpdFBHPInfo(r: InBuffer): void {
        const isOwn = r.popUint8() === GUILD_SIDE.own;
        for (let type = 1; type <= BEASTS; type++) {
            const health = r.popInt32(),
                own = this.mFBHPInfoDic.get(type);
            if (!isOwn) this.mEnemyHPIndoDic.set(type, new EnemyFBHPInfo(type, health));
            else if (own) own.u32Hp = health;
        }
    }

    GetFBHPInfo(type: number): FBHPInfo | undefined {
        return this.mFBHPInfoDic.get(type);
    }
    GetEnemyFBHPInfo(type: number): EnemyFBHPInfo | undefined {
        return this.mEnemyHPIndoDic.get(type);
    }
    GetFBHPInfoDic(): ReadonlyMap<number, FBHPInfo> {
        return this.mFBHPInfoDic;
    }

    /** The beasts can be healed and raised now. */
    CanRecovery(): boolean {
        const date = SerTimeMgr.Ins.ServerDate;
        return isRecoveryTime(date.getDay(), date.HHMMSS);
    }

    /** At the weekend only a guild that still has to fight may heal its beasts. */
    CanRecoveryEx(): boolean {
        const isWeekend = [SATURDAY, SUNDAY].includes(SerTimeMgr.Ins.ServerDate.getDay()),
            battle = FmlBattleMgr.Ins;
        return this.CanRecovery() && (!isWeekend || (battle.HasArmy !== 0 && !battle.IfTodayOver()));
    }
}
