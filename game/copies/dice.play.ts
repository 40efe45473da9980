import { SerTimeMgr, ui, VQLotteryInfoMgr, WND } from '#game';
import { DicMgr } from '#late';
import type { Play, Plays } from '#play';

/** Opens a board, whichever draw event is open today. */
function openBoard(board: number): void {
    VQLotteryInfoMgr.Ins.OpenLottery = 2 + board;
    VQLotteryInfoMgr.Ins.SetEggTime(0, SerTimeMgr.Ins.NowRelSec + 3600);
    ui.openFor(board === 1 ? WND.diceBoard : WND.secondDiceBoard);
}

async function throwDice(p: Play, wnd: number): Promise<number> {
    const left = DicMgr.Ins.GetLeftNum(1);
    await p.tap(wnd, 'start');
    await p.until(() => DicMgr.Ins.GetLeftNum(1) !== left || DicMgr.Ins.GetCurPosInfo(1));
    const next = DicMgr.Ins.GetCurPosInfo(1)?.[0]?.rs ?? 0;
    await p.wait(6000);
    if (p.isShown(WND.diceEvent)) await p.picture('wheel');
    await p.gone(WND.diceEvent, '', 30);
    await p.wait(3000);
    return next;
}

export default {
    samples: {
        // Some squares have nothing to tell.
        [WND.diceBoard]: { open: () => openBoard(1), quiet: ['pos\\d+'] },
        [WND.secondDiceBoard]: { open: () => openBoard(2), quiet: ['pos\\d+'] },
        [WND.diceEvent]: {
            open: () => {
                openBoard(1);
                ui.openFor(WND.diceEvent, 3, 0);
            },
            mayBeEmpty: true,
        },
    },
    ways: {
        'the piece walks, and the wheel tells what its square brings': {
            commands: ['dice 20'],
            play: async p => {
                await p.pauseFights();
                openBoard(1);
                await p.shown(WND.diceBoard);
                let sawEvent = false;
                for (let n = 0; n < 6 && !sawEvent; n++) {
                    sawEvent = !!(await throwDice(p, WND.diceBoard));
                    const piece = p.part(WND.diceBoard, 'my_pos'),
                        square = p.part(WND.diceBoard, `pos${DicMgr.Ins.GetCurPos(1) + 1}`);
                    p.equal(Math.round(piece.x), Math.round(square.x + square.width / 2), 'The piece');
                }
                p.equal(sawEvent, true, 'An event');
            },
        },
        'what was thrown before the board closed isn’t played by the next throw': {
            commands: ['dice 20'],
            play: async p => {
                await p.pauseFights();
                openBoard(1);
                await p.until(() => DicMgr.Ins.GetLeftNum(1));
                await p.whileSlow(async () => {
                    await p.tap(WND.diceBoard, 'start');
                    await p.close(WND.diceBoard);
                });
                await p.until(() => DicMgr.Ins.GetCurPosInfo(1));
                p.equal([DicMgr.Ins.CacheInfo, DicMgr.Ins.GInfo], [{}, {}], 'Gains that nobody has told');
                openBoard(1);
                await p.shown(WND.diceBoard);
                p.equal(DicMgr.Ins.GetCurPosInfo(1) ?? [], []);
            },
        },
        'a board that was seen leaves the next one its dot': {
            commands: ['draw 3'],
            play: async p => {
                await p.tap(WND.bottomBar, 'btCity');
                await p.lit(WND.mainCity, 'roulette_g.flag');
                await p.tap(WND.mainCity, 'roulette_g');
                await p.tap(WND.diceBoard, 'close');
                await p.dark(WND.mainCity, 'roulette_g.flag');
                await p.command('draw 4');
                await p.lit(WND.mainCity, 'roulette_g.flag');
            },
        },
    },
} satisfies Plays;
