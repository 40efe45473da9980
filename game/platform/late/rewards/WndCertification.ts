import { Ins } from '#core';
import { CertificationMgr, OnCertificate, ui, WND, type s_achieve_item } from '#game';
import { WndPlatformRewardBase, type RewardControls } from '#late';
import type { CertificationSkin } from '#types';
import { TEXT } from '#texts';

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
        return ui.text(TEXT.certify);
    }

    protected act(): void {
        OnCertificate();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        // A player who taps once more is told that the gift is his already.
        ui.SetEnable(this.curSkin?.btn_get, true);
        ui.toggleAbleShow(this.curSkin?.btn_get, !CertificationMgr.Ins.isGot(), TEXT.certificationAwardTaken);
    }
}
