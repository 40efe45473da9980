import type { Event } from '#engine';
import { EventBus } from '#core';

/** The data of each event, by its number; the game fills this in. */
export interface ObserverEvents {}

/** What an event carries: nothing unless it is listed, anything for a number that is only known at run time. */
type DataOf<K> = number extends K ? any : K extends keyof ObserverEvents ? ObserverEvents[K] : undefined;

/** What a listener of an event receives. To the bus `false` is no data: it arrives as null. */
export interface ObserverEvent<K> extends Event {
    data: false extends DataOf<K> ? Exclude<DataOf<K>, false> | null : DataOf<K>;
}

interface TypedBus extends Omit<EventBus, 'addEventListener' | 'removeEventListener' | 'dispatchEvent'> {
    addEventListener<K extends number>(
        id: K,
        listener: (e: ObserverEvent<K>) => void,
        context?: unknown,
        useCapture?: boolean,
        priority?: number,
    ): void;
    removeEventListener(id: number, listener: (e: any) => void, context?: unknown, useCapture?: boolean): void;
    dispatchEvent<K extends number>(id: K, ...data: undefined extends DataOf<K> ? [data?: DataOf<K>] : [data: DataOf<K>]): void;
}

/** The game's event bus, by event number. */
export const Observer: TypedBus = new EventBus();
