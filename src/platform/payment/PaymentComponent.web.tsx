export { OwnPaymentComponent as PaymentComponent } from './ownSheets/OwnPaymentComponent';
