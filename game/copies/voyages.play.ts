import type { Button } from '#engine';
import { DAILY_GOAL, GOD_EXPLORE_EXP_NUM, ITEM, SerTimeMgr, ui, WND } from '#game';
import { GodExploreMgr, MsgVX3, VOYAGE_STATE } from '#late';
import { tapOn, type Play, type Plays } from '#play';

const voyages = () => GodExploreMgr.Ins;
const count = (state: number) =>
    voyages()
        .getVoyaReceInfoArr()
        .filter(task => task.getState() === state).length;

async function openVoyages(p: Play): Promise<void> {
    await p.pauseFights();
    await p.tap(WND.chatBar, 'tanxiantn');
    await p.until(() => count(VOYAGE_STATE.offered) > 0);
}

export default {
    samples: {
        [WND.exploration]: () => ui.openFor(WND.exploration),
        [WND.explorationDispatch]: () => ui.openFor(WND.explorationDispatch, voyages().getVoyaReceInfoArr()[0]),
        [WND.explorationAwards]: () => ui.openFor(WND.explorationAwards),
        [WND.explorationPrivileges]: () => ui.openFor(WND.explorationPrivileges),
        [WND.explorationPrivilegeGift]: () => ui.openFor(WND.explorationPrivilegeGift),
    },
    ways: {
        'a god is sent on a voyage, which an item ends; its award brings the first level': async p => {
            await openVoyages(p);
            await p.picture('voyages');
            await p.tap((await p.row(WND.exploration, 'list', task => task.getState() === VOYAGE_STATE.offered)).bth_jq);
            await p.picture('dispatch');
            await p.tap(WND.explorationDispatch, 'bth_yjpq');
            await p.gone(WND.explorationDispatch);
            p.equal(count(VOYAGE_STATE.exploring), 1, 'Voyages');
            const away = voyages()
                    .getVoyaReceInfoArr()
                    .find(task => task.nTaskId)!,
                end = away.nEndTime;
            away.nEndTime = SerTimeMgr.Ins.NowRelSec + 1;
            await p.wait(2500);
            p.equal(
                (await p.row(WND.exploration, 'list', task => task === away)).bth_lq.visible,
                true,
                'The award of a voyage that has just ended',
            );
            away.nEndTime = end;
            await p.wait(1500);
            await p.tap((await p.row(WND.exploration, 'list', task => task.getState() === VOYAGE_STATE.exploring)).bth_js);
            await p.tap(WND.confirm, 'Btn_Yes');
            await p.until(() => count(VOYAGE_STATE.finished) === 1);
            await p.picture('finished');
            // The window looks once a second.
            await p.until(() => !p.part<Button>(WND.exploration, 'fast').refusal);
            await p.tap(WND.exploration, 'fast');
            await p.until(() => voyages().getVoyaInfo().nExp > 0);
            await p.wait(1000);
            if (p.isShown(WND.drawResult)) await p.close(WND.drawResult);
            await p.tap(WND.exploration, 'tx1');
            await p.picture('level');
            await p.tap(WND.exploration, 'lev_up0');
            await p.until(() => voyages().getVoyaInfo().nExpLev === 1);
        },
        'new offers, and a god who was to leave on an old one': async p => {
            await openVoyages(p);
            const choose = async () => {
                await p.tap((await p.row(WND.exploration, 'list', task => task.getState() === VOYAGE_STATE.offered)).bth_jq);
                await p.shown(WND.explorationDispatch, 'bth_yjpq');
                await p.wait(1000);
            };
            await choose();
            MsgVX3.UserVoyageInfoRefreshReq(0).send();
            await p.gone(WND.explorationDispatch);
            await choose();
            // While others are under way, the slot may hold another voyage by then.
            MsgVX3.UserVoyageInfoRefreshReq(0).send();
            await tapOn(p, p.part(WND.explorationDispatch, 'bth_yjpq'), 1);
            await p.wait(1000);
            p.equal(count(VOYAGE_STATE.exploring), 0, 'Voyages');
        },
        'a day’s chests hold the supplies for a first voyage': {
            role: 'novice',
            commands: ['level 60', 'card 24000001 40', `achieve ${DAILY_GOAL.points} 90`],
            play: async p => {
                await openVoyages(p);
                const offered = () => p.row(WND.exploration, 'list', task => task.getState() === VOYAGE_STATE.offered);
                await p.tap((await offered()).bth_jq);
                await p.reads('每日任務', WND.itemSources);
                await p.tap(await p.row(WND.itemSources, 'list'));
                await p.tap(WND.dailyActivity, 'award_item');
                await p.tap(WND.dailyChestList, 'one_award');
                await p.tap(WND.drawResult, 'award');
                await p.close(WND.dailyChestList);
                await p.close(WND.dailyActivity);
                if (!p.isShown(WND.exploration)) await p.tap(WND.chatBar, 'tanxiantn');
                await p.tap((await offered()).bth_jq);
                await p.tap(WND.itemBatchUse, 'stepper.add_max');
                await p.tap(WND.itemBatchUse, 'sure');
                await p.until(() => voyages().points >= GOD_EXPLORE_EXP_NUM);
                await p.tap((await offered()).bth_jq);
                await p.tap(WND.explorationDispatch, 'bth_yjpq');
                await p.until(() => count(VOYAGE_STATE.exploring) === 1);
            },
        },
        'who has just reached the voyages claims the privilege that he has paid for': {
            role: 'novice',
            commands: ['guide', 'level 49', 'card 24000001 40', `item ${ITEM.voyagePoints} 3600`],
            play: async p => {
                await p.pauseFights();
                await p.command('level 50');
                await p.lit(WND.chatBar, 'tanxiantn.flag');
                await p.tap(WND.activityPanel, 'pai_qian');
                await p.command('pay 157');
                await p.close(WND.vipLevelUp);
                await p.reads('領取', WND.explorationPrivilegeGift);
                await p.tap(WND.explorationPrivilegeGift, 'btn_buy');
                await p.until(() => voyages().getVoyaInfo().nPrivilegeLev === 1);
            },
        },
        'a privilege is bought, and its gift claimed; then a voyage brings the experience that its row says': async p => {
            await openVoyages(p);
            await p.command('pay 157');
            await p.until(() => voyages().getVoyaInfo().nPrivilegeLevFlag === 1);
            await p.tap(WND.exploration, 'yhtq');
            await p.picture('privileges');
            await p.tap(WND.explorationPrivileges, 'tq_g0.jh_go');
            await p.until(() => voyages().getVoyaInfo().nPrivilegeLev === 1);
            await p.tap(WND.drawResult, 'award');
            await p.tap((await p.row(WND.exploration, 'list', task => task.getState() === VOYAGE_STATE.offered)).bth_jq);
            await p.tap(WND.explorationDispatch, 'bth_yjpq');
            const row = await p.row(WND.exploration, 'list', task => task.getState() === VOYAGE_STATE.exploring),
                told = row.score.text;
            await p.tap(row.bth_js);
            await p.tap(WND.confirm, 'Btn_Yes');
            await p.until(() => !p.part<Button>(WND.exploration, 'fast').refusal);
            await p.tap(WND.exploration, 'fast');
            await p.until(() => voyages().getVoyaInfo().nExp > 0);
            p.equal(told, `航海經驗+${voyages().getVoyaInfo().nExp}`, 'The experience of the voyage');
        },
    },
} satisfies Plays;
