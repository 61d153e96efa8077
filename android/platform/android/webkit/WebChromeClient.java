package android.webkit;

import android.net.Uri;

public class WebChromeClient {
    public abstract static class FileChooserParams {}
    public boolean onShowFileChooser(WebView view, ValueCallback<Uri[]> wanted, FileChooserParams what) { return false; }
}
