// What the page itself says, before the game and after it, in the game's language.
const LANGUAGES = ['ru', 'en', 'pt-BR', 'es-419', 'tr', 'uk'];
const WORDS = {
  upright: ['Поверни телефон вертикально.', 'Turn your phone upright.', 'Vire o celular na vertical.', 'Pon el teléfono en vertical.', 'Telefonu dik tut.', 'Поверни телефон вертикально.'],
  stopped: ['Игра остановилась из-за ошибки. Всё, что было сохранено, цело.', 'The game stopped because of an error. Everything that was saved is safe.', 'O jogo parou por causa de um erro. Tudo o que foi salvo está a salvo.', 'El juego se detuvo por un error. Todo lo guardado está a salvo.', 'Oyun bir hata yüzünden durdu. Kaydedilen her şey yerinde.', 'Гра зупинилася через помилку. Усе, що збережено, на місці.'],
  openAgain: ['Открыть снова', 'Open again', 'Abrir de novo', 'Abrir de nuevo', 'Yeniden aç', 'Відкрити знову'],
  givenUp: ['Игра никак не открывается. Карьеры целы: сохрани их файлом и загрузи в другом браузере или на другом телефоне. Там открой «Настройки» и «Перенос карьеры».', 'The game won’t open. Your careers are safe: save them as a file, and load it in another browser or on another phone, under “Settings”, “Move a career”.', 'O jogo não está abrindo. Suas carreiras estão a salvo: salve-as em um arquivo e carregue-o em outro navegador ou celular, em “Ajustes”, “Levar a carreira”.', 'El juego no abre. Tus carreras están a salvo: guárdalas en un archivo y cárgalo en otro navegador o teléfono, en “Ajustes”, “Trasladar carrera”.', 'Oyun bir türlü açılmıyor. Kariyerlerin yerinde: onları dosya olarak kaydet, başka bir tarayıcıda ya da telefonda “Ayarlar”, “Kariyer taşıma” bölümünden yükle.', 'Гра ніяк не відкривається. Кар’єри на місці: збережи їх файлом і завантаж в іншому браузері або на іншому телефоні. Там відкрий «Параметри» і «Перенесення кар’єри».'],
  keep: ['Сохранить файлом', 'Save as a file', 'Salvar em arquivo', 'Guardar como archivo', 'Dosya olarak kaydet', 'Зберегти файлом'],
  send: ['Отправить файлом', 'Send as a file', 'Enviar em arquivo', 'Enviar como archivo', 'Dosya olarak gönder', 'Надіслати файлом'],
  notWritten: ['Не удалось создать файл. Проверь доступ к папке и место на телефоне.', 'The file couldn’t be created. Check your access to the folder and the space on your phone.', 'Não deu para criar o arquivo. Confira o acesso à pasta e o espaço no celular.', 'No se pudo crear el archivo. Revisa el acceso a la carpeta y el espacio en el teléfono.', 'Dosya oluşturulamadı. Klasöre erişimi ve telefondaki boş yeri kontrol et.', 'Не вдалося створити файл. Перевір доступ до теки й місце на телефоні.'],
  elsewhere: ['Игра продолжается в другой вкладке.', 'The game goes on in another tab.', 'O jogo continua em outra aba.', 'El juego sigue en otra pestaña.', 'Oyun başka bir sekmede sürüyor.', 'Гра триває в іншій вкладці.'],
  openElsewhere: ['Игра уже открыта в другой вкладке.', 'The game is already open in another tab.', 'O jogo já está aberto em outra aba.', 'El juego ya está abierto en otra pestaña.', 'Oyun zaten başka bir sekmede açık.', 'Гру вже відкрито в іншій вкладці.'],
  notSavedElsewhere: ['Игра уже открыта в другой вкладке, и сохранить карьеру там не удалось. Если играть здесь, несохранённое пропадёт.', 'The game is already open in another tab, and the career there couldn’t be saved. If you play here, what isn’t saved is lost.', 'O jogo já está aberto em outra aba, e não deu para salvar a carreira lá. Se você jogar aqui, o que não foi salvo se perde.', 'El juego ya está abierto en otra pestaña, y ahí no se pudo guardar la carrera. Si juegas aquí, lo que no se guardó se pierde.', 'Oyun zaten başka bir sekmede açık ve oradaki kariyer kaydedilemedi. Burada oynarsan kaydedilmeyenler kaybolur.', 'Гру вже відкрито в іншій вкладці, і зберегти кар’єру там не вдалося. Якщо грати тут, незбережене пропаде.'],
  playHere: ['Играть здесь', 'Play here', 'Jogar aqui', 'Jugar aquí', 'Burada oyna', 'Грати тут'],
};

let spoken;  // its place in each list
export const say = (name) => WORDS[name][spoken];

// From now on the page is in this language. One that the player has chosen also opens it the next time.
export function speak(language, isChosen) {
  spoken = LANGUAGES.indexOf(language);
  document.documentElement.lang = language;
  document.getElementById('upright').textContent = say('upright');
  if (isChosen) try { localStorage.setItem('chosen-language', language); } catch { /* it keeps nothing */ }
}
