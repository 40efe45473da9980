import { UIMgr } from '#core';
import type { Play, Plays } from '#play';
import {
    AchieveMgr,
    ACT_TYPE,
    ActiveSysMgr,
    AUCTION,
    AuctionMgr,
    BattleMgr,
    FLAG,
    Flag,
    FmlMapMonsMgr,
    GUILD_DOT,
    HALL_TAB,
    ITEM,
    LIVENESS,
    MONSTER_KIND,
    MsgCard2,
    openGuild,
    PlayerMainMgr,
    SHOP,
    TASK_GOAL,
    TASK_TYPE,
    TaskMgr,
    ui,
    VQComAttrMgr,
    VQGuildMgr,
    VQShopMgr,
    WND,
    WndUIBottom,
} from '#game';
import {
    FamilyBeastMgr,
    FB_DOT,
    FBFlag,
    FBHPInfoMgr,
    GUILD_EXP_DOT,
    MsgGuild,
    s_fb_levup,
    s_guild_up,
    VQGuildMapMgr,
    VQGuildSkill,
} from '#late';

const held = (type: number) => VQComAttrMgr.Ins.QueryAmount(type);
const isOnMap = () => BattleMgr.Ins.GetCurMapData()?.activity_type === ACT_TYPE.guildMap;
const boss = () => VQGuildMapMgr.Ins.GetMapInfo();

async function enterMap(p: Play): Promise<void> {
    await p.pauseFights();
    openGuild();
    await p.tap(WND.guild, 'Family_map');
    await p.until(isOnMap, 60);
    await p.shown(WND.guildMapPanel);
}

export default {
    samples: {
        [WND.guildBeasts]: { quiet: ['body3'] },
        [WND.guildWelfare]: () => ui.openFor(WND.welfareHall, HALL_TAB.guildWelfare),
        // After an attack the next one has to wait.
        [WND.guildMapBoss]: { mayDiffer: ['left_times'] },
        [WND.guildMapPanel]: {
            open: p => (isOnMap() ? ui.openFor(WND.guildMapPanel) : enterMap(p)),
            spare: ['leave', 'btnBoss'],
            // A task sends the hero on his way.
            mayDiffer: ['map_coor'],
        },
        [WND.guildExperience]: async p => {
            await p.command('item 150 5', 'item 480 3');
            ui.openFor(WND.guildExperience, 1);
        },
    },
    ways: {
        'each dot of the guild comes with its cause and goes with its deed': {
            async play(p) {
                const lit = (flag: number, ...keys: number[]) => p.until(() => Flag.Get(flag, ...keys), 10, `dot ${flag} ${keys}`),
                    dark = (flag: number, ...keys: number[]) => p.until(() => !Flag.Get(flag, ...keys), 10, `no dot ${flag} ${keys}`);
                await lit(FLAG.guildMap);
                await lit(FLAG.guild, GUILD_DOT.hall);
                MsgGuild.CreateBuildGuildHall(1).send();
                for (let box = 1; box <= 3; box++) MsgGuild.CreateGetActiveGiftReq(box).send();
                await dark(FLAG.guild, GUILD_DOT.hall);

                await p.command(`item ${ITEM.guildContribution} 50`);
                await lit(FLAG.guild, GUILD_DOT.skills);
                while (Flag.Get(FLAG.guild, GUILD_DOT.skills)) {
                    const before = held(ITEM.guildContribution);
                    MsgGuild.RaiseGuildSkillReq(VQGuildSkill.Ins.GetSkillInfo().pos).send();
                    await p.until(() => held(ITEM.guildContribution) < before);
                    await p.wait(500);
                }
                await dark(FLAG.guild, GUILD_DOT.skills);

                await p.command('item 150 1');
                await lit(FLAG.guildExp, GUILD_EXP_DOT.experience);
                MsgCard2.CreateUSEITEM_REQ(150, 1, 0).send();
                await dark(FLAG.guildExp, GUILD_EXP_DOT.experience);

                await p.command(`item ${ITEM.prayerItem} 1`);
                await lit(FLAG.fb, FB_DOT.prayer);
                for (let left = held(ITEM.prayerItem); left > 0; left--) MsgGuild.GuildPrayReq().send();
                await dark(FLAG.fb, FB_DOT.prayer);
                await lit(FLAG.actGang);
            },
        },
        "a worship counts for the guild's liveness and for the welfare page, which pays it": {
            async play(p) {
                openGuild();
                await p.tap(WND.guild, 'Familytreasure');
                await p.tap(WND.liveness, 'close');
                await p.tap(WND.guild, 'Familytreasure');
                await p.tap((await p.row(WND.liveness, 'task_list')).state2);
                await p.shown(WND.guild);
                openGuild(2);
                await p.tap(WND.guildHall, 'worship2.build');
                await p.reads('活躍經驗x40');
                await p.until(() => ActiveSysMgr.Ins.GetEquip(LIVENESS.guild)?.activeValue === 40);
                openGuild();
                const flag = await p.until(() => p.part(WND.guild, 'act_look')?.width && p.part(WND.guild, 'act_look'));
                p.equal(p.part(WND.guild, 'page1').contains(p.under(flag)), false, 'An entry lies over the flag');
                await p.tap(WND.guild, 'Familytreasure');
                await p.until(() => VQGuildMgr.Ins.getDailyActive() === 40);
                ui.openFor(WND.welfareHall, HALL_TAB.guildWelfare);
                const devote = held(ITEM.guildContribution);
                await p.tap((await p.row(WND.guildWelfare, 'award_list', it => it.canGet)).get);
                await p.until(() => held(ITEM.guildContribution) > devote);
            },
        },
        'on the map the hero collects and fights for both tasks, and one is reset': {
            async play(p) {
                await enterMap(p);
                await p.until(() => p.canTap(p.part(WND.guildMapPanel, 'btnBoss')), 30);
                await p.picture('map');
                FmlMapMonsMgr.Ins.DoRunFor(FmlMapMonsMgr.Ins.GetFstMons(MONSTER_KIND.guildTask)!);
                await p.shown(WND.collectProgress, '', 30);
                const [bar, chat] = [WND.collectProgress, WND.chatBar].map(id => UIMgr.Ins.children.indexOf(p.part(id)));
                p.equal(bar! < chat!, true, 'The chat stands in front of the bar');
                await p.until(() => AchieveMgr.Ins.GetTotalVal(TASK_GOAL.guildGathering) === 1, 30);
                p.equal(WndUIBottom.Ins.showEffect, false, 'The marker of automatic fights');
                await p.close(WND.drawResult);
                await p.tap(WND.guildMapPanel, 'task2.auto');
                await p.until(() => BattleMgr.Ins.isActivityBattle, 60, 'the battle');
                await p.wait(1500);
                // After a defeat the player begins the next fight himself.
                await p.tap(WND.battleInfo, 'Quit');
                await p.confirm();
                await p.wait(10000);
                p.equal([BattleMgr.Ins.isActivityBattle, p.part(WND.guildMapPanel, 'task2.auto').selected], [false, false]);
                await p.tap(WND.guildMapPanel, 'task2.auto');
                // No fight takes the player out of a window.
                openGuild();
                await p.wait(15000);
                await p.close(WND.guildNavigation);
                await p.tap(WND.guildMapPanel, 'task1.auto');
                await p.until(() => AchieveMgr.Ins.GetTotalVal(TASK_GOAL.guildGathering) >= 2, 240);
                await p.until(() => AchieveMgr.Ins.GetTotalVal(TASK_GOAL.guildMonsters) >= 1, 240);
                // The hero may have collected all five meanwhile.
                if (AchieveMgr.Ins.GetTotalVal(TASK_GOAL.guildGathering) < 5) await p.tap(WND.guildMapPanel, 'task1.onekey');
                await p.until(() => AchieveMgr.Ins.GetTotalVal(TASK_GOAL.guildGathering) >= 5);
                await p.tap(WND.guildMapPanel, 'task1.onekey');
                await p.until(() => TaskMgr.Ins.ThsHasGot(TASK_TYPE.guildBuilding));
                await p.tap(WND.guildMapPanel, 'task1.onekey');
                await p.shown(WND.guildTaskReset);
            },
        },
        'the boss of the day is hit, falls in the evening and leaves a box': {
            async play(p) {
                await enterMap(p);
                const health = boss().i64CurHp,
                    isFighting = () => BattleMgr.Ins.isActivityBattle,
                    { hero } = PlayerMainMgr.Ins;
                await p.tap(WND.guildMapPanel, 'btnBoss');
                await p.picture('boss');
                const [x, y] = [hero.worldX, hero.worldY];
                await p.tap(WND.guildMapBoss, 'fight');
                // Others hit the boss, too, so his health alone doesn't tell.
                await p.until(isFighting, 60, 'his own fight');
                p.equal(Math.hypot(hero.worldX - x, hero.worldY - y) > 100, true, 'That the hero had to walk there');
                await p.until(() => boss().i64CurHp < health, 120);
                await p.until(() => !Flag.Get(FLAG.guildMap));
                await p.command('time 2330');
                await p.until(() => boss().i64CurHp === 0, 60);
                const spoils = s_guild_up.Ins.GetBossAuctionGift();
                await p.until(() => AuctionMgr.Ins.GetAuctionInfo(AUCTION.guild).some(it => it.giftId === spoils));
                const isFree = () => !BattleMgr.Ins.CheckInUnNorBattle() && p.canTap(p.part(WND.guildMapPanel, 'btnBoss'));
                await p.until(isFree, 60);
                await p.tap(WND.guildMapPanel, 'btnBoss');
                await p.until(() => boss().bGotGift, 60);
            },
        },
        'six prayers fill the god power and the box, and at night an officer raises a beast': {
            commands: [`item ${ITEM.prayerItem} 6`],
            async play(p) {
                openGuild();
                await p.tap(WND.guild, 'Family_god');
                const power = FamilyBeastMgr.Ins.GetGodPower();
                for (let i = 1; i <= 6; i++) {
                    await p.tap(WND.guildBeasts, 'pray');
                    await p.wait(400);
                    await p.until(() => AchieveMgr.Ins.GetCurVal(FBFlag.Ins.achType) === i);
                }
                await p.until(() => FamilyBeastMgr.Ins.GetGodPower() - power === 600);
                await p.until(() => FBFlag.Ins.CanGetBox);
                await p.tap(WND.guildBeasts, 'bt_box');
                await p.tap(WND.packagePreview, 'buy');
                await p.until(() => FBFlag.Ins.HasGotBox);
                await p.close(WND.drawResult);
                await p.tap(WND.guildBeasts, 'lev_up');
                await p.reads('可提升神獸');
                await p.command('time 2105');
                // Others have prayed all day.
                await p.close(WND.guildBeasts);
                await p.tap(WND.guild, 'Family_god');
                await p.wait(1000);
                const before = FamilyBeastMgr.Ins.GetGodPower();
                await p.tap(WND.guildBeasts, 'lev_up');
                await p.until(() => FamilyBeastMgr.Ins.GetFBLev(1) === 2);
                // The beast's health doesn't rise with its level.
                await p.until(() => FBHPInfoMgr.Ins.GetFBHPInfo(1)?.isHurt);
                await p.until(() => before - FamilyBeastMgr.Ins.GetGodPower() === s_fb_levup.Ins.Query(1, 1)!.need_god_power);
                await p.tap(WND.guildBeasts, 'button_right');
                await p.reads('朱雀 Lv.1', WND.guildBeasts);
                await p.picture('beasts');
            },
        },
        'contribution buys and refreshes in the shop, and items are exchanged and given': {
            commands: [`item ${ITEM.guildContribution} 5000`, 'item 480 20', 'item 481 20', 'item 482 20', 'item 150 2'],
            async play(p) {
                openGuild();
                await p.tap(WND.guild, 'Family_shop');
                const first = VQShopMgr.Ins.GetShopArr(SHOP.guildGoods)[0].goodID;
                await p.tap(WND.guildShop, 'get_new');
                await p.confirm();
                await p.until(() => VQShopMgr.Ins.GetShopArr(SHOP.guildGoods)[0]?.goodID !== first);
                p.equal(held(ITEM.guildContribution), 4000, 'Contribution');
                await p.close(WND.guildShop);
                await p.tap(WND.guild, 'exchange');
                const pieces = held(ITEM.firstRedChip);
                await p.tap((await p.row(WND.guildExperience, 'exchanges')).devote);
                await p.until(() => held(ITEM.firstRedChip) === pieces - 1);
                await p.tap(WND.guildExperience, 'rbt1');
                const { point } = VQGuildMgr.Ins.GetMyGuildInfo()!;
                await p.tap((await p.row(WND.guildExperience, 'list')).devote);
                await p.until(() => VQGuildMgr.Ins.GetMyGuildInfo()!.point > point);
                await p.close(WND.guildExperience);
                ui.openFor(WND.guildExchangeShop);
                await p.tap(WND.guildExchangeShop, 'goods1.buy');
                await p.reads('已兌完', WND.guildExchangeShop);
            },
            async afterReload(p) {
                ui.openFor(WND.guildExchangeShop);
                await p.reads('已兌完', WND.guildExchangeShop);
            },
        },
    },
} satisfies Plays;
