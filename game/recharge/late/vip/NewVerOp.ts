import { Ins, UIMgr } from '#core';
import {
    ATTR,
    BsnsSerInfoMgr,
    CfgOpFunc,
    Config,
    DEPTH,
    MainCommon,
    NEW_VER_OP_DFT_VER,
    NEW_VER_OP_OPN_LEV,
    ownAttr,
    RechargeFirstMgr,
    s_card_sound,
    ui,
    UIFlyWndMgr,
    USER_DATA,
    UserDataMgr,
    WND,
    WndBase,
    WndTurnMgr,
    JUMP,
} from '#game';
import type { NewVersionOfferSkin } from '#types';

const DAYS_BETWEEN = 7;
/** The god who comes with the first recharge. */
const GOD = 24100013;

/** Offers the first recharge after the login: on a player's second day, then once a week. */
export class NewVerOpMgr {
    static get Ins(): NewVerOpMgr {
        return Ins(NewVerOpMgr);
    }

    static atLogin(): void {
        NewVerOpMgr.Ins.onLoginEnd();
    }

    onLoginEnd(): void {
        // The server tells its day after the login.
        WndTurnMgr.Ins.add(() => this.offer());
    }

    private offer(): void {
        const data = UserDataMgr.Ins,
            today = BsnsSerInfoMgr.Ins.OpenDay;
        if (Config.NOT_SHOW_PAY || RechargeFirstMgr.Ins.isGot() || ownAttr(ATTR.level) < NEW_VER_OP_OPN_LEV || today <= 0) return;
        const next = data.GetData(USER_DATA.nextVersionOffer);
        if (today < next || data.GetData(USER_DATA.refusedVersionOffer) === NEW_VER_OP_DFT_VER) return;
        data.SetData(USER_DATA.nextVersionOffer, today + (next ? DAYS_BETWEEN : 1));
        if (next) ui.openFor(WND.newVersionOffer);
    }

    setDftVer(): void {
        UserDataMgr.Ins.SetData(USER_DATA.refusedVersionOffer, NEW_VER_OP_DFT_VER);
    }
}

export class WndNewVerOp extends WndBase<NewVersionOfferSkin> {
    static get Ins(): WndNewVerOp {
        return Ins(WndNewVerOp);
    }
    static wnd = { id: WND.newVersionOffer, skin: 'NewVersionOfferSkin', zVal: DEPTH.recharge, need_black: true };

    private notTip = false;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('not_tip_cb', () => (this.notTip = ui.IsSelected(this.curSkin?.not_tip_cb)));
        this.AddClickCTEvt('button_sound', this.speak, this, 2000);
        this.AddEvt('button_tu', () => ui.openFor(WND.cardPainting, GOD));
        this.AddEvt('buy', this.onBuy);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetSelected(this.curSkin?.not_tip_cb, this.notTip);
    }

    private speak(): void {
        MainCommon.playGMSpeak(GOD);
        UIFlyWndMgr.Ins.openSuccessTipWindow(s_card_sound.Ins.Query(GOD)?.speak_txt ?? '');
    }

    private onBuy(): void {
        this.SimpleClose();
        UIMgr.Ins.CloseWindow(WND.offlineReport);
        CfgOpFunc(JUMP.firstRecharge);
    }

    override OnClosed(): void {
        super.OnClosed();
        if (this.notTip) NewVerOpMgr.Ins.setDftVer();
    }
}
