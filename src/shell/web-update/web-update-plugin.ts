import type { WebBundleFile } from './web-bundle.ts';

export type WebUpdateInfo = {
  /** The bundle that is running. Missing if the page came with the app. */
  active?: { build: string; version: number } | null;
  installing?: boolean;
  /** Builds that couldn't be installed or started. */
  failed?: string[];
  /** The bundle that is installed and will be used next. */
  pending?: { build: string } | null;
  nativeVersion: number;
  /** The build that failed, so that the phone went back to the one before. */
  rolledBack?: string | null;
};

/** The functions that the phone's app offers for bundles. They don't exist in a browser. */
export type WebUpdateCalls = {
  info(): Promise<WebUpdateInfo>;
  /** Downloads every file from `baseUrl` and its path, and checks its hash. */
  install(bundle: {
    build: string;
    version: number;
    builtAt: number;
    baseUrl: string;
    files: WebBundleFile[];
  }): Promise<{ downloaded: number; bytes: number }>;
  /** Replaces this page by the installed bundle. */
  applyNow(): Promise<{ switched: boolean }>;
  /** Reports that this bundle has started. Otherwise the phone goes back to the one before. */
  ready(): Promise<unknown>;
};
