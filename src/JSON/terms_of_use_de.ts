/**
 * Holds the German terms of use as one plain string, which `loadTermsOfUse` fetches on demand when
 * the language code is `de`. The code runs nothing and keeps no state; the text reaches the dialog
 * through the loader's promise and the state in `useTermsOfUse`.
 */
export const termsOfUse = `Nutzungsbedingungen

Bitte lies diese Bedingungen, bevor du dich registrierst. Sie sagen dir, was das Konto und die Community bieten, was mit deinen Daten geschieht und was von dir erwartet wird. Mit einem Klick auf „Zustimmen“ nimmst du sie an. Wenn du sie nicht annimmst, registriere dich nicht: Deine Geräte kannst du auch ohne Konto einstellen.

1. Wofür diese Bedingungen gelten

1.1 „Die Software“ ist dieses Konfigurationsprogramm zusammen mit dem Treiberdienst, den es auf deinem Computer installiert. „Der Anbieter“ ist das Unternehmen, das die Software für dein Gerät bereitstellt und die Dienste für Konto, Community, Assistent und Updates betreibt. „Deine Inhalte“ sind alles, was du über die Software teilst: Lichteffekte, Bilder, Animationen, Konfigurationen und Makros sowie die Namen und Beschreibungen, die du ihnen gibst.
1.2 Diese Bedingungen gelten für das Konto, die Community, den Assistenten und die Updates. Sie schränken weder deine gesetzlichen Rechte als Verbraucher noch die Gewährleistung für dein Gerät ein.
1.3 Wenn du die Software für ein Unternehmen, einen Verein oder eine andere Organisation nutzt, nimmst du diese Bedingungen für sie an und sorgst dafür, dass sich alle daran halten, die das Konto benutzen.

2. Was ohne Konto geht

2.1 Du brauchst kein Konto, um Tasten neu zu belegen, Auslösewege einzustellen, das Licht zu ändern, Makros aufzuzeichnen, Bilder auf die Anzeige eines Geräts zu übertragen, eine Tastatur zu kalibrieren oder die Firmware zu aktualisieren.
2.2 Deine Einstellungen liegen in deinem Gerät und auf deinem Computer. Dort bleiben sie, bis du sie änderst oder löschst oder die Werkseinstellungen wiederherstellst.
2.3 Ein Konto brauchst du, um aus der Community herunterzuladen, mit ihr zu teilen und um zu bewerten oder zu melden, was andere geteilt haben.

3. Dein Konto

3.1 Zum Registrieren gibst du einen Benutzernamen, eine E-Mail-Adresse und ein Passwort an. Die E-Mail-Adresse muss deine eigene sein, denn an sie geht der Bestätigungscode, wenn du das Passwort vergessen hast.
3.2 Ein Benutzername hat 4 bis 20 Zeichen, ein Passwort 6 bis 25. Leerzeichen sind in beiden nicht erlaubt. Wähle ein Passwort, das du nirgends sonst verwendest.
3.3 Dein Benutzername steht neben allem, was du teilst. Wähle keinen Namen, mit dem du dich als jemand anderes ausgibst, der andere beleidigt oder gegen das Gesetz verstößt. Der Anbieter kann dich bitten, einen solchen Namen zu ändern.
3.4 Du bist für alles verantwortlich, was über dein Konto geschieht. Behalte dein Passwort für dich. Wenn du glaubst, dass jemand anderes es kennt, ändere es sofort unter „Profil“. Du wirst dann abgemeldet und meldest dich mit dem neuen Passwort wieder an.
3.5 Nach der Anmeldung bewahrt die Software den Nachweis darüber im geschützten Passwortspeicher deines Betriebssystems auf, damit du dich nicht jedes Mal neu anmelden musst. Melde dich ab, wenn du einen fremden Computer benutzt.
3.6 Ein Konto ist für eine Person gedacht. Verkaufe, vermiete oder verschenke es nicht.
3.7 Wenn du dort, wo du lebst, noch keine Verträge schließen darfst, registriere dich nur mit Zustimmung deiner Eltern oder eines Vormunds. Eltern werden gebeten, sich anzusehen, was ihre Kinder teilen.

4. Mit der Community teilen

4.1 Wenn du etwas teilst, lädt die Software das Werk selbst hoch, dazu seinen Namen, seine Beschreibung sowie Marke und Modell des Geräts, für das es gemacht ist. Andere sehen all das zusammen mit deinem Benutzernamen, dem Datum und der Zahl der Downloads und Bewertungen.
4.2 Teile nur, was du selbst gemacht hast oder weitergeben darfst. Bilder, Animationen und Texte können durch Rechte anderer geschützt sein, auch wenn sie frei im Internet stehen. Sind auf einem Bild Menschen zu erkennen, frage sie vorher.
4.3 Deine Inhalte bleiben deine. Indem du sie teilst, erlaubst du dem Anbieter, sie zu speichern, in der Community zu zeigen und technisch anzupassen, etwa in Größe oder Format, solange sie geteilt sind. Außerdem erlaubst du anderen Benutzern, sie herunterzuladen, auf ihren Geräten zu verwenden und für sich selbst zu verändern. Niemand schuldet dir dafür Geld.
4.4 Was du geteilt hast, kannst du jederzeit unter „Von mir geteilt“ löschen. Dann verschwindet es aus der Community. Kopien, die andere vorher heruntergeladen haben, bleiben bei ihnen.
4.5 Sieh dir Namen, Beschreibungen und Bilder noch einmal an, bevor du sie teilst. Gib weder deine Adresse noch deine Telefonnummer noch andere private Angaben preis, auch nicht die anderer Leute.
4.6 Ein Makro enthält die Tasten, die du bei der Aufzeichnung gedrückt hast, und die Zeit dazwischen. Teile nie ein Makro, das ein Passwort, eine Adresse oder sonst etwas Privates tippt.
4.7 Die Community ist kein Tresor für deine Werke. Behalte eigene Kopien von allem, was dir wichtig ist.

5. Was nicht erlaubt ist

5.1 Teile nichts, was verboten, sexuell eindeutig, hasserfüllt oder grausam ist, zu Straftaten aufruft, Minderjährigen schadet oder andere beleidigt, bedroht oder bloßstellt.
5.2 Teile nichts, was Urheberrechte, Marken, das Recht am eigenen Bild oder andere Rechte verletzt.
5.3 Mache keine Werbung, führe andere Benutzer nicht in die Irre und teile nicht immer wieder dasselbe.
5.4 Teile keine Dateien, die ein Gerät, einen Computer oder den Dienst beschädigen oder in einem Wettbewerb betrügen sollen.
5.5 Versuche nicht, in Konten anderer einzudringen, Schutzmaßnahmen zu umgehen, den Dienst zu überlasten oder seine Inhalte automatisch einzusammeln.
5.6 Bewerte und melde nichts, um jemandem zu schaden, und benutze nicht mehrere Konten, um die Reihenfolge der gezeigten Werke zu verändern.

6. Meldungen und Beschwerden

6.1 Wenn du etwas siehst, das gegen diese Regeln verstößt, wähle „Melden“, gib den Grund an und beschreibe, was nicht stimmt. Der Anbieter prüft Meldungen und entscheidet, ob der Inhalt bleibt.
6.2 Wenn deine eigenen Rechte verletzt werden, schreibe bitte auch an den Kundendienst des Anbieters. Sage, um welchen Inhalt es geht, welches Recht dir zusteht und wie man dich erreicht, damit sich die Sache schnell klären lässt.
6.3 Wenn ein Inhalt von dir entfernt wurde und du das für einen Fehler hältst, kannst du ebenfalls an den Kundendienst schreiben. Dann sieht sich jemand die Sache noch einmal an.

7. Downloads aus der Community

7.1 Was du in der Community findest, stammt von anderen Benutzern. Der Anbieter prüft nicht jedes Werk, bevor es erscheint, und verspricht nicht, dass es richtig, nützlich oder für dein Gerät geeignet ist.
7.2 Eine heruntergeladene Konfiguration ersetzt Tastenbelegungen und andere Einstellungen, wenn du sie auf dein Gerät überträgst. Speichere vorher deine eigene Konfiguration, wenn du sie behalten möchtest.
7.3 Ein Makro drückt Tasten und Maustasten für dich. Sieh dir an, was es tut, bevor du ein Makro benutzt, das du nicht selbst aufgezeichnet hast.
7.4 Heruntergeladene Werke sind für dich selbst bestimmt. Teile sie nicht noch einmal, als wären sie deine, und verkaufe sie nicht.

8. Makros, Tastenfunktionen und Spiele

8.1 Makros, Schnellfeuer, Rückstoßkontrolle, Tastenpaare, umschaltende Tasten und ähnliche Funktionen verändern, wie deine Eingaben in einem Spiel oder Programm ankommen. Manche Spiele, Turniere und Plattformen erlauben sie nicht und können Spieler ausschließen, die sie benutzen.
8.2 Informiere dich über die Regeln, die für dich gelten, bevor du eine solche Funktion benutzt. Du allein bist dafür verantwortlich, sie einzuhalten. Der Anbieter haftet nicht für gesperrte Konten, verlorenen Fortschritt oder Ergebnisse, die nicht zählen.
8.3 Die Software zeichnet Tasten und Maustasten nur auf, während du ein Makro aufzeichnest, und zeigt dabei an, dass sie es tut. Makros bleiben auf deinem Computer, solange du sie nicht teilst oder auf ein Gerät überträgst.

9. Der Assistent

9.1 Für manche Geräte gibt es einen Assistenten, der Fragen beantwortet und das Licht für dich ändern kann. Wenn du ihm eine Nachricht schickst, gehen die Nachricht, Marke, Name und Art deines Geräts und eine Nummer für das Gespräch an den Dienst des Assistenten, der die Antwort schreibt.
9.2 Die Antworten werden automatisch erzeugt. Sie können unvollständig oder falsch sein. Verlass dich bei medizinischen, rechtlichen, finanziellen und anderen wichtigen Fragen nicht auf sie und prüfe, was du weitergibst.
9.3 Schicke dem Assistenten keine Passwörter, Geheimnisse oder privaten Angaben anderer und lass ihn nichts erstellen, was diese Bedingungen verbieten.
9.4 Die Software führt auch AI-Tools anderer Unternehmen auf. Sie öffnen sich in deinem Browser. Dort gelten eigene Bedingungen und Preise, auf die der Anbieter keinen Einfluss hat.

10. Updates

10.1 Um Updates zu finden, fragt die Software den Update-Dienst nach den neuesten Versionen. Dabei sendet sie die Modellnummer des Geräts, die Marke der Software oder die Art des Betriebssystems. Heruntergeladen und installiert wird ein Update nur, wenn du es verlangst.
10.2 Verbinde das Gerät vor einem Firmware-Update per Kabel. Trenne es nicht, schalte den Computer nicht aus und schließe die Software nicht, bis das Update fertig ist. Nach einem abgebrochenen Update funktioniert das Gerät unter Umständen erst wieder, wenn seine Firmware im Wiederherstellungsmodus erneuert wurde.
10.3 Ein Update kann Funktionen hinzufügen, ändern oder entfernen, und Einstellungen im Gerät können verloren gehen. Speichere vorher, was du behalten möchtest.

11. Deine Daten

11.1 Für das Konto verarbeitet der Anbieter deinen Benutzernamen, deine E-Mail-Adresse, dein Passwort und die Zeiten, zu denen du den Dienst nutzt. Für die Community verarbeitet er, was du teilst, herunterlädst, bewertest und meldest.
11.2 Die Daten dienen dazu, das Konto und die Community zu betreiben, dir Bestätigungscodes zu schicken, Meldungen zu bearbeiten, die Dienste zu schützen und gesetzliche Pflichten zu erfüllen. Für das, was die Software auf deinem eigenen Computer tut, werden sie nicht gebraucht.
11.3 Was du speicherst, ohne es zu teilen, bleibt auf deinem Computer: deine Makros, Lichteffekte, Bilder, Animationen und Konfigurationen sowie Kopien der Einstellungen deiner Geräte. Die gespeicherten Werke kannst du in der Software löschen.
11.4 Wenn du auf der Anzeige eines Geräts Systeminfos zeigst, liest die Software Werte wie die Auslastung des Prozessors, des Arbeitsspeichers und der Festplatten und sendet sie nur an dieses Gerät.
11.5 Der Treiberdienst läuft auf deinem Computer und antwortet nur diesem Computer. Er überträgt Befehle zwischen der Software und deinen Geräten und bewahrt deine gespeicherten Werke auf.
11.6 Du kannst den Anbieter fragen, welche Daten er über dich hat, und sie berichtigen oder löschen lassen. Wird dein Konto gelöscht, kannst du dich nicht mehr anmelden, und was du geteilt hast, wird aus der Community entfernt, es sei denn, es muss nach dem Gesetz aufbewahrt werden.
11.7 In der Datenschutzerklärung des Anbieters steht mehr darüber, wie lange Daten aufbewahrt werden, wo sie verarbeitet werden und an wen du dich wenden kannst.

12. Sicher benutzen

12.1 Schnelle, blitzende Lichteffekte können bei lichtempfindlichen Menschen Unwohlsein und in seltenen Fällen Anfälle auslösen. Wähle einen ruhigen Effekt oder schalte das Licht aus, wenn du oder Menschen in deiner Nähe betroffen sein könnten.
12.2 Probiere neue Tastenbelegungen aus, bevor du dich auf sie verlässt. Benutze die Geräte und die Software nicht dort, wo ein falscher Tastendruck Menschen gefährden oder großen Schaden anrichten könnte.

13. Verfügbarkeit

13.1 Der Anbieter möchte, dass die Dienste immer da sind, wenn du sie brauchst, kann es aber nicht versprechen. Wartung, Störungen, Überlastung oder Ereignisse außerhalb seines Einflusses können sie unterbrechen.
13.2 Der Anbieter darf die Dienste ändern oder einstellen. Endet die Community, bleibt nutzbar, was auf deinem Computer und in deinen Geräten gespeichert ist.

14. Die Software

14.1 Du darfst die Software kostenlos installieren und benutzen, um deine Geräte einzustellen. Du darfst sie nicht verkaufen oder vermieten und keine Hinweise auf Rechte daraus entfernen. Wo das Gesetz dir erlaubt, Software zu untersuchen oder zu kopieren, bleibt es erlaubt.
14.2 Die Software enthält Teile von anderen, für die eigene Lizenzen gelten. Für diese Teile gehen deren Lizenzen vor.

15. Haftung

15.1 Der Anbieter haftet unbegrenzt, wo das Gesetz es verlangt, zum Beispiel bei Vorsatz und grober Fahrlässigkeit und bei Schäden an Leben, Körper oder Gesundheit.
15.2 Darüber hinaus haftet der Anbieter, soweit das Gesetz es zulässt, nicht für Schäden durch Inhalte anderer Benutzer, durch Einstellungen, die du selbst gewählt hast, durch eine Nutzung gegen diese Bedingungen oder die Anleitung oder durch den Ausfall von Diensten anderer Unternehmen.
15.3 Wenn du gegen diese Bedingungen verstößt oder Rechte anderer verletzt und dem Anbieter dadurch ein Schaden entsteht, musst du ihn ersetzen, soweit du schuld daran bist.

16. Wenn Regeln verletzt werden

16.1 Verstößt du gegen diese Bedingungen, darf der Anbieter je nach Schwere deine Inhalte entfernen, dein Konto eine Zeit lang einschränken oder es schließen. Wenn möglich, erfährst du den Grund und kannst dich äußern.
16.2 Ein geschlossenes Konto darf nicht ohne Zustimmung des Anbieters durch ein neues ersetzt werden.

17. Wenn du aufhören möchtest

17.1 Du kannst den Dienst jederzeit und ohne Angabe von Gründen verlassen.
17.2 Um dein Konto löschen zu lassen, schreibe von der E-Mail-Adresse des Kontos an den Kundendienst des Anbieters. Lösche vorher unter „Von mir geteilt“, was sofort verschwinden soll.

18. Änderungen dieser Bedingungen

18.1 Der Anbieter darf diese Bedingungen ändern, wenn sich die Dienste, das Gesetz oder die Nutzung der Dienste ändern. Über wichtige Änderungen wirst du informiert, bevor sie gelten.
18.2 Bist du mit einer Änderung nicht einverstanden, kannst du dein Konto aufgeben, bevor sie gilt. Nutzt du es danach weiter, gelten die geänderten Bedingungen für dich.

19. Schlussbestimmungen

19.1 Ist ein Teil dieser Bedingungen unwirksam, gelten die anderen weiter.
19.2 Es gilt das Recht des Ortes, an dem der Anbieter seinen Sitz hat. Bist du Verbraucher, behältst du außerdem den Schutz, den dir das Recht deines eigenen Landes gibt, und kannst dich an die Gerichte dort wenden.
19.3 Wenn du eine Frage oder eine Beschwerde hast, schreibe bitte zuerst an den Kundendienst. Das meiste lässt sich so klären.
19.4 Diese Bedingungen gibt es in mehreren Sprachen. Weichen sie voneinander ab, gilt die Fassung in der Sprache am Sitz des Anbieters, es sei denn, das Recht deines Landes sagt etwas anderes.`;
