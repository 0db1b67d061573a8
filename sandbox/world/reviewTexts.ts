import type { GarmentKind, Material } from './types';

/** A text in English and French. {a} is replaced by the garment and {size} by the customer's size. */
export type Pair = readonly [en: string, fr: string];

export const GARMENTS: Record<GarmentKind, Pair> = {
  dress: ['dress', 'robe'],
  blouse: ['blouse', 'blouse'],
  tshirt: ['tee', 'T-shirt'],
  knit: ['sweater', 'chandail'],
  pants: ['pants', 'pantalon'],
  jeans: ['jeans', 'jean'],
  skirt: ['skirt', 'jupe'],
  shorts: ['shorts', 'short'],
  blazer: ['blazer', 'veston'],
  coat: ['coat', 'manteau'],
  sweatshirt: ['sweatshirt', 'coton ouaté'],
  swimwear: ['swimsuit', 'maillot'],
  bag: ['bag', 'sac'],
  scarf: ['scarf', 'foulard'],
  giftcard: ['gift card', 'carte-cadeau'],
};

export type Tone = 'glad' | 'torn' | 'cross';

export const TITLES: Record<Tone, readonly Pair[]> = {
  glad: [
    ['Love it', 'J’adore'],
    ['My new favourite', 'Mon nouveau coup de cœur'],
    ['Even better in person', 'Encore plus beau en vrai'],
    ['So many compliments', 'Que des compliments'],
    ['Bought a second colour', 'J’ai pris une deuxième couleur'],
    ['Worth every penny', 'Vaut chaque dollar'],
    ['Great fit', 'Belle coupe'],
    ['Comfortable all day', 'Confortable toute la journée'],
    ['Exactly what I was looking for', 'Exactement ce que je cherchais'],
    ['Perfect for work', 'Parfait pour le bureau'],
    ['Goes with everything', 'Va avec tout'],
    ['Great quality', 'Très belle qualité'],
  ],
  torn: [
    ['Nice, but check the size', 'Beau, mais attention à la taille'],
    ['Good, not great', 'Bien, sans plus'],
    ['Pretty colour, odd fit', 'Belle couleur, drôle de coupe'],
    ['Fine on sale', 'Correct en solde'],
    ['Wanted to love it', 'J’aurais voulu l’adorer'],
    ['Okay for the price', 'Correct pour le prix'],
  ],
  cross: [
    ['Disappointed', 'Déçue'],
    ['Going back', 'Retourné'],
    ['Not like the picture', 'Pas comme sur la photo'],
    ['Expected better', 'Je m’attendais à mieux'],
  ],
};

export const OPENINGS: Record<Tone, readonly Pair[]> = {
  glad: [
    ['I was not sure from the pictures, but this is a keeper.', 'Les photos me laissaient perplexe, mais je le garde.'],
    ['I have worn it three times since it came last week.', 'Je l’ai porté trois fois depuis la semaine dernière.'],
    [
      'Saw it in the store, went home and regretted it, then ordered online.',
      'Vu en magasin, regretté une fois à la maison, puis commandé en ligne.',
    ],
    ['My sister has the same {a} and I finally gave in.', 'Ma sœur a la même pièce et j’ai fini par céder.'],
    ['The colour is rich and just like on my screen.', 'La couleur est profonde et fidèle à mon écran.'],
    ['Simple, well cut, no fuss.', 'Simple, bien coupé, sans chichi.'],
    [
      'I wanted something I would not have to think about, and this is it.',
      'Je voulais quelque chose de facile à porter, et c’est ça.',
    ],
    ['Ordered on Sunday, here on Wednesday.', 'Commandé dimanche, reçu mercredi.'],
    ['Third one I own from this brand and the best so far.', 'Ma troisième pièce de la marque et la plus réussie.'],
    ['It looks far more expensive than it was.', 'On dirait que ça coûte bien plus cher.'],
  ],
  torn: [
    ['The idea is lovely, the result a little less so.', 'L’idée est belle, le résultat un peu moins.'],
    ['I go back and forth on this one.', 'J’hésite encore.'],
    ['The colour is lighter than in the pictures.', 'La couleur est plus pâle que sur les photos.'],
    ['Looks good from the front, less so from the side.', 'Beau de face, un peu moins de côté.'],
    ['I will keep it, but would not buy it twice.', 'Je le garde, mais je ne le rachèterais pas.'],
  ],
  cross: [
    ['A seam came undone the first time I put it on.', 'Une couture a lâché au premier essayage.'],
    ['The colour has nothing to do with the picture.', 'La couleur n’a rien à voir avec la photo.'],
    ['It lost its shape after one wash.', 'Il a perdu sa forme après un seul lavage.'],
    ['I really tried to make it work.', 'J’ai vraiment essayé de l’aimer.'],
  ],
};

/** Comments on the fit, by rating from 1 (small) to 5 (large). */
export const FITS: Record<number, readonly Pair[]> = {
  1: [
    ['Runs really small: I needed two sizes up.', 'Taille vraiment petit : il m’a fallu deux tailles de plus.'],
    ['Much too tight in my usual size.', 'Beaucoup trop serré dans ma taille habituelle.'],
  ],
  2: [
    ['A touch snug, so go up if you are between sizes.', 'Un peu ajusté : entre deux tailles, prenez la plus grande.'],
    ['I sized up to {size} and that was right.', 'J’ai pris une taille de plus, {size}, et c’était la bonne.'],
  ],
  3: [
    ['True to size, I took my usual {size}.', 'Taille bien, j’ai pris du {size} comme d’habitude.'],
    ['The fit is spot on.', 'La coupe tombe pile.'],
    ['Fits like it was made for me.', 'On dirait que c’est fait sur mesure.'],
  ],
  4: [
    ['Roomier than I thought, but I like it that way.', 'Plus ample que prévu, mais j’aime bien.'],
    ['You could go one size down.', 'On peut prendre une taille de moins.'],
  ],
  5: [
    ['Very large, I could swim in it.', 'Très grand, je nage dedans.'],
    ['I went down two sizes and still have room.', 'Deux tailles de moins et j’ai encore de la place.'],
  ],
};

export const MATERIAL_WORDS: Record<Material, readonly [good: Pair, bad: Pair]> = {
  cotton: [
    ['The cotton is thick enough that nothing shows through.', 'Le coton est assez épais pour ne rien laisser voir.'],
    ['The cotton creases the moment you sit down.', 'Le coton se froisse dès qu’on s’assoit.'],
  ],
  linen: [
    [
      'The linen breathes on hot days and gets softer with every wash.',
      'Le lin respire quand il fait chaud et s’adoucit à chaque lavage.',
    ],
    ['It is linen, so bring an iron.', 'C’est du lin, alors prévoyez un fer.'],
  ],
  wool: [
    ['Warm without any itch.', 'Chaud, et ça ne pique pas du tout.'],
    ['The wool itches a little at the neck.', 'La laine pique un peu au cou.'],
  ],
  cashmere: [
    ['The cashmere is unbelievably soft.', 'Le cachemire est d’une douceur incroyable.'],
    ['It started to pill after two weeks.', 'Ça a commencé à boulocher après deux semaines.'],
  ],
  silk: [
    [
      'The silk falls beautifully and feels cool on the skin.',
      'La soie tombe à merveille et reste fraîche sur la peau.',
    ],
    ['Every drop of water leaves a mark.', 'Chaque goutte d’eau laisse une trace.'],
  ],
  viscose: [
    ['The fabric moves so nicely when you walk.', 'Le tissu bouge tellement bien quand on marche.'],
    ['It shrank a bit, so keep it out of the dryer.', 'Ça a un peu rétréci, évitez la sécheuse.'],
  ],
  denim: [
    [
      'The denim has just enough stretch and keeps its shape.',
      'Le denim est juste assez extensible et garde sa forme.',
    ],
    ['The denim is stiff at first and bleeds a little.', 'Le denim est raide au début et déteint un peu.'],
  ],
  leather: [
    ['The leather smells good and already looks better with wear.', 'Le cuir sent bon et s’embellit déjà.'],
    ['The leather scratches easily.', 'Le cuir s’égratigne facilement.'],
  ],
  jersey: [
    ['Soft jersey that does not cling.', 'Un jersey doux qui ne colle pas.'],
    ['The jersey is thinner than I expected.', 'Le jersey est plus mince que prévu.'],
  ],
  recycled: [
    [
      'I like that the fabric is recycled, and you would never guess.',
      'J’aime que le tissu soit recyclé, et ça ne paraît pas.',
    ],
    ['The fabric makes a bit of noise when you move.', 'Le tissu fait un peu de bruit quand on bouge.'],
  ],
};

export const USES: readonly Pair[] = [
  [
    'I wore it to the office with loafers and out for dinner with heels.',
    'Je l’ai porté au bureau avec des mocassins, puis au resto avec des talons.',
  ],
  ['Took it on a trip to Lisbon and lived in it.', 'Je l’ai apporté en voyage à Lisbonne et je ne l’ai plus quitté.'],
  ['Great for those weeks when the weather cannot decide.', 'Idéal quand la météo n’arrive pas à se décider.'],
  ['I chase a toddler all day and it holds up.', 'Je cours après un petit toute la journée et ça tient le coup.'],
  ['Looks good tucked in or loose.', 'Aussi beau rentré que laissé libre.'],
  ['My daughter has already borrowed it twice.', 'Ma fille me l’a déjà emprunté deux fois.'],
];
/** Comments on bags and scarves. */
export const CARRIED: readonly Pair[] = [
  ['It has been everywhere with me since September.', 'Il me suit partout depuis septembre.'],
  [
    'A friend asked me where I found it the very first day.',
    'Une amie m’a demandé où je l’avais trouvé dès le premier jour.',
  ],
  ['I gave one to my mother as well.', 'J’en ai offert un à ma mère aussi.'],
];

export const ENDINGS: Record<Tone, readonly Pair[]> = {
  glad: [
    ['Would buy again.', 'Je le rachèterais.'],
    ['Please make it in more colours!', 'Faites-le en plus de couleurs, s’il vous plaît!'],
    ['Thank you to the team in the store for the help.', 'Merci à l’équipe du magasin pour l’aide.'],
    [
      'Do not wait for the sale, my size was almost gone.',
      'N’attendez pas les soldes, il n’en restait presque plus dans ma taille.',
    ],
  ],
  torn: [
    ['Try it on in a store if you can.', 'Essayez-le en magasin si possible.'],
    ['Wait for a sale.', 'Attendez les soldes.'],
  ],
  cross: [
    ['At least the return was easy.', 'Au moins, le retour a été facile.'],
    ['I expected more at this price.', 'À ce prix, je m’attendais à mieux.'],
  ],
};

/** Long texts, to test how the app displays them. */
export const STORIES: readonly Pair[] = [
  [
    'A little background: I am hard to fit. I have broad shoulders, a short waist and I spend most of the day on my feet, so I order three sizes of everything and usually send all three back. This time I kept the first one I tried. I washed it cold twice, hung it to dry, and neither the length nor the colour has changed. I also stood by the window with a bright lamp behind me, because nobody tells you these things, and no, you cannot see through it.',
    'Pour vous situer : je suis difficile à habiller. J’ai les épaules larges, le buste court et je passe mes journées debout, alors je commande toujours trois tailles et je retourne souvent les trois. Cette fois, j’ai gardé la première essayée. Lavé deux fois à l’eau froide et séché à l’air libre : ni la longueur ni la couleur n’ont bougé. Je me suis même placée devant la fenêtre avec une lampe derrière moi, parce que personne ne vous le dit jamais, et non, on ne voit pas à travers.',
  ],
  [
    'I bought this for my best friend’s wedding weekend, which meant a dinner on the terrace, a rainy walk and a very long brunch, and it was the only thing in my suitcase that survived all three. It did not crease in the car, it dried within an hour, and two people I had never met asked where it was from. I have since worn it to work under a jacket and on a Sunday with old sneakers. If you are wondering whether you will get enough use out of it, you will.',
    'Je l’ai acheté pour le mariage de ma meilleure amie : un souper sur la terrasse, une marche sous la pluie et un très long brunch, et c’est le seul morceau de ma valise qui a survécu aux trois. Pas un pli après la voiture, sec en une heure, et deux inconnues m’ont demandé d’où il venait. Depuis, je l’ai porté au travail sous un veston et un dimanche avec de vieux souliers de course. Si vous vous demandez s’il servira assez souvent, la réponse est oui.',
  ],
];

export const NAMES = (
  'Sarah T.|marie_eve|Jo in Halifax|Priya|Camille L.|KatieK|Nadia B.|prairiegirl|Isabelle|Mei|Chantal R.|Emma|' +
  'Geneviève|lou_lou|Amara|Hannah W.|Sophie G.|runnergal|Valérie|Tanya|Noor|Élodie P.|Beth|Rosalie|Dana M.|' +
  'westcoastmama|Florence|Ines|Megan|Audrey C.'
).split('|');
export const HEIGHTS = `4'11"|5'0"|5'1"|5'2"|5'3"|5'4"|5'5"|5'6"|5'7"|5'8"|5'9"|5'10"`.split('|');
export const WEIGHTS = '100-109 lb|110-119 lb|120-129 lb|130-139 lb|140-149 lb|150-159 lb|160-179 lb|180-199 lb'.split(
  '|',
);
