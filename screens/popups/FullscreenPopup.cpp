#include "screens/popups/FullscreenPopup.h"

#include "platform/render/PictureStream.h"
#include "screens/app/IMainScreen.h"
#include "screens/kit/BackKey.h"
#include "screens/kit/TooltipControl.h"
#include "ui/input/FocusRegionAddon.h"
#include "ui/skins/SkinProgram.h"
#include "ui/tree/Application.h"

namespace screens {

void FullscreenPopup::Describe(base::Description<FullscreenPopup>& type) {
  using Self = FullscreenPopup;
  type.Name("FullscreenPopup").Base<PopupBase>();
  type.Field<&FullscreenPopup::AlmostFullscreen>("AlmostFullscreen");
  type.Field<&FullscreenPopup::DontHideLastScreen>("DontHideLastScreen");
  type.Field<&FullscreenPopup::ForceHeight>("ForceHeight");
  type.Field<&FullscreenPopup::OverrideMainBackgroundSource>("OverrideMainBackgroundSource");
  ui::SkinParts<&Self::header, &Self::topNotch, &Self::backButton, &Self::content, &Self::contentBackground>(type);
}

void FullscreenPopup::OnStart() {
  PopupBase::OnStart();
  header->SetVisibleAndIncludeInLayout(AlmostFullscreen);
  SetProperDimensions();
  SafeSubscribe(App()->Popups(), App()->Popups().SizeChanged, {this, &FullscreenPopup::SetProperDimensions});
  IMainScreen* main = IMainScreen::Instance();
  if (!AlmostFullscreen || !main) return;
  main->HideWeeklyBuffs();
  mainWithoutBuffs = ui::Weak(&main->Root());
}

void FullscreenPopup::SetProperDimensions() {
  if (ForceHeight >= 0)
    SetHeight(ui::ScaledPixels(float(ForceHeight)));
  else
    SetHeight(App()->Popups().Size().height);
}

// Popups open and close in any order, so what shows follows from all that are open.
void FullscreenPopup::ShowWhatIsUncovered() {
  IMainScreen* main = IMainScreen::Instance();
  const ui::Application* app = main ? main->Root().App() : nullptr;
  if (!app) return;
  const FullscreenPopup* cover = nullptr;  // the topmost that hides what lies below
  bool isTabCovered = false;
  const auto opened = app->Popups().Children();
  for (auto control = opened.rbegin(); control != opened.rend(); ++control) {
    if (dynamic_cast<ICoversTab*>(control->get())) isTabCovered = true;
    auto* popup = dynamic_cast<FullscreenPopup*>(control->get());
    if (!popup) continue;
    popup->SetVisible(!cover && !popup->isAside);
    if (popup->Visible() && !popup->DontHideLastScreen) cover = popup;
  }
  main->Root().SetVisible(!cover || cover->AlmostFullscreen);
  main->SubScreenRoot().SetVisible(!cover && !isTabCovered);
}

void FullscreenPopup::StepAside(bool value) {
  isAside = value;
  if (auto* region = GetComponent<ui::FocusRegionAddon>()) {  // else it went on taking the back key
    auto& input = App()->InputEventProcessor();
    if (isAside) input.DeactivateFocusRegion(*region);
    if (!isAside) input.ActivateFocusRegion(*region);
  }
  ShowWhatIsUncovered();
}

void FullscreenPopup::OnStartInRuntime() {
  PopupBase::OnStartInRuntime();
  platform::PictureStream::ShowWhole();
  backButton->Click() += {this, &FullscreenPopup::OnCloseButtonClick};
  SafeSubscribe(KeyDown(), OnBackKey({this, &FullscreenPopup::OnBack}));
  IMainScreen* main = IMainScreen::Instance();
  if (!main) return;
  main->NavigationClick() += {this, &FullscreenPopup::OnNavigationClick};

  ShowWhatIsUncovered();
  if (!OverrideMainBackgroundSource.empty())
    previousMainBackgroundSource = main->ChangeBackground(OverrideMainBackgroundSource);
  TooltipControl::DestroyAllTooltips();
  App()->Hints().CloseAll();
  main->ToggleBadgeHolder(false);
}

void FullscreenPopup::OnBack() {
  if (backButton->GloballyVisible() && backButton->GloballyEnabled()) OnCloseButtonClick();
}

void FullscreenPopup::OnDestroy() {
  ui::Application* app = App();
  PopupBase::OnDestroy();
  IMainScreen* main = IMainScreen::Instance();
  if (!main || !app || !ui::Application::IsInPlayMode()) return;

  if (!OverrideMainBackgroundSource.empty()) main->ChangeBackground(previousMainBackgroundSource);
  main->NavigationClick() -= {this, &FullscreenPopup::OnNavigationClick};
  ShowWhatIsUncovered();
  const auto* next = app->Popups().TopControl<FullscreenPopup>();
  auto* region = app->InputEventProcessor().FocusRegion();
  const bool isNext = next && region && region->Control() == next && !app->IsDestroyed();
  if (isNext) region->Focus();  // hidden, it couldn't take it
  TooltipControl::DestroyAllTooltips();
  app->Hints().CloseAll();
  if (mainWithoutBuffs.lock().get() == &main->Root()) main->RestoreWeeklyBuffs();
  main->ToggleBadgeHolder(true);
}

}  // namespace screens
