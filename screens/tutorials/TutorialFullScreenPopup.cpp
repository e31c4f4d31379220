#include "screens/tutorials/TutorialFullScreenPopup.h"

#include <algorithm>
#include <cmath>

#include "base/Checked.h"
#include "content/text/QvLocalization.h"
#include "screens/kit/NotchControls.h"
#include "ui/tree/Application.h"
#include "ui/tree/LayoutingManager.h"

namespace screens {
namespace {

bool IsBlank(const std::string& text) { return text.find_first_not_of(" \t\r\n") == std::string::npos; }

}  // namespace

void TutorialFullScreenPopup::Describe(base::Description<TutorialFullScreenPopup>& type) {
  using Self = TutorialFullScreenPopup;
  type.Name("TutorialFullScreenPopup").Base<FullscreenPopup>();
  ui::SkinParts<&Self::topGroup, &Self::messageGroup, &Self::info, &Self::buttonOverideGroup, &Self::continueButton,
                &Self::bottomMessageOverrideGroup, &Self::bottomMessageGroup, &Self::infoBottom, &Self::middleGroup,
                &Self::leftGroup, &Self::tapGroup, &Self::tapHandHolder, &Self::handPointingGroup, &Self::handImage,
                &Self::bottomHandPointingGroup, &Self::bottomHandImage, &Self::dragHandPointingGroup,
                &Self::dragHandImage, &Self::dragEndHandPointingGroup, &Self::dragEndHandImage, &Self::rightGroup,
                &Self::bottomGroup>(type);
}

std::shared_ptr<TutorialFullScreenPopup> TutorialFullScreenPopup::Show(TutorialFullScreenPopupData data) {
  return base::Deref(ui::Application::CurrentApp()).Popups().Open<TutorialFullScreenPopup>(std::move(data));
}

void TutorialFullScreenPopup::OnConstructed(TutorialFullScreenPopupData value) {
  FullscreenPopup::OnConstructed();
  data = std::move(value);
  hasTarget = !data.ControlToHighlight.expired();
}

void TutorialFullScreenPopup::OnStartInIsolationMode() {
  FullscreenPopup::OnStartInIsolationMode();
  data.MessageText = content::QvLocalization::Get("Tutorial_TrainPlayer_0");
  RefreshPositions();
}

void TutorialFullScreenPopup::OnStartInRuntime() {
  FullscreenPopup::OnStartInRuntime();
  RefreshPositions();
}

// What it points at may move with all that holds it.
void TutorialFullScreenPopup::Update(float) {
  const ui::UiBounds before = window;
  CutWindow();
  if (window != before) PlaceMessage();
}

void TutorialFullScreenPopup::SetIsWaiting(bool value) {
  if (isWaiting == value) return;
  isWaiting = value;
  SetAlpha(value ? 0 : 1);
  RefreshWindow();
}

const ui::Control* TutorialFullScreenPopup::Beneath(ui::UiVector3 point) {
  tapGroup->SetClickable(false);
  const ui::Control* hit = App()->Raycaster().Cast(point);
  RefreshWindow();
  return hit;
}

// What is only to be looked at is no way past the lesson.
void TutorialFullScreenPopup::RefreshWindow() {
  tapGroup->SetClickable(isWaiting || (hasTarget && data.HandType == TutorialHandType::None));
}

void TutorialFullScreenPopup::RefreshPositions() {
  CutWindow();
  PlaceMessage();
  continueButton->SetVisible(data.ShowContinueButton);
  ShowHand();
}

void TutorialFullScreenPopup::CutWindow() {
  const auto control = data.ControlToHighlight.lock();
  ui::UiBounds next;
  if (control && control->Parent()) next = Parent()->BoundsOf(*control);
  const float left = std::max(next.x, 0.f), top = std::max(next.y, 0.f);
  next =
      ui::UiBounds::At(left, top, std::max(next.x + next.width - left, 0.f), std::max(next.y + next.height - top, 0.f));
  if (next == window) return;
  window = next;
  const auto lock = ui::LayoutingManager::AutoLock();
  leftGroup->SetWidth(window.x);
  topGroup->SetHeight(window.y);
  tapGroup->SetWidth(window.width);
  middleGroup->SetHeight(window.height);
  PlaceHand();
}

void TutorialFullScreenPopup::PlaceHand() {
  const auto target = data.ForceHandPositionControl.lock();
  if (!target || !target->Parent()) return;
  const ui::UiBounds bounds = Parent()->BoundsOf(*target);
  tapHandHolder->SetSize({bounds.width, bounds.height});
  const auto place = std::make_shared<ui::AlignmentItemSettings>();
  place->SetLeft(bounds.x - window.x);
  place->SetTop(bounds.y - window.y);
  tapHandHolder->SetItemSettings(place);
}

// In the middle of the screen where it doesn't fit above the window, and where it is wanted there, unless it would hide
// the window.
void TutorialFullScreenPopup::PlaceMessage() {
  constexpr float RoomForMessage = 240;
  const float room = App()->Settings()->ConvertScaledPixelsToPixels(RoomForMessage);
  const float notch = TopNotchControl::NotchHeight() / Parent()->GlobalScale().y;
  const bool isHidden = std::abs(window.y + window.height / 2 - Size().height / 2) < (window.height + room) / 2;
  const bool isInTheMiddle = (data.UseBottomMessageGroup && !isHidden) || window.y - notch < room;
  if (data.ForceBottomMessagePosition) {
    auto* place = dynamic_cast<ui::AlignmentItemSettings*>(messageGroup->ItemSettings());
    const auto moved =
        place ? std::make_shared<ui::AlignmentItemSettings>(*place) : std::make_shared<ui::AlignmentItemSettings>();
    moved->SetBottom(ui::ScaledPixels(*data.ForceBottomMessagePosition));
    messageGroup->SetItemSettings(moved);
  }
  info->SetText(data.MessageText);
  SetBottomMessageOverride(isInTheMiddle ? data.MessageText : "");
  messageGroup->SetVisible(!IsBlank(data.MessageText) && !isInTheMiddle);
}

void TutorialFullScreenPopup::SetBottomMessageOverride(const std::string& messageText) {
  infoBottom->SetText(messageText);
  bottomMessageOverrideGroup->SetVisible(!IsBlank(messageText));
}

void TutorialFullScreenPopup::ShowHand() {
  using enum TutorialHandType;
  RefreshWindow();
  for (const auto& [type, group] : {std::pair(Default, handPointingGroup),
                                    {BottomHand, bottomHandPointingGroup},
                                    {DragHandStart, dragHandPointingGroup},
                                    {DragHandEnd, dragEndHandPointingGroup}}) {
    group->SetVisible(type == data.HandType);
    if (auto* timeline = group->GetComponent<ui::TimelineAddon>())
      type == data.HandType ? timeline->Start() : timeline->Stop();
  }
}

}  // namespace screens
