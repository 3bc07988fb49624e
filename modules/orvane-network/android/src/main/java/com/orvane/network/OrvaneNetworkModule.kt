package com.orvane.network

import android.net.ConnectivityManager
import android.net.Network
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

/** Tells when the phone loses its network, and when it has one again. */
class OrvaneNetworkModule : Module() {
  private val networks
    get() = (appContext.reactContext ?: throw Exceptions.ReactContextLost())
      .getSystemService(ConnectivityManager::class.java)

  private val watch = object : ConnectivityManager.NetworkCallback() {
    private var used: Network? = null

    override fun onAvailable(network: Network) {
      // Android says nothing of the old network when another takes its place. What was open there is of no use any more.
      if (used != null && used != network) tell(false)
      used = network
      tell(true)
    }

    override fun onLost(network: Network) {
      used = null
      tell(false)
    }
  }

  override fun definition() = ModuleDefinition {
    Name("OrvaneNetwork")
    Events("change")
    OnStartObserving {
      // The callback keeps quiet for as long as there is no network.
      tell(networks.activeNetwork != null)
      networks.registerDefaultNetworkCallback(watch)
    }
    OnStopObserving { networks.unregisterNetworkCallback(watch) }
    OnDestroy {
      // The app may begin anew in the same process. Android complains when nobody has observed.
      runCatching { networks.unregisterNetworkCallback(watch) }
    }
  }

  private fun tell(online: Boolean) = sendEvent("change", mapOf("online" to online))
}
