/** What iOS 15.4, Chrome 94 or Firefox 93 lack, of all that the game might reach for. Of the language itself the compiler knows it. */
const NEWER = {
    window:
        'structuredClone reportError requestIdleCallback scheduler cookieStore navigation OffscreenCanvas ImageDecoder URLPattern ' +
        'CompressionStream DecompressionStream TransformStream TextDecoderStream TextEncoderStream',
    'AbortSignal': 'any timeout',
    'AbortSignal.prototype': 'reason throwIfAborted',
    'Array.prototype': 'findLast findLastIndex toReversed toSorted toSpliced with',
    'Blob.prototype': 'bytes',
    'CanvasRenderingContext2D.prototype':
        'createConicGradient direction filter getContextAttributes letterSpacing reset roundRect wordSpacing',
    'Clipboard.prototype': 'read readText write',
    'Crypto.prototype': 'randomUUID',
    'Document.prototype': 'exitFullscreen fullscreenElement fullscreenEnabled startViewTransition',
    'Element.prototype': 'checkVisibility requestFullscreen setHTMLUnsafe',
    'HTMLElement.prototype': 'inert popover showPopover hidePopover togglePopover',
    'HTMLInputElement.prototype': 'showPicker',
    'HTMLVideoElement.prototype': 'requestVideoFrameCallback cancelVideoFrameCallback',
    'Navigator.prototype': 'connection deviceMemory getBattery gpu locks userAgentData vibrate wakeLock',
    'Path2D.prototype': 'roundRect',
    'PointerEvent.prototype': 'getCoalescedEvents getPredictedEvents',
    'Response': 'json',
    'Response.prototype': 'bytes',
    'Screen.prototype': 'orientation',
    'TextMetrics.prototype': 'alphabeticBaseline fontBoundingBoxAscent fontBoundingBoxDescent hangingBaseline ideographicBaseline',
    'URL': 'canParse parse',
    'URLSearchParams.prototype': 'size',
};

/** For the page, before its own scripts: every play happens in a browser as old as any that may play. */
export const BECOME_OLDER = `for (const [path, names] of Object.entries(${JSON.stringify(NEWER)}))
    for (const name of names.split(' ')) delete path.split('.').reduce((it, key) => it?.[key], window)?.[name];`;
