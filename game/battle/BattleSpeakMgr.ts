/*
 * Speaks scripted lines over the heads of fighters while a battle is shown. When a battle appears,
 * its kind selects a script, whose line ids are stored; `OnUpdate` then works through them by
 * battle time. The end of a battle empties the list, which also stops the speaking.
 */
import { Ins, Observer, RandGet, RhythmMgr } from '#core';
import {
    ACT_TYPE,
    ATTR,
    BATTLE_TYPE,
    BattleEventMgr,
    BattleMgr,
    EVT_BATTLE_ENDED,
    EVT_BATTLE_SHOWN,
    ownAttr,
    RoleMgr,
    s_battle_speak_content,
    s_battle_speak_script,
    s_battle_speak_type,
} from '#game';

const SPEECH = { none: 0, firstBoss: 1, guideBoss: 2, alone: 3, team: 4 };

function speechType(): number {
    const battle = BattleMgr.Ins;
    if (battle.GetBattleType() === BATTLE_TYPE.player || !battle.InUIBtlStatus()) return SPEECH.none;
    // Asked before the size of the battle, so a guide boss keeps its own script: level 1 gets type
    // 1, level 2 and above type 2.
    if (battle.EType === ACT_TYPE.guideBoss) return ownAttr(ATTR.level) <= 1 ? SPEECH.firstBoss : SPEECH.guideBoss;
    return battle.IsSingleBattle() ? SPEECH.alone : SPEECH.team;
}

/** Lets the fighters say the lines of a script, from the first round on. */
export class BattleSpeakMgr {
    static get Ins(): BattleSpeakMgr {
        return Ins(BattleSpeakMgr);
    }

    private speakContentIds: readonly number[] = [];
    private speakOrder = 0;
    /** Battle time until the next line, in ms. */
    private speakCD = 0;

    /**
     * True while lines are left; an empty list gives false.
     */
    get triggered(): boolean {
        return this.speakOrder < this.speakContentIds.length;
    }

    init(): void {
        Observer.addEventListener(EVT_BATTLE_SHOWN, this.onBattleStart, this);
        Observer.addEventListener(EVT_BATTLE_ENDED, this.reset, this);
        RhythmMgr.Ins.Register(this, 1);
    }

    private reset(): void {
        this.speakContentIds = [];
        this.speakOrder = this.speakCD = 0;
    }

    private onBattleStart(): void {
        // Clears first, so a battle without a script doesn't go on with the lines of the one
        // before.
        this.reset();
        const type = speechType(),
            script = s_battle_speak_type.Ins.Query(type)?.canTrigger() && s_battle_speak_script.Ins.getBy(type);
        if (script) this.speakContentIds = s_battle_speak_content.Ins.getContentIds(script.script) ?? [];
    }

    /** A line waits until its camp has a living speaker. */
    OnUpdate(dt: number): void {
        // The time runs down even before round 1, so the first line is due as soon as that round
        // begins.
        if (!this.triggered || (this.speakCD -= dt) > 0 || BattleEventMgr.Ins.GetCurRound() <= 0) return;
        const line = s_battle_speak_content.Ins.Query(this.speakContentIds[this.speakOrder]),
            living = line ? (RoleMgr.Ins.getDicCamp()[line.speaker] ?? []).filter(role => role?.IsInBattle) : [];
        // Nothing has been advanced yet, so the same line is tried again at the next update.
        if (!line || !living.length) return;
        // Seconds become milliseconds: a `time` of 3 shows the line for 3000 ms and holds back the
        // next one as long.
        this.speakCD = line.time * 1000;
        this.speakOrder++;
        living[RandGet(living.length)]!.SpeakBattle(line.content, this.speakCD);
    }
}
