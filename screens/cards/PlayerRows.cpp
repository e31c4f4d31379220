#include "screens/cards/PlayerRows.h"

#include "base/Text.h"
#include "content/text/QvLocalization.h"
#include "model/squad/PositionOnPitchUtil.h"
#include "model/squad/SquadModel.h"
#include "model/texts/Capitals.h"
#include "model/visuals/VisualSettings.h"
#include "screens/kit/TooltipControl.h"
#include "screens/preview/Sample.h"
#include "ui/motion/Animation.h"
#include "ui/render/StructConversion.h"

namespace screens {
namespace {

using model::PositionOnPitchUtil;
using model::SquadModel;
using enum PlayerIndicatorType;

constexpr float TooltipSeconds = 4;
constexpr int32_t IndexToJerseyNumber[] = {1, 3, 2, 6, 4, 5, 10, 8, 11, 9, 7};

PlayerIndicatorType MostPressing(const model::PlayerDataWrapper& player) {
  if (player.NoContract()) return NoContract;
  if (player.IsTired()) return Tired;
  if (player.HaveRedCard()) return RedCard;
  if (player.OnWrongPosition()) return WrongPosition;
  if (player.HaveYellowCard()) return YellowCard;
  if (player.IsInjured()) return Injured;
  if (player.IsBetterPlayer()) return BetterPlayer;
  return player.isNew ? NewPlayer : None;
}

}  // namespace

void PlayerIconListItem::Describe(base::Description<PlayerIconListItem>& type) {
  type.Name("PlayerIconListItem").Base<ListItem>();
  ui::SkinParts<&PlayerIconListItem::indicatorImage>(type);
}

void PlayerIconListItem::OnDataChanged() {
  ListItem::OnDataChanged();
  const auto indicator = ui::GetData<PlayerIndicatorType>(Data());
  indicatorImage->SetSource(IndicatorIconSource(indicator));
}

void PlayerIconListItem::OnStart() {
  ListItem::OnStart();
  SafeSubscribe(Click(), {this, &PlayerIconListItem::OnClick});
}

void PlayerIconListItem::OnClick(ui::EventArgument& argument) {
  const auto* indicator = ui::FindData<PlayerIndicatorType>(Data());
  if (!indicator || *indicator == None) return;
  argument.Consume();
  TooltipControl::HideAllTooltips();
  TooltipControl::ShowTooltip(*this, content::QvLocalization::Get("PlayerIndicatorTooltip_" + base::ToText(*indicator)),
                              TooltipPositionType::Top, 0, -Size().height / 2, TooltipSeconds);
}

void PlayerAdditionalInfo::Describe(base::Description<PlayerAdditionalInfo>& type) {
  using Self = PlayerAdditionalInfo;
  type.Name("PlayerAdditionalInfo").Base<DataControl>().Field<&Self::HideIndicators>("HideIndicators");
  ui::SkinParts<&Self::playerAgeLabel, &Self::playerPositionLabel, &Self::playerIndicatorRenderer>(type);
}

void PlayerAdditionalInfo::OnStartInIsolationMode() {
  DataControl::OnStartInIsolationMode();
  if (!Data()) SetData(Sample(SquadModel::Instance().AllPlayers()));
}

void PlayerAdditionalInfo::OnDataChanged() {
  DataControl::OnDataChanged();
  if (!Data()) return;
  const auto& player = ui::GetData<model::PlayerDataWrapper>(Data());
  std::vector<std::string> positions;
  for (auto each : player.canPlayPositionsOnPitch) positions.push_back(PositionOnPitchUtil::GetShortName(each));
  playerAgeLabel->SetText(std::to_string(player.age));
  playerPositionLabel->SetText(base::Join(positions, " "));
  const auto indicator = MostPressing(player);
  playerIndicatorRenderer->SetVisibleAndIncludeInLayout(indicator != None && !HideIndicators);
  playerIndicatorRenderer->SetData(indicator);
}

void PlayerInfoControl::Describe(base::Description<PlayerInfoControl>& type) {
  using Self = PlayerInfoControl;
  type.Name("PlayerInfoControl").Base<DataControl>();
  type.Property<&Self::HideIndicators, &Self::SetHideIndicators>("HideIndicators");
  ui::SkinParts<&Self::playerFirstNameLabel, &Self::playerNameLabel, &Self::rarityLabelPlaceholder, &Self::rarityLabel,
                &Self::rarityLabelBg, &Self::playerAdditionalInfo>(type);
}

void PlayerInfoControl::OnStartInIsolationMode() {
  DataControl::OnStartInIsolationMode();
  if (!Data()) SetData(Sample(SquadModel::Instance().AllPlayers()));
}

void PlayerInfoControl::OnDataChanged() {
  DataControl::OnDataChanged();
  if (!Data()) return;
  const auto& player = ui::GetData<model::PlayerDataWrapper>(Data());
  playerNameLabel->SetText(model::InCapitals(player.lastName, player.nationalityId));
  playerFirstNameLabel->SetText(model::InCapitals(player.firstName, player.nationalityId));
  playerAdditionalInfo->SetData(Data());
  for (const auto& label : {rarityLabel, rarityLabelPlaceholder})
    label->SetText(model::PlayerRarityExtensions::LocalizeLong(player.Rarity()));
  const std::optional<bool> isReward = player.IsFeatured() ? std::optional(player.IsFeaturedSuperHero()) : std::nullopt;
  const auto look = model::VisualSettings::I().GetPlayerRarityData(player.Rarity(), isReward);
  rarityLabelBg->SetColor(ui::ToUiColor(look.playerRarityColor));
}

void Describe(base::Description<PlayerInfoWideRendererData>& type) { type.Name("PlayerInfoWideRendererData"); }

void PlayerInfoWideRenderer::Describe(base::Description<PlayerInfoWideRenderer>& type) {
  using Self = PlayerInfoWideRenderer;
  type.Name("PlayerInfoWideRenderer").Base<ListItem>();
  ui::SkinParts<&Self::leftAlignedGroup, &Self::rightAlignedGroup, &Self::positionLabel, &Self::numberLabel,
                &Self::nameLabel, &Self::ovrLabel, &Self::positionRightLabel, &Self::numberRightLabel,
                &Self::nameRightLabel, &Self::ovrRightLabel>(type);
}

void PlayerInfoWideRenderer::OnStartInRuntime() {
  ListItem::OnStartInRuntime();
  SetSmartAlpha(0);
}

void PlayerInfoWideRenderer::OnStartInIsolationMode() {
  ListItem::OnStartInIsolationMode();
  if (!Data()) SetData(PlayerInfoWideRendererData{.playerData = Sample(SquadModel::Instance().AllPlayers())});
}

void PlayerInfoWideRenderer::FadeIn(float duration, float delay) {
  const auto fade = std::make_shared<ui::Animation>();
  fade->duration = duration;
  fade->delay = delay;
  fade->onProgress = [this](float alpha) { SetSmartAlpha(alpha); };
  AutoDispose(fade);
  fade->Start();
}

void PlayerInfoWideRenderer::OnDataChanged() {
  ListItem::OnDataChanged();
  if (!Data()) return;
  const auto& row = ui::GetData<PlayerInfoWideRendererData>(Data());
  const auto& player = *row.playerData;
  const std::string ovr = (player.Ovr() < 10 ? "0" : "") + std::to_string(player.Ovr());
  const std::string number = std::to_string(IndexToJerseyNumber[row.index]);
  for (const auto& label : {positionLabel, positionRightLabel})
    label->SetText(PositionOnPitchUtil::GetShortName(player.position));
  for (const auto& label : {nameLabel, nameRightLabel})
    label->SetText(model::InCapitals(player.lastName, player.nationalityId));
  for (const auto& label : {numberLabel, numberRightLabel}) label->SetText(number);
  for (const auto& label : {ovrLabel, ovrRightLabel}) {
    label->SetText(ovr);
    label->SetColor(row.isBoosted ? ui::UiColor::Yellow : ui::UiColor::White);
  }
  leftAlignedGroup->SetVisible(row.leftAligned);
  rightAlignedGroup->SetVisible(!row.leftAligned);
}

}  // namespace screens
