#include "screens/tutorials/LessonAddon.h"

#include "communication/login/LoginModel.h"
#include "content/text/QvLocalization.h"
#include "core/AppEvents.h"
#include "model/user/UserModel.h"
#include "screens/home/MainScreen.h"
#include "ui/tree/Application.h"
#include "ui/tree/ControlUtil.h"

namespace screens {
namespace {

constexpr float Patience = 2;  // seconds

// The one of the application's layers, or of the popups, that holds it.
const ui::Control* PartOf(const ui::Control& control, const ui::Control& whole) {
  const ui::Control* part = &control;
  while (part && part->Parent() != &whole) part = part->Parent();
  return part;
}

}  // namespace

void LessonAddon::Describe(base::Description<LessonAddon>& type) { type.Name("LessonAddon").Base<Addon>(); }

void LessonAddon::OnDestroy() {
  StopPointing();
  Addon::OnDestroy();
}

void LessonAddon::PointAt(TutorialFullScreenPopupData what, float secondsToOpen, std::optional<Step> whenShown) {
  StopPointing();
  const bool hasTarget = !what.ControlToHighlight.expired();
  hint = {std::move(what), secondsToOpen, whenShown, hasTarget};
  if (Control()->IsInitialized()) Update(0);
}

void LessonAddon::PointAt(ui::Control* control, const char* textKey, TutorialHandType hand, float secondsToOpen) {
  if (!control) return StopPointing();
  PointAt({.ControlToHighlight = ui::Weak(control),
           .MessageText = textKey ? content::QvLocalization::Get(textKey) : "",
           .HandType = hand},
          secondsToOpen);
}

void LessonAddon::HoldTaps() {
  StopPointing();
  hint = {.what = {.HandType = TutorialHandType::None}, .onlyHolds = true};
  if (Control()->IsInitialized()) Update(0);
}

void LessonAddon::StopPointing() {
  hint.reset();
  CloseOverlay();
}

bool LessonAddon::IsPointing() const { return overlay && !overlay->IsDestroyed() && !overlay->IsWaiting(); }

void LessonAddon::Update(float deltaSeconds) {
  if (!hint) return;
  hint->secondsToOpen -= deltaSeconds;
  const Reach reach = Look();
  if (reach != Reach::NotYet) hint->secondsOutOfReach = 0;
  if (reach == Reach::Covered) return CloseOverlay();
  if (reach == Reach::Now) {
    ShowOverlay(false);
    if (const auto step = std::exchange(hint->whenShown, {})) Track(*step);
    return;
  }
  if (hint->secondsToOpen <= 0) hint->secondsOutOfReach += deltaSeconds;
  if (hint->secondsOutOfReach < Patience) return ShowOverlay(true);
  CloseOverlay();
  if (hint->secondsOutOfReach - deltaSeconds < Patience) OnOutOfReach();
}

LessonAddon::Reach LessonAddon::Look() const {
  const auto target = hint->what.ControlToHighlight.lock();
  const bool isGone = hint->hasTarget && (!target || target->IsDestroyed() || !target->IsAttached());
  const ui::Control& control = target && !isGone ? *target : *Control();
  const ui::Application* app = control.App();
  if (!app || !communication::LoginModel::Instance().IsLoggedIn()) return Reach::Covered;

  const ui::Control* page = PartOf(control, app->Popups());
  const auto& popups = app->Popups().Children();
  for (auto popup = popups.rbegin(); popup != popups.rend() && popup->get() != page; ++popup) {
    const auto* opened = dynamic_cast<const ui::DisplayableControl*>(popup->get());
    if (*popup != overlay && !(opened && opened->IsClosing())) return Reach::Covered;
  }
  if (isGone || hint->onlyHolds || hint->secondsToOpen > 0) return Reach::NotYet;
  if (!target) return Reach::Now;
  if (!target->GloballyVisible()) return Reach::NotYet;
  const TutorialHandType hand = hint->what.HandType;
  const bool isOnlyToSee = hand == TutorialHandType::None || hand == TutorialHandType::DragHandEnd;
  if (isOnlyToSee) return Reach::Now;

  const ui::UiBounds bounds = target->BoundsOnScreen();
  const ui::UiVector3 middle = {bounds.x + bounds.width / 2, bounds.y + bounds.height / 2, 0};
  const ui::Control* hit = overlay ? overlay->Beneath(middle) : target->App()->Raycaster().Cast(middle);
  const bool isHit = hit == target.get() || ui::ControlUtil::IsDescendant(hit, target.get());
  if (isHit) return target->GloballyEnabled() ? Reach::Now : Reach::NotYet;
  const bool isOnPage = hit == app || PartOf(*hit, *app) == PartOf(*target, *app);
  return isOnPage ? Reach::NotYet : Reach::Covered;  // by the spinner or a toast
}

void LessonAddon::ShowOverlay(bool isWaiting) {
  if (!overlay || overlay->IsDestroyed()) {
    overlay = TutorialFullScreenPopup::Show(hint->what);
    SafeSubscribe(overlay->Click(), [this] {
      if (IsPointing()) OnTappedBeside();
    });
  }
  overlay->SetIsWaiting(isWaiting);
}

void LessonAddon::CloseOverlay() {
  if (const auto closing = std::exchange(overlay, nullptr)) closing->Destroy();
}

bool LessonAddon::IsNothingOver() const {
  const auto& popups = Control()->App()->Popups();
  return popups.NothingIsOpened() || (popups.ChildCount() == 1 && popups.TopControl() == overlay.get());
}

void LessonAddon::Track(Step step) {
  if (!tracker) tracker.emplace(model::UserModel::Instance().Data()->userId);
  tracker->TrackTutorialStep(step, true);
}

void LessonAddon::TrackWhenLeft(model::TutorialType lesson, Step step) {
  SafeSubscribe({*Control(), ui::DisplayableControl::Events::Closing}, [=, this](ui::EventArgument& argument) {
    if (argument.OriginalTarget<ui::Control>() == Control() && model::TutorialModel::Instance().IsFinished(lesson))
      Track(step);
  });
}

void LessonAddon::AfterFrames(int frames, base::Callback<void()> action) {
  core::AppEvents::InvokeAfterFrames(frames, base::WhileAlive<>(ui::Weak(this), [this, action = std::move(action)] {
                                       if (!IsDestroyed()) action();
                                     }));
}

ui::Control* LessonAddon::NavigationItem(int index) {
  const MainScreen* main = MainScreen::Instance();
  return main ? main->Navigation().GetListItem(index) : nullptr;
}

}  // namespace screens
