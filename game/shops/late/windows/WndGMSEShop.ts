/*
 * Runs one window for two shops: the current tab picks an entry that supplies the shop, its texts
 * and its splitting page. The tab is set before the window opens, and handlers read it when
 * tapped, so they need no rebinding. A full redraw fills the head, list, reset button and
 * countdown; achievement progress renews only the reset part, and a timer only the countdown. Free
 * resets, reset items held and the privilege together decide what the reset button says, whether
 * it works and what a tap does.
 */
import { Ins, Observer, UIMgr } from '#core';
import {
    AchieveMgr,
    ARTIFACT_SHOP_TAB,
    ATTR,
    canJump,
    CARD_KIND,
    CfgOpFunc,
    CHOICE,
    COMPOSE_TAB,
    CONVERT,
    EVT_ACHIEVE_PROGRESS,
    EVT_SERVER_DAY,
    EVT_SHOP_GOODS,
    EVT_SHOPS,
    GM_SOUL_EQP_SHOP_RESET_COST as RESET_COST,
    GM_SOUL_EQP_SHOP_RESET_COST_ITEM_TYPE as RESET_ITEM,
    GOAL,
    GodMerMgr,
    goodsLayout,
    HANDBOOK_TAB,
    hasUseOfReset,
    isConversionFree,
    JUMP,
    MainCommon,
    MsgShop,
    ownAttr,
    RechargeFirstMgr,
    s_equip,
    s_item_type,
    s_sj_artifact_amend,
    s_sj_artifact_lev_up,
    s_sys_open_limit,
    s_vip_2,
    SerTimeMgr,
    SHOP,
    SHOP_RESET_RIGHTS,
    ShopFlag,
    ShopItemTbl,
    shopLookOf,
    shopResetsLeft,
    SPLIT_PAGE,
    SYSTEM,
    type GoodLook,
    ui,
    VQAttrObserver,
    VQCardInfoMgr,
    VQComAttrMgr,
    VQShopMgr,
    WND,
    WndSweepConfirm,
} from '#game';
import { SHOP_TICK_MS, WndShopBase } from '#late';
import type { GodShopSkin } from '#types';
import { TEXT } from '#texts';

const { artifacts: ARTIFACTS, chips: CHIPS } = ARTIFACT_SHOP_TAB;
/**
 * Keyed by tab, so that a difference between the two shops in these values needs no branch in the
 * window.
 */
const MODES = {
    [ARTIFACTS]: {
        shop: SHOP.artifacts,
        note: TEXT.nextGoodsIn,
        title: TEXT.artifactShop,
        sources: TEXT.getSoulCoins,
        splitPage: SPLIT_PAGE.artifacts,
    },
    [CHIPS]: {
        shop: SHOP.godTrial,
        note: TEXT.purchaseLimitsResetIn,
        title: TEXT.chipShop,
        sources: TEXT.getGodMarks,
        splitPage: SPLIT_PAGE.godChips,
    },
};
/**
 * Both values must match for a piece of equipment to count as an artifact in the cells below.
 */
const ARTIFACT = { type: CARD_KIND.godMercenary, position: 11 };
const RESET_GUARD_MS = 500;

const hasPrivilege = () => AchieveMgr.Ins.isCanGetOrDone(GOAL.artifactPrivilege);
/**
 * All three must hold: the jump is possible, the system is open and the first recharge reward has
 * been got.
 */
const isPrivilegeOffered = () =>
    canJump(JUMP.artifactPrivilege) &&
    s_sys_open_limit.Ins.checkOpen(SYSTEM.artifactPrivilege) &&
    RechargeFirstMgr.Ins.isRechargeFirstGot();
const resetItems = () => VQComAttrMgr.Ins.QueryAmount(RESET_ITEM);

/** Artifacts, or chips of god mercenaries. A few resets a day are free, further ones cost an item. */
export class WndGMSEShop extends WndShopBase<GodShopSkin> {
    static get Ins(): WndGMSEShop {
        return Ins(WndGMSEShop);
    }
    static wnd = { id: WND.artifactShop, skin: 'GodShopSkin', need_black: true };

    private mCurId: keyof typeof MODES = CHIPS;

    private get mode() {
        return MODES[this.mCurId];
    }

    /** @param mode one of `ARTIFACT_SHOP_TAB` */
    OpenFor(mode: number): void {
        // Only the artifact tab depends on an opened system. A refusal comes before the tab is
        // stored, so a window already open keeps its own.
        if (mode === ARTIFACTS && !MainCommon.requireSystem(SYSTEM.artifactShop)) return;
        // Any value other than the artifact tab falls back to chips.
        this.mCurId = mode === ARTIFACTS ? ARTIFACTS : CHIPS;
        UIMgr.Ins.OpenWindow(WND.artifactShop);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        // Builds a tap handler that leaves this window only if the target system is open;
        // otherwise the player stays here.
        const leaveIfOpen = (system: number, open: () => void) => () => MainCommon.requireSystem(system) && this.leaveFor(open);
        ui.showInLayout(this.curSkin?.bjsd_G, true);
        this.AddClickCTEvt('get_new', this.onReset, this, RESET_GUARD_MS);
        this.AddEvt('rule', () => ui.openFor(WND.shopRules, TEXT.artifactShopRulesTitle, TEXT.artifactShopRules));
        this.AddEvt('empty', () => ui.openFor(WND.currencyConversion, CONVERT.soulCoins));
        // The mode is read inside the handler, at the tap. Read outside, it would stay that of the
        // first opening, as handlers are bound on creation.
        this.AddEvt('go', () => MainCommon.ItemUnEnoughTips(shopLookOf(this.mode.shop).currency));
        this.AddEvt(
            'get1',
            leaveIfOpen(SYSTEM.artifactCompose, () => ui.openFor(WND.compose, COMPOSE_TAB.soulItems)),
        );
        this.AddEvt('get2', () => ui.openFor(WND.splitting, this.mode.splitPage));
        this.AddEvt(
            'get3',
            leaveIfOpen(SYSTEM.handbooks, () => ui.openFor(WND.handbooks, HANDBOOK_TAB.artifacts)),
        );
        this.AddEvt('get4', this.offerPrivilege);
        ui.InitList(this.curSkin?.list, [], GmseTbl, goodsLayout());
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_SHOPS, EVT_SHOP_GOODS, EVT_SERVER_DAY]) this.listen(Observer, event, this.OnUpdateUI);
        // The reset item is listened to like an attribute, so a change in the number held redraws
        // the button and its price.
        for (const id of [ATTR.level, ATTR.vipLevel, ATTR.isFirstRechargeFlag, ATTR.soulCoinExchanges, RESET_ITEM])
            this.listen(VQAttrObserver, id, this.OnUpdateUI);
        // The privilege depends on an achievement and affects only the reset part, so the list is
        // left alone.
        this.listen(Observer, EVT_ACHIEVE_PROGRESS, this.showReset);
        this.every(SHOP_TICK_MS, this.showTime);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            { shop, note, title, sources } = this.mode,
            sellsArtifacts = this.mCurId === ARTIFACTS;
        if (!skin) return;
        skin.frame.title = ui.text(title);
        ShopFlag.Ins.setClickFlag(SHOP.artifacts);
        this.showHead(shop, note);
        ui.SetBtnText(skin.go, ui.text(sources));
        ui.ShowCtrl(skin.rule, sellsArtifacts);
        ui.ShowCtrl(skin.empty, sellsArtifacts);
        ui.ShowCtrl(skin.empty_flag, sellsArtifacts && isConversionFree(CONVERT.soulCoins));
        // The list gets a copy, so it never holds the shop's own array.
        ui.SetListData(skin.list, [...VQShopMgr.Ins.GetShopArr(shop)]);
        this.showReset();
        this.showTime();
    }

    /** With no way left to reset, the button leads to the privilege. */
    private get leadsToPrivilege(): boolean {
        // A single free reset, the privilege itself or one reset item held is enough to keep the
        // button on resetting.
        return !shopResetsLeft(this.mode.shop) && !hasPrivilege() && !resetItems() && isPrivilegeOffered();
    }

    /** Why no reset is free: they are used up, or come with a VIP level. */
    private get noneFree(): string {
        // Where VIP 4 is the lowest level with free resets, a player at 5 is told that they are
        // used up, and one at 2 without the privilege that they start at VIP 4.
        const vip = s_vip_2.Ins.GetMinVip(SHOP_RESET_RIGHTS[this.mode.shop]),
            hasSome = ownAttr(ATTR.vipLevel) >= vip || hasPrivilege();
        return hasSome ? ui.text(TEXT.freeShopResetsUsed) : ui.text(TEXT.freeShopResetsFromVip, vip);
    }

    /** Why the goods can't be reset now; for chips a ticket can be got. */
    private get resetRefusal(): string {
        const { shop } = this.mode;
        // An empty string means that the button works. This case comes first because the button
        // then opens the privilege, which needs no purchase beforehand.
        if (this.leadsToPrivilege) return '';
        if (!hasUseOfReset(shop)) return ui.text(TEXT.resetNeedsPurchase);
        // On the chip tab a lack of reset items doesn't disable the button: the tap goes on to the
        // question, and the check for the item follows there.
        return this.mCurId === CHIPS || shopResetsLeft(shop) || resetItems() ? '' : this.noneFree;
    }

    private showReset(): void {
        // Free resets are used before paid ones. The price appears as soon as one reset item is
        // held, even if that is fewer than needed; with none held, the text on free resets stays.
        const skin = this.curSkin,
            { shop } = this.mode,
            left = shopResetsLeft(shop),
            isPaid = !left && resetItems() > 0,
            isUseful = hasUseOfReset(shop);
        if (!skin) return;
        ui.ShowCtrl(skin.need_money, isPaid);
        ui.ShowCtrl(skin.free_num, !isPaid);
        ui.SetTextByFlag(skin.free_num, left ? ui.text(TEXT.freeShopResetsToday, left) : this.noneFree, left > 0);
        ui.SetImgEx(skin.need_item, RESET_ITEM);
        ui.SetTextByFlag(skin.item_num, ui.text(TEXT.itemsHeldOfNeeded, resetItems(), RESET_COST), resetItems() >= RESET_COST);
        ui.ShowCtrl(skin.play_flag, left > 0 && isUseful);
        const refusal = this.resetRefusal;
        // The same text decides whether the button is disabled and gives the reason.
        ui.toggleAbleShow(skin.get_new, !refusal, refusal);
        ui.SetBtnText(skin.get_new, ui.text(this.leadsToPrivilege ? TEXT.openShopPrivilege : TEXT.resetGoods));
        ui.showInLayout(skin.get4, isPrivilegeOffered());
    }

    private showTime(): void {
        this.showCountdown(SerTimeMgr.Ins.NowRelSec + SerTimeMgr.Ins.getLeftTimeToday() - 60);
    }

    private offerPrivilege(): void {
        this.leaveFor(() => CfgOpFunc(JUMP.artifactPrivilege));
    }

    private onReset(): void {
        // A free reset is sent without a question. Otherwise the privilege is offered under the
        // same test that labels the button. In the remaining case the items are checked when the
        // player goes ahead, not when the question is put, and the request is sent only if they
        // suffice.
        const { shop } = this.mode,
            reset = () => MsgShop.AskShopReset(shop).send(),
            payAndReset = () => MainCommon.requireItems(RESET_ITEM, RESET_COST) && reset();
        if (shopResetsLeft(shop)) reset();
        else if (this.leadsToPrivilege) this.offerPrivilege();
        else {
            const question = ui.text(TEXT.askResetGoods, RESET_COST, s_item_type.Ins.QueryName(RESET_ITEM));
            WndSweepConfirm.Ins.askOrAct(question, CHOICE.resetSoulShop, payAndReset);
        }
    }
}

/** A good with the marks of an artifact: fated for a god in the team, or owned at its top level. */
class GmseTbl extends ShopItemTbl {
    override OnDataChg(): void {
        super.OnDataChg();
        // The top level stays 0 for anything but an artifact, and 0 hides the owned mark further
        // down. One partner in battle with a matching card is enough to make the good fated.
        const { xq_g, limit, limit1, lock } = this.parts,
            type = this.data.idItemType,
            piece = s_equip.Ins.Query(type),
            top = piece?.equip_type === ARTIFACT.type && piece.pos_id === ARTIFACT.position ? s_sj_artifact_lev_up.Ins.GetMaxLev(type) : 0,
            isFated = VQCardInfoMgr.Ins.QueryAllPartnerBattleCardInfos().some(card =>
                s_sj_artifact_amend.Ins.IsFateCard(type, card.TypeID),
            );
        // Copies the visibility of the lock, which is why it must follow the base class's drawing.
        ui.ShowCtrl(limit, lock.visible);
        // The fated mark is dropped once either check finds the piece at its maximum, as another
        // copy is no longer needed.
        ui.ShowCtrl(xq_g, isFated && !MainCommon.CheckGMSoulEqpMax(type) && !MainCommon.CheckBagSoulEqpMax(type));
        // One copy at the top is enough: with a top level of 10, copies at 3 and 10 show the mark,
        // while one at 9 doesn't.
        ui.showInLayout(limit1, top > 0 && VQComAttrMgr.Ins.GetItemTypeArr(type).some(item => GodMerMgr.Ins.GetSoulLev(item.ID) >= top));
        ui.SetTextByFlag(limit1, ui.text(TEXT.highestLevelOwned, top), true);
    }

    protected override look(): GoodLook {
        return { byOldPrice: true };
    }
}
