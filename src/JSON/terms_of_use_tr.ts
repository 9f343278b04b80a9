/**
 * Supplies the Turkish terms of use as a single constant string that is ready to display. It
 * carries the same nineteen sections and 69 numbered clauses as the Portuguese and Vietnamese
 * texts, so a clause number points to the same subject in all three. The module has no functions,
 * parameters or state, and importing it has no effect beyond creating the string. Because the
 * export name is shared between the languages, the module path is what tells an importer which
 * text it gets.
 */
export const termsOfUse = `Kullanım Koşulları

Lütfen kaydolmadan önce bu koşulları okuyun. Hesabın ve topluluk hizmetinin ne yaptığını, verilerinize ne olduğunu ve sizden ne beklendiğini anlatırlar. "Kabul Et"i seçerek bunları kabul etmiş olursunuz. Kabul etmiyorsanız kaydolmayın: cihazlarınızı hesap olmadan da ayarlayabilirsiniz.

1. Bu koşullar neyi kapsar

1.1 "Yazılım", bu yapılandırma programı ile bilgisayarınıza kurduğu sürücü hizmetidir. "Sağlayıcı", cihazınız için yazılımı sunan ve hesap, topluluk, asistan ve güncelleme hizmetlerini yürüten şirkettir. "İçeriğiniz", yazılım üzerinden paylaştığınız her şeydir: ışık efektleri, resimler, animasyonlar, yapılandırmalar ve makrolar ile onlara verdiğiniz adlar ve açıklamalar.
1.2 Bu koşullar hesabı, topluluğu, asistanı ve güncellemeleri kapsar. Yasaların tüketici olarak size tanıdığı hakları ve cihazınızın garantisini sınırlamazlar.
1.3 Yazılımı bir şirket, kulüp veya başka bir kuruluş adına kullanıyorsanız bu koşulları onun adına kabul eder ve hesabı kullananların bunlara uymasını sağlarsınız.

2. Hesap olmadan neler çalışır

2.1 Tuş ve düğme atamak, basma derinliğini ayarlamak, aydınlatmayı değiştirmek, makro kaydetmek, cihaz ekranına resim yazmak, klavyeyi kalibre etmek veya firmware'i güncellemek için hesap gerekmez.
2.2 Ayarlarınız cihazınızda ve bilgisayarınızda saklanır. Siz değiştirene, silene veya fabrika ayarlarına dönene kadar orada kalırlar.
2.3 Topluluktan indirmek, toplulukla paylaşmak ve başkalarının paylaştıklarını beğenmek veya şikâyet etmek için hesap gerekir.

3. Hesabınız

3.1 Kaydolmak için bir kullanıcı adı, e-posta adresi ve şifre verirsiniz. E-posta adresi sizin olmalıdır, çünkü şifrenizi unutursanız doğrulama kodu oraya gönderilir.
3.2 Kullanıcı adı 4-20, şifre 6-25 karakterdir. İkisi de boşluk içeremez. Başka hiçbir yerde kullanmadığınız bir şifre seçin.
3.3 Kullanıcı adınız, paylaştığınız her şeyin yanında gösterilir. Sizi başkası gibi gösteren, başkalarına hakaret eden veya yasalara aykırı bir ad seçmeyin. Sağlayıcı böyle bir adı değiştirmenizi isteyebilir.
3.4 Hesabınız üzerinden olanlardan siz sorumlusunuz. Şifrenizi kimseyle paylaşmayın. Başkasının bildiğini düşünüyorsanız "Hesabım" altından hemen değiştirin. Ardından oturumunuz kapanır ve yeni şifreyle yeniden giriş yaparsınız.
3.5 Giriş yaptıktan sonra yazılım, her seferinde giriş yapmanız gerekmesin diye bunun kanıtını işletim sisteminizin korumalı şifre deposunda saklar. Size ait olmayan bir bilgisayar kullanıyorsanız çıkış yapın.
3.6 Bir hesap tek kişi içindir. Satmayın, kiralamayın ve devretmeyin.
3.7 Yaşadığınız yerde sözleşme yapabilecek yaşta değilseniz yalnızca ebeveyninizin veya vasinizin onayıyla kaydolun. Ebeveynlerden çocuklarının neler paylaştığına bakmaları rica olunur.

4. Toplulukla paylaşma

4.1 Bir şey paylaştığınızda yazılım çalışmanın kendisini, adını, açıklamasını ve yapıldığı cihazın markasını ve modelini yükler. Başkaları bunları kullanıcı adınız, tarih ve indirme, beğeni ve beğenmeme sayılarıyla birlikte görür.
4.2 Yalnızca kendi yaptığınız veya dağıtma hakkınız olan şeyleri paylaşın. Resimler, animasyonlar ve metinler, internette serbestçe bulunsalar bile başkalarının haklarıyla korunuyor olabilir. Bir resimdeki kişiler tanınabiliyorsa önce onlara sorun.
4.3 İçeriğiniz sizin kalır. Paylaşarak, paylaşıldığı sürece sağlayıcının onu saklamasına, toplulukta göstermesine ve örneğin boyut veya biçim olarak teknik açıdan uyarlamasına izin verirsiniz. Başka kullanıcıların onu indirmesine, cihazlarında kullanmasına ve kendi kullanımları için değiştirmesine de izin verirsiniz. Bunun için kimsenin size ödeme borcu doğmaz.
4.4 Paylaştıklarınızı istediğiniz zaman "Paylaştıklarım" altından silebilirsiniz. O zaman topluluktan kaybolurlar. Başkalarının daha önce indirdiği kopyalar onlarda kalır.
4.5 Paylaşmadan önce adlara, açıklamalara ve resimlere bakın. Ne kendinizin ne de başkasının adresini, telefon numarasını veya diğer özel bilgilerini ekleyin.
4.6 Bir makro, kaydederken bastığınız tuşları ve aralarındaki süreyi içerir. Şifre, adres veya başka özel bir şey yazan bir makroyu asla paylaşmayın.
4.7 Topluluk, çalışmalarınız için bir kasa değildir. Sizin için önemli olanların kopyalarını kendiniz saklayın.

5. Neler yasaktır

5.1 Yasa dışı, açıkça cinsel, nefret dolu veya acımasız olan, suça teşvik eden, küçüklere zarar veren ya da başkalarına hakaret eden, onları tehdit veya ifşa eden hiçbir şey paylaşmayın.
5.2 Telif haklarını, markaları, kişinin kendi görüntüsü üzerindeki hakkını veya başka hakları ihlal eden hiçbir şey paylaşmayın.
5.3 Reklam yapmayın, diğer kullanıcıları yanıltmayın ve aynı şeyi tekrar tekrar paylaşmayın.
5.4 Bir cihaza, bilgisayara veya hizmete zarar vermek ya da yarışmada hile yapmak için yapılmış dosyalar paylaşmayın.
5.5 Başkalarının hesaplarına girmeye, korumaları aşmaya, hizmeti aşırı yüklemeye veya içeriğini otomatik olarak toplamaya çalışmayın.
5.6 Birine zarar vermek için beğenmeyin, beğenmeme belirtmeyin veya şikâyet etmeyin; gösterilenlerin sırasını değiştirmek için birden çok hesap kullanmayın.

6. Şikâyetler ve itirazlar

6.1 Bu kurallara aykırı bir şey görürseniz "Şikâyet Et"i seçin, nedeni belirtin ve sorunu anlatın. Sağlayıcı şikâyetleri inceler ve içeriğin kalıp kalmayacağına karar verir.
6.2 Kendi haklarınız ihlal edildiyse lütfen sağlayıcının müşteri hizmetlerine de yazın. Konunun çabuk çözülmesi için hangi içerik olduğunu, hangi hakkın sizin olduğunu ve size nasıl ulaşılabileceğini belirtin.
6.3 İçeriğiniz kaldırıldıysa ve bunun bir hata olduğunu düşünüyorsanız yine müşteri hizmetlerine yazabilirsiniz. İçerik yeniden incelenir.

7. Topluluktan indirilenler

7.1 Toplulukta bulduklarınız başka kullanıcılardan gelir. Sağlayıcı her çalışmayı görünmeden önce denetlemez ve doğru, yararlı veya cihazınıza uygun olduğuna söz vermez.
7.2 İndirilen bir yapılandırma, cihazınıza yazdığınızda tuş atamalarının ve başka ayarların yerini alır. Kendi yapılandırmanızı korumak istiyorsanız önce onu kaydedin.
7.3 Bir makro, tuşlara ve fare düğmelerine sizin yerinize basar. Kendiniz kaydetmediğiniz bir makroyu kullanmadan önce olaylarına bakın.
7.4 İndirilen çalışmalar kendi kullanımınız içindir. Onları sizinmiş gibi yeniden paylaşmayın ve satmayın.

8. Makrolar, tuş işlevleri ve oyunlar

8.1 Makrolar, seri atış, geri tepme kontrolü, eşleştirilmiş tuşlar, aç/kapa tuşları ve benzer işlevler, girişlerinizin oyuna veya programa nasıl ulaştığını değiştirir. Bazı oyunlar, turnuvalar ve platformlar bunlara izin vermez ve kullanan oyuncuları dışlayabilir.
8.2 Böyle bir işlevi kullanmadan önce sizin için geçerli kuralları öğrenin. Bunlara uymaktan yalnızca siz sorumlusunuz. Sağlayıcı askıya alınan hesaplardan, kaybedilen ilerlemeden veya sayılmayan sonuçlardan sorumlu değildir.
8.3 Yazılım tuşları ve fare düğmelerini yalnızca siz makro kaydederken kaydeder ve kaydettiğini gösterir. Siz paylaşmadıkça veya bir cihaza yazmadıkça makrolar bilgisayarınızda kalır.

9. Asistan

9.1 Bazı cihazlar için soruları yanıtlayan ve aydınlatmayı sizin yerinize değiştirebilen bir asistan vardır. Ona mesaj gönderdiğinizde mesaj, cihazınızın markası, adı ve türü ile konuşmayı tanımlayan bir numara, yanıtı yazan asistan hizmetine gider.
9.2 Yanıtlar otomatik olarak üretilir. Eksik veya yanlış olabilirler. Tıbbi, hukuki, mali veya başka önemli konularda onlara güvenmeyin ve başkalarına aktardıklarınızı denetleyin.
9.3 Asistana şifre, sır veya başkalarının özel bilgilerini göndermeyin ve onu bu koşulların yasakladığı bir şeyi üretmek için kullanmayın.
9.4 Yazılım başka şirketlerin AI araçlarını da listeler. Bunlar tarayıcınızda açılır. Kendi koşulları ve fiyatları geçerlidir ve sağlayıcının bunlar üzerinde etkisi yoktur.

10. Güncellemeler

10.1 Yazılım, güncellemeleri bulmak için güncelleme hizmetine en son sürümleri sorar. Bu sırada cihazın model numarasını, yazılımın markasını veya işletim sisteminin türünü gönderir. Güncellemeler yalnızca siz istediğinizde indirilir ve kurulur.
10.2 Firmware güncellemesinden önce cihazı kabloyla bağlayın. Güncelleme tamamlanana kadar cihazı çıkarmayın, bilgisayarı kapatmayın ve yazılımdan çıkmayın. Yarıda kalan bir güncelleme, firmware kurtarma modunda geri yüklenene kadar cihazı çalışmaz durumda bırakabilir.
10.3 Bir güncelleme işlev ekleyebilir, değiştirebilir veya kaldırabilir ve cihazdaki ayarlar kaybolabilir. Başlamadan önce saklamak istediklerinizi kaydedin.

11. Verileriniz

11.1 Sağlayıcı, hesap için kullanıcı adınızı, e-posta adresinizi, şifrenizi ve hizmeti kullandığınız zamanları işler. Topluluk için paylaştıklarınızı, indirdiklerinizi, beğendiklerinizi ve şikâyet ettiklerinizi işler.
11.2 Veriler hesabı ve topluluğu yürütmek, size doğrulama kodu göndermek, şikâyetleri ele almak, hizmetleri güvende tutmak ve yasal yükümlülükleri yerine getirmek için kullanılır. Yazılımın kendi bilgisayarınızda yaptığı hiçbir şey için gerekmezler.
11.3 Paylaşmadan kaydettikleriniz bilgisayarınızda kalır: makrolarınız, ışık efektleriniz, resimleriniz, animasyonlarınız ve yapılandırmalarınız ile cihaz ayarlarınızın kopyaları. Kayıtlı çalışmaları yazılımda silebilirsiniz.
11.4 Bir cihaz ekranında sistem bilgisi gösterirseniz yazılım işlemci, bellek ve disk yükü gibi değerleri okur ve yalnızca o cihaza gönderir.
11.5 Sürücü hizmeti bilgisayarınızda çalışır ve yalnızca o bilgisayara yanıt verir. Yazılım ile cihazlarınız arasında komutları taşır ve kayıtlı çalışmalarınızı saklar.
11.6 Sağlayıcıya hakkınızda hangi verileri tuttuğunu sorabilir, bunların düzeltilmesini veya silinmesini isteyebilirsiniz. Hesabınız silinirse artık giriş yapamazsınız ve yasalar saklanmasını gerektirmedikçe paylaştıklarınız topluluktan kaldırılır.
11.7 Verilerin ne kadar saklandığını, nerede işlendiğini ve kime başvurabileceğinizi sağlayıcının gizlilik bildirimi anlatır.

12. Güvenli kullanım

12.1 Hızlı yanıp sönen ışık efektleri, ışığa duyarlı kişilerde rahatsızlığa veya nadiren nöbetlere yol açabilir. Siz veya yakınınızdakiler etkilenebilecekse sakin bir efekt seçin ya da ışıkları kapatın.
12.2 Yeni tuş atamalarına güvenmeden önce onları deneyin. Yanlış bir tuşa basmanın insanları tehlikeye atabileceği veya büyük zarar verebileceği yerlerde cihazları ve yazılımı kullanmayın.

13. Erişilebilirlik

13.1 Sağlayıcı, hizmetlerin ihtiyaç duyduğunuz her an hazır olmasını ister ama buna söz veremez. Bakım, arıza, aşırı yük veya denetimi dışındaki olaylar hizmetleri kesintiye uğratabilir.
13.2 Sağlayıcı hizmetleri değiştirebilir veya sona erdirebilir. Topluluk sona ererse bilgisayarınızda ve cihazlarınızda kayıtlı olanlar kullanılabilir kalır.

14. Yazılım

14.1 Yazılımı ücretsiz olarak kurabilir ve cihazlarınızı ayarlamak için kullanabilirsiniz. Onu satamaz, kiralayamaz ve içindeki hak bildirimlerini kaldıramazsınız. Yasaların yazılımı incelemenize veya kopyalamanıza izin verdiği durumlarda bu izin sürer.
14.2 Yazılım, başkalarının yaptığı ve kendi lisansları olan parçalar içerir. O parçalar için bu lisanslar önceliklidir.

15. Sorumluluk

15.1 Sağlayıcı, örneğin kasıt ve ağır ihmal ile yaşama, bedene veya sağlığa verilen zararlar gibi yasaların gerektirdiği durumlarda sınırsız sorumludur.
15.2 Bunun dışında ve yasaların izin verdiği ölçüde sağlayıcı; başka kullanıcıların paylaştığı içerikten, kendi seçtiğiniz ayarlardan, bu koşullara veya talimatlara aykırı kullanımdan ya da başka şirketlerin hizmetlerinin aksamasından doğan zararlardan sorumlu değildir.
15.3 Bu koşulları veya başkalarının haklarını ihlal ederseniz ve sağlayıcı bundan zarar görürse, kusurunuz ölçüsünde bu zararı karşılamanız gerekir.

16. Kurallar ihlal edildiğinde

16.1 Bu koşulları ihlal ederseniz sağlayıcı, konunun ciddiyetine göre içeriğinizi kaldırabilir, hesabınızı bir süre kısıtlayabilir veya kapatabilir. Mümkünse nedeni size bildirilir ve yanıt verebilirsiniz.
16.2 Kapatılan bir hesabın yerine sağlayıcının onayı olmadan yenisi açılamaz.

17. Hesabınızı kullanmayı bırakma

17.1 Hizmeti kullanmayı istediğiniz zaman, neden göstermeden bırakabilirsiniz.
17.2 Hesabınızı sildirmek için hesabın e-posta adresinden sağlayıcının müşteri hizmetlerine yazın. Bundan önce hemen kaybolmasını istediklerinizi "Paylaştıklarım" altından silin.

18. Bu koşullardaki değişiklikler

18.1 Hizmetler, yasalar veya hizmetlerin kullanılma biçimi değişirse sağlayıcı bu koşulları değiştirebilir. Önemli değişiklikler yürürlüğe girmeden önce size bildirilir.
18.2 Bir değişikliği kabul etmiyorsanız geçerli olmadan önce hesabınızı kullanmayı bırakabilirsiniz. Bundan sonra hesabı kullanmayı sürdürürseniz değişen koşullar sizin için geçerli olur.

19. Son hükümler

19.1 Bu koşulların bir bölümü geçersizse diğerleri yürürlükte kalır.
19.2 Sağlayıcının merkezinin bulunduğu yerin hukuku geçerlidir. Tüketiciyseniz kendi ülkenizin hukukunun size tanıdığı korumayı da elinizde tutar ve oradaki mahkemelere başvurabilirsiniz.
19.3 Bir sorunuz veya şikâyetiniz varsa lütfen önce müşteri hizmetlerine yazın. Çoğu konu böyle çözülebilir.
19.4 Bu koşullar birkaç dilde vardır. Aralarında fark varsa, ülkenizin hukuku başka bir şey öngörmedikçe sağlayıcının merkezinin dilindeki sürüm geçerlidir.`;
