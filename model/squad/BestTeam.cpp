#include "model/squad/BestTeam.h"

#include "model/squad/PositionOnPitchUtil.h"
#include "wire/messages/Packs.h"

namespace model {
namespace {

using Communication::PositionOnPitch;

struct Candidate {
  std::shared_ptr<PlayerDataWrapper> player;
  bool canPlay;
  int32_t ovr;  // on his own position
  bool isChosen = false;
};

template <class Fits, class Rating>
Candidate* Best(std::vector<Candidate>& candidates, Fits fits, Rating rating) {
  Candidate* best = nullptr;
  int32_t bestRating = 0;
  for (Candidate& each : candidates) {
    if (each.isChosen || !fits(each)) continue;
    const int32_t value = rating(each);
    if (best && value <= bestRating) continue;
    best = &each;
    bestRating = value;
  }
  return best;
}

Candidate* FindForGap(std::vector<Candidate>& candidates, PositionOnPitch position) {
  const auto ovr = [](const Candidate& each) { return each.ovr; };
  const auto isRelated = [simple = PositionOnPitchUtil::Simplify(position)](const Candidate& each) {
    return each.canPlay && PositionOnPitchUtil::Simplify(each.player->position) == simple;
  };
  if (auto* found = Best(candidates, isRelated,
                         [position](const Candidate& each) { return each.player->OvrOnPosition(position); }))
    return found;
  if (auto* found = Best(
          candidates, [](const Candidate& each) { return each.canPlay; }, ovr))
    return found;
  return Best(
      candidates, [](const Candidate&) { return true; }, ovr);
}

}  // namespace

PlayerList FindBestTeam(const PlayerList& players, std::span<const PositionOnPitch> positions) {
  std::vector<Candidate> candidates;
  candidates.reserve(players.size());
  for (const auto& player : players)
    candidates.push_back({player, player->CanPlay(), player->OvrWithoutPositionModifier()});

  std::vector<Candidate*> team(positions.size());
  const auto choose = [&team](size_t slot, Candidate* candidate) {
    if (team[slot]) team[slot]->isChosen = false;
    if (candidate) candidate->isChosen = true;
    team[slot] = candidate;
  };

  for (size_t i = 0; i < team.size(); ++i)
    choose(i,
           Best(
               candidates, [&](const Candidate& each) { return each.canPlay && each.player->position == positions[i]; },
               [](const Candidate& each) { return each.ovr; }));

  for (size_t i = 0; i < team.size(); ++i)
    if (!team[i]) choose(i, FindForGap(candidates, positions[i]));

  for (size_t i = 0; i < team.size(); ++i) {
    if (!team[i]) continue;
    const auto rating = [position = positions[i]](const Candidate& each) {
      return each.player->OvrOnPosition(position);
    };
    auto* better = Best(
        candidates, [&](const Candidate& each) { return each.canPlay && each.player->CanPlayInPosition(positions[i]); },
        rating);
    if (better && rating(*better) > rating(*team[i])) choose(i, better);
  }

  PlayerList result;
  for (const Candidate* each : team) result.push_back(each ? each->player : nullptr);
  return result;
}

}  // namespace model
