import type { WebBundleFile } from './web-bundle.ts';

export type WebUpdateInfo = {
  /** The installed bundle, when it is one. */
  active?: { build: string; version: number } | null;
  installing?: boolean;
  /** Builds that didn't install or didn't start. */
  failed?: string[];
  /** Installed and waiting for the switch. */
  pending?: { build: string } | null;
  nativeVersion: number;
  /** The build that the phone went back from. */
  rolledBack?: string | null;
};

/** What the phone app does with bundles; a browser has nothing of it. */
export type WebUpdateCalls = {
  info(): Promise<WebUpdateInfo>;
  /** Downloads every file from the address and its path, and checks its hash. */
  install(bundle: {
    build: string;
    version: number;
    builtAt: number;
    baseUrl: string;
    files: WebBundleFile[];
  }): Promise<{ downloaded: number; bytes: number }>;
  /** Loads the installed bundle in place of this page. */
  applyNow(): Promise<{ switched: boolean }>;
  /** This bundle has started: without it the phone goes back to the one before. */
  ready(): Promise<unknown>;
};
