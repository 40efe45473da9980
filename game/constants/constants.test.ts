import assert from 'node:assert/strict';
import { test } from 'node:test';
import * as main from '#game';
import * as late from '#late';

const game = { ...main, ...late };

test('rule functions answer at the bounds of their ranges and outside them', () => {
    const g = game;
    const cases: [unknown, unknown][] = [
        [g.GetStarName(80, true), ''],
        [g.GetStarName(122, true, true), ''],
        [g.GetStarName(121, true, true), '<font color=3713279>[卓越]</font>'],
        [g.GetStarName(600), '[滅世]'],
        [g.GetActIcon(-5), 'sxl_4_10_png'],
        [g.GetActIcon(150), 'sxl_4_11_png'],
        [g.GetActIcon(170), 'sxl_4_0_png'],
        [g.getExchangeMoney(-1), 80000],
        [g.getExchangeMoney(200), 480000],
        [g.getExchangeMoney(47), 455000],
        [g.GetImgByDay(1, 1), 'activity_8day_03_png'],
        [g.GetImgByDay(1, 14), 'activity_8day_14_png'],
        [g.GetImgByDay(2, 1), 'activity_8day_09_png'],
        [g.GetImgByDay(2, 8), 'wd_maincity_34_png'],
        [g.GetAuctionSelStr(4), '3階圖紙'],
        [g.GetAuctionSelStr(30), '29階圖紙'],
        [g.GetAuctionSelStr(31), ''],
        [g.GetGEqpExtAttrC(5, 9), 3],
        [g.GetGEqpExtAttrC(6, 6), 4],
        [g.GetGEqpExtAttrC(6, 10), 6],
        [g.GetGEqpExtAttrC(6, 11), 3],
        [g.GetStarNameQua(80), 10],
        [g.GetStarNameQua(280), 6],
        [g.GetStarNameQua(281), 7],
        [g.GetStarNameQua(481), 9],
        [g.getSkinActiveLimit(4, 49), 0],
        [g.getSkinActiveLimit(4, 59), 5],
        [g.getSkinActiveLimit(8, 100), 0],
        [g.getSkinActiveMinLev(8), -1],
        [g.getSkinActiveMaxLev(9), 100],
        [g.showStarGs(3999999), false],
        [g.showStarGs(4299001), true],
        [g.showStarGs(2655000), false],
        [g.GetRedEquipQua(25), 2],
        [g.GetRedEquipQua(120), 5],
        [g.GetForgeEquipQua(10), 1],
        [g.GetForgeEquipQua(11), 2],
        [g.GetEquipPosPriority(2), -1],
        [g.GetEquipPosPriority(10), 2],
        [g.GetEquipPosPriority(11), -1],
        [g.getPetCatchInterval(-3), 60],
        [g.getPetCatchInterval(50), 7200],
        [g.GetPetChallengeOpenLev(-4), 65],
        [g.GetPetChallengeOpenLev(3), 50],
        [g.GetPetChallengeOpenLev(44), 156],
        [g.getTaskAchTypeIdByCh(10), 120209],
        [g.getTaskAchTypeIdByCh(11), 1202010],
        [g.getTaskAchTypeIdByCh(26), 0],
        [g.GetWBossRebornItemType(299), 12],
        [g.GetWBossRebornItemType(300), 13],
        [g.GetPeoPleBossQua(0), 4],
        [g.GetPeoPleBossQua(999), 6],
        [g.getDartCircleNum(0), 2],
        [g.getDartCircleNum(9), 10],
        [g.getDartOneKeyCost(0), 100],
        [g.getDartOneKeyCost(15), 1000],
        [g.getDartSrcPosInfo(20), { x: 1803, y: 222 }],
        [g.GetTypeIdByToptenz(56), 47],
        [g.GetTypeIdByToptenz(59), 0],
        [g.GetTypeIdByHeroType(18), 52],
        [g.GetLeaveGuildCDTime(0), 4],
        [g.GetLeaveGuildCDTime(3), 24],
        [g.GetLeaveGuildCDTime(10), 72],
        [g.GetGuildBuildCost(4), 200000],
        [g.GetGuildBoxVal(4), 0],
        [g.GetShopQua(132008), 2],
        [g.GetShopQua(132024), 4],
        [g.GetShopQua(132025), 1],
        [g.GetBet(100, 5), 0],
        [g.GetWFmlGift(5), 1641000],
        [g.GetWFdoorGif(4, 4), 1640912],
        [g.GetWFdoorGif(4, 0), 0],
        [g.getMaxPrivateTalkNum(140, 19, 4), -1],
        [g.getMaxPrivateTalkNum(140, 46, 3), 15],
        [g.getMaxPrivateTalkNum(140, 71, 0), -1],
        [g.getMaxPrivateTalkNum(1, 5, 0), -1],
        [g.getMaxCSTalkNum(271, 55, 0), 21],
        [g.GetXylzRankGift(12), undefined],
        [g.GetXylzRankGift(24), 1],
        [g.GetXlqyRankGift(37), 3],
        [g.GetCumulativeParticipateGift(2301, 2), undefined],
        [g.GetCumulativeParticipateGift(10485, 5), 1772104],
        [g.GetCumulativeRankGift(10486, 3), 2],
        [g.CUMULATIVE_RANK2ACT[180], 2301],
        [g.GetMixRingGift(3, 1), 0],
        [g.GetMixRingGift(1, 13), 0],
        [g.GetMixRingGift(2, 12), 507511],
        [g.GetItemRank(801318), 13],
        [g.GetItemRank(801104), 0],
        [g.GetCatCost(20), 138880],
        [g.GetCatVipNeed(6), 10],
        [g.GET_SSJS_BUY_FIGHT_NUM_PRICE(-1), 50],
        [g.FEST_ACT_RECHARGE_RANK_TIME(11), 12],
        [g.FEST_ACT_RECHARGE_RANK_TIME(23), 24],
        [g.TreasureGifMap(36), 0],
        [g.TreasureGifMap(40), 2101],
        [g.GetTreasureFlag(13), true],
        [g.isShowLotteryExItem1(2501), false],
        [g.getLotteryExItem1X(1000), -21],
        [g.getLotteryExItem1X(2400), 87],
        [g.getLotteryExItem1X(2450), 130],
    ];
    cases.forEach(([got, expected], i) => assert.deepEqual(got, expected, `case ${i}`));
});

test('tables that are computed hold the right rows', () => {
    assert.deepEqual(
        game.NEW_WORLD_BOSS_INFO[6],
        [6, 1150, 1200, 1950, 2000, 6, 5300050, 5300051, 5300052, 5300053, 5300054, 5300055, 5300056],
    );
    assert.deepEqual(game.SECRET_BOSS_INFO[5400023], [5400023, 3000013, 3, 1200, 1215, 2000, 2015]);
    assert.equal(Object.keys(game.SECRET_BOSS_INFO).length, 28);
    const teams = game.FAMILY_RACE_ROBOT_FORMATION;
    assert.deepEqual(
        teams[7].posArr[1],
        [24100007, 24100014, 3100006, 24100011, 24100013, 24100009, 24100006, 1001000, 24100008, 24100010],
    );
    assert.equal(teams[25].posArr[3][2], 3100004);
    assert.equal(game.FAMILY_RACE_SERVER_WAR_ROBOT[14].jobQuality, 4);
    assert.deepEqual(
        [game.BATTLE_POS.length, game.BATTLE_POS[15][0], game.BATTLE_POS_WEB[0][9]],
        [16, { x: 157, y: 866 }, { x: 217, y: 351 }],
    );
});

test('each question has a "don\'t ask again" of its own', () => {
    const ids = Object.values(main.CHOICE);
    assert.equal(new Set(ids).size, ids.length);
});
