import { Ins, Observer } from '#core';
import {
    ACTIVITY,
    askToPay,
    BsnsSerInfoMgr,
    clockText,
    EVT_ACTIVITY_INFO,
    EVT_MARRIAGE,
    EVT_WEDDING_PACKAGE,
    HOUR_SECONDS,
    ITEM,
    MainCommon,
    MARRIAGE_PACKAGE_INFO,
    NAV_PAGE,
    partN,
    REBUY_MARRIAGE_PACKAGE_INTERVAL,
    s_gift,
    s_item_type,
    ui,
    VQComAttrMgr,
    WND,
    WndBase,
    WndNavMgr,
} from '#game';
import { MarriageMgr, MsgQOLM, PACKAGE, openPlayer } from '#late';
import type { WeddingPackagesSkin } from '#types';
import { TEXT } from '#texts';

const REBUY_HOURS = Math.ceil(REBUY_MARRIAGE_PACKAGE_INTERVAL / HOUR_SECONDS);

const buy = (type: number) => MsgQOLM.BuyMarriagePackageReq(type).send();

/** The packages of which one is needed to propose. */
export class WndMarriageFeast extends WndBase<WeddingPackagesSkin> {
    static get Ins(): WndMarriageFeast {
        return Ins(WndMarriageFeast);
    }
    static wnd = { id: WND.marriagePackages, skin: 'WeddingPackagesSkin' };

    /** The prices shown are those of the discount. */
    private isCheaper = false;
    /** The player to whom the buyer wants to propose; 0 for none. */
    wooed = 0;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        MarriageMgr.Ins.getSortConfigs().forEach((type, i) => {
            const place = partN(this.curSkin, 'package', i + 1);
            this.AddEvtObj(place?.bt, () => this.onBuy(type));
            ui.SetStr(place?.wname, TEXT.luxuriousWedding + type - 1);
            ui.SetImg(place?.ring, `wedding_ring_${3 - i}_png`);
        });
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.weddingRulesTitle, TEXT.weddingRules));
        ui.SetStr(this.curSkin?.notes, TEXT.weddingRules);
    }

    override OnInit(): void {
        super.OnInit();
        // Somebody may accept the player's proposal meanwhile.
        for (const event of [EVT_ACTIVITY_INFO, EVT_MARRIAGE]) this.listen(Observer, event, this.OnUpdateUI);
        this.listen(Observer, EVT_WEDDING_PACKAGE, this.onBought);
        this.every(1000, this.showTime);
        BsnsSerInfoMgr.Ins.CheckInit(ACTIVITY.marriageDiscount);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const mgr = MarriageMgr.Ins,
            isCheaper = mgr.isDiscount();
        this.isCheaper = isCheaper;
        this.showTime();
        mgr.getSortConfigs().forEach((type, i) => {
            const place = partN(this.curSkin, 'package', i + 1),
                { costType, costNum, idGift } = MARRIAGE_PACKAGE_INFO[type]!;
            if (!place) return;
            MainCommon.ShowGift(s_gift.Ins.QueryImm(idGift), 6, 'item', place);
            ui.ShowCtrl(place.act_flag, isCheaper);
            ui.showInLayout(place.cost_g, isCheaper);
            ui.SetText(place.cost_num, costNum);
            ui.SetImgEx(place.dis_cost_img, costType);
            ui.SetText(place.dis_cost_num, mgr.getCostNum(type));
            ui.SetEnable(place.bt, !mgr.isMarried() && mgr.isBetterType(type, mgr.getInfo().ringLev));
        });
    }

    private showTime(): void {
        const isCheaper = MarriageMgr.Ins.isDiscount(),
            left = isCheaper ? BsnsSerInfoMgr.Ins.GetLeftTime(ACTIVITY.marriageDiscount) : 0;
        if (isCheaper !== this.isCheaper) return this.OnUpdateUI();
        ui.ShowCtrl(this.curSkin?.lft_time_g, left > 0);
        ui.SetText(this.curSkin?.lft_time, clockText(left));
    }

    /** Premium money that makes up for missing gift money. */
    private missing(type: number): number {
        return Math.max(0, MarriageMgr.Ins.getCostNum(type) - VQComAttrMgr.Ins.QueryAmount(ITEM.giftMoney));
    }

    /** Names the price as it is now; nothing when the package can't be bought. */
    private question(type: number): string {
        const mgr = MarriageMgr.Ins,
            state = mgr.getFeastState(type),
            { costType } = MARRIAGE_PACKAGE_INFO[type]!;
        if (state === PACKAGE.tooDear && costType === ITEM.giftMoney) return ui.text(TEXT.askBuyWeddingWithPremium, this.missing(type));
        if (state !== PACKAGE.first) return '';
        const name = ui.text(TEXT.luxuriousWedding + type - 1);
        return ui.text(TEXT.askBuyWedding, mgr.getCostNum(type), s_item_type.Ins.QueryName(costType), name);
    }

    private onBuy(type: number): void {
        const mgr = MarriageMgr.Ins,
            state = mgr.getFeastState(type),
            { costType } = MARRIAGE_PACKAGE_INFO[type]!;
        if (state === PACKAGE.waits) return void ui.refuse(TEXT.weddingPurchaseInterval, REBUY_HOURS);
        if (state === PACKAGE.better || (state === PACKAGE.first && type === mgr.getBestType())) return void buy(type);
        if (state === PACKAGE.tooDear) {
            if (costType !== ITEM.giftMoney) return MainCommon.ItemUnEnoughTips(costType, mgr.getCostNum(type));
            if (!MainCommon.requireItems(ITEM.premiumMoney, this.missing(type))) return;
        }
        askToPay(
            () => this.question(type),
            () => buy(type),
        );
    }

    /** Back to the wooed player, else on to the couple's page. A jump would close the award, which is shown over it. */
    private onBought(): void {
        const { wooed } = this;
        if (!MarriageMgr.Ins.isBuyed()) return this.OnUpdateUI();
        this.SimpleClose();
        WndNavMgr.Ins.popPage();
        if (wooed) openPlayer(wooed);
        else ui.openFor(WND.navigation, NAV_PAGE.marriage);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.wooed = 0;
    }
}
