import { svg } from './pen';

/** Puts a body drawn around the point 0, 0 on a canvas that reaches `left`, `top`, `right`, `bottom` from there. */
export function canvas(body: string, [left, top, right, bottom]: number[], scale = 1): string {
    return svg(Math.ceil((left + right) * scale), Math.ceil((top + bottom) * scale), `<g transform='scale(${scale}) translate(${left} ${top})'>${body}</g>`);
}
