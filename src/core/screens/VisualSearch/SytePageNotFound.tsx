import type { StackScreenProps } from '@react-navigation/stack';

import { Button } from '@/core/components/buttons/Button';
import { EmptyBody } from '@/core/components/layout/EmptyBody';
import { useRemoveBottomMenu } from '@/core/components/layout/useRemoveBottomMenu';
import { mergedTranslator } from '@/localisation';
import type { RouteParams } from '@/routing/routeParams';

/** Visual search can't be had. */
export function SytePageNotFound({ navigation }: StackScreenProps<RouteParams, 'SytePageNotFound'>) {
  useRemoveBottomMenu()(navigation);
  return (
    <EmptyBody>
      <EmptyBody.Header>{mergedTranslator.t('PDP.syte.notFound.title')}</EmptyBody.Header>
      <EmptyBody.Description>
        {`${mergedTranslator.t('PDP.syte.notFound.subtitle')}\n\n${mergedTranslator.t('PDP.syte.notFound.description')}`}
      </EmptyBody.Description>
      <Button
        variant="main"
        numberOfLines={2}
        caption={mergedTranslator.t('PDP.syte.notFound.button').toUpperCase()}
        onPress={() => {
          if (navigation.isFocused()) navigation.goBack();
        }}
      />
    </EmptyBody>
  );
}
