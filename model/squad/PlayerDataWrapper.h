#pragma once

#include "model/squad/PlayerAttributesWrapper.h"
#include "model/state/TrainingSettings.h"
#include "model/training/TrainingWrappers.h"

namespace model {

// How good a player is. Copies are independent.
class PlayerStatsWrapper {
 public:
  PlayerStatsWrapper() = default;
  PlayerStatsWrapper(const Communication::PlayerStats& stats, bool isGoalkeeper);

  int32_t ovr = 0;  // his rating, without modifiers
  Communication::PlayerRarity rarity = {};
  int32_t maxOvr = 0;                                           // the rating that training can reach
  std::shared_ptr<const NextMaxOvrInfoWrapper> nextMaxOvrInfo;  // null when it can't rise any more
  std::optional<PlayerAttributesWrapper> attributes;            // unknown of some players

  bool IsGoalkeeper() const { return attributes && attributes->IsGoalkeeper(); }
};

// Something that raises or lowers a rating for the time being.
struct PlayerModifierDataWrapper {
  Communication::PlayerModifierType type;
  int32_t value;  // points of the rating

  friend bool operator==(const PlayerModifierDataWrapper&, const PlayerModifierDataWrapper&) = default;
};

// A player card: of the user's squad, of another squad, a youth player or a reward. The squad model knows his place on
// the pitch and the rules, so some answers hold for players of the user only.
class PlayerDataWrapper {
 public:
  using PositionOnPitch = Communication::PositionOnPitch;
  using PlayerModifierType = Communication::PlayerModifierType;

  static constexpr int32_t MaxStamina = 100;

  PlayerDataWrapper() = default;
  // Without training settings he can't be trained.
  PlayerDataWrapper(const Communication::PlayerData& player, const TrainingSettings* trainingSettings,
                    bool isYouthPlayer = false);

  std::string playerId;
  std::string firstName;
  std::string lastName;
  std::string jerseyName;
  std::string head;  // the look of his head
  int32_t nationalityId = 0;
  int32_t age = 0;
  PositionOnPitch position = {};  // his own
  std::vector<PositionOnPitch> canPlayPositionsOnPitch;
  std::vector<PositionOnPitch> acceptablePositionsOnPitch;
  Communication::FeaturedPlayerType featuredPlayerType = Communication::FeaturedPlayerType::None;
  bool isYouthPlayer = false;  // he fills a gap for one match
  bool isNew = false;          // the user hasn't seen him yet

  PlayerStatsWrapper stats;
  std::vector<PlayerModifierDataWrapper> ovrModifierData;  // of his place in the lineup, and of the week's buff
  int32_t currentTrainedXp = 0;                            // towards the next step of his rating
  bool canBeLevelledUp = false;                            // that experience pays the step
  bool canBeLevelledUpWithCards = false;                   // together with the user's cards it does

  int32_t currentStamina = 0;
  int32_t contractMatchesRemaining = 0;

  bool isBeingSold = false;
  int64_t beingSoldPrice = 0;
  int64_t sellImmediatelyPrice = 0;
  int64_t sellOnAuctionMinPrice = 0;
  int64_t sellOnAuctionMaxPrice = 0;
  int64_t marketValue = 0;

  // His rating, as it shows wherever nothing else is asked for.
  int32_t Ovr() const { return stats.ovr + ModifiersValue(); }
  int32_t OvrWithoutModifiers() const { return stats.ovr; }
  int32_t OvrWithoutPositionModifier() const;
  int32_t OvrWithoutStaminaModifier() const;
  int32_t ModifiersValue() const;

  struct PositionRating {
    int32_t ovr;
    PlayerModifierType modifierType;  // NoModifier on his own position
  };
  // What he would be worth on a position, without modifiers.
  PositionRating OvrOnPositionAndModifier(PositionOnPitch onPosition) const;
  int32_t OvrOnPosition(PositionOnPitch onPosition) const { return OvrOnPositionAndModifier(onPosition).ovr; }
  int32_t OvrOnPositionWithModifiers(PositionOnPitch onPosition) const;
  int32_t GetAttributeWithModifiers(PlayerAttributeType attributeType) const;  // throws where skills are unknown

  Communication::PlayerRarity Rarity() const { return stats.rarity; }
  bool HasReachedMaxOvr() const { return stats.ovr == stats.maxOvr; }
  bool IsAboutToReachMaximumMaxOvr() const { return !stats.nextMaxOvrInfo; }
  bool HasReachedMaximumMaxOvr() const { return HasReachedMaxOvr() && IsAboutToReachMaximumMaxOvr(); }

  bool CanPlayInPosition(PositionOnPitch onPosition) const;
  bool CanPlayPositions(const std::vector<PositionOnPitch>& positions) const;  // one of them
  bool IsAcceptablePosition(PositionOnPitch onPosition) const;
  bool OnWrongPosition() const { return HasModifier(PlayerModifierType::OutOfPosition); }
  bool OnAcceptablePosition() const { return HasModifier(PlayerModifierType::AcceptablePosition); }
  bool IsBuffed() const { return HasModifier(PlayerModifierType::Buffed); }
  bool IsBetterPlayer() const;  // than somebody on the pitch whose place he could take

  float StaminaNormalized() const { return float(currentStamina) / float(MaxStamina); }
  int32_t MinStamina() const;  // with this much or less he can't play
  bool IsTired() const { return currentStamina <= MinStamina(); }
  bool IsFullyRested() const { return currentStamina == MaxStamina; }
  bool NoContract() const { return contractMatchesRemaining == 0; }
  bool ContractExpiring() const;
  bool CanPlay() const { return !IsTired() && !isBeingSold && !NoContract(); }
  bool HaveRedCard() const { return false; }  // cards and injuries end with their match
  bool HaveYellowCard() const { return false; }
  bool IsInjured() const { return false; }

  std::string FullName() const { return firstName + " " + lastName; }
  std::string Nationality() const;  // in the user's language, as the next
  std::string Country() const;
  bool IsFeatured() const { return featuredPlayerType != Communication::FeaturedPlayerType::None; }
  bool IsFeaturedSuperHero() const { return featuredPlayerType == Communication::FeaturedPlayerType::Superhero; }

  // On the client only, and nobody is told: the squad model does that.
  void MarkNewPlayerAsSeen() { isNew = false; }
  void MarkAsBeingSold(int64_t price);
  void RestPlayerFully() { currentStamina = MaxStamina; }
  void RefreshCanBeTrained(const TrainingSettings* trainingSettings);

  friend bool operator==(const PlayerDataWrapper& a, const PlayerDataWrapper& b) { return a.playerId == b.playerId; }

 private:
  bool HasModifier(PlayerModifierType type) const;
  int32_t SumOfModifiers(std::initializer_list<PlayerModifierType> without) const;
};

// Entries of a lineup are null where its id means nobody.
using PlayerList = std::vector<std::shared_ptr<PlayerDataWrapper>>;

}  // namespace model
