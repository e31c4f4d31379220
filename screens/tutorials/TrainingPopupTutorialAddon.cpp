#include "screens/tutorials/TrainingPopupTutorialAddon.h"

#include "model/tutorials/TutorialModel.h"

namespace screens {

using Step = model::TutorialTrackingStep;

void TrainingPopupTutorialAddon::Describe(base::Description<TrainingPopupTutorialAddon>& type) {
  type.Name(AddonName).Base<LessonAddon>();
}

void TrainingPopupTutorialAddon::SetUp(ui::Button& addXp, ui::Button& train, ui::Control& midfieldersCard,
                                       ui::Button& back) {
  constexpr float ToOpen = 0.5f, ToTrain = 0.3f;  // seconds
  PointLater(ToOpen, addXp);
  SafeSubscribe(addXp.Click(), [this, card = ui::Weak(&midfieldersCard)] {
    Track(Step::PlayerScreenAddXp);
    StopPointing();
    if (const auto target = card.lock()) PointLater(ToOpen, *target);
  });
  SafeSubscribe(midfieldersCard.Click(), [this, &train] {
    Track(Step::ExpScreenSelectCard);
    PointAt(&train, nullptr, TutorialHandType::BottomHand);
  });
  SafeSubscribe(train.Click(), [this, &back] {
    StopPointing();
    Track(Step::ExpScreenUpgradeButton);
    model::TutorialModel::Instance().Finish(model::TutorialType::TrainPlayer);
    PointLater(ToTrain, back);
  });
  SafeSubscribe(back.Click(), [this] { Track(Step::PlayerScreenBackButton); });
}

void TrainingPopupTutorialAddon::PointLater(float seconds, ui::Control& control) {
  if (next) next->Dispose();
  next = StartTimer(seconds, [this, held = ui::Weak(&control)] {
    if (const auto target = held.lock()) PointAt(target.get(), nullptr);
  });
}

}  // namespace screens
