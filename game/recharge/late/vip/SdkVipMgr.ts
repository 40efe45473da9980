import { i32, Ins, MsgRecord, Observer, u8 } from '#core';
import {
    BitTest,
    checkBagRoom,
    Config,
    EVT_PLATFORM_VIP,
    EVT_PLATFORM_VIP_GIFTS,
    EVT_RELOGIN,
    EVT_SERVER_DAY,
    PLATFORM_ACTION,
    SDK_CHANNEL,
    SDKProxy,
} from '#game';
import { MsgQOLM } from '#late';

/** Channels that keep a VIP level of their own. */
const CHANNELS: readonly number[] = [SDK_CHANNEL.wanderersGate, SDK_CHANNEL.trial];

/** The level as the server knows it, and a bit for each level's gift that was taken. */
export class SdkVipInfo extends MsgRecord({ level: u8, taken: i32 }) {}

/** The gifts of a channel's own VIP levels. */
export class SdkVipMgr {
    static get Ins(): SdkVipMgr {
        return Ins(SdkVipMgr);
    }

    static atLogin(): void {
        SdkVipMgr.Ins.getVipLev();
    }

    private vipLev = -1;
    private vipGiftFlag = 0;
    /** The channel hasn't been asked in this login. */
    private isFirst = true;

    constructor() {
        Observer.addEventListener(
            EVT_RELOGIN,
            () => {
                this.vipLev = -1;
                this.vipGiftFlag = 0;
                this.isFirst = true;
            },
            this,
        );
        Observer.addEventListener(EVT_SERVER_DAY, this.queryGiftInfo, this);
        Observer.addEventListener(EVT_PLATFORM_VIP, this.onLevel, this);
    }

    private onLevel({ data }: { data?: unknown }): void {
        this.vipLev = Number(data) || 0;
        this.queryGiftInfo();
        Observer.dispatchEvent(EVT_PLATFORM_VIP_GIFTS);
    }

    private isValid(): boolean {
        return CHANNELS.includes(Config.CUR_SDK_TYPE);
    }

    /** 0 until the channel has answered. */
    getVipLev(): number {
        if (this.isFirst) {
            this.isFirst = false;
            this.vipLev = 0;
            SDKProxy.Ins.TakeAction(PLATFORM_ACTION.vipLevel);
        }
        return this.vipLev;
    }

    queryGiftInfo(): void {
        if (this.isValid()) MsgQOLM.UpdSdkVipInfoReq(this.getVipLev()).send();
    }

    parseVipInfo({ level, taken }: SdkVipInfo): void {
        this.vipLev = level;
        this.vipGiftFlag = taken;
        Observer.dispatchEvent(EVT_PLATFORM_VIP_GIFTS);
    }

    isGot(level: number): boolean {
        return BitTest(this.vipGiftFlag, level);
    }

    canGet(): boolean {
        return this.isValid() && this.getVipLev() > 0 && !this.isGot(this.getVipLev());
    }
    isShow(): boolean {
        return this.canGet();
    }

    askGift(): void {
        if (this.canGet() && checkBagRoom()) MsgQOLM.GetSdkVipGiftReq(this.getVipLev()).send();
    }
}
