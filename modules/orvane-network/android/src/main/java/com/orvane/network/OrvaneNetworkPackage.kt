package com.orvane.network

import android.app.Application
import android.content.Context
import com.facebook.react.modules.network.OkHttpClientProvider
import com.facebook.react.modules.websocket.WebSocketModule
import expo.modules.core.interfaces.ApplicationLifecycleListener
import expo.modules.core.interfaces.Package
import java.io.IOException
import java.net.ProtocolException
import java.net.Socket
import java.net.SocketTimeoutException
import java.util.concurrent.TimeUnit
import okhttp3.Interceptor
import okhttp3.Protocol
import okhttp3.Response
import okhttp3.internal.http2.ConnectionShutdownException
import okhttp3.internal.http2.ErrorCode
import okhttp3.internal.http2.StreamResetException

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
            // IPv6 may lead nowhere. Then the hub's next address gets its turn.
            .connectTimeout(10, TimeUnit.SECONDS)
            .addInterceptor { chain ->
              val request = chain.request()
              // A change may wait for a computer, and longer.
              val patient = if (request.method == "GET") chain.withReadTimeout(SILENCE_S, TimeUnit.SECONDS) else chain
              patient.proceed(request)
            }
            .addNetworkInterceptor { chain -> sendOnce(chain) }
            .build()
        }
        // A socket has a connection of its own.
        WebSocketModule.setCustomClientBuilder { it.pingInterval(PING_S, TimeUnit.SECONDS) }
      }
    }
  )
}

/**
 * When a connection ends before the answer, the client sends the request again by itself, and a message would be there
 * twice. After a `ProtocolException` it never does. The app looks on the hub what became of a change.
 */
private fun sendOnce(chain: Interceptor.Chain): Response {
  if (chain.request().method == "GET") return chain.proceed(chain.request())
  val connection = chain.connection()!!
  // A connection of HTTP/2 is read all the time, so the client knows of its end.
  val hadEnded = connection.protocol() == Protocol.HTTP_1_1 && endedAtRest(connection.socket())
  try {
    return chain.proceed(chain.request())
  } catch (failure: IOException) {
    // A proxy that is about to end a connection says so, and refuses what still comes.
    val neverWent = hadEnded || failure is ConnectionShutdownException ||
      failure is StreamResetException && failure.errorCode == ErrorCode.REFUSED_STREAM
    throw if (neverWent) failure else ProtocolException(failure.message).initCause(failure)
  }
}

/** Some proxies end a connection after five seconds of rest, and the client looks for that only after ten. */
private fun endedAtRest(socket: Socket): Boolean {
  val patience = socket.soTimeout
  try {
    socket.soTimeout = 1
    socket.getInputStream().read()
  } catch (open: SocketTimeoutException) {
    socket.soTimeout = patience
    return false
  } catch (ended: IOException) {
  }
  // Now the client notices, and takes another one.
  socket.close()
  return true
}
