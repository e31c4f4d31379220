#include "screens/tutorials/SquadTutorialAddon.h"

#include <algorithm>

#include "model/squad/PlayerDataWrapper.h"
#include "model/training/TrainingModel.h"
#include "model/tutorials/TutorialModel.h"
#include "platform/scene/Component.h"
#include "screens/squad/SquadSubScreen.h"
#include "ui/input/DragNegotiators.h"
#include "ui/input/DraggableAddon.h"
#include "ui/input/DropTargetAddon.h"
#include "ui/lists/LateRows.h"
#include "ui/tree/Application.h"
#include "wire/messages/Packs.h"

namespace screens {
namespace {

using Cards = std::vector<PlayerCardControl*>;

int32_t OvrOf(const PlayerCardControl* card) { return card->PlayerData()->Ovr(); }

struct Swap {
  PlayerCardControl *substitute = nullptr, *weakest = nullptr;
  // A striker before others, as long as the team gets better.
  std::pair<bool, int32_t> Gain() const {
    const int32_t gain = OvrOf(substitute) - OvrOf(weakest);
    return {gain > 0 && substitute->PlayerData()->position == Communication::PositionOnPitch::ST, gain};
  }
};

Swap ChooseSwap(const ui::ListControl& substitutesList, const LineupListItem& lineup) {
  Swap best;
  for (int i = 0; i < substitutesList.ItemCount(); ++i) {
    auto* card = ui::LateRows::Find<PlayerCardControl>(substitutesList, i);
    if (!card || !card->PlayerData()) continue;
    Cards candidates = lineup.GetPlayerCardControlsForPositions(card->PlayerData()->canPlayPositionsOnPitch);
    std::erase_if(candidates, [](const PlayerCardControl* candidate) { return !candidate->PlayerData(); });
    if (candidates.empty()) continue;
    const Swap swap = {card, *std::ranges::min_element(candidates, {}, &OvrOf)};
    if (!best.substitute || swap.Gain() > best.Gain()) best = swap;
  }
  return best;
}

}  // namespace

using Communication::PositionOnPitch;
using model::TutorialModel;
using model::TutorialType;

void SquadTutorialAddon::Describe(base::Description<SquadTutorialAddon>& type) {
  type.Name("SquadTutorialAddon").Base<LessonAddon>();
}

void SquadTutorialAddon::SetUp(ui::ListControl& substitutesList, const LineupListItem& lineup, ui::ScrollView& scroll,
                               ui::Control& subsButton) {
  scrollView = ui::Weak(&scroll);
  const auto& tutorials = TutorialModel::Instance();
  if (tutorials.IsInProgress(TutorialType::SwapPlayer)) return SetUpSwap(substitutesList, lineup, subsButton);
  if (tutorials.IsInProgress(TutorialType::TrainPlayer)) SetUpTraining(lineup);
}

void SquadTutorialAddon::OnDestroyFinished() {
  LessonAddon::OnDestroyFinished();
  LockScrolling(false);
}

void SquadTutorialAddon::LockScrolling(bool isLocked) {
  const auto scroll = scrollView.lock();
  if (!scroll) return;
  scroll->DragNegotiator().IsActive = !isLocked;
}

// Whoever it points at is gone.
void SquadTutorialAddon::OnOutOfReach() {
  auto& tutorials = TutorialModel::Instance();
  for (const auto lesson : {TutorialType::TrainPlayer, TutorialType::SwapPlayer})
    if (tutorials.IsInProgress(lesson)) return tutorials.Finish(lesson), LockScrolling(false), StopPointing();
}

void SquadTutorialAddon::PointAtHome(Step step) {
  ui::Control* home = NavigationItem(HomeItem);
  LockScrolling(false);
  if (!home) return StopPointing();
  PointAt(home, nullptr, TutorialHandType::BottomHand);
  SafeSubscribe(home->Click(), [this, step] { Track(step); });
}

// --- A substitute for the weakest ------------------------------------------------------------------------------------

// Without anybody to swap the lesson is over: nothing would ever end it.
void SquadTutorialAddon::SetUpSwap(const ui::ListControl& substitutesList, const LineupListItem& lineup,
                                   ui::Control& subsButton) {
  const Swap swap = ChooseSwap(substitutesList, lineup);
  if (!swap.substitute) return TutorialModel::Instance().Finish(TutorialType::SwapPlayer);
  weakest = ui::Weak(swap.weakest);
  playerToSwapIn = ui::Weak(swap.substitute);
  LockScrolling(true);
  subsButton.SetVisible(false);
  SafeSubscribe({*swap.substitute, ui::DraggableAddon::DragStarting}, {this, &SquadTutorialAddon::OnDragStarting});
  SafeSubscribe({*Control(), ui::DropTargetAddon::DropAcceptedEvent}, {this, &SquadTutorialAddon::OnDropped});
  SafeSubscribe({*Control(), SquadSubScreen::SquadItemReleased}, {this, &SquadTutorialAddon::OnSquadItemReleased});
  if (auto* everywhere = Control()->App()->GetComponent<ui::DropTargetAddon>())
    SafeSubscribe(everywhere->DropAccepted(), {this, &SquadTutorialAddon::OnDroppedOnEmptySpace});
  AfterFrames(2, {this, &SquadTutorialAddon::PointAtSubstitute});  // when the bench is laid out
}

// Who sits far down on the bench is brought into sight.
void SquadTutorialAddon::PointAtSubstitute() {
  const auto substitute = playerToSwapIn.lock();
  const auto scroll = scrollView.lock();
  if (!substitute || !scroll) return;
  const ui::Control& content = scroll->ContentHolder();
  const auto place = content.BoundsOf(*substitute);
  const float view = scroll->Size().height, hidden = std::max(content.Size().height - view, 1.f);
  scroll->SetProgress({0, std::clamp((place.y + place.height / 2 - view / 2) / hidden, 0.f, 1.f)});
  PointAt(substitute.get(), "Tutorial_SwapPlayer_1", TutorialHandType::DragHandStart);
}

void SquadTutorialAddon::OnDragStarting() {
  constexpr float SecondsToLift = 0.3f;
  PointAt({.HandType = TutorialHandType::None});
  if (subTimer) subTimer->Dispose();
  subTimer = StartTimer(SecondsToLift, {this, &SquadTutorialAddon::PointAtWeakest});
}

void SquadTutorialAddon::PointAtWeakest() {
  PointAt(weakest.lock().get(), nullptr, TutorialHandType::DragHandEnd);
  Track(Step::SquadScreenHoldAndDrag);
}

void SquadTutorialAddon::OnDropped(ui::EventArgument& argument) {
  if (TutorialModel::Instance().IsFinished(TutorialType::SwapPlayer)) return;
  const auto& drop = ui::DropTargetAddon::DropAcceptedEvent.GetContext(argument);
  const auto isCard = [](const ui::Control* control) { return dynamic_cast<const PlayerCardControl*>(control); };
  if (!isCard(drop.draggedControl) || !isCard(drop.dropTarget) || drop.draggedControl == drop.dropTarget)
    return OnDroppedOnEmptySpace();
  if (subTimer) subTimer->Dispose();
  Track(Step::SquadScreenSubbedPlayer);
  TutorialModel::Instance().Finish(TutorialType::SwapPlayer);
  PointAtHome(Step::SquadScreenHomeButton2);
}

void SquadTutorialAddon::OnDroppedOnEmptySpace() {
  if (subTimer) subTimer->Dispose();
  if (TutorialModel::Instance().IsFinished(TutorialType::SwapPlayer)) return;
  PointAtSubstitute();
}

// The drop may still come in this frame.
void SquadTutorialAddon::OnSquadItemReleased() { AfterFrames(2, {this, &SquadTutorialAddon::OnDroppedOnEmptySpace}); }

// --- A player to train -----------------------------------------------------------------------------------------------

void SquadTutorialAddon::SetUpTraining(const LineupListItem& lineup) {
  PlayerCardControl* best = nullptr;
  const auto ovr = [](const PlayerCardControl& card) { return card.PlayerData()->OvrWithoutModifiers(); };
  for (PlayerCardControl* card : lineup.GetPlayerCardControlsForPositions({PositionOnPitch::ML})) {
    const auto& player = card->PlayerData();
    if (player && (!best || ovr(*card) > ovr(*best)) &&
        model::TrainingModel::Instance().CanBeTrainedWithCard(player->OvrWithoutModifiers(), player->position,
                                                              player->currentTrainedXp))
      best = card;
  }
  if (!best || !base::FindType("PlayerPopup")) return TutorialModel::Instance().Finish(TutorialType::TrainPlayer);
  LockScrolling(true);
  if (const auto scroll = scrollView.lock()) scroll->SetProgress({0, 0});
  if (auto* drags = best->GetComponent<ui::DraggableAddon>()) best->RemoveComponent(drags);
  playerToTrain = ui::Weak(best);
  PointAt(best, "Tutorial_TrainPlayer_1");
  SafeSubscribe(best->Click(), {this, &SquadTutorialAddon::OnPlayerToTrainClicked});
  SafeSubscribe({Control()->App()->Popups(), ui::DisplayableControl::Events::Closed},
                {this, &SquadTutorialAddon::OnPopupClosed});
}

void SquadTutorialAddon::OnPlayerToTrainClicked() {
  if (IsPointing()) Track(Step::SquadScreenUpgradePlayer);
}

// Whoever closed it before the player was trained taps him again, once. Then he doesn't want to.
void SquadTutorialAddon::OnPopupClosed(ui::EventArgument& argument) {
  const auto* popup = argument.OriginalTarget<ui::Control>();
  if (!popup || popup->GetType().name != "PlayerPopup") return;
  AfterFrames(1, [this] {
    auto& tutorials = TutorialModel::Instance();
    if (!tutorials.IsFinished(TutorialType::TrainPlayer) && std::exchange(hasLeft, true))
      tutorials.Finish(TutorialType::TrainPlayer);
    if (tutorials.IsFinished(TutorialType::TrainPlayer))
      PointAtHome(Step::SquadScreenHomeButton);
    else
      PointAt(playerToTrain.lock().get(), "Tutorial_TrainPlayer_1");
  });
}

}  // namespace screens
