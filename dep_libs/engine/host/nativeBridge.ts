/** What a native shell or app puts into the page: one function for each call, and `getOption`. */
type Shell = Record<string, ((text: string) => unknown) | undefined>;

const page = globalThis as { VQNativeShell?: Shell; VQNativeCallback?: (name: string, text?: unknown) => void };
const callbacks = new Map<string, (text: string) => void>();

/** The way to the native program around the page. Only texts cross it; without such a program nothing happens. */
export const nativeBridge = {
    call(name: string, text = ''): void {
        page.VQNativeShell?.[name]?.(text);
    },

    /** The native side calls it as `VQNativeCallback(name, text)`. A name has one callback. */
    addCallback(name: string, callback: (text: string) => void): void {
        callbacks.set(name, callback);
        page.VQNativeCallback ??= (called, text) => callbacks.get(called)?.(String(text ?? ''));
    },

    /** A launch option; empty when there is none. */
    option(key: string): string {
        return String(page.VQNativeShell?.getOption?.(key) ?? '');
    },
};
