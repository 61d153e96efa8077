package phone;

import android.app.Activity;
import android.content.Intent;
import android.net.Uri;
import android.webkit.JavascriptInterface;
import android.webkit.ValueCallback;
import android.webkit.WebResourceResponse;
import android.webkit.WebView;
import com.sun.net.httpserver.HttpExchange;
import com.sun.net.httpserver.HttpServer;
import java.io.File;
import java.io.IOException;
import java.io.OutputStream;
import java.lang.reflect.InvocationTargetException;
import java.lang.reflect.Method;
import java.net.InetSocketAddress;
import java.net.URLDecoder;
import java.nio.charset.StandardCharsets;
import java.util.concurrent.Callable;
import java.util.concurrent.ExecutorService;
import java.util.concurrent.Executors;
import java.util.concurrent.LinkedBlockingQueue;
import java.util.concurrent.TimeUnit;

/**
 * A phone to try the app on: its window is a browser that tests/browser/PhoneTest.mjs opens, and what the
 * two say to each other goes through a small server.
 *
 *     java phone.Phone ASSETS FOLDER app.brisola.GameActivity
 */
public final class Phone {
    public static File assets, folder;
    public static WebView page;
    public static Activity activity;

    private static final ExecutorService MAIN = Executors.newSingleThreadExecutor();
    private static final LinkedBlockingQueue<String> SAID = new LinkedBlockingQueue<>();

    public static void onMain(Runnable action) {
        MAIN.execute(() -> {
            try {
                action.run();
            } catch (RuntimeException error) {
                error.printStackTrace();
            }
        });
    }

    /** A line for the test: "script 3 phoneBack()", "intent …". */
    public static void say(String line) {
        SAID.add(line.replace('\n', ' '));
    }

    public static void main(String[] arguments) throws Exception {
        assets = new File(arguments[0]);
        folder = new File(arguments[1]);
        HttpServer server = HttpServer.create(new InetSocketAddress("localhost", 0), 0);
        server.setExecutor(Executors.newCachedThreadPool());
        server.createContext("/", Phone::serve);
        server.start();
        Class<?> app = Class.forName(arguments[2]);
        MAIN.submit(() -> {
            activity = (Activity) app.getDeclaredConstructor().newInstance();
            activity.create();
            return null;
        }).get();
        System.out.println(server.getAddress().getPort());
    }

    private static void serve(HttpExchange call) throws IOException {
        String[] path = call.getRequestURI().getPath().split("/");
        String body = new String(call.getRequestBody().readAllBytes(), StandardCharsets.UTF_8);
        int status = 200;
        byte[] answer = new byte[0];
        try {
            switch (path[1]) {
                case "get": {  // what the page asks for
                    WebResourceResponse response = page.client.shouldInterceptRequest(page, () -> Uri.parse(body));
                    if (response == null) {  // the network is asked
                        status = 204;
                        break;
                    }
                    status = response.status;
                    call.getResponseHeaders().add("X-Type", response.type);
                    answer = response.data.readAllBytes();
                    break;
                }
                case "call": answer = call(page.objects.get(path[2]), path[3], body).getBytes(StandardCharsets.UTF_8); break;
                case "said": {  // what there is to do, or nothing for a while
                    String line = SAID.poll(1, TimeUnit.SECONDS);
                    answer = (line == null ? "" : line).getBytes(StandardCharsets.UTF_8);
                    break;
                }
                case "answer": page.answer(Integer.parseInt(path[2]), body); break;
                case "back": onMain(activity::onBackPressed); break;
                case "pause": onMain(activity::pause); break;
                case "place": onMain(() -> activity.finishRequest(new Intent(Intent.ACTION_VIEW, Uri.parse("file://" + body)))); break;
                case "choose": answer = choose(body).getBytes(StandardCharsets.UTF_8); break;
                default: status = 404;
            }
        } catch (Exception error) {
            error.printStackTrace();
            status = 500;
        }
        call.sendResponseHeaders(status, answer.length == 0 ? -1 : answer.length);
        try (OutputStream out = call.getResponseBody()) {
            out.write(answer);
        }
    }

    // Only what the app lets the page call. A value a line, as in an address.
    private static String call(Object object, String name, String body) throws Exception {
        String[] values = body.isEmpty() ? new String[0] : body.split("\n", -1);
        for (Method method : object.getClass().getMethods()) {
            if (!method.getName().equals(name) || !method.isAnnotationPresent(JavascriptInterface.class)) continue;
            Object[] given = new Object[values.length];
            for (int i = 0; i < given.length; ++i) {
                String value = URLDecoder.decode(values[i], "UTF-8");
                Class<?> type = method.getParameterTypes()[i];
                given[i] = type == int.class ? (Object) (int) Double.parseDouble(value)
                    : type == boolean.class ? (Object) Boolean.parseBoolean(value) : value;
            }
            method.setAccessible(true);
            try {
                return String.valueOf(method.invoke(object, given));
            } catch (InvocationTargetException error) {
                throw (Exception) error.getCause();
            }
        }
        throw new NoSuchMethodException(name);
    }

    // The page wants a file: the app asks the phone for it, whose player takes the given one.
    private static String choose(String path) throws Exception {
        LinkedBlockingQueue<String> chosen = new LinkedBlockingQueue<>();
        ValueCallback<Uri[]> answer = files -> chosen.add(files == null ? "" : files[0].getPath());
        MAIN.submit((Callable<Boolean>) () -> page.chrome.onShowFileChooser(page, answer, null)).get();
        onMain(() -> activity.finishRequest(new Intent(Intent.ACTION_VIEW, Uri.parse("file://" + path))));
        return chosen.take();
    }
}
