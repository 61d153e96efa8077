package android.webkit;

import java.io.InputStream;
import java.util.Map;

public class WebResourceResponse {
    public final String type;
    public final int status;
    public final InputStream data;

    public WebResourceResponse(String type, String encoding, int status, String reason, Map<String, String> headers, InputStream data) {
        this.type = encoding == null ? type : type + "; charset=" + encoding;
        this.status = status;
        this.data = data;
    }
}
