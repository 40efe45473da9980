import '../base/env';

// The only file that says where the drawing library comes from.
export * from 'pixi.js';
