import { askToBuy, SHOP, VQShopMgr, WND } from '#game';
import type { Plays } from '#play';

export default {
    samples: { [WND.buyQuantity]: () => askToBuy(VQShopMgr.Ins.GetShopArr(SHOP.mine)[0]) },
} satisfies Plays;
