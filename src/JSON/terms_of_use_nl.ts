/**
 * Holds the full Dutch terms of use as one exported string, which a reader can be shown before
 * registering. The text runs from a title and an introduction through 19 numbered sections, and
 * its layout comes entirely from the line breaks typed inside the literal. Loading the module
 * computes nothing and has no side effects. The Polish file exports its own text under the same
 * name with the same section and clause numbers, so the two can stand in for each other wherever a
 * plain string is expected.
 */
export const termsOfUse = `Gebruiksvoorwaarden

Lees deze voorwaarden voordat je je registreert. Je leest hier wat het account en de community doen, wat er met je gegevens gebeurt en wat er van je wordt verwacht. Door "Akkoord" te kiezen ga je ermee akkoord. Ben je het er niet mee eens, registreer je dan niet: je kunt je apparaten ook zonder account instellen.

1. Waar deze voorwaarden voor gelden

1.1 "De software" is dit configuratieprogramma samen met de driverservice die het op je computer installeert. "De aanbieder" is het bedrijf dat de software voor je apparaat levert en de diensten voor accounts, community, assistent en updates verzorgt. "Jouw inhoud" is alles wat je via de software deelt: lichteffecten, afbeeldingen, animaties, configuraties en macro's, en de namen en beschrijvingen die je eraan geeft.
1.2 Deze voorwaarden gelden voor het account, de community, de assistent en de updates. Ze beperken niet de rechten die je als consument volgens de wet hebt, en ook niet de garantie op je apparaat.
1.3 Gebruik je de software voor een bedrijf, een club of een andere organisatie, dan aanvaard je deze voorwaarden namens die organisatie en zorg je dat wie het account gebruikt zich eraan houdt.

2. Wat zonder account werkt

2.1 Je hebt geen account nodig om toetsen en knoppen een andere functie te geven, de aanslag van toetsen in te stellen, de verlichting te wijzigen, macro's op te nemen, afbeeldingen naar het scherm van een apparaat te schrijven, een toetsenbord te kalibreren of de firmware bij te werken.
2.2 Je instellingen worden bewaard in je apparaat en op je computer. Daar blijven ze staan tot je ze wijzigt, verwijdert of de fabrieksinstellingen herstelt.
2.3 Je hebt een account nodig om iets uit de community te downloaden, er iets te delen, en te liken of te melden wat anderen hebben gedeeld.

3. Je account

3.1 Om je te registreren geef je een gebruikersnaam, een e-mailadres en een wachtwoord op. Het e-mailadres moet van jezelf zijn, want daar gaat de verificatiecode naartoe als je je wachtwoord vergeten bent.
3.2 Een gebruikersnaam heeft 4 tot 20 tekens, een wachtwoord 6 tot 25. In geen van beide mogen spaties staan. Kies een wachtwoord dat je nergens anders gebruikt.
3.3 Je gebruikersnaam staat bij alles wat je deelt. Kies geen naam waarmee je je voor iemand anders uitgeeft, die anderen beledigt of die in strijd is met de wet. De aanbieder kan je vragen zo'n naam te wijzigen.
3.4 Je bent verantwoordelijk voor wat er via je account gebeurt. Houd je wachtwoord voor jezelf. Denk je dat iemand anders het kent, wijzig het dan meteen onder "Mijn account". Je wordt dan uitgelogd en logt weer in met het nieuwe wachtwoord.
3.5 Nadat je hebt ingelogd, bewaart de software het bewijs daarvan in de beveiligde wachtwoordopslag van je besturingssysteem, zodat je niet elke keer hoeft in te loggen. Log uit als je een computer gebruikt die niet van jou is.
3.6 Een account is bedoeld voor één persoon. Verkoop het niet, verhuur het niet en geef het niet door.
3.7 Ben je volgens de regels van jouw land nog niet oud genoeg om een overeenkomst te sluiten, registreer je dan alleen met toestemming van een ouder of voogd. Ouders vragen we te kijken naar wat hun kinderen delen.

4. Delen met de community

4.1 Als je iets deelt, uploadt de software het werk zelf, de naam, de beschrijving, en het merk en model van het apparaat waarvoor het is gemaakt. Anderen zien dit samen met je gebruikersnaam, de datum en de aantallen downloads, likes en dislikes.
4.2 Deel alleen wat je zelf hebt gemaakt of mag doorgeven. Afbeeldingen, animaties en teksten kunnen beschermd zijn door rechten van anderen, ook als ze vrij op internet te vinden zijn. Zijn er mensen herkenbaar op een afbeelding, vraag het hun dan eerst.
4.3 Jouw inhoud blijft van jou. Door die te delen sta je de aanbieder toe de inhoud op te slaan, in de community te tonen en technisch aan te passen, bijvoorbeeld in grootte of formaat, zolang die gedeeld is. Je staat ook andere gebruikers toe de inhoud te downloaden, op hun apparaten te gebruiken en voor eigen gebruik te wijzigen. Niemand is je daarvoor een vergoeding schuldig.
4.4 Wat je hebt gedeeld, kun je altijd verwijderen onder "Door mij gedeeld". Het verdwijnt dan uit de community. Kopieën die anderen eerder hebben gedownload, blijven bij hen.
4.5 Kijk namen, beschrijvingen en afbeeldingen na voordat je ze deelt. Zet er geen adres, telefoonnummer of andere privégegevens in, niet van jezelf en niet van iemand anders.
4.6 Een macro bevat de toetsen die je tijdens de opname hebt ingedrukt, met de tijd ertussen. Deel nooit een macro die een wachtwoord, een adres of iets anders typt dat privé is.
4.7 De community is geen kluis voor je creaties. Bewaar zelf kopieën van wat belangrijk voor je is.

5. Wat niet mag

5.1 Deel niets dat illegaal, seksueel expliciet, haatdragend of wreed is, dat aanzet tot misdrijven, dat minderjarigen schaadt of dat anderen beledigt, bedreigt of te kijk zet.
5.2 Deel niets dat inbreuk maakt op auteursrechten, merken, portretrechten of andere rechten.
5.3 Maak geen reclame, misleid andere gebruikers niet en deel niet steeds opnieuw hetzelfde.
5.4 Deel geen bestanden die gemaakt zijn om een apparaat, een computer of de dienst te beschadigen of om vals te spelen in een wedstrijd.
5.5 Probeer niet in accounts van anderen te komen, beveiligingen te omzeilen, de dienst te overbelasten of de inhoud ervan automatisch te verzamelen.
5.6 Like, dislike of meld niets om iemand te schaden, en gebruik niet meerdere accounts om de volgorde te beïnvloeden waarin iets wordt getoond.

6. Meldingen en klachten

6.1 Zie je iets dat tegen deze regels ingaat, kies dan "Melden", geef de reden aan en beschrijf wat er mis is. De aanbieder bekijkt meldingen en beslist of de inhoud blijft staan.
6.2 Worden je eigen rechten geschonden, schrijf dan ook naar de klantenservice van de aanbieder. Vermeld om welke inhoud het gaat, welk recht van jou is en hoe je bereikbaar bent, zodat de zaak snel kan worden opgelost.
6.3 Is jouw inhoud verwijderd en denk je dat dit een vergissing was, dan kun je ook naar de klantenservice schrijven. Iemand kijkt er dan opnieuw naar.

7. Downloads uit de community

7.1 Wat je in de community vindt, komt van andere gebruikers. De aanbieder controleert niet elk werk voordat het verschijnt en belooft niet dat het klopt, nuttig is of bij je apparaat past.
7.2 Een gedownloade configuratie vervangt toetsfuncties en andere instellingen als je die naar je apparaat schrijft. Sla eerst je eigen configuratie op als je die wilt houden.
7.3 Een macro drukt voor jou op toetsen en muisknoppen. Bekijk wat hij doet voordat je een macro gebruikt die je niet zelf hebt opgenomen.
7.4 Gedownloade werken zijn voor eigen gebruik. Deel ze niet opnieuw alsof ze van jou zijn en verkoop ze niet.

8. Macro's, toetsfuncties en games

8.1 Macro's, snelvuur, terugslagcontrole, toetsparen, schakeltoetsen en dergelijke functies veranderen hoe je invoer een game of programma bereikt. Sommige games, toernooien en platforms staan ze niet toe en kunnen spelers die ze gebruiken uitsluiten.
8.2 Zoek uit welke regels voor jou gelden voordat je zo'n functie gebruikt. Alleen jij bent ervoor verantwoordelijk dat je je eraan houdt. De aanbieder is niet aansprakelijk voor geblokkeerde accounts, verloren voortgang of resultaten die niet meetellen.
8.3 De software legt toetsen en muisknoppen alleen vast terwijl je een macro opneemt, en laat zien dat ze opneemt. Macro's blijven op je computer, tenzij je ze deelt of naar een apparaat schrijft.

9. De assistent

9.1 Voor sommige apparaten is er een assistent die vragen beantwoordt en de verlichting voor je kan wijzigen. Stuur je hem een bericht, dan gaan het bericht, het merk, de naam en het type van je apparaat en een nummer dat het gesprek aanduidt naar de dienst van de assistent, die het antwoord schrijft.
9.2 De antwoorden worden automatisch gemaakt. Ze kunnen onvolledig of onjuist zijn. Vertrouw er niet op bij medische, juridische, financiële of andere belangrijke zaken, en controleer wat je doorgeeft.
9.3 Stuur de assistent geen wachtwoorden, geheimen of privégegevens van anderen, en gebruik hem niet om iets te maken dat volgens deze voorwaarden verboden is.
9.4 De software noemt ook AI-tools van andere bedrijven. Ze openen in je browser. Daarvoor gelden hun eigen voorwaarden en prijzen, waarop de aanbieder geen invloed heeft.

10. Updates

10.1 Om updates te vinden vraagt de software de updatedienst naar de nieuwste versies. Daarbij stuurt ze het modelnummer van het apparaat, het merk van de software of het soort besturingssysteem mee. Updates worden alleen gedownload en geïnstalleerd als jij daarom vraagt.
10.2 Sluit het apparaat voor een firmware-update aan met de kabel. Koppel het niet los, zet de computer niet uit en sluit de software niet tot de update klaar is. Na een onderbroken update werkt het apparaat mogelijk niet meer tot de firmware in de herstelmodus is hersteld.
10.3 Een update kan functies toevoegen, wijzigen of verwijderen, en instellingen in het apparaat kunnen verloren gaan. Sla wat je wilt houden op voordat je begint.

11. Je gegevens

11.1 Voor het account verwerkt de aanbieder je gebruikersnaam, je e-mailadres, je wachtwoord en de tijden waarop je de dienst gebruikt. Voor de community verwerkt de aanbieder wat je deelt, downloadt, liket en meldt.
11.2 De gegevens worden gebruikt om het account en de community te verzorgen, je verificatiecodes te sturen, meldingen af te handelen, de diensten veilig te houden en aan wettelijke plichten te voldoen. Voor wat de software op je eigen computer doet, zijn ze niet nodig.
11.3 Wat je opslaat zonder het te delen, blijft op je computer: je macro's, lichteffecten, afbeeldingen, animaties en configuraties, en kopieën van de instellingen van je apparaten. De opgeslagen werken kun je in de software verwijderen.
11.4 Toon je systeeminfo op het scherm van een apparaat, dan leest de software cijfers zoals de belasting van de processor, het geheugen en de schijven, en stuurt die alleen naar dat apparaat.
11.5 De driverservice draait op je computer en antwoordt alleen die computer. Ze brengt opdrachten over tussen de software en je apparaten en bewaart je opgeslagen werken.
11.6 Je kunt de aanbieder vragen welke gegevens hij over je heeft, en ze laten verbeteren of verwijderen. Wordt je account verwijderd, dan kun je niet meer inloggen en verdwijnt wat je hebt gedeeld uit de community, tenzij het volgens de wet bewaard moet blijven.
11.7 In de privacyverklaring van de aanbieder lees je meer over hoelang gegevens worden bewaard, waar ze worden verwerkt en bij wie je terechtkunt.

12. Veilig gebruik

12.1 Snelle, flitsende lichteffecten kunnen bij mensen die gevoelig zijn voor licht ongemak of in zeldzame gevallen aanvallen veroorzaken. Kies een rustig effect of zet de verlichting uit als jij of mensen in je buurt er last van kunnen krijgen.
12.2 Test nieuwe toetsfuncties voordat je erop vertrouwt. Gebruik de apparaten en de software niet op plekken waar een verkeerde toets mensen in gevaar kan brengen of grote schade kan veroorzaken.

13. Beschikbaarheid

13.1 De aanbieder wil dat de diensten er zijn wanneer je ze nodig hebt, maar kan dat niet beloven. Onderhoud, storingen, overbelasting of gebeurtenissen buiten zijn macht kunnen ze onderbreken.
13.2 De aanbieder kan de diensten wijzigen of beëindigen. Houdt de community op te bestaan, dan blijft bruikbaar wat op je computer en in je apparaten is opgeslagen.

14. De software

14.1 Je mag de software gratis installeren en gebruiken om je apparaten in te stellen. Je mag haar niet verkopen, niet verhuren en er geen vermeldingen van rechten uit verwijderen. Waar de wet toestaat software te onderzoeken of te kopiëren, blijft dat toegestaan.
14.2 De software bevat delen die door anderen zijn gemaakt en eigen licenties hebben. Voor die delen gaan die licenties voor.

15. Aansprakelijkheid

15.1 De aanbieder is onbeperkt aansprakelijk waar de wet dat eist, bijvoorbeeld bij opzet en grove nalatigheid en bij letsel aan leven, lichaam of gezondheid.
15.2 Daarbuiten, en voor zover de wet het toestaat, is de aanbieder niet aansprakelijk voor schade door inhoud die andere gebruikers hebben gedeeld, door instellingen die je zelf hebt gekozen, door gebruik in strijd met deze voorwaarden of de handleiding, of door het uitvallen van diensten van andere bedrijven.
15.3 Schend je deze voorwaarden of de rechten van anderen en lijdt de aanbieder daardoor schade, dan moet je die schade vergoeden voor zover het jouw schuld is.

16. Als regels worden overtreden

16.1 Schend je deze voorwaarden, dan kan de aanbieder jouw inhoud verwijderen, je account tijdelijk beperken of het sluiten, afhankelijk van hoe ernstig de zaak is. Waar mogelijk hoor je de reden en kun je reageren.
16.2 Een gesloten account mag je zonder toestemming van de aanbieder niet door een nieuw account vervangen.

17. Stoppen met je account

17.1 Je kunt op elk moment stoppen met de dienst, zonder een reden te geven.
17.2 Wil je je account laten verwijderen, schrijf dan vanaf het e-mailadres van het account naar de klantenservice van de aanbieder. Verwijder eerst onder "Door mij gedeeld" alles wat meteen weg moet zijn.

18. Wijzigingen van deze voorwaarden

18.1 De aanbieder kan deze voorwaarden wijzigen als de diensten, de wet of de manier waarop de diensten worden gebruikt veranderen. Belangrijke wijzigingen hoor je voordat ze ingaan.
18.2 Ben je het niet eens met een wijziging, dan kun je stoppen met je account voordat ze geldt. Gebruik je het account daarna nog, dan gelden de gewijzigde voorwaarden voor jou.

19. Slotbepalingen

19.1 Is een deel van deze voorwaarden niet geldig, dan blijft de rest van kracht.
19.2 Het recht van de plaats waar de aanbieder gevestigd is, is van toepassing. Ben je consument, dan houd je ook de bescherming die het recht van je eigen land je geeft, en kun je daar naar de rechter stappen.
19.3 Heb je een vraag of een klacht, schrijf dan eerst naar de klantenservice. De meeste zaken zijn zo op te lossen.
19.4 Deze voorwaarden bestaan in meerdere talen. Verschillen ze, dan geldt de versie in de taal van de vestigingsplaats van de aanbieder, tenzij de wet van jouw land iets anders bepaalt.`;
