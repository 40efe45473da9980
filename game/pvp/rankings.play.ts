import { ATTR, ITEM, ownAttr, TROOP, TRUP_TYPE2FORM_TYPES, ui, WND } from '#game';
import { KFBattleMgr, RankPlayerMgr, RankTotalMgr, ToptenzPushMgr, TopUserInfo } from '#late';
import { held, type Plays } from '#play';
import type { RankPageSkin } from '#types';

/** A simulated player of the other server. */
const RIVAL = 900002003;

const topPlayer = (battlePowerToptenzPos: number) =>
    TopUserInfo.of({ szName: '一劍霜寒', battlePower: 2781000, lookface: 100000001, vip: 8, battlePowerToptenzPos, petToptenzPos: 1 });

const worshipWaits = () => RankTotalMgr.Ins.IsFlagNotGot();

export default {
    samples: {
        [WND.totalRank]: () => ui.openFor(WND.totalRank, 0),
        [WND.topPlayerPush]: () => ToptenzPushMgr.Ins.addUsers([topPlayer(0), topPlayer(1)]),
        [WND.rankSettlement]: () => {
            ToptenzPushMgr.Ins.setResult({ rankType: 32, names: ['甲', '乙', '丙', '丁'], ownPosition: 3, date: 270105 });
            ui.openFor(WND.rankSettlement);
        },
        [WND.cardPointRankHub]: () => ui.openFor(WND.cardPointRankHub, 1),
        [WND.cardPointRank]: () => ui.openFor(WND.cardPointRankHub, 2),
        [WND.crossServerCardPointRank]: () => ui.openFor(WND.cardPointRankHub, 1, 2),
        [WND.crossServerCardTopFive]: () => ui.openFor(WND.cardPointRankHub, 1, 3),
        [WND.otherPlayerDetail]: () => ui.openFor(WND.otherPlayerDetail, RIVAL),
        [WND.otherPlayerAttributes]: () => ui.openFor(WND.otherPlayerAttributes, RIVAL),
        [WND.otherPlayerCompare]: () => ui.openFor(WND.otherPlayerCompare, RIVAL),
    },
    ways: {
        'a player of the other server is known with his teams and all that he wears': async p => {
            const known = await p.until(() => KFBattleMgr.Ins.checkUserDetailInfo(RIVAL));
            p.equal([known.idRole, known.nGsid], [RIVAL, 2]);
            const teams = await p.until(() => {
                const all = KFBattleMgr.Ins.checkKFTrupFormation(RIVAL, TROOP.serverWar);
                return all?.every(it => it) ? all : null;
            });
            p.equal(
                teams.map(it => it!.ftype),
                TRUP_TYPE2FORM_TYPES[TROOP.serverWar],
            );
            RankPlayerMgr.Ins.ask(RIVAL, 'look', 'cardRanks');
            await p.until(() => RankPlayerMgr.Ins.getEquipInfo(RIVAL, 1) && RankPlayerMgr.Ins.getUserRankInfo(RIVAL)?.length);
        },

        'leading players are announced one after another': async p => {
            await p.command('leader 2');
            await p.reads('一劍霜寒', WND.topPlayerPush);
            await p.reads('月下如故', WND.topPlayerPush);
            await p.gone(WND.topPlayerPush);
        },

        'the rankings are read by pages, and all worshipped at once until the next day': {
            commands: ['level 20'],
            play: async p => {
                await p.pauseFights();
                await p.visit('rank_total');
                const page = () => p.part<RankPageSkin>(WND.totalRank, 'page');
                await p.until(() => page().rank_list.GetDataLen() === 4);
                await p.tap(page().button_right);
                await p.until(() => page().page_num.text.startsWith('2/') && page().rank_list.GetDataLen() === 4);
                await p.tap(page().own);
                await p.until(() => !/^[12]\//.test(page().page_num.text) && page().rank_list.GetDataLen() > 0);
                await p.tap((await p.row(WND.totalRank, 'rank_type_list', it => it.topType === 33)).bt_radio);
                await p.until(() => page().page_num.text.startsWith('1/') && page().rank_list.GetDataLen() === 4);
                const money = held(ITEM.money);
                await p.tap(WND.totalRank, 'pray');
                await p.until(() => held(ITEM.money) > money && !worshipWaits());
                await p.command('day');
                await p.until(() => !ownAttr(ATTR.worshipped) && worshipWaits());
            },
        },

        'the rankings of cards lead to any card, also of another server': {
            role: 'veteran',
            play: async p => {
                await p.visit('pet_rank_total');
                await p.shown(WND.cardPointRank);
                await p.tap(WND.cardPointRank, 'page.bt_detail');
                await p.shown(WND.cardShowOff, 'content');
                await p.tap(WND.cardShowOff, 'close');
                const page = p.part<RankPageSkin>(WND.cardPointRank, 'page');
                while (page.button_right.visible) await p.tap(page.button_right);
                await p.tap((await p.row(WND.cardPointRank, 'page.rank_list', 1)).bt_detail);
                await p.shown(WND.cardShowOff, 'content');
                await p.tap(WND.cardShowOff, 'close');
                await p.tap(WND.cardPointRankHub, 'bt1');
                await p.tap(WND.cardPointRankHub, 'rb1');
                await p.tap((await p.row(WND.crossServerCardPointRank, 'page.rank_list', 3)).bt_detail);
                await p.shown(WND.cardShowOff, 'content');
                await p.tap(WND.cardShowOff, 'close');
                await p.tap(WND.cardPointRankHub, 'rb2');
                await p.shown(WND.crossServerCardTopFive, 'lowest_point');
                await p.tap(WND.crossServerCardTopFive, 'user_2');
                await p.shown(WND.cardShowOff, 'content');
            },
        },
    },
} satisfies Plays;
