import { ATTR, BUDDY_LIST, ITEM, VQComStr, WND } from '#game';
import { VQBuddyInfoMgr, VQBuddySdkInfoMgr, WndBuddyInfo, WndUserOther } from '#late';
import { held, type Play, type Plays } from '#play';
import { TEXT } from '#texts';

const SOMEBODY = 900001044;
const length = (list: number) => VQBuddyInfoMgr.Ins.GetBuddyInfoArr(list).length;
const counts = () => VQBuddyInfoMgr.Ins.GetBuddyCfgInfo();

async function openCard(p: Play, player = SOMEBODY): Promise<void> {
    WndUserOther.Ins.OpnByUid(player);
    await p.until(() => VQBuddyInfoMgr.Ins.GetUserInfo(player));
    await p.shown(WND.otherPlayer);
    await p.wait(500);
}

export default {
    samples: {
        [WND.friends]: () => WndBuddyInfo.Ins.OpenFor(BUDDY_LIST.followed),
        [WND.otherPlayer]: p => openCard(p),
        [WND.relationsHub]: {},
    },
    ways: {
        'a player is followed, given a gift, and follows back with one': {
            role: 'novice',
            commands: ['level 20', 'time 1200'],
            play: async p => {
                await p.pauseFights();
                await openCard(p);
                await p.picture('card');
                await p.tap(WND.otherPlayer, 'change_icon');
                await p.until(() => length(BUDDY_LIST.followed) === 1);
                await p.reads('取消關注', WND.otherPlayer);
                await p.close(WND.otherPlayer);
                await p.tap(WND.bottomBar, 'btCity');
                await p.tap(WND.mainCity, 'friend');
                await p.picture('hub');
                await p.tap(WND.relationsHub, 'bt_friend');
                await p.tap((await p.row(WND.friends, 'list')).get);
                await p.until(() => counts().u8GiftNum === 1);
                await p.gone(WND.friends, 'list.get');
                await p.picture('followed');
                await p.wait(61000, 1000);
                await p.lit(WND.friends, 'get_flag');
                const points = held(ITEM.friendPoints);
                await p.tap(WND.friends, 'bt4');
                await p.picture('follower');
                await p.tap((await p.row(WND.friends, 'list')).get);
                await p.until(() => held(ITEM.friendPoints) > points);
                await p.dark(WND.friends, 'get_flag');
                await p.tap(WND.friends, 'bt5');
                await p.close(WND.guidePrompt);
                await p.until(() => length(BUDDY_LIST.suggested) === 10);
                await p.reads('1/2', WND.friends);
                await p.picture('suggested');
                await p.tap((await p.row(WND.friends, 'list')).care);
                await p.until(() => length(BUDDY_LIST.followed) === 2);
                await p.tap(WND.friends, 'bt1');
                await p.tap(WND.friends, 'cancel');
                await p.picture('to drop');
                await p.tap((await p.row(WND.friends, 'list')).care);
                await p.confirm();
                await p.until(() => length(BUDDY_LIST.followed) === 1);
            },
        },
        'after midnight a friend can have a gift again': {
            commands: ['time 2359'],
            play: async p => {
                await p.pauseFights();
                WndBuddyInfo.Ins.OpenFor(BUDDY_LIST.followed);
                await p.tap(WND.friends, 'send_onekey');
                await p.until(() => counts().u8GiftNum > 1);
                await p.gone(WND.friends, 'list.get');
                await p.wait(70000, 1000);
                p.equal(counts().u8GiftNum, 0, 'Gifts of the new day');
                await p.tap((await p.row(WND.friends, 'list')).get);
                await p.until(() => counts().u8GiftNum === 1);
            },
        },
        'who is shut out can write no more, and a gift reaches another real player': {
            second: { role: 'novice', commands: ['level 20'] },
            play: async p => {
                const bob = await p.secondPlayer(),
                    id = bob.game.ownAttr(ATTR.id),
                    account = () => VQBuddySdkInfoMgr.Ins.GetUserSdkInfo(id)?.mSdkUid;
                await openCard(p, id);
                await p.until(account);
                p.equal(account(), '10002', 'The account that others see, which is not the name that signs in');
                await p.tap(WND.otherPlayer, 'change_icon');
                await p.until(() => VQBuddyInfoMgr.Ins.GetBuddyInfo(BUDDY_LIST.followed, id));
                await p.close(WND.otherPlayer);
                await bob.command('level 25');
                WndBuddyInfo.Ins.OpenFor(BUDDY_LIST.followed);
                await p.reads('25級', WND.friends);
                await p.tap(WND.friends, 'send_onekey');
                await p.until(() => counts().u8GiftNum > 1);
                await p.tap(WND.friends, 'send_onekey');
                await p.reads(VQComStr.Ins.Get(TEXT.friendsHaveGifts));
                bob.game.ui.callWndFn(WND.friends, 'OpenFor', BUDDY_LIST.followers);
                await bob.lit(WND.friends, 'get_flag');
                await openCard(p, id);
                await p.tap(WND.otherPlayer, 'setting');
                await p.confirm();
                await p.until(() => VQBuddyInfoMgr.Ins.GetBuddyInfo(BUDDY_LIST.black, id));
                await p.wait(500);
                await p.tap(WND.otherPlayer, 'setting');
                await p.until(() => !length(BUDDY_LIST.black));
            },
        },
    },
} satisfies Plays;
