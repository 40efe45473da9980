import type { ItemSkin } from '#types';

/** Something to put into a cell. */
export interface Goods {
    name: string;
    icon: string;
    quality: number;
    count?: string;
    level?: string;
}

export const goods: Goods[] = [
    { name: '粗布卷軸', icon: 'scroll_png', quality: 1, count: 'x9' },
    { name: '回春藥水', icon: 'potion_green_png', quality: 2, count: 'x20' },
    { name: '靈泉藥水', icon: 'potion_blue_png', quality: 3, count: 'x10' },
    { name: '秘傳卷軸', icon: 'scroll_violet_png', quality: 4, count: 'x3', level: '+4' },
    { name: '琥珀寶石', icon: 'gem_gold_png', quality: 5, count: 'x200' },
    { name: '火鳳蛋', icon: 'egg_png', quality: 6, count: 'x1', level: 'Lv.3' },
    { name: '青龍劍', icon: 'sword_gold_png', quality: 7, level: '+12' },
    { name: '月光寶盒', icon: 'box_violet_png', quality: 8, count: 'x5萬' },
    { name: '天帝印', icon: 'medal_gold_png', quality: 9, level: 'Lv.99' },
];

/** Fills a cell. */
export function showGoods(cell: ItemSkin, { icon, quality, count = '', level = '' }: Goods): void {
    cell.quality.source = `bg023_${quality}_png`;
    cell.item.source = icon;
    cell.num.text = count;
    cell.str.text = level;
}
