import ExpoModulesCore
import WebKit

public class WebDataModule: Module {
  public func definition() -> ModuleDefinition {
    Name("WebData")

    AsyncFunction("clear") { (promise: Promise) in
      WKWebsiteDataStore.default().removeData(
        ofTypes: WKWebsiteDataStore.allWebsiteDataTypes(),
        modifiedSince: .distantPast
      ) {
        // Pages that share the cookies of requests may have copied theirs over meanwhile.
        let requests = HTTPCookieStorage.shared
        requests.cookies?.forEach { requests.deleteCookie($0) }
        promise.resolve()
      }
    }
    .runOnQueue(.main)
  }
}
