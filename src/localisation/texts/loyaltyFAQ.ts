import { contact, storePage } from '../contact';
import { rows } from '../rows';

/** Replaces the hyphens of a phone number by non-breaking hyphens. */
const unbroken = (phone: string) => phone.replaceAll('-', '\u2011');

/** Converts 1-800-555-0142 to the French notation: 1 800 555-0142. */
const inFrench = (phone: string) => unbroken(phone.replace(/-(?=.*-)/g, '\u00a0'));

/** Questions and answers about the rewards programme. Part of `profileLoyalty.ts`. */
export const loyaltyFAQ = rows({
  FAQ: { en: 'FAQ', fr: 'FAQ' },
  questions: { en: 'Got Questions?', fr: 'Vous avez des questions?', frTovrin: 'Tu as des questions?' },
  answers: { en: 'We’ve got answers!', fr: 'Nous avons des réponses!', frTovrin: 'On a des réponses!' },
  links: {
    questions: storePage('kst-FAQ.html#loyalty', 'tov-FAQ.html#loyalty'),
    terms: storePage('kst-terms-condition.html', 'tov-terms-condition.html'),
  },
  footer: {
    readAllFAQ: {
      en: 'Read all loyalty FAQs',
      fr: 'Lisez toute la FAQ du programme de fidélité',
      frTovrin: 'Lis toute la FAQ du programme de fidélité',
    },
    firstPart: {
      en: 'For any other inquiries, please check out our ',
      fr: 'Pour toute autre demande, consultez nos ',
      frTovrin: 'Pour toute autre demande, consulte nos ',
    },
    termsPart: { en: 'Terms and Conditions', fr: 'Modalités et conditions' },
    secondPart: {
      en: ` or contact our Customer Experience Department at ${unbroken(contact.phoneCanada)} (Canada) and ${unbroken(contact.phoneUnitedStates)} (USA).`,
      fr: ` ou communiquez avec notre service de l’expérience client au ${inFrench(contact.phoneCanada)} (Canada) ou au ${inFrench(contact.phoneUnitedStates)} (É.-U.).`,
      frTovrin: ` ou communique avec notre service de l’expérience client au ${inFrench(contact.phoneCanada)} (Canada) ou au ${inFrench(contact.phoneUnitedStates)} (É.-U.).`,
    },
  },
  sections: {
    first: {
      question: {
        en: 'What is the Kestrine & Tovrin Halcyra?',
        enTovrin: 'What is the Tovrin & Kestrine Halcyra?',
        fr: 'Qu’est-ce que le Halcyra Kestrine et Tovrin?',
        frTovrin: 'C’est quoi, le Halcyra Tovrin et Kestrine?',
      },
      answer: {
        en: 'It’s a community of Kestrine shoppers who enjoy exclusive benefits: a points system with points you can redeem, early access to our drops and plenty of other perks.',
        enTovrin:
          'It’s a community of Tovrin shoppers who get exclusive benefits: a points system with points you can redeem, early access to our drops and tons of other perks!',
        fr: 'C’est une communauté de clientes Kestrine qui profitent d’avantages exclusifs: des points à accumuler et à échanger, un accès privilégié à nos nouveautés et bien d’autres petits plus.',
        frTovrin:
          'C’est une communauté de clientes Tovrin qui profitent d’avantages exclusifs: des points à accumuler et à échanger, un accès privilégié à nos nouveautés et plein d’autres petits plus!',
      },
    },
    second: {
      question: {
        en: 'How do I sign up?',
        fr: 'Comment puis-je m’inscrire?',
        frTovrin: 'Comment je m’inscris?',
      },
      answer: {
        en: 'There are three easy ways to join:\n\n• In our mobile app, by creating an account with a valid email address.\n• On our website, by creating your account there.\n• In-store at checkout: the cashier will ask for your email address and for you to accept the program’s terms. You’ll then receive an email that explains how to set a password. You can already use your account in-store without one.',
        fr: 'Il y a trois façons simples de vous joindre à nous:\n\n• Dans notre application mobile, en créant un compte avec une adresse courriel valide.\n• Sur notre site Web, en y créant votre compte.\n• En boutique, à la caisse: on vous demandera votre adresse courriel et d’accepter les modalités du programme. Vous recevrez ensuite un courriel expliquant comment choisir un mot de passe. Vous pouvez déjà utiliser votre compte en boutique sans mot de passe.',
        frTovrin:
          'Il y a trois façons simples de te joindre à nous:\n\n• Dans notre app mobile, en créant un compte avec une adresse courriel valide.\n• Sur notre site Web, en y créant ton compte.\n• En boutique, à la caisse: on te demandera ton adresse courriel et d’accepter les modalités du programme. Tu recevras ensuite un courriel qui explique comment choisir un mot de passe. Tu peux déjà utiliser ton compte en boutique sans mot de passe.',
      },
    },
    third: {
      question: {
        en: 'Does it cost anything to join?',
        fr: 'L’adhésion est-elle payante?',
        frTovrin: 'Est-ce que ça coûte quelque chose?',
      },
      answer: {
        en: 'Not at all. Joining is free!',
        fr: 'Pas du tout. L’adhésion est gratuite!',
        frTovrin: 'Non, rien du tout. C’est gratuit!',
      },
    },
    fourth: {
      question: {
        en: 'What benefits do I get as a member?',
        fr: 'À quels avantages ai-je droit comme membre?',
        frTovrin: 'J’ai droit à quels avantages comme membre?',
      },
      // Followed by the link to the benefits and the end of the sentence.
      answer: {
        en: 'Being a member comes with benefits all year long:\n\n• Earn points and redeem them for discounts\n• A birthday gift\n• Members-only offers & experiences\n• Free shipping on online orders, with a threshold that depends on your tier\n• Early access to our drops throughout the year\n\nTo see what comes with each tier, check out our ',
        fr: 'Être membre, c’est profiter d’avantages toute l’année:\n\n• Des points à accumuler et à échanger contre des rabais\n• Un cadeau d’anniversaire\n• Des offres et des expériences réservées aux membres\n• La livraison gratuite des commandes en ligne, à partir d’un montant qui dépend de votre niveau\n• Un accès privilégié à nos nouveautés tout au long de l’année\n\nPour voir ce que chaque niveau vous réserve, consultez la ',
        frTovrin:
          'Être membre, c’est profiter d’avantages toute l’année:\n\n• Des points à accumuler et à échanger contre des rabais\n• Un cadeau d’anniversaire\n• Des offres et des expériences réservées aux membres\n• La livraison gratuite des commandes en ligne, à partir d’un montant qui dépend de ton niveau\n• Un accès privilégié à nos nouveautés tout au long de l’année\n\nPour voir ce que chaque niveau te réserve, consulte la ',
      },
      linkText: {
        en: 'Loyalty Program’s Landing Page',
        fr: 'page d’accueil du programme de fidélité',
      },
      ending: { en: '.', fr: '.' },
    },
    fifth: {
      question: {
        en: 'How do I earn points?',
        fr: 'Comment puis-je accumuler des points?',
        frTovrin: 'Comment j’accumule des points?',
      },
      answer: {
        en: 'You earn 1 point for every $1 you spend (exclusions apply). You can also earn points through activities such as installing the Kestrine and Tovrin apps and turning on push notifications, and through special surprise benefits such as double-points days.',
        enTovrin:
          'You earn 1 point for every $1 you spend (exclusions apply). You can also earn points through activities like installing the Tovrin and Kestrine apps and turning on push notifications, and through special surprise benefits like double-points days!',
        fr: 'Vous accumulez 1 point pour chaque dollar dépensé (des exclusions s’appliquent). Vous pouvez aussi accumuler des points en installant les applications Kestrine et Tovrin, en activant les notifications et grâce à des avantages surprises, comme les jours de points en double.',
        frTovrin:
          'Tu accumules 1 point pour chaque dollar dépensé (des exclusions s’appliquent). Tu peux aussi accumuler des points en installant les apps Tovrin et Kestrine, en activant les notifications et grâce à des avantages surprises, comme les jours de points en double!',
      },
    },
    sixth: {
      question: {
        en: 'Why can’t I see my points yet?',
        fr: 'Pourquoi mes points ne s’affichent-ils pas encore?',
        frTovrin: 'Pourquoi je ne vois pas encore mes points?',
      },
      answer: {
        en: 'They’re on their way! Because of the high volume of Black Friday and holiday offers, points are taking longer than usual to process.',
        fr: 'Ils s’en viennent! En raison du grand volume d’offres du Vendredi fou et du temps des Fêtes, le traitement des points prend plus de temps qu’à l’habitude.',
      },
    },
    seventh: {
      question: {
        en: 'How long does my tier status last?',
        fr: 'Combien de temps mon statut est-il valide?',
        frTovrin: 'Mon statut est valide combien de temps?',
      },
      answer: {
        en: 'Your tier status lasts a full year from the day you sign up.\n\nOn the anniversary of the day you joined, the points you earned over the last year decide whether you keep your tier or move down. If your account was carried over from Kestrine Parvela, your join date is the day our Halcyra launched.\n\nFor example, if you reached Icon status on July 1st, you’ll keep it the next July 1st if you’ve earned enough points. If not, you’ll move down to Muse or Insider status.\n\nRedeeming your points doesn’t affect your qualifying points.',
        enTovrin:
          'As long as you’re earning points, you keep your tier status for a full 12 months from the day you sign up.\nOn the anniversary of the day you joined, the points you earned over the last year decide whether you keep your tier or move down. If your account was carried over from Tovrin Parvela, your join date is the day our Halcyra launched.\n\nFor example, if you hit Legend status on July 1st, you’ll keep it the next July 1st if you’ve earned enough points. If not, you’ll move down to Star or Spark status.\n\nRedeeming your points doesn’t affect your qualifying points.',
        fr: 'Votre statut est valide pendant un an à compter de votre inscription.\n\nÀ la date anniversaire de votre adhésion, les points accumulés au cours de la dernière année déterminent si vous conservez votre niveau ou si vous descendez. Si votre compte provient de Parvela Kestrine, votre date d’adhésion est celle du lancement du Halcyra.\n\nPar exemple, si vous avez atteint le statut Icône le 1er juillet, vous le conserverez le 1er juillet suivant si vous avez accumulé assez de points. Sinon, vous passerez au statut Muse ou Initiée.\n\nL’échange de vos points ne change rien à vos points admissibles.',
        frTovrin:
          'Ton statut est valide pendant un an, même si tu n’accumules pas activement de points.\n\nÀ la date anniversaire de ton adhésion, les points accumulés au cours de la dernière année déterminent si tu gardes ton niveau ou si tu descends. Si ton compte provient de Parvela Tovrin, ta date d’adhésion est celle du lancement du Halcyra.\n\nPar exemple, si tu as atteint le statut Légende le 1er juillet, tu le garderas le 1er juillet suivant si tu as accumulé assez de points. Sinon, tu passeras au statut Star ou Étincelle.\n\nL’échange de tes points ne change rien à tes points admissibles.',
      },
    },
    eighth: {
      question: {
        en: 'I was a Kestrine Parvela member. Do I keep my account?',
        enTovrin: 'I was a Tovrin Parvela member. Do I keep my account?',
        fr: 'J’étais membre de Parvela Kestrine. Est-ce que je conserve mon compte?',
        frTovrin: 'J’étais membre de Parvela Tovrin. Est-ce que je garde mon compte?',
      },
      // Followed by the link to the terms and the end of the sentence.
      answer: {
        en: 'Yes, if you’ve been an active shopper over the last 24 months (at least one purchase). Your purchases of the last 12 months count toward your current tier.\n\nIf you haven’t made a purchase in the last 24 months, you’ll need to create a new account. For more details, please visit our ',
        enTovrin:
          'Yes, if you’ve been an active shopper over the last 24 months (at least one purchase)! Your purchases of the last 12 months count toward your current tier. If you still had an offer available before the launch, it’s carried over too: you can redeem it for the first 3 months after the launch, and we’ll send you reminders by email.\n\nIf you haven’t made a purchase in the last 24 months, you’ll need to create a new account. For more details, please visit our ',
        fr: 'Oui, si vous avez fait au moins un achat au cours des 24 derniers mois. Vos achats des 12 derniers mois comptent pour votre niveau actuel. Une offre encore valide avant le lancement est également transférée: vous pouvez l’utiliser pendant les 3 premiers mois suivant le lancement, et nous vous enverrons des rappels par courriel.\n\nSi vous n’avez fait aucun achat au cours des 24 derniers mois, vous devrez créer un nouveau compte. Pour en savoir plus, consultez nos ',
        frTovrin:
          'Oui, si tu as fait au moins un achat au cours des 24 derniers mois! Tes achats des 12 derniers mois comptent pour ton niveau actuel. Une offre encore valide avant le lancement est transférée aussi: tu peux l’utiliser pendant les 3 premiers mois suivant le lancement, et on t’enverra des rappels par courriel.\n\nSi tu n’as fait aucun achat au cours des 24 derniers mois, tu devras créer un nouveau compte. Pour en savoir plus, consulte nos ',
      },
      terms: { en: 'Terms and Conditions', fr: 'modalités' },
      ending: { en: ' page.', fr: '.' },
    },
    ninth: {
      question: {
        en: 'What happened to my Kestrine Parvela coupons and offers?',
        enTovrin: 'What happened to my Tovrin Parvela coupons and offers?',
        fr: 'Que sont devenus mes coupons et mes offres Parvela Kestrine?',
        frTovrin: 'Qu’est-ce qui arrive à mes coupons et à mes offres Parvela Tovrin?',
      },
      answer: {
        en: 'They’ve been carried over, and you can redeem them for 3 months after the launch. They’re sent by email only, can be used online or at the cash in-store, and we’ll email you reminders. You won’t see them in the app or in your account.',
        fr: 'Ils ont été transférés, et vous pouvez les utiliser pendant les 3 mois suivant le lancement. Ils sont envoyés par courriel seulement, avec des rappels, et s’utilisent en ligne ou à la caisse en boutique. Ils ne s’affichent ni dans l’application ni dans votre compte.',
        frTovrin:
          'Ils ont été transférés, et tu peux les utiliser pendant les 3 mois suivant le lancement. Ils sont envoyés par courriel seulement, avec des rappels, et s’utilisent en ligne ou à la caisse en boutique. Tu ne les verras ni dans l’app ni dans ton compte.',
      },
    },
    tenth: {
      question: {
        en: 'Do I earn points on past purchases?',
        fr: 'Est-ce que mes achats passés donnent des points?',
      },
      answer: {
        en: 'No, past purchases don’t earn points. To earn points from now on, sign in when you buy online and show your member ID code in-store.\n\nIf your account was migrated from Kestrine Parvela, what you spent in the year before the launch counts toward your tier.',
        enTovrin:
          'No, past purchases don’t earn points. To earn points from now on, sign in when you buy online and show your member ID code in-store!\n\nIf your account was migrated from Tovrin Parvela, what you spent in the year before the launch counts toward your tier.',
        fr: 'Non, les achats passés ne donnent pas de points. Pour en accumuler dès maintenant, connectez-vous lorsque vous achetez en ligne et présentez votre code d’identification en boutique.\nSi votre compte provient de Parvela Kestrine, vos dépenses de l’année précédant le lancement comptent pour votre niveau.',
        frTovrin:
          'Non, les achats passés ne donnent pas de points. Pour en accumuler dès maintenant, connecte-toi quand tu achètes en ligne et présente ton code d’identification en boutique!\nSi ton compte provient de Parvela Tovrin, tes dépenses de l’année précédant le lancement comptent pour ton niveau.',
      },
    },
  },
});
