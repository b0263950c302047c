const {
  CodeGenerator,
  withAppBuildGradle,
  withAppDelegate,
  withMainActivity,
  withMainApplication,
  withProjectBuildGradle,
} = require('expo/config-plugins');

const INSERTIONS = [
  {
    // iOS stores no response above 5% of this size, so photos were downloaded again at each visit.
    tag: 'response-cache',
    withFile: withAppDelegate,
    before: /let delegate = ReactNativeDelegate\(\)/,
    code: '    URLCache.shared.diskCapacity = 100_000_000',
  },
  {
    // React must be able to read the notification or link that was tapped. If Android had ended the app, it
    // delivers the tap before React runs.
    tag: 'kept-intents',
    withFile: withMainActivity,
    after: /^class MainActivity/,
    code: `  override fun onNewIntent(intent: android.content.Intent) {
    setIntent(intent)
    super.onNewIntent(intent)
  }`,
  },
  {
    // After a change of the phone's language or display size, Android replaces the activity. Expo ends the old one
    // only after the new one has started, which would leave the app without toasts and photo pickers.
    tag: 'activity-replacement',
    withFile: withMainActivity,
    after: /^class MainActivity/,
    code: `  override fun onDestroy() {
    if (isChangingConfigurations) reactDelegate?.onHostDestroy()
    super.onDestroy()
  }`,
  },
  {
    // Expo requests the light mode only after the first window has taken its colours.
    tag: 'light-mode',
    withFile: withMainApplication,
    after: /super\.onCreate\(\)/,
    code: `    androidx.appcompat.app.AppCompatDelegate.setDefaultNightMode(
      androidx.appcompat.app.AppCompatDelegate.MODE_NIGHT_NO
    )`,
  },
  {
    tag: 'http-client',
    withFile: withMainApplication,
    before: /loadReactNative\(this\)/,
    code: '    com.telmarin.orvanta.network.HttpClient.install()',
  },
  {
    // Switches on React Native's fix of a crash when a text field is tapped.
    tag: 'text-field-crash',
    withFile: withMainApplication,
    after: /loadReactNative\(this\)/,
    code: `    // React Native 0.87 always has this fix, but no such flag. Delete these lines from plugins/withInsertions.js
    // then, or the build stops here.
    com.facebook.react.internal.featureflags.ReactNativeFeatureFlags.dangerouslyForceOverride(
      object : com.facebook.react.internal.featureflags.ReactNativeNewArchitectureFeatureFlagsDefaults() {
        override fun fixFindShadowNodeByTagRaceCondition() = true
      }
    )`,
  },
  {
    // Gradle doesn't notice changes to .env files, and would ship the bundle with the old values.
    tag: 'fresh-bundle',
    withFile: withAppBuildGradle,
    before: /^dependencies \{/,
    code: `tasks.withType(com.facebook.react.tasks.BundleHermesCTask).configureEach {
    outputs.upToDateWhen { false }
}`,
  },
  {
    // React Native's version calls a method that some Android 14 phones lack, so the app wouldn't start there.
    // React Native 0.88 catches the error.
    tag: 'window-metrics',
    withFile: withAppBuildGradle,
    before: /^dependencies \{/,
    code: `configurations.configureEach {
    resolutionStrategy.force 'androidx.window:window:1.2.0'
}`,
  },
  {
    // react-native-notify-kit asks for an older SDK than its dependencies may need.
    tag: 'compile-sdk',
    withFile: withProjectBuildGradle,
    before: /^apply plugin: "expo-root-project"/,
    code: `subprojects { project ->
  project.plugins.withId('com.android.library') {
    project.androidComponents.finalizeDsl { it.compileSdk = rootProject.ext.compileSdkVersion }
  }
}`,
  },
];

/** Inserts code into the generated projects. A missing anchor stops the prebuild. */
module.exports = config =>
  INSERTIONS.reduce(
    (result, { tag, withFile, before, after, code }) =>
      withFile(result, file => {
        file.modResults.contents = CodeGenerator.mergeContents({
          src: file.modResults.contents,
          tag,
          anchor: before ?? after,
          offset: before ? 0 : 1,
          comment: '//',
          newSrc: code,
        }).contents;
        return file;
      }),
    config,
  );
