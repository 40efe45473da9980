import { Ins } from '#core';
import {
    AsyncDataProxy,
    BuildSettings,
    Config,
    GOAL,
    reportDeed,
    PLATFORM_ACTION,
    PLATFORM_DATA,
    reportedRole,
    s_achieve,
    SDK_CHANNEL,
    SDKProxy,
    SHARE_KIND,
    VqConnectServer,
    type s_achieve_item,
} from '#game';

export const ACHIEVE_TYPE_CERTIFICATION = GOAL.certified;
export const CERTIFICATION = { open: 1, claimed: 2, claimable: 3 };
const CERTIFYING_CHANNELS: readonly number[] = [SDK_CHANNEL.trial, SDK_CHANNEL.starrySky, SDK_CHANNEL.blueWhale];

const isCertified = () => !!SDKProxy.Ins.GetData(PLATFORM_DATA.certified);
const isAwardAsked = () => !!SDKProxy.Ins.GetData(PLATFORM_DATA.certificationAwardAsked);

/** The player proves who he is on the platform, and gets a gift for it. */
export class CertificationMgr {
    static get Ins(): CertificationMgr {
        return Ins(CertificationMgr);
    }

    getAchItem(): s_achieve_item | undefined {
        return s_achieve.Ins.QueryForTask(ACHIEVE_TYPE_CERTIFICATION, 1);
    }

    isGot(): boolean {
        return !!this.getAchItem()?.IsDone();
    }

    canGet(): boolean {
        return !!this.getAchItem()?.CanGet();
    }

    getCertificationState(): number {
        if (this.isGot()) return CERTIFICATION.claimed;
        return this.canGet() ? CERTIFICATION.claimable : CERTIFICATION.open;
    }

    canCertification(): boolean {
        return this.getCertificationState() === CERTIFICATION.open;
    }

    CheckSDKOpn(): boolean {
        return CERTIFYING_CHANNELS.includes(Config.CUR_SDK_TYPE);
    }

    /** Whether the main screen has the entry. */
    isShow(): boolean {
        return this.CheckSDKOpn() && (this.canGet() || (this.canCertification() && !(isCertified() && isAwardAsked())));
    }

    /** The game server may have missed the certification: the connection was lost, or the player was certified before he came. */
    OnLoginEnd(): void {
        if (this.CheckSDKOpn() && this.canCertification() && isCertified()) reportDeed(SHARE_KIND.certified);
        this.ProcessAward();
    }

    /** Tells the award service of a certified player, once a run whatever it answers. */
    ProcessAward(): void {
        if (!isCertified() || isAwardAsked()) return;
        const { id, account, server } = reportedRole(),
            { UID, TOKEN } = VqConnectServer.Ins;
        AsyncDataProxy.Ins.SafeReq({
            url: `${Config.address(BuildSettings.certificationHost, 'https:')}/velquor/zq/gift/certification_award.php`,
            srcInfo: {
                sdkuid: encodeURIComponent(account),
                gsid: server,
                userid: id,
                accountid: encodeURIComponent(UID),
                token: encodeURIComponent(TOKEN),
            },
            notChgToIP: true,
            cbFunc: () => SDKProxy.Ins.SetData(PLATFORM_DATA.certificationAwardAsked, true),
        });
    }
}

export function OnCertificate(): void {
    if (isCertified()) reportDeed(SHARE_KIND.certified);
    else SDKProxy.Ins.TakeAction(PLATFORM_ACTION.certify, { cb: OnCertificateRet });
}

export function OnCertificateRet(result?: { error?: number | string } | null): void {
    if (!result || Number(result.error) !== 0) return;
    SDKProxy.Ins.SetData(PLATFORM_DATA.certified, true);
    reportDeed(SHARE_KIND.certified);
    CertificationMgr.Ins.ProcessAward();
}
