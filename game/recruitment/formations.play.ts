import { player } from '#engine';
import { Ins, UIMgr, WND_INFO } from '#core';
import { cardOf, held, type Play, type Plays } from '#play';
import {
    ATTR,
    BtlPosMgr,
    FORM_TYPE,
    GMPkFormationMgr,
    GodMerMgr,
    ITEM,
    MsgVX,
    POS_KIND,
    s_gm_pos_buff_new,
    SkinSkillMgr,
    TROOP,
    ui,
    VQCardInfoMgr,
    VQTrupFormationMgr,
    WND,
    WndGMPos,
} from '#game';
import { GMbattleMgr, WndSingleBattlePosBase } from '#late';

/** Two of the fire, one of the water. */
const [WARRIOR, ARCHER, EMPRESS] = [24000001, 24000005, 24000002];
const cards = () => VQCardInfoMgr.Ins;
const typeAt = (pos: number) => cards().GetCardByBattlePos(pos)?.TypeID;
const GIVEN = [WARRIOR, ARCHER, EMPRESS].map(type => `card ${type}`);

async function pick(p: Play, wnd: number, ...types: number[]): Promise<void> {
    for (const type of types) await p.tap(await p.row(wnd, 'gm_component.list1', it => it.cardInfo.TypeID === type));
}

async function openFormation(p: Play): Promise<void> {
    await p.tap(WND.bottomBar, 'btMercenary');
    await p.tap(WND.godMercenaryList, 'battle');
}

const BENCH = 1;

export default {
    samples: {
        [WND.formation]: () => ui.openFor(WND.formation),
        [WND.formationQuickPlace]: () => ui.openFor(WND.formationQuickPlace, cardOf(24000001)),
        [WND.positionOpenedNotice]: () => ui.openFor(WND.positionOpenedNotice, 9),
        [WND.positionBuffs]: () => ui.openFor(WND.positionBuffs),
    },
    ways: {
        'the next place is opened early, for the price that is named': {
            role: 'novice',
            commands: ['level 62', 'item 100 1000'],
            play: async p => {
                const money = held(ITEM.premiumMoney);
                await openFormation(p);
                await p.reads('提前開啟第五陣位');
                await p.tap(WND.formation, 'sj1');
                await p.reads('888元寶');
                await p.confirm();
                await p.reads('提前開啟第六陣位');
                p.equal([money - held(ITEM.premiumMoney), BtlPosMgr.Ins.getOpenedCount(POS_KIND.godMercenary)], [888, 5]);
            },
        },

        'a god mercenary is placed, one too many is refused; it rests and is put back': {
            role: 'novice',
            commands: ['level 12', ...GIVEN],
            play: async p => {
                const alone = held(ATTR.battlePower);
                await openFormation(p);
                await pick(p, WND.formation, WARRIOR);
                // A double tap doesn't take him off again.
                const row = await p.row(WND.formation, 'gm_component.list1', it => it.cardInfo.TypeID === WARRIOR),
                    { x, y } = row.localToGlobal(row.width / 2, row.height / 2);
                player.touch.begin(x, y, 0);
                player.touch.end(x, y, 0);
                await pick(p, WND.formation, ARCHER);
                await p.reads('陣位已滿');
                await p.picture('one');
                await p.tap(WND.formation, 'bt_btl');
                await p.reads('陣容已儲存');
                p.equal([typeAt(7), typeAt(9), held(ATTR.battlePower) > alone], [WARRIOR, undefined, true]);
                await p.tap(WND.formation, 'bth_zd');
                p.equal(WndGMPos.Ins.formType, FORM_TYPE.main, 'The team tab below its level');
                await p.tap(WND.formation, 'close');

                await p.tap(await p.row(WND.godMercenaryList, 'yhd_list', ([type]) => type === WARRIOR));
                await p.tap(WND.godMercenaryMain, 'inbattle');
                await p.until(() => !GodMerMgr.Ins.IsInBattle(WARRIOR));
                await p.wait(500);
                await p.tap(WND.godMercenaryMain, 'inbattle');
                await p.tap(WND.formationQuickPlace, 'bt_btl1');
                await p.gone(WND.formationQuickPlace);
                await p.close(WND.godMercenaryMain);
                await p.close(WND.godMercenaryHub);
                await p.wait(3000);
                await p.picture('map');
            },
            afterReload: async p => p.equal(typeAt(7), WARRIOR),
        },

        'who opens the formation again before its save is answered can’t bring the old one back': {
            role: 'novice',
            commands: ['level 62', ...GIVEN],
            play: async p => {
                const shown = () => WndGMPos.Ins.lineup.placed.map(card => card.TypeID);
                await p.pauseFights();
                await openFormation(p);
                await pick(p, WND.formation, WARRIOR, ARCHER);
                await p.whileSlow(async () => {
                    await p.tap(WND.formation, 'bt_btl');
                    await p.tap(WND.formation, 'close');
                    await p.tap(WND.godMercenaryList, 'battle');
                    await pick(p, WND.formation, EMPRESS);
                    await p.tap(WND.formation, 'bt_btl');
                    await p.reads('陣容載入中');
                });
                await p.until(() => String(shown()) === String([WARRIOR, ARCHER]));
                await p.wait(500);
                await pick(p, WND.formation, EMPRESS);
                await p.tap(WND.formation, 'bt_btl');
                await p.reads('陣容已儲存');
                p.equal([7, 9, 2].map(typeAt), [WARRIOR, ARCHER, EMPRESS]);
            },
        },

        'a new position is announced, two of one element give a buff, and the team takes two cards at least': {
            role: 'novice',
            commands: ['level 29', ...GIVEN],
            play: async p => {
                await p.pauseFights();
                await p.command('level 30');
                await p.reads('第二個', WND.positionOpenedNotice, 30);
                await p.gone(WND.positionOpenedNotice, '', 6);
                await openFormation(p);
                await pick(p, WND.formation, WARRIOR, ARCHER);
                await p.tap(WND.formation, 'bt_btl');
                await p.until(() => s_gm_pos_buff_new.Ins.active_common_id);
                await p.wait(600);
                await p.picture('saved');
                await p.tap(WND.formation, 'gm_component.bt_pos_skill');
                await p.reads('已生效', WND.positionBuffs);
                await p.close(WND.positionBuffs);

                await p.command('level 55');
                await p.gone(WND.positionOpenedNotice);
                await p.tap(WND.formation, 'bth_zd');
                await pick(p, WND.formation, EMPRESS);
                await p.tap(WND.formation, 'bt_btl');
                await p.reads('至少需要兩位');
                await pick(p, WND.formation, ARCHER);
                // One save is for both tabs.
                await p.tap(WND.formation, 'bth_gr');
                await pick(p, WND.formation, WARRIOR);
                await p.tap(WND.formation, 'bth_zd');
                await p.wait(1000);
                await p.tap(WND.formation, 'bt_btl');
                await p.until(() => cards().GetCardBySJPos(2));
                p.equal([cards().GetCardBySJPos(1)?.TypeID, cards().GetCardBySJPos(2)?.TypeID], [EMPRESS, ARCHER]);
                p.equal([7, 9].map(typeAt), [undefined, ARCHER]);
                await p.picture('team');
            },
        },

        'a formation of another mode is filled, and its cards change places': async p => {
            // The least that a window adds to the base, which comes with the extension script.
            class Bench extends WndSingleBattlePosBase<any> {
                static get Ins(): Bench {
                    return Ins(Bench);
                }

                override formType = FORM_TYPE.petChallenge;
            }
            const stored = () => [7, 9].map(pos => Bench.Ins.FormInfo?.GetCardTypeByPos(pos));
            WND_INFO[BENCH] = { cls: Bench, skin: 'FormationSkin' };
            UIMgr.Ins.OpenWindow(BENCH);
            await p.tap(BENCH, 'bt_btl');
            await p.reads('至少派一位');
            for (const [picked, expected] of [
                [
                    [WARRIOR, ARCHER],
                    [WARRIOR, ARCHER],
                ],
                [
                    [ARCHER, WARRIOR, ARCHER, WARRIOR],
                    [ARCHER, WARRIOR],
                ],
            ]) {
                await pick(p, BENCH, ...picked);
                await p.wait(1000);
                await p.tap(BENCH, 'bt_btl');
                await p.until(() => String(stored()) === String(expected));
                await p.reads('陣容已儲存');
            }
            p.equal([GMPkFormationMgr.Ins.CheckPosComplete(FORM_TYPE.petChallenge), typeAt(7)], [1, WARRIOR]);
        },

        'a troop is fetched and reordered, and its formations share neither cards nor looks': async p => {
            const troops = VQTrupFormationMgr.Ins,
                formations = GMPkFormationMgr.Ins,
                skills = SkinSkillMgr.Ins,
                troop = TROOP.guildRace,
                [wingSkill] = skills.getSkills(4, 15);
            p.equal([formations.CheckPosComplete(16), troops.checkParamInfo(troop)], [-1, undefined]);
            GMbattleMgr.Ins.reqBattlePositon(16);
            await p.until(() => formations.getTrupGloryData(troop) && skills.getTrupSkinSkillInfo(troop));
            p.equal(
                [troops.AskSetExtFormationOrder(troop, { 1: 15, 2: 16, 3: 17 }), troops.AskSetExtFormationHidden(troop, {}, { 15: true })],
                [false, false],
            );
            // A second change before the first is answered takes it back.
            troops.AskSetExtFormationOrder(troop, { 1: 17, 2: 16, 3: 15 });
            p.equal(troops.AskSetExtFormationOrder(troop, { 1: 15, 2: 16, 3: 17 }), true);
            troops.AskSetExtFormationOrder(troop, { 1: 16, 2: 17, 3: 15 });
            troops.AskSetExtFormationHidden(troop, {}, { 16: true });
            for (const type of [15, 16]) MsgVX.SetGmPvpFormation(type, 7, cardOf(WARRIOR).ID).send();
            skills.reqSaveSkill(16, [skills.getCardIDBySkillID(wingSkill), 0, 0, 0]);
            await p.until(() => skills.getSkillIDByIdx(16, 0) === wingSkill);
            const { orders, hides } = troops.getParamInfo(troop)!;
            p.equal(
                [orders, hides],
                [
                    [3, 1, 2],
                    [0, 1, 0],
                ],
            );
            p.equal(
                [15, 16].map(type => !!formations.getGloryData(type)?.GetCardPos(cardOf(WARRIOR).ID)),
                [true, false],
            );
            p.equal(
                [15, 16, 0].map(type => skills.getSkills(4, type).includes(wingSkill)),
                [false, true, true],
            );
        },
    },
} satisfies Plays;
