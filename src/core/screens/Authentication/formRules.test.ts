import { signUpErrors } from './formRules';

const email = 'jane.doe7@example.com';
const missing = 'Password is a required field';
const weak = expect.stringContaining('at least 8 characters');

it.each([
  [email, '', missing],
  [email, 'Aa1!aaaa', undefined],
  [email, 'Aa1!aaa', weak],
  [email, 'Aa1aaaaa', weak],
  [email, 'aa1!aaaa', weak],
  [email, 'AA1!AAAA', weak],
  [email, 'Aa!!aaaa', weak],
  [email, 'Aa1! aaaa', weak],
  [email, 'Aa1é\\aaaa', undefined],
  // A password must not contain the letters before the "@" of the e-mail address, here "janedoe".
  [email, 'x1!JaneDoe', weak],
  [email, 'x1!Jane.Doe', undefined],
  ['b@example.com', 'Aa1!aBaa', weak],
  ['12.3@example.com', 'Aa1!aaaa', undefined],
  ['', 'Aa1!aaaa', undefined],
])('with the e-mail address "%s", the error for the password "%s" is %s', (address, password, expected) => {
  const values = { email: address, password, termsAndConditions: true, smsSubscription: false };
  expect(signUpErrors(values).password).toEqual(expected);
});
