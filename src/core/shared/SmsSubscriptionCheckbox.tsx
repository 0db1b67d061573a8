import { LinkText } from '@/core/components/text/LinkText';
import { mergedTranslator } from '@/localisation';

import { EmailLink } from './EmailLink';
import { type ConsentProps, QAVCheckbox } from './QAVCheckbox';

/** Consent to advertising by text message, with its terms behind "Read more". */
export function SmsSubscriptionCheckbox(props: ConsentProps) {
  const consent = mergedTranslator.t('SmsConsent.attentivePartOne').trimEnd();
  return (
    <QAVCheckbox
      {...props}
      textSingle={`${consent} `}
      textReadMore={
        <>
          {mergedTranslator.t('SmsConsent.attentivePartTwo')}
          <LinkText
            text={mergedTranslator.t('SmsConsent.terms.text')}
            url={mergedTranslator.t('SmsConsent.terms.url')}
          />
          {mergedTranslator.t('SmsConsent.and')}
          <LinkText
            text={mergedTranslator.t('SmsConsent.privacy.text')}
            url={mergedTranslator.t('SmsConsent.privacy.url')}
          />
          {mergedTranslator.t('SmsConsent.contact.text')}
          <EmailLink email={mergedTranslator.t('SmsConsent.contact.email')} />{' '}
        </>
      }
      accessibilityLabel={consent}
    />
  );
}
