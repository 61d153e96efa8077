package app.brisola;

import android.util.Base64;
import android.util.Log;
import android.webkit.JavascriptInterface;
import android.webkit.WebView;
import java.io.BufferedReader;
import java.io.File;
import java.io.FileOutputStream;
import java.io.FileReader;
import java.io.IOException;
import java.io.InputStream;
import java.io.OutputStream;
import java.io.RandomAccessFile;
import java.util.HashMap;
import java.util.Map;
import java.util.concurrent.Callable;
import java.util.concurrent.ExecutorService;
import java.util.concurrent.Executors;

/**
 * Keeps the game's files in the app's own folder: a WebView's storage may be emptied when the phone is full.
 * Each content lies there under a name of its own, and a list tells which file has which. A new list takes the old
 * one's place in one moment: so a step is there whole or not at all, and a change of names needs no room.
 */
final class Store {
    private static final String PART = ".part";  // until all of its bytes have come
    private static final ExecutorService WRITER = Executors.newSingleThreadExecutor();
    private static Store last;  // to open the files: an earlier page changes nothing more

    private final Folders folders;
    private final WebView page;
    private final File list, next;
    private String files = "";  // as the list has them
    private int failed;  // the last step that did

    Store(Folders folders, WebView page) {
        this.folders = folders;
        this.page = page;
        list = new File(folders.careers, "list");
        next = new File(folders.careers, "list.next");
    }

    private interface Change {
        void make() throws IOException;
    }

    // In the order of the calls. What fails takes along the rest of its step.
    private void queue(final int step, final Change change) {
        WRITER.execute(new Runnable() {
            @Override
            public void run() {
                try {
                    if (last != Store.this) throw new IOException("another page has the files");
                    if (step != failed) change.make();
                } catch (IOException error) {
                    Log.w("Brisola", error);
                    failed = step;
                }
            }
        });
    }

    /** Name, time and content of each file, with spaces between, once all that an earlier page asked for is done. */
    @JavascriptInterface
    public String open() throws Exception {
        return WRITER.submit(new Callable<String>() {
            @Override
            public String call() throws IOException {
                String found = list.exists() ? read() : earlier();
                last = Store.this;
                failed = 0;
                files = found;
                tidy();
                return found;
            }
        }).get();
    }

    private String read() throws IOException {
        StringBuilder found = new StringBuilder();
        try (BufferedReader reader = new BufferedReader(new FileReader(list))) {
            String[] words = reader.readLine().split(" ");
            for (int i = 0; i + 2 < words.length; i += 3)
                if (folders.find(words[i + 2]).exists())  // out of the phone's backup not all of them come
                    found.append(words[i]).append(' ').append(words[i + 1]).append(' ').append(words[i + 2]).append(' ');
        }
        return found.toString();
    }

    // Before there was a list, each file lay there under the name that the page gives it.
    private String earlier() {
        StringBuilder found = new StringBuilder();
        for (File folder : new File[] {folders.careers, folders.others})
            for (File file : folder.listFiles())
                if (file.getName().startsWith("=2F"))
                    found.append(file.getName()).append(' ').append(timeOf(file)).append(' ').append(file.getName()).append(' ');
        return found.toString();
    }

    @JavascriptInterface
    public void add(int step, final String content, final String bytes) {
        queue(step, new Change() {
            @Override
            public void make() throws IOException {
                try (FileOutputStream file = new FileOutputStream(folders.find(content + PART), true)) {
                    file.write(Base64.decode(bytes, Base64.DEFAULT));
                }
            }
        });
    }

    /** All of its bytes have come. */
    @JavascriptInterface
    public void finish(int step, final String content) {
        queue(step, new Change() {
            @Override
            public void make() throws IOException {
                File part = folders.find(content + PART);
                sync(part);
                if (!part.renameTo(folders.find(content))) throw new IOException("it stays a part");
            }
        });
    }

    /** These are the files from now on. The page hears whether they are. */
    @JavascriptInterface
    public void end(final int step, final String all) {
        queue(step, new Change() {
            @Override
            public void make() throws IOException {
                String[] words = all.split(" ");
                for (int i = 2; i < words.length; i += 3)
                    if (!folders.find(words[i]).exists()) throw new IOException("an earlier step has lost " + words[i]);
                write(all);
                if (!next.renameTo(list)) throw new IOException("the list stays as it was");
                files = all;
                sync(list);  // its new name, too: a phone whose battery gives out would be back at the old one
            }
        });
        WRITER.execute(new Runnable() {
            @Override
            public void run() {
                if (last == Store.this) tidy();
                final String script = "phoneStored(" + step + "," + (step != failed) + ")";
                page.post(new Runnable() {
                    @Override
                    public void run() {
                        page.evaluateJavascript(script, null);
                    }
                });
            }
        });
    }

    private static void sync(File file) throws IOException {
        try (FileOutputStream end = new FileOutputStream(file, true)) {
            end.getFD().sync();
        }
    }

    // Over what lies there, so a full phone has room for it. Its first line counts.
    private void write(String all) throws IOException {
        try (RandomAccessFile file = new RandomAccessFile(next, "rw")) {
            file.write((all + "\n").getBytes("UTF-8"));
            file.getFD().sync();
        }
    }

    // What no file has any more goes, and the rest lies where the phone's backup looks for it.
    private void tidy() {
        Map<String, File> places = new HashMap<>();
        String[] words = files.split(" ");
        for (int i = 0; i + 2 < words.length; i += 3)
            if (places.get(words[i + 2]) != folders.careers) places.put(words[i + 2], folders.placeOf(words[i]));
        for (File folder : new File[] {folders.careers, folders.others})
            for (File file : folder.listFiles()) {
                File place = places.get(file.getName());
                if (file.equals(list) || file.equals(next) || folder.equals(place)) continue;
                if (place == null) file.delete();
                else file.renameTo(new File(place, file.getName()));
            }
        try {
            write(files);  // holds room for the next one
        } catch (IOException error) {
            Log.w("Brisola", error);
        }
    }

    static void pour(InputStream from, OutputStream to) throws IOException {
        byte[] some = new byte[1 << 16];
        for (int length; (length = from.read(some)) > 0;) to.write(some, 0, length);
    }

    // Android's backup gives files back with a time in seconds where milliseconds belong: they'd be of 1970.
    private static long timeOf(File file) {
        long time = file.lastModified();
        return time < 100_000_000_000L ? time * 1000 : time;
    }
}
