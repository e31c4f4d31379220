#include "screens/app/PopupByName.h"

#include "base/Checked.h"
#include "ui/overlays/DisplayableControl.h"
#include "ui/tree/Application.h"

namespace screens {
namespace {

const base::Type* PopupType(std::string_view className) {
  const base::Type* type = base::FindType(className);
  return type && type->Is(base::TypeOf<ui::DisplayableControl>()) ? type : nullptr;
}

}  // namespace

bool HasPopup(std::string_view className) { return PopupType(className) != nullptr; }

ui::Control& OpenPopup(std::string_view className) {
  const auto control = ui::SceneInfo{std::string(className), &base::Deref(PopupType(className))}.Instantiate();
  ui::PopupHolder& popups = base::Deref(ui::Application::CurrentApp()).Popups();
  return *popups.Open(std::dynamic_pointer_cast<ui::DisplayableControl>(control));
}

}  // namespace screens
