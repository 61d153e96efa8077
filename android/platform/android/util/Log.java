package android.util;

public final class Log {
    public static int w(String tag, Throwable error) {
        System.err.println(tag + ": " + error);
        return 0;
    }
}
