import { resources } from '#engine';
import {
    ATTR,
    CARD_ATTR,
    CARD_KIND,
    EquipMgr,
    Flag,
    FLAG,
    ITEM,
    ownAttr,
    PowerShowMgr,
    RANDOM_NAMES,
    ROLE_TAB,
    SpAttrShowMgr,
    TASK_GOAL,
    ui,
    VQCardInfoMgr,
    WND,
    WndCreateRole,
    WndRoleRankUpModel,
} from '#game';
import { held, type Play, type Plays } from '#play';

const [SWORD, HELMET] = [90001001, 90001002];
const formation = () => VQCardInfoMgr.Ins.GetDicByCType(CARD_KIND.formation)[0];

async function openHero(p: Play): Promise<void> {
    await p.pauseFights();
    await p.tap(WND.bottomBar, 'btRole');
    await p.shown(WND.roleHero);
}

export default {
    samples: {
        [WND.role]: () => ui.openFor(WND.role, ROLE_TAB.hero),
        [WND.roleHero]: () => ui.openFor(WND.role, ROLE_TAB.hero),
        [WND.roleAttributes]: {},
        [WND.roleRankUp]: {},
        [WND.playerInfo]: {},
        [WND.lookRankShow]: () => {
            WndRoleRankUpModel.Ins.SetCardInfo(formation());
            ui.openFor(WND.lookRankShow);
        },
    },
    ways: {
        'a better piece is worn, and the power show runs': {
            role: 'novice',
            commands: ['level 20'],
            play: async p => {
                await openHero(p);
                await p.command(`item ${SWORD} 1`);
                await p.picture('better');
                await p.tap(WND.roleHero, 'change');
                await p.until(() => EquipMgr.Ins.GetPosInfoByIndex(1)?.TypeID === SWORD);
                await p.gone(WND.roleHero, 'change');
                await p.tap(WND.roleHero, 'equip2');
                await p.reads('背包裡還沒有');
                await p.command(`item ${HELMET} 1`);
                await p.tap(WND.roleHero, 'equip2');
                await p.until(() => EquipMgr.Ins.GetPosInfoByIndex(2)?.TypeID === HELMET);
                await p.until(() => PowerShowMgr.Ins.stage);
                SpAttrShowMgr.Ins.ShowSpAttrChange({ 11: { attType: 11, curVal: 250, changeVal: 50 } });
                await p.reads('2.50%');
                await p.picture('power');
                await p.until(() => !PowerShowMgr.Ins.stage && !SpAttrShowMgr.Ins.stage);
                await p.tap(WND.roleHero, 'detail');
                await p.reads(String(VQCardInfoMgr.Ins.GetHeroInfo()!.GetAttr(CARD_ATTR.attack)), WND.roleAttributes);
            },
        },

        'at the level cap the rank task lifts it': {
            role: 'novice',
            commands: ['item 3 400000'],
            play: async p => {
                await openHero(p);
                p.equal(ownAttr(ATTR.level), 40, 'The first cap');
                await p.command('item 10201 1');
                await p.wait(500);
                p.equal(!!Flag.Get(FLAG.newJewelEqp), false, 'The dot of a jewel without a piece to hold it');
                await p.dark(WND.roleHero, 'role_lev_red');
                await p.command(`achieve ${TASK_GOAL.stageBosses} 50`);
                await p.lit(WND.roleHero, 'role_lev_red');
                await p.tap(WND.roleHero, 'levUp');
                await p.picture('rank');
                await p.tap(WND.roleRankUp, 'advance');
                await p.until(() => ownAttr(ATTR.roleRank) === 2 && ownAttr(ATTR.level) > 40);
                await p.reads('80', WND.roleRankUp);
            },
        },

        'the last levels are asked for one by one': {
            commands: ['level 200', 'item 3 200000000'],
            play: async p => {
                await openHero(p);
                p.equal(ownAttr(ATTR.level), 200);
                await p.tap(WND.roleHero, 'levUp');
                await p.tap(WND.roleHero, 'levUp');
                await p.wait(300);
                p.equal(ownAttr(ATTR.level), 201, 'The level after two quick taps');
                await p.command('level 210');
                await p.tap(WND.roleHero, 'advanced');
                await p.shown(WND.roleRankUp, 'top_rank');
                await p.gone(WND.roleRankUp, 'advance');
            },
        },

        'a look shows its new rank and offers the award': async p => {
            await openHero(p);
            await p.tap(WND.roleHero, 'bt_weapon');
            await p.tap(WND.navigation, 'rbt3');
            await p.tap(WND.growthLine, 'one_up');
            await p.until(() => p.isShown(WND.lookRankShow) || p.isShown(WND.growthLine, 'filled'), 60);
            if (!p.isShown(WND.lookRankShow)) await p.tap(WND.growthLine, 'class_up');
            await p.shown(WND.lookRankShow);
            const premium = held(ITEM.premiumMoney);
            await p.tap(WND.lookRankShow, 'three_get');
            await p.gone(WND.lookRankShow, '', 2);
            p.equal(premium - held(ITEM.premiumMoney), 30);
        },

        'the page that changes his job comes with its background, however late that is': {
            web: true,
            play: async p => {
                void resources.load(RANDOM_NAMES);
                await p.until(() => resources.isLoaded(RANDOM_NAMES));
                p.withholdFiles(2);
                WndCreateRole.Ins.CheckOpen();
                await p.shown(WND.createRole);
                p.equal(resources.isLoaded('night_jpg'), true, 'Whether its background is there');
            },
        },
        'the player’s page shows his badges and changes his job': {
            commands: [`attr ${ATTR.privilegeCardEnd} 4000000000`],
            play: async p => {
                await p.tap(WND.topBar, 'game_setting');
                for (const badge of ['月卡', 'VIP', /競技場前\d+名/]) await p.reads(badge, WND.playerInfo);
                await p.tap(WND.playerInfo, 'change_pro');
                await p.shown(WND.createRole);
                await p.wait(12000, 500);
                const own = p.part(WND.createRole, 'username').text;
                await p.type(WND.createRole, 'username', `${own} `);
                await p.tap(WND.createRole, 'found');
                await p.reads('都沒有變更');
                await p.tap(WND.createRole, 'race2');
                await p.tap(WND.createRole, 'sex2');
                await p.wait(500);
                await p.type(WND.createRole, 'username', '系統');
                await p.tap(WND.createRole, 'found');
                await p.reads('不可使用的字元');
                await p.wait(800);
                await p.picture('change');
                await p.type(WND.createRole, 'username', own);
                await p.tap(WND.createRole, 'found');
                await p.gone(WND.createRole);
                await p.reads('弓手', WND.playerInfo);
            },
            afterReload: async p => p.equal([VQCardInfoMgr.Ins.GetHeroInfo()?.TypeID, held(ITEM.jobChangeItem)], [1002001, 1]),
        },
    },
} satisfies Plays;
