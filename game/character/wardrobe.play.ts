import {
    ATTR,
    CARD_KIND,
    ChatInfoMgr,
    DECORATION,
    DecorationMgr,
    EXP_RETURN_ALL,
    ExpBallMgr,
    ExpReturnMgr,
    FaceMgr,
    HALL_TAB,
    ITEM,
    MsgVX2,
    ownAttr,
    PlayerMainMgr,
    ROLE_ATTR,
    s_card,
    SHOP,
    SoulMgr,
    ui,
    VQCardInfoMgr,
    VQUserCardInfoMgr,
    WND,
} from '#game';
import { WndMountSkin } from '#late';
import { held, type Play, type Plays } from '#play';

const OWN_FIGURE = 9000001,
    DRESS = 9000002,
    TITLE = 8000002,
    RING = 22000001,
    HORSE = 5000002,
    FACE = 19000001,
    FRAME = 2006001,
    PLATE = 2008001;
const onMap = (id: number) => PlayerMainMgr.Ins.hero.AttrMgr.GetVal(id);
const headCard = () => VQCardInfoMgr.Ins.GetDicByCType(CARD_KIND.headTitle)[0];

async function fromHero(p: Play, button: string): Promise<void> {
    await p.pauseFights();
    await p.tap(WND.bottomBar, 'btRole');
    await p.tap(WND.roleHero, button);
}

/** The wardrobe's total is the sum of what it says of each owned look, the first outfit among them. */
async function totalsAddUp(p: Play): Promise<void> {
    const power = (part: string) => Number(String(p.part(WND.wardrobe, part).text).replace(/\D/g, ''));
    let sum = 0;
    for (const look of VQCardInfoMgr.Ins.GetDicByCType(CARD_KIND.dress)) {
        await p.tap(await p.row(WND.wardrobe, 'list', id => id === look.TypeID));
        sum += power('detail.power');
    }
    p.equal(power('totals.power'), sum, 'The power of all outfits');
}

async function activateAndWear(p: Play, wardrobe: number, look: number): Promise<void> {
    await p.tap(await p.row(wardrobe, 'list', id => id === look));
    await p.tap(wardrobe, 'detail.bt_unlock');
    await p.tap(wardrobe, 'detail.apply');
    await p.shown(wardrobe, 'detail.applied');
    await p.picture(`worn ${look}`);
}

export default {
    samples: {
        [WND.spirit]: {},
        [WND.spiritSlot]: () => ui.openFor(WND.spiritSlot, SoulMgr.Ins.GetNextOpen()),
        [WND.wardrobe]: () => ui.openFor(WND.wardrobe),
        [WND.wardrobeBonus]: () => ui.openFor(WND.wardrobeBonus, DRESS),
        [WND.skinWardrobe]: () => WndMountSkin.Ins.OpenForAdv(CARD_KIND.mount, HORSE),
        [WND.skinBonus]: () => ui.openFor(WND.skinBonus, HORSE),
        [WND.lookSuits]: () => ui.openFor(WND.lookSuits),
        [WND.headRank]: {},
        [WND.headRings]: () => ui.openFor(WND.headRings),
        [WND.faces]: () => ui.openFor(WND.faces),
        [WND.newFaceShow]: () => ui.openFor(WND.newFaceShow, FACE),
        [WND.decorations]: () => ui.openFor(WND.decorations),
        [WND.experienceBall]: () => ui.openFor(WND.experienceBall),
        [WND.experienceReturn]: {},
        [WND.experienceReturnConfirm]: { open: () => ui.openFor(WND.experienceReturnConfirm, EXP_RETURN_ALL), quiet: ['Btn_\\d'] },
    },
    ways: {
        'the spirit is fed until the items end, and four slots turn its page': {
            role: 'novice',
            commands: ['level 35', `item ${ITEM.spiritDew} 58`, `item ${ITEM.soulPosOpenCostItem} 14`],
            play: async p => {
                await fromHero(p, 'yuanshen');
                await p.tap(WND.spirit, 'one_up');
                await p.until(() => !held(ITEM.spiritDew));
                await p.wait(500);
                p.equal([SoulMgr.Ins.Lev, SoulMgr.Ins.Exp], [2, 40]);
                for (const prompt of [WND.quickBuy, WND.itemSources]) if (p.part(prompt)) await p.close(prompt);
                const power = ownAttr(ATTR.battlePower);
                await p.tap(WND.spirit, 'yh1');
                for (const code of [11, 12, 13, 14]) {
                    await p.tap(WND.spiritSlot, 'unlock');
                    await p.until(() => SoulMgr.Ins.UnLock === code);
                    await p.wait(400);
                }
                await p.gone(WND.spiritSlot);
                await p.until(() => p.part(WND.spirit, 'yh_name').text === '微光' && ownAttr(ATTR.battlePower) > power);
            },
            afterReload: async p => p.equal([SoulMgr.Ins.Lev, SoulMgr.Ins.UnLock], [2, 14]),
        },
        'a fashion and a title are activated and worn on the map, and the job’s own figure comes back': async p => {
            await fromHero(p, 'dress');
            await totalsAddUp(p);
            await p.picture('wardrobe');
            await activateAndWear(p, WND.wardrobe, DRESS);
            await totalsAddUp(p);
            await p.command(`item ${s_card.Ins.QueryActiveItem(DRESS)} 1`);
            await p.lit(WND.wardrobe, 'detail.bt_skin.flag');
            await p.tap(WND.wardrobe, 'detail.bt_skin');
            await p.tap(WND.cardActivationTraining, 'bt_use');
            await p.close(WND.cardActivationTraining);
            await p.dark(WND.wardrobe, 'detail.bt_skin.flag');
            await p.tap(WND.wardrobe, 'title');
            await activateAndWear(p, WND.wardrobe, TITLE);
            p.equal(
                [CARD_KIND.dress, CARD_KIND.title].map(kind => VQUserCardInfoMgr.Ins.GetCardId(kind)),
                [DRESS, TITLE],
            );
            await p.until(() => onMap(ROLE_ATTR.title) === TITLE);
            await p.tap(WND.wardrobe, 'suit');
            await p.tap(await p.row(WND.lookSuits, 'list', 2));
            await p.picture('suit');
            await p.tap(WND.lookSuits, 'look1');
            await p.until(() => p.part(WND.wardrobe, 'detail.look_name').text === '赤霞戰袍');
            await p.tap(await p.row(WND.wardrobe, 'list', id => id === OWN_FIGURE));
            await p.tap(WND.wardrobe, 'detail.apply');
            await p.until(() => PlayerMainMgr.Ins.hero.lookTag === 'swordman_male');
        },
        'one key fills the head rank, a break raises it, and a ring is worn': {
            role: 'novice',
            commands: ['level 35', `item ${ITEM.headRankItem} 11`],
            play: async p => {
                await fromHero(p, 'touxian');
                await p.tap(WND.headRank, 'one_key');
                await p.gone(WND.headRank, 'one_key');
                p.equal(headCard().rank, 1);
                await p.picture('full rank');
                await p.tap(WND.headRank, 'promote');
                await p.reads('鄉勇', WND.promotionShow);
                await p.picture('new rank');
                await p.close(WND.promotionShow);
                await p.command(`item ${s_card.Ins.QueryActiveItem(RING)} 1`);
                await p.tap(WND.headRank, 'change');
                await activateAndWear(p, WND.headRings, RING);
                await p.until(() => onMap(ROLE_ATTR.halo) === RING);
                const endRing = async () => {
                    await p.command('day 8');
                    await p.until(() => !VQCardInfoMgr.Ins.HeadRingUid);
                };
                await endRing();
                await p.command(`item ${s_card.Ins.QueryActiveItem(RING)} 1`);
                await activateAndWear(p, WND.headRings, RING);
                await endRing();
            },
            afterReload: async p => {
                await p.command(`item ${s_card.Ins.QueryActiveItem(RING)} 1`);
                await fromHero(p, 'touxian');
                await p.tap(WND.headRank, 'change');
                await activateAndWear(p, WND.headRings, RING);
            },
        },
        'a ring lasts longer by each further piece, and its end shows in the open window': async p => {
            const piece = s_card.Ins.QueryActiveItem(RING),
                power = ownAttr(ATTR.battlePower);
            await p.pauseFights();
            await p.command(`item ${piece} 2`);
            ui.openFor(WND.headRings, RING);
            await activateAndWear(p, WND.headRings, RING);
            await p.close(WND.headRings);
            ui.openFor(WND.bag);
            await p.tap(WND.bag, 'Item');
            await p.tap((await p.row(WND.bag, 'list', it => it.dInfo?.TypeID === piece)).p);
            await p.tap(WND.itemTip, 'time_limit');
            await p.reads('已啟用新芽頭環');
            await p.picture('longer');
            await p.gone(WND.itemTip);
            p.equal(held(piece), 0, 'Pieces');
            await p.close(WND.bag);
            ui.openFor(WND.headRings, RING);
            await p.command('day 10');
            await p.shown(WND.headRings, 'detail.applied');
            p.equal(onMap(ROLE_ATTR.halo), RING);
            await p.command('day 5');
            await p.shown(WND.headRings, 'detail.go');
            await p.until(() => ownAttr(ATTR.battlePower) === power);
            await p.picture('ended');
        },
        'decorations and a face change the top bar': {
            play: async p => {
                await p.pauseFights();
                await p.tap(WND.topBar, 'game_setting');
                await p.tap(WND.playerInfo, 'touxiang');
                for (const [tab, item] of [
                    ['rbt1', FRAME],
                    ['rbt3', PLATE],
                ] as const) {
                    await p.tap(WND.decorations, tab);
                    const row = await p.row(WND.decorations, 'list', type => type === item);
                    await p.tap(row.activate);
                    await p.tap(row.wear);
                    await p.until(() => DecorationMgr.Ins.isEquiped(item));
                }
                await p.picture('decorated');
                await p.until(
                    () =>
                        p.part(WND.topBar, 'game_setting').iconDisplay.source === `decoration_${FRAME}_png` &&
                        onMap(ROLE_ATTR.decoration) === PLATE,
                );
                await p.close(WND.decorations);
                await p.tap(WND.playerInfo, 'change_icon');
                await p.tap(await p.row(WND.faces, 'list', face => face === FACE));
                await p.tap(WND.faces, 'save');
                await p.until(() => FaceMgr.Ins.CheckOn(FACE));
                await p.close(WND.faces);
                await p.wait(500);
                await p.picture('top bar');
            },
            afterReload: async p => p.equal([FaceMgr.Ins.onId, DecorationMgr.Ins.getEquipedItemType(DECORATION.frame)], [FACE, FRAME]),
        },
        'a bought face is presented, and can be worn': {
            role: 'novice',
            commands: ['level 60', `attr ${ITEM.premiumMoney} 300`],
            play: async p => {
                await p.pauseFights();
                ui.openFor(WND.shop, SHOP.premium);
                await p.tap(await p.row(WND.shop, 'list', good => good.unItemAmount === FACE));
                await p.wait(500);
                await p.picture('order');
                await p.tap(WND.buyQuantity, 'buy');
                await p.until(() => FaceMgr.Ins.CheckHasActive(FACE));
                await p.close(WND.shop);
                await p.shown(WND.newFaceShow);
                await p.wait(500);
                await p.picture('new face');
                await p.gone(WND.newFaceShow);
            },
        },
        'the experience ball waits at the cap, then brings the previewed level': {
            role: 'novice',
            commands: ['level 50', `attr ${ATTR.rechargeAmount} 600`, `attr ${ATTR.roleRank} 2`],
            play: async p => {
                await p.pauseFights();
                await p.tap(WND.activityPanel, 'jyq');
                await p.reads('目前等級上限為60級', WND.experienceBall);
                await p.picture('beyond the cap');
                await p.command(`attr ${ATTR.level} 60`);
                await p.gone(WND.experienceBall, 'promise');
                await p.tap(WND.experienceBall, 'get_1');
                await p.reads('請先突破');
                await p.command(`attr ${ATTR.roleRank} 7`);
                const { lev } = ExpBallMgr.Ins.getLevUpStatus(false)!;
                await p.tap(WND.experienceBall, 'get_3');
                await p.confirm();
                await p.until(() => lev > 60 && ownAttr(ATTR.level) === lev);
                await p.gone(WND.activityPanel, 'jyq');
                await p.command('level 209', `item ${ITEM.exp} 80000000`);
                p.equal(ExpBallMgr.Ins.getLevUpStatus(false)?.lev, 210, 'The level of a ball that brings more than the last one needs');
            },
        },
        'the privilege’s offline profit is collected beside the ball, also when the connection breaks': async p => {
            await p.pauseFights();
            await p.command('absent 60');
            const report = { offlineTime: 3600, money: 2000, exp: 2000, privilege_money: 1000, privilege_exp: 1000 },
                money = ownAttr(ITEM.money);
            ChatInfoMgr.Ins.setOfflineInfo(MsgVX2.OfflineReport.of(report));
            await p.tap(WND.activityPanel, 'jyq');
            await p.tap(WND.experienceBall, 'rbt2');
            await p.picture('profit');
            await p.silenceServer();
            await p.tap(WND.experienceBall, 'buy');
            await p.wait(1500);
            await p.dropConnection();
            await p.tap(WND.connectionLost, 'Btn_Yes');
            await p.shown(WND.experienceBall, 'got');
            await p.until(() => ownAttr(ITEM.money) > money);
        },
        'whoever lacks that privilege is led from its profit to the VIP level that has it': {
            role: 'novice',
            commands: ['guide', 'level 60'],
            async play(p) {
                await p.pauseFights();
                const report = { offlineTime: 3600, money: 2000, exp: 2000, privilege_money: 1000, privilege_exp: 1000 };
                ChatInfoMgr.Ins.setOfflineInfo(MsgVX2.OfflineReport.of(report));
                await p.tap(WND.activityPanel, 'yksy');
                await p.tap(WND.experienceBall, 'buy');
                await p.shown(WND.vipLevels);
                await p.picture('VIP level');
            },
        },
        'the runs of a day that has passed give half of their experience back for nothing, those that were played do not': {
            role: 'novice',
            commands: ['level 60', 'fought 11 3'],
            async play(p) {
                await p.pauseFights();
                p.equal(ExpReturnMgr.Ins.CanGetExpReturn(), false, 'Missed runs on the first day');
                await p.command('day');
                await p.until(() => ExpReturnMgr.Ins.GetExpReturnInfo(3)?.u8TimesLeft === 2);
                ui.openFor(WND.welfareHall, HALL_TAB.experienceReturn);
                await p.tap(WND.experienceReturn, 'get');
                await p.tap(WND.experienceReturnConfirm, 'Btn_1');
                await p.until(() => !ExpReturnMgr.Ins.CanGetExpReturn() && ownAttr(ATTR.level) > 60);
                await p.command('day');
                await p.until(() => ExpReturnMgr.Ins.GetExpReturnInfo(3)?.u8TimesLeft === 5);
            },
        },
        'missed experience comes back at the price shown': async p => {
            await p.pauseFights();
            const money = ownAttr(ITEM.premiumMoney);
            ui.openFor(WND.welfareHall, HALL_TAB.experienceReturn);
            await p.tap((await p.row(WND.experienceReturn, 'list')).bt_exp_get);
            await p.tap(WND.experienceReturnConfirm, 'Btn_1');
            await p.until(() => !ExpReturnMgr.Ins.GetExpReturnInfo(1)?.IsEffect());
            await p.tap(WND.experienceReturn, 'get');
            await p.reads('x660', WND.experienceReturnConfirm);
            await p.tap(WND.experienceReturnConfirm, 'Btn_3');
            await p.until(() => !ExpReturnMgr.Ins.CanGetExpReturn());
            p.equal(money - ownAttr(ITEM.premiumMoney), 660);
            await p.row(WND.welfareHall, 'tabs', ({ page }) => page.wnd === WND.experienceReturn);
        },
    },
} satisfies Plays;
