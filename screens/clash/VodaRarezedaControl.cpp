/*
 * Sets up the board of the card clash before a sequence and works out where the ball goes on the
 * pitch. SetInitialState has to run first: it takes both sides from the match, clears what the
 * last sequence left, places the cards and gives the ball its first point. After that
 * GetNewPointPicked finds each new place, SetPitchProgress and the dots show it, and Progress
 * tells how much of the planned time has gone. Home means the user's side here, whose card stands
 * on the left.
 */
#include "screens/clash/VodaRarezedaControl.h"

#include "base/Text.h"
#include "core/helpers/RandomUtil.h"
#include "match/data/MatchData.h"
#include "match/stadium/Kits.h"
#include "model/squad/SquadDataWrapper.h"
#include "model/user/UserDataWrapper.h"
#include "platform/frame/FrameTime.h"
#include "platform/scene/Component.h"
#include "screens/cards/PlayerPicture.h"
#include "screens/clash/CardPlaces.h"
#include "ui/tree/Application.h"

namespace screens {

using match::ClashData;
using ui::UiVector2;

namespace {

constexpr float CardDistance = 250, LargeCardScale = 2;
constexpr int MostTries = 100;

float DistanceToLine(UiVector2 place, UiVector2 start, UiVector2 end) {
  const UiVector2 line = end - start;
  const float lengthSq = line.LengthSq();
  // Clamped, so that beyond an end the distance is to that end: for a line from (0, 0) to (10, 0)
  // and the place (14, 3), 1.4 becomes 1 and the result is 5. Two equal ends would divide by zero,
  // so the start is used.
  const float nearest = lengthSq > 0 ? base::Clamp01((place - start).Dot(line) / lengthSq) : 0;
  return (place - start - line * nearest).Length();
}

}  // namespace

void VodaRarezedaControl::Describe(base::Description<VodaRarezedaControl>& type) {
  using Self = VodaRarezedaControl;
  type.Name("VodaRarezedaControl").Base<Control>();
  type.Field<&Self::HomeColor>("HomeColor").Field<&Self::AwayColor>("AwayColor");
  ui::SkinParts<&Self::homeGlow, &Self::awayGlow, &Self::square1, &Self::square2, &Self::pitchPointer, &Self::ball,
                &Self::bluePitch, &Self::ballBackground, &Self::ballTrailRenderer, &Self::dots, &Self::homePlayerCard,
                &Self::awayPlayerCard, &Self::aditionalPlayerCard, &Self::outcomeLabel, &Self::carrierLabel,
                &Self::transitionControl>(type);
}

void VodaRarezedaControl::OnStart() {
  Control::OnStart();
  // Read before anything moves the ball, as this is where the intro and each duel bring it back
  // to.
  betweenCards = MiddleInGroup(*ball);
}

void VodaRarezedaControl::OnDestroy() {
  Control::OnDestroy();
  burst.Stop();
  outcome.Stop();
}

// --- Before and after a sequence -------------------------------------------------------------------------------------

void VodaRarezedaControl::SetInitialState(const match::ClashSequence& sequence, const match::MatchData& matchData) {
  isUserHome = matchData.isUserHome;
  user = matchData.LocalUser();
  opponent = matchData.NonLocalUser();
  opponentKits = match::MatchKits::Of(matchData).opponent;
  ResetPointsForAnotherClash();

  // There must be at least one clash.
  const ClashData& first = sequence.clashes.front();
  const bool isAttackerHome = IsHome(*first.attacker);
  ShowPlayer(CardOf(isAttackerHome), *first.attacker);
  ShowPlayer(CardOf(!isAttackerHome), *first.defender);
  GetComponent<ui::AnimationAddon>()->StopAllAnimations();
  burst.Stop();
  outcome.Stop();
  outcomeLabel->SetAlpha(0);
  carrierLabel->SetAlpha(0);
  for (const auto& square : {square1, square2}) square->SetUniformScale(0);
  for (const auto& card : {homePlayerCard, awayPlayerCard, aditionalPlayerCard}) {
    // Stopped before the alpha is set, so that no animation of the last sequence writes over it.
    card->AnimationAddon().StopAllAnimations();
    card->SetAlpha(0);
  }
  SetInitialStateForCard(*homePlayerCard);
  SetInitialStateForCard(*awayPlayerCard);
  for (const auto& glow : {homeGlow, awayGlow}) {
    glow->SetSmartAlpha(0);
    glow->SetUniformScale(1);
  }
  ball->SetUniformScale(1);
  CenterInGroup(*ball, betweenCards);

  homeIsCurrentAttacker = sequence.homeHasBallAtStart == isUserHome;
  pitchPointer->SetColor(ColorOf(homeIsCurrentAttacker));
  // Also sets ballPoint, from which SetDots makes the first dot.
  SetPitchProgress(
      {ClashPitch::GenerateCheckPoint(first.attackerStartingZone, isAttackerHome),
       ClashPitch::GetBallYPosition(match::FlankTypeUtil::GetPlayerFlankType(*first.attacker), isAttackerHome)});
  SetDots();

  pace = {};
  // The first clash is known by its address and gets the extra time for its intro.
  for (const ClashData& clash : sequence.clashes) pace.all += SecondsOf(clash, &clash == &first);
}

void VodaRarezedaControl::ResetPointsForAnotherClash() {
  ballTrailRenderer->HideLines();
  allPositions.clear();
  dotsList.clear();
  dots->SetDataProvider(ui::MakeDataList(dotsList));
}

void VodaRarezedaControl::SetInitialStateForCard(PlayerCardControl& card) {
  CenterInGroup(card, {&card == homePlayerCard.get() ? -CardDistance : CardDistance, 0});
  card.SetUniformScale(LargeCardScale);
}

void VodaRarezedaControl::ShowPlayer(PlayerCardControl& card, const match::VodaRarezeda::PlayerData& player) {
  const auto& side = IsHome(player) ? user : opponent;
  const auto lineup = side->squad->PlayersOnPitch();
  // With 11 players in a team, index 14 becomes place 3 of its own line-up.
  const auto place = size_t(player.index % football::PlayersInTeam);
  PlayerPicture::In(card).Team = IsHome(player) ? std::nullopt : std::optional(opponentKits);
  // A place beyond the line-up or empty in it has no data to show, so the name comes from the
  // clash.
  if (place < lineup.size() && lineup[place])
    card.SetData(lineup[place]);
  else
    card.NameLabel().SetText(base::ToUpper(player.name));
  card.OvrLabel().SetText(std::to_string(player.Ovr()));
  card.PositionLabel().SetText("");
  card.ArrowMain().SetColor(ColorOf(IsHome(player)));
}

void VodaRarezedaControl::NameCarrier(const PlayerCardControl& card) { carrierLabel->SetText(card.NameLabel().Text()); }

float VodaRarezedaControl::Progress() const {
  if (pace.all <= 0) return 0;
  const float passed = pace.current > 0 ? float(platform::Time().Now() - pace.start) : 0;
  // Time beyond a clash's estimate doesn't count, so the clock waits if the animation takes
  // longer. With 1.83 seconds done, 2 into a clash of 4 and 5.83 in all, it is 3.83 / 5.83, about
  // 0.66.
  return std::min((pace.before + std::min(passed, pace.current)) / pace.all, 1.f);
}

// --- The pitch -------------------------------------------------------------------------------------------------------

void VodaRarezedaControl::SetPitchProgress(PitchPoint point) {
  ballPoint = point;
  const UiVector2 place = ClashPitch::Project(point);
  const auto above = std::make_shared<ui::AlignmentItemSettings>();
  above->SetHorizontalCenter(ui::ScaledPixels(place.x - ClashPitch::Width / 2));
  // The lower edge stands on the point: for a y of -50 the place is 126.5 from the top and so
  // 226.5 from the bottom.
  above->SetBottom(ui::ScaledPixels(ClashPitch::Height - place.y));
  ballBackground->SetItemSettings(above);
}

void VodaRarezedaControl::SetDots() {
  dotsList.push_back({ClashPitch::Project(ballPoint), ColorOf(homeIsCurrentAttacker), ColorOf(!homeIsCurrentAttacker)});
  dots->SetDataProvider(ui::MakeDataList(dotsList));
}

void VodaRarezedaControl::UpdateLastDot() {
  if (dotsList.empty()) return;
  dotsList.back().circleColor = ColorOf(homeIsCurrentAttacker);
  dotsList.back().outlineCircleColor = ColorOf(!homeIsCurrentAttacker);
  dots->SetDataProvider(ui::MakeDataList(dotsList));
}

ClashHappenedDots* VodaRarezedaControl::LastDot() const {
  return dynamic_cast<ClashHappenedDots*>(dots->GetListItem(int(dotsList.size()) - 1));
}

// Where the ball is taken: not on top of where it was, as far as there is room.
PitchPoint VodaRarezedaControl::GetNewPointPicked(const ClashData& clash) const {
  const bool isHome = IsHome(*clash.attacker);
  const bool isPass = clash.attackerActionType == match::ActionType::Pass && clash.attackerWonBattle;
  const auto flank =
      match::FlankTypeUtil::GetPlayerFlankType(isPass && clash.passReceiver ? *clash.passReceiver : *clash.attacker);
  PitchPoint point;
  // If no try finds room, the last point is taken all the same.
  for (int i = 0; i < MostTries; ++i) {
    const bool isNewZone = clash.attackerWonBattle && clash.newZone != clash.attackerStartingZone;
    point.y = isNewZone ? ClashPitch::GetBallYPosition(flank, isHome)
                        : ClashPitch::FixForSmallMovement(ballPoint.y, flank, isHome);
    point.progress = ClashPitch::GenerateCheckPoint(isNewZone ? clash.newZone : clash.attackerStartingZone, isHome);
    // Within its zone the ball goes the winner's way, which after a lost attack is back towards
    // the attacker's goal.
    if (!isNewZone) point.progress = GenerateCheckPointModified(HomeWon(clash), point);
    if (!IsNewPointCloseToOthers(ClashPitch::Project(point))) break;
  }
  return point;
}

// Pushes it on until it lies beyond the last point, as the side with the ball sees it.
float VodaRarezedaControl::GenerateCheckPointModified(bool isHome, PitchPoint target) const {
  // Needs at least one place, which AnimateSinglePitchProgress stores before it asks for a new
  // one.
  const float last = allPositions.back().place.x;
  for (int i = 0; i < MostTries; ++i) {
    const float step = core::RandomUtil::GetRandomFloat(0.05f, 0.1f);
    // For the home side the first step takes 0.5 to between 0.55 and 0.6. If the last place lies
    // beyond what 0.9 reaches, the tries run out and it stays at 0.9.
    target.progress = std::clamp(target.progress + (isHome ? step : -step), 0.1f, 0.9f);
    const float x = ClashPitch::Project(target).x;
    if (isHome ? x > last : x < last) break;
  }
  return target.progress;
}

bool VodaRarezedaControl::IsNewPointCloseToOthers(UiVector2 place) const {
  const float width = App()->Size().width / DesignPixelOnScreen(*this);
  for (size_t i = 0; i < allPositions.size(); ++i) {
    const UiVector2 other = allPositions[i].place;
    // At a width of 1920 design pixels a new place keeps 96 from each earlier one and 38.4 from
    // the straight line between two of them.
    if ((place - other).Length() < 0.05f * width) return true;
    if (i > 0 && DistanceToLine(place, allPositions[i - 1].place, other) < 0.02f * width) return true;
  }
  return false;
}

}  // namespace screens
