/*
 * Converts scenario messages into wrappers and back again. The constructors read a message and
 * ToProto() builds a new one, from ScenarioDataWrapper down to its teams, props and controls.
 * Absent parts become default values on the way in, so the wrappers can hold plain values instead
 * of pointers. A team keeps its players in lists joined by index, which RemoveAt() shortens
 * together and IsValid() compares. The Describe() functions at the end name the wrappers' fields.
 */
#include "match/data/ScenarioData.h"

#include <cmath>

#include "base/Describe.h"

namespace match {

using namespace Communication;

namespace {

constexpr size_t FullTeam = 11;

// An absent part of a message counts as an empty one.
template <class Wrapper, class Message>
Wrapper Wrap(const std::shared_ptr<Message>& message) {
  return Wrapper(message ? *message : Message());
}

std::shared_ptr<Float3> ToMessage(Vector3 value) { return New<Float3>({.x = value.x, .y = value.y, .z = value.z}); }

// Fills in only a list that is wholly empty: none for 3 players becomes 3 times
// VostraneRavikController, while 2 for 3 players stays at 2.
std::vector<ControllerType> Completed(std::vector<ControllerType> controllers, size_t players) {
  if (controllers.empty()) controllers.assign(players, ControllerType::VostraneRavikController);
  return controllers;
}

template <class Value>
void EraseAt(std::vector<Value>& list, size_t index) {
  // A list may be shorter than positions, such as positionsOnPitch for a full team, so an index
  // past its end is no error.
  if (index < list.size()) list.erase(list.begin() + ptrdiff_t(index));
}

}  // namespace

// A missing point becomes a default Vector3, which afterwards can't be told from one sent with the
// same values.
Vector3 ToFloat3(const std::shared_ptr<Float3>& value) {
  return value ? Vector3(value->x, value->y, value->z) : Vector3();
}

SpecialTraitNeeded SpecialTraitNeededWrapper::ToProto() const {
  SpecialTraitNeeded message;
  message.scenarioPlayerIndex = scenarioPlayerIndex;
  message.specialTrait = specialTrait;
  return message;
}

// controllerTypes is completed by the size of message.positions because the positions member is
// filled only in the body.
TeamScenarioDataWrapper::TeamScenarioDataWrapper(const TeamScenarioData& message)
    : orientations(message.orientations),
      controllerTypes(Completed(message.controllerTypes, message.positions.size())),
      positionsOnPitch(message.positionsOnPitch) {
  for (const auto& position : message.positions) positions.push_back(ToFloat3(position));
  // Entries are dereferenced unchecked, so none may be null. A null position above is fine, as
  // ToFloat3() takes it.
  for (const auto& trait : message.specialTraitsNeeded)
    specialTraitsNeeded.push_back({trait->scenarioPlayerIndex, trait->specialTrait});
}

TeamScenarioData TeamScenarioDataWrapper::ToProto() const {
  TeamScenarioData message;
  for (const auto position : positions) message.positions.push_back(ToMessage(position));
  message.orientations = orientations;
  message.positionsOnPitch = positionsOnPitch;
  // Completed again, since the wrapper's lists may have changed after the constructor ran or never
  // have come from a message.
  message.controllerTypes = Completed(controllerTypes, positions.size());
  for (const auto& trait : specialTraitsNeeded) message.specialTraitsNeeded.push_back(New(trait.ToProto()));
  return message;
}

// Accepts a team whose lists agree in length and whose goalkeeper, if it has one, comes first. A
// team with all lists empty passes; controllerTypes and specialTraitsNeeded aren't looked at.
bool TeamScenarioDataWrapper::IsValid() const {
  if (positions.size() != orientations.size()) return false;
  // A full team is let off this check, so its positionsOnPitch may be missing.
  if (!IsFullTeam() && positions.size() != positionsOnPitch.size()) return false;
  const auto goalkeepers = std::count(positionsOnPitch.begin(), positionsOnPitch.end(), PositionOnPitch::GK);
  // front() is reached only when the count is 1, so the list can't be empty there. Two goalkeepers
  // fail, and so does a single one at index 1.
  return goalkeepers == 0 || (goalkeepers == 1 && positionsOnPitch.front() == PositionOnPitch::GK);
}

void TeamScenarioDataWrapper::RemoveAt(int32_t index) {
  // Checked before the first erase, so a bad index changes nothing. Negative values have to be
  // caught before the cast, which would turn them into huge ones.
  if (index < 0 || size_t(index) >= positions.size()) throw base::ArgumentOutOfRangeException("index");
  EraseAt(positions, size_t(index));
  EraseAt(orientations, size_t(index));
  EraseAt(positionsOnPitch, size_t(index));
  EraseAt(controllerTypes, size_t(index));
  // The removed player's trait has to go before the indexes shift below; afterwards the next
  // player's trait would carry the same index and could be taken for it.
  const auto trait = std::find_if(specialTraitsNeeded.begin(), specialTraitsNeeded.end(),
                                  [&](const auto& needed) { return needed.scenarioPlayerIndex == index; });
  if (trait != specialTraitsNeeded.end()) specialTraitsNeeded.erase(trait);
  // Traits refer to players by index, so those behind the gap move down by one: after removing 3,
  // a trait for 5 becomes one for 4, while one for 2 stays.
  for (auto& needed : specialTraitsNeeded)
    if (needed.scenarioPlayerIndex > index) --needed.scenarioPlayerIndex;
}

// Takes the next number from the shared counter sId, so two props built from the same message
// still differ in id.
PropItemWrapper::PropItemWrapper(const PropItem& message)
    : id(sId++),
      type(message.type),
      position(ToFloat3(message.position)),
      orientation(message.orientation),
      width(message.width),
      height(message.height),
      isAnimated(message.isAnimated),
      animationSpeed(message.animationSpeed),
      hasCheckMark(message.hasCheckmark),
      localizationKey(message.localizationKey),
      reactToBallTarget(message.reactToBallTarget),
      reactToPlayerInsteadOfBall(message.reactToPlayerInsteadOfBall),
      hideView(message.hideView),
      followPlayerIndexNonZero(message.followPlayerIndexNonZero) {
  for (const auto& point : message.animationPositions) animationPositions.push_back(ToFloat3(point));
}

// The id isn't sent. The constructor gives a new one, so a prop that goes out and comes back has
// another id.
PropItem PropItemWrapper::ToProto() const {
  PropItem message;
  message.type = type;
  message.position = ToMessage(position);
  message.orientation = orientation;
  message.width = width;
  message.height = height;
  message.isAnimated = isAnimated;
  for (const auto point : animationPositions) message.animationPositions.push_back(ToMessage(point));
  message.animationSpeed = animationSpeed;
  message.hasCheckmark = hasCheckMark;
  message.localizationKey = localizationKey;
  message.reactToBallTarget = reactToBallTarget;
  message.reactToPlayerInsteadOfBall = reactToPlayerInsteadOfBall;
  message.hideView = hideView;
  message.followPlayerIndexNonZero = followPlayerIndexNonZero;
  return message;
}

// A fixed list of types: a new prop type can't rotate until it is added here.
bool PropItemWrapper::CanRotate() const {
  return type == PropItemType::DUMMY_PLAYER || type == PropItemType::DUMMY_PLAYER_GROUP || type == PropItemType::RAIL ||
         type == PropItemType::TEXT_ON_FIELD;
}

// Its height runs along the pitch.
bool PropItemWrapper::Covers(Vector3 place, float margin) const {
  // The margin widens the area on all four sides, and the edge itself counts. With height 10,
  // width 4 and margin 1, a place may lie 6 away in x and 3 in z. The y values and the orientation
  // play no part, so the area stays along the axes however the prop is turned.
  return std::abs(place.x - position.x) <= height / 2 + margin && std::abs(place.z - position.z) <= width / 2 + margin;
}

ScenarioAIControlsWrapper::ScenarioAIControlsWrapper(const ScenarioAIControls& message)
    : hasTackleAggressiveness(message.hasTackleAggressiveness),
      switchingLogicValue(message.switchingLogicValue),
      interceptionAggressivenessValue(message.interceptionAggressivenessValue),
      safeSpaceValue(message.safeSpaceValue),
      useDefaultControls(message.useDefaultControls) {}

ScenarioAIControls ScenarioAIControlsWrapper::ToProto() const {
  ScenarioAIControls message;
  message.hasTackleAggressiveness = hasTackleAggressiveness;
  message.switchingLogicValue = switchingLogicValue;
  message.interceptionAggressivenessValue = interceptionAggressivenessValue;
  message.safeSpaceValue = safeSpaceValue;
  message.useDefaultControls = useDefaultControls;
  return message;
}

// Teams and aiControls are built even from an absent part, with the message's defaults. The
// difficulty and criteria in the body are skipped when absent and keep the wrapper's own defaults,
// which needn't be the same.
ScenarioDataWrapper::ScenarioDataWrapper(const ScenarioData& message)
    : playerWithBallIndex(message.playerWithTheBallIndex),
      attackingTeamData(Wrap<TeamScenarioDataWrapper>(message.attackingTeamData)),
      defendingTeamData(Wrap<TeamScenarioDataWrapper>(message.defendingTeamData)),
      isAttackingOnRightGoal(message.isAttackingOnTheRightGoal),
      aiControls(Wrap<ScenarioAIControlsWrapper>(message.aiControls)) {
  for (const auto& prop : message.props) props.push_back(PropItemWrapper(*prop));
  if (const auto& controls = message.aiDifficultyControls)
    aiDifficultyControls = {controls->useAiDifficultyControls, controls->aiDifficulty};
  // Filled by position, not by name, so the order has to match that of
  // ScenarioSuccessCriteriaWrapper.
  if (const auto& success = message.successCriteria)
    successCriteria = {success->highlightActionTypes, success->hasToPass, success->hasToShoot,
                       success->hasToLeadInMatch};
  if (const auto& ending = message.endingCriteria) endingCriteria = {ending->highlightActionTypes};
}

ScenarioData ScenarioDataWrapper::ToProto() const {
  ScenarioData message;
  message.playerWithTheBallIndex = playerWithBallIndex;
  // Written whether or not the message that was read had this part, so an absent team comes back
  // as a present one. The same goes for the controls and criteria below.
  message.attackingTeamData = New(attackingTeamData.ToProto());
  message.defendingTeamData = New(defendingTeamData.ToProto());
  message.isAttackingOnTheRightGoal = isAttackingOnRightGoal;
  for (const auto& prop : props) message.props.push_back(New(prop.ToProto()));
  message.mechanicOptions = New<ScenarioMechanicOptions>();
  message.aiControls = New(aiControls.ToProto());
  message.aiDifficultyControls =
      New<AiDifficultyControls>({.useAiDifficultyControls = aiDifficultyControls.useAiDifficultyControls,
                                 .aiDifficulty = aiDifficultyControls.aiDifficulty});
  message.successCriteria = New<ScenarioSuccessCriteria>({.highlightActionTypes = successCriteria.actionTypes,
                                                          .hasToPass = successCriteria.hasToPass,
                                                          .hasToShoot = successCriteria.hasToShoot,
                                                          .hasToLeadInMatch = successCriteria.hasToLeadInMatch});
  message.endingCriteria = New<ScenarioEndingCriteria>({.highlightActionTypes = endingCriteria.actionTypes});
  return message;
}

// The names are strings of their own and don't follow a renamed member. Keep their case, which
// differs from wrapper to wrapper.
void Describe(base::Description<SpecialTraitNeededWrapper>& type) {
  type.Name("SpecialTraitNeededWrapper");
  type.Field<&SpecialTraitNeededWrapper::scenarioPlayerIndex>("scenarioPlayerIndex");
  type.Field<&SpecialTraitNeededWrapper::specialTrait>("specialTrait");
}

// The first four lists go by player index; specialTraitsNeeded has its own length and refers to
// players through scenarioPlayerIndex.
void Describe(base::Description<TeamScenarioDataWrapper>& type) {
  type.Name("TeamScenarioDataWrapper");
  type.Field<&TeamScenarioDataWrapper::positions>("Positions");
  type.Field<&TeamScenarioDataWrapper::orientations>("Orientations");
  type.Field<&TeamScenarioDataWrapper::controllerTypes>("ControllerTypes");
  type.Field<&TeamScenarioDataWrapper::positionsOnPitch>("PositionsOnPitch");
  type.Field<&TeamScenarioDataWrapper::specialTraitsNeeded>("SpecialTraitsNeeded");
}

void Describe(base::Description<PropItemWrapper>& type) {
  type.Name("PropItemWrapper");
  // Described here although ToProto() leaves it out of the message.
  type.Field<&PropItemWrapper::id>("Id");
  type.Field<&PropItemWrapper::type>("Type");
  type.Field<&PropItemWrapper::position>("Position");
  type.Field<&PropItemWrapper::orientation>("Orientation");
  type.Field<&PropItemWrapper::width>("Width");
  type.Field<&PropItemWrapper::height>("Height");
  type.Field<&PropItemWrapper::isAnimated>("IsAnimated");
  type.Field<&PropItemWrapper::animationPositions>("AnimationPositions");
  type.Field<&PropItemWrapper::animationSpeed>("AnimationSpeed");
  type.Field<&PropItemWrapper::hasCheckMark>("hasCheckMark");
  type.Field<&PropItemWrapper::localizationKey>("LocalizationKey");
  type.Field<&PropItemWrapper::reactToBallTarget>("ReactToBallTarget");
  type.Field<&PropItemWrapper::reactToPlayerInsteadOfBall>("ReactToPlayerInsteadOfBall");
  type.Field<&PropItemWrapper::hideView>("HideView");
  type.Field<&PropItemWrapper::followPlayerIndexNonZero>("FollowPlayerIndexNonZero");
}

void Describe(base::Description<ScenarioMechanicOptionsWrapper>& type) {
  type.Name("ScenarioMechanicOptionsWrapper");
  type.Field<&ScenarioMechanicOptionsWrapper::disablePassing>("DisablePassing");
  type.Field<&ScenarioMechanicOptionsWrapper::disableAutoShoot>("DisableAutoShoot");
  type.Field<&ScenarioMechanicOptionsWrapper::alwaysAutoShoot>("AlwaysAutoShoot");
  type.Field<&ScenarioMechanicOptionsWrapper::disableMove>("DisableMove");
}

// The same five fields as in the constructor and ToProto(), so a new control has to be added in
// all three places.
void Describe(base::Description<ScenarioAIControlsWrapper>& type) {
  type.Name("ScenarioAIControlsWrapper");
  type.Field<&ScenarioAIControlsWrapper::hasTackleAggressiveness>("HasTackleAggressiveness");
  type.Field<&ScenarioAIControlsWrapper::switchingLogicValue>("SwitchingLogicValue");
  type.Field<&ScenarioAIControlsWrapper::interceptionAggressivenessValue>("InterceptionAggressivenessValue");
  type.Field<&ScenarioAIControlsWrapper::safeSpaceValue>("SafeSpaceValue");
  type.Field<&ScenarioAIControlsWrapper::useDefaultControls>("UseDefaultControls");
}

void Describe(base::Description<AiDifficultyControlsWrapper>& type) {
  type.Name("AiDifficultyControlsWrapper");
  type.Field<&AiDifficultyControlsWrapper::useAiDifficultyControls>("useAiDifficultyControls");
  type.Field<&AiDifficultyControlsWrapper::aiDifficulty>("aiDifficulty");
}

void Describe(base::Description<ScenarioSuccessCriteriaWrapper>& type) {
  type.Name("ScenarioSuccessCriteriaWrapper");
  type.Field<&ScenarioSuccessCriteriaWrapper::actionTypes>("actionTypes");
  type.Field<&ScenarioSuccessCriteriaWrapper::hasToPass>("hasToPass");
  type.Field<&ScenarioSuccessCriteriaWrapper::hasToShoot>("hasToShoot");
  type.Field<&ScenarioSuccessCriteriaWrapper::hasToLeadInMatch>("hasToLeadInMatch");
}

void Describe(base::Description<ScenarioEndingCriteriaWrapper>& type) {
  type.Name("ScenarioEndingCriteriaWrapper");
  type.Field<&ScenarioEndingCriteriaWrapper::actionTypes>("actionTypes");
}

// Names the nested wrappers as single fields; what is inside them is named by the Describe()
// functions above.
void Describe(base::Description<ScenarioDataWrapper>& type) {
  type.Name("ScenarioDataWrapper");
  type.Field<&ScenarioDataWrapper::playerWithBallIndex>("PlayerWithBallIndex");
  type.Field<&ScenarioDataWrapper::attackingTeamData>("AttackingTeamData");
  type.Field<&ScenarioDataWrapper::defendingTeamData>("DefendingTeamData");
  type.Field<&ScenarioDataWrapper::isAttackingOnRightGoal>("IsAttackingOnRightGoal");
  type.Field<&ScenarioDataWrapper::props>("Props");
  type.Field<&ScenarioDataWrapper::mechanicOptions>("MechanicOptions");
  type.Field<&ScenarioDataWrapper::aiControls>("AiControls");
  type.Field<&ScenarioDataWrapper::aiDifficultyControls>("AiDifficultyControls");
  type.Field<&ScenarioDataWrapper::successCriteria>("SuccessCriteria");
  type.Field<&ScenarioDataWrapper::endingCriteria>("EndingCriteria");
}

}  // namespace match
