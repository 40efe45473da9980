import { loc_shop_data_item, type IMsgShop, type shop_item } from '#game';

/** A good that the server has sent. */
export class ser_shop_data_item extends loc_shop_data_item {
    private readonly sentItems: shop_item[];

    constructor(record: IMsgShop.GoodsListItem) {
        super();
        this.goodID = record.nGoodsID;
        this.title = record.szTitle;
        this.uOldPrice = record.u32OldPrice;
        this.canbyeNum = record.MaxNum;
        this.u8Unlock = record.u8Unlock;
        this.saleLev = record.saleLev;
        this.vipLev = record.vipLev;
        this.costInfo = record.costItemInfo;
        this.sentItems = record.lstItemInfo.map(it => ({ idItemType: it.idItemType, unItemAmount: it.u32ItemNum }));
    }

    override get itemObj(): shop_item[] {
        return this.sentItems;
    }
}
