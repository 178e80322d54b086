import { isPublicRoute } from '../../src/rules/wire.ts';
import type { Call } from './calls.ts';
import type { Family } from './family.ts';
import { refuse } from './refusals.ts';

export type Route = { line: string; method: string; parts: string[]; open: boolean; call: Call };

const decoded = (part: string) => {
  try {
    return decodeURIComponent(part);
  } catch {
    return refuse('badRequest');
  }
};

const isParameter = (part: string) => part.startsWith(':');

const routesOf = (families: Family[]) => {
  const owners = new Map<string, string>();
  return families.flatMap(({ name, calls = {} }) =>
    Object.entries(calls).map(([line, entry]): Route => {
      const shape = line.replace(/:\w+/g, ':');
      if (owners.has(shape)) throw new Error(`"${owners.get(shape)}" and "${name}" both answer ${line}.`);
      owners.set(shape, name);
      const [method, path] = line.split(' ');
      // The table has checked each call against its own line; from here on they are all alike.
      const call = (typeof entry === 'function' ? { work: entry, kept: true } : entry) as Call;
      return { line, method, parts: path.split('/').slice(1), open: isPublicRoute(line), call };
    }),
  );
};

/** Finds the call of a request. Where a fixed path and one with a parameter both fit, the fixed one is meant. */
export const createRoutes = (families: Family[]) => {
  const parameters = ({ parts }: Route) => parts.filter(isParameter).length;
  const routes = routesOf(families).sort((a, b) => parameters(a) - parameters(b));

  return (method: string, path: string) => {
    const parts = path.split('/').slice(1);
    const route = routes.find(
      one =>
        one.method === method &&
        one.parts.length === parts.length &&
        one.parts.every((part, index) => (isParameter(part) ? parts[index] !== '' : part === parts[index])),
    );
    if (!route) return null;
    const params: Record<string, string> = Object.fromEntries(
      route.parts.flatMap((part, index) =>
        isParameter(part) ? [[part.slice(1), decoded(parts[index])]] : [],
      ),
    );
    return { route, params };
  };
};
