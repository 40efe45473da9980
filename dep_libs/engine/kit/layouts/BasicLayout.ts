import { LayoutBase } from './LayoutBase';

/** Each child goes where its own constraints say. */
export class BasicLayout extends LayoutBase {}
