/**
 * Supplies the Polish terms of use as a single exported string, with the title, introduction and
 * 19 sections in the same order as the Dutch text. It is static data: importing it runs no logic,
 * and the value can't be changed by the code that receives it. Choosing between languages is left
 * to the importer, which picks a module rather than a key inside this one.
 */
export const termsOfUse = `Regulamin

Przeczytaj ten regulamin, zanim się zarejestrujesz. Wyjaśnia, co dają konto i społeczność, co dzieje się z Twoimi danymi i czego oczekujemy od Ciebie. Klikając „Akceptuję”, zgadzasz się na niego. Jeśli się nie zgadzasz, nie rejestruj się: urządzenia możesz ustawiać także bez konta.

1. Czego dotyczy regulamin

1.1 „Program” to ten program konfiguracyjny razem z usługą sterownika, którą instaluje na Twoim komputerze. „Dostawca” to firma, która dostarcza program dla Twojego urządzenia oraz prowadzi konta, społeczność, asystenta AI i aktualizacje. „Twoje treści” to wszystko, co udostępniasz przez program: efekty świetlne, obrazy, animacje, konfiguracje i makra oraz ich nazwy i opisy.
1.2 Regulamin dotyczy konta, społeczności, asystenta AI i aktualizacji. Nie ogranicza praw, które ustawa daje Ci jako konsumentowi, ani gwarancji na urządzenie.
1.3 Jeśli używasz programu dla firmy, klubu lub innej organizacji, akceptujesz regulamin w jej imieniu i dbasz o to, by przestrzegali go wszyscy, którzy korzystają z konta.

2. Co działa bez konta

2.1 Konto nie jest potrzebne, aby zmieniać przypisania klawiszy i przycisków, ustawiać skok klawiszy i podświetlenie, nagrywać makra, wgrywać obrazy na ekran urządzenia, kalibrować klawiaturę ani aktualizować firmware.
2.2 Ustawienia są zapisane w urządzeniu i na Twoim komputerze. Pozostają tam, dopóki ich nie zmienisz, nie usuniesz lub nie przywrócisz ustawień fabrycznych.
2.3 Konto jest potrzebne, aby pobierać projekty ze społeczności, udostępniać własne oraz lubić i zgłaszać cudze.

3. Twoje konto

3.1 Przy rejestracji podajesz nazwę użytkownika, adres e-mail i hasło. Adres musi należeć do Ciebie, bo to na niego trafia kod weryfikacyjny, gdy zapomnisz hasła.
3.2 Nazwa użytkownika ma od 4 do 20 znaków, a hasło od 6 do 25. Spacje są niedozwolone. Wybierz hasło, którego nie używasz nigdzie indziej.
3.3 Nazwa użytkownika jest widoczna przy wszystkim, co udostępniasz. Nie wybieraj nazwy, która podszywa się pod kogoś innego, obraża lub łamie prawo. Dostawca może poprosić Cię o jej zmianę.
3.4 Odpowiadasz za to, co dzieje się przez Twoje konto. Nie podawaj nikomu hasła. Jeśli podejrzewasz, że ktoś je zna, od razu zmień je w „Moje konto”. Nastąpi wtedy wylogowanie; zaloguj się nowym hasłem.
3.5 Po zalogowaniu program przechowuje jego potwierdzenie w chronionym magazynie haseł Twojego systemu, aby nie pytać za każdym razem. Na cudzym komputerze wyloguj się po użyciu.
3.6 Konto jest dla jednej osoby. Nie sprzedawaj go, nie wynajmuj ani nie przekazuj.
3.7 Jeśli według prawa swojego kraju nie możesz jeszcze samodzielnie zawierać umów, zarejestruj się tylko za zgodą rodzica lub opiekuna. Rodziców prosimy, by sprawdzali, co udostępniają ich dzieci.

4. Udostępnianie społeczności

4.1 Gdy coś udostępniasz, program przesyła sam projekt, jego nazwę i opis oraz markę i model urządzenia, dla którego powstał. Inni widzą to razem z Twoją nazwą użytkownika, datą oraz liczbą pobrań, polubień i niepolubień.
4.2 Udostępniaj tylko własne dzieła lub to, co masz prawo rozpowszechniać. Obrazy, animacje i teksty mogą być chronione prawami innych, nawet jeśli łatwo znaleźć je w internecie. Jeśli na obrazie można rozpoznać ludzi, najpierw zapytaj ich o zgodę.
4.3 Twoje treści pozostają Twoje. Udostępniając je, pozwalasz dostawcy przechowywać je, pokazywać w społeczności i dostosowywać technicznie, na przykład zmieniać rozmiar lub format, tak długo, jak są udostępnione. Innym użytkownikom pozwalasz je pobierać, używać ich na swoich urządzeniach i zmieniać na własny użytek. Nikt nie płaci za to wynagrodzenia.
4.4 To, co udostępniasz, możesz w każdej chwili usunąć w „Moje publikacje”. Zniknie wtedy ze społeczności. Kopie, które inni pobrali wcześniej, pozostaną u nich.
4.5 Zanim coś udostępnisz, sprawdź nazwy, opisy i obrazy. Nie podawaj adresów, numerów telefonu ani innych danych prywatnych, ani swoich, ani cudzych.
4.6 Makro zawiera klawisze naciśnięte podczas nagrywania i przerwy między nimi. Nigdy nie udostępniaj makra, które wpisuje hasło, adres lub inne dane prywatne.
4.7 Społeczność nie jest sejfem na Twoje projekty. Zachowaj własne kopie tego, co ważne.

5. Czego nie wolno

5.1 Nie udostępniaj niczego, co jest nielegalne, pornograficzne, nienawistne lub okrutne, nawołuje do przestępstw, szkodzi nieletnim albo obraża innych, grozi im lub narusza ich prywatność.
5.2 Nie udostępniaj niczego, co narusza prawa autorskie, znaki towarowe, prawo do wizerunku lub inne prawa.
5.3 Nie reklamuj, nie wprowadzaj innych w błąd i nie udostępniaj w kółko tego samego.
5.4 Nie udostępniaj plików, które mają uszkodzić urządzenie, komputer lub usługę albo służą do oszukiwania w zawodach.
5.5 Nie próbuj dostać się na cudze konta, obchodzić zabezpieczeń, przeciążać usługi ani automatycznie zbierać jej treści.
5.6 Nie oceniaj i nie zgłaszaj niczego po to, by komuś zaszkodzić, i nie używaj wielu kont, by wpływać na kolejność wyświetlania.

6. Zgłoszenia i odwołania

6.1 Jeśli zobaczysz coś, co łamie te zasady, kliknij „Zgłoś”, wybierz powód i opisz problem. Dostawca sprawdza zgłoszenia i decyduje, czy treść zostanie.
6.2 Jeśli naruszono Twoje prawa, napisz też do obsługi klienta dostawcy. Podaj, o którą treść chodzi, jakie prawo Ci przysługuje i jak się z Tobą skontaktować, aby sprawę szybko załatwić.
6.3 Jeśli Twoją treść usunięto i uważasz to za pomyłkę, także napisz do obsługi klienta. Ktoś sprawdzi to jeszcze raz.

7. Pobieranie ze społeczności

7.1 To, co znajdziesz w społeczności, pochodzi od innych użytkowników. Dostawca nie sprawdza każdego projektu przed publikacją i nie obiecuje, że jest poprawny, przydatny lub odpowiedni dla Twojego urządzenia.
7.2 Pobrana konfiguracja po wgraniu do urządzenia zastępuje przypisania klawiszy i inne ustawienia. Jeśli chcesz zachować własną, najpierw ją zapisz.
7.3 Makro naciska klawisze i przyciski myszy za Ciebie. Zanim użyjesz cudzego makra, obejrzyj jego zdarzenia.
7.4 Pobrane projekty są na Twój własny użytek. Nie udostępniaj ich jako swoich i nie sprzedawaj.

8. Makra, funkcje klawiszy i gry

8.1 Makra, Turbo, kontrola odrzutu, pary klawiszy, klawisze naprzemienne i podobne funkcje zmieniają to, jak Twoje działania docierają do gry lub programu. Niektóre gry, turnieje i platformy na to nie pozwalają i mogą wykluczyć graczy, którzy z nich korzystają.
8.2 Zanim użyjesz takiej funkcji, sprawdź zasady, które Cię obowiązują. Za ich przestrzeganie odpowiadasz tylko Ty. Dostawca nie odpowiada za zablokowane konta, utracone postępy ani nieuznane wyniki.
8.3 Program zapisuje klawisze i przyciski myszy tylko wtedy, gdy nagrywasz makro, i pokazuje, że nagrywa. Makra pozostają na Twoim komputerze, chyba że je udostępnisz lub wgrasz do urządzenia.

9. Asystent AI

9.1 Dla niektórych urządzeń jest asystent AI, który odpowiada na pytania i może zmieniać podświetlenie. Gdy do niego piszesz, Twoja wiadomość, marka, nazwa i typ urządzenia oraz numer rozmowy trafiają do usługi asystenta, która układa odpowiedź.
9.2 Odpowiedzi powstają automatycznie. Mogą być niepełne lub błędne. Nie polegaj na nich w sprawach medycznych, prawnych, finansowych i innych ważnych i sprawdzaj to, co przekazujesz dalej.
9.3 Nie wysyłaj asystentowi haseł, tajemnic ani prywatnych danych innych osób i nie twórz z nim niczego, czego zabrania ten regulamin.
9.4 Program pokazuje też narzędzia AI innych firm. Otwierają się w przeglądarce, mają własne warunki i ceny, a dostawca nie ma na nie wpływu.

10. Aktualizacje

10.1 Szukając aktualizacji, program pyta usługę aktualizacji o najnowsze wersje. Wysyła przy tym numer modelu urządzenia, markę programu lub rodzaj systemu operacyjnego. Aktualizacje są pobierane i instalowane tylko na Twoje życzenie.
10.2 Przed aktualizacją firmware podłącz urządzenie kablem. Do końca aktualizacji nie odłączaj go, nie wyłączaj komputera ani nie zamykaj programu. Po przerwanej aktualizacji urządzenie może nie działać, dopóki firmware nie zostanie przywrócony w trybie ratunkowym.
10.3 Aktualizacja może dodać, zmienić lub usunąć funkcje, a ustawienia w urządzeniu mogą przepaść. Zapisz wcześniej to, co chcesz zachować.

11. Twoje dane

11.1 Na potrzeby konta dostawca przetwarza Twoją nazwę użytkownika, adres e-mail, hasło i czas korzystania z usługi. Na potrzeby społeczności przetwarza to, co udostępniasz, pobierasz, lubisz i zgłaszasz.
11.2 Dane służą do prowadzenia kont i społeczności, wysyłania kodów weryfikacyjnych, obsługi zgłoszeń, ochrony usług i wypełniania obowiązków prawnych. Nie są potrzebne do niczego, co program robi na Twoim komputerze.
11.3 To, co zapisujesz bez udostępniania, pozostaje na Twoim komputerze: makra, efekty świetlne, obrazy, animacje i konfiguracje oraz kopie ustawień urządzeń. Zapisane projekty możesz usunąć w programie.
11.4 Jeśli pokazujesz na ekranie urządzenia dane systemu, program odczytuje na przykład obciążenie procesora, pamięci i dysków i wysyła je tylko do tego urządzenia.
11.5 Usługa sterownika działa na Twoim komputerze i odpowiada tylko jemu. Przekazuje polecenia między programem a urządzeniami i przechowuje Twoje zapisane projekty.
11.6 Możesz zapytać dostawcę, jakie dane o Tobie przechowuje, oraz zażądać ich poprawienia lub usunięcia. Po usunięciu konta nie można się już zalogować, a Twoje publikacje znikają ze społeczności, chyba że prawo nakazuje to zachować.
11.7 Informacja dostawcy o prywatności mówi więcej o tym, jak długo dane są przechowywane, gdzie są przetwarzane i do kogo się zwrócić.

12. Bezpieczne używanie

12.1 Szybko migające efekty mogą wywołać złe samopoczucie, a w rzadkich przypadkach napady u osób wrażliwych na światło. Wybierz spokojny efekt lub wyłącz światła, jeśli może to dotyczyć Ciebie lub osób w pobliżu.
12.2 Wypróbuj nowe przypisania klawiszy, zanim zaczniesz na nich polegać. Nie używaj urządzeń ani programu tam, gdzie błędne naciśnięcie mogłoby zagrozić ludziom lub wyrządzić dużą szkodę.

13. Dostępność

13.1 Dostawca chce, by usługi działały zawsze, gdy ich potrzebujesz, ale nie może tego obiecać. Mogą je przerwać prace serwisowe, awarie, przeciążenie lub zdarzenia, na które nie ma wpływu.
13.2 Dostawca może zmienić lub zakończyć usługi. Jeśli społeczność zostanie zamknięta, to, co jest zapisane na Twoim komputerze i w urządzeniach, będzie nadal działać.

14. Program

14.1 Możesz bezpłatnie zainstalować program i ustawiać nim swoje urządzenia. Nie wolno go sprzedawać, wynajmować ani usuwać z niego informacji o prawach. Badanie i kopiowanie programu jest dozwolone tam, gdzie pozwala na to prawo.
14.2 Program zawiera części stworzone przez innych, z własnymi licencjami. W przypadku tych części licencje te mają pierwszeństwo.

15. Odpowiedzialność

15.1 Dostawca odpowiada bez ograniczeń tam, gdzie wymaga tego prawo, na przykład za działanie umyślne i rażące niedbalstwo oraz za szkody na życiu, ciele lub zdrowiu.
15.2 Poza tym, o ile pozwala na to prawo, dostawca nie odpowiada za szkody wynikłe z treści innych użytkowników, z ustawień wybranych przez Ciebie, z używania wbrew regulaminowi lub instrukcji ani z awarii usług innych firm.
15.3 Jeśli złamiesz regulamin lub naruszysz prawa innych i dostawca poniesie przez to szkodę, naprawiasz ją w takim stopniu, w jakim ponosisz winę.

16. Gdy zasady są łamane

16.1 Jeśli złamiesz regulamin, dostawca może, zależnie od wagi sprawy, usunąć Twoje treści, czasowo ograniczyć konto lub je zamknąć. Gdy to możliwe, poznasz powód i możesz odpowiedzieć.
16.2 Zamkniętego konta nie wolno zastąpić nowym bez zgody dostawcy.

17. Rezygnacja z konta

17.1 Możesz przestać korzystać z usługi w każdej chwili, bez podania powodu.
17.2 Aby usunąć konto, napisz do obsługi klienta dostawcy z adresu e-mail przypisanego do konta. To, co ma zniknąć od razu, usuń wcześniej w „Moje publikacje”.

18. Zmiany regulaminu

18.1 Dostawca może zmienić regulamin, gdy zmieniają się usługi, prawo lub sposób korzystania z usług. O ważnych zmianach dowiesz się, zanim wejdą w życie.
18.2 Jeśli nie zgadzasz się ze zmianą, możesz zrezygnować z konta, zanim zacznie obowiązywać. Jeśli korzystasz z konta dalej, obowiązuje Cię zmieniony regulamin.

19. Postanowienia końcowe

19.1 Jeśli część regulaminu jest nieważna, pozostałe obowiązują nadal.
19.2 Stosuje się prawo miejsca, w którym dostawca ma siedzibę. Jeśli jesteś konsumentem, zachowujesz też ochronę, którą daje prawo Twojego kraju, i możesz zwrócić się do jego sądów.
19.3 Z pytaniem lub skargą najpierw napisz do obsługi klienta. Większość spraw da się tak załatwić.
19.4 Regulamin istnieje w kilku językach. Jeśli wersje się różnią, obowiązuje ta w języku siedziby dostawcy, chyba że prawo Twojego kraju stanowi inaczej.`;
