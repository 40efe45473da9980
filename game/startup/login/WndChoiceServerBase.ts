import { gLoaderCfg, UIMgr } from '#core';
import { Config, SetChnResImg, SetLogo, SetPicture, ui, WND, WndBase } from '#game';

/** A picture that the page's query names, whole or escaped. Only one of the page's own host may stand above the official sign-in. */
export function queryPicture(key: string): string {
    const value = globalThis.$_GET?.[key];
    if (!value) return '';
    try {
        const picture = decodeURIComponent(value),
            { protocol, host } = new URL(picture, location.href);
        return protocol === location.protocol && host === location.host ? picture : '';
    } catch {
        return '';
    }
}

/** Dresses the screens before the login for the channel's edition. */
export class WndChoiceServerBase<S> extends WndBase<S> {
    override readonly outlivesLogin = true;

    override partAdded(name: string, part: any): void {
        super.partAdded(name, part);
        const edition = Config.CS_INFO,
            isMini = !!gLoaderCfg.isminigame,
            isLoading = isMini && UIMgr.Ins.IsWndVisible(WND.loaderProgress);
        if (name === 'switchAcc') ui.ShowCtrl(part, false);
        else if (name === 'logo') {
            if (edition.logoHide) ui.ShowCtrl(part, false);
            else SetLogo(part);
        } else if (name === 'bg') {
            const picture = queryPicture('login_bg');
            if (picture) SetPicture(part, picture);
            else if (edition.loginBG) SetChnResImg(part, edition.tag, edition.loginBG === '1' ? 'auto_load.png' : edition.loginBG);
            else if (isLoading) {
                ui.ShowCtrl(part, false);
                ui.SetImg(part, '');
            }
        } else if (/logo\d+/.test(name) || name === 'bg0') {
            if (edition.logoHide) return ui.ShowCtrl(part, false);
            const picture = queryPicture('login_logo') || edition.logo_loc;
            if (picture) SetPicture(part, picture);
            if (edition.logoCtrl) ui.ShowCtrl(part, name === edition.logoCtrl);
        } else if (name === 'sides') {
            ui.ShowCtrl(part, Config.WEB_GAME && !queryPicture('login_bg') && !edition.loginBG);
        } else if (name === 'bgRect') {
            if (isMini) ui.ShowCtrl(part, !isLoading);
        } else if (/cb\d+/.test(name)) {
            if (edition.notice !== undefined) ui.ShowCtrl(part, name === edition.notice);
        } else if (name === 'awardTips') {
            if (edition.awardTips) ui.SetImg(part, edition.awardTips);
            ui.showInLayout(part, isMini || !!edition.awardTips);
        } else if (/titile\d+/.test(name)) {
            if (edition.privacyCtrl) ui.showInLayout(part, name === edition.privacyCtrl);
        } else if (name === 'jkts' && edition.hidePresenter) ui.ShowCtrl(part, false);
    }
}
