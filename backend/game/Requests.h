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
  }

  // That his client has the parts of his state that the message holds. Answers and pushes are remembered by themselves.
  void Remember(const Communication::Record& message) const;
  void RememberAll() const;

  // Pushes what has changed without his client knowing.
  void TellChanges() const;

 private:
  void Push(int32_t handlerCode, Communication::Bytes message) const;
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
