package android.net;

import java.net.URI;

public class Uri implements android.os.Parcelable {
    private final URI address;

    private Uri(URI address) { this.address = address; }
    public static Uri parse(String text) { return new Uri(URI.create(text)); }
    public static String encode(String text) {
        try {
            return java.net.URLEncoder.encode(text, "UTF-8").replace("+", "%20");
        } catch (java.io.UnsupportedEncodingException error) {
            throw new AssertionError(error);
        }
    }
    public String getHost() { return address.getHost(); }
    public String getPath() { return address.getPath(); }
    public String getLastPathSegment() { return getPath().substring(getPath().lastIndexOf('/') + 1); }
    @Override public String toString() { return address.toString(); }
}
