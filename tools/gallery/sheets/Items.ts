import { ArrayCollection, Image, ItemRenderer } from '#engine';
import type { GalleryItemsSkin, ItemNameSkin, ItemSkin } from '#types';
import { goods, showGoods } from '../goods';
import { Sheet } from '../Sheet';

const HEROES = ['swordman_male', 'mage_female', 'archer_male', 'fairy_female', 'guard_male', 'monk_male', 'fox_female'];

export class CellRow extends ItemRenderer {
    override dataChanged(): void {
        showGoods(this as unknown as ItemSkin, this._data);
    }
}

class NamedRow extends ItemRenderer {
    override dataChanged(): void {
        const { goos_icon, goods_name } = this as unknown as ItemNameSkin;
        showGoods(goos_icon as unknown as ItemSkin, this._data);
        goods_name.text = this._data.name;
    }
}

export class Items extends Sheet<GalleryItemsSkin> {
    readonly skinId = 'galleryItemsSkin';
    readonly title = '物品';

    ready({ cells, named, heads, cards }: GalleryItemsSkin): void {
        cells.itemRenderer = CellRow;
        cells.dataProvider = new ArrayCollection(goods);
        named.itemRenderer = NamedRow;
        named.dataProvider = new ArrayCollection(goods.slice(3, 8));
        for (const hero of HEROES) {
            heads.addChild(new Image(`head_${hero}_png`));
            cards.addChild(new Image(`card_${hero}_png`));
        }
    }
}
