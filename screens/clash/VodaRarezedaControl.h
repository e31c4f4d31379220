#pragma once

#include "base/Routine.h"
#include "match/clash/ClashData.h"
#include "model/visuals/PlayerLooks.h"
#include "screens/cards/PlayerCardControl.h"
#include "screens/clash/ClashHappenedDots.h"
#include "screens/clash/ClashPitch.h"
#include "screens/clash/LineRendererControl3D.h"
#include "screens/interlude/TransitionControl.h"
#include "ui/controls/LayoutGroups.h"
#include "ui/lists/ListControl.h"

namespace match {
struct Highlight;
struct MatchData;
}  // namespace match
namespace model {
struct UserDataWrapper;
}

namespace screens {

// The card clash before a highlight: two cards fight for the ball, and the winner's carries it on over a small pitch.
//
//   board->SetInitialState(sequence, matchData);
//   co_await board->Open(sequence);
//   co_await board->AnimateVodaRarezeda(sequence, highlight);
//   co_await board->AnnounceWinner(true);
//   board->LastPositionNormalized();  // where the highlight should begin
//   board->ResetPointsForAnotherClash();
//
// All of them must live until the routines are over. To the board the user is always the home side: he stands on the
// left and plays to the right, as he does on the pitch.
class VodaRarezedaControl : public ui::Control {
 public:
  static void Describe(base::Description<VodaRarezedaControl>& type);

  ui::UiColor HomeColor, AwayColor;

  void SetInitialState(const match::ClashSequence& sequence, const match::MatchData& matchData);
  base::Routine Open(const match::ClashSequence& sequence);  // with a wipe in the colour of who has the ball
  base::Routine AnimateVodaRarezeda(const match::ClashSequence& sequence, const match::Highlight& next);
  base::Routine AnnounceWinner(bool homeWon);
  void ResetPointsForAnotherClash();

  float Progress() const;  // how much of the sequence has been seen, from 0 to 1
  // x as the progress of a PitchPoint, y from 0 at the far edge to 1 at the near one.
  ui::UiVector2 LastPositionNormalized() const { return {ballPoint.progress, ballPoint.y / ClashPitch::Height + 0.5f}; }
  const std::vector<Positions>& AllPositions() const { return allPositions; }
  bool IsHome(const match::VodaRarezeda::PlayerData& player) const { return player.IsHome() == isUserHome; }
  bool HomeWon(const match::ClashData& clash) const { return IsHome(*clash.attacker) == clash.attackerWonBattle; }

 protected:
  void OnStart() override;
  void OnDestroy() override;

 private:
  // All places are in design pixels, which stay when the window changes: on the pitch from its corner, and of cards and
  // ball from the middle of their group.

  // How it moves, in VodaRarezedaAnimations.cpp.
  base::Routine AnimateFirstClashIntro(bool isHomeAttacking);
  base::Routine ClashAnimation(const match::ClashData& clash);
  base::Routine NonBattleAnimation(const match::ClashData& clash);
  base::Routine AnimateSinglePitchProgress(const match::ClashData& clash);
  base::Routine AnimateMove(PlayerCardControl& card, ui::UiVector2 to, PitchPoint from);
  base::Routine AnimatePass(PlayerCardControl& card, ui::UiVector2 to, const match::ClashData& clash);
  base::Routine MoveCardToField(PlayerCardControl& card, ui::UiVector2 place);
  base::Routine MoveCardFromField(PlayerCardControl& card);
  base::Routine AnimateSquare(bool isHome);  // bursts behind the cards in the winner's colour
  base::Routine AnimateInvisibleCard();      // the one that can't be seen comes up, if there is one
  base::Routine TellOutcome(const match::ClashData& clash);
  base::Routine DoCardSwitchAnimation(PlayerCardControl& card, const match::VodaRarezeda::PlayerData& player);
  void BeginClash(const match::ClashData& clash, bool isFirst);
  static float SecondsOf(const match::ClashData& clash, bool isFirst);  // as expected

  void ShowPlayer(PlayerCardControl& card, const match::VodaRarezeda::PlayerData& player);
  void SetInitialStateForCard(PlayerCardControl& card);
  void NameCarrier(const PlayerCardControl& card);  // where the large cards meet otherwise
  PlayerCardControl& CardOf(bool isHome) const { return isHome ? *homePlayerCard : *awayPlayerCard; }
  ui::UiColor ColorOf(bool isHome) const { return isHome ? HomeColor : AwayColor; }

  ui::UiVector2 OverPlace(ui::UiVector2 onPitch) const;  // where the middle of a small card hovers
  void PutBallUnder(const PlayerCardControl& card, ui::UiVector2 middle);
  void SetPitchProgress(PitchPoint point);
  void SetDots();
  void UpdateLastDot();
  ClashHappenedDots* LastDot() const;

  PitchPoint GetNewPointPicked(const match::ClashData& clash) const;
  float GenerateCheckPointModified(bool isHome, PitchPoint target) const;
  bool IsNewPointCloseToOthers(ui::UiVector2 place) const;

  std::shared_ptr<ui::Image> homeGlow, awayGlow, square1, square2, pitchPointer, ball;
  std::shared_ptr<ui::Label> outcomeLabel, carrierLabel;
  std::shared_ptr<TransitionControl> transitionControl;
  std::shared_ptr<ui::Group> bluePitch, ballBackground;
  std::shared_ptr<LineRendererControl3D> ballTrailRenderer;
  std::shared_ptr<ui::ListControl> dots;
  std::shared_ptr<PlayerCardControl> homePlayerCard, awayPlayerCard, aditionalPlayerCard;

  std::shared_ptr<const model::UserDataWrapper> user, opponent;
  model::TeamKits opponentKits;
  bool isUserHome = true;
  bool homeIsCurrentAttacker = false;
  PitchPoint ballPoint;
  std::vector<Positions> allPositions;
  std::vector<ClashHappenedDotsData> dotsList;
  ui::UiVector2 betweenCards;  // where the ball lies when they are large
  base::Routine burst, outcome;

  // Seconds of the clashes.
  struct {
    float all = 0, before = 0, current = 0;
    double start = 0;  // of the current one, in game time
  } pace;
};

}  // namespace screens
