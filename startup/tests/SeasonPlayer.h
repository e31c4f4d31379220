#pragma once

#include <functional>
#include <random>

#include "backend/world/WorldServer.h"
#include "match/flow/MatchModel.h"
#include "platform/hosts/HeadlessHost.h"

namespace startup {

// Runs a club as somebody would who likes the game: sensible choices, but never the same ones twice. All goes through
// the models, as it does from the screens, and nothing is played on the pitch.
//
//   SeasonPlayer player(host, server, 7);  // of a user who is logged in
//   for (int day = 0; day < 8; ++day) player.PlayDay();
//
// Throws where the game doesn't answer, or answers twice.
class SeasonPlayer {
 public:
  SeasonPlayer(platform::HeadlessHost& host, backend::WorldServer& server, uint32_t seed)
      : host(host), server(server), random(seed) {}

  void PlayDay();
  void ClaimEverything();

 private:
  bool Chance(double probability) { return std::bernoulli_distribution(probability)(random); }
  template <class List>
  auto Any(const List& list) {
    return list.at(std::uniform_int_distribution<size_t>(0, list.size() - 1)(random));
  }

  void WaitFor(const std::function<bool()>& condition, const char* what);
  template <class Operation>
  void Await(const char* what, Operation operation);  // an operation of a model, until its callback was called
  void Sleep(int hours);

  void OpenPacks();
  void Train();
  void ExtendContracts();
  void Trade();
  void Shop();
  void LineUp();
  void PlayMatches();
  void Play(const match::MatchModel::MatchRequest& request);

  platform::HeadlessHost& host;
  backend::WorldServer& server;
  std::mt19937 random;
};

}  // namespace startup
