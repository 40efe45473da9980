import { Ins, Observer, UIMgr } from '#core';
import {
    ATTR,
    EVT_RELOGIN,
    guidePassed,
    SerTimeMgr,
    ui,
    UIFlyWndMgr,
    UserDataMgr,
    VQAttrObserver,
    VQTimerMgr,
    WndConfirm,
    WndTurnMgr,
    YES_NO,
} from '#game';
import { SURPRISE_LINES, type SurpriseGood, type SurpriseOffer } from '#late';

const LINES = Object.keys(SURPRISE_LINES).map(Number);

/** The offers that the server makes to this player for a short time, by line: see `SURPRISE_LINES`. */
export class SurpriseGiftMgr {
    static get Ins(): SurpriseGiftMgr {
        return Ins(SurpriseGiftMgr);
    }

    static atLogin(): void {
        SurpriseGiftMgr.Ins.start();
    }

    private offers: Record<number, SurpriseOffer[]> = {};
    /** Seconds in the game until a line is revealed. */
    private waits: Record<number, number> = {};
    /** The offers that were open at the last look, to notice when one begins or ends. */
    private lastOpen: Record<number, string> = {};
    /** The offers that the player has looked at. */
    private readonly seen = new Set<SurpriseOffer>();

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.clear, this);
        VQAttrObserver.addEventListener(ATTR.isFirstRechargeFlag, () => this.wait(1), this);
    }

    private clear(): void {
        this.offers = {};
        this.waits = {};
        this.lastOpen = {};
        this.seen.clear();
    }

    private start(): void {
        for (const line of LINES) this.wait(line);
        VQTimerMgr.Ins.Register(this.tick, this, 1000);
    }

    private wait(line: number, seconds = SURPRISE_LINES[line].waits): void {
        if (seconds !== undefined && !this.isRevealed(line)) this.waits[line] = seconds;
    }

    private isRevealed(line: number): boolean {
        const { revealedBy } = SURPRISE_LINES[line];
        return !revealedBy || UserDataMgr.Ins.GetData(revealedBy) === 1;
    }

    private tick(): void {
        for (const line of LINES) {
            if (line in this.waits && --this.waits[line] < 0) {
                delete this.waits[line];
                UserDataMgr.Ins.SetData(SURPRISE_LINES[line].revealedBy!, 1);
            }
            const open = this.isRevealed(line) ? this.offersOf(line).filter(it => this.isOpen(line, it)) : [];
            this.noteOpen(line, open.map(it => `${it.id}/${it.group}/${it.order}/${it.cardType}`).join());
        }
    }

    private noteOpen(line: number, open: string): void {
        if (open === (this.lastOpen[line] ?? '')) return;
        this.lastOpen[line] = open;
        this.announce(line);
        Observer.dispatchEvent(SURPRISE_LINES[line].changed);
    }

    // What the server tells

    /** @param delay seconds until the line may be revealed */
    setAll(line: number, offers: readonly SurpriseOffer[], delay: number): void {
        this.offers[line] = [];
        this.wait(line, delay);
        this.setOffers(line, offers);
    }

    /** @param isNew the offers are announced */
    setOffers(line: number, offers: readonly SurpriseOffer[], isNew = false): void {
        const { isOff, key, grace, changed } = SURPRISE_LINES[line];
        if (isOff?.()) return;
        // The first offer of a line may come during the game.
        if (isNew && !(line in this.waits)) this.wait(line, 0);
        const held = (this.offers[line] ??= []);
        for (const offer of offers) {
            const at = held.findIndex(it => !key || it[key] === offer[key]);
            offer.end -= grace;
            offer.isNew ||= isNew;
            held[at < 0 ? held.length : at] = offer;
        }
        Observer.dispatchEvent(changed);
    }

    /** An offer was claimed, or bought with items, or was refused. */
    answer(line: number, isDone: boolean): void {
        const { wnd, done, doneText, failedText, failsSoftly } = SURPRISE_LINES[line],
            text = isDone ? doneText : failedText;
        if (text && (isDone || failsSoftly)) UIFlyWndMgr.Ins.openSuccessTipWindow2(text);
        else if (text) ui.refuse(text);
        if (!isDone) return;
        if (done) Observer.dispatchEvent(done);
        UIMgr.Ins.CloseWindow(wnd);
    }

    private announce(line: number): void {
        const { news, wnd } = SURPRISE_LINES[line],
            offer = this.current(line);
        if (!news || !offer?.isNew || offer.isPaid || !this.good(line) || !this.isRevealed(line)) return;
        offer.isNew = false;
        // Before the question shows, and before its yes, the offer may end, or the player may look at it.
        const question = () => (this.isLit(line) && !this.current(line)?.isPaid ? ui.text(news, this.good(line)?.name) : '');
        WndTurnMgr.Ins.add(() => WndConfirm.Ins.openForFilter(question, YES_NO, null, () => ui.openFor(wnd)));
    }

    // What is on offer

    private offersOf(line: number): SurpriseOffer[] {
        return this.offers[line] ?? [];
    }

    private canClaim(line: number, offer: SurpriseOffer): boolean {
        return offer.isPaid && !offer.isGot && !SURPRISE_LINES[line].question;
    }

    /** The offer can be bought, or was paid for and waits to be claimed. */
    private isOpen(line: number, offer: SurpriseOffer): boolean {
        const now = SerTimeMgr.Ins.NowRelSec;
        return this.canClaim(line, offer) || (!offer.isPaid && offer.begin <= now && now < offer.end);
    }

    /** The types of the cards for which a line makes offers. */
    cardsOf(line: number): number[] {
        return this.offersOf(line).map(it => it.cardType ?? 0);
    }

    /** The first offer of a line whose time has come; one that was paid stays until it is claimed. */
    current(line: number, cardType = 0): SurpriseOffer | undefined {
        const now = SerTimeMgr.Ins.NowRelSec;
        return this.offersOf(line).find(
            it => (!cardType || it.cardType === cardType) && ((it.begin <= now && now < it.end) || this.canClaim(line, it)),
        );
    }

    good(line: number, cardType = 0): SurpriseGood | undefined {
        const offer = this.current(line, cardType);
        return offer && SURPRISE_LINES[line].good(offer);
    }

    canShow(line: number, cardType = 0): boolean {
        const offer = this.current(line, cardType);
        return !!offer && this.isOpen(line, offer) && this.isRevealed(line) && guidePassed();
    }

    canGet(line: number): boolean {
        const offer = this.current(line);
        return !!offer && this.canClaim(line, offer);
    }

    /** Seconds. */
    leftTime(line: number, cardType = 0): number {
        return Math.max(0, (this.current(line, cardType)?.end ?? 0) - SerTimeMgr.Ins.NowRelSec);
    }

    // Red dots: a gift waits to be claimed, or the player hasn't looked at the offer yet

    isLit(line: number, cardType = 0): boolean {
        const offer = this.current(line, cardType);
        return !!offer && this.canShow(line, cardType) && (this.canClaim(line, offer) || !this.seen.has(offer));
    }

    setVisited(line: number, cardType = 0): void {
        const offer = this.current(line, cardType);
        if (!offer || this.seen.has(offer)) return;
        this.seen.add(offer);
        Observer.dispatchEvent(SURPRISE_LINES[line].changed);
    }
}
