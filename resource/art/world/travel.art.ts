// The world map, the transitions between maps, and the pictures of the windows about idle gains.
import { STAGES } from '../../tables/world/stages.rows';
import { animsOf, fade, sparkle, times, wave } from '../effects';
import { figure } from '../figures';
import { along } from '../ground';
import { PROPS } from '../land';
import { moves } from '../moves';
import { at, C, dot, n, oval, path, stroke, svg, word } from '../pen';
import { PEOPLE } from '../people';
import type { Art } from '../recipes';
import { cloud, dice, sky } from '../scenery';
import { buildings } from './buildings';
import { beast, campfire, framed, hoard, moon, person, SEASONS, SNOW_PINE, stand, thing, vista, type Season } from './vistas';

const { spring, autumn, winter, dusk, sand, night } = SEASONS;
const line = (width = 3) => stroke(C.line, width);

// The world map

const MAP = { width: 660, height: 2460 };
/** Where the stages lie, from the first at the bottom; `WorldMapSkin` has its entries there. */
const STOPS = Array.from({ length: 16 }, (_, i): [number, number] => [i === 15 ? 330 : [130, 340, 530, 320][i % 4], 2350 - i * 142]);

const peak = (x: number, y: number, size: number, fill: string, cap = '#ffffff') => at(x, y, path('M-60 0 L-8 -92 Q0 -102 8 -92 L60 0 Q0 12 -60 0Z', fill, line())
    + path('M2 -96 L58 -1 Q34 4 14 5 L20 -36 L4 -52Z', C.line, "opacity='.16'") + path('M-24 -63 L-7 -92 Q0 -100 7 -92 L24 -63 L10 -70 L0 -58 L-10 -70Z', cap), size);
const lake = (x: number, y: number, size: number) => at(x, y, oval(0, 0, 84, 38, '#f0dba8') + oval(0, 0, 76, 31, '#55c4de', stroke('#ffffff', 3)) + path('M-44 -6 q10 -6 20 0 M20 10 q10 -6 20 0', 'none', stroke('#ffffff', 3)), size);
const reeds = (x: number, y: number) => times(4, i => path(`M${x + i * 9} ${y} q0 -24 ${i * 3 - 4} -40`, 'none', stroke('#3f8f45', 3)) + oval(x + i * 12 - 4, y - 44, 4, 10, '#fff6dc', line(1.5)));

function landmarks(): string[] {
    const all = Object.entries(buildings()), building = (name: string) => stand(0, 10, all.find(([key]) => key.includes(name))![1], .46);
    return [
        lake(-30, -8, .8) + stand(30, -4, PROPS.house, .36) + stand(-48, 0, PROPS.boat, .36),
        lake(0, -16, 1) + reeds(-66, -12) + reeds(36, -22),
        peak(-38, 0, .9, '#7fa8b8') + peak(40, 4, .75, '#93bcc4'),
        oval(0, -8, 66, 22, '#8a7a9c', line()) + oval(0, -10, 46, 12, '#4c4479') + thing(0, -44, 'star', .9),
        building('dungeon'),
        stand(-40, -4, PROPS.pine, .5) + stand(40, -4, PROPS.pine, .5) + stand(0, 4, PROPS.pine, .6) + cloud(0, -24, .5, '#ffffffb0', '#ffffff'),
        building('war'),
        lake(0, -16, 1.05) + moon(30, -62, 22),
        peak(-36, 0, .8, '#c8563a', '#f0a070') + peak(30, 4, 1, '#dc6a42', '#f8b888'),
        lake(0, -12, 1) + stand(-10, -6, PROPS.boat, .5) + stand(62, -10, PROPS.maple, .4),
        stand(0, 4, PROPS.house, .42) + stand(-74, 4, PROPS.lamp, .6) + stand(66, 4, PROPS.lamp, .6),
        building('trial'),
        building('expedition'),
        peak(-34, 0, 1, '#a9bfe4') + peak(40, 4, .8, '#c4d6f0') + stand(0, 8, SNOW_PINE, .36),
        building('lair'),
        cloud(0, -6, .8, '#ffffff', '#c9c0f0') + building('palace'),
    ];
}

function worldMap(): string {
    const { width, height } = MAP, roll = dice(17), way = along([[-30, 2420], ...STOPS]), road = `M${way.map(([x, y]) => `${n(x)} ${n(y)}`).join(' L')}`;
    /** What covers the land, from the north. */
    const belts: ((x: number, y: number) => string)[] = [
        (x, y) => roll(0, 1) < .5 ? peak(x, y, n(roll(.5, .8)), '#b3bfe6') : cloud(x, y, .36, '#ffffff', '#c9c0f0'),
        (x, y) => roll(0, 1) < .3 ? peak(x, y, .55, '#c4d6f0') : stand(x, y, SNOW_PINE, .34),
        (x, y) => roll(0, 1) < .3 ? peak(x, y, .5, '#dba468', '#f5d9a0') : path(`M${x - 40} ${y} q30 -30 50 -14 q14 10 34 14`, '#f5dfa8', stroke('#c99a52', 3)),
        (x, y) => stand(x, y, PROPS.maple, .33),
        (x, y) => roll(0, 1) < .25 ? peak(x, y, .55, '#c8744a', '#f0b080') : stand(x, y, PROPS.maple, .3),
        (x, y) => stand(x, y, PROPS.pine, .36),
        (x, y) => stand(x, y, roll(0, 1) < .3 ? PROPS.rock : PROPS.tree, .32),
        (x, y) => stand(x, y, roll(0, 1) < .4 ? PROPS.cherry : PROPS.tree, .32),
    ];
    const spots: [number, number][] = [];
    for (let i = 0; i < 2500; i++) {
        const x = n(roll(10, width - 10)), y = n(roll(50, height)), isFar = (points: number[][], room: number, up = 0) => points.every(([a, b]) => Math.hypot(a - x, b - y + up) > room);
        if (isFar(way, 46, 18) && isFar(STOPS, 118, 16) && isFar(spots, 56)) spots.push([x, y]);
    }
    return svg(width, height, sky(width, height, '#b9b0ee', '#e6eefb', '#ecdcae', '#e6c67a', '#d4b058', '#a9c068', '#74b86c', '#8cd068', '#9cd874')
        + path(road, 'none', stroke('#8a5a2c', 28, .8)) + path(road, 'none', stroke('#f6e3b8', 22)) + path(road, 'none', `${stroke('#c8452f', 4)} stroke-dasharray='2 14'`)
        + spots.sort((a, b) => a[1] - b[1]).map(([x, y]) => belts[Math.min(belts.length - 1, Math.floor(y / height * belts.length))](x, y)).join('')
        + landmarks().map((mark, i) => at(...STOPS[i], oval(0, 0, 80, 26, '#fff6dc', "opacity='.6'") + mark)).join(''));
}

const plate = (fill: string, edge: string) => svg(150, 40, path('M12 3 H138 L148 20 L138 37 H12 L2 20Z', fill, stroke(edge, 3)));

/** The figures that a player may have. */
const HEROES = ['swordman', 'archer', 'guard', 'monk', 'shadow'].map(name => `${name}_male`).concat(['mage', 'fairy', 'moon', 'fox', 'rogue'].map(name => `${name}_female`));
/** Marks the stage on which the player is. */
const pin = (name: string) => svg(76, 100, path('M38 97 L20 64 H56Z', 'url(#gold)', line()) + dot(38, 38, 35, 'url(#gold)', line()) + dot(38, 38, 28, '#bfe6ff')
    + `<defs><clipPath id='face'>${dot(38, 38, 28, '#000')}</clipPath></defs><g clip-path='url(#face)'>${at(40, 114, figure(PEOPLE[name], { ...moves(PEOPLE[name].weapon).show.poses[0], weapon: 178, arm: [30, 10] }), .85)}</g>`);

// Scenes

const party = (x: number, y: number, size: number) => beast(x - 130 * size, y + 4, 'fox', size * .85, -1) + person(x - 30 * size, y - 6 * size, 'mage_female', 'run', size, -1) + person(x + 105 * size, y, 'swordman_male', 'run', size, -1);
const tip = (season: Season, body: string) => framed(600, 440, vista(600, 440, season, 1.4) + body);
const strip = (season: Season, body = '') => framed(580, 280, vista(580, 280, season) + body);

export default {
    sheet: () => ({
        bg65_png: plate('#5d6282', '#2b1a3a'), bg65_1_png: plate('url(#head)', '#f2b943'), 
        ...Object.fromEntries(HEROES.map(name => [`bg117_${name}_png`, pin(name)])),
        stage_flag_png: svg(48, 60, path('M10 56 V6', 'none', stroke('#5a2f0c', 5)) + path('M12 6 Q26 2 44 10 L36 20 L44 30 Q26 24 12 30Z', 'url(#red)', line(2.4)) + path('M18 17 l5 5 l9 -10', 'none', stroke('#ffffff', 3.4))),
        stage_go_png: svg(104, 54, path('M14 3 H90 Q101 3 101 14 V30 Q101 41 90 41 H61 L52 51 L43 41 H14 Q3 41 3 30 V14 Q3 3 14 3Z', 'url(#btnGold)', stroke('#8a4d17', 3)) + word('前往', 24, 52, 31, '#ffffff', '#8a4d17', 5)),
        rise_arrow_png: svg(44, 32, path('M3 10 H24 V3 L41 16 L24 29 V22 H3Z', 'url(#t-green)', stroke('#17693a', 2.4))),
    }),
    singles: () => ({
        world_map_jpg: worldMap(),
        ...Object.fromEntries(STAGES.map((name, i) => [`mn_${String(i).padStart(2, '0')}_png`, svg(420, 130, word(name, 104, 210, 104, 'url(#gold)', '#3a1c10', 14))])),
        transition_jpg: svg(2760, 1560, vista(2760, 1560, spring, 3, .6) + party(1400, 1230, 1.8)),
        transition_night_jpg: svg(1380, 780, vista(1380, 780, night, 1.6, .78) + moon(930, 130, 40)),
        pic011_png: tip(spring, party(320, 380, 1.5)),
        pic012_png: tip(autumn, person(100, 370, 'mage_female', 'stand', 1.4, -1) + person(250, 390, 'guard_male', 'stand', 1.6, -1) + thing(335, 300, 'shield', 1.3) + person(490, 385, 'goblin', 'atk', 1.5)),
        pic013_png: tip(winter, person(400, 390, 'demon_king', 'show', 1.8) + hoard(170, 335, .9) + thing(170, 200, 'sword', 1.4, 'violet')),
        pic014_png: tip(night, moon(490, 80, 38) + person(110, 385, 'swordman_male', 'stand', 1.5, -1) + campfire(250, 385, 1.4) + hoard(440, 325, 1.1)),
        pic016_png: tip(spring, stand(400, 330, Object.entries(buildings()).find(([key]) => key.includes('palace'))![1], 1.1) + person(110, 400, 'swordman_male', 'show', 1.6, -1) + person(230, 410, 'fairy_female', 'show', 1.4, -1)),
        stage_scene_9001_png: strip(spring), stage_scene_9003_png: strip(autumn), stage_scene_9002_png: strip(winter), stage_scene_9006_png: strip(dusk), stage_scene_9007_png: strip(sand),
        pic001_png: strip(night, moon(490, 60, 28) + person(170, 245, 'swordman_male', 'stand', 1.2, -1) + campfire(290, 245, 1.1) + beast(410, 245, 'fox', 1.1)),
        pic002_png: strip(spring, party(200, 245, 1.1) + hoard(460, 195, .9)),
        pic003_png: strip(autumn, person(120, 245, 'mage_female', 'show', 1.25, -1) + hoard(290, 195, 1) + person(460, 245, 'axe_male', 'show', 1.25)),
        pic004_png: strip(winter, person(130, 245, 'swordman_male', 'atk', 1.25, -1) + beast(290, 245, 'slime_blue', 1.1) + hoard(460, 195, .9)),
        ...Object.fromEntries(['夜宿荒原', '一路順風', '滿載而歸', '踏雪尋寶'].map((text, i) => [`vxwd521_${i + 1}_png`, svg(220, 64, word(text, 46, 110, 48, 'url(#gold)', '#3a1c10', 9))])),
        idle_chest_png: framed(580, 200, vista(580, 200, night, .8, .72) + hoard(440, 108, 1.1)),
    }),
    anims: () => animsOf({
        ditu_xz: { count: 10, rate: 10, room: [110, 80, 110, 50], draw: t => oval(0, 0, 86, 30, 'none', stroke('#fff3b0', n(5 + wave(t)))) + fade(1 - t, oval(0, 0, n(86 + 18 * t), n(30 + 10 * t), 'none', stroke('#ffd45a', 5)))
            + times(4, i => sparkle(-75 + i * 50, -((t + i * .27) % 1) * 66, 8 * Math.sin((t + i * .27) % 1 * Math.PI) + .5)) },
    }),
} satisfies Art;
