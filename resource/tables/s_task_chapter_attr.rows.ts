import { EFFECT } from './growth';
import type { Rows } from './rows';

const CHAPTERS = ['初到雲津', '蘆花深處', '風起山谷', '星落荒原', '王陵秘影'];

export default {
    s_task_chapter_attr: CHAPTERS.map((title, i) => {
        const chapter = i + 1;
        return {
            id: chapter,
            title,
            task_type: 8,
            task_chapter: chapter,
            attr_type1: EFFECT.attack,
            attr_val1: 100 * chapter,
            attr_type2: EFFECT.defence,
            attr_val2: 60 * chapter,
            attr_type3: EFFECT.life,
            attr_val3: 300 * chapter,
            attr_img: `chapter_${chapter}_png`,
            bg_img: `chapter_bg_${chapter}_png`,
            book_ani: 'quill',
        };
    }),
} satisfies Rows;
