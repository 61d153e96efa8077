package android.content;

import android.net.Uri;
import android.os.Parcelable;
import java.util.Map;
import java.util.TreeMap;

public class Intent {
    public static final String ACTION_VIEW = "android.intent.action.VIEW";
    public static final String ACTION_SEND = "android.intent.action.SEND";
    public static final String ACTION_GET_CONTENT = "android.intent.action.GET_CONTENT";
    public static final String ACTION_CREATE_DOCUMENT = "android.intent.action.CREATE_DOCUMENT";
    public static final String CATEGORY_OPENABLE = "android.intent.category.OPENABLE";
    public static final String EXTRA_TEXT = "android.intent.extra.TEXT";
    public static final String EXTRA_TITLE = "android.intent.extra.TITLE";
    public static final String EXTRA_STREAM = "android.intent.extra.STREAM";
    public static final int FLAG_GRANT_READ_URI_PERMISSION = 1;

    private final Map<String, Object> parts = new TreeMap<>();
    private final Uri address;

    public Intent(String action) { this(action, null); }
    public Intent(String action, Uri address) {
        this.address = address;
        parts.put("action", action);
        if (address != null) parts.put("address", address);
    }
    public static Intent createChooser(Intent target, CharSequence title) { return target.putExtra("title", title.toString()); }
    public Uri getData() { return address; }
    public Intent addCategory(String category) { return this; }
    public Intent setType(String type) { return putExtra("type", type); }
    public Intent putExtra(String name, String value) {
        parts.put(name, value);
        return this;
    }
    public Intent putExtra(String name, Parcelable value) {
        parts.put(name, value);
        return this;
    }
    public Intent addFlags(int flags) { return this; }
    public void setClipData(ClipData data) {}
    @Override public String toString() { return parts.toString(); }
}
