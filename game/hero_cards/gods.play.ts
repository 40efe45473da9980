import { player } from '#engine';
import { UIMgr } from '#core';
import {
    CARD_ATTR,
    GM_UP_COST_ITEM1,
    GOD_SKILL_SLOT,
    GOD_TAB,
    godLevelStep,
    GodMerMgr,
    godSkillSlot,
    ITEM,
    PlayerMainMgr,
    rankCeiling,
    s_card,
    s_equip,
    s_god_mer_star,
    s_item_type,
    ui,
    WND,
    WndGMStarBase,
    WndGodMerChoose,
    WndGodMerMain,
} from '#game';
import { cardOf, held, hold, slowLine, type Play, type Plays } from '#play';

const GOD = 24000001,
    CHIP = 60501;
const subStars = () => cardOf(GOD).GetAttr(CARD_ATTR.godStar);
const onTab = (tab: number) => () => ui.openFor(WND.godMercenaryMain, tab, 24000002);

async function openGod(p: Play, type = GOD): Promise<void> {
    PlayerMainMgr.Ins.StopAtkDB();
    await p.openGod(type);
    await p.shown(WND.godMercenaryInfo);
}

export default {
    samples: {
        [WND.godMercenaryHub]: () => ui.openFor(WND.godMercenaryHub, 1),
        [WND.godMercenaryList]: () => ui.openFor(WND.godMercenaryHub, 1),
        [WND.godMercenaryMain]: () => ui.openFor(WND.godMercenaryMain, GOD_TAB.info),
        [WND.godMercenaryInfo]: onTab(GOD_TAB.info),
        [WND.godMercenaryStars]: onTab(GOD_TAB.stars),
        [WND.godMercenaryLevelUp]: onTab(GOD_TAB.level),
        [WND.godMercenaryEquipment]: onTab(GOD_TAB.equipment),
        [WND.godMercenaryGear]: onTab(GOD_TAB.artifact),
        [WND.artifactPreviewTip]: () => ui.openFor(WND.artifactPreviewTip, s_equip.Ins.Query(GOD), GOD, 5),
    },
    ways: {
        'the boxes of a card open with its rank, and a held button stops at the ceiling': {
            role: 'novice',
            commands: ['level 90', `card ${GOD} 59`],
            play: async p => {
                const card = cardOf(GOD),
                    boxes = [0, 1, 6, 7].map(i => godSkillSlot(card, GOD_SKILL_SLOT.box + i));
                p.equal(
                    boxes.map(it => [it.isShown, it.isLocked]),
                    [
                        [true, false],
                        [true, true],
                        [true, true],
                        [false, true],
                    ],
                );
                // Two ranks of 60 experience are left.
                const cases: [button: number, speed: number, held: number, count: number, ranks: number][] = [
                    [1, 1, 10, 1, 0],
                    [1, 10, 4, 4, 0],
                    [2, 10, 99, 3, 0],
                    [1, 1, 0, 0, 0],
                    [3, 1, 0, 30000, 1],
                    [4, 1, 1e6, 60000, 2],
                    [4, 1, 40000, 40000, 2],
                ];
                for (const [button, speed, stock, count, ranks] of cases) {
                    const step = godLevelStep(card, button, speed, stock);
                    p.equal([step.count, step.ranks], [count, ranks], `Button ${button} with ${stock}`);
                }
            },
        },

        'a god mercenary is activated, and raised by taps and a hold to its ceiling': {
            role: 'novice',
            commands: ['level 7', 'item 60001 1', `item ${GM_UP_COST_ITEM1} 100`],
            play: async p => {
                await openGod(p);
                await p.tap(WND.godMercenaryMain, 'rbt2');
                await p.reads('請先啟用這位神將');
                p.equal(p.part(WND.godMercenaryMain, 'rbt2').selected, false, 'The tab that was refused');
                await p.tap(WND.godMercenaryInfo, 'activate');
                const card = await p.until(() => cardOf(GOD)),
                    power = GodMerMgr.Ins.GetCardBp(GOD);
                await p.until(() => p.part(WND.godMercenaryMain, 'totals.num0').text === '1');
                await p.command('level 30');
                await p.tap(WND.godMercenaryInfo, 'go_up');
                await p.tap(WND.godMercenaryInfo, 'g1');
                await p.until(() => p.part(WND.godMercenaryInfo, 'blink').numChildren);
                await p.picture('god gain');
                await p.until(() => card.rank === 2);
                // The finger slips off the edge as it lifts.
                const button = p.part(WND.godMercenaryInfo, 'g1'),
                    edge = button.localToGlobal(button.width - 2, button.height / 2),
                    items = held(GM_UP_COST_ITEM1);
                player.touch.begin(edge.x, edge.y, 0);
                player.touch.end(edge.x + 8, edge.y, 0);
                await p.wait(1500);
                p.equal(items - held(GM_UP_COST_ITEM1), 1, 'What one tap has used');
                await p.hold(WND.godMercenaryInfo, 'g1', 4000);
                await p.shown(WND.godMercenaryInfo, 'starup');
                await p.picture('ceiling');
                p.equal([card.rank, GodMerMgr.Ins.GetCardBp(GOD) > power, held(GM_UP_COST_ITEM1) > 70], [rankCeiling(card), true, true]);
            },
            afterReload: async p => p.equal(cardOf(GOD).rank, 21),
        },

        'one press lights ten sub-stars, the next raises the star, and closing the window ends a run': {
            role: 'novice',
            commands: ['level 30', `card ${GOD} 21`, `item ${CHIP} 200`, 'item 919 100'],
            play: async p => {
                await openGod(p);
                await p.tap(WND.godMercenaryMain, 'rbt2');
                await p.tap(WND.godMercenaryStars, 'stars.buy');
                await p.until(() => !WndGMStarBase.Ins.isTimerRunning);
                await p.picture('ready');
                p.equal([subStars(), cardOf(GOD).soulLevel], [10, 0]);
                await p.tap(WND.godMercenaryStars, 'stars.buy');
                await p.until(() => cardOf(GOD).soulLevel === 1);
                await p.wait(500);
                UIMgr.Ins.CloseWindow(WND.soulRankShow);
                await p.tap(WND.godMercenaryStars, 'stars.buy');
                await p.until(() => subStars() === 12);
                await p.picture('run');
                await p.tap(WND.godMercenaryMain, 'close');
                await p.wait(3000);
                p.equal(subStars() < 15, true, 'The run has ended');
            },
        },

        'the first tab takes for a star what it shows': {
            role: 'novice',
            commands: ['level 90', `card ${GOD} 61`, `item ${CHIP} 200`, 'item 919 100'],
            play: async p => {
                await openGod(p);
                await p.tap(WND.godMercenaryInfo, 'go_star');
                await p.tap(WND.godMercenaryInfo, 'stars.buy');
                await p.shown(WND.godMercenaryInfo, 'stars.skill_up_big');
                await p.wait(500);
                await p.picture('next star');
                const shown = Number(p.part(WND.godMercenaryInfo, 'stars.have_need').text.split('/')[1]);
                await p.tap(WND.godMercenaryInfo, 'stars.buy');
                await p.until(() => held(CHIP) < 200);
                p.equal(200 - held(CHIP), shown);
            },
        },

        'the dot of a star that can be had leads to it, not to stones': {
            role: 'novice',
            commands: ['level 90', `card ${GOD} 21`, `item ${CHIP} 200`],
            play: async p => {
                await openGod(p);
                await p.tap(WND.godMercenaryMain, 'inbattle');
                await p.tap(WND.formationQuickPlace, 'bt_btl1');
                await p.lit(WND.godMercenaryMain, 'rbt2.flag');
                await p.tap(WND.godMercenaryMain, 'rbt2');
                await p.lit(WND.godMercenaryStars, 'stars.flag');
                await p.tap(WND.godMercenaryStars, 'stars.star_up_look');
                await p.tap(WND.soulLevelPreview, 'go');
                await p.lit(WND.godMercenaryInfo, 'go_up.flag');
                await p.lit(WND.godMercenaryInfo, 'starup_red');
                await p.tap(WND.godMercenaryInfo, 'starup');
                await p.tap(WND.soulRankUp, 'go');
                await p.until(() => cardOf(GOD).soulLevel === 1);
            },
        },

        'a run stops when its stones are spent, and goes on by buying them': {
            role: 'novice',
            commands: ['level 30', `card ${GOD} 21`, 'item 919 3', 'item 102 1000'],
            play: async p => {
                await openGod(p);
                await p.tap(WND.godMercenaryInfo, 'go_star');
                await p.tap(WND.godMercenaryInfo, 'stars.buy');
                await p.wait(2000);
                await p.picture('stars');
                p.equal([subStars(), p.isShown(WND.quickBuy)], [3, false]);
                const money = held(ITEM.giftMoney) + held(ITEM.premiumMoney);
                await p.tap(WND.godMercenaryInfo, 'stars.auto_buy');
                await p.tap(WND.godMercenaryInfo, 'stars.buy');
                await p.confirm();
                await p.until(() => subStars() === 10);
                p.equal(held(ITEM.giftMoney) + held(ITEM.premiumMoney) < money, true);
            },
        },

        'on a slow line a run pays no more than the bound money that it asked for': {
            role: 'novice',
            commands: ['level 30', `card ${GOD} 21`, 'item 100 10000'],
            play: async p => {
                const row = s_god_mer_star.Ins.Query(GOD, 1)!,
                    premium = held(ITEM.premiumMoney);
                await hold(p, ITEM.giftMoney, 3 * row.item_num * s_item_type.Ins.Query(row.item_type)!.emoney_price);
                await openGod(p);
                await p.tap(WND.godMercenaryInfo, 'go_star');
                await p.tap(WND.godMercenaryInfo, 'stars.auto_buy');
                slowLine(2000);
                await p.tap(WND.godMercenaryInfo, 'stars.buy');
                await p.confirm();
                await p.until(() => subStars() === 2);
                // The next run also awaits what this one has sent last.
                await p.wait(400);
                await p.tap(WND.godMercenaryInfo, 'stars.buy');
                await p.wait(100);
                await p.tap(WND.godMercenaryInfo, 'stars.buy');
                await p.wait(5000);
                p.equal([subStars(), held(ITEM.giftMoney), held(ITEM.premiumMoney)], [3, 0, premium]);
            },
        },

        'the place in the ranking follows the score': async p => {
            await openGod(p, 24000003);
            const place = () => p.part(WND.godMercenaryInfo, 'head.point_rank_pos').text,
                first = await p.until(() => Number(place()));
            await p.tap(WND.godMercenaryInfo, 'go_up');
            await p.tap(WND.godMercenaryInfo, 'g4');
            await p.until(() => Number(place()) < first);
        },

        'the arrows wrap around the owned cards, the buttons lead on, a card rests, and one that is not owned leads back to the first tab':
            async p => {
                const owned = WndGodMerChoose.Ins.queryListDataAll(true).map(([id]) => id);
                await openGod(p, owned[0]);
                await p.tap(WND.godMercenaryInfo, 'head.btn_left');
                p.equal(WndGodMerMain.Ins.IsSelected(owned.at(-1)), true);
                await p.tap(WND.godMercenaryInfo, 'head.btn_right');
                // The strip also leads to cards that the list below it doesn't show.
                WndGodMerChoose.Ins.merType = s_card.Ins.QueryEleType(owned.at(-1)!);
                await p.tap(WND.godMercenaryInfo, 'head.btn_right');
                p.equal(WndGodMerMain.Ins.IsSelected(owned[1]), true, 'The next card');
                WndGodMerChoose.Ins.merType = 0;
                await p.tap(WND.godMercenaryInfo, 'head.btn_left');
                await p.tap(WND.godMercenaryMain, 'inbattle');
                await p.until(() => !GodMerMgr.Ins.IsInBattle(owned[0]));
                for (const [from, part, to] of [
                    // The card's place is none of the four that the quick window shows.
                    [WND.godMercenaryMain, 'inbattle', WND.formation],
                    [WND.godMercenaryMain, 'battle', WND.formation],
                    [WND.godMercenaryMain, 'bt_pos_skill', WND.positionBuffs],
                    [WND.godMercenaryMain, 'button_fate', WND.fetters],
                    [WND.godMercenaryInfo, 'head.point_g', WND.cardShowOff],
                    [WND.godMercenaryInfo, 'head.element_user', WND.elementBuffTip],
                    [WND.godMercenaryInfo, 'head.body', WND.cardAttributes],
                    [WND.godMercenaryInfo, 'bt_jntj', WND.skillHandbook],
                    [WND.godMercenaryInfo, 'skills.compose_hufu', WND.amuletBench],
                ] as const) {
                    await p.tap(from, part);
                    await p.shown(to);
                    await p.close(to);
                }
                await p.tap(WND.godMercenaryMain, 'rbt5');
                await p.shown(WND.godMercenaryGear);
                await p.tap(WND.godMercenaryMain, 'rbt1');
                await p.tap(await p.row(WND.godMercenaryMain, 'list', ([id]) => id === GOD));
                await p.tap(await p.row(WND.godMercenaryInfo, 'skills.skill_list'));
                await p.close(WND.skillEquipmentTip);
                await p.tap(WND.godMercenaryMain, 'rbt4');
                p.equal((await p.row(WND.godMercenaryMain, 'list', ([id]) => id === GOD)).flag.visible, true, 'The dot of a piece to wear');
                await p.tap(WND.godMercenaryMain, 'rbt5');
                await p.tap(await p.row(WND.godMercenaryMain, 'list', ([id]) => id === 24000007));
                await p.shown(WND.godMercenaryInfo, 'gowhere');
                await p.gone(WND.godMercenaryGear);
                await p.picture('unowned');
            },
    },
} satisfies Plays;
