// The host's open-data context: it takes the game's messages, and draws made-up friends into the shared canvas.
import { calls, type Callback } from './core';
import { ask } from './sheet';

/**
 * Sorted from the strongest down, since the position in this list serves as the rank: 980000,
 * 813400, 675122 and so on, each 17% below the last.
 */
const FRIENDS = ['阿哲', '小滿', '老周', '圓圓', '大樹', '可可', '阿寬', '晴晴', '石頭', '米米', '阿飛', '糖糖', '冬瓜', '星仔'].map(
    (nickname, i) => ({
        nickname,
        battlepower: Math.round(980000 * 0.83 ** i),
    }),
);
/**
 * 14 friends at 7 a page make 2 pages.
 */
const IN_ROW = 5,
    ON_PAGE = 7,
    PAGES = Math.ceil(FRIENDS.length / ON_PAGE);
const IMAGE = 2;

const canvas = document.createElement('canvas');
/**
 * What the messages have set so far. Closing clears `opened` alone, so the page and the row's
 * start are kept for the next opening.
 */
let opened: any,
    type = '',
    firstInRow = 0,
    page = 0;

/** Friends who accepted since the page was loaded, and the listeners who want to hear of it. */
export const invitations = { count: 0, onChange: null as Callback | null };

/**
 * The index picks the colour as well as the name, so a friend looks the same in every view.
 */
function drawFace(pen: CanvasRenderingContext2D, index: number, x: number, y: number, size: number): void {
    pen.fillStyle = `hsl(${index * 67} 55% 58%)`;
    pen.beginPath();
    pen.arc(x + size / 2, y + size / 2, size / 2, 0, 2 * Math.PI);
    pen.fill();
    Object.assign(pen, { fillStyle: '#fff', font: `bold ${size * 0.34}px sans-serif`, textAlign: 'center', textBaseline: 'middle' });
    pen.fillText(FRIENDS[index].nickname, x + size / 2, y + size / 2);
}

function drawText(pen: CanvasRenderingContext2D, element: any, top: number, values: Record<string, unknown>): void {
    // Fills in `${name}` and `${data.name}` alike: "${data.id}" with an id of 8 becomes "8". A
    // name missing from the values is written as "undefined".
    const { val, x, y, font, textAlign, lineWidth, strokeStyle, fillStyle } = element,
        text = val.replace(/\$\{(?:data\.)?(\w+)\}/g, (_: string, name: string) => values[name]);
    Object.assign(pen, { font, textAlign, lineWidth, strokeStyle, fillStyle, textBaseline: 'top', lineJoin: 'round' });
    // The outline goes first, so that the filling covers its inner half.
    if (strokeStyle) pen.strokeText(text, x, top + y);
    pen.fillText(text, x, top + y);
}

function draw(): void {
    const pen = canvas.getContext('2d')!;
    // Clears before the check below, so that closing leaves an empty canvas.
    pen.clearRect(0, 0, canvas.width, canvas.height);
    if (!opened) return;
    if (type === 'share') {
        const { x, y, width, gap } = opened.key;
        // Wraps around the end of the list: a row that starts at 10 shows friends 10, 11, 12, 13
        // and 0.
        for (let i = 0; i < IN_ROW; i++) drawFace(pen, (firstInRow + i) % FRIENDS.length, x + i * (width + gap), y, width);
    } else if (type === 'share_gift') drawFace(pen, opened.key.idx, 0, 0, canvas.height);
    else if (type === 'rank') {
        const { elements, repeat } = opened.uiInfo;
        for (const element of elements) drawText(pen, element, 0, { curPage: page + 1, totalPage: PAGES });
        FRIENDS.slice(page * ON_PAGE, (page + 1) * ON_PAGE).forEach((friend, i) => {
            // Counts through the whole list, so the second page starts at index 7 and shows rank
            // 8, while `top` starts again from 0.
            const index = page * ON_PAGE + i,
                top = i * (repeat.height + repeat.dtY);
            for (const element of repeat.elements)
                if (element.type === IMAGE) drawFace(pen, index, element.x, top + element.y, element.width);
                else drawText(pen, element, top, { ...friend, id: index + 1 });
        });
    }
}

const COMMANDS: Record<string, (message: any) => unknown> = {
    // An opened message has the fields of its own type, so a change of type drops it; `draw` would
    // look for fields that aren't there.
    type: ({ key }) => {
        if (key !== type) opened = null;
        type = key;
    },
    open: message => (opened = message),
    close: () => (opened = null),
    // Grows without limit; `draw` brings it back into the list.
    refresh: () => (firstInRow += IN_ROW),
    prepage: () => (page = Math.max(0, page - 1)),
    nextpage: () => (page = Math.min(PAGES - 1, page + 1)),
    // The count goes up before the listener is called, so that the listener can read the new
    // number.
    async invite() {
        if (!(await ask('share'))) return;
        invitations.count++;
        invitations.onChange?.();
    },
};

export const openDataContext = {
    canvas,
    postMessage(message: { command: string }): void {
        calls.push(['postMessage', message]);
        COMMANDS[message.command]?.(message);
        // Drawing waits for the end of the game's current code, so a canvas that it resizes after
        // posting, which clears it, is still filled.
        queueMicrotask(draw);
    },
};
