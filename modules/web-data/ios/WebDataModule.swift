import ExpoModulesCore
import WebKit

public class WebDataModule: Module {
  public func definition() -> ModuleDefinition {
    Name("WebData")

    AsyncFunction("clear") { @MainActor () async throws in
      await WKWebsiteDataStore.default().removeData(
        ofTypes: WKWebsiteDataStore.allWebsiteDataTypes(),
        modifiedSince: .distantPast
      )
      // Web views can copy their cookies to the cookie storage of the app's own requests, so clear this storage, too.
      let requests = HTTPCookieStorage.shared
      for cookie in requests.cookies ?? [] {
        requests.deleteCookie(cookie)
      }
    }
  }
}
