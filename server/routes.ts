import { type Api, asCall, type Call } from './calls.ts';
import { refuse } from './refusals.ts';

type Route = { method: string; parts: string[]; call: Call };
export type Found = { call: Call; params: Record<string, string> };

const decoded = (part: string) => {
  try {
    return decodeURIComponent(part);
  } catch {
    return refuse('badRequest');
  }
};

const isParameter = (part: string) => part.startsWith(':');

/** Finds the call of a request. Where a fixed path and one with a parameter both fit, the fixed one is meant. */
export const createRoutes = (families: Api[]) => {
  const routes: Route[] = families.flatMap(family =>
    Object.entries(family).map(([line, entry]) => {
      const [method, path] = line.split(' ');
      return { method, parts: path.split('/').slice(1), call: asCall(entry) };
    }),
  );
  const parameters = ({ parts }: Route) => parts.filter(isParameter).length;
  routes.sort((a, b) => parameters(a) - parameters(b));

  return (method: string, path: string): Found | null => {
    const parts = path.split('/').slice(1);
    const route = routes.find(
      one =>
        one.method === method &&
        one.parts.length === parts.length &&
        one.parts.every((part, index) => (isParameter(part) ? parts[index] !== '' : part === parts[index])),
    );
    if (!route) return null;
    const params = Object.fromEntries(
      route.parts.flatMap((part, index) =>
        isParameter(part) ? [[part.slice(1), decoded(parts[index])]] : [],
      ),
    );
    return { call: route.call, params };
  };
};
