/*
 * Shows a headline with a countdown. The repeating timer and CountDownTo both lead to
 * ShowTimeLeft, so a new end shows at once and the label disappears by itself after it.
 */
#include "screens/transfers/SectionHeader.h"

#include "model/tutorials/TutorialModel.h"
#include "screens/kit/Countdown.h"

namespace screens {

void SectionHeader::Describe(base::Description<SectionHeader>& type) {
  using Self = SectionHeader;
  type.Name("SectionHeader").Base<Control>();
  type.Property<&Self::Key, &Self::SetKey>("Key");
  ui::SkinParts<&Self::title, &Self::timeRemainingLabel>(type);
}

void SectionHeader::OnConstructed() {
  Control::OnConstructed();
  StartRepeatingTimer(1, {this, &SectionHeader::ShowTimeLeft});
  ShowTimeLeft();
}

void SectionHeader::CountDownTo(base::DateTime newEnd) {
  end = newEnd;
  ShowTimeLeft();
}

void SectionHeader::ShowTimeLeft() {
  // Checked on every tick, so the label also appears when the tutorial is finished while the
  // header is open.
  timeRemainingLabel->SetVisible(end >= core::QvTime::UtcNow() &&
                                 model::TutorialModel::Instance().IsFinished(model::TutorialType::TransferCenter));
  timeRemainingLabel->SetText(TimeLeft(end));
}

}  // namespace screens
