import { player, TouchEvent, type Event, type Stage } from '#engine';
import { Ins, Observer, RhythmMgr, TimeOutData, UIMgr, WND_EVT } from '#core';
import { ACT_TYPE, DynFlag, EVT_IDLE, EVT_LOGIN, EVT_MAP, EVT_RELOGIN, IDLE_TIP_TIMER, SpMapMgr, ui, WND } from '#game';

/** Makes suggestions to a player who hasn't touched the screen for five minutes. */
export class IdleMgr {
    static get Ins(): IdleMgr {
        return Ins(IdleMgr);
    }

    private readonly timer = new TimeOutData(this.onIdle, this, IDLE_TIP_TIMER);

    Init(stage: Stage): void {
        for (const event of [EVT_LOGIN, EVT_RELOGIN, EVT_MAP]) Observer.addEventListener(event, this.resetIdle, this);
        for (const touch of [TouchEvent.BEGIN, TouchEvent.MOVE, TouchEvent.END]) stage.addEventListener(touch, this.resetIdle, this);
        UIMgr.Ins.AddListener(WND_EVT.closed, (e: Event) => e.data === WND.battleResult && this.resetIdle());
    }

    private get mayRun(): boolean {
        return DynFlag.IsLoginEnd && ![ACT_TYPE.treasureMap, ACT_TYPE.guildMap].some(type => SpMapMgr.Ins.isInActivityMap(type));
    }

    resetIdle(): void {
        RhythmMgr.Ins.delTimeOut(this.timer);
        if (this.mayRun) RhythmMgr.Ins.setTimeOut(this.timer);
    }

    private onIdle(): void {
        if (!this.mayRun) return;
        if (player.isTyping) return this.resetIdle();
        Observer.dispatchEvent(EVT_IDLE);
        ui.openFor(WND.idleTip);
    }
}
