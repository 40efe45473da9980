import { DisplayObjectContainer, getClass, player } from '#engine';
import { Message, UIMgr, WND_INFO, type UIBase } from '#core';
import type { ListedWnd } from '#game';
import type { WndClasses } from '#types';
import { TEXT } from '#texts';
import { refuse } from './events';

type Game = typeof import('#game') & typeof import('#late');
type Wnd<K> = K extends keyof WndClasses ? WndClasses[K] : never;
/** Arguments of a member, none for one that is only read. For an id or name that nobody has built, any arguments will do. */
type Args<T, M> = [T] extends [never] ? unknown[] : M extends keyof T ? (T[M] extends (...args: infer A) => any ? A : []) : never;
type Answer<T, M> = [T] extends [never]
    ? any
    : M extends keyof T
      ? T[M] extends (...args: any[]) => infer R
          ? R | undefined
          : T[M] | undefined
      : never;
type Member<T> = [T] extends [never] ? string : keyof T & string;
type OpenArgs<T> = [T] extends [never]
    ? unknown[]
    : 'openFor' extends keyof T
      ? Args<T, 'openFor'>
      : 'OpenFor' extends keyof T
        ? Args<T, 'OpenFor'>
        : [parent?: DisplayObjectContainer | null];
type Instance<N> = N extends keyof Game ? (Game[N] extends abstract new (...args: any[]) => infer I ? I : never) : never;

const controller = (id: number): UIBase<any> | undefined => WND_INFO[id]?.cls.Ins;

function call(object: any, member: string, args: unknown[]): any {
    const it = object?.[member];
    return typeof it === 'function' ? it.apply(object, args) : it;
}

export function isBuilt(id: number): boolean {
    return !!WND_INFO[id];
}

/** Answers a tap that leads to something which is not built. What the game opens by itself is left out without a word. */
export function tellNotOpen(): void {
    if (player.touch.tap) refuse(TEXT.notOpenYet);
}

/** Opens a window with what it shows: the arguments go to its own `openFor`, or `OpenFor`. One without either opens in the container given. */
export function openFor<K extends number>(id: ListedWnd<K>, ...args: OpenArgs<Wnd<K>>): void {
    const wnd = controller(id) as { openFor?: unknown; OpenFor?: unknown } | undefined,
        own = (['openFor', 'OpenFor'] as const).find(it => wnd?.[it]),
        parent = (args as unknown[])[0];
    if (own) Message.query(() => call(wnd, own, args));
    else UIMgr.Ins.OpenWindow(id, parent instanceof DisplayObjectContainer ? parent : null);
}

/** Opens a window with a list, by its `openForArr`. */
export function openForArr<K extends number>(id: ListedWnd<K>, ...args: Args<Wnd<K>, 'openForArr'>): void {
    call(controller(id), 'openForArr', args);
}

export function openForEx<K extends number>(id: ListedWnd<K>, ...args: Args<Wnd<K>, 'openForEx'>): void {
    call(controller(id), 'openForEx', args);
}

/**
 * Calls a method of a window's controller, or reads a member; nothing for a window that isn't there. For main code that asks
 * late code, and for computed ids: everything else imports the class.
 */
export function callWndFn<K extends number, M extends Member<Wnd<K>>>(
    id: ListedWnd<K>,
    member: M,
    ...args: Args<Wnd<K>, M>
): Answer<Wnd<K>, M> {
    return call(controller(id), member, args);
}

/** The same for the single instance of a class. */
export function callInsFn<N extends string, M extends Member<Instance<N>>>(
    className: N,
    member: M,
    ...args: Args<Instance<N>, M>
): Answer<Instance<N>, M> {
    const type = getClass(`vq.game.${className}`) as { Ins?: object } | undefined;
    return call(type?.Ins, member, args);
}

/** Whether no other windows than these are open. */
export function checkAllowWins(ids: number[]): boolean {
    const mgr = UIMgr.Ins;
    return [...mgr.QuerySkinBuffer().keys()].every(id => !mgr.IsWndOpn(id) || ids.includes(id));
}
