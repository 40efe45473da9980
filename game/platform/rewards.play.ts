import { Image, player } from '#engine';
import {
    ATTR,
    CARD_KIND,
    FaceMgr,
    ITEM,
    MainCommon,
    ownAttr,
    PLATFORM_DATA,
    reportedRole,
    RewardVideoMgr,
    SDKIconMgr,
    SDKProxy,
    ui,
    VQCardInfoMgr,
    WND,
} from '#game';
import { held, type Play, type Plays } from '#play';

const GOD = 24000001;

async function offerAdvert(p: Play): Promise<void> {
    ui.openFor(WND.rewardedAdvert);
    await p.shown(WND.rewardedAdvert);
}

export default {
    samples: {
        // These taps lead to the platform, which the plain page lacks.
        [WND.appAdvert]: { quiet: ['sure'] },
        [WND.certification]: { quiet: ['btn_get'] },
        [WND.followAccount]: { quiet: ['hq'] },
        [WND.shareMenuReward]: { quiet: ['bt_share'] },
    },
    ways: {
        'the certification pays once it is confirmed, a follow without the profile, and their icons go': {
            page: 'on-agent.html',
            async play(p) {
                await p.pauseFights();
                const before = held(ITEM.giftMoney);
                await p.tap(WND.activityPanel, 'bt_certification');
                for (const agrees of [false, true]) {
                    await p.reads('前往認證', WND.certification);
                    await p.tap(WND.certification, 'btn_get');
                    await p.platform.answer('certify', agrees);
                    await p.wait(400);
                }
                await p.shown(WND.certification, 'btn_flag');
                await p.tap(WND.certification, 'btn_get');
                await p.reads('已領取', WND.certification);
                await p.until(() => held(ITEM.giftMoney) === before + 200);
                await p.gone(WND.activityPanel, 'bt_certification');
                await p.close(WND.certification);

                await p.tap(WND.activityPanel, 'gzyl');
                await p.platform.answer('follow');
                await p.shown(WND.followAccount, 'hq_flag');
                await p.tap(WND.followAccount, 'hq');
                await p.shown(WND.drawResult);
                await p.gone(WND.activityPanel, 'gzyl');
            },
        },
        'a certification that the server did not hear of pays after the next login': {
            page: 'on-agent.html',
            async play(p) {
                await p.pauseFights();
                await p.tap(WND.activityPanel, 'bt_certification');
                await p.tap(WND.certification, 'btn_get');
                await p.platform.asks('certify');
                await p.dropConnection();
                await p.platform.answer('certify');
            },
            async afterReload(p) {
                await p.tap(WND.activityPanel, 'bt_certification');
                await p.tap(WND.certification, 'btn_get');
                await p.reads('已領取', WND.certification);
            },
        },
        'an advert that is closed early pays nothing and blocks for a minute; one watched to the end pays, also after a lost connection': {
            page: 'on-qq.html',
            async play(p) {
                await p.pauseFights();
                const [{ itemtype, item_data }] = RewardVideoMgr.Ins.nextGift(),
                    before = held(itemtype);
                await offerAdvert(p);
                await p.tap(WND.rewardedAdvert, 'BtnOK');
                await p.platform.answer('advert', false);
                await offerAdvert(p);
                await p.reads('秒後', WND.rewardedAdvert);
                await p.wait(55000, 1000);
                p.equal([held(itemtype), p.part(WND.rewardedAdvert, 'BtnOK').refusal], [before, true]);
                await p.until(() => !p.part(WND.rewardedAdvert, 'BtnOK').refusal);
                await p.tap(WND.rewardedAdvert, 'BtnOK');
                await p.platform.asks('advert');
                await p.dropConnection();
                await p.platform.answer('advert');
                await p.tap(WND.connectionLost, 'Btn_Yes');
                await p.shown(WND.drawResult);
                p.equal(held(itemtype), before + item_data, 'The gift');
                const offers = p.platform.calls('jspush').filter(([message]) => message.eventId === 'role_view');
                p.equal(offers.length, 2, 'Reported offers');
                await p.close(WND.drawResult);

                // The next gift is worth more, until the day ends.
                await offerAdvert(p);
                await p.command('day');
                await p.reads(String(item_data), WND.rewardedAdvert);
                RewardVideoMgr.Ins['videoAd']!.show = () => Promise.reject(new Error('no advert'));
                await p.tap(WND.rewardedAdvert, 'BtnOK');
                await p.reads('影片功能暫時無法使用');
                await p.gone(WND.chatBar, 'jlsp');
                await p.shown(WND.chatBar, 'jlsp');
            },
        },
        'the app is advertised below level 50': {
            page: 'on-allsdk.html',
            role: 'novice',
            commands: ['level 40'],
            async play(p) {
                await p.tap(WND.activityPanel, 'bttrelk_down');
                await p.tap(WND.appAdvert, 'sure');
                await p.reads('尚未開啟');
                await p.gone(WND.appAdvert);
            },
        },
        "the platform's picture is worn once it is allowed, and another player sees it": {
            page: 'on-wx.html',
            async play(p) {
                const icons = SDKIconMgr.Ins,
                    look = () => ownAttr(ATTR.look);
                p.equal(icons.setDefSDKHead(), false, 'Wearing an unknown picture');
                await p.tap(WND.topBar, 'game_setting');
                await p.tap(WND.playerInfo, 'change_icon');
                await p.reads('頭像', WND.authorisationPrompt);
                await p.platform.answer('authorise', false);
                await p.gone(WND.authorisationPrompt);
                // The player's own faces don't need the permission.
                await p.tap(await p.row(WND.faces, 'list'));
                await p.tap(WND.faces, 'save');
                await p.until(() => FaceMgr.Ins.CheckOn(VQCardInfoMgr.Ins.GetDicByCType(CARD_KIND.face)[0].TypeID));
                await p.picture('refused');
                await p.tap(WND.faces, 'use_channel');
                await p.platform.answer('authorise');
                await p.until(() => icons.IsSDKLookFace(look()) && icons.HasSet);
                await p.picture('platform picture');
                SDKProxy.Ins.SetData(PLATFORM_DATA.avatar, `${SDKProxy.Ins.GetData(PLATFORM_DATA.avatar)}?new`);
                await p.tap(WND.faces, 'use_channel');

                const [{ id: owner, account }, ownerLook] = [reportedRole(), look()];
                await p.switchAccount();
                p.equal(icons.setDefSDKHead(), false, "Wearing the first account's picture");
                const [byPlayer, byAccount, reused, ofGod] = [new Image(), new Image(), new Image(), new Image()];
                for (const image of [byPlayer, byAccount, reused]) player.stage.addChild(image);
                for (const image of [byPlayer, reused, ofGod]) MainCommon.SetRoleIcon(image, ownerLook, owner);
                icons.SetSDKHeadImgBySDKUID(byAccount, 0, account);
                MainCommon.SetRoleIcon(reused, look(), reportedRole().id);
                MainCommon.showCardIcon({ icon: ofGod }, GOD);
                await p.until(() => !!byPlayer.texture && !!byAccount.texture);
                p.equal(
                    [reused, ofGod].some(image => `${image.source}`.startsWith('http')),
                    false,
                    'The head of a reused row, or of a card in its place',
                );
                p.equal(icons['addresses'].get(`player ${owner}`)?.endsWith('?new'), true, 'The newest picture');
            },
        },
    },
} satisfies Plays;
