package android.app;

import android.content.Context;
import android.content.Intent;
import android.os.Bundle;
import phone.Phone;

public class Activity extends Context {
    public static final int RESULT_OK = -1;
    private int request;

    public final void create() { onCreate(null); }
    public final void pause() { onPause(); }
    public final void finishRequest(Intent answer) { onActivityResult(request, RESULT_OK, answer); }

    protected void onCreate(Bundle state) {}
    protected void onPause() {}
    protected void onResume() {}
    protected void onDestroy() {}
    public void onBackPressed() {}
    protected void onActivityResult(int request, int result, Intent answer) {}
    public void startActivityForResult(Intent intent, int request) {
        this.request = request;
        Phone.say("asks " + intent);
    }
    public void recreate() { onCreate(null); }
    public boolean moveTaskToBack(boolean always) {
        Phone.say("left");
        return true;
    }
    public void setContentView(android.view.View view) {}
    public final void runOnUiThread(Runnable action) { Phone.onMain(action); }
}
