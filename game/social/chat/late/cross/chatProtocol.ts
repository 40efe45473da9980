import { asOneLine, binayUtf8ToString, unicodeToUtf8, withoutDirections } from '#core';
import { _MAX_NAMESIZE, MAX_CHAT_LENGTH } from '#game';

/**
 * What client and chat service send each other, each in a binary frame of its own. A connection begins with "hello" from
 * both sides; then the client asks, by numbers from 1, and the service answers each question, and pushes what is new.
 */
export interface ChatFrame {
    /** The login's token; from the service 1. */
    hello?: string | 1;
    /** Comes back as it is, so that a dead connection is noticed. */
    beat?: 1;
    ask?: number;
    route?: string;
    answer?: number;
    push?: string;
    body?: any;
}

export const packFrame = (frame: ChatFrame): Uint8Array<ArrayBuffer> => unicodeToUtf8(JSON.stringify(frame));

/** Empty for anything that is no frame. */
export function unpackFrame(bytes: Uint8Array): ChatFrame {
    try {
        const frame: unknown = JSON.parse(binayUtf8ToString(bytes));
        return typeof frame === 'object' && frame ? frame : {};
    } catch {
        return {};
    }
}

export const CHAT_ROUTE = {
    queryEntry: 'gate.gateHandler.queryEntry',
    entry: 'connector.entryHandler.entry',
    startRecv: 'chat.chatHandler.startRecv',
    stopRecv: 'chat.chatHandler.stopRecv',
    send: 'chat.chatHandler.send',
    update: 'chat.chatHandler.update',
} as const;

/** Code of an answer that grants what was asked. */
export const CHAT_OK = 200;

/** One line as the service pushes it; numbers may come as texts. */
export interface CF_Msg_Info {
    id: number | string;
    /** A text, or its bytes up to the first 0. */
    name: string | number[];
    content: string;
    vip: number | string;
    lookface: number | string;
    gs: number | string;
    userid: number | string;
}

const numberOf = (value: unknown) => (typeof value === 'object' ? 0 : Number(value) || 0);

/** Reads a line that anybody may have made up: no longer than one that can be sent. Undefined for what is none. */
export function readLine(pushed?: Partial<CF_Msg_Info> | null) {
    const { name, content, id, vip, lookface, gs, userid } = pushed ?? {};
    if (typeof content !== 'string') return undefined;
    const named = Array.isArray(name)
        ? binayUtf8ToString(new Uint8Array(name.slice(0, _MAX_NAMESIZE)))
        : typeof name === 'string'
          ? name
          : '';
    return {
        id: numberOf(id),
        name: asOneLine(withoutDirections(named.slice(0, _MAX_NAMESIZE))).trim(),
        content: withoutDirections(content.slice(0, MAX_CHAT_LENGTH)),
        vip: numberOf(vip),
        look: numberOf(lookface),
        server: numberOf(gs),
        player: numberOf(userid),
    };
}
