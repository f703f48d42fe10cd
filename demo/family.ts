import { type Context, Hono } from 'hono';

import type { DemoNetwork } from './network.ts';
import { Refusal } from './refusals.ts';
import type { World } from './world/world.ts';

/** The contents of `c.env` in handlers. */
export type Env = { Bindings: { network: DemoNetwork; world: World } };
export type Call = Context<Env>;

/**
 * Makes a router for the requests below one path. `companies.ts` is a good one to copy: create a family, add
 * its handlers, and mount it in `api.ts`.
 */
export function createFamily(): Hono<Env> {
  return new Hono<Env>();
}

export type Fields = Record<string, unknown>;

/** The request's JSON object, or the object in one of its fields. */
export async function readBody(c: Call, field?: string): Promise<Fields> {
  const body = readJson(await c.req.text());
  return field === undefined
    ? fieldsOf(body, 'The body')
    : fieldsOf(fieldsOf(body, 'The body')[field], field);
}

export function fieldsOf(value: unknown, name: string): Fields {
  if (typeof value !== 'object' || value === null || Array.isArray(value)) {
    throw new Refusal(400, undefined, `${name} must be an object.`);
  }
  return value as Fields;
}

/** Parses JSON; invalid text gives nothing. */
export function readJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

/** A required text. */
export function textOf(fields: Fields, name: string): string {
  const value = fields[name];
  if (typeof value !== 'string') throw new Refusal(400, undefined, `${name} must be a text.`);
  return value;
}

/** Picks fields that a caller may change. */
export function pick<Name extends string>(
  fields: Fields,
  names: readonly Name[],
): Partial<Record<Name, unknown>> {
  const sent = names.filter((name) => fields[name] !== undefined);
  return Object.fromEntries(sent.map((name) => [name, fields[name]])) as Partial<Record<Name, unknown>>;
}

/** A required query value. */
export function queryOf(c: Call, name: string): string {
  const value = c.req.query(name);
  if (value === undefined || value === '') throw new Refusal(400, undefined, `${name} is missing.`);
  return value;
}
