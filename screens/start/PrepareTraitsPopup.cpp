/*
 * Lays out both teams of the shared VodaRarezedaSettings as tiles on a pitch, blue for home and
 * red for away. A tile holds the same player object as its team, so what is changed through a tile
 * or by the level buttons is in the team at once, with nothing to save on closing. A tap on a tile
 * opens ChooseTraitPopup for its player, and the tile redraws itself when that closes. The buttons
 * give the slider's level to a whole side.
 */
#include "screens/start/PrepareTraitsPopup.h"

#include "match/clash/CardClashDataMocker.h"
#include "match/clash/VodaRarezedaSettings.h"
#include "screens/start/ChooseTraitPopup.h"
#include "screens/start/StatSliderListItem.h"
#include "ui/skins/SkinProgram.h"
#include "ui/tree/Application.h"

namespace screens {
namespace {

using match::VodaRarezedaSettings;

constexpr ui::UiColor HomeColor(0, 0, 1), AwayColor(1, 0, 0);

// Of the home players, in the order of a team, from the middle of the pitch in scaled pixels. The others stand
// opposite.
constexpr std::pair<float, float> Places[] = {{0, 728},   {-299, 535}, {-112, 535}, {119, 535},
                                              {319, 535}, {-299, 328}, {-90, 328},  {119, 328},
                                              {319, 328}, {-150, 127}, {150, 127}};

}  // namespace

void PrepareStatsPlayerRender::Describe(base::Description<PrepareStatsPlayerRender>& type) {
  type.Name("PrepareStatsPlayerRender").Base<Control>();
  ui::SkinParts<&PrepareStatsPlayerRender::background, &PrepareStatsPlayerRender::roleLabel>(type);
}

void PrepareStatsPlayerRender::OnStartInRuntime() {
  Control::OnStartInRuntime();
  SafeSubscribe(Click(), {this, &PrepareStatsPlayerRender::OnClick});
}

void PrepareStatsPlayerRender::SetData(Player player) {
  data = std::move(player);
  RefreshUi();
}

// Reads the player without a check, so SetData has to come first.
void PrepareStatsPlayerRender::RefreshUi() {
  roleLabel->SetText(std::string(base::ToText(data->position)));
  background->SetColor(data->IsHome() ? HomeColor : AwayColor);
}

void PrepareStatsPlayerRender::OnClick() {
  // A tile can be tapped before it was given a player.
  if (!data) return;
  const auto popup = App()->Popups().Open<ChooseTraitPopup>();
  popup->SetData(data);
  // The player may have another role by then, and the tile learns of it only by reading him again.
  SafeSubscribe(ui::EventProperty{*popup, ui::DisplayableControl::Events::Closing},
                {this, &PrepareStatsPlayerRender::RefreshUi});
}

void PrepareTraitsPopup::Describe(base::Description<PrepareTraitsPopup>& type) {
  using Self = PrepareTraitsPopup;
  type.Name("PrepareTraitsPopup").Base<TellmarBlurFullscreenPopup>();
  ui::SkinParts<&Self::pitch, &Self::statsSlider, &Self::totalOvrLabel, &Self::setHomeButton, &Self::setAwayButton>(
      type);
}

void PrepareTraitsPopup::OnStartInRuntime() {
  TellmarBlurFullscreenPopup::OnStartInRuntime();
  auto& teams = VodaRarezedaSettings::I();
  // An empty home team has both sides drawn at random. Otherwise the teams stay, with the changes
  // made to them earlier in the run.
  if (teams.homeTeam.players.empty()) {
    teams.homeTeam = match::CardClashDataMocker::GetRandomTeamData(true);
    teams.awayTeam = match::CardClashDataMocker::GetRandomTeamData(false);
  }
  AddPlayers(teams.homeTeam, true);
  AddPlayers(teams.awayTeam, false);

  const auto showLevel = [this] { totalOvrLabel->SetText(std::to_string(StatSliderListItem::ValueOf(*statsSlider))); };
  statsSlider->OnProgressChanged += showLevel;
  // Shows the level at which the slider starts, since the event comes only with a change.
  showLevel();
  // The team is looked up at the click, so the button works on whatever the settings hold then.
  SafeSubscribe(setHomeButton->Click(), [this] { SetStats(VodaRarezedaSettings::I().homeTeam); });
  SafeSubscribe(setAwayButton->Click(), [this] { SetStats(VodaRarezedaSettings::I().awayTeam); });
}

void PrepareTraitsPopup::AddPlayers(const match::VodaRarezeda::TeamData& team, bool isHome) {
  // Places has eleven entries: further players get no tile, and a smaller team leaves its last
  // places free.
  const size_t count = std::min(std::size(Places), team.players.size());
  for (size_t i = 0; i < count; ++i) {
    const auto tile = pitch->AddChild<PrepareStatsPlayerRender>();
    tile->SetId((isHome ? "player" : "awayPlayer") + std::to_string(i));
    // The sign turns the away team about the middle of the pitch. The second place, (-299, 535),
    // is used as it is for home and becomes (299, -535) for away.
    const float side = isHome ? 1 : -1;
    const auto place = std::make_shared<ui::AlignmentItemSettings>();
    place->SetHorizontalCenter(ui::ScaledPixels(side * Places[i].first));
    place->SetVerticalCenter(ui::ScaledPixels(side * Places[i].second));
    tile->SetItemSettings(place);
    tile->SetData(team.players[i]);
  }
}

// The team is const, but its players are reached through pointers and do change. The limit is that
// of AddPlayers, so those without a tile keep their stats. The tiles show no stats and need no
// refresh.
void PrepareTraitsPopup::SetStats(const match::VodaRarezeda::TeamData& team) {
  const int32_t level = StatSliderListItem::ValueOf(*statsSlider);
  for (size_t i = 0; i < std::min(std::size(Places), team.players.size()); ++i)
    team.players[i]->SetStatValueForAllStats(level);
}

}  // namespace screens
