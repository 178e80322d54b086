export type ReportServer = {
  baseUrl(): string;
  version: string;
  getToken(): string | null;
  fetch?: typeof fetch;
};

/**
 * Sends a report past the REST client: no retry and no waiting, since a report must never hold up the game.
 * `keepAlive` lets it outlive the page. Resolves to whether the server took it.
 */
export const postReport = async (server: ReportServer, path: string, body: object, keepAlive: boolean) => {
  const token = server.getToken();
  try {
    const answer = await (server.fetch ?? fetch)(server.baseUrl() + path, {
      method: 'POST',
      keepalive: keepAlive,
      headers: {
        'Content-Type': 'application/json',
        'X-Client-Version': server.version,
        ...(token && { Authorization: `Bearer ${token}` }),
      },
      body: JSON.stringify(body),
    });
    return answer.ok;
  } catch {
    return false;
  }
};
