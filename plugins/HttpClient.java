package com.telmarin.orvanta.network;

import com.facebook.react.modules.network.OkHttpClientProvider;
import java.io.IOException;
import java.util.concurrent.TimeUnit;
import okhttp3.Interceptor;
import okhttp3.MediaType;
import okhttp3.OkHttpClient;
import okhttp3.Request;
import okhttp3.RequestBody;
import okhttp3.Response;
import okio.BufferedSink;

/** The client for React Native's requests, images and sockets. */
public final class HttpClient {
  /** Must run before React Native creates its clients. */
  public static void install() {
    OkHttpClientProvider.setOkHttpClientFactory(HttpClient::create);
  }

  private static OkHttpClient create() {
    return OkHttpClientProvider.createClientBuilder()
        // After a change of network, every request would wait for a connection that is dead. With a shorter
        // interval, slow uploads fail, because the reply to a ping waits behind their data.
        .pingInterval(20, TimeUnit.SECONDS)
        .addInterceptor(HttpClient::sendBodyOnce)
        .build();
  }

  /** If a connection breaks, OkHttp would silently repeat a request that the server may have processed. */
  private static Response sendBodyOnce(Interceptor.Chain chain) throws IOException {
    Request request = chain.request();
    RequestBody body = request.body();
    if (body == null) return chain.proceed(request);
    return chain.proceed(request.newBuilder().method(request.method(), new OneShotBody(body)).build());
  }

  private static final class OneShotBody extends RequestBody {
    private final RequestBody body;

    OneShotBody(RequestBody body) {
      this.body = body;
    }

    @Override
    public boolean isOneShot() {
      return true;
    }

    @Override
    public MediaType contentType() {
      return body.contentType();
    }

    @Override
    public long contentLength() throws IOException {
      return body.contentLength();
    }

    @Override
    public void writeTo(BufferedSink sink) throws IOException {
      body.writeTo(sink);
    }
  }
}
