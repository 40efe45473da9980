import { ACT_TYPE, AMDynInfoMgr, BsnsSerInfoMgr, CARD_KIND, GAIN, GIVE_GOD_MER_CFG, ITEM, ownAttr, ROLE_TAB, ui, WND } from '#game';
import { ActiveTaskMgr } from '#late';
import { held, type Plays } from '#play';

export default {
    samples: {
        [WND.rankGift]: () => ui.openFor(WND.rankGift, CARD_KIND.wing),
        [WND.gainsShow]: {
            open: () => {
                AMDynInfoMgr.Ins.LockGroup(GAIN.silent);
                for (const [type, count] of [
                    [ITEM.money, 50000],
                    [ITEM.enhanceStone, 10],
                ])
                    AMDynInfoMgr.Ins.addGain(type, count);
                AMDynInfoMgr.Ins.addCardGain(24000001);
                ui.openFor(WND.gainsShow, 3);
            },
            // The group of gains stays open.
            mayDiffer: ['slots'],
        },
    },
    ways: {
        'tasks of the activity are claimed one by one and all at once': {
            async play(p) {
                const deeds: Record<number, string> = {
                    746: 'explored',
                    747: 'bossBeaten 100001',
                    748: `towerFloorPassed 6000001 ${ACT_TYPE.godTrial}`,
                };
                for (let i = 0; i < 10; i++) await p.command(`did ${deeds[ActiveTaskMgr.Ins.ActType]}`);
                await p.visit('hyhd');
                await p.picture('tasks');
                await p.lit(WND.activityTasks, 'award_flag');
                const money = ownAttr(ITEM.giftMoney);
                await p.tap((await p.row(WND.activityTasks, 'page.award_list')).get);
                await p.close(WND.drawResult);
                await p.tap(WND.activityTasks, 'one_award');
                await p.close(WND.drawResult);
                await p.until(() => ownAttr(ITEM.giftMoney) > money + 30);
                await p.dark(WND.activityTasks, 'award_flag');
            },
        },
        'the tasks of the god mercenary pay all that their window shows': {
            async play(p) {
                const [souls] = GIVE_GOD_MER_CFG.preview_awards;
                ui.openFor(WND.godMercenaryGiftEvent);
                await p.tap(WND.godMercenaryGiftEvent, 'charge');
                await p.until(() => held(souls.idItemType) === 2 * souls.unItemAmount);
                await p.picture('god gift');
            },
        },
        'ranks of wings are rewarded': {
            async play(p) {
                ui.openFor(WND.role, ROLE_TAB.wing);
                await p.lit(WND.growthLine, 'rank_gift.flag');
                await p.tap(WND.growthLine, 'rank_gift');
                await p.picture('gift');
                const type = BsnsSerInfoMgr.Ins.trans2Act(CARD_KIND.wing, true),
                    first = BsnsSerInfoMgr.Ins.GetFirstGetIndex(type);
                await p.tap(WND.rankGift, 'get');
                await p.close(WND.drawResult);
                await p.until(() => BsnsSerInfoMgr.Ins.GetFirstGetIndex(type) === first + 1);
            },
        },
    },
} satisfies Plays;
