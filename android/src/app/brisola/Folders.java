package app.brisola;

import java.io.File;
import java.util.regex.Pattern;

/**
 * Where the game's files lie. The phone's backup takes 25 MB or nothing at all: it looks only where saves, album,
 * hall, settings and packs of names are.
 */
final class Folders {
    // The page writes "/" as "=2F".
    private static final Pattern BACKED_UP = Pattern.compile(
        "=2Fdata=2F(save_[123]\\.json|achievements\\.json|hall\\.json|preferences\\.json|namepacks=2F.*\\.json)");

    final File careers, others;

    Folders(File backedUp, File alone) {
        careers = new File(backedUp, "game");
        others = new File(alone, "game");
        careers.mkdirs();
        others.mkdirs();
    }

    File placeOf(String name) {
        return BACKED_UP.matcher(name).matches() ? careers : others;
    }

    /** Where the content lies; or where a new one does. */
    File find(String content) {
        File place = new File(careers, content);
        return place.exists() ? place : new File(others, content);
    }
}
