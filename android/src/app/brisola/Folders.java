package app.brisola;

import java.io.File;

/**
 * Where the game's files lie. Saves, album and hall are part of the phone's backup, which takes 25 MB: their
 * copies lie where it doesn't look.
 */
final class Folders {
    final File careers, copies;

    Folders(File backedUp, File alone) {
        careers = new File(backedUp, "game");
        copies = new File(alone, "game");
        careers.mkdirs();
        copies.mkdirs();
    }

    File place(String name) {
        return new File(name.endsWith(".bak") ? copies : careers, name);
    }
}
