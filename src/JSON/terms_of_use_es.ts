/**
 * Holds the Spanish terms of use as a single constant string, loaded only when the language code
 * is `es` and handed on unchanged to the component that calls `useTermsOfUse`.
 */
export const termsOfUse = `Condiciones de uso

Por favor, lea estas condiciones antes de registrarse. Explican qué ofrecen la cuenta y la comunidad, qué ocurre con sus datos y qué se espera de usted. Al elegir "Aceptar", las acepta. Si no está de acuerdo, no se registre: también puede configurar sus dispositivos sin una cuenta.

1. A qué se aplican estas condiciones

1.1 "El software" es este programa de configuración junto con el servicio controlador que instala en su ordenador. "El proveedor" es la empresa que ofrece el software para su dispositivo y mantiene los servicios de cuenta, comunidad, asistente y actualizaciones. "Su contenido" es todo lo que usted comparte mediante el software: efectos de luz, imágenes, animaciones, configuraciones y macros, y los nombres y descripciones que les pone.
1.2 Estas condiciones se aplican a la cuenta, la comunidad, el asistente y las actualizaciones. No limitan los derechos que la ley le da como consumidor ni la garantía de su dispositivo.
1.3 Si usa el software para una empresa, un club u otra organización, acepta estas condiciones en su nombre y se ocupa de que las cumplan quienes usen la cuenta.

2. Qué funciona sin una cuenta

2.1 No necesita una cuenta para reasignar teclas y botones, ajustar el desplazamiento de las teclas, cambiar la iluminación, grabar macros, escribir imágenes en la pantalla de un dispositivo, calibrar un teclado o actualizar el firmware.
2.2 Su configuración se guarda en su dispositivo y en su ordenador. Allí permanece hasta que usted la cambie o la elimine, o restablezca los valores de fábrica.
2.3 Necesita una cuenta para descargar de la comunidad, compartir con ella y valorar o denunciar lo que otros han compartido.

3. Su cuenta

3.1 Para registrarse, indica un nombre de usuario, un correo electrónico y una contraseña. El correo debe ser suyo, porque a él se envía el código de verificación si olvida la contraseña.
3.2 Un nombre de usuario tiene de 4 a 20 caracteres; una contraseña, de 6 a 25. Ninguno puede llevar espacios. Elija una contraseña que no use en ningún otro sitio.
3.3 Su nombre de usuario aparece junto a todo lo que comparte. No elija un nombre que le haga pasar por otra persona, que insulte a otros o que infrinja la ley. El proveedor puede pedirle que cambie un nombre así.
3.4 Usted es responsable de lo que ocurra mediante su cuenta. No revele su contraseña. Si cree que alguien más la conoce, cámbiela enseguida en "Perfil". Se cerrará su sesión y podrá iniciarla de nuevo con la nueva contraseña.
3.5 Cuando inicia sesión, el software guarda la prueba de ello en el almacén protegido de contraseñas de su sistema operativo, para que no tenga que hacerlo cada vez. Cierre la sesión si usa un ordenador que no es suyo.
3.6 Una cuenta es para una sola persona. No la venda, alquile ni ceda.
3.7 Si donde vive aún no tiene edad para firmar un contrato, regístrese solo con el permiso de su padre, madre o tutor. Pedimos a los padres que miren lo que comparten sus hijos.

4. Compartir con la comunidad

4.1 Cuando comparte algo, el software sube la obra, su nombre, su descripción y la marca y el modelo del dispositivo para el que se hizo. Los demás lo ven junto con su nombre de usuario, la fecha y el número de descargas y valoraciones.
4.2 Comparta solo lo que haya hecho usted o lo que pueda difundir. Las imágenes, las animaciones y los textos pueden estar protegidos por derechos ajenos aunque se encuentren libremente en internet. Si en una imagen se reconoce a alguien, pídale permiso antes.
4.3 Su contenido sigue siendo suyo. Al compartirlo, permite al proveedor guardarlo, mostrarlo en la comunidad y adaptarlo técnicamente, por ejemplo en tamaño o formato, mientras esté compartido. También permite a otros usuarios descargarlo, usarlo en sus dispositivos y modificarlo para su propio uso. Nadie le debe un pago por ello.
4.4 Puede eliminar lo que ha compartido en cualquier momento en "Compartido por mí". Desaparece entonces de la comunidad. Las copias que otros hayan descargado antes siguen en su poder.
4.5 Revise los nombres, las descripciones y las imágenes antes de compartirlos. No incluya su dirección, su teléfono ni otros datos privados, ni suyos ni de nadie.
4.6 Un macro contiene las teclas que usted pulsó al grabarlo y el tiempo entre ellas. No comparta nunca un macro que escriba una contraseña, una dirección o cualquier otro dato privado.
4.7 La comunidad no es una caja fuerte para sus obras. Conserve copias propias de lo que le importe.

5. Qué no está permitido

5.1 No comparta nada que sea ilegal, sexualmente explícito, cruel o que incite al odio o al delito, que dañe a menores, o que insulte, amenace o exponga a otros.
5.2 No comparta nada que vulnere derechos de autor, marcas, el derecho a la propia imagen u otros derechos.
5.3 No haga publicidad, no engañe a otros usuarios y no comparta lo mismo una y otra vez.
5.4 No comparta archivos hechos para dañar un dispositivo, un ordenador o el servicio, ni para hacer trampas en una competición.
5.5 No intente entrar en cuentas ajenas, eludir protecciones, sobrecargar el servicio ni recoger su contenido de forma automática.
5.6 No valore ni denuncie nada para perjudicar a alguien, ni use varias cuentas para cambiar el orden de lo que se muestra.

6. Denuncias y quejas

6.1 Si ve algo que incumple estas reglas, elija "Denunciar", indique el motivo y describa el problema. El proveedor revisa las denuncias y decide si el contenido se queda.
6.2 Si se vulneran sus propios derechos, escriba también al servicio de atención al cliente del proveedor. Diga de qué contenido se trata, qué derecho tiene y cómo localizarle, para resolver el asunto con rapidez.
6.3 Si se ha retirado su contenido y cree que es un error, también puede escribir a la atención al cliente. Alguien volverá a revisarlo.

7. Descargas de la comunidad

7.1 Lo que encuentra en la comunidad procede de otros usuarios. El proveedor no revisa cada obra antes de que aparezca ni promete que sea correcta, útil o adecuada para su dispositivo.
7.2 Una configuración descargada reemplaza las asignaciones de teclas y otros ajustes cuando la escribe en su dispositivo. Guarde antes su propia configuración si quiere conservarla.
7.3 Un macro pulsa teclas y botones del ratón por usted. Mire lo que hace antes de usar un macro que no haya grabado usted.
7.4 Las obras descargadas son para su propio uso. No vuelva a compartirlas como si fueran suyas ni las venda.

8. Macros, funciones de teclas y juegos

8.1 Los macros, el fuego rápido, el control de retroceso, los pares de teclas, las teclas que alternan y otras funciones similares cambian la forma en que sus pulsaciones llegan a un juego o programa. Algunos juegos, torneos y plataformas no las permiten y pueden excluir a quienes las usan.
8.2 Infórmese de las reglas que se le aplican antes de usar una función así. Solo usted es responsable de cumplirlas. El proveedor no responde de cuentas suspendidas, progreso perdido ni resultados que no cuenten.
8.3 El software registra teclas y botones del ratón solo mientras usted graba un macro, y muestra que lo está haciendo. Los macros se quedan en su ordenador, a menos que los comparta o los escriba en un dispositivo.

9. El asistente

9.1 Para algunos dispositivos hay un asistente que responde preguntas y puede cambiar la iluminación por usted. Cuando le envía un mensaje, el mensaje, la marca, el nombre y el tipo de su dispositivo y un número que identifica la conversación van al servicio del asistente, que escribe la respuesta.
9.2 Las respuestas se generan de forma automática. Pueden ser incompletas o erróneas. No se fíe de ellas en cuestiones médicas, legales, financieras u otras importantes, y compruebe lo que difunda.
9.3 No envíe al asistente contraseñas, secretos ni datos privados de otros, ni lo use para crear nada que estas condiciones prohíban.
9.4 El software también muestra herramientas AI de otras empresas. Se abren en su navegador. Se aplican sus propias condiciones y precios, en los que el proveedor no influye.

10. Actualizaciones

10.1 Para encontrar actualizaciones, el software pregunta al servicio de actualizaciones por las últimas versiones. Al hacerlo, envía el número de modelo del dispositivo, la marca del software o el tipo de sistema operativo. Las actualizaciones solo se descargan e instalan cuando usted lo pide.
10.2 Antes de actualizar el firmware, conecte el dispositivo por cable. No lo desconecte, no apague el ordenador ni cierre el software hasta que termine la actualización. Si se interrumpe, el dispositivo puede quedar sin funcionar hasta que se restaure su firmware en el modo de recuperación.
10.3 Una actualización puede añadir, cambiar o quitar funciones, y la configuración del dispositivo puede perderse. Guarde lo que quiera conservar antes de empezar.

11. Sus datos

11.1 Para la cuenta, el proveedor trata su nombre de usuario, su correo electrónico, su contraseña y las horas a las que usa el servicio. Para la comunidad, trata lo que comparte, descarga, valora y denuncia.
11.2 Los datos se usan para mantener la cuenta y la comunidad, enviarle códigos de verificación, atender denuncias, proteger los servicios y cumplir obligaciones legales. No hacen falta para nada de lo que el software hace en su propio ordenador.
11.3 Lo que guarda sin compartirlo se queda en su ordenador: sus macros, efectos de luz, imágenes, animaciones y configuraciones, y copias de los ajustes de sus dispositivos. Puede eliminar las obras guardadas en el software.
11.4 Si muestra datos del sistema en la pantalla de un dispositivo, el software lee cifras como la carga del procesador, la memoria y los discos, y las envía solo a ese dispositivo.
11.5 El servicio controlador funciona en su ordenador y solo responde a ese ordenador. Lleva órdenes entre el software y sus dispositivos y guarda sus obras.
11.6 Puede preguntar al proveedor qué datos tiene sobre usted y hacer que los corrija o los elimine. Si se elimina su cuenta, ya no podrá iniciar sesión, y lo que haya compartido se retirará de la comunidad, salvo que la ley exija conservarlo.
11.7 El aviso de privacidad del proveedor explica mejor cuánto tiempo se guardan los datos, dónde se tratan y a quién puede dirigirse.

12. Uso seguro

12.1 Los efectos de luz rápidos e intermitentes pueden causar molestias o, en casos raros, ataques a personas sensibles a la luz. Elija un efecto tranquilo o apague las luces si puede afectarle a usted o a alguien cercano.
12.2 Pruebe las nuevas asignaciones de teclas antes de confiar en ellas. No use los dispositivos ni el software donde una pulsación equivocada pueda poner en peligro a personas o causar grandes daños.

13. Disponibilidad

13.1 El proveedor quiere que los servicios estén ahí siempre que los necesite, pero no puede prometerlo. El mantenimiento, los fallos, la sobrecarga o hechos ajenos a su control pueden interrumpirlos.
13.2 El proveedor puede cambiar los servicios o ponerles fin. Si la comunidad termina, lo guardado en su ordenador y en sus dispositivos se puede seguir usando.

14. El software

14.1 Puede instalar el software y usarlo para configurar sus dispositivos, sin coste alguno. No puede venderlo, alquilarlo ni quitarle los avisos de derechos. Donde la ley le permita examinar o copiar software, sigue estando permitido.
14.2 El software contiene partes hechas por otros que tienen sus propias licencias. Para esas partes, prevalecen dichas licencias.

15. Responsabilidad

15.1 El proveedor responde sin límite donde la ley lo exige, por ejemplo en caso de dolo o negligencia grave y de daños a la vida, el cuerpo o la salud.
15.2 Más allá de eso, y hasta donde permita la ley, el proveedor no responde de los daños causados por contenido compartido por otros usuarios, por ajustes elegidos por usted, por un uso contrario a estas condiciones o a las instrucciones, ni por fallos de servicios de otras empresas.
15.3 Si incumple estas condiciones o vulnera derechos ajenos y el proveedor sufre por ello un daño, usted debe repararlo en la medida de su culpa.

16. Si se incumplen las reglas

16.1 Si incumple estas condiciones, el proveedor puede retirar su contenido, limitar su cuenta durante un tiempo o cerrarla, según la gravedad. Siempre que sea posible, se le dirá el motivo y podrá responder.
16.2 Una cuenta cerrada no puede sustituirse por otra nueva sin el consentimiento del proveedor.

17. Dejar de usar su cuenta

17.1 Puede dejar de usar el servicio en cualquier momento, sin dar motivos.
17.2 Para que se elimine su cuenta, escriba a la atención al cliente del proveedor desde el correo electrónico de la cuenta. Antes, elimine en "Compartido por mí" lo que quiera que desaparezca enseguida.

18. Cambios en estas condiciones

18.1 El proveedor puede cambiar estas condiciones si cambian los servicios, la ley o la forma de usar los servicios. Se le avisará de los cambios importantes antes de que entren en vigor.
18.2 Si no está de acuerdo con un cambio, puede dejar su cuenta antes de que se aplique. Si sigue usándola después, se le aplican las condiciones nuevas.

19. Disposiciones finales

19.1 Si una parte de estas condiciones no es válida, las demás siguen en vigor.
19.2 Se aplica la ley del lugar donde el proveedor tiene su sede. Si usted es consumidor, conserva además la protección que le da la ley de su propio país y puede acudir a los tribunales de allí.
19.3 Si tiene una pregunta o una queja, escriba primero a la atención al cliente. La mayoría de los asuntos se resuelven así.
19.4 Estas condiciones existen en varios idiomas. Si difieren, se aplica la versión en el idioma de la sede del proveedor, salvo que la ley de su país diga otra cosa.`;
