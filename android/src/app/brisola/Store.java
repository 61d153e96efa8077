package app.brisola;

import android.util.Base64;
import android.util.Log;
import android.webkit.JavascriptInterface;
import android.webkit.WebView;
import java.io.File;
import java.io.FileInputStream;
import java.io.FileOutputStream;
import java.io.IOException;
import java.io.InputStream;
import java.io.OutputStream;
import java.util.concurrent.Callable;
import java.util.concurrent.ExecutorService;
import java.util.concurrent.Executors;

/**
 * Keeps the game's files in the app's own folder: a WebView's storage may be emptied when the phone is full.
 * A new version takes the old one's place when it is whole, so a file is always as it was or as it is.
 */
final class Store {
    private static final String PART = "part-";
    private static final ExecutorService WRITER = Executors.newSingleThreadExecutor();

    private final Folders folders;
    private final WebView page;

    Store(Folders folders, WebView page) {
        this.folders = folders;
        this.page = page;
    }

    private interface Change {
        boolean make() throws IOException;
    }

    // In the order of the calls; the page hears how each ended, if it has given a number.
    private void queue(final int number, final Change change) {
        WRITER.execute(new Runnable() {
            @Override
            public void run() {
                boolean made = false;
                try {
                    made = change.make();
                } catch (IOException error) {
                    Log.w("Brisola", error);
                }
                if (number == 0) return;
                final String script = "phoneStored(" + number + "," + made + ")";
                page.post(new Runnable() {
                    @Override
                    public void run() {
                        page.evaluateJavascript(script, null);
                    }
                });
            }
        });
    }

    /** Name and time of each file, with spaces between, once all that an earlier page asked for is done. */
    @JavascriptInterface
    public String open() throws Exception {
        return WRITER.submit(new Callable<String>() {
            @Override
            public String call() {
                StringBuilder list = new StringBuilder();
                for (File folder : new File[] {folders.careers, folders.others})
                    for (File file : folder.listFiles()) {
                        File place = folders.place(file.getName());
                        if (!place.equals(file) && file.renameTo(place) && folder == folders.careers) continue;  // it comes with the others
                        if (file.getName().startsWith(PART)) file.delete();  // its page went before it was whole
                        else list.append(file.getName()).append(' ').append(timeOf(place)).append(' ');
                    }
                return list.toString().trim();
            }
        }).get();
    }

    @JavascriptInterface
    public void add(final int part, final String bytes) {
        queue(0, new Change() {
            @Override
            public boolean make() throws IOException {
                try (FileOutputStream file = new FileOutputStream(folders.place(PART + part), true)) {
                    file.write(Base64.decode(bytes, Base64.DEFAULT));
                }
                return true;
            }
        });
    }

    /** The parts become the file, if all of them are there. */
    @JavascriptInterface
    public void write(int number, final String name, final double time, final int part, final double length) {
        queue(number, new Change() {
            @Override
            public boolean make() throws IOException {
                File whole = folders.place(PART + part);
                try (FileOutputStream file = new FileOutputStream(whole, true)) {
                    file.getFD().sync();
                }
                if (whole.length() != (long) length) {
                    whole.delete();
                    return false;
                }
                return put(whole, name, time);
            }
        });
    }

    @JavascriptInterface
    public void copy(int number, final String from, final String to, final double time) {
        queue(number, new Change() {
            @Override
            public boolean make() throws IOException {
                File copy = folders.place(PART + "copy");
                try (FileInputStream in = new FileInputStream(folders.place(from));
                     FileOutputStream out = new FileOutputStream(copy)) {
                    pour(in, out);
                    out.getFD().sync();
                }
                return put(copy, to, time);
            }
        });
    }

    /** What lies there may be `kept` under another name: then it has that one first, or nothing moves. */
    @JavascriptInterface
    public void move(int number, final String from, final String to, final double time, final String kept, final double keptTime) {
        queue(number, new Change() {
            @Override
            public boolean make() throws IOException {
                if (!kept.isEmpty() && !put(folders.place(to), kept, keptTime)) return false;
                if (put(folders.place(from), to, time)) return true;
                if (!kept.isEmpty()) folders.place(kept).renameTo(folders.place(to));
                return false;
            }
        });
    }

    @JavascriptInterface
    public void delete(int number, final String name) {
        queue(number, new Change() {
            @Override
            public boolean make() {
                File file = folders.place(name);
                return !file.exists() || file.delete();
            }
        });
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

    private boolean put(File whole, String name, double time) {
        whole.setLastModified((long) time);
        return whole.renameTo(folders.place(name));
    }
}
