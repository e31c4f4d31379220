#include "ui/tree/ScreenStage.h"

#include "core/helpers/StringExtensions.h"
#include "core/reflection/ReflectionCache.h"
#include "ui/controls/Label.h"
#include "ui/skins/ReflectionInstantiator.h"
#include "ui/tree/Application.h"

namespace ui {
namespace {

Application& CurrentApp() {
  if (Application* app = Application::CurrentApp()) return *app;
  throw base::InvalidOperationException("The game has no screens yet");
}

UiBounds VisibleBounds(const Control& control) {
  if (!control.GloballyVisible() || control.GlobalAlpha() == 0) return {};
  UiBounds bounds = control.BoundsOnScreen();
  for (const Control* above = control.Parent(); above; above = above->Parent())
    if (above->HasClipping() || !above->Parent()) bounds = bounds.Intersection(above->BoundsOnScreen());
  return bounds;
}

void OpenSkin(Application& app, std::string_view file) {
  Application::SetIsInIsolationMode(true);
  app.MakeCurrentApp();
  const auto frame = Create<Group>();
  ReflectionInstantiator::InstantiateChild(*frame, platform::Path(file));
  app.Popups().DestroyAllChildren();
  app.SceneHolder().Open(frame, std::string(file), true);
}

}  // namespace

bool ScreenStage::IsReady() {
  const Application* app = Application::CurrentApp();
  return app && app->CurrentScreenRoot();
}

std::optional<base::Vector2> ScreenStage::Find(std::string_view id) {
  const auto& controls = CurrentApp().SortedControls();
  for (auto control = controls.rbegin(); control != controls.rend(); ++control) {
    if (!core::EqualsIgnoreCase((*control)->Id(), id)) continue;
    const UiBounds bounds = VisibleBounds(**control);
    if (!bounds.IsEmpty()) return base::Vector2{bounds.x + bounds.width / 2, bounds.y + bounds.height / 2};
  }
  return std::nullopt;
}

bool ScreenStage::Shows(std::string_view text) {
  return std::ranges::any_of(CurrentApp().SortedControls(), [text](const Control* control) {
    const auto* label = dynamic_cast<const Label*>(control);
    return label && label->Text().find(text) != std::string::npos && !VisibleBounds(*control).IsEmpty();
  });
}

void ScreenStage::Open(std::string_view className) {
  Application& app = CurrentApp();
  if (className.ends_with(".xml")) return OpenSkin(app, className);
  Show(app, BeginPreview(app, className));
}

const base::Type& ScreenStage::BeginPreview(Application& app, std::string_view className) {
  const base::Type* type = core::ReflectionCache::GetType(className, false);
  if (!type) throw base::ArgumentException("There is no class " + std::string(className));
  Application::SetIsInIsolationMode(true);
  app.MakeCurrentApp();
  app.Popups().DestroyAllChildren();
  return *type;
}

void ScreenStage::Show(Application& app, const base::Type& type) {
  const auto control = SceneInfo{type.name, &type}.Instantiate();
  if (auto* displayable = dynamic_cast<IDisplayable*>(control.get())) {
    app.Popups().AddToTop(control);
    return displayable->Show();
  }
  if (control->Width().IsSet() && control->Height().IsSet() && !control->ItemSettings()) {
    const auto centered = std::make_shared<AlignmentItemSettings>();
    centered->SetHorizontalCenter(0);
    centered->SetVerticalCenter(0);
    control->SetItemSettings(centered);
  }
  app.SceneHolder().Open(control, type.name, true);
}

}  // namespace ui
