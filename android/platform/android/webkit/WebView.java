package android.webkit;

import android.content.Context;
import android.view.ViewGroup;
import java.util.Map;
import java.util.concurrent.ConcurrentHashMap;
import phone.Phone;

public class WebView extends ViewGroup {
    public final Map<String, Object> objects = new ConcurrentHashMap<>();
    public WebViewClient client;
    public WebChromeClient chrome;
    private final Map<Integer, ValueCallback<String>> asked = new ConcurrentHashMap<>();
    private int last;

    public WebView(Context context) { Phone.page = this; }
    public WebSettings getSettings() { return new WebSettings(); }
    public void setWebViewClient(WebViewClient client) { this.client = client; }
    public void setWebChromeClient(WebChromeClient client) { chrome = client; }
    public void addJavascriptInterface(Object object, String name) { objects.put(name, object); }
    public void loadUrl(String address) { Phone.say("open " + address); }
    public void evaluateJavascript(String script, ValueCallback<String> answer) {
        if (answer != null) asked.put(++last, answer);
        Phone.say("script " + (answer == null ? 0 : last) + " " + script);
    }
    public void answer(int number, String value) {
        ValueCallback<String> waiting = asked.remove(number);
        if (waiting != null) Phone.onMain(() -> waiting.onReceiveValue(value));
    }
    public void onPause() {}
    public void onResume() {}
    public void destroy() {}
}
