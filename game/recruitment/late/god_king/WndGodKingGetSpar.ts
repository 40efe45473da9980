import type { Label } from '#engine';
import { EFFECT_POS, Ins, Observer, UIMgr, UIEffect } from '#core';
import {
    BaseItemRenderer,
    CARD_ATTR,
    CountStepper,
    DEPTH,
    EVT_ITEM_USED,
    EVT_ITEMS,
    GOD_KING_QUALITY,
    GOD_MER_RES_OPEN_LEV,
    GodKingAltarMgr,
    MainCommon,
    MsgCard2,
    partN,
    s_card,
    s_card_star_cost,
    s_item_type,
    ui,
    VQAttrObserver,
    VQCardInfoMgr,
    VQComAttrMgr,
    VQUserCardInfoMgr,
    WND,
    WndBase,
    WndMainCity,
} from '#game';
import { raisesGod, s_item_type_ext, showPrizeBar, splitOrAsk, stackName } from '#late';
import type { DecomposeChipsSkin, GodKingSparSkin, HqjsSkinTbl, ItemSkin } from '#types';
import { TEXT } from '#texts';

/** A card's chip is its activation item + this. */
const CHIP_OFFSET = 500;

/** The chips held of cards at their top star, the best and the most first. Some may still raise a soul level. */
function chipsAtTopStar(element: number): number[] {
    const isAtTop = (typeId: number) => {
        const star = VQCardInfoMgr.Ins.GetCardInfoByTypeId(typeId)?.GetAttr(CARD_ATTR.starLevel) ?? 0;
        return !s_card_star_cost.Ins.QueryByStar(typeId, star + 1);
    };
    return VQUserCardInfoMgr.Ins.getListData(true, element)
        .filter(([typeId]) => s_card.Ins.QueryQua(typeId) < GOD_KING_QUALITY && isAtTop(typeId))
        .map(([typeId]) => s_card.Ins.QueryActiveItem(typeId) + CHIP_OFFSET)
        .filter(chip => VQComAttrMgr.Ins.QueryAmount(chip) > 0)
        .sort(
            (a, b) =>
                s_item_type.Ins.QueryQua(b) - s_item_type.Ins.QueryQua(a) ||
                VQComAttrMgr.Ins.QueryAmount(b) - VQComAttrMgr.Ins.QueryAmount(a) ||
                b - a,
        );
}

const useMark = (chip: number) => (raisesGod(chip) ? ui.text(TEXT.splitGoodOfUse) : '');

/** What so many chips turn into; `place` gives the parts of a return by its number. */
function showReturns(chip: number, count: number, place: (n: number) => [ItemSkin | undefined, Label | undefined]): void {
    const returns = Object.entries(s_item_type_ext.Ins.getDevoteArr(chip));
    for (const n of [1, 2]) {
        const [icon, label] = place(n),
            [item, range] = returns[n - 1] ?? [];
        ui.ShowCtrl(icon, !!range);
        ui.ShowCtrl(label, !!range);
        if (!range) continue;
        MainCommon.SetItemById(icon, Number(item));
        ui.SetStr(label, range.min === range.max ? TEXT.crystalAmount : TEXT.crystalAmountRange, range.min * count, range.max * count);
    }
}

/** Turns spare chips into spar. */
export class WndGodKingGetSpar extends WndBase<GodKingSparSkin> {
    static get Ins(): WndGodKingGetSpar {
        return Ins(WndGodKingGetSpar);
    }
    static wnd = { id: WND.godKingSpar, skin: 'GodKingSparSkin', zVal: DEPTH.godKingSpar, need_black: true };

    private element = 0;

    OpenFor(): void {
        UIMgr.Ins.OpenWindow(WND.godKingSpar);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], GetSparTbl);
        this.AddRbtEvt('bt_pos_skill0', () => {
            this.element = ui.GetSelectionVal(this.curSkin?.bt_pos_skill0);
            this.OnUpdateUI();
        });
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.splitKingChipsRulesTitle, TEXT.splitKingChipsRules));
        this.AddEvt('go', () => MainCommon.requireLevel(GOD_MER_RES_OPEN_LEV) && ui.openFor(WND.recruit));
        this.AddClickCTEvt('one_devote', this.splitAll);
        this.AddEvt('zhaomu1', () => WndMainCity.Ins.onGodKingAltar() && this.SimpleClose());
    }

    override OnInit(): void {
        super.OnInit();
        this.element = 0;
        this.listen(Observer, EVT_ITEMS, () => {
            UIEffect.AddEffectFront(this.curSkin?.ani1, 'ui_jdt', EFFECT_POS.center, 1);
            this.OnUpdateUI();
        });
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        if (!skin) return;
        const { cost_item, ten_cost_num } = GodKingAltarMgr.Ins.order,
            held = VQComAttrMgr.Ins.QueryAmount(cost_item),
            chips = chipsAtTopStar(this.element);
        ui.SetSelectionVal(skin.bt_pos_skill0, this.element);
        showPrizeBar(skin.jdt1, held, ten_cost_num, [skin.ani2, 'ui_hqjs'], [skin.ani3, 'ui_jdt02']);
        ui.SetImgEx(skin.spar, cost_item);
        ui.toggleAbleShow(skin.zhaomu1, held >= ten_cost_num, ui.text(TEXT.itemMissing, s_item_type.Ins.QueryName(cost_item)));
        ui.toggleAbleShow(skin.one_devote, chips.length > 0, skin.none.text);
        ui.SetListData(skin.list, chips, this.element);
        ui.ShowCtrl(skin.empty, !chips.length);
        ui.ShowCtrl(skin.go, !chips.length);
    }

    /** Chips that their gods still need go only when no others are left. */
    private splitAll(): void {
        const isOfUse = chipsAtTopStar(this.element).every(raisesGod),
            chips = () =>
                chipsAtTopStar(this.element)
                    .filter(chip => raisesGod(chip) === isOfUse)
                    .map((chip): [number, number] => [chip, VQComAttrMgr.Ins.QueryAmount(chip)]),
            named = () => chips().map(it => stackName(...it));
        splitOrAsk(
            isOfUse,
            () => named().join('、'),
            () => MsgCard2.OneKeyUseMultiItemReq(chips()).send(),
        );
    }
}

class GetSparTbl extends BaseItemRenderer<HqjsSkinTbl, number> {
    static skin = 'hqjs_skin_tbl';

    override OnCreateTbl(): void {
        for (const cell of ['item', 'item1', 'item2'] as const) this.AddEvt(cell, e => MainCommon.ShowItemTip(e));
        this.AddEvt('devote', () => ui.openFor(WND.godKingDecompose, this.data));
    }

    override OnDataChg(): void {
        const { parts, data: chip } = this;
        MainCommon.SetItemById(parts.item, chip, VQComAttrMgr.Ins.QueryAmount(chip));
        MainCommon.SetItemNameFull(parts.item_name, chip);
        ui.SetText(parts.use, useMark(chip));
        showReturns(chip, VQComAttrMgr.Ins.QueryAmount(chip), n => [partN(parts, 'item', n), partN(parts, 'num', n)]);
    }
}

/** Turns some of one kind of chips into spar. */
export class WndGodKingFJ extends WndBase<DecomposeChipsSkin> {
    static get Ins(): WndGodKingFJ {
        return Ins(WndGodKingFJ);
    }
    static wnd = { id: WND.godKingDecompose, skin: 'DecomposeChipsSkin', zVal: DEPTH.recruitPopUp, need_black: true };

    private chip = 0;
    private readonly stepper = new CountStepper({
        most: () => VQComAttrMgr.Ins.QueryAmount(this.chip),
        onChange: count => showReturns(this.chip, count, n => [partN(this.curSkin, 'icon', n), partN(this.curSkin, 'award_num', n)]),
    });

    OpenFor(itemType: number): void {
        this.chip = itemType;
        UIMgr.Ins.OpenWindow(WND.godKingDecompose);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.stepper.attach(this.curSkin?.stepper);
        this.AddClickCTEvt('sure', () =>
            splitOrAsk(
                raisesGod(this.chip),
                () => (VQComAttrMgr.Ins.HasItem(this.chip) ? stackName(this.chip, this.stepper.count) : ''),
                () => MsgCard2.CreateUSEITEM_REQ(this.chip, this.stepper.count, 0).send(),
            ),
        );
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_ITEM_USED, this.SimpleClose);
        this.listen(VQAttrObserver, this.chip, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        MainCommon.SetItemById(this.curSkin?.item, this.chip);
        MainCommon.SetItemNameFull(this.curSkin?.item_name, this.chip);
        ui.SetText(this.curSkin?.use, useMark(this.chip));
        ui.SetStr(this.curSkin?.item_order, TEXT.kingChipsHeld, VQComAttrMgr.Ins.QueryAmount(this.chip));
        this.stepper.set(Infinity);
    }
}
