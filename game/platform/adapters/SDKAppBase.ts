import { Event, HttpRequest, nativeBridge, setTimeout } from '#engine';
import { GetTime, ilog, md5, Observer } from '#core';
import {
    AddRmbMgr,
    ATTR,
    BuildSettings,
    Config,
    DynFlag,
    EVT_APP_LOGIN,
    EVT_LOGIN,
    ignoringFaults,
    ITEM,
    NATIVE_LOGIN_DELAY_MS,
    onNativeLogout,
    ownAttr,
    PLATFORM_DATA,
    reportedRole,
    ReOpenSDKLoginWnd,
    s_rmbpackage_lev,
    s_rmbpackage_lev_item,
    SDKCallBack,
    SDKProxy,
    sendExtraData,
    showLoginFailure,
    VQAttrObserver,
    VQGuildMgr,
    type ISDKBase,
} from '#game';
import { TEXT } from '#texts';

const LIFE_EVENTS = ['VQ_MC_onResume', 'VQ_MC_onPuase', 'VQ_MC_onRestart', 'VQ_MC_onDestroy', 'VQ_MC_onStop'];
const RECEIPT_SERVICE = '/velquor/zq/recharege/recharge_appstore_lib/ploz_recharge_notify';
/** States of a transaction that the app may close. */
const FINISHED = ['1', '4'];
/** Until a receipt is sent again whose check has failed: the player has paid, and waits for his goods. Each further pause is twice as long. */
const RECEIPT_RETRY_MS = 10_000;

/** What became of a receipt's purchase. */
interface Transaction {
    status: string | number;
    transaction_id: string | number;
}

/** The native app around the page, which owns login and payment. */
export class SDKAppBase implements ISDKBase {
    /** The store's receipt, which the app hands over in pieces. */
    private receipt = '';
    /** The roles that have bought and played last; 0 after a start. */
    private buyer = 0;
    private lastRole = 0;
    /** Receipts whose role doesn't play now. */
    private waiting: { receipt: string; role: number }[] = [];

    Init(): boolean {
        const sdk = SDKProxy.Ins,
            { addCallback } = nativeBridge;
        addCallback('extra_dataset', text => sdk.SetData(PLATFORM_DATA.extra, text));
        addCallback('VQSDK_OnLogin', text => sdk.OnLogin(text));
        addCallback('VQSDK_OnLogOut', text => sdk.OnLogout(text));
        addCallback('VQSDK_OnPayDone', text => sdk.OnPayDone(text));
        addCallback('VQSDK_OnPayFailed', () => AddRmbMgr.Ins.endPayLock());
        addCallback('VQSDK_OnTakeActionCB', text => sdk.OnTakeActionCB(text));
        addCallback('VQSDK_AppTransOrder', piece => (this.receipt += piece));
        for (const name of LIFE_EVENTS) addCallback(name, () => console.log(name));
        Observer.addEventListener(EVT_LOGIN, this.OnLoginEnd, this);
        VQAttrObserver.addEventListener(ATTR.level, this.OnTeamLevUpd, this);
        return true;
    }

    OpenLoginWnd(): void {
        setTimeout(() => nativeBridge.call('VQSDK_OpenLoginWnd'), null, NATIVE_LOGIN_DELAY_MS);
    }

    ReOpenLoginWnd(): void {
        nativeBridge.call('VQSDK_OpenLoginWnd', 'isReopen');
    }

    OnLogin(text: string): void {
        const { code, sdkuid, sdktoken, ext } = ignoringFaults(() => JSON.parse(text)) ?? {};
        if (!code || !sdkuid || !sdktoken) return showLoginFailure(TEXT.loginIncomplete, () => this.ReOpenLoginWnd());
        try {
            SDKCallBack.OnSDKLoginCB(true, sdkuid, sdktoken, ext);
            Observer.dispatchEvent(EVT_APP_LOGIN);
        } catch (e) {
            ilog.SendError(`OnLogin CB crash ${e}`);
        }
    }

    OnLogout(): void {
        onNativeLogout();
    }

    Logout(): void {
        ReOpenSDKLoginWnd();
    }

    Pay(orderID: string, goods: number, goodsCount: number): void {
        const row = s_rmbpackage_lev.Ins.Query(goods);
        if (!row) return console.log(`Pay with s_rmbpackage_lev info(${goods}) not found`);
        // The columns are getters, which JSON would leave out.
        const info = Object.fromEntries(
            Object.keys(Object.getPrototypeOf(s_rmbpackage_lev_item.prototype)).map(key => [key, Reflect.get(row, key)]),
        );
        const { id, level: usrLev } = reportedRole();
        this.buyer = id;
        nativeBridge.call('VQSDK_Pay', JSON.stringify({ orderID, goodsCount, info, usrLev }));
    }

    OnPayDone(): void {
        AddRmbMgr.Ins.awaitCredit();
    }

    TakeAction(id: number): boolean {
        nativeBridge.call('VQSDK_TakeAction', String(id));
        return false;
    }

    OnTakeActionCB(text: string): void {
        const { actDesc, objDesc } = JSON.parse(text);
        if (actDesc !== 'obj') return;
        if (objDesc.key === 'app_transcheck_end') {
            this.waiting.push({ receipt: this.receipt, role: this.buyer || this.lastRole });
            if (DynFlag.IsLoginEnd) this.sendReceipts();
        } else if (objDesc.key !== 'app_transcheck_beg') return;
        this.receipt = '';
    }

    /** A receipt names the role that gets the goods, so it waits for the one that has paid. After a start that isn't known. */
    private sendReceipts(): void {
        const { id } = reportedRole(),
            { waiting } = this;
        this.waiting = waiting.filter(it => it.role && it.role !== id);
        for (const it of waiting) if (!this.waiting.includes(it)) this.sendReceipt(it.receipt);
    }

    private sendReceipt(receipt_data: string): void {
        const { id: uid, account: sdk_uid, server: server_id, level: usrLev } = reportedRole(),
            device_no = nativeBridge.option('vq.vz.appIDFA'),
            appType = nativeBridge.option('vq.vz.appType');
        const form = {
            receipt_data,
            usrLev,
            device_no,
            uid,
            server_id,
            sdk_uid,
            p: Config.AS_PRODUCT,
            package: ['1', '2'].includes(appType) ? appType : '',
            sign: md5(`uid=${uid}sdk_uid=${sdk_uid}device_no=${device_no}server_id=${server_id}${BuildSettings.receiptKey}`),
        };
        this.checkReceipt(JSON.stringify(form));
    }

    /** @param form names the role that has paid, so it also holds when another one plays by the next try */
    private checkReceipt(form: string, pause = RECEIPT_RETRY_MS): void {
        const request = new HttpRequest(),
            onFailed = () => void setTimeout(() => this.checkReceipt(form, 2 * pause), null, pause);
        request.addEventListener(Event.COMPLETE, () => {
            const reply = ignoringFaults(() => JSON.parse(request.response));
            if (reply) this.onReceiptChecked(reply);
            else onFailed();
        });
        request.addEventListener(Event.IO_ERROR, onFailed);
        request.open(
            `${Config.address(BuildSettings.rechargeHost)}${RECEIPT_SERVICE}${Config.TestGsGroup > 0 ? '_sandbox' : ''}.php`,
            'POST',
        );
        request.send(form);
    }

    private onReceiptChecked(reply: Transaction | Transaction[]): void {
        for (const { status, transaction_id } of [reply].flat()) {
            if (!FINISHED.includes(String(status))) continue;
            console.log(`pay suc with transid ${transaction_id}`);
            sendExtraData('finish_transid', String(transaction_id));
        }
    }

    OnTeamLevUpd(): void {
        if (Config.UseNativeRuntime) sendExtraData('chg_level', { chgTime: GetTime(), newLevel: reportedRole().level });
    }

    OnLoginEnd(): void {
        this.sendReceipts();
        const role = reportedRole(),
            held = (type: number) => ownAttr(type);
        this.lastRole = role.id;
        const info = {
            roleId: role.id,
            roleName: role.name,
            zoneId: role.server,
            zoneName: role.serverName,
            roleLevel: role.level,
            vip: role.vipLevel,
            money: held(ITEM.money),
            balance: held(ITEM.premiumMoney),
            partyName: VQGuildMgr.Ins.GetMyGuildInfo()?.guildName ?? '',
            CTime: role.createdAt,
            skduid: role.account,
        };
        sendExtraData('roleInfo', Object.fromEntries(Object.entries(info).map(([key, value]) => [key, String(value)])));
    }
}
