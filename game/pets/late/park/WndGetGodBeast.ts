import { Ins, Observer, UIMgr } from '#core';
import {
    ACT_TYPE,
    askToPay,
    BaseItemRenderer,
    DEPTH,
    EVT_SHOP_GOODS,
    ITEM,
    MainCommon,
    rowLayout,
    s_card,
    s_map,
    type s_shop_item,
    SHOP,
    SHOW_SOURCE,
    ui,
    VQActivityMapMgr,
    VQAttrObserver,
    VQShopMgr,
    WND,
    WndBase,
} from '#game';
import { GOOD_LIMIT, openPetRules, s_shop_limit, showBeast, showPetCell } from '#late';
import type { BeastShopSkin, BeastShopTblSkin } from '#types';
import { TEXT } from '#texts';

/** The card that the first good of each beast shop gives; the other goods follow in the cards' order. */
const FIRST_BEAST: Record<number, number> = { [SHOP.godBeasts]: 3000024, [SHOP.holyBeasts]: 3000047 };

const beastOfGood = (good: s_shop_item): number => FIRST_BEAST[good.shopType] + (good.goodID % 1000) - 1;
const goodOfBeast = (shopType: number, typeId: number) => VQShopMgr.Ins.GetShopArr(shopType).find(good => beastOfGood(good) === typeId);

/** A god beast may be bought again; a holy beast is owned once its limit is used up. */
const isOwned = (good: s_shop_item): boolean => (good.shopType === SHOP.godBeasts ? good.hasByeNum > 0 : good.isSoldOut);

/** Whether the player could buy a beast now. */
export function GetActGodBeastFlag(shopType: number, typeId: number): boolean {
    const good = goodOfBeast(shopType, typeId);
    return !!good?.usCellType && !good.isSoldOut && good.checkBuyCost() && s_shop_limit.Ins.buyLimit(good.goodID);
}

/** Base of the two beast shops: a row of beasts, of which one is selected. */
abstract class WndBeastShopBase extends WndBase<BeastShopSkin> {
    protected shopType = 0;
    private selIndex = 0;
    protected abstract readonly costItemType: number;
    protected abstract readonly rules: [title: number, text: number];

    protected abstract obtain(good: s_shop_item, name: string): void;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('rule', () => openPetRules(...this.rules));
        this.AddClickCTEvt('bt_get', () => {
            const good = this.selected,
                type = good && s_card.Ins.Query(beastOfGood(good));
            if (type) this.obtain(good, type.name);
        });
        ui.InitList(this.curSkin?.list, [], GetGodBeastTbl, rowLayout(8));
    }

    override OnInit(): void {
        super.OnInit();
        this.selIndex = 0;
        this.listen(Observer, EVT_SHOP_GOODS, this.OnUpdateUI);
        this.listen(VQAttrObserver, this.costItemType, this.OnUpdateUI);
        VQShopMgr.Ins.fill(this.shopType);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, selected: good } = this;
        if (!skin || !good) return;
        const select = (index: number) => () => {
            this.selIndex = index;
            this.OnUpdateUI();
        };
        ui.SetListData(
            skin.list,
            this.goods.map((it, i): BeastRow => ({ good: it, isSelected: it === good, select: select(i) })),
        );
        showBeast(skin.pet, beastOfGood(good));
        MainCommon.showCost(skin.cost_item_img, skin.cost_item_num, good.usCellType, good.unCellPrice);
        const lack = this.lackFor(good);
        ui.SetText(skin.desc_text, lack);
        ui.ShowCtrl(skin.buy, !lack);
        ui.ShowCtrl(skin.cost, !good.isSoldOut);
        if (good.isSoldOut) ui.toggleAbleShow(skin.bt_get, false, TEXT.holyBeastAlreadySummoned);
        else ui.toggleAbleShow(skin.bt_get, good.checkBuyCost(), () => good.checkBuyCost(1, true));
    }

    private get goods(): s_shop_item[] {
        return VQShopMgr.Ins.GetShopArr(this.shopType);
    }

    private get selected(): s_shop_item | undefined {
        return this.goods[this.selIndex];
    }

    /** What the player must reach before he may buy; empty for nothing. */
    protected lackFor(_good: s_shop_item): string {
        return '';
    }

    protected buy(good: s_shop_item): void {
        if (good.checkBuyCost(1, true)) VQShopMgr.Ins.sendOrder(good, 1);
    }
}

interface BeastRow {
    good: s_shop_item;
    isSelected: boolean;
    select(): void;
}

class GetGodBeastTbl extends BaseItemRenderer<BeastShopTblSkin, BeastRow> {
    static skin = 'BeastShopTblSkin';

    override OnCreateTbl(): void {
        this.AddEvt('card', () => this.data.select());
        this.AddEvt('bt_pre', () => ui.openFor(WND.cardShowOff, beastOfGood(this.data.good), SHOW_SOURCE.preview));
    }

    override OnDataChg(): void {
        const { good, isSelected } = this.data;
        showPetCell(this.parts.card, beastOfGood(good), isSelected);
        ui.ShowCtrl(this.parts.bt_pre, isSelected);
        ui.ShowCtrl(this.parts.is_got, isOwned(good));
    }
}

export class WndGetGodBeast extends WndBeastShopBase {
    static get Ins(): WndGetGodBeast {
        return Ins(WndGetGodBeast);
    }
    static wnd = { id: WND.godBeasts, skin: 'BeastShopSkin', zVal: DEPTH.petActivity, need_black: true };

    protected readonly costItemType = ITEM.godBeastCostItem;
    protected readonly rules: [number, number] = [TEXT.godBeastRulesTitle, TEXT.godBeastRules];

    OpenFor(shopType: number = SHOP.godBeasts): void {
        this.shopType = shopType;
        UIMgr.Ins.OpenWindow(WND.godBeasts);
    }

    protected obtain(good: s_shop_item, name: string): void {
        if (!isOwned(good)) return this.buy(good);
        askToPay(
            () => ui.text(TEXT.askSummonBeastAgain, name, good.unCellPrice),
            () => this.buy(good),
        );
    }
}

export class WndGetShenBeast extends WndBeastShopBase {
    static get Ins(): WndGetShenBeast {
        return Ins(WndGetShenBeast);
    }
    static wnd = { id: WND.holyBeasts, skin: 'BeastShopSkin', zVal: DEPTH.petActivity, need_black: true };

    protected readonly costItemType = ITEM.holyBeastCostItem;
    protected readonly rules: [number, number] = [TEXT.holyBeastRulesTitle, TEXT.holyBeastRules];

    OpenFor(shopType: number = SHOP.holyBeasts): void {
        this.shopType = shopType;
        UIMgr.Ins.OpenWindow(WND.holyBeasts);
    }

    IsGodBeastGot(typeId: number): boolean {
        const good = goodOfBeast(SHOP.holyBeasts, typeId);
        return !!good && isOwned(good);
    }

    protected obtain(good: s_shop_item): void {
        if (s_shop_limit.Ins.buyLimit(good.goodID)) this.buy(good);
        else ui.refuse(TEXT.summonNeedsMapPassed, s_map.Ins.Query(s_shop_limit.Ins.GetLimit1(good.goodID))?.name ?? '');
    }

    protected override lackFor({ goodID }: s_shop_item): string {
        const limits = s_shop_limit.Ins,
            value = limits.GetLimit1(goodID);
        if (limits.buyLimit(goodID)) return '';
        switch (limits.GetLimitType(goodID)) {
            case GOOD_LIMIT.level:
                return ui.text(TEXT.beastOpensAtLevel, value);
            case GOOD_LIMIT.mapPassed:
                return ui.text(TEXT.beastOpensAtStage, s_map.Ins.GetMapIndex(ACT_TYPE.equipmentCopy, value));
            case GOOD_LIMIT.power:
                return ui.text(TEXT.beastOpensAtPower, MainCommon.MoneyFormate(value));
            case GOOD_LIMIT.mapReached:
            case GOOD_LIMIT.mapPassed2: {
                // A player who stands on the map may try to buy, and is told that he must beat it first.
                const map = VQActivityMapMgr.Ins.isFighted(value, false) ? null : s_map.Ins.Query(value);
                return map ? ui.text(TEXT.beastOpensAtMap, map.name) : '';
            }
            default:
                return '';
        }
    }
}
