/*
 * Turns the length of touches into dots and dashes, these into letters, and the letters into a
 * text for the registered listeners. Two timers, set anew at the end of a touch, close the letter
 * first and the message later. The next touch stops both, so a message grows until a pause is long
 * enough.
 */
import { clearTimeout, getTimer, setTimeout, TouchEvent, type Stage } from '#engine';
import { Ins } from '#core';

export interface IMorseListener {
    getMorseMsg(text: string): void;
}

/**
 * A touch of 199 ms is a dot, one of 200 ms a dash.
 */
const DIDA_GAP = 200;
/**
 * Must stay below `END_GAP`, or the message would be told without its last letter. A pause of 500
 * ms ends the letter but not the message.
 */
const CHAR_GAP = 400;
const END_GAP = 1000;

const LETTERS = '.- -... -.-. -.. . ..-. --. .... .. .--- -.- .-.. -- -. --- .--. --.- .-. ... - ..- ...- .-- -..- -.-- --..'.split(' ');

/** Reads touches anywhere on the stage as Morse code and tells each message, a second after its last touch. */
export class MorseMgr {
    static get Ins(): MorseMgr {
        return Ins(MorseMgr);
    }

    private readonly listeners: IMorseListener[] = [];
    /**
     * The position in `LETTERS` gives the letter, so their order matters: index 0 is A, index 25
     * is Z.
     */
    private readonly touch_mark_map = new Map(LETTERS.map((mark, i) => [mark, String.fromCharCode(65 + i)]));
    /** Dots and dashes of the letter being tapped. */
    private touch_mark = '';
    private result = '';
    private last_begin_time = 0;
    private letterTimer = 0;
    private messageTimer = 0;

    init(stage: Stage): void {
        stage.addEventListener(TouchEvent.BEGIN, this.onBegin, this);
        stage.addEventListener(TouchEvent.END, this.onEnd, this);
    }

    register(listener: IMorseListener): void {
        if (!this.listeners.includes(listener)) this.listeners.push(listener);
    }

    unregister(listener: IMorseListener): void {
        const at = this.listeners.indexOf(listener);
        if (at >= 0) this.listeners.splice(at, 1);
    }

    private onBegin(): void {
        this.last_begin_time = getTimer();
        this.stopTimers();
    }

    private onEnd(): void {
        this.touch_mark += getTimer() - this.last_begin_time >= DIDA_GAP ? '-' : '.';
        this.stopTimers();
        this.letterTimer = setTimeout(this.endLetter, this, CHAR_GAP);
        this.messageTimer = setTimeout(this.endMessage, this, END_GAP);
    }

    private stopTimers(): void {
        clearTimeout(this.letterTimer);
        clearTimeout(this.messageTimer);
        this.letterTimer = this.messageTimer = 0;
    }

    private endLetter(): void {
        // Marks that match no letter add nothing, and the message goes on.
        this.result += this.touch_mark_map.get(this.touch_mark) ?? '';
        this.touch_mark = '';
    }

    private endMessage(): void {
        const text = this.result;
        this.result = '';
        // Goes through a copy, so a listener may unregister itself while it is being told.
        for (const listener of this.listeners.slice()) listener.getMorseMsg(text);
    }
}
