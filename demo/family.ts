import { type Context, Hono } from 'hono';

import type { DemoNetwork } from './network.ts';
import { Refusal } from './refusals.ts';
import type { World } from './world/world.ts';

export type Env = { Bindings: { network: DemoNetwork; world: World } };
export type Call = Context<Env>;

export function createFamily(): Hono<Env> {
  return new Hono<Env>();
}

export type Fields = Record<string, unknown>;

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

export function readJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

export function textOf(fields: Fields, name: string): string {
  const value = fields[name];
  if (typeof value !== 'string') throw new Refusal(400, undefined, `${name} must be a text.`);
  return value;
}

export function pick<Name extends string>(
  fields: Fields,
  names: readonly Name[],
): Partial<Record<Name, unknown>> {
  const sent = names.filter((name) => fields[name] !== undefined);
  return Object.fromEntries(sent.map((name) => [name, fields[name]])) as Partial<Record<Name, unknown>>;
}

export function queryOf(c: Call, name: string): string {
  const value = c.req.query(name);
  if (value === undefined || value === '') throw new Refusal(400, undefined, `${name} is missing.`);
  return value;
}
