import { Ins } from '#core';
import { CertificationMgr, OnCertificate, UIFlyWndMgr, VQComStr, WND, type s_achieve_item } from '#game';
import { WndPlatformRewardBase, type RewardControls } from '#late';
import type { CertificationSkin } from '#types';

/** The real-name certification and its gift. */
export class WndCertification extends WndPlatformRewardBase<CertificationSkin> {
    static get Ins(): WndCertification {
        return Ins(WndCertification);
    }
    static wnd = { id: WND.certification, skin: 'CertificationSkin', need_black: true };

    protected get controls(): RewardControls {
        return { button: this.curSkin?.btn_get, dot: this.curSkin?.btn_flag };
    }

    protected get goal(): s_achieve_item | undefined {
        return CertificationMgr.Ins.getAchItem();
    }

    protected get actLabel(): string {
        return VQComStr.Ins.Get(40010015);
    }

    protected act(): void {
        OnCertificate();
    }

    protected override onBtnFunc(): void {
        if (CertificationMgr.Ins.isGot()) UIFlyWndMgr.Ins.openErrorTipWindow2(40010014);
        else super.onBtnFunc();
    }
}
