import { getBuildSetting } from '@/config/buildSettings';
import { model, osVersion } from '@/platform/device';
import { fetchInTime } from '@/platform/fetchInTime';
import { os } from '@/platform/os';

/** Sends what a customer thinks of the app. Rejects when it didn't arrive. */
export async function sendFeedbackToGoogleForms(note: string): Promise<void> {
  const fields = {
    GOOGLE_FORMS_FEEDBACK: note,
    GOOGLE_FORMS_OS: os,
    GOOGLE_FORMS_OS_VERSION: `${os} ${osVersion}`,
    GOOGLE_FORMS_DEVICE_MODEL: model,
  };
  const form = new FormData();
  for (const [name, value] of Object.entries(fields)) form.append(getBuildSetting(name) ?? '', value);
  const answer = await fetchInTime(getBuildSetting('GOOGLE_FORMS_URL') ?? '', { method: 'POST', body: form });
  if (!answer.ok) throw new Error(`The feedback form was answered with ${answer.status}.`);
}
