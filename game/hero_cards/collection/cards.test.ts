/*
 * Tests the card collection by feeding it packets in wire format and checking the cards that
 * result, and then a few plain rules such as draw costs and rank plates. The helper record writes
 * a whole card and refresh a single attribute, both through packet, which turns what was written
 * into a readable buffer. The tests share one VQCardInfoMgr, which is cleared before each of them.
 */
import assert from 'node:assert/strict';
import { beforeEach, test } from 'node:test';
import { InBuffer, OutBuffer, str } from '#core';
import {
    _MAX_NAMESIZE,
    bestOfEachSkill,
    CARD_ATTR,
    CARD_KIND,
    CARD_RECORD,
    CardPointMgr,
    drawCost,
    GodMerMgr,
    ITEM,
    pointRankPlate,
    VQCardInfoMgr,
    type s_level_lottery_item,
} from '#game';

const GOD = 24000001;
const cards = VQCardInfoMgr.Ins;

function packet(fill: (w: OutBuffer) => void): InBuffer {
    const w = new OutBuffer(1024);
    fill(w);
    return new InBuffer(w.buffer);
}

function record(ID: number, TypeID: number, mainType: number, attrs: Record<number, number> = {}) {
    // Fields not given are written as 0, except the name, which needs a text. The attributes are
    // written by the same table that ParseCardInfo reads by, so both follow one order.
    const values: Record<string, unknown> = { ID, TypeID, mainType, [CARD_ATTR.name]: '', ...attrs };
    cards.ParseCardInfo(packet(w => CARD_RECORD.forEach(([field, target]) => field.write(w, values[target] ?? 0))));
    return cards.GetCardInfoById(ID)!;
}

function refresh(uid: number, attr: number, value: number): void {
    cards.refreshCardInfo(
        packet(w => {
            w.pushInt64(uid);
            w.pushUint32(attr);
            w.pushInt64(value);
        }),
    );
}

beforeEach(() => cards.ClearCache());

test("another player's card has the best of its amulets' skills, and a later record refills it", () => {
    const read = (skills: number[], marks: number[]) =>
        CardPointMgr.Ins.parseInfo(
            packet(w => {
                const push = (values: number[], count: number) => Array.from({ length: count }, (_, i) => w.pushUint32(values[i] ?? 0));
                w.pushInt64(5);
                w.pushInt64(9);
                w.pushUint32(GOD);
                str(_MAX_NAMESIZE).write(w, 'Ash');
                push([], 25);
                push(skills, 19);
                push([...marks, 1200], 3);
                w.pushUint8(3);
                push([2121001], 4);
            }),
        );
    // 2012001 and 2012003 are levels of one skill, of which the higher stays, and the result is in
    // ascending order. The marks 0 and 1 decide the types of the two amulets.
    read([2013001, 2012001, 0, 0, 0, 2012003], [0, 1]);
    const { cardInfo, amulet1, amulet2 } = CardPointMgr.Ins.getInfo(9)!;
    assert.deepEqual(cardInfo.amuletSkills(), [2012003, 2013001]);
    assert.deepEqual([amulet1.TypeID, amulet2.TypeID], [ITEM.amulet, ITEM.starAmulet]);
    assert.deepEqual([cardInfo.GetTotalPoint(), cardInfo.GetAttr(CARD_ATTR.firstExtSkill)], [1200, 2121001]);
    // cardInfo was taken before this second record, so the check below also proves that the same
    // object is refilled and loses its former skills.
    read([2014001], [0, 0]);
    assert.deepEqual(cardInfo.amuletSkills(), [2014001]);
});

test('a card stays one object with its type, until a refresh changes that', () => {
    const card = record(1, 3000050, CARD_KIND.mercenary, { [CARD_ATTR.growth]: 12399 });
    assert.equal(card.GetAttr(CARD_ATTR.growth), 1.23);
    assert.equal(record(1, 3000051, CARD_KIND.mercenary, { [CARD_ATTR.elementLocks]: 0b100101 }), card);
    assert.deepEqual([card.TypeID, cards.GetDicByCType(CARD_KIND.mercenary).length, cards.GetPetEleInfo(1)!.LockNum], [3000050, 1, 2]);
    refresh(1, CARD_ATTR.typeId, 3000051);
    assert.deepEqual([cards.isActivated(3000050), cards.Active(CARD_KIND.mercenary, 3000051), cards.willShowAttrFly], [false, 1, false]);
    refresh(1, CARD_ATTR.rank, 5);
    assert.equal(cards.willShowAttrFly, true);
    cards.setAttrCalcEnd();
    assert.equal(cards.willShowAttrFly, false);
});

test('skill records: one of an unknown card is read past, and an empty slot keeps its old skill', () => {
    const card = record(1, GOD, CARD_KIND.godMercenary);
    const r = packet(w => {
        for (const [uid, ...skills] of [
            [9, 1, 2, 3],
            [1, 11, 12, 13],
            [1, 21, 0, 23],
        ]) {
            w.pushInt64(uid);
            // Fourteen numbers cover the main skill, the slots and the talent locks; the 16-bit
            // zero after them fills talentSlots and starLevel, one byte each.
            for (let i = 0; i < 14; i++) w.pushInt32(skills[i] ?? 0);
            w.pushUint16(0);
        }
    });
    while (r.left) cards.ParseCardSkillInfo(r);
    assert.deepEqual([card.skillsIn(CARD_ATTR.mainSkill, 3), card.GetAttr(CARD_ATTR.skillMap)], [[21, 12, 23], { 2: 23 }]);
});

test('ten sub-stars allow one star, once', () => {
    // Lit sub-stars are the steps beyond ten per star, held between 0 and 10: 25 - 2 * 10 = 5,
    // while 25 steps with no star give 10.
    for (const [steps, soul, ready, lit] of [
        [20, 1, true, 10],
        [20, 2, false, 0],
        [25, 2, false, 5],
        [0, 0, false, 0],
        // Reborn
        [25, 0, true, 10],
    ] as const) {
        record(1, GOD, CARD_KIND.godMercenary, { [CARD_ATTR.godStar]: steps, [CARD_ATTR.soulLevel]: soul });
        assert.deepEqual([GodMerMgr.Ins.CanStarUp(GOD), GodMerMgr.Ins.GetSubStarLev(GOD)], [ready, lit]);
    }
});

test('learned skills are found at other levels, but not at level 0 nor in the amulet that would be replaced', () => {
    const card = record(1, GOD, CARD_KIND.godMercenary),
        gods = GodMerMgr.Ins;
    card.setAttrs(CARD_ATTR.firstTalent, [0, 4000003, 4001000]);
    card.SetAttr(CARD_ATTR.firstAmuletSkill + 4, 4002001);
    // The learned 4000003 answers for 4000001, but 4001000 is at level 0 and doesn't count. The
    // amulet skill 4002001 answers for 4002002, except when slot 1 is the one to be replaced.
    const asked = [[4000001], [4000009], [4001001], [4002002], [4002002, 1], [4002002, 2]];
    assert.deepEqual(
        asked.map(([skill, slot]) => gods.HasLearnSkill(GOD, skill, slot)),
        [true, false, false, true, false, true],
    );
    assert.equal(gods.GetSkillAt(GOD, 3), 4002001);
    assert.deepEqual(bestOfEachSkill([5002, 0, 4003, 5001, 0]), [0, 4003, 5002]);
});

test('tickets pay only for draws that they cover', () => {
    const order = { cost_item: 100, one_cost_num: 30, ten_cost_num: 270, replace_cost_item: 7 } as s_level_lottery_item;
    // Twelve tickets of item 7 cover 1 and 10 draws at one each. Fifty draws need more, so item
    // 100 pays for all of them: 5 * 270 = 1350.
    assert.deepEqual(
        [1, 10, 50].flatMap(draws => drawCost(order, draws, 12)),
        [7, 1, 7, 10, 100, 1350],
    );
    assert.deepEqual(drawCost(order, 1, 0), [100, 30]);
});

test('places have their plates', () => {
    // The samples sit at the edges of the bands: place 1, places 2 to 3, 4 to 10 and 11 to 100,
    // with 0 and 101 falling outside.
    assert.deepEqual([0, 1, 2, 3, 4, 10, 11, 100, 101].map(pointRankPlate), [0, 4, 3, 3, 2, 2, 1, 1, 0]);
});
