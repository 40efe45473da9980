import { Event, HttpRequest, isPage } from '#engine';
import { GetTime, Ins, RandGet, RhythmMgr, ilog, mtime, type IUpdate } from '#core';
import { AsyncReq, Config, type DataRequest } from '#game';

const RETRY_DT = 500;
const MAX_RETRIES = 5;

/** Requests to the game's web services: the data service, the word filter, cross-server lists. */
export class AsyncDataProxy implements IUpdate {
    static get Ins(): AsyncDataProxy {
        return Ins(AsyncDataProxy);
    }

    /** Failed requests, the oldest first. */
    private readonly waiting: DataRequest[] = [];

    constructor() {
        RhythmMgr.Ins.Register(this);
    }

    /** A request that cannot even be sent calls back with nothing and is reported. */
    SafeReq<T, C>(request: DataRequest<T, C>): boolean {
        request.bSafe = true;
        try {
            return this.Req(request);
        } catch (e) {
            const text = `crash (${e}) SafeReq ${toJson(request)}`;
            ilog.Print(text);
            ilog.SendError(text);
            AsyncReq.onRespond(request, null);
            return false;
        }
    }

    /** For the word filter: without one, the text comes back as it is. */
    SafeReqWF(request: DataRequest): boolean {
        if (request.url) return this.SafeReq(request);
        AsyncReq.onRespond(request, decodeURIComponent(String(request.srcInfo?.src ?? '')));
        return true;
    }

    Req(request: DataRequest): boolean {
        const base = request.url || Config.DATA_URL;
        if (!base) {
            AsyncReq.onRespond(request, null);
            return true;
        }
        const fields = Object.entries(request.srcInfo ?? {});
        const form = [
            ['sdk_type', Config.CUR_SDK_TYPE],
            ['v', Config.DATA_VER],
            ...(request.srcInfo?.p ? [] : [['p', Config.AS_PRODUCT]]),
            ...fields,
            ['vq_ts', mtime()],
        ]
            .map(pair => pair.join('='))
            .join('&');
        const address = request.act ? `${base}/${request.act}` : base;
        const http = new HttpRequest();
        http.addEventListener(Event.COMPLETE, () => {
            if (isPage(http.response)) this.onError(request);
            else AsyncReq.onRespond(request, this.read(request, http.response));
        });
        http.addEventListener(Event.IO_ERROR, () => this.onError(request));
        http.open(request.bGet ? `${address}?${form}` : address, request.bGet ? 'GET' : 'POST');
        http.setRequestHeader('Content-Type', 'application/x-www-form-urlencoded');
        http.send(request.bGet ? undefined : form);
        return true;
    }

    /** One request a frame gets another try, on another address where there is one. */
    OnUpdate(): void {
        const [request] = this.waiting;
        if (!request || GetTime() - request.logTime! < RETRY_DT) return;
        this.waiting.shift();
        if (request.isNeeded?.() === false) return AsyncReq.onRespond(request, null);
        const others = request.EChgToIP?.length ? request.EChgToIP : Config.DATA_URL_IP_SET;
        if (!request.notChgToIP && others.length) request.url = others[RandGet(others.length)];
        if (request.bSafe) this.SafeReq(request);
        else this.Req(request);
    }

    private onError(request: DataRequest): void {
        request.resendC = request.logTime === undefined ? 0 : request.resendC! + 1;
        request.logTime = GetTime();
        if (request.resendC > MAX_RETRIES) AsyncReq.onRespond(request, null);
        else this.waiting.push(request);
    }

    /** An object for a JSON object, the text for any other text. */
    private read(request: DataRequest, text: string): unknown {
        if (!text) return null;
        if (request.isTyped || !text.startsWith('{') || !text.endsWith('}')) return text;
        try {
            return JSON.parse(text);
        } catch (e) {
            const { message, stack } = e as Error;
            ilog.SendError(`async data Req crash (${request.act} with ${toJson(request.srcInfo)}) ${message} stack: ${stack}`);
            return null;
        }
    }
}

const SECRETS = ['token', 'pw'];

/** For reports, without secrets; a value that refers to itself has none. */
function toJson(value: unknown): string {
    try {
        return JSON.stringify(value, (key, it) => (SECRETS.includes(key) ? undefined : it)) ?? '';
    } catch {
        return '';
    }
}
