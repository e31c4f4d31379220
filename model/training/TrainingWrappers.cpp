/*
 * Turns training messages into objects that the game can hold and query. Cards and sessions are
 * copied into wrappers of their own, and the durations of idle training become fixed points in
 * time. TrainingModelDataWrapper holds all of this: the login fills it, and later updates replace
 * either the cards and sessions or the idle times, each without touching the other.
 */
#include "model/training/TrainingWrappers.h"

#include <algorithm>

#include "core/QvLog.h"
#include "core/QvTime.h"
#include "core/TimeUtils.h"
#include "wire/messages/Login.h"

namespace model {

using base::TimeSpan;
using Communication::TrainingSession_Type;

TrainingXpWrapper::TrainingXpWrapper(const Communication::TrainingXp& card)
    : type(card.type), amount(card.amount), amountInt(int32_t(card.amount)) {}

// Makes a new message on each call, so a request doesn't share it with the wrapper.
std::shared_ptr<Communication::TrainingXp> TrainingXpWrapper::ToProto() const {
  return Communication::New<Communication::TrainingXp>({.type = type, .amount = amount});
}

TrainingSessionWrapper::TrainingSessionWrapper(const Communication::TrainingSession& session)
    : type(session.type), nationality(session.nationality), amount(session.amount) {}

namespace {

// Each entry is dereferenced, so the list must not hold nulls.
TrainingSessions Wrap(const std::vector<std::shared_ptr<Communication::TrainingSession>>& sessions) {
  TrainingSessions wrapped;
  for (const auto& session : sessions) wrapped.push_back(std::make_shared<TrainingSessionWrapper>(*session));
  return wrapped;
}

}  // namespace

NextMaxOvrInfoWrapper::NextMaxOvrInfoWrapper(const Communication::NextMaxOvrInfo& info)
    : nextMaxOvr(info.nextMaxOvr), nextMaxOvrRequirements(Wrap(info.nextMaxOvrRequirements)) {}

// Several requirements can have the same type, as for different nationalities, and are added up: 2
// of one and 3 of another give 5. A type that isn't required gives 0.
int32_t NextMaxOvrInfoWrapper::GetAmount(TrainingSession_Type type) const {
  int32_t amount = 0;
  for (const auto& session : nextMaxOvrRequirements)
    if (session->type == type) amount += session->amount;
  return amount;
}

IdleTrainingInformationWrapper::IdleTrainingInformationWrapper(
    const std::shared_ptr<Communication::IdleTrainingInformation>& information) {
  if (!information) {
    core::QvLog::Error("No IdleTrainingInformation in login!", "Models");
    // Without information the last claim is set an hour back. The wait of 15 seconds is then long
    // over, so a claim is possible at once, and the bar is full in 180 minutes.
    lastClaimTime = core::QvTime::UtcNow() - TimeSpan::FromMinutes(60);
    claimPossibleAfterTime = lastClaimTime + TimeSpan::FromSeconds(15);
    maxIdleTime = lastClaimTime + TimeSpan::FromMinutes(240);
    return;
  }
  lastClaimTime = core::TimeUtils::EpochToUtc(information->lastClaimTimestamp);
  // Both limits count from the last claim and not from now, so a message that arrives late doesn't
  // move them.
  claimPossibleAfterTime = lastClaimTime + TimeSpan::FromSeconds(information->claimPossibleAfterSeconds);
  maxIdleTime = lastClaimTime + TimeSpan::FromMinutes(information->maxIdleTimeMinutes);
}

// Compared with the clock on each call, so the answer changes as time passes, without any update.
bool IdleTrainingInformationWrapper::IsFull() const { return core::QvTime::UtcNow() >= maxIdleTime; }
bool IdleTrainingInformationWrapper::CanBeClaimed() const { return core::QvTime::UtcNow() >= claimPossibleAfterTime; }

TrainingModelDataWrapper::TrainingModelDataWrapper(const Communication::CleanLoginResponse& loginResponse)
    : idleTrainingInformation(loginResponse.idleTrainingInformation) {
  // A login without training data leaves both lists empty.
  if (loginResponse.trainingData && loginResponse.trainingData->modelData)
    UpdateData(*loginResponse.trainingData->modelData);
}

// Replaces both lists instead of merging, so the message has to be complete: a card missing from
// it is gone. Wrappers that others still hold stay valid but are no longer part of the data.
void TrainingModelDataWrapper::UpdateData(const Communication::TrainingModelData& data) {
  trainingXpCards.clear();
  for (const auto& card : data.trainingXpCards) trainingXpCards.push_back(std::make_shared<TrainingXpWrapper>(*card));
  trainingSessions = Wrap(data.trainingSessions);
}

void TrainingModelDataWrapper::UpdateIdleTrainingData(
    const std::shared_ptr<Communication::IdleTrainingInformation>& information) {
  idleTrainingInformation = IdleTrainingInformationWrapper(information);
}

std::shared_ptr<TrainingSessionWrapper> TrainingModelDataWrapper::GetTrainingSessionByType(TrainingSession_Type type,
                                                                                           int32_t nationality) const {
  // Nationality matters only for sessions of that type and is ignored for the others. The first
  // match wins.
  for (const auto& session : trainingSessions)
    if (session->type == type && (type != TrainingSession_Type::Nationality || session->nationality == nationality))
      return session;
  return nullptr;
}

bool TrainingModelDataWrapper::HasEnoughRequiredTrainingSessions(const model::TrainingSessions& requirements) const {
  const auto isMet = [this](const std::shared_ptr<TrainingSessionWrapper>& required) {
    const auto owned = std::ranges::find_if(trainingSessions, [&](const auto& each) {
      // Here the nationality has to match for every type, unlike in GetTrainingSessionByType.
      return each->type == required->type && each->nationality == required->nationality;
    });
    return owned != trainingSessions.end() && (*owned)->amount >= required->amount;
  };
  // An empty list of requirements counts as not met, though all_of alone would accept it.
  // Otherwise each one must be covered: 2 owned sessions where 3 are required fail the whole
  // check.
  return !requirements.empty() && std::ranges::all_of(requirements, isMet);
}

}  // namespace model
