import { stroke, svg } from './pen';

/** Numbers that rise from the heads. Texts may name a word in its short or its full characters. */
const SHORT: Record<string, string> = { 閃: '闪', 擊: '击', 會: '会', 擔: '担', 萬: '万', 億: '亿' };
const SIGNS = '0123456789+-.%x萬億';

interface Look {
    size: number;
    /** Colours from above to below, and of the outline. */
    fill: [string, string];
    line: string;
    words: string;
}

const FONTS: Record<string, Look> = {
    hurt: { size: 42, fill: ['#fff0dc', '#ff6a4a'], line: '#5a0f0c', words: '' },
    crit: { size: 56, fill: ['#fff8c0', '#ffb01f'], line: '#7a1c04', words: '暴擊' },
    blood: { size: 42, fill: ['#f2ffd8', '#58d94f'], line: '#0d4a1f', words: '暴會心一擊' },
    damage: { size: 42, fill: ['#ffffff', '#a9d4ff'], line: '#1c2f6a', words: '閃避' },
    hurt1: { size: 40, fill: ['#fbe6ff', '#c06af0'], line: '#3f1266', words: '分擔' },
    blow_heart: { size: 58, fill: ['#fff0f4', '#ff4f7a'], line: '#6a0a2c', words: '會心一擊' },
    shield: { size: 40, fill: ['#f0ffff', '#4fd0e0'], line: '#0c4a5e', words: '吸收' },
};

export interface Letter {
    /** All characters that it stands for. */
    chars: string[];
    svg: string;
}

/** The letters of each font; a letter's picture is wider than the letter. */
export function fonts(): Record<string, { height: number; letters: Letter[] }> {
    return Object.fromEntries(Object.entries(FONTS).map(([name, { size, fill, line, words }]) => {
        const room = Math.round(size * 1.5), height = Math.round(size * 1.3);
        const letter = (c: string) => svg(room, height,
            `<defs><linearGradient id='f' x1='0' y1='0' x2='0' y2='1'><stop offset='.2' stop-color='${fill[0]}'/><stop offset='.85' stop-color='${fill[1]}'/></linearGradient></defs>`
            // The font's figures are broad; its words are not.
            + `<g transform='translate(${room / 2} ${size * 1.02}) scale(${/[0-9]/.test(c) ? .8 : .92} 1)'><text font-family='Dela Gothic One' font-size='${size}' text-anchor='middle' fill='url(#f)' ${stroke(line, size * .2)} paint-order='stroke'>${c}</text></g>`);
        return [`${name}_fnt`, { height, letters: [...SIGNS, ...words].map(c => ({ chars: SHORT[c] ? [c, SHORT[c]] : [c], svg: letter(c) })) }];
    }));
}
