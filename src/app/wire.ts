import { getAttributesForBFF } from '@/analytics/experiments';
import { connectSession } from '@/services/sessionHooks';
import { store } from '@/store';
import { signOut } from '@/store/authentication/AuthenticationSlice';
import { setCustomerId, setUID } from '@/store/upcoming/userProfile';

// What the services need from the layers above them, handed in before the first request.
connectSession({
  signOut: () => void store.dispatch(signOut()),
  customerSignedIn: ({ customerId, userId }) => {
    store.dispatch(setCustomerId(customerId));
    store.dispatch(setUID(userId));
  },
  getUserAttributes: getAttributesForBFF,
});
