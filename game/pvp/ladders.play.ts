import { player } from '#engine';
import { NetMgr, Observer, type OutBuffer } from '#core';
import {
    AllPKMgr,
    ATTR,
    BattleMgr,
    ComPKMgr,
    EVT_PK_INFO,
    Flag,
    FLAG,
    FORM_TYPE,
    GMPkFormationMgr,
    ITEM,
    MsgML,
    ownAttr,
    PKRankToStr,
    PVP_TAB,
    RANK_TYPE,
    ui,
    WND,
} from '#game';
import { RankDataMgr } from '#late';
import { held, type Play, type Plays } from '#play';

const place = () => ComPKMgr.Ins.GetCurRank();

/** The figures are drawn anew for each opening. */
const TARGETS = ['user_1', 'user_2', 'user_3', 'user_4', 'user_5', 'role1', 'role2', 'role3', 'role4'];

/** The power of a newcomer when the arena opens to him, some half an hour after his first login. */
const FIRST_EVENING_POWER = 64000;

/** Fights a target, whatever the battle's result, and returns to the contests. */
async function fight(p: Play, wnd: number, target: string): Promise<void> {
    await p.tap(wnd, `${target}.PKBtn`);
    if (p.isShown(WND.confirmWithCheckBox)) await p.tap(WND.confirmWithCheckBox, 'Btn_Yes');
    await p.shown(WND.battleResult, '', 180);
    await p.picture(`result ${target}`);
    await p.tap(WND.battleResult, p.isShown(WND.battleResult, 'award') ? 'award' : 'exit');
    await p.shown(wnd);
}

export default {
    samples: {
        [WND.pvpHub]: { open: () => ui.openFor(WND.pvpHub, PVP_TAB.arena), mayDiffer: TARGETS },
        [WND.arenaAlone]: { mayDiffer: TARGETS },
        [WND.arena]: { open: () => ui.openFor(WND.pvpHub, PVP_TAB.arena), mayDiffer: TARGETS },
        [WND.glory]: { open: () => ui.openFor(WND.pvpHub, PVP_TAB.glory), mayDiffer: TARGETS },
        [WND.pvpLog]: () => ui.openFor(WND.pvpLog, RANK_TYPE.arena),
        [WND.gloryRank]: () => ui.openFor(WND.gloryRank, 1),
        // Cards that stand in any known formation come first.
        [WND.gloryFormation]: { mayDiffer: ['list1'] },
        [WND.gloryFormationList]: () => ui.openFor(WND.gloryFormationList, 2),
    },
    ways: {
        'places in the arena are fought for, the last target falls without a show, and tickets and resets follow the free fights': {
            role: 'veteran',
            commands: ['item 22 -2'],
            play: async p => {
                await p.pauseFights();
                await p.visit('btArena');
                await p.until(place);
                const before = place(),
                    points = held(ITEM.pkPoints);
                await fight(p, WND.arena, 'user_1');
                await p.until(() => place() < before && held(ITEM.pkPoints) > points && ComPKMgr.Ins.GetFightTimes() === 1);
                await p.shown(WND.arena, 'CDTimes');
                await p.tap(WND.arena, 'user_5.PKBtn');
                await p.shown(WND.battleResult);
                await p.picture('swept');
                await p.tap(WND.battleResult, 'award');
                await p.tap(WND.arena, 'pk_log_btn');
                await p.reads('挑戰了', WND.pvpLog);
                await p.picture('log');
                await p.close(WND.pvpLog);
                // Others may have moved the player meanwhile: the arena notices it by other opponents and by the ranking.
                const now = place(),
                    shown = () => p.part(WND.arena, 'MyCurPos').text;
                for (const button of ['FuncBtn', 'RankBtn'] as const) {
                    ComPKMgr.Ins.SetCurRank(1);
                    Observer.dispatchEvent(EVT_PK_INFO);
                    await p.until(() => shown() === PKRankToStr(1));
                    await p.tap(WND.arena, button);
                    await p.until(() => shown() === PKRankToStr(now), 2, `his place after ${button}`);
                }
                await p.until(() => p.part(WND.arenaRank, 'list').GetDataLen() === 20);
                await p.picture('ranking');
                await p.tap(WND.arenaRank, 'pk2');
                await p.picture('awards');
                await p.close(WND.arenaRank);
                for (let i = 0; i < 3; i++) {
                    await p.tap(WND.arena, 'user_5.PKBtn');
                    await p.shown(WND.battleResult);
                    await p.tap(WND.battleResult, 'award');
                }
                await p.until(() => ComPKMgr.Ins.GetFightTimes() === 5 && !Flag.Get(FLAG.arena));
                await p.tap(WND.arena, 'FuncBtn');
                await p.confirm();
                await p.until(() => ComPKMgr.Ins.GetFightTimes() === 0 && ComPKMgr.Ins.GetResetTiems() === 1 && Flag.Get(FLAG.arena));
                await p.tap(WND.arena, 'PKRewardBtn');
                await p.shown(WND.shop);
            },
        },

        'two taps on the last target are one fight': {
            role: 'veteran',
            play: async p => {
                await p.pauseFights();
                await p.visit('btArena');
                await p.until(place);
                await p.shown(WND.arena, 'user_5.PKBtn');
                await p.wait(500);
                const button = p.part(WND.arena, 'user_5.PKBtn'),
                    { x, y } = button.localToGlobal(button.width / 2, button.height / 2);
                const tap = () => {
                    player.touch.begin(x, y, 0);
                    player.touch.end(x, y, 0);
                };
                tap();
                tap();
                await p.shown(WND.battleResult);
                await p.wait(500);
                p.equal(ComPKMgr.Ins.GetFightTimes(), 1, 'The number of fights');
                await p.tap(WND.battleResult, 'award');
                await p.wait(1000);
                // On a slow line a fight of the stage is reported between the taps.
                const send = NetMgr.SendMsgToServer,
                    waiting: OutBuffer[] = [];
                NetMgr.SendMsgToServer = out => (player.touch.tap ? !!waiting.push(out) : send.call(NetMgr, out));
                tap();
                const request = MsgML.Create_BattleReq(BattleMgr.Ins.curMapData!.id);
                request.once = '';
                request.send();
                await p.wait(900);
                tap();
                NetMgr.SendMsgToServer = send;
                for (const it of waiting) send.call(NetMgr, it);
                await p.until(() => ComPKMgr.Ins.GetFightTimes() > 1);
                await p.wait(500);
                p.equal(ComPKMgr.Ins.GetFightTimes(), 2, 'The number of fights');
            },
        },

        'a newcomer takes his first place in a fight that is shown, and keeps it': {
            role: 'novice',
            commands: ['level 58'],
            play: async p => {
                await p.pauseFights();
                await p.command(`attr ${ATTR.battlePower} ${FIRST_EVENING_POWER}`);
                await p.visit('btArena');
                await p.reads('未上榜', WND.arena);
                await fight(p, WND.arena, 'user_5');
                await p.until(place);
            },
            afterReload: async p => p.equal([ComPKMgr.Ins.GetFightTimes(), ComPKMgr.Ins.GetHisTopRank() > 0], [1, true]),
        },

        'teams of gods are placed for the glory ladders and fight for a place; a fight leads back to its ladder': {
            role: 'veteran',
            play: async p => {
                await p.pauseFights();
                await p.visit('btArena');
                await p.tap(WND.pvpHub, 'rb1');
                await p.until(() => AllPKMgr.Ins.GetData(RANK_TYPE.glory).GetTargetInfo(0));
                await p.tap(WND.glory, 'bpos');
                await p.picture('formation');
                const power = (wnd: number, path: string) => p.part(wnd, path).text;
                p.equal(power(WND.gloryFormation, 'gm_component.battlePower'), power(WND.glory, 'battlePower'), 'The power of the team');
                const team = () => GMPkFormationMgr.Ins.GetCardArr(FORM_TYPE.glory),
                    placed = team().length;
                await p.tap(await p.row(WND.gloryFormation, 'gm_component.list1', 0));
                await p.tap(WND.gloryFormation, 'bt_btl');
                await p.until(() => team().length === placed - 1);
                await p.tap(await p.row(WND.gloryFormation, 'gm_component.list1', it => !team().includes(it.cardInfo.ID)));
                await p.wait(1000);
                await p.tap(WND.gloryFormation, 'bt_btl');
                await p.reads('陣容已儲存');
                await p.until(() => team().length === placed);
                await p.tap(WND.gloryFormation, 'gm_component.bt_pos_skill');
                await p.shown(WND.gloryBuffs);
                await p.picture('buffs');
                await p.close(WND.gloryBuffs);
                await p.close(WND.gloryFormation);
                const targets = () => [0, 1, 2, 3, 4].map(slot => AllPKMgr.Ins.GetData(RANK_TYPE.glory).GetTargetInfo(slot)?.idRole),
                    seen = targets();
                await p.tap(WND.glory, 'add');
                await p.confirm();
                await p.until(() => ownAttr(ATTR.gloryFightsBought) === 1);
                await p.wait(500);
                p.equal(targets(), seen, 'The opponents after a purchase');
                const own = () => RankDataMgr.Ins.getRankByType(RANK_TYPE.glory)?.GetUserTop() ?? 0,
                    fights = ownAttr(ATTR.gloryFights);
                await p.until(own);
                await fight(p, WND.glory, 'role1');
                p.equal(ownAttr(ATTR.gloryFights), fights + 1);
                await p.tap(WND.glory, 'brank');
                await p.until(() => p.part(WND.gloryRank, 'list').GetDataLen() === 20 && own());
                await p.close(WND.gloryRank);
                await p.tap(WND.glory, 'btrank2');
                await p.tap(WND.glory, 'bpos');
                await p.tap(await p.row(WND.gloryFormationList, 'list1', 0));
                const second = () => GMPkFormationMgr.Ins.GetCardArr(2).length,
                    placeNext = async () => p.tap(await p.row(WND.gloryFormationList, 'list1', 1));
                await p.until(() => second() === 1);
                await p.picture('second ladder');

                // A tap that is lost with the connection holds up no later one.
                await p.silenceServer();
                await placeNext();
                await p.dropConnection();
                await p.tap(WND.connectionLost, 'Btn_Yes');
                await p.gone(WND.connectionLost);
                // The answer could still come within this time.
                await p.wait(2500);
                await placeNext();
                await p.until(() => second() === 2);
                await p.tap(WND.gloryFormationList, 'ok');
                await fight(p, WND.glory, 'role4');
                await p.until(() => p.part(WND.glory, 'btrank2').selected);
            },
        },
    },
} satisfies Plays;
