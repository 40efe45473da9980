import type { EventDispatcher } from './EventDispatcher';

export class Event {
    static readonly ADDED_TO_STAGE = 'addedToStage';
    static readonly REMOVED_FROM_STAGE = 'removedFromStage';
    static readonly ENTER_FRAME = 'enterFrame';
    static readonly RENDER = 'render';
    static readonly RESIZE = 'resize';
    static readonly CHANGE = 'change';
    static readonly COMPLETE = 'complete';
    static readonly IO_ERROR = 'ioError';
    static readonly PROGRESS = 'progress';
    static readonly FOCUS_IN = 'focusIn';
    static readonly FOCUS_OUT = 'focusOut';
    /** A linked run of a text was tapped; `data` is the word after "event:". */
    static readonly LINK = 'link';
    /** The mouse wheel; `data` is by how many points to scroll, [h, v]. A listener that scrolls prevents the default. */
    static readonly WHEEL = 'wheel';
    static readonly ACTIVATE = 'activate';
    static readonly DEACTIVATE = 'deactivate';

    target: EventDispatcher | null = null;
    currentTarget: EventDispatcher | null = null;
    /** 1 on the way down, 2 at the target, 3 on the way up. */
    phase = 2;
    _stopped = false;
    _stoppedNow = false;
    _prevented = false;

    constructor(
        readonly type: string,
        readonly bubbles = false,
        public data: any = undefined,
    ) {}

    /** No further object gets the event; the current one's other listeners still do. */
    stopPropagation(): void {
        this._stopped = true;
    }

    /** Nobody else gets the event. */
    stopImmediatePropagation(): void {
        this._stopped = this._stoppedNow = true;
    }

    preventDefault(): void {
        this._prevented = true;
    }
}
