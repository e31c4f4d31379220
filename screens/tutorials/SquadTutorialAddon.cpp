#include "screens/tutorials/SquadTutorialAddon.h"

#include <algorithm>

#include "model/squad/PlayerDataWrapper.h"
#include "model/training/TrainingModel.h"
#include "model/tutorials/TutorialModel.h"
#include "screens/squad/SquadSubScreen.h"
#include "ui/input/DragNegotiators.h"
#include "ui/input/DraggableAddon.h"
#include "ui/input/DropTargetAddon.h"
#include "ui/tree/Application.h"

namespace screens {
namespace {

// As good as the best striker; without a striker, as anybody.
PlayerCardControl* ChooseSubstitute(const ui::ListControl& substitutesList) {
  std::vector<PlayerCardControl*> cards;
  for (int i = 0; i < substitutesList.ItemCount(); ++i) {
    auto* card = dynamic_cast<PlayerCardControl*>(substitutesList.GetListItem(i));
    if (card && card->PlayerData()) cards.push_back(card);
  }
  if (cards.empty()) return nullptr;
  const auto rank = [](const PlayerCardControl* card) {
    return std::pair(card->PlayerData()->position == Communication::PositionOnPitch::ST, card->PlayerData()->Ovr());
  };
  const int32_t wanted = rank(*std::ranges::max_element(cards, {}, rank)).second;
  return *std::ranges::find(cards, wanted, [](const PlayerCardControl* card) { return card->PlayerData()->Ovr(); });
}

}  // namespace

using Communication::PositionOnPitch;
using model::TutorialModel;
using model::TutorialType;
using Step = model::TutorialTrackingStep;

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
  if (isLocked) scroll->SetProgress({0, 0});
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
  PlayerCardControl* best = ChooseSubstitute(substitutesList);
  Cards candidates;
  if (best) candidates = lineup.GetPlayerCardControlsForPositions(best->PlayerData()->canPlayPositionsOnPitch);
  std::erase_if(candidates, [](const PlayerCardControl* card) { return !card->PlayerData(); });
  if (candidates.empty()) return TutorialModel::Instance().Finish(TutorialType::SwapPlayer);

  const auto ovr = [](const PlayerCardControl* card) { return card->PlayerData()->Ovr(); };
  weakest = ui::Weak(*std::ranges::min_element(candidates, {}, ovr));
  playerToSwapIn = ui::Weak(best);
  LockScrolling(true);
  subsButton.SetVisible(false);
  SafeSubscribe({*best, ui::DraggableAddon::DragStarting}, {this, &SquadTutorialAddon::OnDragStarting});
  SafeSubscribe({*Control(), ui::DropTargetAddon::DropAcceptedEvent}, {this, &SquadTutorialAddon::OnDropped});
  SafeSubscribe({*Control(), SquadSubScreen::SquadItemReleased}, {this, &SquadTutorialAddon::OnSquadItemReleased});
  if (auto* everywhere = Control()->App()->GetComponent<ui::DropTargetAddon>())
    SafeSubscribe(everywhere->DropAccepted(), {this, &SquadTutorialAddon::OnDroppedOnEmptySpace});
  PointAtSubstitute();
}

void SquadTutorialAddon::PointAtSubstitute() {
  PointAt(playerToSwapIn.lock().get(), "Tutorial_SwapPlayer_1", TutorialHandType::DragHandStart);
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
  if (const auto scroll = scrollView.lock()) scroll->SetProgress({0, 0});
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
  if (auto* drags = best->GetComponent<ui::DraggableAddon>()) best->RemoveComponent(drags);
  playerToTrain = ui::Weak(best);
  PointAt(best, "Tutorial_TrainPlayer_1");
  SafeSubscribe(best->Click(), {this, &SquadTutorialAddon::OnPlayerToTrainClicked});
  SafeSubscribe({Control()->App()->Popups(), ui::DisplayableControl::Events::Closed},
                {this, &SquadTutorialAddon::OnPopupClosed});
}

void SquadTutorialAddon::OnPlayerToTrainClicked() {
  if (!IsPointing()) return;
  Track(Step::SquadScreenUpgradePlayer);
  StopPointing();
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
