// How worn cards are drawn. The pictures stand in art/character/looks.art.ts.
import { CARD_KIND } from '../../../game/constants/cardAttributes';
import type { LookRecord, LookRow } from '#game';
import { cardsOf } from '../growth';
import { range } from '../rows';

/** The ranks of each of the three pictures. Those above the last look like it. */
const TIERS = [[1], range(10, 20), [21]];
/** The pictures are twice as large as the map shows them. */
const HALF = { sU: 0.5, sD: 0.5 };

const ranked = (id: number, look: (tier: number) => LookRecord): LookRow[] =>
    TIERS.flatMap((ranks, i) => ranks.map(rank => ({ id, rank, data: look(i + 1) })));

const wing = (id: number, name: string) => ranked(id, tier => ({ ...HALF, rc: `${name}_${tier}`, mrc: `${name}_${tier}` }));

const mount = (id: number, name: string) =>
    ranked(id, tier => ({ ...HALF, rc: `${name}_${tier}`, mrc: `${name}_front_${tier}`, offRoleU: [6, 38], offRoleD: [6, 38] }));

const weapon = (id: number, name: string) =>
    ranked(id, tier => ({
        ...HALF,
        rc: `${name}_${tier}`,
        mrc: `${name}_${tier}`,
        drc: `${name}_show_${tier}`,
        offU: [48, 36],
        offD: [54, 40],
    }));

/** Scenes 1 and 2 are the map and the battle; 3 to 5 are windows. */
function talisman(id: number, name: string, onMap: string[], inBattle: string[], inWindows: string[]): LookRow[] {
    const shown = { wd: inWindows, cd: 8000, st: 3000 };
    const spk = { 1: { wd: onMap, cd: 60000, st: 3000 }, 2: { wd: inBattle, cd: 0, st: 2000 }, 3: shown, 4: shown, 5: shown };
    return ranked(id, tier => ({ ...HALF, mrc: `${name}_${tier}`, spk }));
}

const dress = (id: number, name: string): LookRow[] => [
    { id, sex: 1, data: { rc: `dress_${name}_male` } },
    { id, sex: 2, data: { rc: `dress_${name}_female` } },
];

const WEAPON = CARD_KIND.weapon;
const TIER_NAMES = [
    ['', 0xffffff],
    ['·華', 0x01c5f6],
    ['·極', 0xffc71c],
] as const;

/** The picture and name of each rank. @param byJob those that differ by job: the weapon that gains ranks */
const pictures = (byJob: boolean) =>
    cardsOf(CARD_KIND.wing, CARD_KIND.mount, WEAPON, CARD_KIND.talisman, CARD_KIND.ring)
        .filter(({ kind, isSkin }) => byJob === (kind === WEAPON && !isSkin))
        .flatMap(({ id, name }) =>
            TIER_NAMES.flatMap(([suffix, color], i) =>
                TIERS[i].map(rank => ({
                    type_id: id,
                    rank,
                    scaleX: 100,
                    scaleY: 100,
                    name: name + suffix,
                    color,
                    img: `look_${id}_${i + 1}_png`,
                })),
            ),
        );

export default {
    s_rank_pos: pictures(false).map((row, i) => ({ id: i + 1, ...row })),
    s_rank_pos_ex: range(1, 10).flatMap(job => pictures(true).map((row, i) => ({ id: 100 * job + i, ...row, job }))),
    // Cards that end in 0 or 9999 are worn only by the guard of the contests, who is nobody's player.
    wing_info: [
        ...wing(4000000, 'wing_frost'),
        ...wing(4000001, 'wing_dawn'),
        ...wing(4000002, 'wing_frost'),
        ...wing(4000003, 'wing_ember'),
    ],
    mount_info: [
        ...mount(5009999, 'mount_unicorn'),
        ...mount(5000001, 'mount_deer'),
        ...mount(5000002, 'mount_horse'),
        ...mount(5000003, 'mount_unicorn'),
    ],
    weapon_info: [
        ...weapon(6000000, 'weapon_thunder'),
        ...weapon(6000001, 'weapon_blade'),
        ...weapon(6000002, 'weapon_bow'),
        ...weapon(6000003, 'weapon_thunder'),
    ],
    talisman_info: [
        ...talisman(7000000, 'talisman_lamp', ['此關有人守。'], ['來者止步！'], ['想過此關，先過我這一關。']),
        ...talisman(
            7000001,
            'talisman_bead',
            ['{0}，慢慢走，別急。', '這裡的風好舒服。'],
            ['靜下心來，看準再出手！'],
            ['{0}，帶我一起上路吧！', '心靜，路就寬了。'],
        ),
        ...talisman(
            7000002,
            'talisman_bell',
            ['叮噹，前面有動靜！', '{0}，我想去看海。'],
            ['鈴聲一響，風平浪靜！'],
            ['{0}，聽見潮聲了嗎？', '有我在，什麼浪都不怕。'],
        ),
        ...talisman(
            7000003,
            'talisman_lamp',
            ['天黑了也別怕，有我呢。', '{0}，聞到花香了嗎？'],
            ['燈火不滅，邪祟退散！'],
            ['{0}，讓我替你照路吧！', '一盞燈，一程路。'],
        ),
    ],
    // Without a row of its own, 9000001 shows the figure of the job.
    dress_info: [...dress(9000000, 'moon'), ...dress(9000002, 'ember'), ...dress(9000003, 'moon')],
    formation_skin_info: ranked(10000001, tier => ({ mrc: `formation_${tier}` })),
    title_skin_info: [
        { id: 8000003, data: { mrc: 'title_peerless' } },
        { id: 8999998, data: { mrc: 'title_gods' } },
        { id: 8999999, data: { mrc: 'title_climb' } },
    ],
    halos_info: [
        { id: 22000001, data: { tag: { tag_A: 'halo_sprout' }, sX: 1 } },
        { id: 22000002, data: { tag: { tag_A: 'halo_star', tag_B: 'halo_starlight' }, sX: 1 } },
    ],
    maid_info: [{ id: 15000001, data: { rc: 'azure_maiden', mrc: 'azure_maiden' } }],
    // The badges of mercenaries and pets grow after the rebirth.
    title_info: [2, 3].flatMap(type => range(21, 40).map(rank => ({ type, rank, scale: 1.2 }))),
};
