import { getTimer, type DisplayObjectContainer } from '#engine';
import { Ins, UIMgr } from '#core';
import { ui, WND, WndBase } from '#game';
import type { CountDownAniSkin } from '#types';

const CHECK_MS = 100;

/** Counts the last seconds down in large numbers. */
export class WndCountDownAni extends WndBase<CountDownAniSkin> {
    static get Ins(): WndCountDownAni {
        return Ins(WndCountDownAni);
    }
    static wnd = { id: WND.countdown, skin: 'CountDownAniSkin' };

    private startTime = 0;
    private timeOut = 0;
    /** The second shown. */
    private cursec = 0;

    /** @param parent part of a window in which it counts; while it does, another call changes nothing */
    openFor(ms: number, parent: DisplayObjectContainer | null = null): void {
        if (this.startTime && this.left > 0) return;
        this.startTime = getTimer();
        this.timeOut = ms;
        UIMgr.Ins.OpenWindow(WndCountDownAni.wnd.id, parent);
    }

    stopCountDown(): void {
        this.SimpleClose();
    }

    private get left(): number {
        return this.startTime + this.timeOut - getTimer();
    }

    override OnInit(): void {
        super.OnInit();
        this.cursec = 0;
        this.every(CHECK_MS, this.OnTimer);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.OnTimer();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.startTime = 0;
    }

    private OnTimer(): void {
        if (this.left <= 0) this.stopCountDown();
        else this.setAni(Math.ceil(this.left / 1000));
    }

    /** Even and odd seconds have labels of their own, so that one comes while the other goes. The last three strike harder. */
    private setAni(sec: number): void {
        const skin = this.curSkin;
        if (sec === this.cursec || !skin) return;
        this.cursec = sec;
        const isLast = sec <= 3,
            isOdd = isLast || sec % 2 === 1;
        const [front, back, nextFront, nextBack] = isOdd
            ? [skin.num, skin.num0, skin.num1, skin.num2]
            : [skin.num1, skin.num2, skin.num, skin.num0];
        ui.SetText(front, sec);
        ui.SetText(back, isLast ? sec : sec + 1);
        ui.SetText(nextFront, sec + 2);
        ui.SetText(nextBack, sec + 3);
        for (const label of [front, back]) ui.ShowCtrl(label, true);
        for (const label of [nextFront, nextBack]) ui.ShowCtrl(label, false);
        ui.PlayTweenG(isLast ? skin.anm2 : isOdd ? skin.anm1 : skin.anm0);
    }
}
