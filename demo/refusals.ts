import type { ContentfulStatusCode } from 'hono/utils/http-status';

import type { ExceptionCode } from '../src/rules/exceptions.ts';

export class Refusal extends Error {
  readonly status: ContentfulStatusCode;
  readonly details?: Record<string, unknown>;

  constructor(
    status: ContentfulStatusCode,
    exception?: ExceptionCode,
    message = '',
    details: Record<string, unknown> = {},
  ) {
    super(message);
    this.status = status;
    if (exception !== undefined) this.details = { exception, ...details };
  }
}

export function requireFound<Item>(item: Item | undefined, name: string): Item {
  if (item === undefined) throw new Refusal(404, undefined, `${name} was not found.`);
  return item;
}
