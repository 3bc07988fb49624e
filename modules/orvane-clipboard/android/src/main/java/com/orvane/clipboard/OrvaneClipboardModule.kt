package com.orvane.clipboard

import android.content.ClipData
import android.content.ClipboardManager
import android.content.Context
import android.os.PersistableBundle
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

/** Android shows what is copied, and keyboards remember it, unless it is marked as sensitive. */
class OrvaneClipboardModule : Module() {
  private val context get() = appContext.reactContext ?: throw Exceptions.ReactContextLost()

  override fun definition() = ModuleDefinition {
    Name("OrvaneClipboard")

    AsyncFunction("copySecret") { text: String ->
      val clip = ClipData.newPlainText(null, text)
      clip.description.extras = PersistableBundle().apply { putBoolean(IS_SENSITIVE, true) }
      (context.getSystemService(Context.CLIPBOARD_SERVICE) as ClipboardManager).setPrimaryClip(clip)
    }
  }
}

// The constant for it is newer than the oldest Android on which the app runs, and keyboards read it there too.
private const val IS_SENSITIVE = "android.content.extra.IS_SENSITIVE"
