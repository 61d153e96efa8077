package android.view;

public class View {
    public void setBackgroundColor(int colour) {}
    public boolean post(Runnable action) {
        phone.Phone.onMain(action);
        return true;
    }
    public void setKeepScreenOn(boolean on) { phone.Phone.say("awake " + on); }
    public void setFitsSystemWindows(boolean fits) {}
}
