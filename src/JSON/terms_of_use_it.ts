/**
 * Supplies the Italian terms of use under the same export name as the French text, so a module
 * importing both by name has to alias at least one. Section and clause numbers run in parallel
 * from 1.1 to 19.4, which means an added or removed clause shifts the numbering against the other
 * language unless both are edited. The straight double quotes around labels such as "Accetto" and
 * "Le mie condivisioni" are ordinary characters inside the backticks. Indenting the lines to match
 * surrounding code would add those spaces to the string, since a template literal keeps leading
 * whitespace.
 */
export const termsOfUse = `Condizioni d'uso

Leggi queste condizioni prima di registrarti. Dicono che cosa fanno l'account e la community, che cosa succede ai tuoi dati e che cosa ci si aspetta da te. Scegliendo "Accetto" le accetti. Se non le accetti, non registrarti: puoi configurare i tuoi dispositivi anche senza account.

1. Che cosa coprono queste condizioni

1.1 "Il software" è questo programma di configurazione insieme al servizio driver che installa sul tuo computer. "Il fornitore" è l'azienda che fornisce il software per il tuo dispositivo e gestisce i servizi di account, community, assistente e aggiornamento. "I tuoi contenuti" sono tutto ciò che condividi tramite il software: effetti luce, immagini, animazioni, configurazioni e macro, con i nomi e le descrizioni che dai loro.
1.2 Queste condizioni coprono l'account, la community, l'assistente e gli aggiornamenti. Non limitano i diritti che la legge ti riconosce come consumatore, né la garanzia del tuo dispositivo.
1.3 Se usi il software per un'azienda, un'associazione o un'altra organizzazione, accetti queste condizioni a suo nome e fai in modo che chi usa l'account le rispetti.

2. Che cosa funziona senza account

2.1 Non serve un account per rimappare tasti e pulsanti, impostare la corsa dei tasti, cambiare l'illuminazione, registrare macro, scrivere immagini sullo schermo di un dispositivo, calibrare una tastiera o aggiornare il firmware.
2.2 Le tue impostazioni si trovano nel dispositivo e sul tuo computer. Restano lì finché non le modifichi, le elimini o ripristini le impostazioni di fabbrica.
2.3 L'account serve per scaricare dalla community, per condividere con lei e per mettere "Mi piace" o segnalare ciò che altri hanno condiviso.

3. Il tuo account

3.1 Per registrarti indichi un nome utente, un indirizzo e-mail e una password. L'indirizzo e-mail deve essere tuo, perché lì viene inviato il codice di verifica se dimentichi la password.
3.2 Un nome utente ha da 4 a 20 caratteri, una password da 6 a 25. Nessuno dei due può contenere spazi. Scegli una password che non usi altrove.
3.3 Il tuo nome utente compare accanto a tutto ciò che condividi. Non scegliere un nome che ti faccia passare per qualcun altro, che offenda altre persone o che violi la legge. Il fornitore può chiederti di cambiarlo.
3.4 Sei responsabile di ciò che avviene tramite il tuo account. Tieni la password per te. Se pensi che qualcun altro la conosca, cambiala subito in "Il mio account". Verrai disconnesso e accederai di nuovo con la nuova password.
3.5 Dopo l'accesso il software ne conserva la prova nell'archivio protetto delle password del tuo sistema operativo, così non devi accedere ogni volta. Esci quando usi un computer che non è tuo.
3.6 Un account è pensato per una sola persona. Non venderlo, non affittarlo e non cederlo.
3.7 Se non hai l'età per concludere un contratto dove vivi, registrati solo con il consenso di un genitore o tutore. I genitori sono invitati a guardare che cosa condividono i figli.

4. Condividere con la community

4.1 Quando condividi qualcosa, il software carica l'opera stessa, il suo nome, la descrizione e la marca e il modello del dispositivo per cui è stata fatta. Gli altri la vedono insieme al tuo nome utente, alla data e al numero di download, "Mi piace" e "Non mi piace".
4.2 Condividi solo ciò che hai fatto tu o che puoi diffondere. Immagini, animazioni e testi possono essere protetti dai diritti di altri anche se si trovano liberamente su internet. Se in un'immagine si riconoscono delle persone, prima chiedi a loro.
4.3 I tuoi contenuti restano tuoi. Condividendoli permetti al fornitore di conservarli, di mostrarli nella community e di adattarli tecnicamente, per esempio nelle dimensioni o nel formato, finché sono condivisi. Permetti anche agli altri utenti di scaricarli, di usarli sui loro dispositivi e di modificarli per uso proprio. Nessuno ti deve un compenso per questo.
4.4 Puoi eliminare in qualsiasi momento ciò che hai condiviso in "Le mie condivisioni". Sparirà dalla community. Le copie che altri hanno già scaricato restano a loro.
4.5 Controlla nomi, descrizioni e immagini prima di condividerli. Non inserire il tuo indirizzo, il tuo numero di telefono o altri dati privati, né tuoi né di altri.
4.6 Una macro contiene i tasti che hai premuto durante la registrazione e il tempo tra l'uno e l'altro. Non condividere mai una macro che scrive una password, un indirizzo o altro di privato.
4.7 La community non è una cassaforte per le tue opere. Conserva tu una copia di ciò a cui tieni.

5. Che cosa non è permesso

5.1 Non condividere nulla che sia illegale, sessualmente esplicito, pieno di odio o crudele, che inciti a reati, che danneggi i minori o che insulti, minacci o metta in piazza altre persone.
5.2 Non condividere nulla che violi diritti d'autore, marchi, il diritto alla propria immagine o altri diritti.
5.3 Non fare pubblicità, non ingannare gli altri utenti e non condividere più volte la stessa cosa.
5.4 Non condividere file fatti per danneggiare un dispositivo, un computer o il servizio, o per barare in una competizione.
5.5 Non cercare di entrare negli account di altri, di aggirare le protezioni, di sovraccaricare il servizio o di raccoglierne i contenuti in modo automatico.
5.6 Non mettere "Mi piace" o "Non mi piace" e non fare segnalazioni per danneggiare qualcuno, e non usare più account per cambiare l'ordine di ciò che viene mostrato.

6. Segnalazioni e reclami

6.1 Se vedi qualcosa che viola queste regole, scegli "Segnala", indica il motivo e descrivi che cosa non va. Il fornitore esamina le segnalazioni e decide se il contenuto resta.
6.2 Se vengono violati i tuoi diritti, scrivi anche al servizio clienti del fornitore. Indica di quale contenuto si tratta, quale diritto è il tuo e come ti si può contattare, così la questione si risolve in fretta.
6.3 Se un tuo contenuto è stato rimosso e pensi che sia un errore, puoi scrivere anche tu al servizio clienti. Qualcuno lo esaminerà di nuovo.

7. Download dalla community

7.1 Ciò che trovi nella community viene da altri utenti. Il fornitore non controlla ogni opera prima che compaia e non promette che sia corretta, utile o adatta al tuo dispositivo.
7.2 Una configurazione scaricata sostituisce le assegnazioni dei tasti e altre impostazioni quando la scrivi sul dispositivo. Se vuoi conservare la tua, prima salvala.
7.3 Una macro preme tasti e pulsanti del mouse al posto tuo. Guarda i suoi eventi prima di usare una macro che non hai registrato tu.
7.4 Le opere scaricate sono per il tuo uso. Non condividerle di nuovo come se fossero tue e non venderle.

8. Macro, funzioni dei tasti e giochi

8.1 Macro, fuoco rapido, antirinculo, coppie di tasti, interruttori e funzioni simili cambiano il modo in cui i tuoi comandi arrivano a un gioco o a un programma. Alcuni giochi, tornei e piattaforme non li permettono e possono escludere chi li usa.
8.2 Informati sulle regole che valgono per te prima di usare una funzione simile. Rispettarle dipende solo da te. Il fornitore non risponde di account sospesi, progressi persi o risultati non validi.
8.3 Il software registra tasti e pulsanti del mouse solo mentre registri una macro, e mostra che sta registrando. Le macro restano sul tuo computer, a meno che tu le condivida o le scriva su un dispositivo.

9. L'assistente

9.1 Per alcuni dispositivi c'è un assistente che risponde alle domande e può cambiare l'illuminazione per te. Quando gli mandi un messaggio, il messaggio, la marca, il nome e il tipo del tuo dispositivo e un numero che identifica la conversazione vanno al servizio dell'assistente, che scrive la risposta.
9.2 Le risposte sono generate in automatico. Possono essere incomplete o sbagliate. Non affidarti a loro per questioni mediche, legali, finanziarie o comunque importanti, e controlla ciò che passi ad altri.
9.3 Non inviare all'assistente password, segreti o dati privati di altri, e non usarlo per creare qualcosa che queste condizioni vietano.
9.4 Il software elenca anche strumenti IA di altre aziende. Si aprono nel tuo browser. Valgono le loro condizioni e i loro prezzi, e il fornitore non ha alcuna influenza su di essi.

10. Aggiornamenti

10.1 Per trovare gli aggiornamenti, il software chiede le ultime versioni al servizio di aggiornamento. Nel farlo invia il numero di modello del dispositivo, la marca del software o il tipo di sistema operativo. Gli aggiornamenti vengono scaricati e installati solo quando lo chiedi tu.
10.2 Prima di aggiornare il firmware, collega il dispositivo con il cavo. Non staccarlo, non spegnere il computer e non chiudere il software finché l'aggiornamento non è completo. Un aggiornamento interrotto può lasciare il dispositivo inutilizzabile finché il firmware non viene ripristinato in modalità di ripristino.
10.3 Un aggiornamento può aggiungere, cambiare o togliere funzioni, e le impostazioni nel dispositivo possono andare perse. Salva ciò che vuoi conservare prima di iniziare.

11. I tuoi dati

11.1 Per l'account il fornitore tratta il tuo nome utente, il tuo indirizzo e-mail, la tua password e gli orari in cui usi il servizio. Per la community tratta ciò che condividi, scarichi, valuti e segnali.
11.2 I dati servono a far funzionare l'account e la community, a inviarti codici di verifica, a gestire le segnalazioni, a mantenere sicuri i servizi e ad adempiere agli obblighi di legge. Non servono per ciò che il software fa sul tuo computer.
11.3 Ciò che salvi senza condividerlo resta sul tuo computer: macro, effetti luce, immagini, animazioni e configurazioni, e copie delle impostazioni dei tuoi dispositivi. Puoi eliminare le opere salvate nel software.
11.4 Se mostri i dati di sistema sullo schermo di un dispositivo, il software legge valori come il carico del processore, la memoria e i dischi e li invia solo a quel dispositivo.
11.5 Il servizio driver gira sul tuo computer e risponde solo a quel computer. Porta i comandi tra il software e i tuoi dispositivi e conserva le tue opere salvate.
11.6 Puoi chiedere al fornitore quali dati ha su di te e farli correggere o eliminare. Se il tuo account viene eliminato, non puoi più accedere e ciò che hai condiviso viene tolto dalla community, salvo che la legge ne imponga la conservazione.
11.7 L'informativa sulla privacy del fornitore spiega meglio per quanto tempo vengono conservati i dati, dove vengono trattati e a chi puoi rivolgerti.

12. Uso sicuro

12.1 Gli effetti luce rapidi e lampeggianti possono dare fastidio o, in rari casi, provocare crisi in persone sensibili alla luce. Scegli un effetto tranquillo o spegni le luci se tu o chi ti sta vicino potreste risentirne.
12.2 Prova le nuove assegnazioni dei tasti prima di farci affidamento. Non usare i dispositivi o il software dove un tasto sbagliato potrebbe mettere in pericolo le persone o causare gravi danni.

13. Disponibilità

13.1 Il fornitore vuole che i servizi ci siano ogni volta che ti servono, ma non può prometterlo. Manutenzione, guasti, sovraccarico o eventi fuori dal suo controllo possono interromperli.
13.2 Il fornitore può cambiare i servizi o chiuderli. Se la community chiude, ciò che è salvato sul tuo computer e nei tuoi dispositivi resta utilizzabile.

14. Il software

14.1 Puoi installare il software e usarlo per configurare i tuoi dispositivi, gratuitamente. Non puoi venderlo, affittarlo o toglierne le indicazioni sui diritti. Dove la legge ti permette di esaminare o copiare il software, questo resta permesso.
14.2 Il software contiene parti fatte da altri, con licenze proprie. Per quelle parti valgono in primo luogo quelle licenze.

15. Responsabilità

15.1 Il fornitore risponde senza limiti dove la legge lo impone, per esempio per dolo e colpa grave e per danni alla vita, al corpo o alla salute.
15.2 Oltre a ciò, e per quanto la legge lo permette, il fornitore non risponde dei danni causati da contenuti condivisi da altri utenti, da impostazioni scelte da te, da un uso contrario a queste condizioni o alle istruzioni, o dal mancato funzionamento di servizi di altre aziende.
15.3 Se violi queste condizioni o i diritti di altri e il fornitore ne subisce un danno, devi risarcirlo nella misura in cui la colpa è tua.

16. Quando si violano le regole

16.1 Se violi queste condizioni, il fornitore può rimuovere i tuoi contenuti, limitare il tuo account per un certo tempo o chiuderlo, a seconda della gravità. Quando è possibile, ti viene detto il motivo e puoi rispondere.
16.2 Un account chiuso non può essere sostituito da uno nuovo senza il consenso del fornitore.

17. Smettere di usare l'account

17.1 Puoi smettere di usare il servizio in qualsiasi momento, senza dare spiegazioni.
17.2 Per far eliminare il tuo account, scrivi al servizio clienti del fornitore dall'indirizzo e-mail dell'account. Prima elimina in "Le mie condivisioni" tutto ciò che vuoi veder sparire subito.

18. Modifiche a queste condizioni

18.1 Il fornitore può cambiare queste condizioni se cambiano i servizi, la legge o il modo in cui i servizi vengono usati. Le modifiche importanti ti vengono comunicate prima che entrino in vigore.
18.2 Se non sei d'accordo con una modifica, puoi smettere di usare il tuo account prima che valga. Se continui a usarlo dopo, valgono per te le nuove condizioni.

19. Disposizioni finali

19.1 Se una parte di queste condizioni non è valida, le altre restano in vigore.
19.2 Si applica la legge del luogo in cui ha sede il fornitore. Se sei un consumatore, conservi anche la tutela che ti dà la legge del tuo Paese e puoi rivolgerti ai suoi tribunali.
19.3 Se hai una domanda o un reclamo, scrivi prima al servizio clienti. La maggior parte delle questioni si risolve così.
19.4 Queste condizioni esistono in più lingue. In caso di differenze vale la versione nella lingua della sede del fornitore, salvo che la legge del tuo Paese dica altro.`;
