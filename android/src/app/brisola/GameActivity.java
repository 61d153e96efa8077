package app.brisola;

import android.app.Activity;
import android.content.ActivityNotFoundException;
import android.content.ClipData;
import android.content.Intent;
import android.net.Uri;
import android.os.Bundle;
import android.provider.DocumentsContract;
import android.util.Base64;
import android.util.Log;
import android.view.View;
import android.webkit.JavascriptInterface;
import android.webkit.RenderProcessGoneDetail;
import android.webkit.ServiceWorkerClient;
import android.webkit.ServiceWorkerController;
import android.webkit.ValueCallback;
import android.webkit.WebChromeClient;
import android.webkit.WebResourceRequest;
import android.webkit.WebResourceResponse;
import android.webkit.WebSettings;
import android.webkit.WebView;
import android.webkit.WebViewClient;
import android.widget.FrameLayout;
import java.io.File;
import java.io.FileInputStream;
import java.io.FileOutputStream;
import java.io.IOException;
import java.io.InputStream;
import java.io.OutputStream;

/** A window with the game's page in it. web/phone.js is its other half. */
public final class GameActivity extends Activity {
    private static final int CHOSEN_FILE = 1, CHOSEN_PLACE = 2;
    private static final String KEPT = "''", DECLINED = "'declined'", FAILED = "null";  // as the page has it

    private WebView page;
    private ValueCallback<Uri[]> fileWanted;
    private boolean isInFront, isGone;  // he looks; the page's process was ended

    @Override
    protected void onCreate(Bundle state) {
        super.onCreate(state);
        Folders folders = new Folders(getFilesDir(), getNoBackupFilesDir());
        final Site site = new Site(getAssets(), folders);
        // What workers ask for comes here and not to the page's client.
        ServiceWorkerController.getInstance().setServiceWorkerClient(new ServiceWorkerClient() {
            @Override
            public WebResourceResponse shouldInterceptRequest(WebResourceRequest request) {
                return site.answer(request.getUrl());
            }
        });

        page = new WebView(this);
        page.setBackgroundColor(0xff0a0e11);
        page.setWebViewClient(new WebViewClient() {
            @Override
            public WebResourceResponse shouldInterceptRequest(WebView view, WebResourceRequest request) {
                return site.answer(request.getUrl());
            }

            @Override
            public boolean shouldOverrideUrlLoading(WebView view, WebResourceRequest request) {
                if (Site.HOST.equals(request.getUrl().getHost())) return false;
                open(new Intent(Intent.ACTION_VIEW, request.getUrl()));
                return true;
            }

            // Android took the page's memory back: what was saved is opened again, once he looks. Before that
            // it would only be taken again.
            @Override
            public boolean onRenderProcessGone(WebView view, RenderProcessGoneDetail detail) {
                isGone = true;
                if (isInFront) recreate();
                return true;
            }
        });
        page.setWebChromeClient(new WebChromeClient() {
            @Override
            public boolean onShowFileChooser(WebView view, ValueCallback<Uri[]> wanted, FileChooserParams what) {
                answerFile(null);
                fileWanted = wanted;
                // Many apps don't know what kind their files are: the page looks for itself.
                Intent choice = new Intent(Intent.ACTION_GET_CONTENT).addCategory(Intent.CATEGORY_OPENABLE).setType("*/*");
                try {
                    startActivityForResult(choice, CHOSEN_FILE);
                } catch (ActivityNotFoundException error) {
                    Log.w("Brisola", error);
                    answerFile(null);
                }
                return true;
            }
        });
        page.addJavascriptInterface(new Phone(), "phone");
        page.addJavascriptInterface(new Store(folders, page), "phoneFiles");
        WebSettings settings = page.getSettings();
        settings.setJavaScriptEnabled(true);
        settings.setDomStorageEnabled(true);
        settings.setMediaPlaybackRequiresUserGesture(false);
        // As in the browser: two fingers enlarge everything, and nothing stretches at the edges.
        settings.setTextZoom(100);
        settings.setBuiltInZoomControls(true);
        settings.setDisplayZoomControls(false);
        page.setOverScrollMode(View.OVER_SCROLL_NEVER);

        // The page ends where the system's bars and the keyboard begin.
        FrameLayout frame = new FrameLayout(this);
        frame.setFitsSystemWindows(true);
        frame.addView(page);
        setContentView(frame);
        page.loadUrl("https://" + Site.HOST + "/index.html");
    }

    @Override
    protected void onPause() {
        isInFront = false;
        page.onPause();
        super.onPause();
    }

    @Override
    protected void onResume() {
        super.onResume();
        page.onResume();
        isInFront = true;
        if (isGone)
            page.post(new Runnable() {  // an older Android would take this window for a paused one until then
                @Override
                public void run() {
                    recreate();
                }
            });
    }

    @Override
    protected void onDestroy() {
        page.destroy();
        super.onDestroy();
    }

    // The game is asked itself: the page's history skips what was put there before the first touch.
    @Override
    public void onBackPressed() {
        page.evaluateJavascript("phoneBack()", new ValueCallback<String>() {
            @Override
            public void onReceiveValue(String answer) {
                if (!"true".equals(answer)) moveTaskToBack(true);
            }
        });
    }

    @Override
    protected void onActivityResult(int request, int result, Intent answer) {
        Uri chosen = result == RESULT_OK && answer != null ? answer.getData() : null;
        if (request == CHOSEN_FILE) answerFile(chosen);
        if (request == CHOSEN_PLACE) tellKept(chosen == null ? DECLINED : keepAt(chosen) ? KEPT : FAILED);
    }

    private void tellKept(String answer) {
        page.evaluateJavascript("phoneKept(" + answer + ")", null);
    }

    // Where a longer file lies, its end would stay but for the "t". Behind the place stands any app, which fails in
    // its own way.
    private boolean keepAt(Uri place) {
        try (FileInputStream from = new FileInputStream(kept()); OutputStream to = getContentResolver().openOutputStream(place, "wt")) {
            Store.pour(from, to);
            return true;
        } catch (IOException | RuntimeException error) {
            Log.w("Brisola", error);
            dropEmpty(place);
            return false;
        }
    }

    // Android has laid an empty file there, and he would take it for his careers. One that lay there before stays.
    private void dropEmpty(Uri place) {
        try (InputStream left = getContentResolver().openInputStream(place)) {
            if (left.read() < 0) DocumentsContract.deleteDocument(getContentResolver(), place);
        } catch (IOException | RuntimeException error) {
            Log.w("Brisola", error);
        }
    }

    // What he keeps lies here while he chooses a place: Android may end the app meanwhile, and an empty file
    // would be all that he has.
    private File kept() {
        return new File(getCacheDir(), "kept");
    }

    private static boolean write(File place, String base64) {
        try (FileOutputStream file = new FileOutputStream(place)) {
            file.write(Base64.decode(base64, Base64.DEFAULT));
            return true;
        } catch (IOException error) {
            Log.w("Brisola", error);
            return false;
        }
    }

    // The page waits for an answer each time, also for none.
    private void answerFile(Uri file) {
        if (fileWanted != null) fileWanted.onReceiveValue(file == null ? null : new Uri[] {file});
        fileWanted = null;
    }

    private boolean open(Intent intent) {
        try {
            startActivity(intent);
            return true;
        } catch (ActivityNotFoundException error) {
            Log.w("Brisola", error);
            return false;
        }
    }

    /** What the page asks of the phone, on a thread of its own. */
    private final class Phone {
        /** The file is in base64, or empty. */
        @JavascriptInterface
        public boolean share(String title, String text, String name, String type, String file) {
            Intent intent = new Intent(Intent.ACTION_SEND).setType("text/plain");
            if (!text.isEmpty()) intent.putExtra(Intent.EXTRA_TEXT, text);  // or some apps send it instead of the file
            if (!file.isEmpty()) {
                if (!write(SharedFile.place(GameActivity.this), file)) return false;
                Uri address = SharedFile.addressOf(name);
                intent.setType(type).putExtra(Intent.EXTRA_STREAM, address)
                    .addFlags(Intent.FLAG_GRANT_READ_URI_PERMISSION).setClipData(ClipData.newRawUri(null, address));
            }
            return open(Intent.createChooser(intent, title));
        }

        /** Asks him where the file shall lie, and tells the page whether it does. */
        @JavascriptInterface
        public void keep(final String name, String file) {
            final boolean isWritten = write(kept(), file);
            runOnUiThread(new Runnable() {
                @Override
                public void run() {
                    // Android adds ".txt" to the name of whatever is called a text.
                    Intent choice = new Intent(Intent.ACTION_CREATE_DOCUMENT).addCategory(Intent.CATEGORY_OPENABLE)
                        .setType(Site.typeOf(name)).putExtra(Intent.EXTRA_TITLE, name);
                    try {
                        if (isWritten) startActivityForResult(choice, CHOSEN_PLACE);
                        else tellKept(FAILED);
                    } catch (ActivityNotFoundException error) {
                        Log.w("Brisola", error);
                        tellKept(FAILED);
                    }
                }
            });
        }

        @JavascriptInterface
        public void stayAwake(final boolean on) {
            runOnUiThread(new Runnable() {
                @Override
                public void run() {
                    page.setKeepScreenOn(on);
                }
            });
        }

        @JavascriptInterface
        public void leave() {
            runOnUiThread(new Runnable() {
                @Override
                public void run() {
                    moveTaskToBack(true);
                }
            });
        }
    }
}
