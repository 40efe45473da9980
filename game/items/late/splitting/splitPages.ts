import { UIMgr } from '#core';
import {
    ARTIFACT_SHOP_TAB,
    askToPay,
    CARD_ATTR,
    CfgOpFunc,
    DATA_SET,
    EQUIP_COPY_OPN_LEV,
    getSkinActiveMaxLev,
    GodMerMgr,
    IsGmChip,
    isRankedLookKind,
    ITEM,
    JUMP,
    MainCommon,
    MsgML,
    MsgML2,
    MsgVX,
    openInFront,
    PKG,
    s_card,
    s_card_soul_cost_new,
    s_card_star_cost,
    s_gift,
    s_item_type,
    s_rank_cost_attr,
    SPLIT_PAGE,
    TrainCardDrugMgr,
    TRAINING,
    ui,
    VQCardInfoMgr,
    VQComAttrMgr,
    WND,
    type VQItemInfo,
} from '#game';
import { LAST_SPLIT_SOUL_ITEM, splitCurrencyOf, splitGiftOf } from '#late';
import { TEXT } from '#texts';

/** One row of the splitting window. */
export interface SplitGood {
    type: number;
    /** Shown on the icon. */
    count?: number;
    mark?: string;
    name: string;
    detail?: string;
    gain: string;
    /** Artifact material that was spent on it and comes back. */
    returned?: number;
    /** Something can still be raised with it: the player is asked first. */
    isOfUse?: boolean;
    split: () => void;
}

export interface SplitPage {
    currency: number;
    texts: { title: number; description: number; way?: number };
    goods: () => SplitGood[];
    /** Leads to where more goods come from. */
    go?: () => void;
    /** The window that `go` leads to; the button is hidden until it is built. */
    needs?: number;
}

const nameOf = (type: number) => s_item_type.Ins.QueryName(type);
export const stackName = (type: number, count: number) => `${nameOf(type)}x${count}`;
const gainOf = (type: number, currency: number) =>
    s_gift.Ins.QueryImm(splitGiftOf(type)).findLast(it => it.itemtype === currency)?.item_data ?? 0;
const itemsOf = (uids: number[]) => uids.flatMap(uid => VQComAttrMgr.Ins.QueryItem(uid) ?? []);
const heldOf = (type: number) => VQComAttrMgr.Ins.QueryAmount(type, 0, DATA_SET.items);

/** Each star of a look takes its own activation item. It also devours them, at a higher team level more. */
function raisesLook(item: number): boolean {
    const look = VQCardInfoMgr.Ins.GetCardInfoByTypeId(s_card.Ins.GetAcivateCard(item));
    if (!look) return false;
    const { ID, mainType, TypeID, rank } = look,
        trainings = TrainCardDrugMgr.Ins;
    return (
        (isRankedLookKind(mainType) && rank < s_rank_cost_attr.Ins.GetMaxRank(mainType, TypeID)) ||
        (trainings.isShowBtn(TRAINING.look, TypeID) && trainings.activationsLeft(TRAINING.look, ID, getSkinActiveMaxLev(mainType)) > 0)
    );
}

/** Chips raise both kinds of a god mercenary's stars, also of one who is still to come. */
export function raisesGod(chip: number): boolean {
    const god = VQCardInfoMgr.Ins.GetCardInfoByTypeId(s_card.Ins.QueryCardByPiece(chip));
    return (
        !god ||
        god.soulLevel < s_card_soul_cost_new.Ins.GetMaxSoul(god.TypeID) ||
        !s_card_star_cost.Ins.isMaxLev(god.TypeID, god.GetAttr(CARD_ATTR.starLevel))
    );
}

/** Splits what can't raise anything any more; the rest after a question. @param goods names all that goes; nothing once it is gone */
export function splitOrAsk(isOfUse: boolean | undefined, goods: () => string, split: () => unknown): void {
    if (!isOfUse) return void split();
    askToPay(() => {
        const named = goods();
        return named && ui.text(TEXT.askSplitGoodOfUse, named);
    }, split);
}

/** A shop may stand behind this window: it closes too, unless that is where the way leads. */
function leaveFor<K extends number>(...to: Parameters<typeof ui.openFor<K>>): void {
    UIMgr.Ins.CloseWindow(WND.splitting);
    openInFront<K>(...to);
}

/** A stack that is split whole, for its worth. */
function stackGood({ ID: uid, TypeID: type }: VQItemInfo): SplitGood {
    const count = heldOf(type),
        worth = (s_item_type.Ins.Query(type)?.money_val ?? 0) * count;
    return {
        type,
        name: stackName(type, count),
        gain: splitCurrencyOf(type) === ITEM.soulCoin ? ui.text(TEXT.soulCoinSplitGain, worth) : ui.text(TEXT.chipSplitGain, worth),
        isOfUse: IsGmChip(type) && raisesGod(type),
        split: () => {
            if (heldOf(type) && VQComAttrMgr.Ins.QueryItem(uid)) MsgVX.AskItemSplit(uid, heldOf(type)).send();
        },
    };
}

/** An artifact gives back what raising it has cost, the copies of itself as their worth. */
function artifactGood(item: VQItemInfo): SplitGood {
    const { ID: uid, TypeID: type } = item,
        spent = (cost: number) => GodMerMgr.Ins.GetSoulCost(item, cost),
        gain = gainOf(type, ITEM.soulCoin) * (1 + spent(type)) + spent(ITEM.soulCoin),
        returned = spent(ITEM.artifactMaterial),
        level = GodMerMgr.Ins.GetSoulLev(uid),
        isSpare = MainCommon.CheckEquSoulEqpMax(type) || MainCommon.CheckBagSoulEqpMax(type);
    return {
        type,
        mark: level > 0 ? ui.text(TEXT.splitItemEnhancement, level) : '',
        name: nameOf(type),
        detail: isSpare ? ui.text(TEXT.sameArtifactAtTopLevel) : '',
        // An artifact that was raised may itself be the one at its top level.
        isOfUse: !isSpare || level > 0,
        gain: ui.text(TEXT.soulCoinSplitGain, gain),
        returned,
        split: () => MsgVX.AskGMSoulSmelt(1, [uid]).send(),
    };
}

export const SPLIT_PAGES: Readonly<Record<number, SplitPage>> = {
    [SPLIT_PAGE.equipment]: {
        currency: ITEM.goldEquipCurrency,
        texts: { title: TEXT.splitGoldEquipment, description: TEXT.splitGoldEquipmentHint, way: TEXT.goToEquipmentCopy },
        goods: () =>
            VQComAttrMgr.Ins.GetGoldEquip().map(({ id, name, lev_req }) => ({
                type: id,
                name,
                detail: ui.text(TEXT.equipmentLevel, lev_req),
                gain: ui.text(TEXT.goldEquipmentSplitGain, gainOf(id, ITEM.goldEquipCurrency)),
                split: () => MsgML.Create_Smelt(1, { 1: id }).send(),
            })),
        needs: WND.equipmentCopy,
        go: () => {
            if (!MainCommon.CheckOpen(EQUIP_COPY_OPN_LEV)) return ui.refuse(TEXT.needsLevel, EQUIP_COPY_OPN_LEV);
            UIMgr.Ins.CloseWindow(WND.splitting);
            CfgOpFunc(JUMP.equipmentCopy);
        },
    },
    [SPLIT_PAGE.looks]: {
        currency: ITEM.lookSmeltCurrency,
        texts: { title: TEXT.splitLooks, description: TEXT.splitSpareItemsHint },
        goods: () =>
            VQComAttrMgr.Ins.GetSmeltSkin().map(type => ({
                type,
                count: heldOf(type),
                name: nameOf(type),
                gain: ui.text(TEXT.lookSplitGain, gainOf(type, ITEM.lookSmeltCurrency) * heldOf(type)),
                isOfUse: raisesLook(type),
                split: () => MsgML2.AskSkinSplit(1, [type]).send(),
            })),
    },
    [SPLIT_PAGE.godChips]: {
        currency: ITEM.godMercenaryCurrency,
        texts: { title: TEXT.splitChips, description: TEXT.splitSpareItemsHint, way: TEXT.goToRecruit },
        goods: () => itemsOf(VQComAttrMgr.Ins.GetGMChip()).map(stackGood),
        go: () => leaveFor(WND.recruit),
    },
    [SPLIT_PAGE.artifacts]: {
        currency: ITEM.soulCoin,
        texts: { title: TEXT.splitArtifacts, description: TEXT.splitSpareItemsHint, way: TEXT.goToArtifactShop },
        goods: () => [
            ...itemsOf(VQComAttrMgr.Ins.GetBagItemIn(PKG.gmArtifacts))
                .filter(item => !GodMerMgr.Ins.IsEquiped(item.ID))
                .map(artifactGood),
            ...itemsOf(VQComAttrMgr.Ins.GetBagItemIn(PKG.general, true, ITEM.firstSplitSoulItem, LAST_SPLIT_SOUL_ITEM)).map(stackGood),
        ],
        go: () => leaveFor(WND.artifactShop, ARTIFACT_SHOP_TAB.artifacts),
    },
};
