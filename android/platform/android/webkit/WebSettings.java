package android.webkit;

public class WebSettings {
    public void setJavaScriptEnabled(boolean on) {}
    public void setDomStorageEnabled(boolean on) {}
    public void setMediaPlaybackRequiresUserGesture(boolean requires) {}
    public void setTextZoom(int percent) {}
    public void setBuiltInZoomControls(boolean on) {}
    public void setDisplayZoomControls(boolean on) {}
}
