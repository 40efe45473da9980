import { Tween } from '#engine';
import { EFFECT_POS, Ins, Observer, UIEffect, VQAnimation } from '#core';
import {
    askToPay,
    CHOICE,
    DICE_CARD1_COST_ITEM,
    DICE_CARD1_COST_ITEM2,
    DICE_CARD1_COST_NUM,
    DICE_CARD1_COST_NUM2,
    DICE_CARD2_COST_ITEM,
    DICE_CARD2_COST_ITEM2,
    DICE_CARD2_COST_NUM,
    DICE_CARD2_COST_NUM2,
    DICE_SQUARES,
    DRAW_ACTIVITY,
    EVT_DICE_CARDS,
    EVT_DICE_MONEY,
    EVT_DICE_ROLLED,
    EVT_DICE_SPENDING,
    EVT_DICE_STEPS,
    EVT_DICE_THROWS,
    EVT_DRAW_ACTIVITY,
    FLAG,
    MainCommon,
    partN,
    ReconnetMgr,
    s_gift,
    s_item_type,
    SessionMgr,
    ui,
    VQLotteryInfoMgr,
    VQTimerMgr,
    WND,
    WndBase,
    type ChoiceId,
} from '#game';
import { DiceFlag, DicMgr, MsgML2, s_dice_game } from '#late';
import type { DiceBoardSkin } from '#types';
import { TEXT } from '#texts';

const DIGITS = 8;
/** Squares to walk in all before the walk can be skipped. */
const SKIP_STEPS = 50;
const MONEY_MS = 6000,
    THROW_MS = 800,
    DICE_MS = 1000,
    STEP_MS = 300,
    REST_MS = 100;
const GIFT = 1;
const MOVE = 0;
export const TWO_DICE = 2;

interface Board {
    /** One of `DRAW_ACTIVITY`. */
    act: number;
    /** Key of the skip choice. */
    skips: ChoiceId;
    rules: [title: number, text: number];
    /** Question, item and price of each dice card. */
    cards: [question: number, item: number, price: number][];
    /** Where the piece stands on each square. */
    x: number[];
    y: number[];
}

// prettier-ignore
const BOARDS: Readonly<Record<number, Board>> = {
    1: {
        act: DRAW_ACTIVITY.dice, skips: CHOICE.skipDice, rules: [TEXT.diceRulesTitle, TEXT.diceRules],
        cards: [[TEXT.askUseDoubleGiftCard, DICE_CARD1_COST_ITEM, DICE_CARD1_COST_NUM], [TEXT.askUseDoubleDiceCard, DICE_CARD2_COST_ITEM, DICE_CARD2_COST_NUM]],
        x: [90, 90, 90, 90, 90, 160, 230, 300, 370, 370, 370, 370, 440, 509, 509, 509, 509, 509, 509, 509, 509, 440, 370, 300, 230, 160],
        y: [155, 225, 294, 364, 433, 433, 433, 433, 433, 504, 573, 643, 643, 643, 573, 504, 433, 364, 294, 225, 155, 155, 155, 155, 155, 155],
    },
    2: {
        act: DRAW_ACTIVITY.secondDice, skips: CHOICE.skipSnowDice, rules: [TEXT.snowDiceRulesTitle, TEXT.snowDiceRules],
        cards: [[TEXT.askUseDoubleGiftCard, DICE_CARD1_COST_ITEM2, DICE_CARD1_COST_NUM2], [TEXT.askUseDoubleDiceCard, DICE_CARD2_COST_ITEM2, DICE_CARD2_COST_NUM2]],
        x: [98, 98, 98, 98, 98, 98, 98, 98, 168, 236, 304, 376, 446, 517, 517, 517, 517, 517, 517, 517, 517, 445, 376, 305, 235, 165],
        y: [155, 239, 311, 377, 452, 520, 594, 687, 687, 687, 687, 687, 687, 687, 599, 527, 455, 382, 314, 247, 175, 175, 175, 175, 175, 175],
    },
};

/** The board that can be played now, 0 for none. */
export function openDiceBoard(): number {
    return [1, 2].find(board => VQLotteryInfoMgr.Ins.OpenLottery === BOARDS[board].act) ?? 0;
}

/** A loop of squares: a throw moves the piece, and squares without a gift bring an event. */
export abstract class DiceBoardBase extends WndBase<DiceBoardSkin> {
    protected abstract readonly board: 1 | 2;

    private curPos = 0;
    /** Where the walk ends. */
    private spos = 0;
    /** A move is being shown. */
    private play = false;
    /** The piece walks on when the wheel has closed. */
    private delay = false;

    private get rules(): Board {
        return BOARDS[this.board];
    }

    private get isOpen(): boolean {
        return openDiceBoard() === this.board && VQLotteryInfoMgr.Ins.LastTime > 0;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const { rules } = this;
        this.AddClickCTEvt('start', this.onThrow, this, THROW_MS);
        this.AddEvt('activate1', () => this.askForCard(1));
        this.AddEvt('activate2', () => this.askForCard(2));
        this.AddEvt('skip', () => SessionMgr.Ins.setSession(rules.skips, ui.IsSelected(this.curSkin?.skip)), this, 'change');
        this.AddEvt('reward', () => ui.openFor(WND.eventRank, rules.act));
        this.AddEvt('rule', () => ui.openFor(WND.rules, ui.text(rules.rules[0]), ui.text(rules.rules[1])));
        for (let i = 0; i < DICE_SQUARES; i++) {
            const square = partN(this.curSkin, 'pos', i + 1);
            if (square) {
                square.x = rules.x[i] - square.width / 2;
                square.y = rules.y[i] - square.height / 2;
            }
            this.AddEvtObj(square, e => MainCommon.ShowItemTip(e));
        }
    }

    override OnInit(): void {
        super.OnInit();
        const { board } = this;
        this.bindDot(this.curSkin?.start_flag, FLAG.dice);
        this.listen(Observer, EVT_DICE_CARDS, this.showCards);
        this.listen(Observer, EVT_DICE_MONEY, this.showMoney);
        this.listen(Observer, EVT_DICE_THROWS, this.showThrows);
        this.listen(Observer, EVT_DICE_SPENDING, this.showThrows);
        this.listen(Observer, EVT_DICE_STEPS, this.showSkip);
        this.listen(Observer, EVT_DRAW_ACTIVITY, () => (this.showThrows(), this.showCards()));
        this.listen(Observer, EVT_DICE_ROLLED, this.playNext);
        this.every(MONEY_MS, () => MsgML2.QueryDiceMoney(board).send());
        for (const ask of [MsgML2.QueryDiceLeft, MsgML2.QueryDiceTStep, MsgML2.QueryDiceBuff, MsgML2.QueryDiceMoney]) ask(board).send();
        // A throw that was made before the window closed may have come only afterwards.
        DicMgr.Ins.ClearRollState(board);
        DiceFlag.Ins.setClick();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, board } = this;
        if (!skin) return;
        ui.SetImg(skin.bg, board === 1 ? 'dice_field_png' : 'dice_field_night_png');
        skin.frame.title = ui.text(this.rules.rules[0]);
        this.hideDice();
        ui.SetSelected(skin.skip, this.skips);
        for (let i = 0; i < DICE_SQUARES; i++) {
            const square = partN(skin, 'pos', i + 1),
                row = s_dice_game.Ins.Query(i, board),
                gift = row?.event === GIFT ? s_gift.Ins.QueryImmFirst(row.param) : undefined;
            if (gift) MainCommon.SetItemById(square, gift.itemtype, gift.item_data);
            else ui.SetImg(square?.item, 'wld_wd51_png');
        }
        this.curPos = this.spos = DicMgr.Ins.GetCurPos(board);
        this.placePiece();
        this.play = this.delay = false;
        this.showSkip();
        this.showThrows();
        this.showCards();
        this.showMoney();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        Tween.removeAll(this.curSkin?.my_pos);
        VQTimerMgr.Ins.delTimeOut('dice');
        DicMgr.Ins.ClearRollState(this.board);
    }

    /** Gains that haven't been played yet are told at least. */
    override OnClosed(): void {
        super.OnClosed();
        DicMgr.Ins.showGains('CacheInfo');
        DicMgr.Ins.showGains('GInfo');
    }

    // What stands beside the squares

    private get skips(): boolean {
        return !!SessionMgr.Ins.getSession(this.rules.skips);
    }

    private showSkip(): void {
        ui.ShowCtrl(this.curSkin?.skip, DicMgr.Ins.GetTotalStep(this.board) >= SKIP_STEPS);
    }

    private showThrows(): void {
        const { curSkin: skin, board } = this,
            left = DicMgr.Ins.GetLeftNum(board);
        ui.SetStr(skin?.num, TEXT.diceThrowsLeft, left);
        ui.ShowCtrl(skin?.flag, this.isOpen && left > 0);
        ui.toggleAbleShow(skin?.start, this.isOpen && left > 0);
        ui.SetStr(skin?.left_emoney, TEXT.premiumUntilNextThrow, DicMgr.Ins.GetNeedCost(board));
    }

    private showCards(): void {
        const { curSkin: skin } = this,
            cards = DicMgr.Ins.GetBuyState(this.board);
        for (const button of [skin?.activate1, skin?.activate2]) ui.toggleAbleShow(button, this.isOpen);
        ui.ShowCtrl(skin?.activate1, cards === 0);
        // The second card doubles gifts as well.
        ui.ShowCtrl(skin?.activated1, cards > 0);
        ui.ShowCtrl(skin?.activate2, cards < TWO_DICE);
        ui.ShowCtrl(skin?.activated2, cards === TWO_DICE);
    }

    private showMoney(): void {
        const digits = String(DicMgr.Ins.GetTmoney(this.board)).padStart(DIGITS, '0').slice(-DIGITS);
        for (let i = 0; i < DIGITS; i++) ui.SetText(partN(this.curSkin, 'pos_num', i + 1), digits[i]);
    }

    // Throwing and buying

    private onThrow(): void {
        const { board, curSkin: skin } = this;
        if (this.play) return;
        if (!this.isOpen) return void ui.refuse(TEXT.diceNotOpen);
        if (DicMgr.Ins.GetLeftNum(board) <= 0) return void ui.refuse(TEXT.noDiceThrowsLeft);
        // A refused throw moves nothing: the dice are hidden again.
        if (!MsgML2.AskDice(board).send()) return;
        ReconnetMgr.Ins.whenAnswered(() => !this.play && this.hideDice());
        ui.ShowCtrl(skin?.shaiziG, true);
        UIEffect.AddEffectFront(skin?.ani, 'touzi');
        if (DicMgr.Ins.GetBuyState(board) === TWO_DICE) UIEffect.AddEffectFront(skin?.ani1, 'touzi');
    }

    private askForCard(card: 1 | 2): void {
        if (!this.isOpen) return void ui.refuse(TEXT.diceNotOpen);
        const [question, item, price] = this.rules.cards[card - 1];
        askToPay(
            () =>
                this.isOpen && DicMgr.Ins.GetBuyState(this.board) < card ? ui.text(question, price, s_item_type.Ins.QueryName(item)) : '',
            () => {
                if (MainCommon.requireItems(item, price)) (card === 1 ? MsgML2.BuyDiceCard1 : MsgML2.BuyDiceCard2)(this.board).send();
            },
        );
    }

    // Playing the results

    private placePiece(): void {
        const piece = this.curSkin?.my_pos;
        if (piece) Object.assign(piece, this.placeOf(this.curPos));
    }

    private placeOf(square: number): { x: number; y: number } {
        const { x, y } = this.rules;
        return { x: x[square] ?? x[0], y: y[square] ?? y[0] };
    }

    private hideDice(): void {
        const { curSkin: skin } = this;
        for (const part of [skin?.ani, skin?.ani1]) UIEffect.DelSeqAni(part);
        ui.ShowCtrl(skin?.shaiziG, false);
    }

    private playNext(): void {
        const results = DicMgr.Ins.GetCurPosInfo(this.board),
            next = results?.[0];
        if (!next || this.play) return;
        results.shift();
        if (next.rs === MOVE) {
            this.spos = next.pos;
            this.play = true;
            this.showDice(next.rp, next.rp2);
            return;
        }
        this.delay = next.pos !== this.spos;
        this.spos = next.pos;
        ui.openFor(WND.diceEvent, next.rs, next.rp);
    }

    private showDice(first: number, second: number): void {
        const { curSkin: skin } = this;
        this.hideDice();
        ui.ShowCtrl(skin?.shaiziG, true);
        UIEffect.AddEffFrontEx(skin?.ani, VQAnimation, `touzi_${first}`, EFFECT_POS.center, 1);
        if (second) UIEffect.AddEffFrontEx(skin?.ani1, VQAnimation, `touzi_${second}`, EFFECT_POS.center, 1);
        VQTimerMgr.Ins.setTimeOut('dice', DICE_MS, this.walk, this);
    }

    /** One square after the other; past the last one the board begins anew. */
    private walk(): void {
        this.hideDice();
        if (this.skips) {
            this.curPos = this.spos;
            this.placePiece();
        }
        if (this.curPos === this.spos) return this.endWalk();
        this.play = true;
        this.curPos = (this.curPos + 1) % DICE_SQUARES;
        Tween.get(this.curSkin!.my_pos, { override: true }).to(this.placeOf(this.curPos), STEP_MS).wait(REST_MS).call(this.walk, this);
    }

    private endWalk(): void {
        DicMgr.Ins.showGains('CacheInfo');
        this.play = false;
        this.playNext();
    }

    /** The wheel has closed. */
    OpenShow(): void {
        if (!this.curSkin) return;
        if (!this.delay) return this.playNext();
        this.delay = false;
        this.walk();
    }
}

export class WndDice extends DiceBoardBase {
    static get Ins(): WndDice {
        return Ins(WndDice);
    }
    static wnd = { id: WND.diceBoard, skin: 'DiceBoardSkin', need_black: true };

    protected override readonly board = 1;
}

export class WndDicex extends DiceBoardBase {
    static get Ins(): WndDicex {
        return Ins(WndDicex);
    }
    static wnd = { id: WND.secondDiceBoard, skin: 'DiceBoardSkin', need_black: true };

    protected override readonly board = 2;
}
