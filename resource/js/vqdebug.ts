// The in-page console, for devices without one of their own. The game runs this script when the page's query asks for it.

const MAX_LINES = 300;
const COLORS = { log: '#ddd', info: '#9cf', warn: '#fc6', error: '#f88', debug: '#999' };

const panel = document.createElement('div'),
    lines = document.createElement('div'),
    button = document.createElement('button');
panel.style.cssText = 'position:fixed;inset:auto 0 0;z-index:99999;font:12px/1.5 monospace;text-align:left';
lines.style.cssText = 'height:40vh;overflow:auto;padding:6px;background:#000c;white-space:pre-wrap;word-break:break-word;user-select:text';
button.style.cssText = 'position:absolute;right:8px;bottom:100%;padding:4px 12px;border:0;background:#000c;color:#9cf;font:inherit';
button.textContent = 'console';
button.onclick = () => {
    lines.hidden = !lines.hidden;
};
panel.append(button, lines);
document.body.append(panel);

function show(level: keyof typeof COLORS, values: unknown[]): void {
    const line = document.createElement('div'),
        atEnd = lines.scrollTop + lines.clientHeight > lines.scrollHeight - 20;
    line.style.color = COLORS[level];
    line.textContent = values.map(text).join(' ');
    lines.append(line);
    if (lines.childElementCount > MAX_LINES) lines.firstElementChild!.remove();
    if (atEnd) lines.scrollTop = lines.scrollHeight;
}

function text(value: unknown): string {
    if (value instanceof Error) return value.stack ?? String(value);
    if (typeof value !== 'object' || !value) return String(value);
    try {
        return JSON.stringify(value);
    } catch {
        return String(value);
    }
}

for (const level of Object.keys(COLORS) as (keyof typeof COLORS)[]) {
    const write = console[level].bind(console);
    console[level] = (...values: unknown[]) => {
        write(...values);
        show(level, values);
    };
}
addEventListener('error', e => show('error', [e.error ?? e.message]));
addEventListener('unhandledrejection', e => show('error', [e.reason]));

export {};
