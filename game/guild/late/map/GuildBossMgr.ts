import { Ins, Observer } from '#core';
import {
    clockText,
    EVT_GUILD_BOSS_BUYS,
    EVT_GUILD_BOSS_DAMAGE,
    EVT_GUILD_BOSS_FIGHTS,
    EVT_GUILD_BOSS_INSPIRE,
    EVT_GUILD_BOSS_MAP,
    EVT_RELOGIN,
    EVT_SERVER_DAY,
    GUILD_BOSS_CD,
    GUILD_BOSS_EM_MAX_RATE,
    GUILD_BOSS_EM_ME_MAX,
    GUILD_BOSS_EM_PER_RATE,
    SerTimeMgr,
    getLeftTime2HHMM,
    num2HHMM,
    ui,
} from '#game';
import { sys_limit_open, type sys_limit_open_item } from '#late';
import { TEXT } from '#texts';

const NOTHING = { mapId: 0, damage: 0, upRate: 0, lastFight: 0, enum: 0, fightNum: 0, buyNum: 0, myDamage: 0 };

/** The guild's timed boss, which its members encourage each other to fight. No window shows it yet. */
export class GuildBossMgr {
    static get Ins(): GuildBossMgr {
        return Ins(GuildBossMgr);
    }

    private state = { ...NOTHING };

    constructor() {
        for (const event of [EVT_RELOGIN, EVT_SERVER_DAY]) Observer.addEventListener(event, () => (this.state = { ...NOTHING }), this);
    }

    private set(name: keyof typeof NOTHING, value: number, event?: number): void {
        this.state[name] = value;
        if (event) Observer.dispatchEvent(event);
    }

    get MapId(): number {
        return this.state.mapId;
    }
    set MapId(value: number) {
        this.set('mapId', value, EVT_GUILD_BOSS_MAP);
    }
    get Damage(): number {
        return this.state.damage;
    }
    set Damage(value: number) {
        this.set('damage', value, EVT_GUILD_BOSS_DAMAGE);
    }
    /** Encouragement in per cent. */
    get UpRate(): number {
        return this.state.upRate;
    }
    set UpRate(value: number) {
        this.set('upRate', value, EVT_GUILD_BOSS_INSPIRE);
    }
    get MyDamage(): number {
        return this.state.myDamage;
    }
    set MyDamage(value: number) {
        this.set('myDamage', value);
    }
    get FightNum(): number {
        return this.state.fightNum;
    }
    set FightNum(value: number) {
        this.set('fightNum', value, EVT_GUILD_BOSS_FIGHTS);
    }
    get BuyNum(): number {
        return this.state.buyNum;
    }
    set BuyNum(value: number) {
        this.set('buyNum', value, EVT_GUILD_BOSS_BUYS);
    }
    set LastFight(value: number) {
        this.set('lastFight', value);
    }
    set Embrave(value: number) {
        this.set('enum', value, EVT_GUILD_BOSS_INSPIRE);
    }

    /** Seconds until the player may fight again. */
    get FightCD(): number {
        return Math.max(0, this.state.lastFight + GUILD_BOSS_CD - SerTimeMgr.Ins.NowRelSec);
    }
    /** How often the guild was encouraged. */
    get EmbraNum(): number {
        return this.state.upRate / GUILD_BOSS_EM_PER_RATE;
    }
    get CanEmbra(): boolean {
        return this.state.upRate < GUILD_BOSS_EM_MAX_RATE && !this.HasEmbra;
    }
    get HasEmbra(): boolean {
        return this.state.enum >= GUILD_BOSS_EM_ME_MAX;
    }

    // Its hours. Times of day are numbers HHMMSS.

    get ShowBoss(): boolean {
        return sys_limit_open.Ins.OpenArr.some(it => isIn(it.showTime, it.endTime));
    }
    get OpnBoss(): boolean {
        return sys_limit_open.Ins.OpenArr.some(it => isIn(it.opnTime, it.endTime));
    }

    /** The time until it ends or begins. */
    get LefTimeStr(): string {
        const now = timeOfDay(),
            next = sys_limit_open.Ins.OpenArr.find(it => now <= it.endTime);
        if (!next) return ui.text(TEXT.guildBossOverToday);
        return now < next.opnTime
            ? ui.text(TEXT.guildBossOpensIn, clockText(secondsUntil(next.opnTime)))
            : ui.text(TEXT.guildBossTimeLeft, clockText(secondsUntil(next.endTime)));
    }

    /** How it is announced; empty outside its hours. */
    get ShowStr(): { str?: string; name?: string; img?: string } {
        const row = sys_limit_open.Ins.OpenArr.find(it => it.id && isIn(it.showTime, it.endTime));
        return row ? { str: announcement(row), name: row.showName, img: row.img } : {};
    }
}

const timeOfDay = () => SerTimeMgr.Ins.ServerDate.HHMMSS;
const isIn = (from: number, to: number) => timeOfDay() >= from && timeOfDay() <= to;

const hhmm = (hhmmss: number) => Math.trunc(hhmmss / 100);
const secondsUntil = (hhmmss: number) => Math.max(0, getLeftTime2HHMM(hhmm(hhmmss)) + (hhmmss % 100));

function announcement({ opnTime, endTime }: sys_limit_open_item): string {
    if (isIn(opnTime, endTime)) return ui.text(TEXT.guildBossRunning);
    return ui.text(TEXT.guildBossOpensAt, num2HHMM(hhmm(opnTime)));
}
