import { ilog, Ins } from '#core';
import {
    ATTR,
    Config,
    ignoringFaults,
    reportedRole,
    VQAttrObserver,
    VqConnectServer,
    VQDataCollect,
    VQDCNew,
    VQDCRuntime,
    type IDataCollect,
    type RoleReport,
} from '#game';

/** From this level on a role counts as a real player's. */
const VALID_ROLE_LEVEL = 20;
const PRAVOLIX_CHANNELS = [3666, 3667];

/** Reports milestones to the channel's data service. Until the page has switched that on and it is ready, reports are dropped. */
export class VQDCMgr {
    static get Ins(): VQDCMgr {
        return Ins(VQDCMgr);
    }

    productID = 0;
    eType = 0;
    ver = 0;
    IsInited = false;
    private dcObj!: IDataCollect;

    Init(product: number, channel: number, version: number): void {
        this.productID = product;
        this.eType = channel;
        this.ver = version;
        this.IsInited = false;
        if (Config.UseRuntime) this.dcObj = new VQDCRuntime();
        else this.dcObj = (globalThis as { IsNewAllSDK?: boolean }).IsNewAllSDK ? new VQDCNew() : new VQDataCollect();
        this.RelInit();
    }

    private RelInit(): void {
        this.guarded(() => {
            if (!this.dcObj.CheckLoaded(this.RelInit, this)) return;
            this.dcObj.Init(String(this.productID), String(this.eType));
            this.IsInited = true;
            this.WXEventPt('event_1');
        });
    }

    CreateRoleTime(seconds: string): void {
        if (this.IsInited) ignoringFaults(() => this.dcObj.CreateRoleTime(seconds));
    }

    Register(...role: RoleReport): void {
        this.report(service => service.Register(...role));
    }

    Login(...role: RoleReport): void {
        this.report(service => {
            service.Login(...role);
            VQAttrObserver.addEventListener(ATTR.level, this.LevelUp, this);
        });
    }

    LevelUp(): void {
        this.report(service => {
            const { account, server, level, name } = reportedRole(),
                role: RoleReport = [VqConnectServer.Ins.UID, account, String(server), String(level), name];
            service.LevelUp(...role);
            if (level === VALID_ROLE_LEVEL) service.ValidRole?.(...role);
        });
    }

    OnPayDone(order: string, amount: number, goods: number, count: number): void {
        this.report(service => service.OnPayDone(order, amount, goods, count));
    }

    EventPt(name: string | number): void {
        this.report(service => service.EventPt(name));
    }

    EventPt4Specified(name: string | number, ...channels: number[]): void {
        if (channels.includes(Config.CUR_SDK_TYPE)) this.EventPt(name);
    }

    EventPt4Pravolix(name: string | number): void {
        this.EventPt4Specified(name, ...PRAVOLIX_CHANNELS);
    }

    /** Marks a step of the start; no service takes these. */
    WXEventPt(_name: string): void {}

    private report(send: (service: IDataCollect) => void): void {
        if (this.IsInited) this.guarded(() => send(this.dcObj));
    }

    private guarded(call: () => void): void {
        try {
            call();
        } catch {
            ilog.SendError('VQDCMgr error');
        }
    }
}
