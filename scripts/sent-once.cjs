const { withMainApplication } = require('expo/config-plugins');

const start = `    loadReactNative(this)
`;
const startSendingOnce = `    val network = com.facebook.react.modules.network.OkHttpClientProvider
    val cache = okhttp3.Cache(java.io.File(cacheDir, "http-cache"), 10L * 1024 * 1024)
    network.setOkHttpClientFactory {
      network.createClientBuilder().cache(cache).addInterceptor { chain ->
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
 * Sends requests with a body only once. When a connection breaks, OkHttp retries by itself, and the platform
 * would carry out a purchase twice. All clients share one cache: two would damage each other's files.
 */
module.exports = (config) =>
  withMainApplication(config, (mod) => {
    const { contents } = mod.modResults;
    if (!contents.includes(startSendingOnce)) {
      mod.modResults.contents = contents.replace(start, startSendingOnce);
    }
    return mod;
  });
