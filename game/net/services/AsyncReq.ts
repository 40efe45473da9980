import { guard } from '#engine';

/** A request to a web service. Its callback is called exactly once, with nothing after a failure. */
export interface DataRequest<T = any, C = any> {
    /** Base address; the data service's without one. */
    url?: string;
    act?: string;
    /** Form fields; the caller encodes texts. */
    srcInfo?: Record<string, string | number>;
    /** Comes back with the reply. */
    content?: C;
    cbFunc?: (reply: T | null, content: C) => void;
    cbObj?: unknown;
    bGet?: boolean;
    /** The reply is what a player typed, and no JSON even if it looks so. */
    isTyped?: boolean;
    /** Addresses to try after a network error, and whether to stay with the first all the same. */
    EChgToIP?: readonly string[];
    notChgToIP?: boolean;
    bSafe?: boolean;
    /** Asked before each further try. */
    isNeeded?: () => boolean;
    /** Time of the last network error, and how many there were after the first. */
    logTime?: number;
    resendC?: number;
}

export class AsyncReq {
    static onRespond(request: DataRequest, reply: unknown): void {
        guard(() => request.cbFunc?.call(request.cbObj, reply, request.content));
    }
}
