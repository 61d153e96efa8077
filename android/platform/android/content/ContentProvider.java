package android.content;

import android.database.Cursor;
import android.net.Uri;
import android.os.ParcelFileDescriptor;

public abstract class ContentProvider {
    public final Context getContext() { return phone.Phone.activity; }
    public abstract boolean onCreate();
    public abstract String getType(Uri address);
    public abstract Cursor query(Uri address, String[] columns, String which, String[] values, String order);
    public abstract Uri insert(Uri address, ContentValues values);
    public abstract int update(Uri address, ContentValues values, String which, String[] arguments);
    public abstract int delete(Uri address, String which, String[] arguments);
    public ParcelFileDescriptor openFile(Uri address, String mode) throws java.io.FileNotFoundException { return null; }
}
