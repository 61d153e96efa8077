package android.provider;

import android.content.ContentResolver;
import android.net.Uri;
import java.io.File;

public final class DocumentsContract {
    public static boolean deleteDocument(ContentResolver content, Uri place) {
        return new File(place.getPath()).delete();
    }
}
