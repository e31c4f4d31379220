#pragma once

#include <functional>
#include <random>
#include <unordered_map>

#include "backend/game/AccountStore.h"
#include "backend/game/Sessions.h"
#include "communication/session/HandlerDefinition.h"
#include "wire/Serializer.h"
#include "wire/messages/Wallet.h"

namespace backend {

// A user's request: whose it is, and when.
struct Turn {
  Account& account;
  int64_t now;  // milliseconds since 1970
  Sessions* sessions;
  std::mt19937& random;
  bool isLesson = false;  // quests don't count it

  Communication::CleanLoginResponse& State() const { return *account.state; }
  Communication::Wallet& Wallet() const { return *account.state->wallet; }
  Communication::SquadData& Squad() const { return *account.state->squadData; }

  int32_t Roll(int32_t from, int32_t to) const;  // both may come
  bool Chance(double probability) const;
  int32_t Times(double expected) const;  // how often something happens that happens so often on average

  // The user gets it just before the answer, unless the request fails.
  void Push(int32_t handlerCode, const Communication::Record& message) const;
  template <class Message>
  void Push(const communication::UnicastDefinition<Message>& push, const Message& message) const {
    Push(push.code, message);
    Remember(message);
  }

  // That his client has the parts of his state that the message holds. Answers and pushes are remembered by themselves.
  template <class Message>
  void Remember(const Message& message) const {
    using namespace Communication;
    using enum Part;
    if constexpr (std::same_as<Message, SquadData>) Know(Squad);
    if constexpr (std::same_as<Message, PackModelData>) Know(Packs);
    if constexpr (std::same_as<Message, QuestData>) Know(Quests);
    if constexpr (std::same_as<Message, TrainingData> || std::same_as<Message, TrainingModelData>) Know(Training);
    if constexpr (requires { message.wallet; }) Know(Wallet, message.wallet);
    if constexpr (requires { message.walllet; }) Know(Wallet, message.walllet);
    if constexpr (requires { message.trophyRoadProgress; }) Know(TrophyRoad, message.trophyRoadProgress);
    if constexpr (requires { message.trainingData; }) Know(Training, message.trainingData);
    if constexpr (requires { message.trainingModelData; }) Know(Training, message.trainingModelData);
    if constexpr (requires { message.information; }) Know(IdleTraining, message.information);
    if constexpr (requires { message.squadData; }) Know(Squad, message.squadData);
    if constexpr (requires { message.packData; }) Know(Packs, message.packData);
    if constexpr (requires { message.packsData; }) Know(Packs, message.packsData);
    if constexpr (requires { message.numberOfMatchesWithPackRemaining; }) Know(Friendlies);
    if constexpr (requires { message.league; }) Know(League, message.league);
    if constexpr (requires { message.cup; }) Know(Cup, message.cup);
    if constexpr (requires { message.championsLeague; }) Know(ChampionsLeague, message.championsLeague);
    if constexpr (requires { message.packOffers; }) Know(Shop, !message.packOffers.empty());
    if constexpr (requires { message.seasonDeal; }) Know(Shop, !message.seasonDeal.empty());
    if constexpr (requires { message.activeSponsorDeal; }) Know(Sponsor);
    if constexpr (requires { message.questData; }) Know(Quests, message.questData);
  }
  void RememberAll() const;

  // Pushes what has changed without his client knowing.
  void TellChanges() const;

 private:
  void Push(int32_t handlerCode, Communication::Bytes message) const;
  void Know(Part part) const;
  void Know(Part part, bool isTold) const {
    if (isTold) Know(part);
  }
  void Know(Part part, const std::shared_ptr<auto>& told) const { Know(part, told != nullptr); }
};

// How each request of the catalogue is answered.
//
//   OpenPackResponse OpenPack(Turn& turn, const OpenPackRequest& request) { ... }
//   requests.On(Handlers::OpenPack, &OpenPack);
class Requests {
 public:
  template <class Request, class Response>
  void On(const communication::HandlerDefinition<Request, Response>& definition,
          std::type_identity_t<Response (*)(Turn&, const Request&)> answer) {
    answers[definition.code] = [answer](Turn& turn, std::span<const std::byte> payload) {
      const Communication::Serializer serializer;
      const Response response = answer(turn, *serializer.Deserialize<Request>(payload));
      turn.Remember(response);
      return serializer.Serialize(response);
    };
  }

  bool Has(int32_t handlerCode) const { return answers.contains(handlerCode); }
  Communication::Bytes Answer(Turn& turn, int32_t handlerCode, std::span<const std::byte> payload) const {
    return answers.at(handlerCode)(turn, payload);
  }

 private:
  std::unordered_map<int32_t, std::function<Communication::Bytes(Turn&, std::span<const std::byte>)>> answers;
};

// By subject; together they answer everything that there is.
void AddUserRequests(Requests& requests);
void AddSquadRequests(Requests& requests);
void AddTrainingRequests(Requests& requests);
void AddPackRequests(Requests& requests);
void AddShopRequests(Requests& requests);
void AddSeasonDealRequests(Requests& requests);
void AddRewardRequests(Requests& requests);
void AddSponsorRequests(Requests& requests);
void AddTransferRequests(Requests& requests);
void AddContractRequests(Requests& requests);
void AddMatchRequests(Requests& requests);
void AddQuestRequests(Requests& requests);
void AddCompetitionRequests(Requests& requests);
void AddPreviousSeasonRequests(Requests& requests);
void AddLeaderboardRequests(Requests& requests);

}  // namespace backend
