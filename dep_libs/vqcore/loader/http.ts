import { Event, HttpRequest, ResourceError, type EventDispatcher, type Listener } from '#engine';

const STAMP_DT = 300000;

/** Asks for a text. With a stamp in its address a copy on the way is used for five minutes at most. */
export function RequestHttp(url: string, onComplete: Listener, onError: Listener, context?: unknown, addStamp = true): void {
    const request = new HttpRequest();
    request.addEventListener(Event.COMPLETE, onComplete, context);
    request.addEventListener(Event.IO_ERROR, onError, context);
    if (addStamp) url += `${url.includes('?') ? '&' : '?'}timestamp=${Math.trunc(Date.now() / STAMP_DT)}`;
    request.open(url);
    request.send();
}

/** What a request or loader brings; fails as the resource manager's loads do. */
export function promisify(request: EventDispatcher & { data?: any; response?: any }, url: string): Promise<any> {
    return new Promise((done, fail) => {
        request.addEventListener(Event.COMPLETE, () => done(request.data || request.response));
        request.addEventListener(Event.IO_ERROR, () => fail(new ResourceError(ResourceError.LOAD_FAILED, url)));
    });
}
