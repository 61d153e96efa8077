package android.content;

import java.io.File;
import phone.Phone;

public abstract class Context {
    private static File folder(String name) {
        File folder = new File(Phone.folder, name);
        folder.mkdirs();
        return folder;
    }
    public android.content.res.AssetManager getAssets() { return new android.content.res.AssetManager(); }
    public File getCacheDir() { return folder("cache"); }
    public File getFilesDir() { return folder("files"); }
    public File getNoBackupFilesDir() { return folder("no_backup"); }
    public ContentResolver getContentResolver() { return new ContentResolver(); }
    public void startActivity(Intent intent) { Phone.say("intent " + intent); }
}
