const { withMainApplication } = require('expo/config-plugins');

const start = `    loadReactNative(this)
`;
const startWithClient = `    val network = com.facebook.react.modules.network.OkHttpClientProvider
    val cache = okhttp3.Cache(java.io.File(cacheDir, "http-cache"), 10L * 1024 * 1024)
    val seconds = java.util.concurrent.TimeUnit.SECONDS
    network.setOkHttpClientFactory {
      val client = network.createClientBuilder().connectTimeout(10, seconds).pingInterval(25, seconds)
      client.dispatcher(okhttp3.Dispatcher().apply { maxRequestsPerHost = 20 })
      client.addNetworkInterceptor { chain ->
        val response = chain.proceed(chain.request())
        if (response.header("Set-Cookie") == null) response
        else response.newBuilder().header("Cache-Control", "no-store").build()
      }
      client.cache(cache).addInterceptor { chain ->
        val request = chain.request()
        val sentOnce = request.body?.let { body ->
          object : okhttp3.RequestBody() {
            override fun contentType() = body.contentType()
            override fun contentLength() = body.contentLength()
            override fun writeTo(sink: okio.BufferedSink) = body.writeTo(sink)
            override fun isOneShot() = true
          }
        }
        chain.proceed(request.newBuilder().method(request.method, sentOnce).build())
      }.build()
    }
${start}`;

/**
 * How the phone sends requests:
 * - Those with a body only once. When a connection breaks, OkHttp retries by itself, and the platform would carry
 *   out a purchase twice.
 * - With time limits, which React Native leaves out. Requests would go on using a connection that died silently,
 *   and wait for an address that never answers (often the IPv6 one) instead of trying the next. Two pings fit
 *   into the minute that a request may take; more frequent ones would break slow downloads.
 * - Up to 20 at a time, not 5: on the return to the app all open pages refetch, and a door would open only after
 *   them.
 * - With one cache for all clients: two would damage each other's files. Responses that set a cookie stay out:
 *   OkHttp would set it again with each use, and an old session would replace the member's.
 */
module.exports = (config) =>
  withMainApplication(config, (mod) => {
    const { contents } = mod.modResults;
    if (!contents.includes(startWithClient)) {
      mod.modResults.contents = contents.replace(start, startWithClient);
    }
    return mod;
  });
