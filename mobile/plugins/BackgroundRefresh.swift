import BackgroundTasks
internal import EXUpdates
internal import Expo
internal import ExpoModulesCore
import React
import UIKit

// `expo-background-task` only asks iOS for a processing task, which runs at night while the phone
// is charging. This adds a refresh task, which runs several times a day. Both run what the scripts
// have registered.
enum BackgroundRefresh {
  /// `iosProject.js` also writes this name into `Info.plist`.
  private static let name = "\(Bundle.main.bundleIdentifier ?? "").refresh"
  private static let secondsBetweenRuns: TimeInterval = 15 * 60
  private static let secondsUntilWindow: TimeInterval = 1

  /// Must be called before the launch has finished.
  static func start(_ application: UIApplication, _ factory: RCTReactNativeFactory) {
    BGTaskScheduler.shared.register(forTaskWithIdentifier: name, using: .main, launchHandler: run)
    plan()
    DispatchQueue.main.asyncAfter(deadline: .now() + secondsUntilWindow) {
      if application.connectedScenes.isEmpty { startScripts(factory) }
    }
  }

  private static func plan() {
    let request = BGAppRefreshTaskRequest(identifier: name)
    request.earliestBeginDate = Date(timeIntervalSinceNow: secondsBetweenRuns)
    // This fails in simulators, and where the user has switched off background refresh.
    try? BGTaskScheduler.shared.submit(request)
  }

  private static func run(_ task: BGTask) {
    plan()
    // `expo-background-task` finds the service in the same way, because its module can't be
    // imported together with the one that declares its interface.
    let service = (NSClassFromString("EXTaskService") as? NSObject.Type)?
      .perform(NSSelectorFromString("shared"))?.takeUnretainedValue() as? EXTaskServiceInterface
    guard let service else { return task.setTaskCompleted(success: false) }
    task.expirationHandler = { task.setTaskCompleted(success: false) }
    service.runTasks(with: EXTaskLaunchReasonBackgroundTask, userInfo: nil) { _ in
      task.setTaskCompleted(success: true)
    }
  }

  /// React Native starts the scripts when a window appears. If iOS has started the application for
  /// a task, there is none, and the task would wait for them in vain. A window that appears later
  /// uses these scripts.
  private static func startScripts(_ factory: RCTReactNativeFactory) {
    AppController.initializeWithoutStarting()
    // With downloaded scripts, `expo-updates` chooses the right ones, but only for a window.
    if AppController.sharedInstance.isActiveController { return }
    factory.rootViewFactory.initializeReactHost(
      launchOptions: nil,
      bundleConfiguration: factory.bundleConfiguration,
      // Release builds have no developer menu. React Native itself passes nil then, but its headers
      // don't say so.
      devMenuConfiguration: unsafeBitCast(factory.devMenuConfiguration, to: RCTDevMenuConfiguration.self)
    )
  }

  /// Scripts are told only at their start which link has opened the window. So those that a task
  /// has started are replaced.
  static func prepareWindow(_ options: UIScene.ConnectionOptions, _ factory: RCTReactNativeFactory?) {
    if options.urlContexts.isEmpty && options.userActivities.isEmpty { return }
    // Swift doesn't know the type of this property.
    factory?.rootViewFactory.setValue(nil, forKey: "reactHost")
  }
}
