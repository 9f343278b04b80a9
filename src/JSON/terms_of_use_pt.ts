/**
 * Holds the Brazilian Portuguese terms of use as one plain string constant, with no logic around
 * it. The text runs from a title and a short introduction through nineteen numbered sections, and
 * importing code receives it as a finished value. The Turkish and Vietnamese modules export the
 * same name, `termsOfUse`, with the same section and clause numbers. A module that needs more than
 * one language must therefore rename the imports or use namespace imports. Nothing here chooses
 * the language; that falls to whoever does the importing.
 */
export const termsOfUse = `Termos de uso

Leia estes termos antes de se cadastrar. Eles explicam o que a conta e a comunidade fazem, o que acontece com os seus dados e o que se espera de você. Ao escolher "Aceitar", você concorda com eles. Se não concordar, não se cadastre: você pode configurar os seus dispositivos sem uma conta.

1. O que estes termos abrangem

1.1 "O software" é este programa de configuração junto com o serviço de driver que ele instala no seu computador. "O fornecedor" é a empresa que fornece o software para o seu dispositivo e mantém os serviços de conta, comunidade, assistente e atualização. "Seu conteúdo" é tudo o que você compartilha pelo software: efeitos de luz, imagens, animações, configurações e macros, e os nomes e descrições que você dá a eles.
1.2 Estes termos valem para a conta, a comunidade, o assistente e as atualizações. Eles não limitam os direitos que a lei lhe garante como consumidor nem a garantia do seu dispositivo.
1.3 Se você usa o software em nome de uma empresa, um clube ou outra organização, você aceita estes termos em nome dela e cuida para que quem usar a conta os cumpra.

2. O que funciona sem conta

2.1 Você não precisa de conta para remapear teclas e botões, ajustar o curso das teclas, mudar a iluminação, gravar macros, enviar imagens para a tela de um dispositivo, calibrar um teclado ou atualizar o firmware.
2.2 Seus ajustes ficam guardados no dispositivo e no seu computador. Eles permanecem lá até que você os altere, os exclua ou restaure os padrões de fábrica.
2.3 Você precisa de conta para baixar criações da comunidade, compartilhar as suas e curtir ou denunciar o que outras pessoas compartilharam.

3. Sua conta

3.1 Para se cadastrar, você informa um nome de usuário, um e-mail e uma senha. O e-mail precisa ser seu, porque é para ele que vai o código de verificação quando você esquece a senha.
3.2 O nome de usuário tem de 4 a 20 caracteres e a senha, de 6 a 25. Nenhum dos dois pode conter espaços. Escolha uma senha que você não use em nenhum outro lugar.
3.3 Seu nome de usuário aparece ao lado de tudo o que você compartilha. Não escolha um nome que faça você passar por outra pessoa, que ofenda alguém ou que viole a lei. O fornecedor pode pedir que você troque um nome assim.
3.4 Você é responsável pelo que acontece por meio da sua conta. Guarde a senha para você. Se achar que alguém a conhece, troque-a imediatamente em "Minha conta". A sessão é então encerrada, e você entra de novo com a nova senha.
3.5 Depois que você entra, o software guarda a comprovação disso no cofre de senhas protegido do seu sistema operacional, para que você não precise entrar todas as vezes. Saia da conta quando usar um computador que não é seu.
3.6 Uma conta é para uma só pessoa. Não a venda, não a alugue e não a passe adiante.
3.7 Se você ainda não tem idade para celebrar contratos no lugar onde mora, cadastre-se apenas com o consentimento do pai, da mãe ou do responsável. Pedimos aos pais que vejam o que os filhos compartilham.

4. Compartilhar com a comunidade

4.1 Quando você compartilha algo, o software envia a própria criação, o nome, a descrição, e a marca e o modelo do dispositivo para o qual ela foi feita. As outras pessoas veem isso junto com o seu nome de usuário, a data e os números de downloads, curtidas e descurtidas.
4.2 Compartilhe apenas o que você mesmo fez ou tem permissão para passar adiante. Imagens, animações e textos podem estar protegidos por direitos de terceiros, mesmo que possam ser encontrados livremente na internet. Se houver pessoas reconhecíveis em uma imagem, peça antes a autorização delas.
4.3 Seu conteúdo continua sendo seu. Ao compartilhá-lo, você permite que o fornecedor o armazene, o mostre na comunidade e o adapte tecnicamente, por exemplo em tamanho ou formato, enquanto ele estiver compartilhado. Você também permite que outros usuários o baixem, o usem nos dispositivos deles e o modifiquem para uso próprio. Ninguém lhe deve pagamento por isso.
4.4 Você pode excluir o que compartilhou a qualquer momento em "Meus compartilhamentos". O conteúdo então desaparece da comunidade. As cópias que outras pessoas baixaram antes continuam com elas.
4.5 Confira nomes, descrições e imagens antes de compartilhar. Não inclua endereço, telefone nem outros dados pessoais, seus ou de outra pessoa.
4.6 Um macro contém as teclas que você pressionou durante a gravação e o tempo entre elas. Nunca compartilhe um macro que digite uma senha, um endereço ou qualquer outra informação privada.
4.7 A comunidade não é um cofre para as suas criações. Guarde as suas próprias cópias do que é importante para você.

5. O que não é permitido

5.1 Não compartilhe nada que seja ilegal, sexualmente explícito, odioso ou cruel, que incite ao crime, que prejudique menores ou que ofenda, ameace ou exponha outras pessoas.
5.2 Não compartilhe nada que viole direitos autorais, marcas, o direito à própria imagem ou outros direitos.
5.3 Não faça publicidade, não engane outros usuários e não compartilhe a mesma coisa repetidas vezes.
5.4 Não compartilhe arquivos feitos para danificar um dispositivo, um computador ou o serviço, nem para trapacear em uma competição.
5.5 Não tente entrar nas contas de outras pessoas, burlar proteções, sobrecarregar o serviço ou coletar o conteúdo dele automaticamente.
5.6 Não curta, descurta ou denuncie para prejudicar alguém, e não use várias contas para mudar a ordem do que é exibido.

6. Denúncias e reclamações

6.1 Se você vir algo que viola estas regras, escolha "Denunciar", indique o motivo e descreva o que está errado. O fornecedor analisa as denúncias e decide se o conteúdo permanece.
6.2 Se os seus próprios direitos forem violados, escreva também ao atendimento ao cliente do fornecedor. Diga de que conteúdo se trata, que direito é seu e como entrar em contato com você, para que a questão seja resolvida rapidamente.
6.3 Se o seu conteúdo foi removido e você acha que isso foi um engano, você também pode escrever ao atendimento ao cliente. Alguém vai analisá-lo de novo.

7. Downloads da comunidade

7.1 O que você encontra na comunidade vem de outros usuários. O fornecedor não confere cada criação antes que ela apareça e não promete que ela seja correta, útil ou adequada ao seu dispositivo.
7.2 Uma configuração baixada substitui as funções das teclas e outros ajustes quando você a envia ao dispositivo. Salve antes a sua própria configuração se quiser mantê-la.
7.3 Um macro pressiona teclas e botões do mouse por você. Veja os eventos dele antes de usar um macro que você não gravou.
7.4 As criações baixadas são para uso próprio. Não as compartilhe de novo como se fossem suas e não as venda.

8. Macros, funções das teclas e jogos

8.1 Macros, tiro rápido, controle de recuo, pares de teclas, teclas de alternar e funções parecidas mudam a forma como os seus comandos chegam a um jogo ou programa. Alguns jogos, torneios e plataformas não as permitem e podem excluir jogadores que as usam.
8.2 Informe-se sobre as regras que valem para você antes de usar uma função dessas. Só você é responsável por cumpri-las. O fornecedor não responde por contas suspensas, progresso perdido ou resultados anulados.
8.3 O software registra teclas e botões do mouse somente enquanto você grava um macro, e mostra que está gravando. Os macros ficam no seu computador, a menos que você os compartilhe ou os envie a um dispositivo.

9. O assistente

9.1 Para alguns dispositivos existe um assistente que responde a perguntas e pode mudar a iluminação para você. Quando você lhe envia uma mensagem, a mensagem, a marca, o nome e o tipo do seu dispositivo e um número que identifica a conversa vão para o serviço do assistente, que escreve a resposta.
9.2 As respostas são geradas automaticamente. Elas podem estar incompletas ou erradas. Não confie nelas em assuntos médicos, jurídicos, financeiros ou outros assuntos importantes, e confira o que você passa adiante.
9.3 Não envie ao assistente senhas, segredos ou dados pessoais de outras pessoas, e não o use para criar nada que estes termos proíbam.
9.4 O software também mostra uma lista de ferramentas AI de outras empresas. Elas abrem no seu navegador. Valem os termos e preços delas, sobre os quais o fornecedor não tem influência.

10. Atualizações

10.1 Para encontrar atualizações, o software pergunta ao serviço de atualização quais são as versões mais recentes. Para isso, envia o número do modelo do dispositivo, a marca do software ou o tipo de sistema operacional. As atualizações só são baixadas e instaladas quando você pede.
10.2 Antes de atualizar o firmware, conecte o dispositivo pelo cabo. Não o desconecte, não desligue o computador e não feche o software até que a atualização termine. Uma atualização interrompida pode deixar o dispositivo sem funcionar até que o firmware seja restaurado no modo de recuperação.
10.3 Uma atualização pode acrescentar, mudar ou remover funções, e ajustes do dispositivo podem se perder. Salve o que quiser manter antes de começar.

11. Seus dados

11.1 Para a conta, o fornecedor trata o seu nome de usuário, o seu e-mail, a sua senha e os horários em que você usa o serviço. Para a comunidade, trata o que você compartilha, baixa, curte e denuncia.
11.2 Os dados são usados para manter a conta e a comunidade, enviar códigos de verificação, tratar denúncias, manter os serviços seguros e cumprir obrigações legais. Eles não são necessários para nada do que o software faz no seu próprio computador.
11.3 O que você salva sem compartilhar fica no seu computador: seus macros, efeitos de luz, imagens, animações e configurações, e cópias dos ajustes dos seus dispositivos. Você pode excluir as criações salvas no software.
11.4 Se você mostrar dados do sistema na tela de um dispositivo, o software lê números como o uso do processador, da memória e dos discos e os envia somente a esse dispositivo.
11.5 O serviço de driver funciona no seu computador e responde somente a ele. Ele leva os comandos entre o software e os seus dispositivos e guarda as suas criações salvas.
11.6 Você pode perguntar ao fornecedor quais dados ele tem sobre você e pedir que sejam corrigidos ou excluídos. Se a sua conta for excluída, você não poderá mais entrar, e o que você compartilhou será removido da comunidade, a menos que a lei exija que seja mantido.
11.7 O aviso de privacidade do fornecedor explica melhor por quanto tempo os dados são guardados, onde são tratados e a quem você pode recorrer.

12. Uso seguro

12.1 Efeitos de luz rápidos e piscantes podem causar mal-estar ou, em casos raros, convulsões em pessoas sensíveis à luz. Escolha um efeito calmo ou apague as luzes se você ou pessoas próximas puderem ser afetadas.
12.2 Teste as novas funções das teclas antes de contar com elas. Não use os dispositivos nem o software onde uma tecla errada possa pôr pessoas em perigo ou causar grandes danos.

13. Disponibilidade

13.1 O fornecedor quer que os serviços estejam disponíveis sempre que você precisar, mas não pode prometer isso. Manutenção, falhas, sobrecarga ou acontecimentos fora do controle dele podem interrompê-los.
13.2 O fornecedor pode mudar ou encerrar os serviços. Se a comunidade acabar, o que está salvo no seu computador e nos seus dispositivos continua utilizável.

14. O software

14.1 Você pode instalar o software e usá-lo para configurar os seus dispositivos, sem custo. Não pode vendê-lo, alugá-lo nem remover dele os avisos de direitos. Onde a lei permite examinar ou copiar software, isso continua permitido.
14.2 O software contém partes feitas por terceiros, que têm licenças próprias. Para essas partes, essas licenças prevalecem.

15. Responsabilidade

15.1 O fornecedor responde sem limite onde a lei exige, por exemplo em caso de dolo e culpa grave e de danos à vida, ao corpo ou à saúde.
15.2 Além disso, e até onde a lei permite, o fornecedor não responde por danos causados por conteúdo que outros usuários compartilharam, por ajustes que você mesmo escolheu, por uso contrário a estes termos ou às instruções, ou por falhas de serviços de outras empresas.
15.3 Se você violar estes termos ou os direitos de outras pessoas e o fornecedor sofrer um dano por isso, você deverá repará-lo na medida da sua culpa.

16. Quando as regras são violadas

16.1 Se você violar estes termos, o fornecedor pode remover o seu conteúdo, restringir a sua conta por um tempo ou encerrá-la, conforme a gravidade do caso. Sempre que possível, você é informado do motivo e pode responder.
16.2 Uma conta encerrada não pode ser substituída por uma nova sem o consentimento do fornecedor.

17. Encerrar o uso da sua conta

17.1 Você pode deixar de usar o serviço a qualquer momento, sem dar um motivo.
17.2 Para que a sua conta seja excluída, escreva ao atendimento ao cliente do fornecedor a partir do e-mail da conta. Antes disso, exclua em "Meus compartilhamentos" tudo o que você quer que desapareça imediatamente.

18. Mudanças nestes termos

18.1 O fornecedor pode mudar estes termos se os serviços, a lei ou a forma de usar os serviços mudarem. Você é informado de mudanças importantes antes que elas entrem em vigor.
18.2 Se não concordar com uma mudança, você pode encerrar o uso da sua conta antes que ela passe a valer. Se continuar usando a conta depois disso, os termos alterados valem para você.

19. Disposições finais

19.1 Se uma parte destes termos não for válida, as outras continuam em vigor.
19.2 Vale a lei do lugar onde o fornecedor tem a sua sede. Se você é consumidor, mantém também a proteção que a lei do seu próprio país lhe dá e pode recorrer aos tribunais de lá.
19.3 Se tiver uma pergunta ou uma reclamação, escreva primeiro ao atendimento ao cliente. A maioria dos assuntos pode ser resolvida assim.
19.4 Estes termos existem em vários idiomas. Se houver diferenças, vale a versão no idioma da sede do fornecedor, a menos que a lei do seu país diga outra coisa.`;
