package com.orvane.network

import android.app.Application
import android.content.Context
import com.facebook.react.modules.network.OkHttpClientProvider
import com.facebook.react.modules.websocket.WebSocketModule
import expo.modules.core.interfaces.ApplicationLifecycleListener
import expo.modules.core.interfaces.Package
import java.util.concurrent.TimeUnit

/** The app gives up a read soon after that. */
private const val SILENCE_S = 25
/** A socket whose other end does not answer by the next ping has died, and is closed. */
private const val PING_S = 30L

/**
 * A connection may die without a word, as when the Wi-Fi has lost the Internet. All requests share one, and would go into
 * it for a quarter of an hour. So a read ends that hears nothing for long, and the client then looks whether the connection
 * is alive. A ping every few seconds would also end a slow one, as its answer waits behind a long page or a picture.
 */
class OrvaneNetworkPackage : Package {
  override fun createApplicationLifecycleListeners(context: Context): List<ApplicationLifecycleListener> = listOf(
    object : ApplicationLifecycleListener {
      override fun onCreate(application: Application) {
        // They keep no answers on the disk, as one cache can't be shared, and the app remembers what it has read.
        OkHttpClientProvider.setOkHttpClientFactory {
          OkHttpClientProvider.createClientBuilder()
            .addInterceptor { chain ->
              val request = chain.request()
              // A change may wait for a computer, and longer.
              val patient = if (request.method == "GET") chain.withReadTimeout(SILENCE_S, TimeUnit.SECONDS) else chain
              patient.proceed(request)
            }
            .build()
        }
        // A socket has a connection of its own.
        WebSocketModule.setCustomClientBuilder { it.pingInterval(PING_S, TimeUnit.SECONDS) }
      }
    }
  )
}
