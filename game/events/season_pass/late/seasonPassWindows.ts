import { Ins, Observer } from '#core';
import {
    AddRmbMgr,
    CommonItemTbl,
    DEPTH,
    EVT_SEASON_PASS,
    EVT_SEASON_PASS_EXP_BOUGHT,
    rowLayout,
    s_gift,
    s_rmbpackage_lev,
    ui,
    WND,
    WndBase,
} from '#game';
import { packageContents, packagePriceText, s_swl_lev, SwlLevAwardTbl, SwlMgr } from '#late';
import type { SeasonPassAwardsSkin, SeasonPassExperienceSkin, SeasonPassUnlockSkin } from '#types';
import { TEXT } from '#texts';

/** Sells the advanced pass, with all that it will bring. */
export class WndSwlAdvance extends WndBase<SeasonPassUnlockSkin> {
    static get Ins(): WndSwlAdvance {
        return Ins(WndSwlAdvance);
    }
    static wnd = { id: WND.seasonPassUnlock, skin: 'SeasonPassUnlockSkin', zVal: DEPTH.eventAwards, need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list1, [], CommonItemTbl, rowLayout());
        ui.InitList(this.curSkin?.list2, [], CommonItemTbl, rowLayout());
        this.AddClickCTEvt('bth_buy', () => AddRmbMgr.Ins.PrepareToBuy2(SwlMgr.Ins.cfg.rmbPkgId));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_SEASON_PASS, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { rmbPkgId, rmbPkgGiftId } = SwlMgr.Ins.cfg;
        if (SwlMgr.Ins.has_advance_unlocked) return this.SimpleClose();
        ui.SetListData(this.curSkin?.list1, packageContents(rmbPkgId, s_gift.Ins.QueryImm(rmbPkgGiftId)));
        ui.SetListData(this.curSkin?.list2, s_swl_lev.Ins.queryAllExtraGifts());
        const price = s_rmbpackage_lev.Ins.Query(rmbPkgId) && packagePriceText(rmbPkgId);
        ui.SetBtnText(this.curSkin?.bth_buy, ui.text(TEXT.unlockPassFor, price));
    }
}

/** All levels at a glance. */
export class WndSwlAwards extends WndBase<SeasonPassAwardsSkin> {
    static get Ins(): WndSwlAwards {
        return Ins(WndSwlAwards);
    }
    static wnd = { id: WND.seasonPassAwards, skin: 'SeasonPassAwardsSkin', zVal: DEPTH.eventAwards, need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], SwlLevAwardTbl);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_SEASON_PASS, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetListData(this.curSkin?.list, s_swl_lev.Ins.queryAllIds());
    }
}

/** Sells experience; at first as much as the next level takes. */
export class WndSwlBuyLev extends WndBase<SeasonPassExperienceSkin> {
    static get Ins(): WndSwlBuyLev {
        return Ins(WndSwlBuyLev);
    }
    static wnd = { id: WND.seasonPassExperience, skin: 'SeasonPassExperienceSkin', zVal: DEPTH.eventAwards, need_black: true };

    /** 0 until the next level's need is known. */
    private buyNum = 0;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('bth1', () => this.change(this.buyNum - 1));
        this.AddEvt('bth2', () => this.change(this.buyNum + 1));
        this.AddEvt('bth3', () => this.change(Infinity));
        this.AddClickCTEvt('bth_buy', () => SwlMgr.Ins.reqBuyExp(this.buyNum));
    }

    override OnInit(): void {
        super.OnInit();
        this.buyNum = 0;
        this.listen(Observer, EVT_SEASON_PASS, this.OnUpdateUI);
        this.listen(Observer, EVT_SEASON_PASS_EXP_BOUGHT, this.SimpleClose);
    }

    private change(count: number): void {
        this.buyNum = Math.max(1, Math.min(count, SwlMgr.Ins.getMaxLevMoreExp()));
        this.showPurchase();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const next = SwlMgr.Ins.getNextLevItem(),
            need = SwlMgr.Ins.getNextLevReqExp();
        if (next) {
            ui.SetText(this.curSkin?.num1, need);
            ui.SetText(this.curSkin?.num2, next.getGiftItems().length);
            this.buyNum ||= need;
        }
        this.showPurchase();
    }

    private showPurchase(): void {
        const { swlExpPrice, swlExpCostItem } = SwlMgr.Ins.cfg;
        ui.SetText(this.curSkin?.buy_num, this.buyNum);
        ui.SetText(this.curSkin?.cost_num, swlExpPrice * this.buyNum);
        ui.SetImgEx(this.curSkin?.icon, swlExpCostItem);
    }
}
