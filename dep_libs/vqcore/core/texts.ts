import { RandGet } from '#core';

const LETTERS = 'ABCDEFGHJKMNPQRSTWXYZabcdefhijkmnprstwxyz2345678';
const COOKIE_LIFE = 3650 * 86400000;

export function randomString(length = 32): string {
    let text = '';
    for (let i = 0; i < length; i++) text += LETTERS[RandGet(48)];
    return text;
}

/** Replaces "{0}", "{1}" ... by the arguments; one that isn't given leaves its place empty. */
export function StrFormat(text: string, ...args: unknown[]): string {
    return text.replace(/\{(\d+)\}/g, (_all, at: string) => String(args[Number(at)] ?? ''));
}

/** The number of a colour written as "#rrggbb". */
export function color16ToUnit(text: string): number {
    return parseInt(text.slice(1), 16);
}

export function setCookie(name: string, value: string): void {
    if (typeof document === 'undefined') return;
    document.cookie = `${name}=${encodeURIComponent(value)}; path=/; expires=${new Date(Date.now() + COOKIE_LIFE).toUTCString()}`;
}

export function getCookie(name: string): string | null {
    if (typeof document === 'undefined') return null;
    const found = document.cookie.split('; ').find(c => c.startsWith(`${name}=`));
    return found ? decodeURIComponent(found.slice(name.length + 1)) : null;
}
