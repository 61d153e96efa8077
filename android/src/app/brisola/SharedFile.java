package app.brisola;

import android.content.ContentProvider;
import android.content.ContentValues;
import android.content.Context;
import android.database.Cursor;
import android.database.MatrixCursor;
import android.net.Uri;
import android.os.ParcelFileDescriptor;
import android.provider.OpenableColumns;
import java.io.File;
import java.io.FileNotFoundException;

/** Lets the app that the player shares with read the one file that he shares. */
public final class SharedFile extends ContentProvider {
    static File place(Context context) {
        return new File(context.getCacheDir(), "shared");
    }

    // Each time another: some apps remember what they saw under an address.
    static Uri addressOf(String name) {
        return Uri.parse("content://app.brisola.shared/" + System.currentTimeMillis() + "/" + Uri.encode(name));
    }

    @Override
    public boolean onCreate() {
        return true;
    }

    @Override
    public String getType(Uri address) {
        return address.getLastPathSegment().endsWith(".png") ? "image/png" : "text/plain";
    }

    @Override
    public ParcelFileDescriptor openFile(Uri address, String mode) throws FileNotFoundException {
        return ParcelFileDescriptor.open(place(getContext()), ParcelFileDescriptor.MODE_READ_ONLY);
    }

    @Override
    public Cursor query(Uri address, String[] columns, String which, String[] values, String order) {
        MatrixCursor answer = new MatrixCursor(new String[] {OpenableColumns.DISPLAY_NAME, OpenableColumns.SIZE});
        answer.addRow(new Object[] {address.getLastPathSegment(), place(getContext()).length()});
        return answer;
    }

    @Override
    public Uri insert(Uri address, ContentValues values) {
        return null;
    }

    @Override
    public int update(Uri address, ContentValues values, String which, String[] arguments) {
        return 0;
    }

    @Override
    public int delete(Uri address, String which, String[] arguments) {
        return 0;
    }
}
