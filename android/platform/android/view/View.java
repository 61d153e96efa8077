package android.view;

public class View {
    public static final int OVER_SCROLL_NEVER = 2;

    public void setBackgroundColor(int colour) {}
    public void setOverScrollMode(int mode) {}
    public boolean post(Runnable action) {
        phone.Phone.onMain(action);
        return true;
    }
    public void setKeepScreenOn(boolean on) { phone.Phone.say("awake " + on); }
    public void setFitsSystemWindows(boolean fits) {}
}
