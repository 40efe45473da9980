const told = new Set<string>();

/** Reports an error to the page without stopping the caller: one broken handler must not end the frame. */
export function reportFault(error: unknown): void {
    const host = globalThis as { reportError?: (e: unknown) => void };
    if (host.reportError) host.reportError(error);
    else console.error(error);
}

/** Writes an error line once per text, however often the same name is missed. */
export function reportOnce(text: string): void {
    if (told.has(text)) return;
    told.add(text);
    console.error(text);
}

/** Calls a function and reports what it throws. */
export function guard(run: () => void): void {
    try {
        run();
    } catch (e) {
        reportFault(e);
    }
}
