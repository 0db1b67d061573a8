import { getBuildSetting } from '@/config/buildSettings';
import { model, osVersion } from '@/platform/device';
import { fetchWithTimeout } from '@/platform/fetchWithTimeout';
import { os } from '@/platform/os';

const setting = (name: string) => getBuildSetting(name) ?? '';

/** The form that collects feedback on the app, and the names of its fields. */
export const FEEDBACK_GOOGLE_FORM_INFO = {
  url: setting('GOOGLE_FORMS_URL'),
  feedback: setting('GOOGLE_FORMS_FEEDBACK'),
  os: setting('GOOGLE_FORMS_OS'),
  osVersion: setting('GOOGLE_FORMS_OS_VERSION'),
  deviceModel: setting('GOOGLE_FORMS_DEVICE_MODEL'),
};

/** Sends a customer's feedback on the app. Rejects on failure. */
export async function sendFeedbackToGoogleForms(note: string): Promise<void> {
  const { url, ...fields } = FEEDBACK_GOOGLE_FORM_INFO;
  const form = new FormData();
  form.append(fields.feedback, note);
  form.append(fields.os, os);
  form.append(fields.osVersion, `${os} ${osVersion}`);
  form.append(fields.deviceModel, model);
  const answer = await fetchWithTimeout(url, { method: 'POST', body: form });
  if (!answer.ok) throw new Error(`The feedback form request failed with status ${answer.status}.`);
}
