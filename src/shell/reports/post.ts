export type ReportServer = {
  baseUrl(): string;
  version: string;
  getToken(): string | null;
  fetch?: typeof fetch;
};

/**
 * Sends a report without the REST client: it is tried only once, and nothing waits for it. With `keepAlive` it is
 * sent even if the page closes. Resolves to whether the server has accepted it.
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
