import {
    AMULET_BASE_SKILLS,
    AMULET_MATERIAL,
    AMULET_RECAST_STAR_LEV,
    AMULET_SLOTS,
    amuletCosts,
    amuletPairPrice,
    AmuletRecastInfo,
    AmuletReturn,
    AmuletReturns,
    AMULETS_PER_COMPOSITION,
    AMULETSKILLNUM,
    bestOfEachSkill,
    CARD_ATTR,
    CARD_KIND,
    GAIN,
    GM_ESKILL1_LEV_RANK,
    GM_ESKILL2_LEV_RANK,
    GOD_MER_AMULET_MASTER_MAX,
    hasSkillKind,
    IsAmuletItem,
    ITEM,
    ITEM_ATTR,
    MsgVX,
    MsgVX2,
    s_amulet_attr,
    s_amulet_compose,
    s_amulet_master,
    s_card,
    s_item_type,
    s_skill,
    skillAtLevelOf,
    STARSHINE_AMULET_CHANGE_COST_NUM,
    STARSHINE_AMULET_CHANGE_COST_TYPE,
    STARSHINE_AMULET_INHERITED_COST,
    STARSHINE_AMULET_REFRESH_COST,
    VQItemInfo,
} from '#game';
import { s_amulet_random_skill, StarShineAmuletMgr, MsgVX3 } from '#late';
import { on } from '../../game/answers';
import { withAutoBuy } from '../../game/cardRules';
import { cardAttr, cardOf, infoOf, onCardAttr, powerChanged, powerSource, setCardAttr, settlePower, type Card } from '../../game/cards';
import type { Connection } from '../../game/Connection';
import { forVeteran } from '../../game/hooks';
import { canPay, fillUp, grant, itemOf, onNewInstance, pay, setItemAttr, takeItems, withPremium, type Amount } from '../../game/items';
import { pick } from '../../game/random';
import { skillBonuses } from '../../game/skillBonuses';
import { roleState } from '../../game/state';
import type { Item } from '../../store';

/** Skills of a new amulet, in the order of `AMULET_TYPES`. */
const FIRST_SKILLS = [1, 1, 2, 3, 3];
const firstSkillsOf = (type: number) => FIRST_SKILLS[type - ITEM.firstAmulet] ?? 1;
/** Attribute skills gain a level with so many stars. */
const STARS_PER_LEVEL = 4;

const get = (item: Item, id: number) => item.attrs?.[id] ?? 0;
const run = (item: Item, first: number, count: number) => Array.from({ length: count }, (_, i) => get(item, first + i));
const skillsOf = (item: Item, count = AMULETSKILLNUM) => run(item, ITEM_ATTR.firstSkill, count);
const starOf = (item: Item) => get(item, ITEM_ATTR.amuletStar);
const attrsFrom = (first: number, values: number[]) => Object.fromEntries(values.map((value, i) => [first + i, value]));

function amuletOf(c: Connection, uid: number, type?: number): Item | undefined {
    const item = itemOf(c, uid);
    return item && IsAmuletItem(item.type) && (!type || item.type === type) ? item : undefined;
}

function setRun(c: Connection, item: Item, first: number, values: number[]): void {
    values.forEach((value, i) => value !== get(item, first + i) && setItemAttr(c, item, first + i, value));
    const card = cardOf(c, get(item, ITEM_ATTR.wearer));
    if (card) teach(c, card);
}

/** Takes amulets without stars and the costs, all or nothing. */
function consume(c: Connection, amulets: (Item | undefined)[], costs: Amount[] = []): boolean {
    if (!amulets.every((it): it is Item => !!it && !starOf(it)) || !canPay(c, costs)) return false;
    return (
        !!takeItems(
            c,
            amulets.map(it => [it.uid, 1]),
        ) && pay(c, costs)
    );
}

// Rolling

/** So many different skills by their weights, none of a kind that is `taken`. */
function roll(c: Connection, pool: { skill: number; rate: number }[], count: number, taken: number[] = []): number[] {
    const rolled: number[] = [];
    while (rolled.length < count) {
        const open = pool.filter(it => !hasSkillKind([...taken, ...rolled], it.skill));
        rolled.push(pick(c.random, open, it => it.rate)?.skill ?? 0);
    }
    return rolled;
}

function rollSkills(c: Connection, type: number, count: number, taken: number[] = []): number[] {
    const table = s_amulet_random_skill.Ins,
        rows = (table.getItemBySkillType(type) ?? []).flatMap(([id]) => table.Query(id) ?? []);
    return roll(
        c,
        rows.map(row => ({ skill: row.skill_id, rate: row.rate })),
        count,
        taken,
    );
}

const rollAttributeSkills = (c: Connection) => roll(c, s_amulet_attr.Ins.QueryBytype(0), AMULET_BASE_SKILLS);

/** The skills of the next amulets that are made, where they are not left to chance. */
const ordered: number[][] = [];

onNewInstance((c, item) => {
    if (!IsAmuletItem(item.type)) return;
    item.attrs = attrsFrom(ITEM_ATTR.firstSkill, ordered.shift() ?? rollSkills(c, item.type, firstSkillsOf(item.type)));
    if (item.type !== ITEM.starAmulet) return;
    Object.assign(item.attrs, attrsFrom(ITEM_ATTR.firstAttributeSkill, rollAttributeSkills(c)));
    item.attrs[ITEM_ATTR.amuletMark] = StarShineAmuletMgr.Ins.ELEBEG + pick(c.random, [1, 2, 3]);
});

/** Gives the one amulet that the player has made. Its own window shows it, so the group around it is silent. */
function grantMade(c: Connection, type: number, skills?: number[]): Item {
    let made: Item[] = [];
    if (skills) ordered.push(skills);
    grant(c, [], GAIN.silent, () => (made = grant(c, [[type, 1]], GAIN.newAmulets)));
    return made[0];
}

// Wearing

const wornAt = (c: Connection, card: Card, slot: number) =>
    c.role.items.find(it => get(it, ITEM_ATTR.wearer) === card.ID && get(it, ITEM_ATTR.amuletSlot) === slot);
const slotRank = (slot: number) => (slot === 1 ? GM_ESKILL1_LEV_RANK : GM_ESKILL2_LEV_RANK);

/** A card has the skills of its amulets, and with two starshine amulets those of their master. */
function teach(c: Connection, card: Card): void {
    const worn = AMULET_SLOTS.map(slot => wornAt(c, card, slot)),
        skills = worn.flatMap(it => (it ? skillsOf(it) : Array<number>(AMULETSKILLNUM).fill(0))),
        star = Math.min(...worn.map(it => (it?.type === ITEM.starAmulet ? starOf(it) : 0))),
        master = s_amulet_master.Ins.QueryItem(s_card.Ins.getPositionById(card.TypeID), star)?.skillIdArr ?? [0, 0, 0];
    skills.forEach((skill, i) => setCardAttr(c, card, CARD_ATTR.firstAmuletSkill + i, skill));
    master.forEach((skill, i) => setCardAttr(c, card, CARD_ATTR.firstAmuletMasterSkill + i, skill));
    powerChanged(c);
    settlePower(c);
}

/** A worn amulet's attribute skills that work for its card. */
function workingSkills(item: Item, card: Card): number[] {
    const rules = StarShineAmuletMgr.Ins,
        info = infoOf(card),
        amulet = new VQItemInfo(item.uid, item.type);
    amulet.SetAttr(ITEM_ATTR.amuletMark, get(item, ITEM_ATTR.amuletMark));
    if (!rules.isGMELEsuit(amulet, info)) return [];
    return run(item, ITEM_ATTR.firstAttributeSkill, AMULET_BASE_SKILLS).filter(skill => rules.isGMPOSsuit(info, skill));
}

// The other skills of amulets count as the card's own.
powerSource((c, card) => {
    if (card.mainType !== CARD_KIND.godMercenary) return false;
    const working = AMULET_SLOTS.flatMap(slot => wornAt(c, card, slot) ?? []).flatMap(item => workingSkills(item, card)),
        master = Array.from({ length: GOD_MER_AMULET_MASTER_MAX }, (_, i) => cardAttr(card, CARD_ATTR.firstAmuletMasterSkill + i));
    return skillBonuses(card, [...bestOfEachSkill(working), ...master]);
});

function putOn(c: Connection, card: Card, slot: number, amulet?: Item): void {
    const move = (item: Item | undefined, wearer: number, to: number) => {
        if (!item) return;
        item.worn = wearer ? 1 : 0;
        setItemAttr(c, item, ITEM_ATTR.wearer, wearer);
        setItemAttr(c, item, ITEM_ATTR.amuletSlot, to);
    };
    move(wornAt(c, card, slot), 0, 0);
    move(amulet, card.ID, slot);
    teach(c, card);
}

on(MsgVX.AmuletWearReq, (c, cardUid, slot, _old, uid) => {
    const card = cardOf(c, cardUid),
        amulet = amuletOf(c, uid),
        isOpen = card?.mainType === CARD_KIND.godMercenary && AMULET_SLOTS.includes(slot) && infoOf(card).rank >= slotRank(slot),
        done = isOpen && !!amulet && !amulet.worn && skillsOf(amulet).some(Boolean);
    if (done) putOn(c, card, slot, amulet);
    c.send(MsgVX, 110, done);
});

on(MsgVX.AmuletTakeOffReq, (c, cardUid, slot, uid) => {
    const card = cardOf(c, cardUid),
        done = !!card && wornAt(c, card, slot)?.uid === uid;
    if (done) putOn(c, card, slot);
    c.send(MsgVX, 111, done);
});

// A rebirth empties the slots that close again.
onCardAttr((c, card, id, rank, old) => {
    if (id !== CARD_ATTR.rank || rank >= old) return;
    for (const slot of AMULET_SLOTS) if (rank < slotRank(slot) && wornAt(c, card, slot)) putOn(c, card, slot);
});

// Stars

/** Each star gained or lost moves one skill by a level. */
function moveStar(c: Connection, amulet: Item, step: 1 | -1): void {
    const star = starOf(amulet) + step,
        skills = skillsOf(amulet),
        movable = skills.filter(skill => skill && s_skill.Ins.Query(skill + step)),
        moved = pick(c.random, movable);
    if (moved) skills[skills.indexOf(moved)] += step;
    const recast = recasts(c)[amulet.uid];
    if (recast && recast.locked === moved) recast.locked += step;
    setItemAttr(c, amulet, ITEM_ATTR.amuletStar, star);
    if (get(amulet, ITEM_ATTR.amuletMark) === AMULET_MATERIAL) setItemAttr(c, amulet, ITEM_ATTR.amuletMark, 0);
    if (amulet.type === ITEM.starAmulet) {
        for (let i = AMULET_BASE_SKILLS; i < skills.length; i++)
            if (!skills[i] && !StarShineAmuletMgr.Ins.isLockedSkill(star, i + 1)) [skills[i]] = rollSkills(c, amulet.type, 1, skills);
        const level = 1 + Math.floor(star / STARS_PER_LEVEL),
            levelled = run(amulet, ITEM_ATTR.firstAttributeSkill, AMULET_BASE_SKILLS).map(skill => skillAtLevelOf(skill, level));
        setRun(c, amulet, ITEM_ATTR.firstAttributeSkill, levelled);
    }
    setRun(c, amulet, ITEM_ATTR.firstSkill, skills);
}

on(MsgVX.stSJAmuletComposeReq, (c, uid, protect, uids) => {
    const amulet = amuletOf(c, uid),
        row = amulet && s_amulet_compose.Ins.QueryEx(amulet.type, starOf(amulet));
    if (!row || uids.length !== row.selfNum || uids.includes(uid)) return c.send(MsgVX, 109, false, uid);
    const done = consume(
        c,
        uids.map(it => amuletOf(c, it, ITEM.amulet)),
        [
            [row.costType1, row.costNum1],
            [row.costType2, row.costNum2],
            [ITEM.amuletProtect, +protect],
        ],
    );
    if (done && c.random() * 10000 < row.sucRate) moveStar(c, amulet, 1);
    else if (done && !protect && c.random() * 10000 < row.falRat) moveStar(c, amulet, -1);
    c.send(MsgVX, 109, done, uid);
});

/** The amulets that its stars took, and half of their first cost. */
function returnsOf(amulet: Item | undefined): AmuletReturns {
    const table = s_amulet_compose.Ins,
        steps = amulet ? (table.QueryByType(amulet.type) ?? []).slice(0, starOf(amulet)).flatMap(([id]) => table.Query(id) ?? []) : [],
        half = Math.floor(steps.reduce((sum, row) => sum + row.costNum1, 0) / 2);
    return AmuletReturns.of({
        amuletNum: steps.reduce((sum, row) => sum + row.selfNum, 0),
        arr: half ? [AmuletReturn.of({ idItemType: steps[0].costType1, unItemAmount: half })] : [],
    });
}

on(MsgVX2.QueryDismantleAmuletItem, (c, uid) => c.send(MsgVX2, 102, returnsOf(amuletOf(c, uid, ITEM.amulet))));

on(MsgVX2.AskDismantleAmulet, (c, uid) => {
    const amulet = amuletOf(c, uid, ITEM.amulet),
        row = amuletCosts(ITEM.amulet),
        done = !!amulet && !!row && !amulet.worn && starOf(amulet) > 0 && pay(c, [[row.dismantle_cost_item1, row.dismantle_cost_num1]]);
    if (done) {
        const { amuletNum, arr } = returnsOf(amulet),
            skills = [skillsOf(amulet).map(skill => skillAtLevelOf(skill, 0)), ...Array<number[]>(amuletNum).fill([])];
        takeItems(c, [[uid, 1]]);
        ordered.push(...skills);
        grant(c, [[ITEM.amulet, skills.length], ...arr.map((it): Amount => [it.idItemType, it.unItemAmount])], GAIN.awardWindow);
    }
    c.send(MsgVX2, 103, done);
});

// Composing

on(MsgVX2.AmuletComposeReq, (c, uids) => {
    const type = amuletOf(c, uids[0])?.type ?? ITEM.amulet,
        done =
            type < ITEM.amulet &&
            uids.length === AMULETS_PER_COMPOSITION &&
            consume(
                c,
                uids.map(uid => amuletOf(c, uid, type)),
            );
    if (done) grantMade(c, type + 1);
    c.send(MsgVX2, 109, done);
});

const hasOneSkill = (item: Item) => !!skillsOf(item)[0] && !skillsOf(item)[1];

// The same skill twice becomes its next level; at the last one there is nothing to gain.
on(MsgVX2.AmuletPairReq, (c, firstUid, secondUid) => {
    const first = amuletOf(c, firstUid),
        second = first && amuletOf(c, secondUid, first.type);
    if (!second || ![first, second].every(hasOneSkill)) return c.send(MsgVX2, 108, false);
    const skills = [skillsOf(first)[0], skillsOf(second)[0]],
        best = Math.max(...skills),
        isSame = hasSkillKind(skills.slice(1), skills[0]);
    if ((isSame && s_skill.Ins.IsSkillMax(best)) || !consume(c, [first, second], [[ITEM.money, amuletPairPrice(first.type)]]))
        return c.send(MsgVX2, 108, false);
    grantMade(c, first.type, isSame ? [best + 1] : skills);
    c.send(MsgVX2, 108, true);
});

// Recasting

function recastCosts({ type }: Item): Amount[] {
    const row = amuletCosts(type);
    return row
        ? [
              [row.cost_item1, row.cost_num1],
              [row.cost_item2, row.cost_num2],
              [row.cost_item3, row.cost_num3],
          ]
        : [];
}

// The new amulet has as many skills as the old one, at the same levels, and the element that may have been paid for.
on(MsgVX3.AmuletRerollReq, (c, uid) => {
    const amulet = amuletOf(c, uid),
        done = !!amulet && consume(c, [amulet], recastCosts(amulet));
    if (done) {
        const old = skillsOf(amulet).filter(Boolean),
            rolled = rollSkills(c, amulet.type, Math.max(old.length, firstSkillsOf(amulet.type)), old),
            skills = rolled.map((skill, i) => skillAtLevelOf(skill, old[i] ?? 0)),
            made = grantMade(c, amulet.type, skills);
        if (made.type === ITEM.starAmulet) setItemAttr(c, made, ITEM_ATTR.amuletMark, get(amulet, ITEM_ATTR.amuletMark));
    }
    c.send(MsgVX3, 107, done);
});

on(MsgVX2.AmuletRecastSkillReq, (c, uid, materialUid, slot) => {
    const amulet = amuletOf(c, uid),
        material = amuletOf(c, materialUid, ITEM.amulet),
        old = amulet && starOf(amulet) >= AMULET_RECAST_STAR_LEV && skillsOf(amulet)[slot - 1],
        skill =
            old &&
            material &&
            pick(
                c.random,
                skillsOf(material).filter(it => it && !hasSkillKind(skillsOf(amulet), it)),
            );
    if (!old || !skill || !consume(c, [material], [[ITEM.recastStone, 1]])) return c.send(MsgVX2, 110, false);
    setRun(c, amulet, ITEM_ATTR.firstSkill + slot - 1, [skillAtLevelOf(skill, old)]);
    c.send(MsgVX2, 110, true);
});

on(MsgVX2.BuyRecastStoneReq, c => {
    const row = s_item_type.Ins.Query(ITEM.recastStone),
        done = !!row && pay(c, withPremium(c, [[row.emoney_type, row.emoney_price]]));
    if (done) grant(c, [[ITEM.recastStone, 1]], GAIN.silent);
    c.send(MsgVX2, 111, done);
});

/** By amulet: the rolled skills that wait, and the skill that a roll keeps. */
const recasts = roleState('amuletRecasts', () => ({}) as Record<number, { skills: number[]; locked: number }>);

on(MsgVX2.AmuletRecastInfoReq, (c, uid) => {
    const { skills = [], locked = 0 } = recasts(c)[uid] ?? {};
    c.send(MsgVX2, 104, uid, AmuletRecastInfo.of({ u32SkillArray: skills, u32LockedSkill: locked }));
});

on(MsgVX2.AmuletLockSkillReq, (c, uid, locked) => {
    const amulet = amuletOf(c, uid);
    if (amulet && (!locked || skillsOf(amulet, 2).includes(locked))) recasts(c)[uid] = { skills: recasts(c)[uid]?.skills ?? [], locked };
});

on(MsgVX2.AmuletRollSkillsReq, (c, uid) => {
    const amulet = amuletOf(c, uid),
        done = !!amulet && pay(c, recastCosts(amulet));
    if (done) {
        const locked = recasts(c)[uid]?.locked ?? 0,
            rolled = rollSkills(c, amulet.type, 2, skillsOf(amulet));
        recasts(c)[uid] = {
            skills: skillsOf(amulet, 2).map((old, i) => (old === locked || !old ? old : skillAtLevelOf(rolled[i], old))),
            locked,
        };
    }
    c.send(MsgVX2, 107, done);
});

on(MsgVX2.AmuletSaveRecastSkill, (c, uid) => {
    const amulet = amuletOf(c, uid),
        skills = recasts(c)[uid]?.skills ?? [],
        done = !!amulet && skills.length > 0;
    if (done) {
        setRun(
            c,
            amulet,
            ITEM_ATTR.firstSkill,
            skills.map((skill, i) => skillAtLevelOf(skill, skillsOf(amulet)[i])),
        );
        recasts(c)[uid].skills = [];
    }
    c.send(MsgVX2, 106, done);
});

// Marks, and the work on starshine amulets

on(MsgVX3.AskSetAmuletType, (c, uid, mark) => {
    const amulet = amuletOf(c, uid),
        choice = mark - StarShineAmuletMgr.Ins.ELEBEG,
        cost = STARSHINE_AMULET_CHANGE_COST_TYPE[choice];
    let done = false;
    if (amulet?.type === ITEM.amulet) done = mark <= AMULET_MATERIAL && !starOf(amulet) && !amulet.worn;
    else if (amulet?.type === ITEM.starAmulet && cost && mark !== get(amulet, ITEM_ATTR.amuletMark))
        done = pay(c, withPremium(c, [[cost, STARSHINE_AMULET_CHANGE_COST_NUM[choice] ?? 0]]));
    if (amulet && done) setRun(c, amulet, ITEM_ATTR.amuletMark, [mark]);
    c.send(MsgVX3, 102, done);
});

// The waiting skills are attributes of the amulet, so the client has them already.
on(MsgVX3.queryAmuletAttributeRecastInfoReq, (c, uid) => c.send(MsgVX3, 103, !!amuletOf(c, uid, ITEM.starAmulet)));

on(MsgVX3.RefineAmuletAttributeReq, (c, uid, autoBuy) => {
    const amulet = amuletOf(c, uid, ITEM.starAmulet),
        cost: Amount = [ITEM.recastStone, STARSHINE_AMULET_REFRESH_COST],
        done = !!amulet && pay(c, autoBuy ? withAutoBuy(c, ...cost) : [cost]);
    if (done) {
        const rolled = rollAttributeSkills(c).map((skill, i) => skillAtLevelOf(skill, get(amulet, ITEM_ATTR.firstAttributeSkill + i)));
        setRun(c, amulet, ITEM_ATTR.firstPendingSkill, rolled);
    }
    c.send(MsgVX3, 104, done);
});

on(MsgVX3.SaveAmuletAttributeReq, (c, uid) => {
    const amulet = amuletOf(c, uid, ITEM.starAmulet),
        done = !!amulet && !!get(amulet, ITEM_ATTR.firstPendingSkill);
    if (done) {
        const pending = run(amulet, ITEM_ATTR.firstPendingSkill, AMULET_BASE_SKILLS);
        setRun(
            c,
            amulet,
            ITEM_ATTR.firstAttributeSkill,
            pending.map((skill, i) => skillAtLevelOf(skill, get(amulet, ITEM_ATTR.firstAttributeSkill + i))),
        );
        setRun(c, amulet, ITEM_ATTR.firstPendingSkill, pending.fill(0));
    }
    c.send(MsgVX3, 105, done);
});

on(MsgVX3.ExchangeAmuletSkillReq, (c, uid, giverUid) => {
    const amulet = amuletOf(c, uid, ITEM.starAmulet),
        giver = amuletOf(c, giverUid, ITEM.amulet),
        done = !!amulet && !!giver && !giver.worn && !!skillsOf(giver)[0] && pay(c, [[ITEM.recastStone, STARSHINE_AMULET_INHERITED_COST]]);
    if (done) {
        const [own, given] = [amulet, giver].map(it => skillsOf(it, AMULET_BASE_SKILLS)),
            exchange = (kept: number[], taken: number[]) => kept.map((old, i) => (old && taken[i] ? skillAtLevelOf(taken[i], old) : old));
        setRun(c, amulet, ITEM_ATTR.firstSkill, exchange(own, given));
        setRun(c, giver, ITEM_ATTR.firstSkill, exchange(given, own));
    }
    c.send(MsgVX3, 106, done);
});

forVeteran(c => {
    if (c.role.items.some(it => IsAmuletItem(it.type))) return;
    fillUp(c, [
        [ITEM.recastStone, 500],
        [ITEM.amuletProtect, 20],
        [ITEM.amuletMaterialA, 50],
        [ITEM.amuletMaterialB, 50],
    ]);
    grant(
        c,
        [
            [ITEM.firstAmulet, 7],
            [ITEM.firstAmulet + 1, 2],
        ],
        GAIN.silent,
    );
    const starred: [type: number, stars: number[]][] = [
        [ITEM.amulet, [8, 2, 0, 0, 0, 0, 0, 0]],
        [ITEM.starAmulet, [12, 4]],
    ];
    for (const [type, stars] of starred)
        grant(c, [[type, stars.length]], GAIN.silent).forEach((amulet, i) => {
            while (starOf(amulet) < stars[i]) moveStar(c, amulet, 1);
        });
});
