/*
 * Moves a pointing hand through a popup by asking in each frame which button is due, rather than
 * by counting steps. The click handlers track progress, and the click on the train button also
 * finishes the tutorial, which makes Update choose the way back.
 */
#include "screens/tutorials/TrainingPopupTutorialAddon.h"

namespace screens {

using model::TutorialModel;
using model::TutorialType;

void TrainingPopupTutorialAddon::Describe(base::Description<TrainingPopupTutorialAddon>& type) {
  type.Name(AddonName).Base<LessonAddon>();
}

void TrainingPopupTutorialAddon::SetUp(ui::Button& addXp, ui::Button& train, ui::Control& midfieldersCard,
                                       ui::Button& back) {
  addXpButton = ui::Weak(&addXp);
  trainButton = ui::Weak(&train);
  card = ui::Weak(&midfieldersCard);
  backButton = ui::Weak(&back);
  SafeSubscribe(addXp.Click(), [this] { Track(Step::PlayerScreenAddXp); });
  SafeSubscribe(midfieldersCard.Click(), [this] { Track(Step::ExpScreenSelectCard); });
  SafeSubscribe(train.Click(), [this] {
    Track(Step::ExpScreenUpgradeButton);
    TutorialModel::Instance().Finish(TutorialType::TrainPlayer);
  });
  TrackWhenLeft(TutorialType::TrainPlayer, Step::PlayerScreenBackButton);
}

void TrainingPopupTutorialAddon::Update(float deltaSeconds) {
  constexpr float ToOpen = 0.5f, ToTrain = 0.3f;  // seconds
  const auto train = trainButton.lock(), cards = card.lock();
  const bool isOver = TutorialModel::Instance().IsFinished(TutorialType::TrainPlayer);
  const bool isTraining = train && train->GloballyClickable();
  const bool hasPicked = isTraining && train->GloballyEnabled();
  // The first match wins: back once the tutorial is finished, the train button when it is enabled,
  // the cards while it is clickable but disabled, and otherwise the button that adds experience.
  const auto wanted = isOver ? backButton.lock() : hasPicked ? train : isTraining ? cards : addXpButton.lock();
  // Pointing starts anew only when the target changes. Without this test each frame would call
  // PointAt again with its delay.
  if (next.lock() != wanted) {
    next = wanted;
    const auto hand = wanted == train ? TutorialHandType::BottomHand : TutorialHandType::Default;
    PointAt(wanted.get(), nullptr, hand, isOver ? ToTrain : wanted == train ? 0 : ToOpen);
  }
  LessonAddon::Update(deltaSeconds);
}

// He can't be trained any more.
void TrainingPopupTutorialAddon::OnOutOfReach() { TutorialModel::Instance().Finish(TutorialType::TrainPlayer); }

}  // namespace screens
