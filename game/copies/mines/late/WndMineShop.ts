import { Ins, Observer } from '#core';
import {
    AchieveMgr,
    ATTR,
    CfgOpFunc,
    EVT_SHOP_GOODS,
    EVT_SHOPS,
    GOAL,
    goodsLayout,
    hasUseOfReset,
    ITEM,
    JUMP,
    MainCommon,
    MsgShop,
    SerTimeMgr,
    SHOP,
    ShopItemTbl,
    shopResetsLeft,
    ui,
    VQAchObserver,
    VQAttrObserver,
    VQShopMgr,
    WND,
} from '#game';
import { SHOP_TICK_MS, SHOP_WND, WndShopBase } from '#late';
import type { MineShopSkin } from '#types';
import { TEXT } from '#texts';

const hasPrivilege = () => AchieveMgr.Ins.isCanGetOrDone(GOAL.minePrivilege);

/** What the mine currency buys. Its free resets grow with the VIP level and with the mines' privilege. */
export class WndMineShop extends WndShopBase<MineShopSkin> {
    static get Ins(): WndMineShop {
        return Ins(WndMineShop);
    }
    static wnd = { id: WND.mineShop, skin: 'MineShopSkin', ...SHOP_WND };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('get_new', this.onReset);
        this.AddEvt('get1', this.offerPrivilege);
        this.AddEvt('empty', () => MainCommon.ItemUnEnoughTips(ITEM.mineCurrency));
        ui.InitList(this.curSkin?.list, [], ShopItemTbl, goodsLayout());
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_SHOPS, this.OnUpdateUI);
        this.listen(Observer, EVT_SHOP_GOODS, () => {
            this.showGoods();
            this.showReset();
        });
        this.listen(VQAttrObserver, ATTR.vipLevel, this.showReset);
        this.listen(VQAchObserver, GOAL.minePrivilege, this.showReset);
        this.every(SHOP_TICK_MS, this.showTime);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.showHead(SHOP.mine, TEXT.mineShopHint, ITEM.mineCurrency);
        this.showGoods();
        this.showReset();
        this.showTime();
    }

    private showGoods(): void {
        ui.SetListData(this.curSkin?.list, [...VQShopMgr.Ins.GetShopArr(SHOP.mine)]);
    }

    private showReset(): void {
        const { curSkin: skin } = this,
            left = shopResetsLeft(SHOP.mine),
            isOver = !left && hasPrivilege(),
            isUseless = left > 0 && !hasUseOfReset(SHOP.mine);
        if (!skin || !VQShopMgr.Ins.GetShopByType(SHOP.mine)) return;
        ui.ShowCtrl(skin.play_flag, left > 0 && !isUseless);
        ui.toggleAbleShow(skin.get_new, !isOver && !isUseless, isOver ? TEXT.noMineShopRefreshesLeft : TEXT.mineShopUntouched);
        ui.SetBtnText(skin.get_new, ui.text(left || hasPrivilege() ? TEXT.refreshMineShop : TEXT.getMoreMineShopRefreshes));
        ui.SetStr(skin.free_num, isOver ? TEXT.noMineShopRefreshesLeft : TEXT.freeMineShopRefreshes, left);
    }

    private showTime(): void {
        this.showCountdown(SerTimeMgr.Ins.NowRelSec + SerTimeMgr.Ins.getLeftTimeToday());
    }

    private offerPrivilege(): void {
        this.leaveFor(() => CfgOpFunc(JUMP.minePrivilege));
    }

    private onReset(): void {
        if (!VQShopMgr.Ins.GetShopByType(SHOP.mine)) return;
        if (shopResetsLeft(SHOP.mine)) MsgShop.AskShopReset2(SHOP.mine).send();
        else if (!hasPrivilege()) this.offerPrivilege();
    }
}
