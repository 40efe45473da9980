import type { IMsgShop } from '#game';

/** The goods of one shop. */
export class VQShop {
    ClearData(): void {}
    AddShopItemEx(_good: IMsgShop.GoodsListItem): void {}
    UpdataOneGoodBuyNum(_good: number, _bought: number): void {}
    ReplaceShopItemToEnd(_good: number): void {}
    /** Whether it has something that the player can buy now. */
    CanBuyAny(): boolean {
        return false;
    }
}
