/*
 * Turns a player's record into the data the game works with, and answers what he is worth on a
 * position, whether he improves the lineup and whether he can be trained. Ratings start from
 * stats.ovr, to which the modifiers are added, some of them left out depending on the question.
 * Rules come from other models and the settings; where those haven't arrived yet, defaults step
 * in. The training flags are calculated once and don't follow later changes by themselves.
 */
#include "model/squad/PlayerDataWrapper.h"

#include <algorithm>

#include "base/Checked.h"
#include "content/text/QvLocalization.h"
#include "core/helpers/ListExtensions.h"
#include "model/contracts/ContractNegotiationsModel.h"
#include "model/squad/PlayerStatsSettings.h"
#include "model/squad/SquadFormationUtil.h"
#include "model/squad/SquadModel.h"
#include "model/training/TrainingModel.h"
#include "world/Ratings.h"

namespace model {
namespace {

namespace world = Communication::world;
using enum Communication::PlayerModifierType;

// Both stand in until the squad and the contracts have been loaded.
constexpr int32_t DefaultMinStamina = 20;
constexpr int32_t DefaultMatchesOfExpiringContracts = 10;

// None before the login has brought them.
const world::SkillWeights* Weights() {
  return TellmarSettingsFetcher::Instance().SettingsBundle() ? &PlayerStatsSettings::Instance().Weights() : nullptr;
}

world::Skills SkillsOf(const PlayerAttributesWrapper& attributes) {
  using enum PlayerAttributeType;
  world::Skills skills;
  size_t place = 0;
  // Fills 11 places with the outfield skills and 5 with those of goalkeepers, so the gap in the
  // enum between 10 and 100 vanishes.
  for (const auto& [first, last] : {std::pair(Acceleration, Marking), std::pair(Positioning, Prediction)})
    for (int32_t type = int32_t(first); type <= int32_t(last); ++type)
      skills[place++] = attributes.GetValue(PlayerAttributeType(type));
  return skills;
}

}  // namespace

PlayerStatsWrapper::PlayerStatsWrapper(const Communication::PlayerStats& stats, bool isGoalkeeper)
    : ovr(stats.currentOVR), rarity(stats.playerRarity), maxOvr(stats.maxOvr) {
  // Both parts may be missing; whoever uses them has to check.
  if (stats.nextMaxOvrInfo) nextMaxOvrInfo = std::make_shared<const NextMaxOvrInfoWrapper>(*stats.nextMaxOvrInfo);
  if (stats.attributes) attributes.emplace(*stats.attributes, isGoalkeeper);
}

PlayerDataWrapper::PlayerDataWrapper(const Communication::PlayerData& player, const TrainingSettings* trainingSettings,
                                     bool isYouthPlayer)
    : playerId(player.playerId),
      firstName(player.firstName),
      lastName(player.lastName),
      jerseyName(player.jerseyName),
      head(player.head),
      nationalityId(player.nationality),
      age(player.age),
      position(player.position),
      canPlayPositionsOnPitch(player.canPlay),
      acceptablePositionsOnPitch(player.acceptablePositions),
      featuredPlayerType(player.featuredPlayerType),
      isYouthPlayer(isYouthPlayer),
      isNew(player.isNew),
      currentTrainedXp(player.currentTrainedXp),
      currentStamina(player.currentStamina),
      contractMatchesRemaining(player.contractMatchesRemaining),
      isBeingSold(player.isBeingSold),
      beingSoldPrice(player.beingSoldPrice),
      sellImmediatelyPrice(player.sellImmediatelyPrice),
      sellOnAuctionMinPrice(player.sellOnAuctionMinPrice),
      sellOnAuctionMaxPrice(player.sellOnAuctionMaxPrice),
      marketValue(player.marketValue) {
  // Has to come before the training flags, which start from stats.ovr.
  if (player.stats) stats = PlayerStatsWrapper(*player.stats, position == PositionOnPitch::GK);
  for (const auto& modifier : player.modifierData) ovrModifierData.push_back({modifier->Type, modifier->Value});
  // Asks for the next rating: a player with 70 needs what 71 costs. Without settings, or at his
  // maximum, the answer is no.
  canBeLevelledUp =
      trainingSettings && !HasReachedMaxOvr() && trainingSettings->CanBeLevelledUp(stats.ovr + 1, currentTrainedXp);
  RefreshCanBeTrained(trainingSettings);
}

// Adds up all modifiers but the given types: of -5 for StaminaImpact and 2 for another, 2 is left
// without StaminaImpact.
int32_t PlayerDataWrapper::SumOfModifiers(std::initializer_list<PlayerModifierType> without) const {
  int32_t sum = 0;
  for (const auto& modifier : ovrModifierData)
    if (core::IndexOf(without, modifier.type) < 0) sum += modifier.value;
  return sum;
}

int32_t PlayerDataWrapper::ModifiersValue() const { return SumOfModifiers({}); }

int32_t PlayerDataWrapper::OvrWithoutPositionModifier() const {
  // These three belong to the position he has now and say nothing about another one.
  return stats.ovr + SumOfModifiers({OutOfPosition, AcceptablePosition, SecondaryPosition});
}

int32_t PlayerDataWrapper::OvrWithoutStaminaModifier() const { return stats.ovr + SumOfModifiers({StaminaImpact}); }

PlayerDataWrapper::PositionRating PlayerDataWrapper::OvrOnPositionAndModifier(PositionOnPitch onPosition) const {
  // On his own position there is nothing to work out, and without attributes nothing to work it
  // out from.
  if (onPosition == position || !stats.attributes) return {stats.ovr, NoModifier};
  const auto& settings = SquadModel::Instance().BasicSettings();
  // Before the rules have arrived, a default wrapper gives 3 for a secondary position and 20 for
  // an unacceptable one.
  const PlayerOvrSettingsWrapper rules = settings ? settings->playerOvrSettings : PlayerOvrSettingsWrapper();
  const world::Skills skills = SkillsOf(*stats.attributes);
  const auto [ovr, modifierType] =
      world::RatingOn(onPosition,
                      {.ovr = stats.ovr,
                       .position = position,
                       .canPlay = canPlayPositionsOnPitch,
                       .acceptable = acceptablePositionsOnPitch,
                       .skills = &skills},
                      Weights(), {rules.secondaryPositionBoost, rules.unacceptablePositionPunishment});
  return {ovr, modifierType};
}

// The effect of the position is worked out anew for onPosition, so the position modifiers he
// already carries are left out; otherwise he would be charged for two positions.
int32_t PlayerDataWrapper::OvrOnPositionWithModifiers(PositionOnPitch onPosition) const {
  return OvrWithoutPositionModifier() + world::LossOn(OvrOnPosition(onPosition), stats.ovr);
}

// All modifiers count here, those of the position too.
int32_t PlayerDataWrapper::GetAttributeWithModifiers(PlayerAttributeType attributeType) const {
  return base::Deref(stats.attributes).GetValue(attributeType) + ModifiersValue();
}

bool PlayerDataWrapper::CanPlayInPosition(PositionOnPitch onPosition) const {
  return core::IndexOf(canPlayPositionsOnPitch, onPosition) >= 0;
}

bool PlayerDataWrapper::CanPlayPositions(const std::vector<PositionOnPitch>& positions) const {
  return std::ranges::any_of(positions, [this](PositionOnPitch each) { return CanPlayInPosition(each); });
}

bool PlayerDataWrapper::IsAcceptablePosition(PositionOnPitch onPosition) const {
  return core::IndexOf(acceptablePositionsOnPitch, onPosition) >= 0;
}

bool PlayerDataWrapper::HasModifier(PlayerModifierType type) const {
  return std::ranges::count(ovrModifierData, type, &PlayerModifierDataWrapper::type) > 0;
}

// True when he would beat somebody on the pitch in that player's slot, on a position he can play.
// Both are rated there with their modifiers, and a tie isn't enough: 75 against 75 is false.
bool PlayerDataWrapper::IsBetterPlayer() const {
  const auto& squad = SquadModel::Instance();
  if (squad.IsPlayerOnPitch(playerId)) return false;

  const auto onPitch = squad.PlayersOnPitch();
  const auto& positions = SquadFormationUtil::GetInfo(squad.Formation()).positions;
  // Slots and players are matched by index, so the shorter list sets the end. Empty slots are
  // skipped and don't make him better.
  for (size_t i = 0; i < std::min(onPitch.size(), positions.size()); ++i)
    if (onPitch[i] && CanPlayInPosition(positions[i]) &&
        onPitch[i]->OvrOnPositionWithModifiers(positions[i]) < OvrOnPositionWithModifiers(positions[i]))
      return true;
  return false;
}

int32_t PlayerDataWrapper::MinStamina() const {
  const auto& squad = SquadModel::Instance().Data();
  return squad && squad->StaminaInfo() ? squad->StaminaInfo()->MinimumStaminaToPlay() : DefaultMinStamina;
}

bool PlayerDataWrapper::ContractExpiring() const {
  const auto& contracts = ContractNegotiationsModel::Instance().ContractsInfo();
  const int32_t limit = contracts ? contracts->maxNumberOfContractsToRenew : DefaultMatchesOfExpiringContracts;
  // With a limit of 10, 1 to 10 matches are expiring; 0 is not, since there is nothing left to
  // expire.
  return contractMatchesRemaining >= 1 && contractMatchesRemaining <= limit;
}

std::string PlayerDataWrapper::Nationality() const {
  return content::QvLocalization::Get("nationality_" + std::to_string(nationalityId));
}

std::string PlayerDataWrapper::Country() const {
  return content::QvLocalization::Get("country_" + std::to_string(nationalityId));
}

// Changes this object only; nothing is sent.
void PlayerDataWrapper::MarkAsBeingSold(int64_t price) {
  beingSoldPrice = price;
  isBeingSold = true;
}

// Has to be called again when the rating, his XP or the usable cards change, as the flag is only a
// snapshot.
void PlayerDataWrapper::RefreshCanBeTrained(const TrainingSettings* trainingSettings) {
  // False first, so that the early return below leaves no old answer behind.
  canBeLevelledUpWithCards = false;
  const auto requirement = trainingSettings ? trainingSettings->GetRequirementForOvr(stats.ovr + 1) : nullptr;
  // A level that costs nothing counts as one that can't be trained for.
  if (!requirement || requirement->trainingXp <= 0) return;

  // What he has already trained counts along with the cards for his position: 300 and 250 are
  // enough for a level of 500.
  const int64_t xp = currentTrainedXp + TrainingModel::Instance().UsableXp(position);
  canBeLevelledUpWithCards = xp >= requirement->trainingXp;
}

}  // namespace model
