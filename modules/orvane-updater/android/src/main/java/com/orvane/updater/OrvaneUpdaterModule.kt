@file:Suppress("DEPRECATION") // What replaces it is missing on older phones.

package com.orvane.updater

import android.content.Intent
import android.content.pm.PackageInfo
import android.content.pm.PackageManager
import android.net.Uri
import android.os.Build
import android.provider.Settings
import androidx.core.content.FileProvider
import expo.modules.kotlin.exception.CodedException
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition
import java.io.File
import java.net.URI
import java.security.MessageDigest

/** Lets the system's installer read the downloaded package. The app's manifest names it. */
class UpdatesProvider : FileProvider()

/** What the app's updater needs of Android. Files are given as "file:" addresses. */
class OrvaneUpdaterModule : Module() {
  private val context get() = appContext.reactContext ?: throw Exceptions.ReactContextLost()
  private val packages get() = context.packageManager

  override fun definition() = ModuleDefinition {
    Name("OrvaneUpdater")

    Function("canInstall") {
      Build.VERSION.SDK_INT < Build.VERSION_CODES.O || packages.canRequestPackageInstalls()
    }

    Function("openInstallSettings") {
      open(Intent(Settings.ACTION_MANAGE_UNKNOWN_APP_SOURCES, Uri.parse("package:${context.packageName}")))
    }

    Function("install") { file: String ->
      val download = File(URI(file))
      if (!download.exists()) throw CodedException("The download is gone. Try again.")
      val address = FileProvider.getUriForFile(context, "${context.packageName}.updates", download)
      open(
        Intent(Intent.ACTION_VIEW)
          .setDataAndType(address, "application/vnd.android.package-archive")
          .addFlags(Intent.FLAG_GRANT_READ_URI_PERMISSION)
      )
    }

    // Not on the queue that all modules share: every call to the hub would wait until the package is read.
    AsyncFunction("inspect") { file: String ->
      val download = File(URI(file))
      // Null for what is no package. Its checksum then says what is wrong.
      val info = packages.getPackageArchiveInfo(download.path, SIGNERS)
      mapOf(
        "sha256" to sha256 { download.forEachBlock { block, size -> it.update(block, 0, size) } },
        "packageName" to info?.packageName.orEmpty(),
        "versionName" to info?.versionName.orEmpty(),
        "versionCode" to info?.versionCode,
        "signers" to info?.let(::signersOf).orEmpty()
      )
    }.runOnQueue(appContext.backgroundCoroutineScope)

    AsyncFunction("ownSigners") {
      signersOf(packages.getPackageInfo(context.packageName, SIGNERS))
    }

    // In the app's own storage: a checked package must stay as it is until it is installed.
    Function("updatesDirectory") {
      Uri.fromFile(File(context.cacheDir, "updates").apply { mkdirs() }).toString()
    }
  }

  private fun open(page: Intent) = context.startActivity(page.addFlags(Intent.FLAG_ACTIVITY_NEW_TASK))
}

// Some versions of Android fill in the signers of a file only when they are asked in the old way as well.
private const val SIGNERS = PackageManager.GET_SIGNING_CERTIFICATES or PackageManager.GET_SIGNATURES

/** The present certificates only: a key that was replaced must not vouch for a package. */
private fun signersOf(info: PackageInfo): List<String> {
  val present = if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.P) info.signingInfo?.apkContentsSigners else null
  return (present ?: info.signatures).orEmpty().map { signer -> sha256 { it.update(signer.toByteArray()) } }
}

private fun sha256(read: (MessageDigest) -> Unit) =
  MessageDigest.getInstance("SHA-256").also(read).digest().joinToString("") { "%02x".format(it) }
