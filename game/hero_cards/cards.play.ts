/*
 * Plays out the growth of cards against the running game and checks the state that the managers
 * hold afterwards. Some plays send requests straight through `ask` and compare ranks, items and
 * positions. Others open a small window, built here on `WndPetTblBase`, and tap or hold its
 * buttons, which exercises the timed runs that it inherits. The steps of a play build on each
 * other: ranks, items and positions left by one are the starting point of the next, so moving a
 * step changes what the later checks should expect.
 */
import { compileSkin, getTimer, registerSkin, TileLayout } from '#engine';
import { Ins, NetMgr, UIMgr, WND_INFO, type Message } from '#core';
import { cardOf, held, type Play, type Plays } from '#play';
import {
    ATTR,
    BtlPosMgr,
    CARD_ATTR,
    CARD_KIND,
    CardPointMgr,
    GM_UP_COST_ITEM1,
    GodMerMgr,
    HERO_POS,
    ITEM,
    MSG_TYPE,
    MsgML,
    MsgVX,
    MsgVX2,
    PET_POS,
    POS_KIND,
    rankCeiling,
    s_card,
    s_rank_cost,
    totemCard,
    ui,
    VQCardInfoMgr,
    VQUserCardInfoMgr,
    WND,
    WndPetTblBase,
} from '#game';
import { PetIconTbl } from '#late';

const GOD = 24000001,
    RANK_PILL = 2211,
    WING_LOOK = 4000002;
/**
 * A function, so that the singleton is looked up when a play uses it and not while the module
 * loads.
 */
const cards = () => VQCardInfoMgr.Ins;
/**
 * Read anew at each call; a play keeps an earlier result in a constant to compare with.
 */
const power = () => held(ATTR.battlePower);

/**
 * Sends the requests in the order given, with one wait after the last and none in between. The
 * arguments are built before anything is sent, so a request that needs the uid of a card which
 * another request creates must go into a second call.
 */
async function ask(p: Play, ...requests: Message[]): Promise<void> {
    for (const request of requests) request.send();
    await p.wait(200);
}

/** The least that a window adds to the bases. */
const BENCH = 1;
/**
 * The thinnest window that can run the inherited logic: it supplies a list and the step for a held
 * button, and leaves the rest to the base.
 */
class Bench extends WndPetTblBase<any> {
    static get Ins(): Bench {
        return Ins(Bench);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        // The list starts empty and is laid out as tiles. The skin must therefore have an element
        // with the id `list`.
        ui.InitList((this.listWrapper = this.curSkin!.list), [], PetIconTbl, Object.assign(new TileLayout(), { horizontalGap: 20 }));
    }

    /**
     * One step of a raise: asks for `upSpd` ranks at once, then marks a raise as under way and
     * notes its time. At the ceiling nothing is sent and neither mark is touched. It needs an
     * owned card, since the card info is used without a null check.
     */
    override onUp(): void {
        if (this.getCardInfo()!.rank >= rankCeiling(this.getCardInfo()!)) return;
        MsgVX.AskGmUpEx(this.idCard, this.upSpd).send();
        this.isLving = true;
        this.lstLevTime = getTimer();
    }
}

/**
 * Builds the skin, registers the window and opens it for one card kind, returning once it is
 * shown. Plays share the one `Bench` instance, so the kind and the type are set on it anew each
 * time, before it opens.
 */
async function openBench(p: Play, cType: number, cacheType: number): Promise<void> {
    // Three buttons to a row. For example `inbattle` has index 4, so it lands in column 1 of row
    // 1, at x = 20 + 230 = 250 and y = 1000 + 90 = 1090.
    const buttons = ['activate', 'one_up', 'class_up', 'g1', 'inbattle', 'bt_show_off'].map(
        (id, i) => `<Button id="${id}" label="${id}" width="210" x="${20 + (i % 3) * 230}" y="${1000 + Math.floor(i / 3) * 90}"/>`,
    );
    const skin = `<Skin xmlns="urn:engine:ui" width="720" height="1280"><Image source="well_png" width="720" height="1280"/>
        <BaseList id="list" x="20" y="40" width="680" height="660"/>
        <Label id="mName" x="20" y="730"/><Component id="skill1" skinName="SkillSkin" x="300" y="720"/><Image id="baseLev" x="500" y="730"/>
        <ProgressBar id="pro" skinName="ProgressSkin" x="20" y="850" width="680"/><Image id="item1_req" x="20" y="900"/>
        <Label id="item1_num" x="120" y="920"/><CheckBox id="auto_buy" x="500" y="920"/>${buttons.join('')}</Skin>`;
    registerSkin('bench', compileSkin(skin)!);
    WND_INFO[BENCH] = { cls: Bench, skin: 'bench', zVal: 300 };
    Object.assign(Bench.Ins, { cType, cacheType });
    UIMgr.Ins.OpenWindow(BENCH);
    await p.shown(BENCH);
}

export default {
    ways: {
        'a god mercenary grows to its ceiling, gains a star, is placed and is reborn': {
            role: 'novice',
            commands: ['level 30', 'item 60001 1', 'item 60501 200', 'item 90007 100', 'item 919 10'],
            play: async p => {
                p.equal([cards().GetCardByBattlePos(HERO_POS)?.mainType, cards().GetCardByBattlePos(PET_POS)?.mainType], [1, 2]);
                p.equal(BtlPosMgr.Ins.getOpenedCount(POS_KIND.godMercenary), 2);
                // The first activation has to be refused and the second to succeed, which also
                // shows that a refusal doesn't hold up the request behind it.
                await ask(p, MsgML.CreateMerCardActivateReq(24000002), MsgML.CreateMerCardActivateReq(GOD));
                p.equal([cards().isActivated(24000002), cards().isActivated(GOD)], [false, true]);
                // Noted after the activation, so that the later rise in power comes from the
                // placing alone.
                const card = cardOf(GOD),
                    alone = power();

                await ask(p, MsgML.CreatSET_CARDPOS(2, card.ID), MsgML.CreatSET_CARDPOS(PET_POS, card.ID));
                p.equal(cards().GetBattlePosIndex(card.ID), 0, 'A position that is closed or for pets');
                // Two positions are asked for, but the card may be listed, and its power counted,
                // only once. The check after the reload finds it at 9.
                await ask(p, MsgML.CreatSET_CARDPOS(7, card.ID), MsgML.CreatSET_CARDPOS(9, card.ID));
                p.equal([cards().GetBattleInfo(CARD_KIND.godMercenary), power()], [[GOD], alone + GodMerMgr.Ins.GetCardBp(GOD)]);

                // More is offered than the card can use: it must stop at its ceiling with items
                // left over.
                await ask(p, MsgVX.AskGmUp(card.ID, GM_UP_COST_ITEM1, 100), MsgVX.AskGMStarUp(card.ID, 99, false));
                p.equal([card.rank, held(GM_UP_COST_ITEM1) > 0, GodMerMgr.Ins.CanStarUp(GOD)], [rankCeiling(card), true, true]);
                // The star uses up the sub-stars just lit: their level reads 0 again while the
                // star level becomes 1.
                await ask(p, MsgML.CreateMerCardSoulRankUpReq(card.ID), MsgVX2.SJStarUpReq(card.mainType, card.ID));
                p.equal([card.soulLevel, GodMerMgr.Ins.GetSubStarLev(GOD), card.GetAttr(CARD_ATTR.starLevel)], [1, 0, 1]);
                p.equal([card.GetAttr(CARD_ATTR.power), cards().willShowAttrFly], [GodMerMgr.Ins.GetCardBp(GOD), false]);

                await ask(p, MsgVX2.AskCardScoreDetail(card.ID), MsgVX2.CardRebirthReq(card.ID));
                p.equal([cards().getCardScoreInfo(card.ID)?.totalScore, card.soulLevel], [card.GetTotalPoint(), 1], 'An unpaid rebirth');
                await p.command('item 64 10', 'item 65 10', 'item 102 10000');
                // Noted after the commands have handed out items, so that any increase can only
                // come from the rebirth.
                const [exp, chips] = [held(GM_UP_COST_ITEM1), held(60501)];
                await ask(p, MsgVX2.CardRebirthReq(card.ID));
                p.equal([card.rank, card.soulLevel, held(GM_UP_COST_ITEM1) > exp, held(60501) > chips], [1, 0, true, true]);
                p.equal(GodMerMgr.Ins.GetSubStarLev(GOD), 10, 'Sub-stars that stay');
            },
            // The star outlasts both the rebirth and the reload, and so does the position.
            afterReload: async p => p.equal([cards().GetCardByBattlePos(9)?.TypeID, cardOf(GOD).GetAttr(CARD_ATTR.starLevel)], [GOD, 1]),
        },

        'a pet grows by items and by money, waits and is reborn; a god mercenary joins the co-op team; a step buys what it lacks': {
            role: 'novice',
            commands: ['level 90', 'card 3000059', `card ${GOD}`, 'item 36 10', 'item 64 10', 'item 101 9000000', 'item 102 90000'],
            play: async p => {
                // The skill before any growth: it should be one higher after the soul rank and
                // back at this value after the full rebirth.
                const pet = cardOf(3000059),
                    skill = pet.GetAttr(CARD_ATTR.mainSkill),
                    food = held(ITEM.petRankItem);
                await ask(p, MsgML.CreateMerCardRankUpReq(pet.ID), MsgVX.AskGmUp(pet.ID, ITEM.petRankItem, 3));
                p.equal([pet.rank, pet.GetAttr(CARD_ATTR.rankSteps), food - held(ITEM.petRankItem)], [3, 5, 5]);
                await p.command(`item ${s_card.Ins.GetBreakCostType(pet.TypeID)} 100`);
                // Asks for 99 ranks on purpose; the pet still ends at rank 16.
                await ask(p, MsgVX.AskGmUpEx(pet.ID, 99), MsgML.CreateMerCardSoulRankUpReq(pet.ID));
                p.equal([pet.rank, pet.soulLevel, pet.GetAttr(CARD_ATTR.mainSkill)], [16, 1, skill + 1]);
                // With `keepLevel` 1 the rebirth leaves the rank at 16. The later call omits it,
                // which sends 0, and the rank falls to 1.
                await ask(
                    p,
                    MsgML.CreatSET_CARDPOS(1, pet.ID, true),
                    MsgML.CreatSET_CARDPOS(2, pet.ID, true),
                    MsgVX2.CardRebirthReq(pet.ID, 1),
                );
                p.equal([BtlPosMgr.Ins.getBtlState(pet), pet.rank], [1, 16]);
                await ask(p, MsgVX2.CardRebirthReq(pet.ID), MsgVX2.AskSetCoopGodMerPos(2, cardOf(GOD).ID));
                p.equal([pet.rank, pet.GetAttr(CARD_ATTR.mainSkill), cards().GetCardBySJPos(2)?.TypeID], [1, skill, GOD]);

                const wing = cards().GetDicByCType(CARD_KIND.wing)[0];
                // The level gifts have brought some material.
                await p.command(`item ${ITEM.wingRankItem} ${-held(ITEM.wingRankItem)}`);
                // The material was just brought down to zero by a negative grant. Of these two
                // requests only one may count, so the wing ends with one step and not two.
                await ask(p, MsgML.CreateMerCardRankUpReq(wing.ID), MsgML.CreateMerCardRankUpReq(wing.ID, 0, 1));
                p.equal(wing.GetAttr(CARD_ATTR.rankSteps), 1, 'Steps without material');
            },
        },

        'one key fills the rank of a wing, a tap goes on to the next, and a look is activated and worn': async p => {
            const wing = cardOf(VQUserCardInfoMgr.Ins.GetCardInitTypeId(CARD_KIND.wing)),
                [rank, before] = [wing.rank, power()];
            await openBench(p, CARD_KIND.wing, wing.TypeID);
            await p.tap(BENCH, 'one_up');
            await p.wait(1000);
            await p.picture('run');
            await p.until(() => !Bench.Ins.isTimerRunning);
            // The run fills the steps of the rank but doesn't enter the next one: the rank is
            // unchanged and no steps remain.
            p.equal([wing.rank, s_card.Ins.GetNextRankNum(wing), power() > before], [rank, 0, true]);
            await p.command(`item ${RANK_PILL}`);
            await ask(p, MsgML.CreateMerCardRankUpReq(wing.ID, 0, 0, RANK_PILL));
            p.equal([wing.rank, held(RANK_PILL)], [rank, 1], 'The pill for a rank that is free');
            await p.tap(BENCH, 'class_up');
            // Watches the rank kept for the kind, not the one on the card.
            await p.until(() => VQUserCardInfoMgr.Ins.Query(CARD_KIND.wing)!.rankLev === rank + 1);
            await ask(p, MsgML.CreateMerCardActivateReq(WING_LOOK));
            // A separate call, because the uid of the look can be read only once its activation
            // has been answered.
            await ask(p, MsgML.CreateEquipCardTypeReq(cardOf(WING_LOOK).ID, 1, CARD_KIND.wing));
            p.equal([VQUserCardInfoMgr.Ins.GetCardId(CARD_KIND.wing), cards().ShowInfo(CARD_KIND.wing).num > 0], [WING_LOOK, true]);
        },

        'a run ends with its rank, also when steps count twice': async p => {
            const wing = cardOf(VQUserCardInfoMgr.Ins.GetCardInitTypeId(CARD_KIND.wing)),
                totem = totemCard(1)!,
                { SendMsgToServer } = NetMgr,
                ranks = () => [wing.rank, totem.rank],
                [wingRank, totemRank] = ranks();
            // Sends every rank step twice and any other message once. The message type is read
            // from bytes 2 and 3, low byte first, so 44 and 1 would give 44 + 256 = 300; byte 4 is
            // the operation. The second copy goes out only if the first was sent, and the result
            // tells whether all sends succeeded. The wrapper is in place for both the wing's run
            // and the totem's.
            NetMgr.SendMsgToServer = out => {
                const send = () => SendMsgToServer.call(NetMgr, out),
                    isStep = out.buffer[2] + 256 * out.buffer[3] === MSG_TYPE.ML && out.buffer[4] === MsgML.CreateMerCardRankUpReq.op;
                return send() && (!isStep || send());
            };
            await openBench(p, CARD_KIND.wing, wing.TypeID);
            await p.tap(BENCH, 'one_up');
            await p.until(() => !Bench.Ins.isTimerRunning, 60);
            await p.close(BENCH);
            ui.openFor(WND.godMercenaryHub, 2);
            await p.tap(WND.totemLevel, 'lev_up');
            await p.wait(5000);
            // Doubled steps must not carry a run past its end: the wing stays in its rank, and the
            // totem gains exactly one.
            p.equal(ranks(), [wingRank, totemRank + 1]);
        },

        'a run waits for the answer to its last step': async p => {
            await openBench(p, CARD_KIND.wing, VQUserCardInfoMgr.Ins.GetCardInitTypeId(CARD_KIND.wing));
            await p.tap(BENCH, 'one_up');
            // Catches the run with a single step left, so that the slow phase begins just before
            // the last request.
            await p.until(() => Bench.Ins.maxLevCount === 1);
            await p.whileSlow(async () => {
                await p.until(() => !Bench.Ins.maxLevCount);
                await p.wait(600);
                // No steps are left to count, yet the run has to go on while the answer is
                // outstanding.
                p.equal(Bench.Ins.isTimerRunning, true);
                await p.silenceServer();
            });
            await p.dropConnection();
            await p.tap(WND.connectionLost, 'Btn_Yes');
            await p.gone(WND.connectionLost);
            // The run must also end when the connection was lost before that answer.
            await p.until(() => !Bench.Ins.isTimerRunning);
        },

        'a run asks before it buys what it lacks, and the powder stands in for the last rank before the rebirth': {
            role: 'novice',
            commands: ['level 120', 'item 101 1000000', 'item 102 100000'],
            play: async p => {
                const wing = cardOf(VQUserCardInfoMgr.Ins.GetCardInitTypeId(CARD_KIND.wing)),
                    powder = s_rank_cost.Ins.GetRebornPowder(CARD_KIND.wing);
                await p.pauseFights();
                await openBench(p, CARD_KIND.wing, wing.TypeID);
                await p.tap(BENCH, 'auto_buy');
                await p.tap(BENCH, 'one_up');
                await p.confirm();
                // No steps left in the rank means that the confirmed purchases covered what was
                // missing.
                await p.until(() => !s_card.Ins.GetNextRankNum(wing));
                await p.command(`card ${wing.TypeID} 19`, `item ${powder} 1`);
                UIMgr.Ins.CloseWindow(WND.rankUpTip);
                await p.tap(BENCH, 'class_up');
                // The powder being used up is the sign that it paid for the rank.
                await p.until(() => !held(powder));
            },
        },

        'a list of cards activates one, raises it while a button is held, and rests another': async p => {
            await openBench(p, CARD_KIND.godMercenary, 24000006);
            await p.picture('list');
            await p.tap(BENCH, 'activate');
            // `until` hands back what its condition returned, so this waits for the activation and
            // fetches the new card in one go.
            const card = await p.until(() => cardOf(24000006)),
                money = held(ITEM.money);
            // The held button raises the card in `idCard`, so the window must have switched to the
            // new card first.
            await p.until(() => Bench.Ins.idCard === card.ID);
            await p.hold(BENCH, 'g1', 4000);
            p.equal([card.rank, held(ITEM.money) < money], [rankCeiling(card), true]);
            await p.tap(await p.row(BENCH, 'list', it => it.typeId === GOD));
            CardPointMgr.Ins.queryPosInfo(Bench.Ins.topType, Bench.Ins.idCard);
            await p.tap(BENCH, 'inbattle');
            // The button works as a toggle here: the card was in battle before the tap and must be
            // out of it afterwards.
            await p.until(() => !GodMerMgr.Ins.IsInBattle(GOD));
            await p.tap(BENCH, 'bt_show_off');
            await p.tap(await p.row(BENCH, 'list', it => it.typeId === 24000002));
            await p.tap(BENCH, 'g1');
            await p.wait(1300);
            await p.picture('score');
        },
    },
} satisfies Plays;
