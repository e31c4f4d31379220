#include "screens/popups/DrawerPopup.h"

#include "screens/app/IMainScreen.h"
#include "ui/skins/SkinProgram.h"

namespace screens {

void DrawerPopup::Describe(base::Description<DrawerPopup>& type) {
  using Self = DrawerPopup;
  type.Name("DrawerPopup").Base<FullscreenPopup>();
  ui::SkinParts<&Self::outsideContent, &Self::animatedDrawer, &Self::overlayContent, &Self::overlayNotClickableGroup>(
      type);
}

void DrawerPopup::OnConstructed() {
  FullscreenPopup::OnConstructed();
  maxBackgroundAlpha = ContentBackground().Alpha();
}

void DrawerPopup::OnStart() {
  FullscreenPopup::OnStart();
  animatedDrawer->Closed() += {this, &DrawerPopup::OnDrawerClosed};
  animatedDrawer->ProgressChanged += {this, &DrawerPopup::OnProgressChanged};
}

void DrawerPopup::OnStartInRuntime() {
  FullscreenPopup::OnStartInRuntime();
  OnProgressChanged(-1);
}

void DrawerPopup::OnProgressChanged(float progress) {
  const float openness = base::Clamp01(progress + 1);
  for (const auto& around : {outsideContent, overlayContent, overlayNotClickableGroup}) around->SetAlpha(openness);
  ContentBackground().SetAlpha(maxBackgroundAlpha * openness);

  const float expansion = base::Clamp01(progress);
  float headerAlpha = progress < 0 ? openness : 1 - expansion;
  if (!animatedDrawer->DisableExpanding) {
    IMainScreen* const main = IMainScreen::Instance();
    const float y = main ? main->InitialHeaderPosition() - main->HeaderHeight() * expansion : 0;
    Header().SetY(y);
    if (main) main->SetHeaderOffset(y, 1 - expansion);
  }
  if (animatedDrawer->AnimatedDrawerSize == AnimatedDrawerSize::Expanded) headerAlpha = 0;
  Header().SetAlpha(headerAlpha);
}

// It has slid out, so there is nothing left to animate.
void DrawerPopup::OnDrawerClosed() {
  SetCloseAnimation(nullptr);
  Close();
}

void DrawerPopup::OnClosingFinished() {
  FullscreenPopup::OnClosingFinished();
  if (IMainScreen* main = IMainScreen::Instance()) main->ResetHeaderOffset();
}

}  // namespace screens
