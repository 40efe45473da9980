// Opponents for places where the server has no player.
import { fixed } from '#game';
import type { ByNum } from '#game';

export interface RobotFormation {
    /** Card types on battle position 1 to 10, for team 1 to 3. */
    readonly posArr: ByNum<readonly number[]>;
    readonly hiddenInfo: ByNum<boolean>;
    readonly btPower: ByNum<number>;
}

/** Orders that teams stand in; every team has its robot's pet and hero on positions 3 and 8. */
const ORDERS: Readonly<Record<string, (pet: number, hero: number) => readonly number[]>> = {
    A: (pet, hero) => [24100007, 24100014, pet, 24100011, 24100013, 24100009, 24100006, hero, 24100008, 24100010],
    B: (pet, hero) => [24100013, 24100011, pet, 24100014, 24100007, 24100008, 24100010, hero, 24100009, 24100006],
    C: (pet, hero) => [24100014, 24100013, pet, 24100012, 24100011, 24100010, 24100009, hero, 24100008, 24100007],
    D: (pet, hero) => [24100006, 24100007, pet, 24100008, 24100009, 24100010, 24100011, hero, 24100012, 24100013],
};

function formation(orders: string, pet: number, hero: number): RobotFormation {
    const team = (n: number) => ORDERS[orders[n]](pet, hero);
    return {
        posArr: { 1: team(0), 2: team(1), 3: team(2) },
        hiddenInfo: { 1: true, 2: false, 3: false },
        btPower: { 1: 1000000, 2: 2000000, 3: 3500000 },
    };
}

export const MSB_PK_ROBOT_FORMATION: ByNum<RobotFormation> = {
    1: formation('ABA', 3100000, 1001000),
    2: formation('BAB', 3100003, 1002001),
    3: formation('ABA', 3100006, 1002000),
};

const NO_LOOKS = {
    nFashionTypeId: '',
    nWingTypeId: '',
    u8WingRank: '',
    nGodWeaponTypeId: '',
    uGodWeaponRank: '',
    nMagWeaponTypeId: '',
    u8MagWeaponRank: '',
    nRideTypeId: '',
    u8RideRank: '',
    nTitleTypeId: '',
    nGloryTypeId: '',
    nGloryTimeLimit: '',
};
function guard(stars: number, u32LookFace: number, jobQuality: number) {
    return fixed({
        szName: `${stars}星競技守衛者`,
        rebornLev: '0',
        u8UserLev: '200',
        nGsid: String(stars),
        nBattlePower: String(stars * 10000),
        u32LookFace,
        jobQuality,
        trainCard: NO_LOOKS,
    });
}
export const SERVER_WAR_ROBOT: ByNum<ReturnType<typeof guard>> = {
    1: guard(1, 619000095, 1),
    2: guard(2, 619000095, 2),
    3: guard(3, 219000091, 3),
};

// Guild race: the guild that defends forts which no other holds, the teams of its 25 defenders, and their names

export const FAMILY_RACE_ROBOT_INFO = fixed({ guildname: '聯盟軍', gs: 0, guildid: 1, battlePower: 99999 });

const PETS = [3100000, 3100001, 3100002, 3100003, 3100004, 3100005, 3100006, 3200000, 3200001, 3200002];
const HEROES = [1001000, 1001001, 1002000, 1002001, 1003000, 1003001];
const TEAMS = ['CDB', 'ACD', 'BAC', 'DBA'];
const FACES = [119000090, 219000091, 319000092, 419000093, 519000094, 619000095];
const QUALITIES = [8, 8, 8, 7, 7, 7, 6, 6, 6, 5, 5, 5, 5];

function defender(i: number) {
    return fixed({
        szName: `聯盟軍${i + 1}號`,
        rebornLev: '0',
        u8UserLev: '200',
        nGsid: String(i + 1),
        nBattlePower: 3680000,
        u32LookFace: FACES[i % 6],
        jobQuality: QUALITIES[i] ?? 4,
    });
}
function each<T>(of: (i: number) => T): ByNum<T> {
    return Object.fromEntries(Array.from({ length: 25 }, (_, i) => [i + 1, of(i)]));
}
export const FAMILY_RACE_ROBOT_FORMATION = each(i => formation(i ? TEAMS[(i - 1) % 4] : 'ABA', PETS[i % 10], HEROES[i % 6]));
export const FAMILY_RACE_SERVER_WAR_ROBOT = each(defender);
