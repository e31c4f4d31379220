/*
 * Plays a sequence of clashes on the board as coroutines that wait for one another.
 * AnimateVodaRarezeda goes through the clashes: a battle brings the cards to the duel, lets them
 * fight and sends the winner back to the pitch. Then, as after a clash without battle,
 * AnimateSinglePitchProgress picks the ball's next place and moves card, ball and line there.
 * These steps share ballPoint, the list of places and the pace that the clock reads.
 * SetInitialState must have run before, since it empties the places and sums up the pace.
 */
#include "content/text/QvLocalization.h"
#include "core/HostraProxy.h"
#include "match/flow/CardClashTracking.h"
#include "model/squad/SquadDataWrapper.h"
#include "model/user/UserDataWrapper.h"
#include "platform/device/Vibration.h"
#include "screens/clash/CardPlaces.h"
#include "screens/clash/VodaRarezedaControl.h"
#include "screens/kit/Phases.h"
#include "screens/kit/Tween.h"
#include "ui/motion/EasingFunctions.h"
#include "ui/tree/Application.h"

// How the card clash moves. Waits are its rhythm: a look at who meets, the clash, a look at who won.
namespace screens {

using match::ActionType;
using match::ClashData;
using match::StatType;
using platform::Seconds;
using ui::UiVector2;

namespace {

constexpr float LargeScale = 2, SmallScale = 0.9f, SmallBallScale = 0.25f;  // at the duel and on the pitch
constexpr float SecondsToChangePlace = 0.41f, SecondsToLook = 0.5f, SecondsToStart = 0.27f, SecondsToMove = 0.3f;
constexpr float SecondsToClash = 0.3833f, SecondsToSwitch = 0.3f, SecondsToFeel = 0.04f;
// Brighter than the sides' own, to be seen on the pitch.
constexpr ui::UiColor HomePointer = {0.25f, 0.65f, 0.85f, 1}, HomeLine = {0.24f, 0.25f, 1, 1},
                      AwayTrace = {0.85f, 0.18f, 0.18f, 1};
constexpr float FootGap = 5, Lift = 35;  // scaled pixels, between card and ball, and below both

float HalfHeight(const ui::Control& control) {
  // Size is in device pixels, while places in the group are in scaled ones, hence the division.
  return control.Size().height * control.UniformScale() / 2 / control.App()->Settings()->ConvertScaledPixelsToPixels(1);
}

float Ease(float way) { return ui::EasingFunctions::Quintic.InOut()(way); }

bool IsFlight(const ClashData& clash) {
  return clash.attackerWonBattle &&
         (clash.attackerClashingStat == StatType::Crossing || clash.attackerClashingStat == StatType::AerialCombat);
}
// AnimatePass dereferences the receiver, so a won pass without one has to count as a plain move.
bool IsPassed(const ClashData& clash) {
  return clash.attackerWonBattle && clash.attackerActionType == ActionType::Pass && clash.passReceiver;
}

std::string OutcomeOf(const ClashData& clash) {
  using content::QvLocalization;
  switch (clash.attackerClashingStat) {
    case StatType::BallControl:
      return QvLocalization::Get(clash.attackerWonBattle ? "Dribble_AttackerWon" : "Dribble_DefenderWon");
    case StatType::Crossing:
    case StatType::AerialCombat:
      return QvLocalization::Get(clash.attackerWonBattle ? "CardClash_Cross" : "CardClash_HeadedAway");
    default: return QvLocalization::Get(clash.attackerWonBattle ? "toast_pass" : "MatchTransitionScreen_Intercepted");
  }
}

}  // namespace

// An estimate for Progress, which the animations themselves don't read. A first clash without
// battle that ends in a pass gets 0.27 + 0.3 + 0.1 + 0.3 = 0.97 seconds, plus 0.35 + 0.41 + 0.5 =
// 1.26 for the intro and the card's way to the pitch, so 2.23 in all.
float VodaRarezedaControl::SecondsOf(const ClashData& clash, bool isFirst) {
  constexpr float Battle = 4, Intro = 0.35f, FadeOfAPass = 0.1f;
  const float move = SecondsToMove + (IsPassed(clash) ? FadeOfAPass + SecondsToSwitch : 0);
  return (clash.battleHappened ? Battle : SecondsToStart + move) +
         (isFirst ? Intro + SecondsToChangePlace + SecondsToLook : 0);
}

void VodaRarezedaControl::BeginClash(const ClashData& clash, bool isFirst) {
  // The last clash counts with its full estimate, however long it took, so the clock doesn't fall
  // back.
  pace.before += pace.current;
  pace.current = SecondsOf(clash, isFirst);
  pace.start = platform::Time().Now();
  const bool isAttackerHome = IsHome(*clash.attacker);
  ShowPlayer(CardOf(isAttackerHome), *clash.attacker);
  ShowPlayer(CardOf(!isAttackerHome), *clash.defender);
}

base::Routine VodaRarezedaControl::Open(const match::ClashSequence& sequence) {
  co_await transitionControl->AnimateFast(sequence.homeHasBallAtStart == isUserHome);
}

base::Routine VodaRarezedaControl::AnimateVodaRarezeda(const match::ClashSequence& sequence,
                                                       const match::Highlight& next) {
  // AnnounceWinner hid it at the end of the last sequence.
  ball->SetVisible(true);
  for (size_t i = 0; i < sequence.clashes.size(); ++i) {
    const ClashData& clash = sequence.clashes[i];
    BeginClash(clash, i == 0);
    match::CardClashTracking::ClashShown(next, int32_t(i), clash);
    if (i == 0) co_await AnimateFirstClashIntro(IsHome(*clash.attacker));
    // While there are no places, no card stands on the pitch to be fetched, so the first clash
    // goes without the duel even if it had a battle.
    if (clash.battleHappened && !allPositions.empty())
      co_await ClashAnimation(clash);
    else
      co_await NonBattleAnimation(clash);
  }
  // Makes Progress return 1, whatever time has passed since the last BeginClash.
  pace.before = pace.all;
  pace.current = 0;
}

base::Routine VodaRarezedaControl::AnimateFirstClashIntro(bool isHomeAttacking) {
  CenterInGroup(*ball, betweenCards);
  const auto intro =
      GetComponent<ui::AnimationAddon>()->TriggerCustomEvent(isHomeAttacking ? "HomeBegins" : "AwayBegins");
  co_await Played(intro);
}

base::Routine VodaRarezedaControl::ClashAnimation(const ClashData& clash) {
  auto& animations = *GetComponent<ui::AnimationAddon>();
  const bool isAttackerHome = IsHome(*clash.attacker), homeWon = HomeWon(clash);
  PlayerCardControl &attacker = CardOf(isAttackerHome), &defender = CardOf(!isAttackerHome);
  PlayerCardControl &winner = CardOf(homeWon), &loser = CardOf(!homeWon);

  if (auto* dot = LastDot()) co_await dot->AnimateCircleFadeIn();
  co_await Seconds(SecondsToLook);
  // The dot is looked up again instead of being kept over the wait. Its fade isn't waited for and
  // runs beside the card's move.
  if (auto* dot = LastDot()) dot->AnimateCircleFadeOut();
  co_await MoveCardFromField(attacker);
  SetInitialStateForCard(defender);
  // Starts now and is waited for below, so that it plays while the invisible card fades in.
  const auto opponent = animations.TriggerCustomEvent(isAttackerHome ? "BringBackAway" : "BringBackHome");
  co_await AnimateInvisibleCard();
  co_await Played(opponent);
  co_await Seconds(SecondsToLook / 2);

  const auto fight = animations.TriggerCustomEvent("ClashMedium");
  const UiVector2 from = MiddleInGroup(*ball);
  co_await Phase(SecondsToClash,
                 [&](float way) { CenterInGroup(*ball, UiVector2::Lerp(from, betweenCards, Ease(way))); });
  co_await Played(fight);

  // Both run on beside what follows and are kept in members, where OnDestroy and the next
  // SetInitialState can stop them. The words alone take 0.2 + 0.9 + 0.25 = 1.35 seconds.
  burst = core::HostraProxy::StartFrameRoutine(AnimateSquare(homeWon));
  outcome = core::HostraProxy::StartFrameRoutine(TellOutcome(clash));
  platform::Vibrate(SecondsToFeel);
  const auto end = animations.TriggerCustomEvent(homeWon ? "HomeWins" : "AwayWins");
  const auto defeat = loser.AnimationAddon().TriggerCustomEvent("Grayscale");
  co_await Played(defeat);
  co_await Played(end);
  // Stopped first, so that no running animation can change the alpha again. At 0 the card is what
  // AnimateInvisibleCard looks for in the next battle.
  loser.AnimationAddon().StopAllAnimations();
  loser.SetAlpha(0);

  // The ball has changed sides, so the dot where it lies takes the new side's colours.
  if (!clash.attackerWonBattle) {
    homeIsCurrentAttacker = homeWon;
    UpdateLastDot();
  }
  co_await MoveCardToField(winner, allPositions.back().place);
  co_await Seconds(SecondsToLook);
  co_await AnimateSinglePitchProgress(clash);
}

base::Routine VodaRarezedaControl::NonBattleAnimation(const ClashData& clash) {
  co_await Seconds(SecondsToStart);
  co_await AnimateSinglePitchProgress(clash);
}

base::Routine VodaRarezedaControl::AnimateSinglePitchProgress(const ClashData& clash) {
  const bool homeWon = HomeWon(clash);
  PlayerCardControl& card = CardOf(homeWon);
  pitchPointer->SetColor(homeWon ? HomePointer : AwayTrace);
  // The place is filled in once it is known. A lost attack is drawn dashed like a dribble, in the
  // colour of the side that took the ball.
  const Positions move = {
      .isCrossing = IsFlight(clash),
      .isDribbling = !clash.attackerWonBattle || clash.attackerClashingStat == StatType::BallControl,
      .lineColor = homeWon ? HomeLine : AwayTrace};
  // Happens in the first clash of a sequence: the start becomes a place of its own, so that the
  // first line has two ends. A line takes its look from the place where it ends, so what else is
  // stored with the start isn't drawn.
  if (allPositions.empty()) {
    allPositions.push_back(move);
    allPositions.back().place = ClashPitch::Project(ballPoint);
    co_await MoveCardToField(card, allPositions.back().place);
    co_await Seconds(SecondsToLook);
  }

  // Picked before the push, as it measures against the last place in the list, which must still be
  // where the ball is now.
  const PitchPoint from = ballPoint, to = GetNewPointPicked(clash);
  allPositions.push_back(move);
  allPositions.back().place = ClashPitch::Project(to);
  // SetDots and both animations below read the target from here.
  ballPoint = to;
  SetDots();
  ballTrailRenderer->PrepareForShowingNextLine(allPositions);
  const UiVector2 over = OverPlace(allPositions.back().place);
  if (IsPassed(clash))
    co_await AnimatePass(card, over, clash);
  else
    co_await AnimateMove(card, over, from);
}

base::Routine VodaRarezedaControl::AnimateMove(PlayerCardControl& card, UiVector2 to, PitchPoint from) {
  const UiVector2 start = MiddleInGroup(card);
  // A copy, since SetPitchProgress overwrites ballPoint on each frame.
  const PitchPoint target = ballPoint;
  co_await Phase(SecondsToMove, [&](float way) {
    // Only the pointer is eased. Card, ball and line share the plain way, so that they stay
    // together.
    const float eased = SmoothStep(way);
    SetPitchProgress({base::Lerp(from.progress, target.progress, eased), base::Lerp(from.y, target.y, eased)});
    CenterInGroup(card, UiVector2::Lerp(start, to, way));
    PutBallUnder(card, MiddleInGroup(card));
    ballTrailRenderer->DrawNextLine(way);
  });
}

// The third card plays the receiver at the far end while the passing card fades out, and the ball
// goes between them. Afterwards the side's own card takes over the receiver's place and player,
// which leaves the third one free for the next pass.
base::Routine VodaRarezedaControl::AnimatePass(PlayerCardControl& card, UiVector2 to, const ClashData& clash) {
  const bool isFlight = allPositions.back().isCrossing;
  const UiVector2 from = MiddleInGroup(card);
  SetPitchProgress(ballPoint);
  PlayerCardControl& receiver = *aditionalPlayerCard;
  ShowPlayer(receiver, *clash.passReceiver);
  receiver.SetUniformScale(SmallScale);
  CenterInGroup(receiver, to);
  const auto arrival = receiver.AnimationAddon().TriggerCustomEvent("FadeIn");
  const auto departure = card.AnimationAddon().TriggerCustomEvent("FadeOut");
  co_await Phase(SecondsToMove, [&](float way) {
    PutBallUnder(card, isFlight ? ClashPitch::GetFlightPosition(from, to, way) : UiVector2::Lerp(from, to, way));
    ballTrailRenderer->DrawNextLine(way);
  });
  co_await Played(arrival);
  co_await Played(departure);

  CenterInGroup(card, to);
  card.SetAlpha(1);
  receiver.SetAlpha(0);
  PutBallUnder(card, to);
  co_await DoCardSwitchAnimation(card, *clash.passReceiver);
}

// It swells, so that one sees who has the ball now.
base::Routine VodaRarezedaControl::DoCardSwitchAnimation(PlayerCardControl& card,
                                                         const match::VodaRarezeda::PlayerData& player) {
  constexpr float Growth = 0.15f;
  const float scale = card.UniformScale();
  const UiVector2 middle = MiddleInGroup(card);
  ShowPlayer(card, player);
  NameCarrier(card);
  co_await Phase(SecondsToSwitch, [&](float way) {
    card.SetUniformScale(scale * (1 + Growth * Swell(way)));
    // Centred again after each change of scale, so that the card grows around its middle.
    CenterInGroup(card, middle);
  });
}

base::Routine VodaRarezedaControl::AnimateInvisibleCard() {
  constexpr float SecondsToFadeIn = 0.5f, Invisible = 0.0001f, Opaque = 0.99f;
  if (homePlayerCard->Alpha() > Opaque && awayPlayerCard->Alpha() > Opaque) co_return;
  // If the home card isn't invisible the other one is taken, even if that is only half faded.
  PlayerCardControl& card = homePlayerCard->Alpha() < Invisible ? *homePlayerCard : *awayPlayerCard;
  co_await Phase(SecondsToFadeIn, [&](float way) { card.SetAlpha(SmoothStep(way)); });
}

base::Routine VodaRarezedaControl::TellOutcome(const ClashData& clash) {
  constexpr float SecondsToPop = 0.2f, SecondsToRead = 0.9f, SecondsToFade = 0.25f;
  outcomeLabel->SetText(OutcomeOf(clash));
  co_await Phase(SecondsToPop, [&](float way) {
    outcomeLabel->SetAlpha(way);
    outcomeLabel->SetUniformScale(base::Lerp(1.6f, 1, SmoothStep(way)));
  });
  co_await Seconds(SecondsToRead);
  co_await Phase(SecondsToFade, [&](float way) { outcomeLabel->SetAlpha(1 - way); });
}

base::Routine VodaRarezedaControl::AnimateSquare(bool isHome) {
  constexpr float SecondsToBurst = 0.66f, LargestSquare1 = 5, LargestSquare2 = 6.2f, Brightest = 0.3f;
  constexpr ui::UiColor Home = {0.3f, 0.4f, 0.6f, 1}, Away = {0.6f, 0.13f, 0.13f, 1};
  const auto quintic = ui::EasingFunctions::Quintic.Out(), quartic = ui::EasingFunctions::Quartic.Out();
  square2->SetColor(isHome ? Home : Away);
  // Growth is fast at first and then slows down, while both squares fade to nothing: the first
  // from 0.3, the second from 1.
  co_await Phase(SecondsToBurst, [&](float way) {
    square1->SetAlpha(Brightest * (1 - SmoothStep(way)));
    square1->SetUniformScale(LargestSquare1 * quintic(way));
    square2->SetAlpha(1 - SmoothStep(way));
    square2->SetUniformScale(LargestSquare2 * quartic(way));
  });
}

base::Routine VodaRarezedaControl::MoveCardToField(PlayerCardControl& card, UiVector2 place) {
  const float scale = card.UniformScale();
  const UiVector2 from = MiddleInGroup(card), to = OverPlace(place);
  card.AnimationAddon().TriggerCustomEvent("ShrinkCard", 1);
  NameCarrier(card);
  co_await Phase(SecondsToChangePlace, [&](float way) {
    carrierLabel->SetAlpha(way * way);
    card.SetUniformScale(base::Lerp(scale, SmallScale, Ease(way)));
    CenterInGroup(card, UiVector2::Lerp(from, to, Ease(way)));
    ball->SetUniformScale(base::Lerp(1, SmallBallScale, way));
    // Comes last, as it depends on the new scales of card and ball and on the card's new middle.
    PutBallUnder(card, MiddleInGroup(card));
  });
}

base::Routine VodaRarezedaControl::MoveCardFromField(PlayerCardControl& card) {
  const UiVector2 from = MiddleInGroup(card);
  // Puts the card at its place for the duel just to read the middle there. The phase then starts
  // from where it was.
  SetInitialStateForCard(card);
  const UiVector2 to = MiddleInGroup(card);
  card.AnimationAddon().TriggerCustomEvent("ShrinkCard", -1);
  co_await Phase(SecondsToChangePlace, [&](float way) {
    carrierLabel->SetAlpha(std::max(1 - 2 * way, 0.f));
    card.SetUniformScale(base::Lerp(SmallScale, LargeScale, Ease(way)));
    CenterInGroup(card, UiVector2::Lerp(from, to, Ease(way)));
    ball->SetUniformScale(base::Lerp(SmallBallScale, 1, way));
    PutBallUnder(card, MiddleInGroup(card));
  });
  SetInitialStateForCard(card);
}

base::Routine VodaRarezedaControl::AnnounceWinner(bool homeWon) {
  constexpr float SecondsToGlow = 0.5f, LargestGlow = 5;
  ui::Image &winner = homeWon ? *homeGlow : *awayGlow, &loser = homeWon ? *awayGlow : *homeGlow;
  ball->SetVisible(false);
  winner.SetSmartAlpha(1);
  co_await Phase(SecondsToGlow, [&](float way) {
    winner.SetUniformScale(base::Lerp(1, LargestGlow, SmoothStep(way)));
    loser.SetUniformScale(1 - SmoothStep(way));
    carrierLabel->SetAlpha(1 - SmoothStep(way));  // what follows is seen through
  });
}

UiVector2 VodaRarezedaControl::OverPlace(UiVector2 onPitch) const {
  const UiVector2 corner = MiddleInGroup(*bluePitch) - UiVector2{ClashPitch::Width, ClashPitch::Height} / 2;
  const UiVector2 middleOfCards = MiddleInGroup(*homePlayerCard->Parent());
  const float pixel = App()->Settings()->ConvertScaledPixelsToPixels(1);
  // Counts with the small scale and not the present one, as the card may still be large when its
  // target is worked out. The middle of a card 200 scaled pixels high ends 200 * 0.9 / 2 + 35 =
  // 125 above the place.
  const float cardHeight = homePlayerCard->Size().height / pixel * SmallScale;
  return corner + onPitch - middleOfCards - UiVector2{0, cardHeight / 2 + Lift};
}

void VodaRarezedaControl::PutBallUnder(const PlayerCardControl& card, UiVector2 middle) {
  // A card 200 high at scale 0.9 and a ball 80 high at 0.25 give 90 + 10 + 5 = 105 below the
  // card's middle.
  CenterInGroup(*ball, middle + UiVector2{0, HalfHeight(card) + HalfHeight(*ball) + FootGap});
}

}  // namespace screens
