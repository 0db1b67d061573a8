import type { FastifyInstance, FastifyRequest } from 'fastify';

import type { World } from './world';

/** Settings that can be changed at run time (POST /control/settings). */
export type SandboxSettings = {
  /** Life of access tokens of the shopper login and the identity provider. */
  tokenLifeSeconds: number;
  /** A paid order brings its points after that time. */
  pointsAfterSeconds: number;
  /** A review that was sent appears after that time. */
  reviewsAfterSeconds: number;
  /** Delay before every response. */
  delayMs: number;
  /** Feature flags of the gateway that differ from the usual ones. */
  flags: Record<string, string>;
  /** Values of the remote configuration. */
  remote: Record<string, string>;
  /** Services (first part of their address, such as "gateway") that answer 503. */
  down: string[];
  /** Services that close the connection without a response. */
  unreachable: string[];
  /** Services that take the connection and never answer. */
  silent: string[];
  /** From 1 up: optional fields of the answers are null or missing here and there. Each number chooses others. */
  gaps: number;
  /** The update check asks for a new version of the app. */
  forceUpdate: boolean;
  /** A new script for running apps. */
  update: { label: string; isMandatory?: boolean } | null;
};

type ServiceOptions = {
  world: World;
  settings: SandboxSettings;
  /** The first part of each service's address. */
  serviceNames: readonly string[];
  /** A line in the sandbox's log. */
  say: (line: string) => void;
};

/** Throw it to answer with this status and body. */
export class Refusal extends Error {
  constructor(
    readonly statusCode: number,
    readonly body: unknown,
  ) {
    super(`Refused with ${statusCode}`);
  }
}

/** One outside service: registers its routes; the server puts them below the service's prefix. */
export type SandboxService = (app: FastifyInstance, options: ServiceOptions) => Promise<void>;

/**
 * Address by which the request came. Answers that hold addresses start with it, so that a phone on
 * the same network can open them too.
 */
export function addressOf(request: FastifyRequest): string {
  return `${request.protocol}://${request.host}`;
}
