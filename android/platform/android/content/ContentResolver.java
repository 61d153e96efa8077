package android.content;

import android.net.Uri;
import java.io.IOException;
import java.io.InputStream;
import java.io.OutputStream;
import java.nio.file.Files;
import java.nio.file.Paths;
import java.nio.file.StandardOpenOption;

public class ContentResolver {
    public InputStream openInputStream(Uri place) throws IOException {
        return Files.newInputStream(Paths.get(place.getPath()));
    }
    public OutputStream openOutputStream(Uri place, String mode) throws IOException {
        return Files.newOutputStream(Paths.get(place.getPath()), StandardOpenOption.CREATE,
            mode.contains("t") ? StandardOpenOption.TRUNCATE_EXISTING : StandardOpenOption.WRITE);
    }
}
