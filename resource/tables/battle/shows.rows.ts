import skills from '../base/s_skill.json';
import jobs from '../character/jobs.rows';
import { range, type Rows } from '../rows';
import elementSkills from '../s_sj_element_skill.json';
import {
    act,
    banner,
    blinkTo,
    clones,
    companion,
    elementNotice,
    fade,
    flash,
    flyOff,
    fromSky,
    grey,
    hit,
    hitInTurn,
    knock,
    knockInTurn,
    leap,
    leapToPoint,
    lob,
    onCaster,
    onField,
    onTargets,
    onTargetsInTurn,
    resize,
    runHome,
    runIn,
    runTo,
    shake,
    shoot,
    skinNotice,
    sound,
    spin,
    swell,
    trail,
    type ShowEvent,
} from './showEvents';

/** A step begins at its time; while the caster leaps or runs, that time stands still. */
type Step = [time: number, ...events: ShowEvent[]];
type Show = [description: string, ...steps: Step[]];

const SHOW = {
    strike: 101,
    combo: 102,
    arrow: 103,
    orb: 104,
    fire: 105,
    ice: 106,
    wood: 107,
    heal: 108,
    buff: 109,
    ward: 110,
    clones: 111,
    cloneStrike: 112,
    grand: 113,
    elementSkill: 114,
    skinSkill: 115,
    whirl: 116,
    volley: 117,
    orbs: 118,
    smash: 119,
    curse: 120,
    flameCut: 121,
};
/** Between two foes whom a strike on all reaches. */
const GAP = 50;
const GRAND_BANNER = 2;

const swing = (at: number): Step => [at, act('atk'), sound('slash')];
const cut = (at: number, share: number, push: number): Step => [
    at,
    hit(share, 'hit_spark'),
    onTargets('slash', { height: 0.5, turned: true }),
    knock(push),
    sound('hit'),
];
/** A spell leaves the caster's hand 550 ms after the show begins. */
const conjure = (tone: string, circle: string): Step[] => [
    [0, onCaster(circle, { layer: 'back' }), onCaster(`gather_${tone}`, { height: 0.5 })],
    swing(300),
];
const strikeAll = (at: number, effect: string): Step[] => [
    [at, onTargetsInTurn(effect, GAP), shake(6, 360)],
    [at + 90, hitInTurn(100, GAP), knockInTurn(16, GAP), sound('hit')],
    [at + 500],
];
const bless = (tone: string, circle: string, effect: string): Step[] => [
    ...conjure(tone, circle),
    [550, onTargets(effect)],
    [700, hit(100)],
    [1100],
];
const strike: Step[] = [[0, leap(70), onCaster('dust', { layer: 'back' })], swing(1), cut(250, 100, 20)];
const fall: Step[] = [[0, act('die')], [600]];

const SHOWS: Record<number, Show> = {
    1: ['走近一擊', [0, runTo(70)], ...strike.slice(1)],
    3: ['跑回原位', [0, runHome]],
    5: ['倒下', ...fall],
    6: ['離場', [0, fade(1, 0, 220), onCaster('die', { height: 0.2 })]],
    7: ['擊飛', [0, act('hurt', false), onCaster('hit_crit', { height: 0.5, scale: 1.4 }), flyOff(5.5)]],
    11: ['進場', [0, runIn]],
    12: ['復活', [0, onCaster('revival'), sound('jiesuo'), fade(0, 1, 500), flash(0xffe9a3, 900)], [950]],
    16: ['受擊', [0, act('hurt', false)]],
    17: ['倒下（變身中）', [0, act('die'), grey(0, 1, 400)], [600]],
    21: ['狂暴開始', [0, swell(1, 1.2, 250), flash(0xff3020, 400)]],
    22: ['狂暴結束', [0, swell(1.2, 1, 250)]],

    [SHOW.strike]: ['躍前一擊', ...strike],
    [SHOW.combo]: [
        '三連斬',
        [0, leap(70), trail('dust', 200, 70)],
        swing(1),
        cut(250, 30, 8),
        swing(400),
        cut(650, 30, 8),
        swing(800),
        cut(1050, 40, 30),
        [1051, shake(5, 240)],
    ],
    [SHOW.smash]: [
        '重擊',
        [0, onCaster('gather_red', { height: 0.5 }), resize(1, 1.25, 300)],
        [300, leap(74, 130, 0.9), spin(-360, 260)],
        swing(301),
        [550, hit(100, 'hit_crit', 1.4), onTargets('burst', { height: 0.4 }), knock(40), shake(8, 300), sound('hit')],
        [700, resize(1.25, 1, 150)],
    ],
    [SHOW.whirl]: [
        '迴旋斬',
        [0, leap(60, 90, 1.1)],
        swing(1),
        [180, onField('whirl', 1.5, 'front')],
        [250, hit(50, 'hit_spark'), knock(12), sound('hit')],
        swing(400),
        [580, onField('whirl', 1.8, 'front')],
        [650, hit(50, 'hit_spark'), knock(28), sound('hit')],
    ],
    [SHOW.flameCut]: [
        '烈焰斬',
        [0, onCaster('gather_red', { height: 0.5 })],
        [300, leap(76, 70), trail('dust', 200, 70)],
        swing(301),
        cut(550, 100, 30),
        [551, onTargets('strike_fire', { scale: 1.2 }), shake(6, 240)],
        [1000],
    ],
    [SHOW.arrow]: ['射箭', [0, act('atk')], [250, shoot(100, 'fly_arrow', 2.6, 60), sound('slash')]],
    [SHOW.volley]: [
        '連珠箭',
        [0, onCaster('gather_green', { height: 0.5 })],
        [250, act('atk')],
        [500, shoot(40, 'fly_arrow', 3.4, 0, 1.2), sound('slash')],
        [850, act('atk')],
        [1100, shoot(60, 'fly_arrow', 3.4, 0, 1.7), sound('slash')],
    ],
    [SHOW.orb]: ['法球', swing(0), [250, lob(100, 'fly_orb', 2.2, 70)]],
    [SHOW.orbs]: ['聚能法球', ...conjure('blue', 'circle_blue'), [550, lob(100, 'fly_orb', 1.8, 150, 1.9)]],
    [SHOW.fire]: ['烈焰焚野', ...conjure('red', 'circle_red'), [301, fromSky('fly_meteor', 620)], ...strikeAll(900, 'strike_fire')],
    [SHOW.ice]: ['寒冰突刺', ...conjure('blue', 'circle_blue'), ...strikeAll(550, 'strike_ice')],
    [SHOW.wood]: ['荊棘叢生', ...conjure('green', 'circle_green'), ...strikeAll(550, 'strike_wood')],
    [SHOW.heal]: ['治療', ...bless('green', 'circle_green', 'heal')],
    [SHOW.buff]: ['增益', ...bless('gold', 'ground_ring', 'power')],
    [SHOW.ward]: ['護盾', ...bless('blue', 'circle_blue', 'ward')],
    [SHOW.curse]: [
        '減益',
        ...conjure('blue', 'circle_blue'),
        [300, companion('fox_female', 'd_atk', 50, -30, 0.8)],
        [550, onTargets('burst_violet', { height: 0.5 }), hit(100), knock(10), sound('hit')],
        [950],
    ],
    [SHOW.clones]: [
        '影分身',
        [0, onCaster('gather_blue', { height: 0.5 })],
        [300, onCaster('die', { height: 0.4 }), clones(SHOW.cloneStrike, 140)],
    ],
    [SHOW.cloneStrike]: ['分身一擊', [0, blinkTo(170)], [1, leap(64, 0, 1.2)], swing(2), cut(250, 100, 24), [420, fade(0.5, 0, 160)]],
    [SHOW.grand]: [
        '必殺・萬劍',
        [0, banner(GRAND_BANNER), onCaster('gather_gold', { height: 0.5, scale: 1.4 }), onCaster('power')],
        [450, leapToPoint(260, 160, [330, 650], [380, 620])],
        [451, onCaster('ground_ring', { layer: 'back', scale: 1.6 }), act('atk'), sound('slash')],
        [500, fromSky('fly_sword', 340)],
        [840, hit(40, 'hit_crit'), knock(10), shake(5, 240), sound('hit')],
        [900, fromSky('fly_sword', 340, 1.6), act('atk')],
        [1240, onTargets('strike_light'), hit(60, 'hit_crit', 1.3), knock(30), shake(10, 480), sound('hit')],
        [1750],
    ],
    [SHOW.elementSkill]: [
        '元素技（全隊）',
        [0, elementNotice],
        [500, onField('ground_ring', 3.4, 'back')],
        [800, onField('strike_light', 2, 'front'), shake(6, 360)],
        [900, hit(100, 'hit_crit'), sound('hit')],
        [1500],
    ],
    [SHOW.skinSkill]: [
        '幻化技（全隊）',
        [0, skinNotice],
        [600, onField('burst', 2.2, 'front'), onTargets('strike_light')],
        [700, hit(100, 'hit_spark'), sound('hit')],
        [1500],
    ],
};

/** For skills of these categories a look may have shows of its own. */
const CATEGORY = { plain: 1, single: 2 };
/** The hero's skill at a position, in all three lines of jobs. */
const hero = (position: number) => [1000, 1100, 1200].map(line => line + position);
const PLAIN_ATTACK = 1000;

/** Skill types by show. All others are shown as a plain attack. */
const SKILLS: [show: number, types: number[], category?: number][] = [
    [SHOW.strike, [0, PLAIN_ATTACK], CATEGORY.plain],
    [SHOW.combo, [...hero(1), 2012], CATEGORY.single],
    [SHOW.smash, [2001, 2007, 2113], CATEGORY.single],
    [SHOW.volley, [2002]],
    [SHOW.whirl, hero(2)],
    [SHOW.clones, hero(3)],
    [SHOW.grand, [...hero(8), 2108, 2114, 2115, 2116]],
    [SHOW.flameCut, [2011, 2101]],
    [SHOW.fire, [2105]],
    [SHOW.ice, [2010, 2102, 2106]],
    [SHOW.wood, [2009]],
    [SHOW.curse, [2014]],
    [SHOW.heal, [2103, 2107, 2111]],
    [SHOW.ward, [...hero(4), 2104, 2110]],
    [SHOW.buff, [2109, 2112]],
    [SHOW.elementSkill, range(2207, 2210)],
    [SHOW.skinSkill, [...range(2201, 2206), 2211, 2212, ...range(2221, 2232)]],
];

const events = new Map<string, unknown[]>();
/** Equal events share a row. */
function eventId(event: ShowEvent): unknown {
    const key = JSON.stringify(event);
    if (!events.has(key)) events.set(key, [events.size + 1, ...event]);
    return events.get(key)![0];
}

const shows = Object.entries(SHOWS).map(([id, [description, ...steps]]) => ({
    id: Number(id),
    description,
    steps: steps.map(([time, ...all]) => [time, ...all.map(eventId)]),
}));
const nameOf = (type: number) => {
    const first = type * 1000 + 1;
    return skills.s_skill.find(([id]) => id === first)?.[1] ?? jobs.s_skill.find(({ id }) => id === first)?.name;
};
/** Skills of a whole side have a banner window instead. */
const shouted = SKILLS.filter(([show]) => show !== SHOW.elementSkill && show !== SHOW.skinSkill).flatMap(([, types]) =>
    types.filter(type => type > PLAIN_ATTACK),
);

/** Looks that attack from afar. */
const ARCHERS = ['archer_male', 'fire_bowman'],
    CASTERS = ['mage_female', 'fairy_female', 'monk_male', 'fox_female', 'night_dancer', 'star_sage', 'vine_healer', 'wood_priest'];

export default {
    SkillShowMgr: shows.map(it => [it.id, it.steps]),
    skilldesc: shows.map(it => [it.id, it.description]),
    SkillEventMgr: [...events.values()],
    SkillInfoMgr: SKILLS.flatMap(([show, types, category = 0]) => types.map(type => [type, show, category])),
    s_look_show: [...ARCHERS.map(look => [look, [SHOW.arrow, SHOW.volley]]), ...CASTERS.map(look => [look, [SHOW.orb, SHOW.orbs]])],
    s_skill_roar: [...shouted, 2013].map(type => [type, nameOf(type)]),
    s_skill_cd: elementSkills.s_sj_element_skill.map(([, , cards, skill]) => [skill, cards > 2 ? 1 : 2, 3]),
} satisfies Rows;
