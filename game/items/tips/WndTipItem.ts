import { Ins, Observer, UIMgr } from '#core';
import {
    askToPay,
    CARD_ATTR,
    CARD_KIND,
    CfgOpFunc,
    clockText,
    DATA_SET,
    DEPTH,
    ENABLE_FASHION_TAB_LIMIT,
    EVT_CARD_ACTIVATED,
    ITEM,
    JUMP,
    MainCommon,
    MsgCard2,
    MsgML,
    MsgVX2,
    OfflineGiftMgr,
    PAPER_COLOR,
    PKG,
    s_card,
    s_holy_beast_lottery_type,
    s_item_cfg2,
    s_item_type,
    s_item_use_cost,
    s_rank_direct,
    SerTimeMgr,
    showCondition,
    showItemHead,
    showItemSources,
    showTipCard,
    SoulPackage,
    totalOf,
    ui,
    UIFlyWndMgr,
    VQCardInfoMgr,
    VQComAttrMgr,
    VQUserCardInfoMgr,
    WND,
    WndBase,
    type s_rank_direct_item,
} from '#game';
import type { TipsItemSkin } from '#types';
import { TEXT } from '#texts';

/** Looks that can be previewed before their page has opened. */
const ALWAYS_PREVIEWED: number[] = [CARD_KIND.wing, CARD_KIND.mount, CARD_KIND.weapon, CARD_KIND.talisman];

/** A box that opens after a time, in a slot of its own window. */
const isTimedBox = (type: number) => !!ui.callInsFn('s_open_treasure_box', 'GetCostTime', type);
const isTreasureMap = (type: number) => !!ui.callWndFn(WND.treasureMap, 'isValidItem', type);
const isFragment = (type: number) => !!ui.callWndFn(WND.cardCreation, 'isFragment', type);
const isOfflineGift = (type: number) => OfflineGiftMgr.Ins.isOfflineItem(type);

/** Describes an item type. Opened from the bag, it has the one action that fits the item. */
export class WndTipItem extends WndBase<TipsItemSkin> {
    static get Ins(): WndTipItem {
        return Ins(WndTipItem);
    }
    static wnd = { id: WND.itemTip, skin: 'Tips_itemSkin', zVal: DEPTH.tip, need_black: true };

    private isInBag = false;
    private itemType = 0;
    /** The button `time_limit` stands in place of `btnCheck`. */
    private isTimeLimit = false;
    private isExpired = true;
    /** When the held instance was obtained, in server seconds. */
    private awardTime = 0;

    /** A box that costs nothing to open goes straight to the count window. */
    OpenFor(inBag: boolean, type: number): void {
        if (!s_item_type.Ins.Query(type)) return;
        this.isInBag = inBag;
        this.itemType = type;
        const use = inBag ? s_item_use_cost.Ins.Query(type) : undefined;
        if (!use?.isFree || !use.meetLevelCondition) return void UIMgr.Ins.OpenWindow(WND.itemTip);
        this.forgetTimeLimit();
        ui.openFor(WND.itemBatchUse, type);
    }

    /** Holds for the next opening, as `SetExpiredInfo` does. */
    SetIsTimeLimit(on: boolean): void {
        this.isTimeLimit = on;
    }

    SetExpiredInfo(expired: boolean, awardTime = 0): void {
        this.isExpired = expired;
        this.awardTime = awardTime;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('btnCheck', this.onAction);
        this.AddEvt('time_limit', this.onLimitedAction);
        this.AddEvt('preview', this.onPreview);
    }

    override OnInit(): void {
        super.OnInit();
        this.every(1000, this.showTimeLeft);
        this.listen(Observer, EVT_CARD_ACTIVATED, this.onActivated);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            type = this.itemType;
        if (!skin) return;
        showTipCard(skin.bg, s_item_type.Ins.QueryQua(type));
        showItemHead(skin.head, type);
        const pool = s_holy_beast_lottery_type.Ins.QueryByItem(type);
        showCondition(
            skin.condition1,
            skin.condition_number1,
            pool ? ui.text(TEXT.chipsNeeded, pool.needItemCount) : '',
            !!pool?.hasEnoughItem,
        );
        this.showTimeLeft();

        const where = s_item_cfg2.Ins.query(type)?.cfg_desc ?? '';
        ui.SetText(skin.cfg_desc, where);
        ui.showInLayout(skin.cfg_desc, !!where);
        ui.showInLayout(skin.Access, showItemSources(skin.list, type) || !!where);

        ui.showInLayout(skin.preview, s_card.Ins.IsSkinCard(type));
        ui.showInLayout(skin.btnCheck, !this.isTimeLimit);
        ui.showInLayout(skin.time_limit, this.isTimeLimit);
        ui.SetBtnText(skin.btnCheck, ui.text(this.actionText()));
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.forgetTimeLimit();
    }

    private forgetTimeLimit(): void {
        this.SetIsTimeLimit(false);
        this.SetExpiredInfo(true);
    }

    private showTimeLeft(): void {
        const valid = s_item_type.Ins.Query(this.itemType)?.valid_time ?? 0,
            left = valid - (SerTimeMgr.Ins.NowRelSec - this.awardTime);
        if (this.awardTime) this.isExpired = left <= 0;
        ui.SetBtnText(this.curSkin?.time_limit, ui.text(this.isExpired ? TEXT.sellExpiredItem : TEXT.useItem));
        ui.showInLayout(this.curSkin?.left_time, left > 0);
        if (left > 0) ui.SetStr(this.curSkin?.left_time, TEXT.itemTimeLeft, clockText(left));
    }

    private actionText(): number {
        const type = this.itemType;
        if (!this.isInBag) return TEXT.closeItemDetails;
        if (s_item_type.Ins.GetPkgType(type) === PKG.boxes) return TEXT.openBoxItem;
        if (isOfflineGift(type) || isTimedBox(type) || s_card.Ins.canUseActCard(type)) return TEXT.useItem;
        if (isTreasureMap(type))
            return !VQComAttrMgr.Ins.HasItem(type) && ui.callWndFn(WND.treasureMap, 'canCompose', type) ? TEXT.compose : TEXT.useItem;
        if (isFragment(type)) return TEXT.compose;
        return s_holy_beast_lottery_type.Ins.IsValidItem(type) || s_item_use_cost.Ins.IsValidItem(type)
            ? TEXT.useItem
            : TEXT.closeItemDetails;
    }

    private onAction(): void {
        if (!this.isInBag || this.use(this.itemType)) this.SimpleClose();
    }

    /** Returns false when the player must first meet a condition, or wait. */
    private use(type: number): boolean {
        const pool = s_holy_beast_lottery_type.Ins.QueryByItem(type),
            box = s_item_use_cost.Ins.Query(type);
        if (box && !box.meetLevelCondition) return ui.refuse(TEXT.itemNeedsLevel, box.needLevel);
        if (s_item_type.Ins.GetPkgType(type) === PKG.boxes && !isOfflineGift(type)) {
            return MsgCard2.CreateUSEITEM_REQ(type, 1).send();
        }
        if (pool) {
            if (!MainCommon.requireItems(pool.needItemTypeID, pool.needItemCount)) return false;
            ui.openFor(WND.holyBeastLottery, type);
        }
        if (box?.isFree) ui.openFor(WND.itemBatchUse, type);
        else if (box) ui.openFor(WND.paidGiftUse, type);
        if (isTimedBox(type)) {
            UIMgr.Ins.CloseWindow(WND.bag);
            ui.callWndFn(WND.treasureBox, 'show');
        }
        if (isTreasureMap(type)) ui.callWndFn(WND.treasureMap, 'onUse', type);
        if (isFragment(type)) ui.openFor(WND.cardCreation);
        if (s_card.Ins.canUseActCard(type)) return MsgCard2.CreateUSEITEM_REQ(type, 1).send();
        if (isOfflineGift(type)) ui.openFor(WND.itemBatchUse, type);
        return true;
    }

    private onLimitedAction(): void {
        const type = this.itemType,
            held = VQComAttrMgr.Ins.QueryAmount(type, 0, DATA_SET.items),
            soul = SoulPackage[type],
            pill = s_rank_direct.Ins.Query(type);
        if (type === ITEM.jobChangeItem) CfgOpFunc(JUMP.jobChange);
        else if (soul) {
            if (held < soul[0]) return void ui.refuse(TEXT.openingNeedsMoreItems);
            MsgVX2.UseSoulOpenPackageReq(type).send();
        } else if (this.isExpired) {
            const itemNum = totalOf(VQComAttrMgr.Ins.GetItemTypeArr(type).filter(item => s_item_type.Ins.hasRunOut(item)));
            if (!itemNum) return;
            MsgML.CreateSellItemReq(1, [{ itemType: type, itemNum }]).send();
        } else if (pill) {
            return this.askRankUp(pill);
        } else if (s_card.Ins.GetAcivateType(type) === CARD_KIND.headRing) {
            // The answer closes the tip.
            return void MsgML.CreateMerCardActivateReq(s_card.Ins.GetAcivateCard(type)).send();
        }
        this.SimpleClose();
    }

    private onActivated(): void {
        UIFlyWndMgr.Ins.openSuccessTipWindow2(TEXT.cardKindActivated, s_item_type.Ins.QueryName(this.itemType));
        this.SimpleClose();
    }

    /** A pill lifts the card of its kind by a rank, if the card's rank is in its range. */
    private askRankUp(pill: s_rank_direct_item): void {
        const type = this.itemType,
            kindName = s_card.Ins.GetTypeDesc(pill.card_type),
            uid = VQUserCardInfoMgr.Ins.GetCardInit(pill.card_type),
            card = VQCardInfoMgr.Ins.GetCardInfoById(uid);
        if (!card || !pill.validForRank(card.GetAttr(CARD_ATTR.rank, 0))) {
            if (card) ui.refuse(TEXT.itemUnusableAtRank);
            else ui.refuse(TEXT.itemKindNotOpen, kindName);
            return this.SimpleClose();
        }
        if (!s_card.Ins.GetNextRankNum(card, false)) return void ui.refuse(TEXT.rankUpIsFree);
        askToPay(
            () =>
                pill.validForRank(card.rank)
                    ? ui.text(TEXT.askRankUpWithItem, 0xd56400, s_item_type.Ins.QueryName(type), kindName, PAPER_COLOR.green)
                    : '',
            () => {
                if (MsgML.CreateMerCardRankUpReq(uid, 0, 0, type).send()) this.SimpleClose();
            },
        );
    }

    private onPreview(): void {
        const kind = s_card.Ins.GetAcivateType(this.itemType),
            isFree = !ENABLE_FASHION_TAB_LIMIT || ALWAYS_PREVIEWED.includes(kind);
        if (!isFree && !MainCommon.requireOpen(s_card.Ins.GetActivateLev(kind), s_card.Ins.GetActivateDay(kind))) return;
        MainCommon.JumpSkin(this.itemType);
        this.SimpleClose();
    }
}
