/*
 * Loads the divisions and lists them in reverse order of the model, centred on the active one.
 * OnStart subscribes and asks for the data; OnModelUpdated swaps the spinner for the list once
 * loading is over and fills it. The first filled list also rises into place while it fades in;
 * later updates replace the rows without that.
 */
#include "screens/league/LeagueDivisionsPopup.h"

#include "model/competitions/DivisionModel.h"
#include "screens/kit/Tween.h"
#include "ui/tree/Application.h"

namespace screens {

void LeagueDivisionsPopup::Describe(base::Description<LeagueDivisionsPopup>& type) {
  using Self = LeagueDivisionsPopup;
  type.Name("LeagueDivisionsPopup").Base<TellmarBlurFullscreenPopup>();
  ui::SkinParts<&Self::divisionList, &Self::spinnerControl>(type);
}

void LeagueDivisionsPopup::OnStart() {
  TellmarBlurFullscreenPopup::OnStart();
  SizeChanged += [this] {  // of the window: once the rows have their new places
    StartTimer(0, [this] { divisionList->ScrollToSelected(ui::ScrollToSelectedKind::ScrollUntilCentered); });
  };
  auto& divisions = model::DivisionModel::Instance();
  // Subscribed before the request, so that an update raised by the request itself isn't missed.
  SafeSubscribe(divisions.ModelUpdated, {this, &LeagueDivisionsPopup::OnModelUpdated});
  divisions.GetAllDivisions();
}

void LeagueDivisionsPopup::OnModelUpdated() {
  const auto& model = model::DivisionModel::Instance();
  spinnerControl->SetVisible(model.IsLoading());
  divisionList->SetVisible(!model.IsLoading());
  if (model.IsLoading()) return;

  const auto rows = std::make_shared<ui::DataList>();
  int current = -1;
  for (auto division = model.Divisions().rbegin(); division != model.Divisions().rend(); ++division) {
    // The index counts in the reversed rows: of three divisions with the model's first one active,
    // it is 2. If several are active the first row found wins, and if none is it stays -1.
    if ((*division)->isActive && current < 0) current = int(rows->size());
    rows->emplace_back(**division);
  }
  divisionList->SetDataProvider(rows);
  divisionList->SetSelectedIndex(current);
  // The exchange sets the flag and returns its old value, so the intro runs once per popup and not
  // while the model is still loading.
  if (!std::exchange(didIntroAnimation, true)) DoTheIntro();
}

void LeagueDivisionsPopup::DoTheIntro() {
  divisionList->ScrollToSelected(ui::ScrollToSelectedKind::ScrollUntilCentered);
  constexpr float Way = 380;  // in scaled pixels, like its ends: the window may change meanwhile
  // The list's present Y is where the rise ends, so it has to be read before the animation moves
  // the list.
  const float end = ui::ScaledPixels::FromPixels(divisionList->Y()).value, start = end + Way;
  const auto rise = std::make_shared<ui::Animation>();
  rise->delay = 0.25f;
  rise->duration = 0.4f;
  rise->resetProgressImmediately = true;
  rise->onProgress = [this, start, end](float progress) {
    divisionList->SetAlpha(SmoothStep(progress));
    const float top = std::lerp(start, end, SmoothStep(progress));
    // Converted anew at each step, so that a changed window scale takes effect in the middle of
    // the rise.
    divisionList->SetY(App()->Settings()->ConvertScaledPixelsToPixels(top));
  };
  AutoDispose(rise);
  rise->Start();
}

}  // namespace screens
