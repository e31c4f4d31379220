/*
 * Lets a node of the scene show a web page over the game. Initialize creates the view if there is
 * none and loads the address with the language code added; the page stays hidden until
 * OnLoadComplete shows it. The component holds the view until its owner, the user or a message
 * closes it, and a later Initialize makes a new one.
 */
#include "services/web/WebViewController.h"

#include "content/text/LocalizationStringExtensions.h"
#include "core/QvLog.h"
#include "core/registry/IoCContainer.h"
#include "platform/input/Screen.h"

namespace services {

void WebViewController::OnStart() {
  if (autoStart) Initialize(url);
}

void WebViewController::Initialize(const std::string& pageAddress, MessageHandler handler) {
  onMessageReceived = std::move(handler);
  loaded = false;
  if (!webView) CreateWebView();
  // Asked again, as a device that can't show web pages leaves webView null.
  if (webView) webView->Load(AddLanguageCodeToURL(pageAddress));
}

void WebViewController::CreateWebView() {
  if (!core::InjectionMapper::Has<IWebView>())
    return core::QvLog::Error("This device can't show web pages in the game", "WebViewController");
  webView = core::InjectionMapper::Resolve<IWebView>();
  webView->LoadComplete += {this, &WebViewController::OnLoadComplete};
  webView->MessageReceived += {this, &WebViewController::OnMessage};
  webView->OrientationChanged += [this] { webView->SetInsets(InsetsForScreen()); };
  webView->Closed += {this, &WebViewController::DestroyWebView};
  webView->SetInsets(InsetsForScreen());
}

// The game may draw fewer pixels than the display has, which the page doesn't.
IWebView::Insets WebViewController::InsetsForScreen() const {
  const platform::ScreenState& screen = platform::Screen();
  // Reckoned in double and cut to whole pixels: an offset of 100 with 1440 native and 1080 drawn
  // pixels gives 133.
  const auto Scale = [](float offset, int native, int drawn) { return int32_t(double(offset) * native / drawn); };
  return {.top = Scale(topOffset, screen.NativeHeight(), screen.Height()),
          .left = Scale(leftOffset, screen.NativeWidth(), screen.Width()),
          .bottom = Scale(bottomOffset, screen.NativeHeight(), screen.Height()),
          .right = Scale(rightOffset, screen.NativeWidth(), screen.Width())};
}

std::string WebViewController::AddLanguageCodeToURL(const std::string& url) {
  const std::string address = content::WithLanguageCode(url);
  core::QvLog::Logger()->Info("URL with language code: " + address, "WebViewController");
  return address;
}

void WebViewController::OnLoadComplete(bool success, const std::string& error) {
  // A failure counts as loaded too, so DestroyIfNotLoaded leaves that view alone, and it stays
  // hidden.
  loaded = true;
  if (success) return webView->Show();
  core::QvLog::Logger()->Info("Something wrong in webview loading: " + error, "Models");
}

void WebViewController::OnMessage(const IWebView::Message& message) {
  // This copy keeps the view alive until its event has been handled, even if webView is cleared
  // meanwhile.
  const auto view = webView;  // the handler may destroy both
  const base::Handle<WebViewController> self = this;
  if (onMessageReceived) onMessageReceived(*view, message);
  // The handle turns false once the component is gone, so it has to be asked before the member is
  // read.
  if (self && closeOnMessageReceived) DestroyWebView();
}

void WebViewController::DestroyWebView() { webView = nullptr; }

void WebViewController::DestroyIfNotLoaded() {
  if (loaded || !webView) return;
  webView->Stop();
  DestroyWebView();
}

}  // namespace services
