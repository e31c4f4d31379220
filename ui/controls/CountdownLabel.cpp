/*
 * Shows the time left until an event in a child label that fills the group. Construction supplies
 * a random time where none was set and starts the timer; OnStart and each tick then run the same
 * OnTimerTick. That one works out the rest from the UTC clock instead of counting down, so a late
 * tick adds no error.
 */
#include "ui/controls/CountdownLabel.h"

#include "core/QvTime.h"
#include "core/helpers/RandomUtil.h"
#include "core/helpers/StringFormat.h"
#include "ui/skins/ClassParts.h"

namespace ui {
namespace {

std::string TextFor(base::TimeSpan left) {
  // The total picks the form and the parts fill it, cut off rather than rounded: 90 minutes give
  // "1h 30m", 50 hours "2d 2h".
  if (left.TotalHours() < 1) return core::FormatDuration(left, "mm':'ss");
  if (left.TotalDays() < 1) return core::Substitute("{0}h {1}m", left.Hours(), left.Minutes());
  return core::Substitute("{0}d {1}h", left.Days(), left.Hours());
}

}  // namespace

void CountdownLabel::Describe(base::Description<CountdownLabel>& type) {
  type.Name("CountdownLabel").Base<Group>();
  PartsBy<&CountdownLabel::CreateParts>(type);
  type.Property<&CountdownLabel::EventTime, &CountdownLabel::SetEventTime>("EventTime");
  type.Property<&CountdownLabel::HideOnExpire, &CountdownLabel::SetHideOnExpire>("HideOnExpire");
}

void CountdownLabel::CreateParts() {
  label = AddPart<ui::Label>(*this, "Label");
  label->Resize(Percents(100), Percents(100));
  label->SetTextAlignment(Alignment::MiddleCenter);
}

// A screen that is only designed yet shows some running time.
void CountdownLabel::OnConstructed() {
  Group::OnConstructed();
  if (eventTime == base::DateTime())
    eventTime = core::QvTime::UtcNow() + base::TimeSpan::FromSeconds(core::RandomUtil::GetRandomInt(1000, 10000));
  StartRepeatingTimer(1, {this, &CountdownLabel::OnTimerTick});
}

void CountdownLabel::OnStart() {
  Group::OnStart();
  OnTimerTick();
}

void CountdownLabel::OnTimerTick() {
  const base::TimeSpan left = eventTime - core::QvTime::UtcNow();
  // Exactly zero already counts as expired.
  if (left > base::TimeSpan()) return label->SetText(TextFor(left));
  SetVisibleAndIncludeInLayout(!hideOnExpire);
  label->SetText("00:00");
}

}  // namespace ui
