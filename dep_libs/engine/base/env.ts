// pixi.js asks for a navigator while it loads; older hosts without a page have none.
const host = globalThis as { navigator?: unknown };
host.navigator ??= { userAgent: '', platform: '' };

export {};
