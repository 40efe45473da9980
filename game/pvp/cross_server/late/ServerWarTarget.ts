import { i32, i64, MsgRecord, rec, str, u8, type InBuffer, type OutBuffer } from '#core';
import { _MAX_NAMESIZE, ToptenzUserInfo, ToptenzUserTraCard } from '#game';

/** A player of another server as the game server tells him. */
class Own extends MsgRecord({
    idRole: i64,
    nGsid: i32,
    nStar: i32,
    u8UserLev: i32,
    szName: str(_MAX_NAMESIZE),
    nBattlePower: i64,
    u32LookFace: i32,
    u8Vip: i32,
}) {}

// prettier-ignore
class Worn extends MsgRecord({
    nRideTypeId: i32, u8RideRank: i32,
    nWingTypeId: i32, u8WingRank: i32,
    nTitleTypeId: i32,
    nFashionTypeId: i32,
    nMagWeaponTypeId: i32, u8MagWeaponRank: i32,
    nGodWeaponTypeId: i32, uGodWeaponRank: i32,
    nGloryTypeId: i32, nGloryTimeLimit: i32,
    ringRank: u8,
}) {}

const own = Object.keys(new Own()) as (keyof Own & keyof ServerWarTarget)[],
    worn = Object.keys(new Worn()) as (keyof Worn & keyof ToptenzUserTraCard)[];

/** A player of any server, without his team. */
export class ServerWarTarget extends ToptenzUserInfo {
    nGsid = 0;
    nStar = 0;

    override parse(r: InBuffer): boolean {
        Object.assign(this, new ToptenzUserInfo(), rec(Own).read(r));
        Object.assign(this.trainCard, rec(Worn).read(r));
        return true;
    }

    override serialize(w: OutBuffer): boolean {
        Own.of(this as Partial<Own>).serialize(w);
        return Worn.of(this.trainCard as Partial<Worn>).serialize(w);
    }

    /** Reads the list of values that the data service sends, which has the job's quality too. */
    parseFromWeb(values: readonly unknown[]): boolean {
        Object.assign(this, new ToptenzUserInfo(), Object.fromEntries(own.map((name, i) => [name, values[i]])));
        Object.assign(this.trainCard, Object.fromEntries(worn.map((name, i) => [name, values[own.length + i] ?? 0])));
        this.jobQuality = Number(values[own.length + worn.length] ?? 0);
        return true;
    }

    /** The same list. */
    toWeb(): unknown[] {
        return [...own.map(name => this[name]), ...worn.map(name => this.trainCard[name]), this.jobQuality];
    }
}
