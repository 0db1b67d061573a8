/*
 * Builds one nested table of texts and passes it to `rows` once, while the module loads. The
 * constants come first because the table reads them at that moment. Wording used more than once is
 * shared through them, and the questions come in whole from `loyaltyFAQ`. Two kinds of gap occur:
 * `${...}` in backticks is filled here at load, while `{{points}}` and its like stay in the string
 * as written. In the quoted `'${{off}} off ({{points}} points)'` the dollar sign is plain text, so
 * 5 and 150 would give "$5 off (150 points)". Amounts are repeated as plain text, so change them
 * together.
 */
import { rows } from '../rows';
import { loyaltyFAQ } from './loyaltyFAQ';

/**
 * Display name of the first tier, by language and brand: Insider or Initiée for Kestrine, Spark or
 * Étincelle for Tovrin. The same object is placed in the table twice, as `levels.member` and as
 * `benefits.table.tierOne`, so a rename here reaches both. The keys under `levels` do not follow
 * the displayed names: `member`, `memberPlus` and `vip` stand for tiers one, two and three. Rename
 * a tier by changing its values here and leave those keys alone. Unlike the other two names, this
 * one is not inserted into any sentence below.
 */
const tierOne = { en: 'Insider', fr: 'Initiée', enTovrin: 'Spark', frTovrin: 'Étincelle' };
/**
 * Besides `levels.memberPlus` and `benefits.table.tierTwo`, this name is inserted into the
 * sentences on double points and event invitations. Those templates read `en`, `enTovrin`, `fr`
 * and `frTovrin` by name, so all four must be present even where two are equal, as with "Muse" and
 * "Star"; removing one breaks the type check. The invitation text forms the plural by adding "s"
 * straight after the name, giving "Muses" and "Stars". A new name whose plural is formed otherwise
 * needs those sentences rewritten too.
 */
const tierTwo = { en: 'Muse', fr: 'Muse', enTovrin: 'Star', frTovrin: 'Star' };
/**
 * Used as `levels.vip` and `benefits.table.tierThree`, and inserted into more sentences than the
 * second tier. Double points and event invitations name both tiers, while the full VIP experience
 * and customer service priority name this one alone. For `en`, the double points text becomes
 * "Kestrine Halcyra Icon and Muse members can earn twice the amount of points". The invitation
 * text adds "s" to it, giving "Icons", "Legends", "Icônes" and "Légendes", so a new name must take
 * that ending in both languages. As with the second tier, the sentences read all four columns
 * directly.
 */
const tierThree = { en: 'Icon', fr: 'Icône', enTovrin: 'Legend', frTovrin: 'Légende' };

/**
 * English explanation of the tiers for `earnBefore.mainText`. It names no brand, which lets `en`
 * and `enTovrin` share it; `en` adds a space at the end and `enTovrin` uses it as it is. The
 * French is written out in the table, once with "vous" and once with "tu", so a changed rule must
 * be edited here and in both of those. The text keeps redeemable and qualifying points apart: a
 * member who earned 600 points over the year and redeems 150 still has 600 that count towards the
 * level. The `\n\n` separates moving up from the yearly check.
 */
const howTiersWork =
  'Each tier requires a certain number of points. As soon as you have enough points for the next tier, you move up!\n\nOn the anniversary of the day you joined, the points you earned over the last year decide whether you stay at your current tier or move down to the one that matches your points. You can redeem your points for rewards at any time: it won’t affect your qualifying points, which decide your level.';

/**
 * English terms for `benefits.table.perks.specialGiftText`, used unchanged for `en` and with a
 * space added for `enTovrin`. The French is a single sentence in the table that addresses nobody
 * directly and has no `frTovrin`. The $50 minimum on regular-priced items is also written in that
 * French sentence and in each language of `rewardsBirthdayScreen.infoText`, which adds that it is
 * counted before taxes and shipping fees. A new amount must be changed in all of these places, or
 * the benefits table and the birthday screen would state different conditions for the same gift.
 */
const birthdayGiftTerms = 'Available both in-store and online with a minimum purchase of $50+ on regular priced items!';

/** Texts of the rewards programme. Part of `profile.ts`. */
export const profileLoyalty = rows({
  popupMainText: {
    en: 'Join the Kestrine Halcyra to get early access to new drops, exclusive offers & more!\n\nWe saved you a spot... Become a part of the greater halcyra.',
    enTovrin:
      ' Join the Tovrin Halcyra to get early access to new drops, exclusive offers & MUCH more!\n\nGet into our inner circle… we saved you a spot.',
    fr: 'Joignez-vous au Halcyra Kestrine pour obtenir un accès privilégié aux nouveautés, des offres exclusives et plus encore!\n\nNous vous avons gardé une place... Venez agrandir le halcyra.',
    frTovrin:
      'Joins-toi au Halcyra Tovrin pour obtenir un accès privilégié aux nouveautés, des offres exclusives et BEAUCOUP plus!\n\nEntre dans notre cercle… on t’a gardé une place.',
  },
  textUnderProgramName: {
    en: 'Join Loyalty. Earn points. Get rewarded.',
    fr: 'Devenez membre fidélité. Accumulez des points.\nObtenez des récompenses.',
    frTovrin: 'Deviens membre fidélité. Accumule des points.\nObtiens des récompenses.',
  },
  qrCodeTitle: { en: 'Your ID Code', fr: 'Votre code d’identification', frTovrin: 'Ton code d’identification' },
  greeting: { en: 'Hey, {{name}}', fr: 'Bonjour, {{name}}', frTovrin: 'Salut, {{name}}' },
  // Replaces an unknown first name.
  beautiful: { en: 'beautiful', fr: 'beauté' },
  yourPoints: {
    en: 'Redeemable points earned since first joining the Halcyra',
    fr: 'Points échangeables accumulés depuis votre adhésion au Halcyra',
    frTovrin: 'Points échangeables accumulés depuis ton adhésion au Halcyra',
  },
  pointsHistory: { en: 'Points History', enTovrin: 'Points history', fr: 'Historique des points' },
  yourLevelIs: {
    en: 'Halcyra status based on your purchases over the last year',
    enUS: 'Halcyra status based on your purchases over the last year ',
    fr: 'Statut Halcyra selon vos achats de la dernière année',
    frTovrin: 'Statut Halcyra selon tes achats de la dernière année',
  },
  pointsToNextReward: {
    en: 'You’re missing {{points}} qualifying points until you’ve reached halcyra {{nextTierName}} status.',
    fr: 'Il vous manque {{points}} points admissibles pour atteindre le statut {{nextTierName}} du Halcyra',
    frTovrin: 'Il te manque {{points}} points admissibles pour atteindre le statut {{nextTierName}} du Halcyra',
  },
  birthdayGift: { en: 'Birthday Gift', fr: 'Cadeau d’anniversaire' },
  freeShipping: { en: 'Free Shipping', fr: 'Livraison gratuite' },
  redeedYourPoints: { en: 'Redeem Your Points', fr: 'Échangez vos points', frTovrin: 'Échange tes points' },
  doublePoints: { en: 'Double Points Day', fr: 'Jour de points en double' },
  // First line of a heading with two lines.
  earlyAccessCarouselTitle: {
    en: 'Early Access to',
    enTovrin: 'EARLY ACCESS TO',
    fr: 'Accès privilégié aux',
    frTovrin: 'ACCÈS PRIVILÉGIÉ AUX',
  },
  earlyAccessCategoryName: {
    en: 'New Collection',
    enTovrin: 'NEW COLLECTION!',
    fr: 'Nouvelles collections',
    frTovrin: 'NOUVELLES COLLECTIONS!',
  },
  enjoyYourRewardsTitle: {
    en: 'Enjoy Your\n Exclusive Rewards',
    fr: 'Profitez de vos\n récompenses exclusives',
    frTovrin: 'Profite de tes\n récompenses exclusives',
  },
  promoText: { en: 'Promo code', fr: 'Code promo' },
  scanCode: { en: 'Scan code', fr: 'Code à numériser' },
  joinHalcyraTitle: {
    en: 'Join our Halcyra',
    fr: 'Rejoignez notre Halcyra',
    frTovrin: 'Rejoins notre halcyra',
  },
  signIn: { en: 'Sign In', fr: 'Connectez-vous', frTovrin: 'Connecte-toi' },
  howItWorks: { en: 'How it Works', fr: 'Comment ça fonctionne' },
  earnPoints: { en: 'Earn Points', fr: 'Accumulez des points', frTovrin: 'Accumule des points' },
  dollarToPointsCalc: { en: '$1 spent = 1 point', fr: '1 $ dépensé = 1 point' },
  pointsToDollarCalc: { en: '150 pts = $5 off', fr: '150 points = 5 $ de rabais' },
  redeemPoints: { en: 'Redeem Points', fr: 'Échangez des points', frTovrin: 'Échange des points' },
  seeAll: { en: 'See all', fr: 'Voir tout' },
  scrollButtons: {
    rewards: { en: 'Rewards', fr: 'Récompenses' },
    earnPoints: { en: 'Earn Points', fr: 'Accumuler' },
    benefits: { en: 'Benefits', fr: 'Avantages' },
  },
  earnBefore: {
    buttonTitle: { en: 'Earn before', fr: 'Accumulez-les avant le', frTovrin: 'Accumule-les avant le' },
    title: {
      en: 'How to Move Up in the Kestrine Halcyra',
      enTovrin: 'How To Move Up In The Tovrin Halcyra',
      fr: 'Comment progresser\ndans le Halcyra Kestrine',
      frTovrin: 'Comment progresser\ndans le Halcyra Tovrin',
    },
    mainText: {
      en: `${howTiersWork} `,
      enTovrin: howTiersWork,
      fr: 'Chaque niveau demande un certain nombre de points. Dès que vous en avez assez pour le niveau suivant, vous y accédez!\n\nÀ la date anniversaire de votre adhésion, les points accumulés au cours de la dernière année déterminent si vous conservez votre niveau ou si vous passez à celui qui correspond à vos points. Vous pouvez échanger vos points contre des récompenses en tout temps: cela ne change rien à vos points admissibles, qui déterminent votre niveau.',
      frTovrin:
        'Chaque niveau demande un certain nombre de points. Dès que tu en as assez pour le niveau suivant, tu y accèdes!\n\nÀ la date anniversaire de ton adhésion, les points accumulés au cours de la dernière année déterminent si tu gardes ton niveau ou si tu passes à celui qui correspond à tes points. Tu peux échanger tes points contre des récompenses en tout temps: ça ne change rien à tes points admissibles, qui déterminent ton niveau.',
    },
  },
  barCodePopup: {
    title: {
      en: "Hey, here's your Kestrine Halcyra ID Code!",
      enTovrin: "Hey, Here's Your Tovrin Halcyra Id Code!",
      fr: 'Voici votre code d’identification du Halcyra Kestrine!',
      frTovrin: 'Salut, voici ton code d’identification du Halcyra Tovrin!',
    },
    mainText: {
      en: 'Present your ID Code at the cash to link your purchase to your Halcyra account & earn points on your purchase!',
      fr: 'Présentez votre code d’identification à la caisse pour lier votre achat à votre compte Halcyra et accumuler des points!',
      frTovrin:
        'Présente ton code d’identification à la caisse pour lier ton achat à ton compte Halcyra et accumuler des points!',
    },
  },
  rewardsBirthdayScreen: {
    title: { en: 'Happy Birthday!', fr: 'Joyeux anniversaire!', frTovrin: 'Bonne fête!' },
    contentText: {
      en: 'Apply this code at checkout or advise one of our Store Associates at checkout when you shop in-store.',
      fr: 'Entrez ce code au moment de payer en ligne ou présentez-le à la caisse lorsque vous magasinez en boutique.',
      frTovrin: 'Entre ce code au moment de payer en ligne ou présente-le à la caisse quand tu magasines en boutique.',
    },
    promoText: { en: 'Promo code', fr: 'Code promo' },
    scanCode: { en: 'Scan code', fr: 'Code à numériser' },
    infoText: {
      en: 'Your birthday gift can be claimed with a minimum purchase of $50 on regular-priced items, before taxes and shipping fees. It cannot be combined with any other coupon or offer, including any other loyalty offer or online-exclusive promotion. Items of outside brands are excluded.',
      fr: 'Votre cadeau d’anniversaire est offert à l’achat d’articles à prix courant totalisant au moins 50 $, avant les taxes et les frais de livraison. Il ne peut être jumelé à aucun autre coupon ni à aucune autre offre, y compris les autres offres de fidélité et les promotions exclusives en ligne. Les articles d’autres marques sont exclus.',
      frTovrin:
        'Ton cadeau d’anniversaire est offert à l’achat d’articles à prix courant totalisant au moins 50 $, avant les taxes et les frais de livraison. Il ne peut être jumelé à aucun autre coupon ni à aucune autre offre, y compris les autres offres de fidélité et les promotions exclusives en ligne. Les articles d’autres marques sont exclus.',
    },
  },
  rewardsRedeemPoints: {
    title: { en: 'Redeem Your Points', fr: 'Échangez vos points', frTovrin: 'Échange tes points' },
    subtitle: {
      en: 'Redeem your points at checkout online by choosing "Apply", or in-store by telling one of our Store Associates at checkout.',
      fr: 'Échangez vos points au moment de payer en ligne en choisissant «\u202fAppliquer\u202f», ou en boutique en le mentionnant à la caisse.',
      frTovrin:
        'Échange tes points au moment de payer en ligne en choisissant «\u202fAppliquer\u202f», ou en boutique en le mentionnant à la caisse.',
    },
    finePrint: {
      en: 'The highest reward available for your points must be used first. To redeem, your total purchase must exceed the offer amount by $1 after all discounts. Taxes and shipping fees are not included. Gift cards, gift wrapping and employee discounts are excluded. In case of a return or cancellation, neither the deducted points nor the cash-off discount will be refunded.',
      fr: 'La récompense la plus élevée à laquelle vos points donnent droit doit être utilisée en premier. Pour échanger vos points, le total de votre achat doit dépasser de 1 $ le montant de l’offre, une fois tous les rabais appliqués. Les taxes et les frais de livraison ne sont pas inclus. Les cartes cadeaux, les emballages cadeaux et les rabais employés sont exclus. En cas de retour ou d’annulation, ni les points déduits ni le rabais obtenu ne sont remboursés.',
      frTovrin:
        'La récompense la plus élevée à laquelle tes points donnent droit doit être utilisée en premier. Pour échanger tes points, le total de ton achat doit dépasser de 1 $ le montant de l’offre, une fois tous les rabais appliqués. Les taxes et les frais de livraison ne sont pas inclus. Les cartes cadeaux, les emballages cadeaux et les rabais employés sont exclus. En cas de retour ou d’annulation, ni les points déduits ni le rabais obtenu ne sont remboursés.',
    },
  },
  rewardsFreeShipping: {
    title: { en: 'Shipping Fees, On Us', fr: 'La livraison, c’est notre cadeau' },
    subtitle: {
      en: 'Get free shipping on all your orders based on your tier status',
      fr: 'Obtenez la livraison gratuite de toutes vos commandes selon votre niveau',
      frTovrin: 'Obtiens la livraison gratuite de toutes tes commandes selon ton niveau',
    },
    finePrint: {
      en: 'Free shipping is applied automatically at checkout according to your tier. It applies to standard shipping only. The threshold is based on the order subtotal after discounts and before taxes.',
      fr: 'La livraison gratuite s’applique automatiquement au moment de payer, selon votre niveau. Elle est valide pour la livraison standard seulement. Le seuil est calculé sur le sous-total de la commande, après les rabais et avant les taxes.',
      frTovrin:
        'La livraison gratuite s’applique automatiquement au moment de payer, selon ton niveau. Elle est valide pour la livraison standard seulement. Le seuil est calculé sur le sous-total de la commande, après les rabais et avant les taxes.',
    },
  },
  rewardsDoublePoints: {
    title: { en: 'Double-Points Day', fr: 'Jour de points en double' },
    subtitle: {
      en: 'Earn 2x the points on all purchases made within the {{categoryName}} category!\nAvailable from {{fromDate}} to {{toDate}}.',
      fr: 'Tous les achats effectués dans la catégorie {{categoryName}} vous rapporteront le double de points.\nValide uniquement du {{fromDate}} au {{toDate}}.',
      frTovrin:
        'Tous les achats effectués dans la catégorie {{categoryName}} te rapporteront le double de points.\nValide uniquement du {{fromDate}} au {{toDate}}.',
    },
    finePrint: {
      en: 'Automatically earn double the points once your order is shipped.',
      fr: 'Accumulez automatiquement le double de points dès que votre commande est expédiée.',
      frTovrin: 'Accumule automatiquement le double de points dès que ta commande est expédiée.',
    },
  },
  earnPointsSubtitles: {
    earnPoints: { en: 'Earn Points', fr: 'Accumulez des points', frTovrin: 'Accumule des points' },
    earnPointsContent: {
      en: 'Earn points through purchases in-store and online, but also by downloading our app & more!',
      enTovrin: 'Earn points by shopping in-store & online, downloading our app, & more!',
      fr: 'Accumulez des points en magasinant en boutique et en ligne, mais aussi en téléchargeant notre application et plus encore!',
      frTovrin: 'Accumule des points en magasinant en boutique et en ligne, en téléchargeant notre app et plus encore!',
    },
    unlockBenefits: {
      en: 'Unlock More Benefits',
      fr: 'Débloquez plus d’avantages',
      frTovrin: 'Débloque plus d’avantages',
    },
    unlockBenefitsContent: {
      en: 'The more points you earn, the higher up in the ranks you’ll be, which means even more benefits.',
      fr: 'Plus vous accumulez de points, plus vous montez de niveau et plus vous profitez d’avantages.',
      frTovrin: 'Plus tu accumules de points, plus tu montes de niveau et plus tu profites d’avantages.',
    },
    redeemPoints: { en: 'Redeem Your Points', fr: 'Échangez vos points', frTovrin: 'Échange tes points' },
    redeemPointsContent: {
      en: 'Redeem your points to save cash on your purchases in-store and online!',
      fr: 'Échangez vos points pour économiser sur vos achats en boutique et en ligne!',
      frTovrin: 'Échange tes points pour économiser sur tes achats en boutique et en ligne!',
    },
  },
  waysToEarnPoints: {
    waysToEarnTitle: { en: 'Ways to Earn', fr: 'Façons d’accumuler' },
    completed: { en: 'Completed', fr: 'Terminé' },
    points: { en: '{{points}} points', fr: '{{points}} points' },
    pointsPerDollar: { en: '1 point per $1', fr: '1 point pour chaque 1 $' },
    makeAPurchase: {
      buttonTitle: { en: 'Start Shopping', fr: 'Commencez à magasiner', frTovrin: 'Commence à magasiner' },
      title: { en: 'Make a Purchase', fr: 'Faites un achat', frTovrin: 'Fais un achat' },
      mainText: {
        en: 'Receive 1 point for every $1 you spend online, on the app, or in-store.',
        fr: 'Recevez 1 point pour chaque dollar dépensé en ligne, dans l’application ou en boutique.',
        frTovrin: 'Reçois 1 point pour chaque dollar dépensé en ligne, dans l’app ou en boutique.',
      },
      bulletPointsTitle: { en: 'Points will be granted:', fr: 'Les points sont accordés:' },
      bulletPoint1: {
        en: 'Online & on the app, at the time of shipment.',
        fr: 'En ligne et dans l’application, au moment de l’expédition.',
      },
      bulletPoint2: {
        en: 'Buy Online, Pick-Up In-Store, at the time of in-store pickup.',
        fr: 'Achat en ligne et ramassage en magasin, au moment du ramassage.',
      },
      bulletPoint3: { en: 'In-store, at the time of purchase.', fr: 'En boutique, au moment de l’achat.' },
      bulletPoint4: {
        en: 'Online orders made in-store, at the time of shipment.',
        fr: 'Commande en ligne passée en boutique, au moment de l’expédition.',
      },
      finePrint: {
        en: 'Points may take up to 48 hours to be added to your account. They are earned on the amount spent before taxes and shipping fees. Points are rounded to the nearest dollar. Purchases of e-gift cards, gift cards, gift wrap and shopping bags do not earn points. A maximum of 15,000 points can be earned per anniversary year.',
        fr: 'L’ajout des points à votre compte peut prendre jusqu’à 48 heures. Ils sont calculés sur le montant dépensé avant les taxes et les frais de livraison. Les points sont arrondis au dollar près. L’achat de cartes cadeaux, électroniques ou non, d’emballages cadeaux et de sacs ne donne pas de points. Il est possible d’accumuler un maximum de 15 000 points par année d’adhésion.',
        frTovrin:
          'L’ajout des points à ton compte peut prendre jusqu’à 48 heures. Ils sont calculés sur le montant dépensé avant les taxes et les frais de livraison. Les points sont arrondis au dollar près. L’achat de cartes cadeaux, électroniques ou non, d’emballages cadeaux et de sacs ne donne pas de points. Il est possible d’accumuler un maximum de 15 000 points par année d’adhésion.',
      },
    },
    getTheApp: {
      buttonTitle: {
        en: 'Get the App',
        fr: 'Téléchargez l’application',
        frTovrin: 'Télécharge l’app',
      },
      title: {
        en: 'Take Us With You',
        enTovrin: 'Take us with you',
        fr: 'Emportez-nous partout',
        frTovrin: 'Emmène-nous partout',
      },
      mainText: {
        en: 'Earn 10 points & get exclusive offers when you download & register with our Kestrine or Tovrin App.',
        enTovrin: 'Earn 10 points & get exclusive offers when you download & register with our Tovrin or Kestrine App.',
        fr: 'Accumulez 10 points et obtenez des offres exclusives en téléchargeant l’application Kestrine ou Tovrin et en vous y inscrivant.',
        frTovrin:
          'Accumule 10 points et obtiens des offres exclusives en téléchargeant l’app Tovrin ou Kestrine et en t’y inscrivant.',
      },
      finePrint: {
        en: 'Points are granted automatically. They may take up to 48 hours to be added to your account. Customers who downloaded the app before joining the Kestrine Halcyra are not eligible.',
        enTovrin:
          'Points are granted automatically. They may take up to 48 hours to be added to your account. Customers who downloaded the app before joining the Tovrin Halcyra are not eligible.',
        fr: 'Les points sont accordés automatiquement. Leur ajout à votre compte peut prendre jusqu’à 48 heures. Les clientes qui ont téléchargé l’application avant de se joindre au Halcyra Kestrine ne sont pas admissibles.',
        frTovrin:
          'Les points sont accordés automatiquement. Leur ajout à ton compte peut prendre jusqu’à 48 heures. Les clientes qui ont téléchargé l’app avant de se joindre au Halcyra Tovrin ne sont pas admissibles.',
      },
    },
    subscribeToEmail: {
      buttonTitle: {
        en: 'Subscribe to our Newsletter',
        fr: 'Abonnez-vous à notre infolettre',
        frTovrin: 'Abonne-toi à notre infolettre',
      },
      title: {
        en: 'Subscribe to Our Newsletter',
        enTovrin: 'Subscribe to our Newsletter',
        fr: 'Abonnez-vous à notre infolettre',
        frTovrin: 'Abonne-toi à notre infolettre',
      },
      mainText: {
        en: 'Sign up now & earn 10 points!',
        fr: 'Inscrivez-vous maintenant et accumulez 10 points!',
        frTovrin: 'Inscris-toi maintenant et accumule 10 points!',
      },
      checkbox: {
        en: 'Yes, I would like to receive marketing communications (brand and program newsletters and exclusive offers). I understand I can unsubscribe at any time.',
        fr: 'Oui, j’aimerais recevoir des communications marketing (infolettres de la marque et du programme, offres exclusives). Je comprends que je peux me désabonner en tout temps.',
      },
      cta: { en: 'Subscribe', fr: 'Abonnez-vous', frTovrin: 'Abonne-toi' },
      finePrint: {
        en: '*Points may take up to 48 hours to be registered to your Kestrine Halcyra account. Members who were subscribed before the program’s launch are not eligible.',
        enTovrin:
          '*Points may take up to 48 hours to be registered to your Tovrin Halcyra account. Members who were subscribed before the program’s launch are not eligible.',
        fr: '*L’ajout des points à votre compte du Halcyra Kestrine peut prendre jusqu’à 48 heures. Les membres déjà abonnées avant le lancement du programme ne sont pas admissibles.',
        frTovrin:
          '*L’ajout des points à ton compte du Halcyra Tovrin peut prendre jusqu’à 48 heures. Les membres déjà abonnées avant le lancement du programme ne sont pas admissibles.',
      },
    },
    shopTwoWays: {
      buttonTitle: {
        en: 'Shop Online & In-store',
        enTovrin: 'Shop online & in-store',
        fr: 'Magasinez en ligne et en boutique',
        frTovrin: 'Magasine en ligne et en boutique',
      },
      title: { en: 'More Than One Way To Shop', fr: 'Plus d’une façon de magasiner' },
      mainText: {
        en: 'Earn 20 bonus points the first time you make at least 1 online or app purchase, and 1 in-store purchase at Kestrine or Tovrin.',
        enTovrin:
          'Earn 20 bonus points the first time you make at least 1 online or app purchase, and 1 in-store purchase at Tovrin or Kestrine.',
        fr: 'Accumulez 20 points bonus la première fois que vous faites au moins 1 achat en ligne ou dans l’application et 1 achat en boutique chez Kestrine ou Tovrin.',
        frTovrin:
          'Accumule 20 points bonus la première fois que tu fais au moins 1 achat en ligne ou dans l’app et 1 achat en boutique chez Tovrin ou Kestrine.',
      },
      finePrint: {
        en: 'Points are granted automatically. They may take up to 48 hours to be added to your account. Customers who made purchases before joining the Kestrine Halcyra are not eligible.',
        enTovrin:
          'Points are granted automatically. They may take up to 48 hours to be added to your account. Customers who made purchases before joining the Tovrin Halcyra are not eligible.',
        fr: 'Les points sont accordés automatiquement. Leur ajout à votre compte peut prendre jusqu’à 48 heures. Les clientes qui ont fait des achats avant de se joindre au Halcyra Kestrine ne sont pas admissibles.',
        frTovrin:
          'Les points sont accordés automatiquement. Leur ajout à ton compte peut prendre jusqu’à 48 heures. Les clientes qui ont fait des achats avant de se joindre au Halcyra Tovrin ne sont pas admissibles.',
      },
    },
    getAppNotification: {
      buttonTitle: {
        en: 'Get App Notifications',
        fr: 'Activez les notifications',
        frTovrin: 'Active les notifications',
      },
      title: {
        en: 'Be The First To Know',
        fr: 'Soyez la première informée',
        frTovrin: 'Sois la première à tout savoir',
      },
      mainText: {
        en: 'Earn 10 bonus points when you activate push notifications on the Kestrine or Tovrin App.',
        enTovrin: 'Earn 10 bonus points when you activate push notifications on the Tovrin or Kestrine App.',
        fr: 'Accumulez 10 points bonus en activant les notifications de l’application Kestrine ou Tovrin.',
        frTovrin: 'Accumule 10 points bonus en activant les notifications de l’app Tovrin ou Kestrine.',
      },
      finePrint: {
        en: 'Points are granted automatically. They may take up to 48 hours to be added to your account. Customers who enabled notifications before joining the Kestrine Halcyra are not eligible.',
        enTovrin:
          'Points are granted automatically. They may take up to 48 hours to be added to your account. Customers who enabled notifications before joining the Tovrin Halcyra are not eligible.',
        fr: 'Les points sont accordés automatiquement. Leur ajout à votre compte peut prendre jusqu’à 48 heures. Les clientes qui ont activé les notifications avant de se joindre au Halcyra Kestrine ne sont pas admissibles.',
        frTovrin:
          'Les points sont accordés automatiquement. Leur ajout à ton compte peut prendre jusqu’à 48 heures. Les clientes qui ont activé les notifications avant de se joindre au Halcyra Tovrin ne sont pas admissibles.',
      },
    },
  },
  levels: { member: tierOne, memberPlus: tierTwo, vip: tierThree },
  benefits: {
    mainTitle: {
      en: 'Kestrine Halcyra Benefits',
      enTovrin: 'Tovrin Halcyra Benefits',
      fr: 'Avantages du Halcyra Kestrine',
      frTovrin: 'Avantages du Halcyra Tovrin',
    },
    table: {
      tierOne,
      tierTwo,
      tierThree,
      freeToJoin: { en: 'Free to join', fr: 'Gratuit' },
      points: { en: '{{points}} points', fr: '{{points}} points' },
      perks: {
        title: { en: 'The Perks', fr: 'Les privilèges' },
        specialGiftHeader: {
          en: 'A special birthday gift from us',
          fr: 'Un cadeau d’anniversaire de notre part',
        },
        specialGiftText: {
          en: birthdayGiftTerms,
          enTovrin: `${birthdayGiftTerms} `,
          fr: 'Offert en boutique et en ligne à l’achat d’au moins 50 $ d’articles à prix courant!',
        },
        earlyAccessHeader: {
          en: 'Early access to latest collections',
          fr: 'Un accès privilégié aux nouvelles collections',
        },
        earlyAccessText: {
          en: 'Kestrine Halcyra members get early access to our big drops throughout the year.',
          enTovrin: 'Tovrin Halcyra members get early access to our big drops throughout the year.',
          fr: 'Les membres du Halcyra Kestrine découvrent nos grandes nouveautés en primeur tout au long de l’année.',
          frTovrin:
            'Les membres du Halcyra Tovrin découvrent nos grosses nouveautés en primeur tout au long de l’année.',
        },
        freeShippingHeader: {
          en: 'Free shipping on your online orders',
          enTovrin: 'Free shipping on online orders',
          fr: 'La livraison gratuite de vos commandes en ligne',
          frTovrin: 'La livraison gratuite des commandes en ligne',
        },
        freeShippingText: {
          en: 'Halcyra members are eligible for free shipping on their orders depending on their tier. Just be sure to Sign In to your account to take advantage!',
          fr: 'Les membres du Halcyra ont droit à la livraison gratuite de leurs commandes selon leur niveau. Il suffit de vous connecter à votre compte pour en profiter!',
          frTovrin:
            'Les membres du Halcyra ont droit à la livraison gratuite de leurs commandes selon leur niveau. Connecte-toi à ton compte pour en profiter!',
        },
      },
      thePoints: {
        title: { en: 'The Points', fr: 'Les points' },
        earnPointsHeader: {
          en: 'Earn points by shopping & more',
          fr: 'Des points en magasinant et plus encore',
        },
        earnPointsText: {
          en: 'Earn 1 point for every $1 you spend, or by installing the apps, & more. ',
          enTovrin: 'Earn 1 point for every $1 you spend, or by installing the apps, & more.',
          fr: 'Accumulez 1 point pour chaque dollar dépensé, mais aussi en installant les applications et plus encore.',
          frTovrin: 'Accumule 1 point pour chaque dollar dépensé, mais aussi en installant les apps et plus encore.',
        },
        offWhenYouReachHeader: {
          en: '$5 OFF when you reach 150 points',
          fr: '5 $ de rabais dès 150 points',
        },
        offWhenYouReachText: {
          en: "Maximize your savings by earning points! For every 150 points, you'll get $5 off, up to a maximum of $20 off when you reach 600 points.",
          enTovrin:
            'Save big by racking up points! For every 150 points, you snag $5 off, up to a maximum of $20 off when you hit 600 points.',
          fr: 'Économisez davantage en accumulant des points! Chaque tranche de 150 points vous donne 5 $ de rabais, jusqu’à un maximum de 20 $ à 600 points.',
          frTovrin:
            'Économise gros en accumulant des points! Chaque tranche de 150 points te donne 5 $ de rabais, jusqu’à un maximum de 20 $ à 600 points.',
        },
        doublePointsDaysHeader: { en: 'Double Points Day', fr: 'Jour de points en double' },
        doublePointsDaysText: {
          en: `Kestrine Halcyra ${tierThree.en} and ${tierTwo.en} members can earn twice the amount of points at specific times during the year.`,
          enTovrin: `Tovrin Halcyra ${tierThree.enTovrin} and ${tierTwo.enTovrin} members can earn twice the amount of points at specific times during the year.`,
          fr: `Les membres ${tierThree.fr} et ${tierTwo.fr} du Halcyra Kestrine peuvent accumuler le double de points à certains moments de l’année.`,
          frTovrin: `Les membres ${tierThree.frTovrin} et ${tierTwo.frTovrin} du Halcyra Tovrin peuvent accumuler le double de points à certains moments de l’année.`,
        },
      },
      extra: {
        title: { en: 'The Extras', fr: 'Les extras' },
        surpriseOffersHeader: {
          en: 'Surprise Offers & Experiences',
          enTovrin: 'Surprise offers & experiences',
          fr: 'Des offres et des expériences surprises',
        },
        surpriseOffersText: {
          en: 'Wait & see! Save more during sales, meet members of our Halcyra community & more!',
          fr: 'Vous verrez bien! Économisez plus pendant les soldes, rencontrez des membres de notre communauté Halcyra et plus encore!',
          frTovrin:
            'Tu verras bien! Économise plus pendant les soldes, rencontre des membres de notre communauté Halcyra et plus encore!',
        },
        invitesToHeader: {
          en: 'Invites to exclusive Halcyra-only events',
          fr: 'Des invitations à des événements réservés au Halcyra',
        },
        invitesToText: {
          en: `We want to bring our community together: that’s what the Kestrine Halcyra is all about! ${tierTwo.en}s and ${tierThree.en}s get invitations to region-based events throughout the year, and ${tierThree.en}s even get a full VIP experience.`,
          enTovrin: `We want to bring our community together: that’s what the Tovrin Halcyra is all about! ${tierTwo.enTovrin}s and ${tierThree.enTovrin}s get invitations to region-based events throughout the year, and ${tierThree.enTovrin}s even get a full VIP experience. `,
          fr: `Rassembler notre communauté, c’est l’essence même du Halcyra Kestrine! Les ${tierTwo.fr}s et les ${tierThree.fr}s reçoivent des invitations à des événements dans leur région au cours de l’année, et les ${tierThree.fr}s ont même droit à une expérience VIP complète.`,
          frTovrin: `Rassembler notre communauté, c’est ça, le Halcyra Tovrin! Les ${tierTwo.frTovrin}s et les ${tierThree.frTovrin}s reçoivent des invitations à des événements dans leur région au cours de l’année, et les ${tierThree.frTovrin}s ont même droit à une expérience VIP complète.`,
        },
        customerServiceHeader: {
          en: 'Customer service priority',
          fr: 'La priorité au service à la clientèle',
        },
        customerServiceText: {
          en: `When reaching out to customer service, ${tierThree.en} members will be prioritized!`,
          enTovrin: `When reaching out to customer service, ${tierThree.enTovrin} members will be prioritized!`,
          fr: `Les membres ${tierThree.fr} ont la priorité lorsqu’elles communiquent avec le service à la clientèle!`,
          frTovrin: `Les membres ${tierThree.frTovrin} ont la priorité quand elles communiquent avec le service à la clientèle!`,
        },
      },
    },
  },
  FAQ: loyaltyFAQ,
  // Parts of the sentence in the banner on product pages: `guess` for guests, `user` for members. `enroll` is a link,
  // which comes last in English and first in French.
  banner: {
    guess: {
      enroll: { en: 'Join our Halcyra', fr: 'Devenez membre', frTovrin: 'Deviens membre' },
      program: { en: "Don't let", fr: ' et obtenez ', frTovrin: ' et obtiens ' },
      points: { en: 'points', fr: 'points' },
      product: { en: 'get away! ', fr: 'sur cet achat!' },
    },
    user: {
      earn: {
        en: 'Buy this product and earn',
        fr: 'Magasinez maintenant et accumulez',
        frTovrin: 'Magasine maintenant et obtiens',
      },
      points: { en: 'points.', fr: 'points', frTovrin: 'points.' },
    },
  },
  redeemableReward: {
    redeemPointsTemplate: {
      en: 'Redeem Your {{brand}} Halcyra Points',
      fr: 'Échangez vos points du Halcyra {{brand}}',
      frTovrin: 'Échange tes points du Halcyra {{brand}}',
    },
    applied: { en: 'Applied', fr: 'Appliqué' },
    availablePoints: {
      en: 'Available points to use:',
      enUS: 'Available points to use',
      enTovrin: 'Points to use:',
      fr: 'Points à utiliser :',
    },
    apply: { en: 'APPLY', fr: 'Appliquer' },
    rewardDescriptionTemplate: {
      en: '${{off}} off ({{points}} points)',
      fr: '{{off}} $ de rabais ({{points}} points)',
    },
  },
});
