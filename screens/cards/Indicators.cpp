#include "screens/cards/Indicators.h"

#include "model/squad/SquadModel.h"
#include "platform/scene/Component.h"
#include "screens/preview/Sample.h"

namespace screens {
namespace {

std::string BadgeOf(Communication::PlayerRarity rarity) {
  using enum Communication::PlayerRarity;
  switch (rarity) {
    case Elite: return "UI/Match/InMatch/ovrBase_Red.png";
    case Master: return "UI/Match/InMatch/ovrBase_Purple.png";
    case Legendary: return "UI/Match/InMatch/ovrBase_Gradient.png";
    default: return "UI/Match/InMatch/ovrBase_" + base::ToText(rarity) + ".png";
  }
}

}  // namespace

void OvrIndicator::Describe(base::Description<OvrIndicator>& type) {
  type.Name("OvrIndicator").Base<DataControl>();
  ui::SkinParts<&OvrIndicator::background, &OvrIndicator::ovrLabel>(type);
}

void OvrIndicator::OnStartInIsolationMode() {
  DataControl::OnStartInIsolationMode();
  if (!Data()) SetData(Sample(model::SquadModel::Instance().AllPlayers()));
}

void OvrIndicator::OnDataChanged() {
  DataControl::OnDataChanged();
  if (!Data()) return;
  const auto& player = ui::GetData<model::PlayerDataWrapper>(Data());
  ovrLabel->SetText(std::to_string(player.Ovr()));
  background->SetSource(BadgeOf(player.Rarity()));
}

void NationalityIndicator::Describe(base::Description<NationalityIndicator>& type) {
  type.Name("NationalityIndicator").Base<Control>();
  ui::SkinParts<&NationalityIndicator::label>(type);
}

void IndexIndicatorListItem::Describe(base::Description<IndexIndicatorListItem>& type) {
  type.Name("IndexIndicatorListItem").Base<ListItem>();
  ui::SkinParts<&IndexIndicatorListItem::background>(type);
}

void IndexIndicatorListItem::OnDataChanged() {
  ListItem::OnDataChanged();
  const bool isCurrent = Data() && ui::GetData<bool>(Data());
  background->SetColor(isCurrent ? ui::UiColor::White : ui::UiColor::FromRgb(0x777777));
}

void PlayerLabelWithIcon::Describe(base::Description<PlayerLabelWithIcon>& type) {
  type.Name("PlayerLabelWithIcon").Base<Control>();
  ui::SkinParts<&PlayerLabelWithIcon::nameLabel>(type);
}

void PlayerLabelWithIcon::OnConstructed() {
  Control::OnConstructed();
  SetAlpha(0);
}

void PlayerLabelWithIcon::OnStartInIsolationMode() {
  Control::OnStartInIsolationMode();
  SetName("Ada Lovell");
  SetAlpha(1);
}

void PlayerLabelWithIcon::ShowOnPosition(ui::UiVector3 position) {
  if (!isShowing) {
    auto& animations = *GetComponent<ui::AnimationAddon>();
    if (auto* players = animations.AnimationPlayerCollection(); players && !players->Animations().empty())
      players->Animations().front()->SetTime(0);
    animations.TriggerCustomEvent("Reveal", 1);
  }
  SetGlobalPosition(position);
  isShowing = true;
  isHiding = false;
}

void PlayerLabelWithIcon::HideIndicator() {
  if (!isHiding) GetComponent<ui::AnimationAddon>()->TriggerCustomEvent("Reveal", -2.5f);
  isShowing = false;
  isHiding = true;
}

}  // namespace screens
