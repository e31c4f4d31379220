/*
 * Opens the shop as a popup, closes it from its header's back button and calls the opener's
 * callback once the popup is destroyed.
 */
#include "screens/shop/ShopPopup.h"

#include "ui/tree/Application.h"

namespace screens {

void ShopPopup::Describe(base::Description<ShopPopup>& type) {
  using Self = ShopPopup;
  type.Name("ShopPopup").Base<Popup>();
  ui::SkinParts<&Self::headerControl, &Self::shopSubScreen>(type);
}

void ShopPopup::OpenShopPopup() {
  if (ui::Application* app = ui::Application::CurrentApp()) app->Popups().Open<ShopPopup>();
}

void ShopPopup::OnConstructed(base::Callback<void()> callback) {
  Popup::OnConstructed();
  onCloseCallback = std::move(callback);
  SafeSubscribe(headerControl->BackButton().Click(), {this, &ShopPopup::Close});
}

void ShopPopup::OnDestroy() {
  Popup::OnDestroy();
  // Emptied before the call, so the callback runs at most once, and not at all when none was
  // given.
  if (const auto callback = std::exchange(onCloseCallback, {})) callback();
}

}  // namespace screens
