import { clearTimeout, frameLoop, getTimer, guard, player, setTimeout, TREMBLE_MS } from '#engine';
import { Ins, Message, NetMgr, Observer, RhythmMgr, TapMeaning, UIMgr, type IUpdate } from '#core';
import {
    DP_FstEnterGame,
    EVT_RECONNECTED,
    loginFlow,
    MSG_TYPE,
    MsgCountSend,
    MsgDBThread,
    MsgDeqMgr,
    MsgReconnect,
    OK_ONLY,
    PLATFORM_ACTION,
    ReOpenLoginWnd,
    SDKProxy,
    setLocTimeOut,
    SLOW,
    WND,
    WndConfirm,
    WndNetWait,
    ui,
} from '#game';
import { TEXT } from '#texts';

/** Milliseconds: between two looks at the pings, until the waiting notice, until the lost-connection prompt. */
const CHECK_DT = 200;
const WAITING_AGE = 3000;
/** From this time on, a player who taps again in vain is told that he waits; before, that he taps too fast. */
const VAIN_TAP_MS = 600;
/** A window that shows an answer is asked for within this time after it. */
const SHOW_MS = 1000;
const LOST_AGE = 8000;
const ERROR_DELAY = 1000;
/** How long a new account, a login or a connection may take before the player can try again. */
export const ANSWER_MS = 30000;
/** An answer comes at most this long after the echo of the ping behind its request; otherwise the request was refused or lost. */
const LATE_MS = 2000;
/** Requests that repeat by themselves pause this long after a lost one: its answer may still come, or the server be overloaded. */
const PAUSE_MS = 10000;
/**
 * After so many frames all that comes with an answer is there. Where the server sends each packet by itself, the browser often draws a
 * frame between two packets, but hardly ever two frames.
 */
export const BURST_FRAMES = 2;
/** Prompts after which the player is sent back to the login. */
const MAX_PROMPTS = 5;

/** Type and sub-op of the packet that only says why a request was refused. */
const REFUSAL = `${MSG_TYPE.ML}/2`;

/** Answers payments that have no reply of their own: the player has less of something. See `MsgDeqMgr`. */
export const TAKEN = 'taken';

/**
 * What the server was asked: a request, or without one only the ping behind all that went out before.
 *
 * sent      `isOpen`, until its own answer comes, or a refusal, or none for two seconds behind the echo (`isLost`)
 * over      once its ping was echoed, too: it leaves the list, and calls `done`
 * shown     a frame later (`shownAt`): only now another tap may send the same `once`
 *
 * While the connection is broken it stays as it is; then it goes out again (`isKept`), or awaits the echo of a new ping.
 */
class Asked {
    /** The number of its ping; when it was sent and echoed, on the clock `awake`. */
    ping = 0;
    pingedAt = 0;
    echoedAt = Infinity;
    /** Its answer may still come. */
    isOpen = false;
    /** Its answer has stayed away. */
    isLost = false;
    /** It goes out again after a reconnection, unless its ping was echoed. */
    isKept = false;
    /** Called when it is over: answered, refused or lost. */
    readonly done: ((isLost: boolean) => void)[] = [];
    /** The tap that sent it, when that was, and when its result has shown. */
    readonly tap = player.touch.tap;
    readonly sentAt = getTimer();
    shownAt = 0;

    constructor(
        readonly message?: Message,
        /** Type and sub-op of its answer, or the type alone. Empty if none is promised. */
        readonly answer = message ? MsgDeqMgr.Ins.answerOf(message) : '',
    ) {}
}

/** The server sends the role record only once for each login, so until it has come a reconnection is of no use. */
const awaitsRole = () => loginFlow.begun && !DP_FstEnterGame.hasRole;

/**
 * Watches the game connection. Every timed request is followed by a numbered ping that the server echoes; when the oldest
 * echo is late, the player is told, and when nothing else comes either, he may reconnect. Requests that must not be lost are
 * then sent again in their order.
 */
export class ReconnetMgr {
    static get Ins(): ReconnetMgr {
        return Ins(ReconnetMgr);
    }

    /** The connection counts as good. */
    IsConnectOK = false;
    /** The watch is on; without a good connection only while a reconnection is tried. */
    bLsn = false;
    /** False after a logout: no prompt may then offer a reconnection. */
    canShowTip = true;
    ReconnectTime = 0;
    /** The prompt shows. It reconnects when it closes, unless this has been cleared before. */
    IsShowNorTips = false;

    /** The number of the next ping. A reconnection doesn't reset it, since it may bring echoes of earlier pings. */
    private s_id = 1;
    /** In the order of sending. Each stays until its ping was echoed and its answer has come. */
    private asked: Asked[] = [];
    /** The last request for each `once` of a message. */
    private readonly askedOnce = new Map<string, Asked>();
    private logTimer = 0;
    /** Milliseconds in which the page ran: while it stood still, echoes may have come that it hasn't read yet. */
    private awake = 0;
    /** When the last packet came, on the same clock. */
    private heardAt = 0;
    private netErrTimerID = 0;
    private answerTimer = 0;
    private reconnections = 0;

    Init(): boolean {
        Message.cbMsgSendSuc = ReconnetMgr.SendCBFunc;
        Message.isTwice = once => this.isTwice(once);
        return RhythmMgr.Ins.Register(this as IUpdate);
    }

    static SendCBFunc(message: Message, ping: boolean, tick: boolean, resend: boolean): void {
        if (tick) MsgCountSend.Tick();
        if (ping) ReconnetMgr.Ins.SendPing(message, resend);
    }

    /**
     * Whether this repeats the request of an earlier tap before the player has seen what that one brought. A single tap may order several
     * things, and an answer may lead to the next request. A busy page may hear of a tap late, and a window that shows the answer may still
     * be loading.
     */
    private isTwice(once: string): boolean {
        const { tap, tapBegan } = player.touch,
            last = this.askedOnce.get(once);
        if (!tap || !last || tap === last.tap) return false;
        const isAsked = this.asked.includes(last),
            isShown = !isAsked && tapBegan >= last.shownAt,
            age = getTimer() - last.sentAt,
            why = 'the last request still awaits its answer';
        if (isShown && !UIMgr.Ins.awaitsSkin(last.sentAt, last.shownAt + SHOW_MS)) return false;
        TapMeaning.Ins.refusal = why;
        // The notice that the server is slow ends only with an echo, so one must still be due.
        const isSlow = !!this.oldestPing && (last.echoedAt === Infinity || this.awake - last.echoedAt >= LATE_MS);
        if (isAsked && isSlow && age >= VAIN_TAP_MS) WndNetWait.Ins.tell(SLOW.server, true);
        else if (isShown && age >= VAIN_TAP_MS) WndNetWait.Ins.tellFilesAreLate();
        else if (age >= TREMBLE_MS) TapMeaning.Ins.refuse(why);
        return true;
    }

    /** Whether the player hasn't seen yet what an earlier tap has paid for or claimed. Then he has been told. */
    isUnderWay(tap: number): boolean {
        return [...this.askedOnce].some(([once, last]) => last.tap === tap && this.isTwice(once));
    }

    SendPing(message: Message, keep: boolean): void {
        if (!this.bLsn) return;
        const it = this.find(message),
            isSent = NetMgr.IsConnectToServer();
        // A request that found no socket gets no answer, and must not take that of a later one.
        it.isOpen = this.IsConnectOK && isSent;
        // Requests during a reconnection aren't timed, but those that find no socket must not be lost either.
        it.isKept = keep && (this.IsConnectOK || !isSent);
        it.isLost = !isSent && !it.isKept;
        this.ping(it);
        if (it.isKept) message.id = it.ping;
        if (message.once) this.askedOnce.set(message.once, it);
    }

    private find(message?: Message): Asked {
        const known = message && this.asked.find(it => it.message === message);
        if (known) return known;
        const it = new Asked(message);
        this.asked.push(it);
        return it;
    }

    private ping(it: Asked): void {
        it.ping = this.s_id++;
        it.pingedAt = this.awake;
        it.echoedAt = Infinity;
        if (this.IsConnectOK) MsgDBThread.CreatePing(it.ping).send(false);
    }

    /**
     * Calls back when the server has answered or refused the request, or without one all that was sent so far, if need be after a
     * reconnection. What comes with the answer is known by then. A logout drops the callback.
     */
    whenAnswered(done: (isLost: boolean) => void, message?: Message): void {
        if (!this.bLsn) return done(false);
        const it = this.find(message);
        if (!it.ping) this.ping(it);
        it.done.push(isLost => frameLoop.callLater(() => done(isLost), BURST_FRAMES));
    }

    /**
     * The same for code that then sends its next request by itself. It pauses after a lost request, but not after a reconnection, which
     * brings what was missed.
     */
    whenNextMayGo(next: (isLost: boolean) => void, message: Message): void {
        const { reconnections } = this;
        this.whenAnswered(isLost => {
            if (isLost && reconnections === this.reconnections) setLocTimeOut(() => next(true), null, PAUSE_MS);
            else next(isLost);
        }, message);
    }

    /**
     * Nothing says that an echo comes behind the answers to what was sent before its ping, so each request awaits its own.
     * @param pingedAt when a ping went out whose echo has come, and all that came before it is handled
     */
    private endAnswered(pingedAt = 0): void {
        let isAllAnswered = true;
        for (const it of [...this.asked]) {
            if (it.isOpen && pingedAt - it.echoedAt >= LATE_MS) {
                it.isOpen = false;
                it.isLost = true;
            }
            if (it.isOpen && it.answer) isAllAnswered = false;
            if (it.isOpen || it.echoedAt === Infinity || !(it.message || isAllAnswered)) continue;
            this.asked.splice(this.asked.indexOf(it), 1);
            if (it.message?.once) {
                it.shownAt = Infinity;
                frameLoop.callOnceDrawn(() => (it.shownAt = getTimer()));
            }
            for (const done of it.done) guard(() => done(it.isLost));
        }
    }

    /**
     * A reply was handled. It answers the first of the requests that wait for its kind; a refusal doesn't say which it means.
     * @param hasTaken it has told that the player has less of something
     */
    hearAnswer(type: number, op: number, hasTaken = false): void {
        const kinds = [hasTaken ? TAKEN : `${type}`, `${type}/${op}`];
        this.endAnswered();
        const it = this.asked.find(
            ({ isOpen, message, answer }) => isOpen && (kinds[1] === REFUSAL ? message!.once : kinds.includes(answer)),
        );
        if (it) this.end(it);
    }

    /** Whether a refusal that has just come may mean this request: it doesn't say which, but the first is answered first. */
    mayBeRefused(message: Message | null): boolean {
        const first = this.asked.find(it => it.isOpen && (it.message!.once || it.message === message));
        return !first || first.message === message;
    }

    /** Ends a request that other replies than the one it names may answer, too. */
    onAnswered(message: Message): void {
        const it = this.asked.find(it => it.message === message);
        if (it) this.end(it);
    }

    private end(it: Asked): void {
        it.isOpen = false;
        this.endAnswered();
    }

    /** Whether a payment or claim waits for this kind of answer: one that found no socket, until the connection is back. */
    awaitsResult(kind: string): boolean {
        return this.asked.some(it => (it.isOpen || it.isLost) && it.message!.once && it.answer === kind);
    }

    /** A packet has come, whatever it says. */
    hear(): void {
        this.heardAt = this.awake;
    }

    RecPing(id: number): void {
        let pingedAt = 0;
        for (const it of this.asked) {
            if (it.ping > id || it.echoedAt < Infinity) continue;
            it.echoedAt = this.awake;
            it.isKept = false;
            ({ pingedAt } = it);
        }
        // A result that came before the echo is handled some frames later.
        frameLoop.callLater(() => this.endAnswered(pingedAt), BURST_FRAMES);
        this.endAnswered();
        if (this.oldestPing) return;
        this.ReconnectTime = 0;
        WndNetWait.Ins.tell(SLOW.server, false);
        if (!this.IsShowNorTips) return;
        this.IsShowNorTips = false;
        UIMgr.Ins.CloseWindow(WND.connectionLost);
    }

    /** The first request whose ping the server hasn't echoed. */
    private get oldestPing(): Asked | undefined {
        return this.asked.find(it => it.echoedAt === Infinity);
    }

    OnUpdate(dt: number): void {
        this.awake += dt;
        if (!this.IsConnectOK || !this.bLsn) return;
        this.logTimer += dt;
        if (this.logTimer < CHECK_DT) return;
        this.logTimer = 0;
        this.endAnswered();
        const { oldestPing } = this;
        if (!oldestPing) {
            // The line may have broken right after the echo: only the echo of another ping tells that there is no answer.
            if (this.asked.some(it => it.isOpen && this.awake - it.echoedAt >= LATE_MS)) this.ping(this.find());
            return;
        }
        const age = this.awake - oldestPing.pingedAt;
        // On a slow line an echo comes late, behind everything else that was asked for.
        if (Math.min(age, this.awake - this.heardAt) >= LOST_AGE) this.OpenReconnectCheck();
        else if (age >= WAITING_AGE) WndNetWait.Ins.tell(SLOW.server, true);
    }

    SetConnectOK(on: boolean): void {
        this.IsConnectOK = this.bLsn = on;
    }

    OnLoginSuc(): void {
        this.ResetData();
        this.SetConnectOK(true);
    }

    /** The server took the session back: what was kept goes out again, before the event is fired. */
    OnReconnectSuc(): void {
        console.log('onConnect On msg ReconnectSuc');
        this.reconnections++;
        const { asked } = this,
            isAwaited = asked.some(it => it.done.length || it.message?.once);
        this.ResetData();
        // The watch starts first, so that these requests survive another loss of the connection.
        this.SetConnectOK(true);
        // Answers to the others may still come, behind the next echo.
        this.asked = asked.filter(it => it.isKept || isAwaited);
        for (const it of [...this.asked]) {
            if (it.isKept) it.message!.resend();
            else this.ping(it);
        }
        Observer.dispatchEvent(EVT_RECONNECTED);
    }

    OnReconnectErr(): void {
        ReOpenLoginWnd();
    }

    /** The socket closed or failed. While the connection counts as good, the pings tell; before the role record none are sent. */
    OnConnectError(): void {
        if ((this.IsConnectOK && !awaitsRole()) || this.netErrTimerID) return;
        this.netErrTimerID = setTimeout(this.OpenReconnectCheck, this, ERROR_DELAY);
    }

    OpenReconnectCheck(): void {
        this.netErrTimerID = 0;
        if (!this.canShowTip) return;
        if (!this.bLsn || awaitsRole()) {
            ui.refuse(TEXT.serverUnreachable);
            ReOpenLoginWnd(true, true);
            return;
        }
        if (this.IsShowNorTips) return;
        if (this.ReconnectTime > MAX_PROMPTS && (!this.IsConnectOK || NetMgr.IsConnectToServer())) {
            WndNetWait.Ins.tell(SLOW.server, false);
            WndConfirm.Ins.openForFilter(ui.text(TEXT.connectionCut), OK_ONLY, this, this.OnReconnectErr);
            return;
        }
        this.ReconnectTime++;
        this.IsShowNorTips = true;
        UIMgr.Ins.openUnasked(() => UIMgr.Ins.OpenWindow(WND.connectionLost));
    }

    /** The game can't go on until the server sends something. */
    awaitServer(): void {
        clearTimeout(this.answerTimer);
        // On a slow line the first files may take minutes, and the role record waits for them.
        const isSilent = () => !this.IsConnectOK || (awaitsRole() && !MsgDeqMgr.Ins.isHolding(MSG_TYPE.H5));
        this.answerTimer = setTimeout(() => isSilent() && this.OpenReconnectCheck(), this, ANSWER_MS);
    }

    /** The player wants to reconnect. */
    OnPreReconnect(): void {
        this.awaitServer();
        this.IsConnectOK = false;
        this.bLsn = true;
        this.IsShowNorTips = false;
        NetMgr.ReconnectToServer(true);
    }

    /** The new socket is open: it asks for the old session. */
    Reconnect(): void {
        if (!MsgReconnect.strSession) return;
        this.logTimer = 0;
        MsgCountSend.Reset();
        MsgReconnect.CreateReconnectReq().send(false);
    }

    /** The account was logged in elsewhere. */
    ShowLoginAgain(): void {
        this.ClearCache();
        this.canShowTip = false;
        WndConfirm.Ins.openFor(ui.text(TEXT.loggedInElsewhere), OK_ONLY, this, this.OnLoginAgainCheck);
    }

    OnLoginAgainCheck(): void {
        if (SDKProxy.Ins.OnLoginAgain()) return;
        SDKProxy.Ins.TakeAction(PLATFORM_ACTION.loggedOut);
        ReOpenLoginWnd();
    }

    ClearCache(): void {
        this.ResetData();
        this.askedOnce.clear();
        MsgDeqMgr.Ins.Reset();
    }

    ResetData(): void {
        this.SetConnectOK(false);
        this.canShowTip = true;
        this.ReconnectTime = 0;
        this.IsShowNorTips = false;
        this.asked = [];
        this.logTimer = 0;
        clearTimeout(this.netErrTimerID);
        clearTimeout(this.answerTimer);
        this.netErrTimerID = this.answerTimer = 0;
        WndNetWait.Ins.tell(SLOW.server, false);
        UIMgr.Ins.CloseWindow(WND.connectionLost);
    }
}
