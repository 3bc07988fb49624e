package com.orvane.network

import android.app.Application
import android.content.Context
import com.facebook.react.modules.network.OkHttpClientProvider
import com.facebook.react.modules.websocket.WebSocketModule
import expo.modules.core.interfaces.ApplicationLifecycleListener
import expo.modules.core.interfaces.Package
import java.util.concurrent.TimeUnit

/**
 * A connection may die without a word, as when the Wi-Fi has lost the Internet. All requests share one, and would go into
 * it for a quarter of an hour. So it is asked every few seconds whether it is alive. The app watches its sockets itself:
 * they stay open in the background, where that would cost power.
 */
class OrvaneNetworkPackage : Package {
  override fun createApplicationLifecycleListeners(context: Context): List<ApplicationLifecycleListener> = listOf(
    object : ApplicationLifecycleListener {
      override fun onCreate(application: Application) {
        // They keep no answers on the disk, as one cache can't be shared, and the app remembers what it has read.
        OkHttpClientProvider.setOkHttpClientFactory {
          OkHttpClientProvider.createClientBuilder().pingInterval(10, TimeUnit.SECONDS).build()
        }
        WebSocketModule.setCustomClientBuilder { it.pingInterval(0, TimeUnit.SECONDS) }
      }
    }
  )
}
