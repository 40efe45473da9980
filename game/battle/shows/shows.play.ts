import { WND, ui } from '#game';
import type { Plays } from '#play';

export default {
    samples: {
        [WND.skillShowDetail]: () => ui.openFor(WND.skillShowDetail, '3 跑回原位', '0 ms  [12]'),
    },
} satisfies Plays;
