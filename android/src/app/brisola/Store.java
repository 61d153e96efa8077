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
    private int failed;  // the last step that did

    Store(Folders folders, WebView page) {
        this.folders = folders;
        this.page = page;
    }

    private interface Change {
        boolean make() throws IOException;
    }

    // In the order of the calls. What fails takes along the rest of its step.
    private void queue(final int step, final Change change) {
        WRITER.execute(new Runnable() {
            @Override
            public void run() {
                try {
                    if (step != failed && !change.make()) failed = step;
                } catch (IOException error) {
                    Log.w("Brisola", error);
                    failed = step;
                }
            }
        });
    }

    /** The page hears whether all of this step was made. */
    @JavascriptInterface
    public void end(final int step) {
        WRITER.execute(new Runnable() {
            @Override
            public void run() {
                if (step == failed) dropParts();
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

    /** Name and time of each file, with spaces between, once all that an earlier page asked for is done. */
    @JavascriptInterface
    public String open() throws Exception {
        return WRITER.submit(new Callable<String>() {
            @Override
            public String call() {
                failed = 0;
                dropParts();
                StringBuilder list = new StringBuilder();
                for (File folder : new File[] {folders.careers, folders.others})
                    for (File file : folder.listFiles()) {
                        File place = folders.place(file.getName());
                        if (!place.equals(file) && file.renameTo(place) && folder == folders.careers) continue;  // it comes with the others
                        list.append(file.getName()).append(' ').append(timeOf(place)).append(' ');
                    }
                return list.toString().trim();
            }
        }).get();
    }

    @JavascriptInterface
    public void add(int step, final int part, final String bytes) {
        queue(step, new Change() {
            @Override
            public boolean make() throws IOException {
                try (FileOutputStream file = new FileOutputStream(folders.place(PART + part), true)) {
                    file.write(Base64.decode(bytes, Base64.DEFAULT));
                }
                return true;
            }
        });
    }

    @JavascriptInterface
    public void copy(int step, final String from, final int part) {
        queue(step, new Change() {
            @Override
            public boolean make() throws IOException {
                try (FileInputStream in = new FileInputStream(folders.place(from));
                     FileOutputStream out = new FileOutputStream(folders.place(PART + part))) {
                    pour(in, out);
                }
                return true;
            }
        });
    }

    /** What was added or copied becomes the file. */
    @JavascriptInterface
    public void write(int step, final String name, final double time, final int part) {
        queue(step, new Change() {
            @Override
            public boolean make() throws IOException {
                File whole = folders.place(PART + part);
                try (FileOutputStream file = new FileOutputStream(whole, true)) {
                    file.getFD().sync();
                }
                whole.setLastModified((long) time);
                return whole.renameTo(folders.place(name));
            }
        });
    }

    @JavascriptInterface
    public void delete(int step, final String name) {
        queue(step, new Change() {
            @Override
            public boolean make() {
                File file = folders.place(name);
                return !file.exists() || file.delete();
            }
        });
    }

    // Their page went before they were whole, or the phone is full.
    private void dropParts() {
        for (File folder : new File[] {folders.careers, folders.others})
            for (File file : folder.listFiles())
                if (file.getName().startsWith(PART)) file.delete();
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
