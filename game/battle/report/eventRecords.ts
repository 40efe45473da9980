// The event stream of a battle report. Client and server use the same declarations.
import { CacheNew, flag, i32, i64, rec, str, times, u16, u32, u8, MsgRecord, type Field, type InBuffer, type OutBuffer } from '#core';
import { BTL_ELE_NUM, CAMP, CAMP_POS_OFFSET, FAKE_ROLE_POS_ATK, FAKE_ROLE_POS_DEF, ROLE_ATTR, SER_PET_NAME_LENGTH } from '#game';

/** The kinds of records. */
export const REPORT = {
    effect: -1, // never on the wire: only in reports loaded by the console
    round: 1,
    turn: 2,
    skill: 3,
    buff: 4,
    hp: 5,
    mp: 6,
    enter: 7,
    revives: 8,
    protect: 9,
    attr6: 10, // nobody shows it, as attr7
    maxHp: 11,
    shield: 12,
    attr7: 13,
    sharedHP: 14,
    buffCounter: 15,
    fieldSkill: 16,
    skinSkill: 17,
    skillEvent: 18,
    death: 19,
    enterEnd: 20,
    quietHP: 21,
} as const;

/** The role attribute that each kind of attribute record changes. */
const ATTR_OF_KIND = {
    [REPORT.hp]: ROLE_ATTR.hp,
    [REPORT.mp]: ROLE_ATTR.mp,
    [REPORT.revives]: ROLE_ATTR.revives,
    [REPORT.attr6]: 6,
    [REPORT.maxHp]: ROLE_ATTR.maxHP,
    [REPORT.shield]: ROLE_ATTR.shield,
    [REPORT.attr7]: 7,
    [REPORT.sharedHP]: ROLE_ATTR.sharedHP,
    [REPORT.quietHP]: ROLE_ATTR.quietHP,
} as const;

/** A fighter: its slot in camp 1, its slot plus 50 in camp 2. The byte on the wire is one more. */
export const fighterPos: Field<number> = { read: r => r.popUint8() - 1, write: (w, pos) => w.pushUint8(pos + 1) };
/** A place in a ranking: from 0 on the wire, from 1 here. */
export const rankingPlace: Field<number> = { read: r => r.popInt32() + 1, write: (w, place) => w.pushInt32(place - 1) };

export class ElementInfo extends MsgRecord({ u8Type: u8, u32Val: u32 }) {}

export const fighterElements: Field<ElementInfo[]> = {
    read: r => Array.from({ length: BTL_ELE_NUM }, () => rec(ElementInfo).read(r)),
    write(w, all) {
        for (let i = 0; i < BTL_ELE_NUM; i++) (all[i] ?? new ElementInfo()).serialize(w);
    },
};

/** The defenders' field role stands one below their first slot. */
const campOf = (pos: number): number => (pos >= FAKE_ROLE_POS_DEF ? CAMP.foes : CAMP.own);

type Layout = Record<string, Field<any>>;

/** What every record has: its kind, and its fields in wire order. */
export abstract class IBattleReport<Kind extends number = number> {
    static layout: Layout = {};
    u8EventType = 0 as Kind;

    parse(r: InBuffer): boolean {
        const { layout } = this.constructor as typeof IBattleReport;
        for (const name in layout) (this as Record<string, unknown>)[name] = layout[name].read(r);
        return true;
    }

    serialize(w: OutBuffer): boolean {
        const { layout } = this.constructor as typeof IBattleReport;
        for (const name in layout) layout[name].write(w, (this as Record<string, unknown>)[name]);
        return true;
    }
}

/** A record about one fighter. */
export abstract class BattlePreportPos<Kind extends number = number> extends IBattleReport<Kind> {
    static override layout: Layout = { user: fighterPos };
    user = 0;

    get u8UserPos(): number {
        return this.user % CAMP_POS_OFFSET;
    }
    get eUserCamp(): number {
        return campOf(this.user);
    }
}

/** A record about one fighter and its target. */
export abstract class BattlePreportPosT<Kind extends number = number> extends BattlePreportPos<Kind> {
    static override layout: Layout = { user: fighterPos, target: fighterPos };
    target = 0;

    get u8TargetPos(): number {
        return this.target % CAMP_POS_OFFSET;
    }
    get eTargetCamp(): number {
        return campOf(this.target);
    }
}

/** A skill of a whole side, cast by its field role. */
export abstract class BattleReportSideSkill<Kind extends number = number> extends IBattleReport<Kind> {
    nSkillId = 0;
    bAtker = false;
    u8SkillRes = 0;

    get u8UserPos(): number {
        return this.bAtker ? FAKE_ROLE_POS_ATK : FAKE_ROLE_POS_DEF;
    }
    get eUserCamp(): number {
        return this.bAtker ? CAMP.own : CAMP.foes;
    }
    get eTargetCamp(): number {
        return this.bAtker ? CAMP.foes : CAMP.own;
    }
}

export class BattleReportRound extends IBattleReport<1> {
    static override layout = { u8RoundNum: u8 };
    u8RoundNum = 0;
}

export class BattleReportTurn extends BattlePreportPos<2> {}

/** One target of a skill, and its result. */
export class BattleReportSkill extends BattlePreportPosT<3> {
    static override layout = { user: fighterPos, nSkillId: i32, target: fighterPos, u8SkillRes: u8 };
    nSkillId = 0;
    u8SkillRes = 0;
}

export class BattleReportBuff extends BattlePreportPos<4> {
    static override layout = { user: fighterPos, eType: u8, nBuffId: i32 };
    /** What happens to the buff: see `BUFF_OP`. */
    eType = 0;
    nBuffId = 0;
}

export class BattleReportAttr extends BattlePreportPos<keyof typeof ATTR_OF_KIND> {
    static override layout = { user: fighterPos, u32Val: i64, I32ChgVal: i64 };
    /** The new value and its change. */
    u32Val = 0;
    I32ChgVal = 0;

    get eAttrType(): number {
        return ATTR_OF_KIND[this.u8EventType];
    }
}

/** What a battle role is made from. */
export interface BattleReportPosItem {
    card_type: number;
    pos: number;
    hp: number;
    mp: number;
    max_hp: number;
    max_mp: number;
    soul_lev: number;
    rankLev: number;
}

/** A fighter enters during a turn. */
export class BattleReportPosInfo extends BattlePreportPos<7> implements BattleReportPosItem {
    static override layout = {
        user: fighterPos,
        card_type: i32,
        place: fighterPos,
        hp: i64,
        mp: i64,
        max_hp: i64,
        max_mp: i64,
        soul_lev: u8,
        flag: u8,
        eles: fighterElements,
        name: str(SER_PET_NAME_LENGTH),
        pointPos: rankingPlace,
        rankLev: i32,
        idCard: i64,
    };
    card_type = 0;
    place = 0;
    hp = 0;
    mp = 0;
    max_hp = 0;
    max_mp = 0;
    soul_lev = 0;
    flag = 0;
    eles: ElementInfo[] = [];
    name = '';
    pointPos = 0;
    rankLev = 0;
    idCard = 0;

    get pos(): number {
        return this.place % CAMP_POS_OFFSET;
    }
}

/** The user moves to guard the target. */
export class BattleReportProtect extends BattlePreportPosT<9> {}

/** A buff's counter. */
export class BattleReportBuffKaTa extends BattlePreportPos<15> {
    static override layout = { user: fighterPos, nBuffId: i32, u16CounterVal: u16 };
    nBuffId = 0;
    u16CounterVal = 0;
}

export class BattleReportFieldSkill extends BattleReportSideSkill<16> {
    static override layout = { nSkillId: i32, bAtker: flag };
}

/** On the wire this is the byte 255. */
const NO_TARGET = 254;

export class BattleReportBattleSkinSkill extends BattleReportSideSkill<17> {
    static override layout = { bAtker: flag, nSkillId: i32, target: fighterPos, u8SkillRes: u8 };
    target = NO_TARGET;

    get u8TargetPos(): number {
        return this.target % CAMP_POS_OFFSET;
    }
    get isNoTarget(): boolean {
        return this.target === NO_TARGET;
    }
}

export class BattleReportSkillEvent extends BattlePreportPos<18> {
    static override layout = { nSkillId: i32, u8SkillEvent: u8, user: fighterPos };
    nSkillId = 0;
    /** 1 and 3 begin a skill, 2 and 4 end it. */
    u8SkillEvent = 0;
}

export class BattleFighterDeath extends BattlePreportPos<19> {}

/** Ends the records that belong to an entering fighter. */
export class BattleChangePosInfoEnd extends BattlePreportPos<20> {}

export class BattleReportSkillEffect extends BattlePreportPos<-1> {
    static override layout = { user: fighterPos, nEffectId: i32 };
    nEffectId = 0;
}

export const RECORD_CLASSES = {
    [REPORT.effect]: BattleReportSkillEffect,
    [REPORT.round]: BattleReportRound,
    [REPORT.turn]: BattleReportTurn,
    [REPORT.skill]: BattleReportSkill,
    [REPORT.buff]: BattleReportBuff,
    [REPORT.hp]: BattleReportAttr,
    [REPORT.mp]: BattleReportAttr,
    [REPORT.enter]: BattleReportPosInfo,
    [REPORT.revives]: BattleReportAttr,
    [REPORT.protect]: BattleReportProtect,
    [REPORT.attr6]: BattleReportAttr,
    [REPORT.maxHp]: BattleReportAttr,
    [REPORT.shield]: BattleReportAttr,
    [REPORT.attr7]: BattleReportAttr,
    [REPORT.sharedHP]: BattleReportAttr,
    [REPORT.buffCounter]: BattleReportBuffKaTa,
    [REPORT.fieldSkill]: BattleReportFieldSkill,
    [REPORT.skinSkill]: BattleReportBattleSkinSkill,
    [REPORT.skillEvent]: BattleReportSkillEvent,
    [REPORT.death]: BattleFighterDeath,
    [REPORT.enterEnd]: BattleChangePosInfoEnd,
    [REPORT.quietHP]: BattleReportAttr,
};

type RecordOfKind = { [K in keyof typeof RECORD_CLASSES]: InstanceType<(typeof RECORD_CLASSES)[K]> };
/** Any record; a test of `u8EventType` tells which. */
export type BattleRecord = RecordOfKind[keyof RecordOfKind];

/** A pooled record to be filled; none for a kind without a class. */
export function newBattleRecord(kind: number): BattleRecord | undefined {
    const type = (RECORD_CLASSES as Record<number, (new () => BattleRecord) | undefined>)[kind];
    return type && Object.assign(CacheNew(type), { u8EventType: kind });
}

/** A record to be written: `battleRecord(REPORT.turn, { user: 7 })`. */
export function battleRecord<K extends keyof RecordOfKind>(kind: K, values: Partial<RecordOfKind[K]>): RecordOfKind[K] {
    return Object.assign(new RECORD_CLASSES[kind](), values, { u8EventType: kind }) as RecordOfKind[K];
}

/** A kind without a class ends the stream, since nobody knows its length. */
export const EVENT_STREAM: Field<BattleRecord[]> = {
    read(r) {
        const all: BattleRecord[] = [];
        let isOver = false;
        times(r.popUint16(), r, () => {
            const record = isOver ? undefined : newBattleRecord(r.popUint8());
            if (record?.parse(r)) all.push(record);
            else isOver = true;
        });
        return all;
    },
    write(w, all) {
        w.pushUint16(all.length);
        for (const record of all) {
            w.pushUint8(record.u8EventType);
            record.serialize(w);
        }
    },
};
