import { VQSDKNone } from '#game';

/** The build that a store's reviewers see: they sign in with an account of our own, too. */
export class SDKZevIvav extends VQSDKNone {}
