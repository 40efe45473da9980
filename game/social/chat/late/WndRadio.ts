import { Ins, RandGet, UIMgr } from '#core';
import { ChatInfoMgr, RADIO_INTERVAL, ui, WND, WndBase, type RadioLine } from '#game';
import type { RadioSkin } from '#types';

/** Points in a millisecond. */
const SPEED = 0.15;
/** The lane of important lines; all others take one of those behind it. */
const IMPORTANT = 1;
/** Letters of free space behind a line. */
const TAIL = 3;

interface Lane {
    waiting: RadioLine[];
    /** How far the first line runs; 0 before it starts. */
    run: number;
    /** Until the next line starts, in ms. */
    pause: number;
}

/** Lines of the system that run across the top of the screen, each on one of several lanes. */
export class WndRadio extends WndBase<RadioSkin> {
    static get Ins(): WndRadio {
        return Ins(WndRadio);
    }
    static wnd = { id: WND.broadcast, skin: 'RadioSkin', stays: true };

    private readonly lanes: Lane[] = [1, 2, 3, 4].map(() => ({ waiting: [], run: 0, pause: 0 }));

    openFor(): void {
        UIMgr.Ins.CheckOpen(WND.broadcast);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.curSkin!.touchEnabled = this.curSkin!.touchChildren = false;
    }

    override OnInit(): void {
        super.OnInit();
        this.every(0, this.move);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.startLanes();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        for (const lane of this.lanes) {
            lane.waiting = [];
            lane.run = 0;
        }
    }

    private laneOf(lane: number) {
        const { item1, item2, item3, item4 } = this.curSkin!;
        return [item1, item2, item3, item4][lane]!;
    }

    /** Takes in what waits and starts the lanes that are free. Without anything to show the window closes. */
    private startLanes(): void {
        for (let line = ChatInfoMgr.Ins.GetSys(); line; line = ChatInfoMgr.Ins.GetSys())
            this.lanes[line.isImportant ? 0 : IMPORTANT + RandGet(this.lanes.length - IMPORTANT)]!.waiting.push(line);
        if (!this.lanes.some(({ waiting, pause }) => waiting.length || pause)) return this.SimpleClose();
        this.lanes.forEach((lane, i) => {
            const part = this.laneOf(i),
                line = lane.pause ? undefined : lane.waiting[0];
            ui.ShowCtrl(part, !!line);
            if (!line || lane.run) return;
            const text = (ui.SetTextFlow(part.text, line.str) ?? []).map(run => run.text).join('');
            lane.run = (text.length + TAIL) * ui.getTextSize(part.text, 16);
            part.move.x = part.dis.width;
            ui.ShowCtrl(part.rect_bg1, line.rType === 1);
            ui.ShowCtrl(part.rect_bg2, line.rType === 2);
        });
    }

    private move(passedMs: number): void {
        let isChanged = false;
        this.lanes.forEach((lane, i) => {
            if (lane.pause) {
                lane.pause = Math.max(0, lane.pause - passedMs);
                isChanged ||= !lane.pause;
            } else if (lane.run) {
                const { move } = this.laneOf(i);
                move.x -= SPEED * passedMs;
                if (move.x > -lane.run) return;
                lane.waiting.shift();
                lane.run = 0;
                const [shortest, longest] = RADIO_INTERVAL[i + 1] ?? [0, 0];
                if (lane.waiting.length) lane.pause = shortest! + RandGet(longest! - shortest! + 1);
                isChanged = true;
            }
        });
        if (isChanged) this.startLanes();
    }
}
