#include "screens/usertests/PitchControl.h"

#include "match/settings/UserTestSettings.h"
#include "model/squad/PositionOnPitchUtil.h"
#include "model/visuals/VisualSettings.h"
#include "screens/cards/PlayerCardControl.h"
#include "screens/preview/Sample.h"
#include "screens/usertests/UserTestPopups.h"
#include "ui/tree/Application.h"

namespace screens {

using Communication::PositionOnPitch;
using model::LineOnPitch;
using model::PositionOnPitchUtil;
using model::VisualSettings;

void Describe(base::Description<PlayerListItemData>& type) {
  type.Name("PlayerListItemData").Field<&PlayerListItemData::imageId>("ImageId");
  type.Field<&PlayerListItemData::name>("Name").Field<&PlayerListItemData::quality>("Quality");
  type.Field<&PlayerListItemData::position>("Position");
  type.Field<&PlayerListItemData::nationalityId>("NationalityId");
}

void PlayerListItem::Describe(base::Description<PlayerListItem>& type) {
  using Self = PlayerListItem;
  type.Name("PlayerListItem").Base<ListItem>();
  ui::SkinParts<&Self::playerImage, &Self::qualityBackground, &Self::roleBackground, &Self::flagImage,
                &Self::playerName, &Self::playerQuality, &Self::roleName>(type);
}

void PlayerListItem::OnStartInRuntime() {
  ListItem::OnStartInRuntime();
  SafeSubscribe(MouseRelease(), {this, &PlayerListItem::OnMovePlayerCardIntent});
}

void PlayerListItem::OnStartInIsolationMode() {
  ListItem::OnStartInIsolationMode();
  if (!Data())
    SetData(Sample(std::vector<PlayerListItemData>{{1, "Vukelan", 49, PositionOnPitch::GK, 7},
                                                   {14, "Karadinç", 68, PositionOnPitch::DMC, 118},
                                                   {25, "Bellacorte", 87, PositionOnPitch::ST, 3}}));
}

void PlayerListItem::OnDataChanged() {
  ListItem::OnDataChanged();
  const auto& player = ui::GetData<PlayerListItemData>(Data());
  model::PlayerDataWrapper look;
  look.head = std::to_string(player.imageId);
  look.position = player.position;
  playerImage->Team = model::TeamKits::Of(0);  // what national teams wear in their matches
  playerImage->Show(look);
  playerName->SetText(player.name);
  playerQuality->SetText(std::to_string(player.quality));
  roleName->SetText(base::ToText(player.position));
  roleBackground->SetColor(GetColorForPosition(player.position));
  flagImage->SetSource(VisualSettings::GetFlag(player.nationalityId));
  qualityBackground->SetSource(PlayerCardControl::GetRarityFrontFrameSourceByOvr(player.quality));
}

void PlayerListItem::OnMovePlayerCardIntent(ui::EventArgument& argument) {
  if (ui::MouseEvents::Release.GetContext(argument).button != ui::MouseButton::Left) return;
  base::Deref(App()).Popups().Open<UserTestComingSoonPopup>();
}

ui::UiColor PlayerListItem::GetColorForPosition(PositionOnPitch position) {
  switch (PositionOnPitchUtil::ToLine(position)) {
    case LineOnPitch::Goalkeeper: return ui::UiColor::FromBytes(76, 153, 204);
    case LineOnPitch::Defense: return ui::UiColor::Green;
    case LineOnPitch::Midfield: return ui::UiColor::Yellow;
    case LineOnPitch::Attack: return ui::UiColor::Red;
  }
  throw base::ArgumentOutOfRangeException("position");
}

// --- The team --------------------------------------------------------------------------------------------------------

void PitchControl::Describe(base::Description<PitchControl>& type) {
  using Self = PitchControl;
  type.Name("PitchControl").Base<Control>();
  ui::SkinParts<&Self::strikers, &Self::midfielders, &Self::defenders, &Self::goalkeeper>(type);
}

void PitchControl::OnStartInIsolationMode() {
  Control::OnStartInIsolationMode();
  PitchControlData data;
  for (const PositionOnPitch position :
       {PositionOnPitch::GK, PositionOnPitch::DL, PositionOnPitch::DC, PositionOnPitch::DC, PositionOnPitch::DR,
        PositionOnPitch::ML, PositionOnPitch::MC, PositionOnPitch::MR, PositionOnPitch::AML, PositionOnPitch::ST,
        PositionOnPitch::AMR}) {
    const auto number = int32_t(data.players.size()) + 1;
    data.players.push_back({number, "Player " + std::to_string(number), 45 + 5 * number, position, number});
  }
  SetData(data);
}

void PitchControl::SetData(const PitchControlData& data) {
  const auto showLine = [&](LineOnPitch line, ui::ListControl& row) {
    std::vector<PlayerListItemData> players;
    for (const auto& player : data.players)
      if (PositionOnPitchUtil::ToLine(player.position) == line) players.push_back(player);
    std::ranges::stable_sort(players, {}, &PlayerListItemData::position);
    row.SetDataProvider(ui::MakeDataList(players));
  };
  showLine(LineOnPitch::Goalkeeper, *goalkeeper);
  showLine(LineOnPitch::Defense, *defenders);
  showLine(LineOnPitch::Midfield, *midfielders);
  showLine(LineOnPitch::Attack, *strikers);
}

}  // namespace screens
