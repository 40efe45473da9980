import { ATTR, ownAttr } from '#game';

/** What the device keeps for the game, by the name that it is stored under. */
export const LOC_TYPE = {
    /** Server time in seconds at which the player agreed to the privacy terms. */
    CHECK_PRIVACY_TIME: 'vq_privacy_time',
    LAST_SHARE_ID: 'vq_last_share',
    /** Time in ms at which the game was left for a share. */
    LAST_SHARE_TIMESTAMP: 'vq_last_share_time',
    DAILY_ACT_RECORD: 'vq_daily_act',
} as const;

/** Kinds that were set for this login only. */
const loginKinds = new Set<string>();

/** What a blocked or full storage refused; it lasts as long as the page. */
const unstored = new Map<string, string>();

/** The stored text; empty when there is none. */
export function GetStoreData(kind: string): string {
    if (unstored.has(kind)) return unstored.get(kind)!;
    try {
        return localStorage.getItem(kind) ?? '';
    } catch {
        return '';
    }
}

export function SetStoreData(kind: string, text: string | number): void {
    try {
        localStorage.setItem(kind, String(text));
        unstored.delete(kind);
    } catch {
        unstored.set(kind, String(text));
    }
}

/** An object that the device keeps for this player. */
export function GetStoreData2<T extends object>(kind: string): T | undefined {
    try {
        return JSON.parse(GetStoreData(ownKind(kind))) ?? undefined;
    } catch {
        return undefined;
    }
}

export function SetStoreData2(kind: string, value: object): void {
    SetStoreData(ownKind(kind), JSON.stringify(value));
}

/** As the stored data, but forgotten at relogin. */
export function SetLocData(kind: string, text: string | number): void {
    loginKinds.add(kind);
    SetStoreData(kind, text);
}

export const GetLocData = GetStoreData;

export function ClearLocData(): void {
    for (const kind of loginKinds) {
        unstored.delete(kind);
        try {
            localStorage.removeItem(kind);
        } catch {
            // Nothing was stored either.
        }
    }
    loginKinds.clear();
}

function ownKind(kind: string): string {
    return `${kind}_${ownAttr(ATTR.id)}`;
}
