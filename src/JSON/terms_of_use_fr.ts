/**
 * Supplies the French terms of use for the account, community, assistant and updates as one
 * exported string constant, with no logic of its own. The text is a template literal without
 * substitutions, so its line breaks and blank lines are part of the value, and they alone separate
 * the title, the numbered sections and the clauses. Apostrophes and « » need no escaping here, but
 * an unescaped backtick would end the string and a dollar sign followed by an opening brace would
 * start an expression. Figures such as the 4 to 20 characters in clause 3.2 are plain text and
 * follow no setting.
 */
export const termsOfUse = `Conditions d'utilisation

Veuillez lire ces conditions avant de vous inscrire. Elles expliquent ce qu'offrent le compte et la communauté, ce que deviennent vos données et ce qui est attendu de vous. En choisissant « Accepter », vous les acceptez. Si vous ne les acceptez pas, ne vous inscrivez pas : vous pouvez aussi régler vos appareils sans compte.

1. Ce que couvrent ces conditions

1.1 « Le logiciel » est ce programme de configuration avec le service pilote qu'il installe sur votre ordinateur. « Le fournisseur » est l'entreprise qui fournit le logiciel pour votre appareil et fait fonctionner les services de compte, de communauté, d'assistant et de mise à jour. « Vos contenus » sont tout ce que vous partagez avec le logiciel : effets lumineux, images, animations, configurations et macros, ainsi que les noms et descriptions que vous leur donnez.
1.2 Ces conditions s'appliquent au compte, à la communauté, à l'assistant et aux mises à jour. Elles ne limitent ni les droits que la loi vous donne en tant que consommateur, ni la garantie de votre appareil.
1.3 Si vous utilisez le logiciel pour une entreprise, un club ou une autre organisation, vous acceptez ces conditions en son nom et veillez à ce que les personnes qui utilisent le compte les respectent.

2. Ce qui fonctionne sans compte

2.1 Vous n'avez pas besoin de compte pour réaffecter des touches et des boutons, régler la course des touches, changer l'éclairage, enregistrer des macros, transférer des images sur l'écran d'un appareil, calibrer un clavier ou mettre à jour le firmware.
2.2 Vos réglages sont conservés dans votre appareil et sur votre ordinateur. Ils y restent jusqu'à ce que vous les changiez, les supprimiez ou réinitialisiez l'appareil.
2.3 Il vous faut un compte pour télécharger depuis la communauté, partager avec elle, et pour noter ou signaler ce que d'autres ont partagé.

3. Votre compte

3.1 Pour vous inscrire, vous donnez un nom d'utilisateur, une adresse e-mail et un mot de passe. L'adresse doit être la vôtre, car c'est là qu'est envoyé le code de vérification si vous oubliez le mot de passe.
3.2 Un nom d'utilisateur a de 4 à 20 caractères, un mot de passe de 6 à 25. Aucun des deux ne peut contenir d'espace. Choisissez un mot de passe que vous n'utilisez nulle part ailleurs.
3.3 Votre nom d'utilisateur apparaît à côté de tout ce que vous partagez. Ne choisissez pas un nom qui vous fait passer pour quelqu'un d'autre, qui insulte autrui ou qui enfreint la loi. Le fournisseur peut vous demander de changer un tel nom.
3.4 Vous êtes responsable de ce qui se fait avec votre compte. Gardez votre mot de passe pour vous. Si vous pensez que quelqu'un d'autre le connaît, changez-le tout de suite dans « Mon compte ». Vous êtes alors déconnecté et vous reconnectez avec le nouveau mot de passe.
3.5 Une fois que vous êtes connecté, le logiciel en garde la preuve dans le coffre à mots de passe protégé de votre système, pour que vous n'ayez pas à vous reconnecter à chaque fois. Déconnectez-vous si vous utilisez un ordinateur qui n'est pas le vôtre.
3.6 Un compte est destiné à une seule personne. Ne le vendez pas, ne le louez pas et ne le cédez pas.
3.7 Si vous n'avez pas l'âge de conclure un contrat là où vous vivez, ne vous inscrivez qu'avec l'accord d'un parent ou d'un tuteur. Les parents sont invités à regarder ce que partagent leurs enfants.

4. Partager avec la communauté

4.1 Quand vous partagez quelque chose, le logiciel envoie la création elle-même, son nom, sa description, ainsi que la marque et le modèle de l'appareil pour lequel elle est faite. Les autres voient tout cela avec votre nom d'utilisateur, la date et le nombre de téléchargements et d'avis.
4.2 Ne partagez que ce que vous avez fait vous-même ou que vous avez le droit de diffuser. Des images, des animations et des textes peuvent être protégés par les droits d'autrui, même s'ils se trouvent librement sur internet. Si des personnes sont reconnaissables sur une image, demandez-leur d'abord.
4.3 Vos contenus restent les vôtres. En les partageant, vous permettez au fournisseur de les conserver, de les montrer dans la communauté et de les adapter techniquement, par exemple en taille ou en format, tant qu'ils sont partagés. Vous permettez aussi aux autres utilisateurs de les télécharger, de les utiliser sur leurs appareils et de les modifier pour leur propre usage. Personne ne vous doit de paiement pour cela.
4.4 Vous pouvez supprimer à tout moment ce que vous avez partagé dans « Mes partages ». Cela disparaît alors de la communauté. Les copies que d'autres ont téléchargées avant leur restent.
4.5 Relisez les noms, les descriptions et les images avant de les partager. N'y mettez ni votre adresse, ni votre numéro de téléphone, ni d'autres informations privées, les vôtres comme celles d'autrui.
4.6 Une macro contient les touches que vous avez enfoncées pendant l'enregistrement, avec le temps entre elles. Ne partagez jamais une macro qui tape un mot de passe, une adresse ou toute autre chose privée.
4.7 La communauté n'est pas un coffre-fort pour vos créations. Gardez vos propres copies de ce qui compte pour vous.

5. Ce qui n'est pas permis

5.1 Ne partagez rien d'illégal, de sexuellement explicite, de haineux ou de cruel, rien qui incite au crime, nuise à des mineurs, ou insulte, menace ou expose autrui.
5.2 Ne partagez rien qui enfreigne des droits d'auteur, des marques, le droit à l'image ou d'autres droits.
5.3 Ne faites pas de publicité, ne trompez pas les autres utilisateurs et ne partagez pas sans cesse la même chose.
5.4 Ne partagez pas de fichiers faits pour abîmer un appareil, un ordinateur ou le service, ni pour tricher dans une compétition.
5.5 N'essayez pas d'entrer dans les comptes d'autrui, de contourner les protections, de surcharger le service ou d'en collecter automatiquement les contenus.
5.6 Ne notez et ne signalez rien pour nuire à quelqu'un, et n'utilisez pas plusieurs comptes pour changer l'ordre de ce qui est montré.

6. Signalements et réclamations

6.1 Si vous voyez quelque chose qui enfreint ces règles, choisissez « Signaler », indiquez la raison et décrivez le problème. Le fournisseur examine les signalements et décide si le contenu reste.
6.2 Si vos propres droits sont enfreints, écrivez aussi au service client du fournisseur. Dites de quel contenu il s'agit, quel droit est le vôtre et comment vous joindre, afin que l'affaire soit réglée rapidement.
6.3 Si l'un de vos contenus a été retiré et que vous pensez à une erreur, vous pouvez aussi écrire au service client. Quelqu'un l'examinera à nouveau.

7. Téléchargements depuis la communauté

7.1 Ce que vous trouvez dans la communauté vient d'autres utilisateurs. Le fournisseur ne vérifie pas chaque création avant sa parution et ne promet pas qu'elle soit correcte, utile ou adaptée à votre appareil.
7.2 Une configuration téléchargée remplace les affectations de touches et d'autres réglages quand vous la transférez à votre appareil. Sauvegardez d'abord votre propre configuration si vous voulez la garder.
7.3 Une macro appuie sur des touches et des boutons de souris à votre place. Regardez ce qu'elle fait avant d'utiliser une macro que vous n'avez pas enregistrée vous-même.
7.4 Les créations téléchargées sont pour votre propre usage. Ne les partagez pas à nouveau comme si elles étaient les vôtres, et ne les vendez pas.

8. Macros, fonctions des touches et jeux

8.1 Les macros, le tir rapide, le contrôle du recul, les paires de touches, les touches à bascule et les fonctions semblables changent la façon dont vos appuis arrivent dans un jeu ou un programme. Certains jeux, tournois et plateformes ne les permettent pas et peuvent exclure les joueurs qui les utilisent.
8.2 Renseignez-vous sur les règles qui s'appliquent à vous avant d'utiliser une telle fonction. Vous seul êtes responsable de leur respect. Le fournisseur ne répond pas des comptes suspendus, de la progression perdue ou des résultats qui ne comptent pas.
8.3 Le logiciel n'enregistre les touches et les boutons de souris que pendant l'enregistrement d'une macro, et il montre qu'il le fait. Les macros restent sur votre ordinateur, sauf si vous les partagez ou les transférez à un appareil.

9. L'assistant

9.1 Pour certains appareils, il existe un assistant qui répond aux questions et peut changer l'éclairage pour vous. Quand vous lui envoyez un message, ce message, la marque, le nom et le type de votre appareil et un numéro qui identifie la conversation vont au service de l'assistant, qui écrit la réponse.
9.2 Les réponses sont produites automatiquement. Elles peuvent être incomplètes ou fausses. Ne vous y fiez pas pour des questions médicales, juridiques, financières ou autrement importantes, et vérifiez ce que vous transmettez.
9.3 N'envoyez à l'assistant ni mots de passe, ni secrets, ni informations privées d'autrui, et ne l'utilisez pas pour créer ce que ces conditions interdisent.
9.4 Le logiciel présente aussi des outils IA d'autres entreprises. Ils s'ouvrent dans votre navigateur. Leurs propres conditions et prix s'appliquent, et le fournisseur n'a aucune influence sur eux.

10. Mises à jour

10.1 Pour trouver des mises à jour, le logiciel demande les dernières versions au service de mise à jour. Il envoie alors le numéro de modèle de l'appareil, la marque du logiciel ou le type de système d'exploitation. Les mises à jour ne sont téléchargées et installées que si vous le demandez.
10.2 Avant une mise à jour du firmware, branchez l'appareil avec son câble. Ne le débranchez pas, n'éteignez pas l'ordinateur et ne fermez pas le logiciel avant la fin. Une mise à jour interrompue peut empêcher l'appareil de fonctionner jusqu'à ce que son firmware soit rétabli en mode de secours.
10.3 Une mise à jour peut ajouter, changer ou retirer des fonctions, et des réglages de l'appareil peuvent être perdus. Sauvegardez ce que vous voulez garder avant de commencer.

11. Vos données

11.1 Pour le compte, le fournisseur traite votre nom d'utilisateur, votre adresse e-mail, votre mot de passe et les moments où vous utilisez le service. Pour la communauté, il traite ce que vous partagez, téléchargez, notez et signalez.
11.2 Les données servent à faire fonctionner le compte et la communauté, à vous envoyer des codes de vérification, à traiter les signalements, à protéger les services et à remplir des obligations légales. Elles ne sont nécessaires à rien de ce que le logiciel fait sur votre propre ordinateur.
11.3 Ce que vous sauvegardez sans le partager reste sur votre ordinateur : vos macros, effets lumineux, images, animations et configurations, et des copies des réglages de vos appareils. Vous pouvez supprimer les créations sauvegardées dans le logiciel.
11.4 Si vous affichez les infos système sur l'écran d'un appareil, le logiciel lit des valeurs comme la charge du processeur, de la mémoire et des disques, et ne les envoie qu'à cet appareil.
11.5 Le service pilote fonctionne sur votre ordinateur et ne répond qu'à cet ordinateur. Il transmet les commandes entre le logiciel et vos appareils et conserve vos créations sauvegardées.
11.6 Vous pouvez demander au fournisseur quelles données il détient sur vous, et les faire corriger ou supprimer. Si votre compte est supprimé, vous ne pouvez plus vous connecter, et ce que vous avez partagé est retiré de la communauté, sauf si la loi impose de le conserver.
11.7 La politique de confidentialité du fournisseur en dit plus sur la durée de conservation des données, le lieu où elles sont traitées et les personnes à qui vous adresser.

12. Utilisation sûre

12.1 Les effets lumineux rapides et clignotants peuvent causer une gêne ou, dans de rares cas, des crises chez les personnes sensibles à la lumière. Choisissez un effet calme ou éteignez les lumières si vous ou vos proches pouvez être concernés.
12.2 Essayez les nouvelles affectations de touches avant de compter sur elles. N'utilisez ni les appareils ni le logiciel là où un mauvais appui pourrait mettre des personnes en danger ou causer de grands dégâts.

13. Disponibilité

13.1 Le fournisseur souhaite que les services soient là chaque fois que vous en avez besoin, mais ne peut pas le promettre. L'entretien, des pannes, une surcharge ou des événements hors de son contrôle peuvent les interrompre.
13.2 Le fournisseur peut changer les services ou y mettre fin. Si la communauté s'arrête, ce qui est sauvegardé sur votre ordinateur et dans vos appareils reste utilisable.

14. Le logiciel

14.1 Vous pouvez installer le logiciel et l'utiliser pour régler vos appareils, gratuitement. Vous ne pouvez pas le vendre, le louer ni en retirer les mentions de droits. Là où la loi vous permet d'examiner ou de copier un logiciel, cela reste permis.
14.2 Le logiciel contient des parties faites par d'autres, qui ont leurs propres licences. Pour ces parties, ces licences l'emportent.

15. Responsabilité

15.1 Le fournisseur est responsable sans limite là où la loi l'exige, par exemple en cas de faute intentionnelle ou de négligence grave et d'atteinte à la vie, au corps ou à la santé.
15.2 Au-delà, et autant que la loi le permet, le fournisseur n'est pas responsable des dommages causés par des contenus partagés par d'autres utilisateurs, par des réglages que vous avez choisis vous-même, par un usage contraire à ces conditions ou au mode d'emploi, ou par la panne de services d'autres entreprises.
15.3 Si vous enfreignez ces conditions ou les droits d'autrui et que le fournisseur en subit un dommage, vous devez le réparer dans la mesure de votre faute.

16. Quand les règles sont enfreintes

16.1 Si vous enfreignez ces conditions, le fournisseur peut retirer vos contenus, restreindre votre compte pour un temps ou le fermer, selon la gravité. Si possible, la raison vous est donnée et vous pouvez répondre.
16.2 Un compte fermé ne peut pas être remplacé par un nouveau sans l'accord du fournisseur.

17. Cesser d'utiliser votre compte

17.1 Vous pouvez cesser d'utiliser le service à tout moment, sans donner de raison.
17.2 Pour faire supprimer votre compte, écrivez au service client du fournisseur depuis l'adresse e-mail du compte. Supprimez d'abord dans « Mes partages » ce que vous voulez voir disparaître tout de suite.

18. Modification de ces conditions

18.1 Le fournisseur peut modifier ces conditions si les services, la loi ou l'usage des services changent. Vous êtes informé des changements importants avant qu'ils prennent effet.
18.2 Si vous n'êtes pas d'accord avec un changement, vous pouvez quitter votre compte avant qu'il s'applique. Si vous continuez à l'utiliser ensuite, les conditions modifiées s'appliquent à vous.

19. Dispositions finales

19.1 Si une partie de ces conditions n'est pas valable, les autres restent en vigueur.
19.2 Le droit du lieu où le fournisseur a son siège s'applique. Si vous êtes consommateur, vous gardez aussi la protection que vous donne le droit de votre propre pays, et vous pouvez saisir ses tribunaux.
19.3 Si vous avez une question ou une réclamation, écrivez d'abord au service client. La plupart des affaires se règlent ainsi.
19.4 Ces conditions existent en plusieurs langues. Si elles diffèrent, la version dans la langue du siège du fournisseur s'applique, sauf si le droit de votre pays en décide autrement.`;
