#include "screens/kit/SmallItems.h"

#include "ui/skins/SkinProgram.h"

namespace screens {

void YellowButton::Describe(base::Description<YellowButton>& type) {
  type.Name("YellowButton").Base<Button>();
  ui::SkinParts<&YellowButton::rightIcon>(type);
}

void DotListItem::Describe(base::Description<DotListItem>& type) {
  using Self = DotListItem;
  type.Name("DotListItem").Base<ListItem>();
  type.Field<&Self::SelectedImageSource>("SelectedImageSource");
  type.Field<&Self::DeselectedImageSource>("DeselectedImageSource");
  type.Field<&Self::SelectedScale>("SelectedScale").Field<&Self::DeselectedScale>("DeselectedScale");
  ui::SkinParts<&Self::image>(type);
}

void DotListItem::OnDataChanged() {
  ListItem::OnDataChanged();
  Deselect();
}

void DotListItem::Select() {
  ListItem::Select();
  image->SetSource(SelectedImageSource);
  SetUniformScale(SelectedScale);
}

void DotListItem::Deselect() {
  ListItem::Deselect();
  image->SetSource(DeselectedImageSource);
  SetUniformScale(DeselectedScale);
}

void Timer::Describe(base::Description<Timer>& type) {
  type.Name("Timer").Base<Control>();
  ui::SkinParts<&Timer::timeProgress, &Timer::timeLabel>(type);
}

void Timer::OnStartInIsolationMode() {
  Control::OnStartInIsolationMode();
  SetTime(0.36f, "3H 15M");
}

void Timer::SetTime(float progress, const std::string& time) {
  timeProgress->SetProgress(1 - progress);
  timeLabel->SetText(time);
}

void ListItemGap::DummyData::Describe(base::Description<DummyData>& type) {
  type.Name("ListItemGap.DummyData").Field<&DummyData::Height>("Height");
}

void ListItemGap::Describe(base::Description<ListItemGap>& type) { type.Name("ListItemGap").Base<ListItem>(); }

void ListItemGap::OnDataChanged() {
  ListItem::OnDataChanged();
  if (Data()) SetHeight(ui::GetData<DummyData>(Data()).Height);
}

}  // namespace screens
