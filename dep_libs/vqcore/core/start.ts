import type { Stage } from '#engine';
import { AnimationFactory, MsgMgr, RhythmMgr, s_effect_mode, SceneMgr, ScreenMaskMgr, VQTimeMgr, type PreProcessMsg } from '#core';

// The core comes to life in this order: settings (`InitCfg`), stage, clocks and messages, the rest; what is read from tables comes last.

/** Gives the scene its stage. */
export function InitShow(stage: Stage): boolean {
    SceneMgr.Ins.Init(stage);
    return true;
}

/** Starts the clocks and says who handles what the server sends. */
export function InitGameBase(stage: Stage, onPacket: PreProcessMsg): boolean {
    const clock = VQTimeMgr.Ins.Init(),
        tick = RhythmMgr.Ins.Init(stage);
    MsgMgr.PreProcessMsg = onPacket;
    return clock && tick;
}

export function InitGameAll(): boolean {
    return ScreenMaskMgr.Ins.Init();
}

/** Reads the tables of the core; for when their resources are loaded. */
export function InitExtCfg(): boolean {
    s_effect_mode.Ins.InitCfg();
    AnimationFactory.Ins.InitCfg();
    return true;
}
