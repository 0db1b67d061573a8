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
      // Web pages that share cookies with requests may have copied theirs to this store meanwhile.
      let requests = HTTPCookieStorage.shared
      for cookie in requests.cookies ?? [] {
        requests.deleteCookie(cookie)
      }
    }
  }
}
