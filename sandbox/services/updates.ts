/*
 * Offers the update held in `settings` to an app that reports a different label, and otherwise
 * answers with null.
 */
import { Refusal, type SandboxService } from '../service';

/** Over-the-air updates. To offer one, send {"update": {…}} to POST /control/settings. */
const updates: SandboxService = async (app, { settings }) => {
  app.get<{ Querystring: { deploymentKey?: string; appVersion?: string; label?: string } }>(
    '/check',
    async ({ query }) => {
      if (!query.appVersion) throw new Refusal(400, { message: 'appVersion is missing.' });
      const { update } = settings;
      const isNew = update && update.label !== query.label;
      // The stored update is spread last, so its own `appVersion`, if it has one, replaces the
      // version that the app sent.
      return { update: isNew ? { appVersion: query.appVersion, ...update } : null };
    },
  );
};

export default updates;
