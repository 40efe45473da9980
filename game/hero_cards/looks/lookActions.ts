import type { Button, DisplayObject, Label } from '#engine';
import {
    CARD_KIND,
    EVT_CARD_ACTIVATED,
    EVT_CARD_GAINED,
    EVT_CARD_TRAINING,
    EVT_CARD_TYPE_DATA,
    EVT_ITEMS,
    EVT_LOOK_APPLIED,
    getSkinActiveMinLev,
    MainCommon,
    MsgML,
    s_card,
    s_rank_cost,
    s_rank_cost_attr,
    TrainCardDrugMgr,
    TRAINING,
    ui,
    VQCardInfoMgr,
    VQUserCardInfoMgr,
    type CardInfo,
    type s_card_item,
    type s_rank_cost_item,
    type WndBase,
} from '#game';
import type { ItemSkin } from '#types';
import { TEXT } from '#texts';

// What every wardrobe does with the chosen look: activate it, wear it, train it, or show the way to it.

export interface LookState {
    row: s_card_item;
    /** Null until it is activated. */
    card: CardInfo | null;
    isWorn: boolean;
    /** The look that its kind has by itself. */
    isDefault: boolean;
    canActivate: boolean;
}

/** A wardrobe's skin has any of these. It is shown anew on `LOOK_EVENTS`. */
export type LookActionParts = Partial<{
    /** Holds the cost and the buttons of a look that is not activated. */
    unlock_g: DisplayObject;
    cost_item: ItemSkin;
    item_name: Label;
    cost_unm: Label;
    bt_unlock: Button;
    go: Button;
    apply: Button;
    applied: DisplayObject;
    /** Leads to where an owned look takes spare copies of its activation item. */
    bt_skin: Button & { flag: DisplayObject };
}>;

export const LOOK_EVENTS = [EVT_LOOK_APPLIED, EVT_CARD_TYPE_DATA, EVT_CARD_ACTIVATED, EVT_CARD_GAINED, EVT_CARD_TRAINING, EVT_ITEMS];

const itemsNeeded = (row: s_card_item) => row.activate_num || 1;

export function lookState(typeId: number): LookState | null {
    const row = s_card.Ins.Query(typeId);
    if (!row) return null;
    const card = VQCardInfoMgr.Ins.GetCardInfoByTypeId(typeId),
        user = VQUserCardInfoMgr.Ins,
        worn = user.GetCardId(row.mainType),
        isDefault = user.GetCardInitTypeId(row.mainType) === typeId;
    return {
        row,
        card,
        // The default dress is the job's own figure, which shows until another one is worn.
        isWorn: worn === typeId || (!worn && isDefault && row.mainType === CARD_KIND.dress),
        isDefault,
        canActivate: !card && !!row.activate_item && MainCommon.CheckItemNumEx(row.activate_item, itemsNeeded(row)),
    };
}

export function activateLook(typeId: number): void {
    const row = s_card.Ins.Query(typeId);
    if (row && MainCommon.requireItems(row.activate_item, itemsNeeded(row))) MsgML.CreateMerCardActivateReq(typeId).send();
}

/** Puts a look on, or takes a worn one off: its kind then goes back to the default, if it has one. */
export function toggleLook(typeId: number): void {
    const look = lookState(typeId);
    if (!look?.card) return void ui.refuse(TEXT.lookNotActivated);
    const { mainType, ID } = look.card,
        next = look.isWorn ? VQUserCardInfoMgr.Ins.GetCardInit(mainType) : ID;
    MsgML.CreateEquipCardTypeReq(next || ID, +!!next, mainType).send();
}

export function trainLook(typeId: number): void {
    TrainCardDrugMgr.Ins.cfgSkinAvt(s_card.Ins.Query(typeId), TRAINING.look);
}

/** The step to a look's next star; nothing at the last one. */
export function nextLookStep({ mainType, TypeID, rank }: CardInfo): s_rank_cost_item | undefined {
    return s_rank_cost_attr.Ins.Query(mainType, TypeID, rank + 1) && s_rank_cost.Ins.Query(mainType, rank, TypeID);
}

export function canTrainLook(card: CardInfo | null): boolean {
    return !!card && TrainCardDrugMgr.Ins.canUse(TRAINING.look, card.ID);
}

/** For `OnCreateWindow`. */
export function bindLookActions(wnd: WndBase<unknown>, parts: LookActionParts, chosen: () => number): void {
    wnd.AddEvtObj(parts.bt_unlock, () => activateLook(chosen()));
    ui.AddClickCTEvt(parts.apply, () => toggleLook(chosen()), wnd);
    wnd.AddEvtObj(parts.go, () => MainCommon.ItemUnEnoughTips(s_card.Ins.QueryActiveItem(chosen())));
    wnd.AddEvtObj(parts.bt_skin, () => trainLook(chosen()));
    wnd.AddEvtObj(parts.cost_item as DisplayObject | undefined, MainCommon.ShowItemTip);
}

export function showLookActions(parts: LookActionParts, { row, card, isWorn, isDefault, canActivate }: LookState): void {
    ui.ShowCtrl(parts.unlock_g, !card);
    ui.ShowCtrl(parts.bt_unlock, !card && (canActivate || !parts.go));
    ui.ShowCtrl(parts.go, !card && !canActivate);
    ui.showInLayout(parts.applied, isWorn);
    ui.showInLayout(parts.bt_skin, !!card && TrainCardDrugMgr.Ins.isShowBtn(TRAINING.look, row.id));
    ui.toggleAbleShow(parts.bt_skin, MainCommon.CheckTeamLev(getSkinActiveMinLev(row.mainType)));
    ui.ShowCtrl(parts.bt_skin?.flag, canTrainLook(card));
    ui.ShowCtrl(parts.apply, !!card && !(isWorn && isDefault));
    ui.SetBtnText(parts.apply, ui.text(isWorn ? TEXT.takeOffLook : TEXT.wearLook));
    if (card) return;
    MainCommon.SetItemById(parts.cost_item, row.activate_item);
    MainCommon.SetItemNameFull(parts.item_name, row.activate_item);
    MainCommon.showCost(undefined, parts.cost_unm, row.activate_item, itemsNeeded(row));
}
