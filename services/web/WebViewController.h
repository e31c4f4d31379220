#pragma once

#include <memory>

#include "platform/scene/Component.h"
#include "services/web/IWebView.h"

namespace services {

// Shows a web page in the user's language over the game, once it has loaded.
//
//   auto& page = node.AddComponent<WebViewController>();
//   page.topOffset = 120;
//   page.Initialize("https://example.org/news", [](IWebView&, const IWebView::Message& message) { ... });
class WebViewController : public platform::Behaviour {
 public:
  using MessageHandler = base::Callback<void(IWebView&, const IWebView::Message&)>;

  bool autoStart = false;                                                  // with its first frame
  std::string url;                                                         // for that
  float topOffset = 0, rightOffset = 0, bottomOffset = 0, leftOffset = 0;  // pixels of the game's picture
  bool closeOnMessageReceived = false;

  void Initialize(const std::string& pageAddress, MessageHandler handler = {});  // another page in the same view
  bool Loaded() const { return loaded; }                                         // or failed to
  void DestroyWebView();
  void DestroyIfNotLoaded();

  static std::string AddLanguageCodeToURL(const std::string& url);

 protected:
  void OnStart() override;
  void OnDestroyed() override { DestroyWebView(); }

 private:
  void CreateWebView();
  IWebView::Insets InsetsForScreen() const;
  void OnLoadComplete(bool success, const std::string& error);
  void OnMessage(const IWebView::Message& message);

  std::shared_ptr<IWebView> webView;
  MessageHandler onMessageReceived;
  bool loaded = false;
};

}  // namespace services
