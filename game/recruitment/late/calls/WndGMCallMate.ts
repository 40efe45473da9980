import { Ins, UIMgr, UIEffect } from '#core';
import {
    Flag,
    FLAG,
    GodMerMgr,
    isCalled,
    MainCommon,
    openInFront,
    partN,
    s_item_type,
    SHOP,
    ui,
    VQCardInfoMgr,
    VQComAttrMgr,
    WND,
    type s_shop_item,
} from '#game';
import { cardOfGood, missingFor, previewCard, showBornSkills, showLargeBody, WndCallBase } from '#late';
import type { CallMateSkin } from '#types';
import { TEXT } from '#texts';

const SLOTS = [0, 1, 2, 3];
const QUALITY_EFFECTS: Record<number, string> = { 5: 'kuang_2', 6: 'ui_pinzhikuang6', 7: 'ui_pinzhikuang7' };

/** A call shop with a button for each good, and the chosen good's card on a stage. */
export abstract class WndGMCallMate extends WndCallBase<CallMateSkin> {
    OpenFor(shopType: number): void {
        this.shopType = shopType;
        this.selectId = 0;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddRbtEvt('rbt_mer0', () => this.select(ui.GetSelectionVal(this.curSkin?.rbt_mer0)));
        this.AddEvt('bt_pre', () => this.curItem && previewCard(cardOfGood(this.curItem).id));
        this.AddEvt('from', () => this.curItem && this.showSources(this.curItem));
    }

    override OnInit(): void {
        super.OnInit();
        this.listenFlag(FLAG.gmCall, this.OnUpdateUI);
    }

    protected showGood(skin: CallMateSkin, good: s_shop_item): void {
        for (const i of SLOTS) {
            const card = this.shopArr[i] && cardOfGood(this.shopArr[i]),
                glow = partN(skin, 'ani', i);
            ui.ShowCtrl(partN(skin, 'g_skill_', i), !!card);
            if (!card) continue;
            ui.SetBtnText(partN(skin, 'rbt_mer', i), card.name);
            ui.SetImg(partN(skin, 'frame', i), MainCommon.frameOf(card.quality));
            ui.SetImg(partN(skin, 'head', i), MainCommon.getPetIconByTypeId(card.id));
            ui.ShowCtrl(partN(skin, 'flag_', i), !!Flag.Get(FLAG.gmCall, this.shopType, i));
            if (QUALITY_EFFECTS[card.quality]) UIEffect.AddEffectFront(glow, QUALITY_EFFECTS[card.quality]);
            else UIEffect.DelSeqAni(glow);
        }
        const card = cardOfGood(good);
        ui.SetSelectionVal(skin.rbt_mer0, this.selectId);
        showLargeBody(skin.body, card.id);
        ui.SetText(skin.mName, card.name);
        ui.SetText(skin.position_desc, card.position_desc);
        ui.ShowCtrl(skin.is_got, isCalled(good));
        MainCommon.setPositionImg(skin.position, card.id);
        MainCommon.SetPointByQua(skin.pet_quality, card.quality, card.subType);
        showBornSkills(skin.skills, card, VQCardInfoMgr.Ins.GetCardInfoByTypeId(card.id));
    }

    protected showSources(good: s_shop_item): void {
        ui.openFor(WND.itemSources, good.usCellType, missingFor(good));
    }
}

/** The first call shop, where premium money makes up for missing cost items. */
export class WndGMCallMate1 extends WndGMCallMate {
    static get Ins(): WndGMCallMate1 {
        return Ins(WndGMCallMate1);
    }
    static wnd = { id: WND.mateCall, skin: 'CallMateSkin' };

    override OpenFor(shopType: number): void {
        super.OpenFor(shopType);
        UIMgr.Ins.OpenWindow(WND.mateCall);
    }

    protected override showGood(skin: CallMateSkin, good: s_shop_item): void {
        super.showGood(skin, good);
        const held = VQComAttrMgr.Ins.QueryAmount(good.usCellType);
        ui.SetTextByFlag(skin.cost_item_num, ui.text(TEXT.progressOfNeeded, held, good.unCellPrice), held >= good.unCellPrice);
        ui.showInLayout(skin.own_cost_item_desc, false);
    }

    protected override showDiscount(): void {
        super.showDiscount();
        const isCheaper = GodMerMgr.Ins.HasDiscount();
        ui.SetBtnText(this.curSkin?.bt_get, ui.text(isCheaper ? TEXT.summonGodCheaper : TEXT.summonGod));
        ui.ShowCtrl(this.curSkin?.icon_img, isCheaper);
    }

    protected override onCostShort(good: s_shop_item): void {
        const cost = s_item_type.Ins.Query(good.usCellType);
        if (this.shopType === SHOP.mateCalls && cost) ui.openFor(WND.callCostShort, cost, good.unCellPrice, this.shopType, good.goodID);
        else this.showSources(good);
    }
}

/** The second call shop. */
export class WndGMCallGodMer extends WndGMCallMate {
    static get Ins(): WndGMCallGodMer {
        return Ins(WndGMCallGodMer);
    }
    static wnd = { id: WND.godMercenaryCall, skin: 'CallMateSkin' };

    protected override shopType: number = SHOP.godCalls;

    override OpenFor(shopType: number): void {
        super.OpenFor(shopType);
        UIMgr.Ins.OpenWindow(WND.godMercenaryCall);
    }

    /** Spar comes from spare chips. */
    protected override showSources(): void {
        openInFront(WND.godKingSpar);
    }
}
