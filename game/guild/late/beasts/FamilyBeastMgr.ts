import { i64, Ins, MsgRecord, Observer, times, u16, type InBuffer } from '#core';
import { EVT_GUILD_LEFT, EVT_RELOGIN, VQGuildMgr } from '#game';
import { FBHPInfoMgr, s_fb_levup, s_guild_job } from '#late';

export class FamilyBeastInfo extends MsgRecord({ i64Type: i64, u16Lev: u16 }) {}

/** The guild's eight beasts, and the god power that raises them. */
export class FamilyBeastMgr {
    static get Ins(): FamilyBeastMgr {
        return Ins(FamilyBeastMgr);
    }

    private readonly mFBInfoDic = new Map<number, FamilyBeastInfo>();
    private mGodPower = 0;
    /** What was asked for since the last clear. */
    private isQueryGP = false;
    private isQueryFBs = false;

    constructor() {
        for (const event of [EVT_RELOGIN, EVT_GUILD_LEFT]) Observer.addEventListener(event, this.ClearCache, this);
    }

    ClearCache(): void {
        this.mFBInfoDic.clear();
        this.mGodPower = 0;
        this.isQueryGP = this.isQueryFBs = false;
    }

    ParseFamilyBeasts(r: InBuffer): void {
        times(r.popUint8(), r, () => this.ParseFamilyBeast(r));
    }

    ParseFamilyBeast(r: InBuffer): void {
        const beast = new FamilyBeastInfo();
        beast.parse(r);
        this.mFBInfoDic.set(beast.i64Type, beast);
    }

    GetGodPower(): number {
        return this.mGodPower;
    }
    SetGodPower(value: number): void {
        this.mGodPower = value;
    }

    GetFBInfo(type: number): FamilyBeastInfo | undefined {
        return this.mFBInfoDic.get(type);
    }
    GetFBInfoDic(): ReadonlyMap<number, FamilyBeastInfo> {
        return this.mFBInfoDic;
    }
    GetFBLev(type: number): number {
        return this.GetFBInfo(type)?.u16Lev ?? 1;
    }

    /** The player may raise a beast now, and the god power suffices. */
    CanLevUp(type: number): boolean {
        const beast = this.GetFBInfo(type),
            guild = VQGuildMgr.Ins.GetMyGuildInfo();
        if (!beast || !guild || !FBHPInfoMgr.Ins.CanRecovery() || !s_guild_job.Ins.canGBLevUp(guild.job)) return false;
        const row = s_fb_levup.Ins.Query(type, beast.u16Lev);
        return !!row && !!s_fb_levup.Ins.Query(type, beast.u16Lev + 1) && this.mGodPower >= row.need_god_power;
    }

    GetQueryGP(): boolean {
        return this.isQueryGP;
    }
    SetQueryGP(isAsked: boolean): void {
        this.isQueryGP = isAsked;
    }
    GetQueryFBs(): boolean {
        return this.isQueryFBs;
    }
    SetQueryFBs(isAsked: boolean): void {
        this.isQueryFBs = isAsked;
    }
}
