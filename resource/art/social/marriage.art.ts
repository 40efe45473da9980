import type { Art } from '../recipes';

export default {
    aliases: { line_26_png: 'wedding_ring_3_png' },
    // Experience goes from one to the other.
    animAliases: { chuangong1: 'rise' },
} satisfies Art;
