import { Ins, Observer, UIMgr } from '#core';
import {
    ACT_TYPE,
    ATTR,
    CfgOpFunc,
    EVT_CARD_TYPE_DATA,
    EVT_MARRIAGE,
    EVT_MATE,
    EVT_USER_CARD,
    FLAG,
    Flag,
    GetSex,
    HOUR_SECONDS,
    ITEM,
    JUMP,
    MainCommon,
    MARRIAGE_BUY_TRANSFER_COUNT,
    ownAttr,
    ownName,
    PAPER_COLOR,
    REBUY_MARRIAGE_PACKAGE_INTERVAL,
    ui,
    VQAttrObserver,
    VQComAttrMgr,
    WND,
    WndBase,
    WndConfirm,
    YES_NO,
} from '#game';
import {
    DIVORCE_HOURS,
    getBossBuyedAmount,
    getMaxBuyAmount,
    MARRIAGE_DOT,
    MarriageMgr,
    MsgQOLM,
    PACKAGE,
    RECEIVE,
    s_couple_chuangong,
    SEEK,
    TRANSFER,
    TransferShow,
    VQBuddyInfoMgr,
} from '#late';
import type { CouplePurchaseSkin, CoupleSkin } from '#types';
import { TEXT } from '#texts';

const WOMAN = 2;

/** The player and his spouse, side by side. */
export class WndMarriageMate extends WndBase<CoupleSkin> {
    static get Ins(): WndMarriageMate {
        return Ins(WndMarriageMate);
    }
    static wnd = { id: WND.couple, skin: 'CoupleSkin' };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        for (const part of ['bt_transfer', 'bt_add'] as const) this.AddEvt(part, this.transfer);
        this.AddEvt('bt_recv', this.receive);
        this.AddEvt('bt_brd', this.seek);
        this.AddEvt('bt_rebuy', this.rebuy);
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.marriageRulesTitle, TEXT.marriageRules));
        ui.SetStr(this.curSkin?.notes, TEXT.marriageRules);
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_MARRIAGE, EVT_USER_CARD]) this.listen(Observer, event, this.OnUpdateUI);
        this.listen(VQAttrObserver, ATTR.level, this.OnUpdateUI);
        this.listen(Observer, EVT_CARD_TYPE_DATA, this.showCouple);
        this.bindDot(this.curSkin?.transfer_flag, FLAG.marriage, () => Flag.Get(FLAG.marriage, MARRIAGE_DOT.transfer));
        this.bindDot(this.curSkin?.recv_flag, FLAG.marriage, () => Flag.Get(FLAG.marriage, MARRIAGE_DOT.receive));
        this.every(1000, this.showSeek);
        // The spouse may have another name or other clothes since the last look.
        VQBuddyInfoMgr.Ins.QuerySUInfo(MarriageMgr.Ins.getIdMate(), true);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            mgr = MarriageMgr.Ins,
            { transferLftCount, recvTransferCount } = mgr.getInfo(),
            expAt = (level: number) => s_couple_chuangong.Ins.query(level)?.exp ?? 0,
            ownLevel = ownAttr(ATTR.level),
            mateLevel = VQBuddyInfoMgr.Ins.GetUserInfo(mgr.getIdMate())?.u8Level ?? ownLevel;
        ui.SetStr(skin?.lft_num, TEXT.mateExpLeftToday, transferLftCount);
        ui.ShowCtrl(skin?.bt_add, !transferLftCount);
        ui.showInLayout(skin?.brd_g, !mgr.isMarried());
        // Each of the couple receives experience by his own level.
        ui.SetText(skin?.transfer_exp, MainCommon.MoneyFormate(expAt(mateLevel)));
        ui.SetText(skin?.recv_exp, MainCommon.MoneyFormate(expAt(ownLevel) * recvTransferCount));
        const rebuys: number[] = [PACKAGE.tooDear, PACKAGE.waits, PACKAGE.better];
        const rebuy = mgr.getRebuyFeastState();
        ui.showInLayout(skin?.bt_rebuy, rebuys.includes(rebuy));
        ui.toggleAbleShow(skin?.bt_rebuy, rebuy !== PACKAGE.waits, () => this.rebuy());
        const transfer = mgr.getTransferState(),
            receive = mgr.getRecvState();
        for (const button of [skin?.bt_transfer, skin?.bt_add])
            ui.toggleAbleShow(
                button,
                transfer !== TRANSFER.single && transfer !== TRANSFER.limit,
                transfer === TRANSFER.single ? TEXT.giveMateExpMarryFirst : TEXT.noPurchasesLeftToday,
            );
        ui.toggleAbleShow(
            skin?.bt_recv,
            receive === RECEIVE.ready,
            receive === RECEIVE.single ? TEXT.claimMateExpMarryFirst : TEXT.noExpFromMate,
        );
        this.showSeek();
        this.showCouple();
    }

    /** A player who has just looked for a spouse has to wait. */
    private showSeek(): void {
        ui.toggleAbleShow(this.curSkin?.bt_brd, MarriageMgr.Ins.getBrdState() === SEEK.ready, () => this.seek());
    }

    /** The husband stands on the left, the wife on the right. */
    private showCouple(): void {
        const { curSkin: skin } = this,
            mate = MarriageMgr.Ins.isMarried() ? VQBuddyInfoMgr.Ins.GetUserInfo(MarriageMgr.Ins.getIdMate()) : null;
        if (!skin) return;
        const places = [
            { body: skin.body1, wname: skin.name1 },
            { body: skin.body2, wname: skin.name2 },
        ];
        const [own, other] = GetSex(ownAttr(ATTR.look)) === WOMAN ? places.reverse() : places;
        MainCommon.updRolePartBase(own!.body, false, false);
        ui.SetText(own!.wname, ownName());
        ui.ShowCtrl(other!.body, !!mate);
        if (mate) MainCommon.UpdModeByUserInfo(other!.body, mate, 0, false, false, false);
        ui.SetText(other!.wname, MarriageMgr.Ins.isMarried() ? (mate?.uName ?? '') : ui.text(TEXT.noSpouse));
        ui.ShowCtrl(skin.joined, !!mate);
    }

    private transfer(): void {
        if (MarriageMgr.Ins.getTransferState() === TRANSFER.ready) MsgQOLM.TransferMateExpReq().send();
        else ui.openFor(WND.coupleTransferPurchase, 1);
    }

    private receive(): void {
        if (MarriageMgr.Ins.getRecvState() === RECEIVE.ready) MsgQOLM.RecvMateExpReq().send();
    }

    private seek(): void {
        const state = MarriageMgr.Ins.getBrdState();
        if (state === SEEK.ready) MsgQOLM.FindMateBrdReq().send();
        else if (state === SEEK.waits) ui.refuse(TEXT.seekMateAgainIn, MarriageMgr.Ins.getBrdLftTime());
        else if (state === SEEK.divorced) ui.refuse(TEXT.seekMateAfterDivorce, DIVORCE_HOURS);
        else if (state === SEEK.noPackage) ui.refuse(TEXT.proposalNeedsWedding);
    }

    private rebuy(): void {
        const state = MarriageMgr.Ins.getRebuyFeastState();
        if (state === PACKAGE.waits) ui.refuse(TEXT.weddingPurchaseInterval, Math.ceil(REBUY_MARRIAGE_PACKAGE_INTERVAL / HOUR_SECONDS));
        else if (state === PACKAGE.tooDear || state === PACKAGE.better)
            WndConfirm.Ins.openFor(
                ui.text(TEXT.askChangeWedding, DIVORCE_HOURS),
                YES_NO,
                null,
                () => void CfgOpFunc(JUMP.marriagePackages),
            );
    }
}

/** Experience goes between the couple. */
export class WndMarriageExpPrg extends TransferShow {
    static get Ins(): WndMarriageExpPrg {
        return Ins(WndMarriageExpPrg);
    }
    static wnd = { id: WND.coupleTransferProgress, skin: 'TransferShowSkin', need_black: true };

    /** @param kind 1 given, 2 received */
    openFor(kind: number): void {
        const couple = [ownAttr(ATTR.id), MarriageMgr.Ins.getIdMate()];
        [this.giver, this.receiver] = kind === 1 ? couple : couple.reverse();
        UIMgr.Ins.OpenWindow(WND.coupleTransferProgress);
    }

    protected override effects() {
        return { middle: 'chuangong1', giver: 'jjy', receiver: 'jjy' };
    }
}

/** One more transfer for premium money. */
export class WndCBuyTip extends WndBase<CouplePurchaseSkin> {
    static get Ins(): WndCBuyTip {
        return Ins(WndCBuyTip);
    }
    static wnd = { id: WND.coupleTransferPurchase, skin: 'CouplePurchaseSkin', need_black: true };

    /** @param kind what is bought; 1 is the only kind */
    openFor(kind: number): void {
        if (kind) UIMgr.Ins.OpenWindow(WND.coupleTransferPurchase);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('bt_buy', this.buy);
        ui.SetStr(this.curSkin?.title, TEXT.mateExpTries);
        ui.SetBtnText(this.curSkin?.bt_buy, ui.text(TEXT.buyAndGiveMateExp));
    }

    override OnInit(): void {
        super.OnInit();
        for (const id of [ATTR.level, ITEM.premiumMoney]) this.listen(VQAttrObserver, id, this.OnUpdateUI);
        // A new day brings a free transfer.
        this.listen(Observer, EVT_MARRIAGE, () => (MarriageMgr.Ins.getInfo().transferLftCount ? this.SimpleClose() : this.OnUpdateUI()));
        // After a divorce there is nobody to give experience to.
        this.listen(Observer, EVT_MATE, this.SimpleClose);
    }

    private get purchasesLeft(): number {
        return getMaxBuyAmount(ACT_TYPE.marriageTransfer) - getBossBuyedAmount(ACT_TYPE.marriageTransfer);
    }

    /** The next level that allows more purchases, with their number; nothing when none does. */
    private get nextLimit(): [level: number, count: number] | null {
        const table = s_couple_chuangong.Ins,
            next = table.getNextCountLev(ownAttr(ATTR.level));
        return table.getMaxCountLev() < next ? null : [next, table.query(next)?.max_count ?? 0];
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, purchasesLeft: left, nextLimit } = this,
            price = MarriageMgr.Ins.getTransferCost(),
            held = VQComAttrMgr.Ins.QueryAmount(ITEM.premiumMoney);
        ui.SetTextFlow(skin?.left_times, ui.text(TEXT.purchasesLeftToday, left > 0 ? PAPER_COLOR.green : PAPER_COLOR.red, left));
        ui.ShowCtrl(skin?.next, !!nextLimit);
        if (nextLimit) ui.SetStr(skin?.next, TEXT.mateExpPurchasesAtLevel, ...nextLimit);
        ui.SetStr(skin?.cooldown, TEXT.giveMateExpAgain, MARRIAGE_BUY_TRANSFER_COUNT);
        ui.SetImgEx(skin?.pic, ITEM.premiumMoney);
        ui.SetTextByFlag(skin?.need_emoney, ui.text(TEXT.progressOfNeeded, MainCommon.MoneyFormate(held), price), held >= price);
    }

    private buy(): void {
        const { nextLimit } = this;
        if (MarriageMgr.Ins.getInfo().transferLftCount) return;
        if (this.purchasesLeft <= 0)
            return void (nextLimit ? ui.refuse(TEXT.mateExpPurchasesUsed, ...nextLimit) : ui.refuse(TEXT.noPurchasesLeftToday));
        if (!MainCommon.requireItems(ITEM.premiumMoney, MarriageMgr.Ins.getTransferCost())) return;
        if (MsgQOLM.TransferMateExpReq().send()) this.SimpleClose();
    }
}
