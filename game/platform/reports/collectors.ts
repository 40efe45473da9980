import { nativeBridge } from '#engine';
import { ACT_TYPE, ATTR, callShell, ownAttr, reportedRole, s_rmbpackage_lev, SendaiMgr, VQAllSDKState, VqConnectServer } from '#game';

export type RoleReport = [id: string, account: string, server: string, level: string, name: string];

/** A channel's data service. */
export interface IDataCollect {
    /** True when it can be used now; otherwise the callback is called once it may be. */
    CheckLoaded(callback: () => void, owner: unknown): boolean;
    Init(product: string, channel: string): void;
    CreateRoleTime(seconds: string): void;
    Register(...role: RoleReport): void;
    Login(...role: RoleReport): void;
    LevelUp(...role: RoleReport): void;
    ValidRole?(...role: RoleReport): void;
    /** @param amount hundredths of the money unit */
    OnPayDone(order: string, amount: number, goods: number, count: number): void;
    EventPt(name: string | number): void;
}

export enum CRD_TYPE {
    REG = 'Register',
    LOGIN = 'Login',
    LEVUP = 'LevelUp',
    VALIDROLE = 'ValidRole',
}

/** Reports through the native shell. */
export class VQDCRuntime implements IDataCollect {
    CheckLoaded(): boolean {
        return true;
    }
    Init(product: string, channel: string): void {
        callShell('VQSDK_DC_Init', product, channel);
    }
    CreateRoleTime(seconds: string): void {
        callShell('CreateRoleTime', seconds);
    }
    Register(...role: RoleReport): void {
        callShell('RegisterLog', ...role);
    }
    Login(...role: RoleReport): void {
        callShell('LoginLog', ...role);
    }
    LevelUp(...role: RoleReport): void {
        callShell('LevelUpLog', ...role);
    }
    OnPayDone(order: string, amount: number): void {
        const { id, account, server, level, name } = reportedRole();
        callShell('PaySuf', id, account, server, level, name, order, amount);
    }
    EventPt(name: string | number): void {
        nativeBridge.call('EventLog', String(name));
    }
}

/** The part of a page object that takes reports. */
interface PageCollector {
    CollectRoleData?(kind: CRD_TYPE, role: object): void;
    PaySuf?(purchase: object): void;
    EventLog?(event: object): void;
}

const page = globalThis as { vq_allsdk?: PageCollector; velquor_sdk?: { vqAllSDK?: PageCollector } };

/** Reports through the older page object, as far as that takes reports. The role is read at the moment of each report. */
export class VQDataCollect implements IDataCollect {
    protected get service(): PageCollector | undefined {
        return page.velquor_sdk?.vqAllSDK;
    }

    CheckLoaded(callback: () => void, owner: unknown): boolean {
        return VQAllSDKState.CheckAllSDKStateOK(callback, owner);
    }
    Init(): void {}
    CreateRoleTime(): void {}
    Register(): void {
        this.collect(CRD_TYPE.REG);
    }
    Login(): void {
        this.collect(CRD_TYPE.LOGIN);
    }
    LevelUp(): void {
        this.collect(CRD_TYPE.LEVUP);
    }
    OnPayDone(orderID: string, rmb: number, goodsID: number, goodsCount: number): void {
        const goodsName = s_rmbpackage_lev.Ins.Query(goodsID)?.emoney_desc ?? '';
        this.service?.PaySuf?.({ orderID, rmb, goodsID, goodsCount, goodsName, goodsDesc: goodsName });
    }
    EventPt(eventName: string | number): void {
        this.service?.EventLog?.({ eventName, sdkuid: VqConnectServer.Ins.SDK_UID, data: null });
    }

    protected collect(kind: CRD_TYPE): void {
        this.service?.CollectRoleData?.(kind, this.CreateRoleParam());
    }

    private CreateRoleParam(): object {
        const role = reportedRole();
        return {
            uid: VqConnectServer.Ins.UID,
            sdkuid: role.account,
            roleCreateTime: String(role.createdAt),
            roleID: String(role.id),
            roleName: role.name,
            roleLevel: String(role.level),
            serverID: String(role.server),
            serverName: role.serverName,
            dataex: {
                battlePower: ownAttr(ATTR.battlePower),
                gm_sendai_floor: SendaiMgr.Ins.floorsPassed(ACT_TYPE.godTrial),
            },
        };
    }
}

/** Reports through the platforms' common page object. */
export class VQDCNew extends VQDataCollect {
    protected override get service(): PageCollector | undefined {
        return page.vq_allsdk;
    }

    ValidRole(): void {
        this.collect(CRD_TYPE.VALIDROLE);
    }
}
