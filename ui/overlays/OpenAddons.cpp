#include "ui/overlays/OpenAddons.h"

#include "ui/overlays/Popup.h"
#include "ui/tree/Application.h"

namespace ui {
namespace {

const base::Type& TypeByName(const std::string& name) {
  if (const base::Type* type = base::FindType(name)) return *type;
  throw base::Exception("There is no class to open of the name \"" + name + "\"");
}

}  // namespace

void OpenPopupAddon::Describe(base::Description<OpenPopupAddon>& type) {
  type.Name("OpenPopupAddon").Base<SimpleActionAddon>();
  type.Field<&OpenPopupAddon::PopupToOpen>("PopupToOpen").Field<&OpenPopupAddon::PassData>("PassData");
}

void OpenPopupAddon::Execute() {
  Application& app = base::Deref(Control()->App());
  const CurrentAppScope scope(app);
  const auto popup = std::dynamic_pointer_cast<Popup>(Create(TypeByName(PopupToOpen)));
  if (!popup) throw base::InvalidCastException(PopupToOpen + " is no popup");
  const auto* source = dynamic_cast<IDataControl*>(Control());
  auto* target = dynamic_cast<IDataControl*>(popup.get());
  if (PassData && source && target) target->SetData(source->Data());
  app.Popups().Open(popup);
}

void OpenScreenAddon::Describe(base::Description<OpenScreenAddon>& type) {
  type.Name("OpenScreenAddon").Base<SimpleActionAddon>().Field<&OpenScreenAddon::SceneToOpen>("SceneToOpen");
}

void OpenScreenAddon::Execute() { base::Deref(Control()->App()).OpenScene(TypeByName(SceneToOpen)); }

void OpenSubScreenAddon::Describe(base::Description<OpenSubScreenAddon>& type) {
  type.Name("OpenSubScreenAddon").Base<SimpleActionAddon>().Field<&OpenSubScreenAddon::SceneToOpen>("SceneToOpen");
}

void OpenSubScreenAddon::Execute() {
  Application& app = base::Deref(Control()->App());
  const base::Type& type = TypeByName(SceneToOpen);
  if (auto* screen = dynamic_cast<IScreenWithSubScreens*>(app.CurrentScreenRoot()))
    screen->OpenSubScreen(type);
  else
    app.OpenScene(type);
}

}  // namespace ui
