package app.brisola;

import android.content.res.AssetManager;
import android.net.Uri;
import android.webkit.WebResourceResponse;
import java.io.BufferedReader;
import java.io.ByteArrayInputStream;
import java.io.FileInputStream;
import java.io.IOException;
import java.io.InputStream;
import java.io.InputStreamReader;
import java.util.Collections;
import java.util.Map;

/** Answers what the page asks for out of the package. The network is asked for one address at most. */
final class Site {
    // Kept for such pages by Android's makers: nobody else answers there.
    static final String HOST = "appassets.androidplatform.net";

    // Nothing changes under a page that is open, and flags that were asked for anew would come late each time.
    private static final Map<String, String> HEADERS = Collections.singletonMap("Cache-Control", "max-age=31536000");
    private static final String[] TYPES = {
        "html", "text/html", "js", "text/javascript", "css", "text/css", "json", "application/json",
        "wasm", "application/wasm", "svg", "image/svg+xml", "png", "image/png", "webp", "image/webp",
        "woff2", "font/woff2", "mp3", "audio/mpeg", "txt", "text/plain", "webmanifest", "application/manifest+json"};

    private final AssetManager assets;
    private final Folders folders;
    private final String telemetry;  // of the package's builder; empty for none

    Site(AssetManager assets, Folders folders) {
        this.assets = assets;
        this.folders = folders;
        telemetry = lineOf("telemetry.txt");
    }

    private String lineOf(String name) {
        try (BufferedReader file = new BufferedReader(new InputStreamReader(assets.open(name), "UTF-8"))) {
            String line = file.readLine();
            return line == null ? "" : line;
        } catch (IOException error) {
            return "";
        }
    }

    /** Null: the page may ask the network. */
    WebResourceResponse answer(Uri address) {
        if (!telemetry.isEmpty() && telemetry.equals(address.toString())) return null;
        InputStream file = HOST.equals(address.getHost()) ? open(address.getPath()) : null;
        if (file == null)
            return new WebResourceResponse("text/plain", "utf-8", 404, "Not Found", HEADERS, new ByteArrayInputStream(new byte[0]));
        String type = typeOf(address.getPath());
        return new WebResourceResponse(type, type.startsWith("text/") ? "utf-8" : null, 200, "OK", HEADERS, file);
    }

    private InputStream open(String path) {
        try {
            return path.startsWith("/files/") ? new FileInputStream(folders.find(path.substring(7))) : assets.open("site" + path);
        } catch (IOException error) {
            return null;
        }
    }

    static String typeOf(String path) {
        String ending = path.substring(path.lastIndexOf('.') + 1);
        for (int i = 0; i < TYPES.length; i += 2)
            if (TYPES[i].equals(ending)) return TYPES[i + 1];
        return "application/octet-stream";
    }
}
