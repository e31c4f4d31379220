#include "screens/preview/PreviewStage.h"

#include <algorithm>

#include "base/Checked.h"
#include "screens/home/MainScreen.h"
#include "screens/popups/GameModePopup.h"
#include "screens/preview/Sample.h"
#include "ui/controls/DataControl.h"
#include "ui/controls/Label.h"
#include "ui/overlays/DisplayableControl.h"
#include "ui/overlays/PopupController.h"
#include "ui/tree/Application.h"

namespace screens {
namespace {

using ui::Control;
using ui::VState;

constexpr int MostCopies = 12;

// Over an empty tab.
std::shared_ptr<ui::AlignmentGroup> OverMainScreen(ui::Application& app) {
  auto& main = base::Deref(app.OpenScene<MainScreen>(true));
  main.OpenSubScreen(base::TypeOf<ui::UiSubScreen>());
  const auto group = main.AddChild<ui::AlignmentGroup>();
  group->SetOverrideParentLayout(ui::ParentLayoutOverrideType::FillAll);
  return group;
}

// Puts copies in rows, and makes all of them smaller when they need more room than there is.
class StatesPage {
 public:
  StatesPage(ui::Application& app, const base::Type& type) : type(type), page(OverMainScreen(app)) {
    page->SetPaddings({HeaderHeight, Gap});
    table = page->AddChild<ui::Control>();
    table->SetLayout(ui::Layouts::NoLayout);
  }

  void Fill() {
    const auto first = Add("1");
    for (int i = 2; i <= MostCopies && DataOf(*first); ++i) {
      const auto copy = Make();
      if (DataOf(*copy) == DataOf(*first)) {
        copy->Destroy();
        break;
      }
      Place(copy, std::to_string(i));
    }
    Add("pressed")->AddState(VState::Pressed);
    Add("selected")->AddState(VState::Selected);
    Add("disabled")->SetEnabled(false);
    Fit();
  }

 private:
  static constexpr float HeaderHeight = 115, Gap = 30, CaptionHeight = 36;

  static base::Value DataOf(const Control& control) {
    const auto* shown = dynamic_cast<const ui::IDataControl*>(&control);
    return shown ? shown->Data() : base::Value();
  }

  std::shared_ptr<Control> Make() { return table->AddChild(ui::SceneInfo{type.name, &type}.Instantiate()); }

  std::shared_ptr<Control> Add(const std::string& caption) {
    auto control = Make();
    Place(control, caption);
    return control;
  }

  void Place(const std::shared_ptr<Control>& control, const std::string& caption) {
    const ui::UiSize size = control->Size();
    if (x > 0 && x + size.width > table->Size().width) {
      x = 0;
      y += rowHeight + Gap;
      rowHeight = 0;
    }
    const auto label = table->AddChild<ui::Label>();
    label->SetTextStyleName("Small");
    label->SetText(caption);
    label->Resize(ui::TextSize(), CaptionHeight);
    label->MoveTo(x, y);
    control->MoveTo(x, y + CaptionHeight);
    x += std::max(size.width, label->Size().width) + Gap;
    rowHeight = std::max(rowHeight, CaptionHeight + size.height);
  }

  void Fit() {
    const float needed = y + rowHeight;
    if (needed > table->Size().height) table->SetUniformScale(table->Size().height / needed);
  }

  const base::Type& type;
  const std::shared_ptr<ui::AlignmentGroup> page;
  std::shared_ptr<Control> table;
  float x = 0, y = 0, rowHeight = 0;
};

bool IsPopup(const base::Type& type) { return type.Is(base::TypeOf<ui::DisplayableControl>()); }

// Popups do so themselves where there is a game around them.
void HideWhatItCovers(const ui::DisplayableControl& popup) {
  const auto* fullscreen = dynamic_cast<const FullscreenPopup*>(&popup);
  if (!fullscreen || fullscreen->DontHideLastScreen) return;
  IMainScreen& main = base::Deref(IMainScreen::Instance());
  if (!fullscreen->OverrideMainBackgroundSource.empty())
    main.ChangeBackground(fullscreen->OverrideMainBackgroundSource);
  if (dynamic_cast<const GameModePopup*>(fullscreen)) main.ToggleNavigation(false);
  (fullscreen->AlmostFullscreen ? main.SubScreenRoot() : main.Root()).SetVisible(false);
}

// When the main screen has been drawn, because the popup may blur it.
void ShowPopup(ui::Application& app, const std::shared_ptr<ui::DisplayableControl>& popup) {
  app.OpenScene<MainScreen>(true);
  app.StartTimer(0, [&app, popup] {
    app.Popups().AddToTop(popup);
    popup->Show();
    HideWhatItCovers(*popup);
  });
}

}  // namespace

void PreviewStage::OpenInAllStates(std::string_view className) {
  ui::Application& app = base::Deref(ui::Application::CurrentApp());
  const base::Type& type = BeginPreview(app, className);
  Samples::taken = 0;
  if (IsPopup(type)) return Show(app, type);
  StatesPage(app, type).Fill();
}

std::vector<std::string> PreviewStage::AllScreens() {
  std::vector<std::string> names;
  for (const base::Type* type : base::AllTypes()) {
    const bool isOfTheGame = base::FullName(type->id).find("screens.") != std::string::npos;
    if (type->create && isOfTheGame && (IsPopup(*type) || type->Is(base::TypeOf<ui::UiSubScreen>())))
      names.push_back(type->name);
  }
  return names;
}

void PreviewStage::Show(ui::Application& app, const base::Type& type) {
  Samples::taken = 0;
  ui::PopupController::Instance().ClearPopupData<ui::PopupController::PopupData>();  // of what was open before
  if (type.Is(base::TypeOf<ui::UiSubScreen>())) {
    base::Deref(app.OpenScene<MainScreen>(true)).OpenSubScreen(type);
    return;
  }
  const auto control = ui::SceneInfo{type.name, &type}.Instantiate();
  if (IsPopup(type)) return ShowPopup(app, std::dynamic_pointer_cast<ui::DisplayableControl>(control));
  if (control->Width().IsSet() && control->Height().IsSet())
    OverMainScreen(app)->AddChild(control);
  else
    app.SceneHolder().Open(control, type.name, true);
}

}  // namespace screens
