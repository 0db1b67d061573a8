import { getBrand } from '@/config/brand';
import { getBuildSetting } from '@/config/buildSettings';
import { isEnglish } from '@/localisation/locale';
import { addEntity, addEntityField, addPreChatField, configureChat, openChat } from '@/platform/liveAgent/chat';
import { LogService } from '@/runtime/LogService';

export interface PreChatValues {
  firstName: string;
  lastName: string;
  email: string;
}

const KEYS = { firstName: 'first_name', lastName: 'last_name', email: 'email' } as const;
const LABELS = { firstName: 'First Name', lastName: 'Last Name', email: 'Email' } as const;
const PEOPLE = ['firstName', 'lastName', 'email'] as const;
const setting = (name: string) => getBuildSetting(`SERVICE_CLOUD_CHAT_${name}`) ?? '';

/** Opens a chat with an agent. The agent's system looks up the customer by name and e-mail address. Never rejects. */
export async function startSalesforceChat(values: PreChatValues): Promise<void> {
  const details = [
    [LABELS.firstName, values.firstName, 'First_Name__c', KEYS.firstName],
    [LABELS.lastName, values.lastName, 'Last_Name__c', KEYS.lastName],
    [LABELS.email, values.email, 'Customer_Email__c', KEYS.email],
    ['Brand', getBrand(), 'Brand__c', 'brand'],
    ['Origin', 'Mobile Chat', 'Origin__c', 'origin'],
    ['Language', isEnglish() ? 'English' : 'French', 'Language__c', 'language'],
  ] as const;
  for (const [label, value, transcriptField, key] of details) {
    addPreChatField({
      label,
      value,
      isShownToAgent: true,
      transcriptFields: [transcriptField],
      key: `pre_chat_${key}_key`,
    });
  }
  for (const name of PEOPLE) {
    addEntityField({
      objectField: LABELS[name],
      doCreate: false,
      doFind: true,
      isExactMatch: false,
      preChatKey: `pre_chat_${KEYS[name]}_key`,
      key: `entity_field_${KEYS[name]}_key`,
    });
  }
  addEntity({
    objectType: 'Contact',
    linkToTranscriptField: 'ContactId',
    showOnCreate: true,
    entityFieldKeys: PEOPLE.map((name) => `entity_field_${KEYS[name]}_key`),
  });
  configureChat({
    organisationId: setting('ORG_ID'),
    buttonId: setting('BUTTON_ID'),
    deploymentId: setting('DEPLOYMENT_ID'),
    liveAgentPod: setting('LIVE_AGENT_POD'),
    visitorName: values.firstName,
  });
  await openChat(
    (failure) => LogService.error('Service Cloud Chat', 'The chat could not be started', failure),
    () => LogService.info('Service Cloud Chat', 'Chat session started successfully', ''),
  );
}
