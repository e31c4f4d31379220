/*
 * Makes the account's squad out of a fixed table of people, and next to it the stock of training
 * cards and sessions. The two have to fit together: the account's tests want a training
 * requirement for each rating that occurs in the squad.
 */
#include "wire/messages/Squad.h"
#include "wire/messages/Training.h"
#include "world/Players.h"
#include "world/Training.h"
#include "world/sample/Sections.h"

namespace Communication::sample {
namespace {

using enum PositionOnPitch;
using world::Person;

// The eleven in the order of the 4-4-2, then the substitutes.
const std::vector<Person> People = {
    {"Milan", "Radovic", 7, 29, 64, {GK}},         {"Owen", "Hartley", 1, 24, 61, {DR, DL}},
    {"Lorenzo", "Bassani", 3, 31, 66, {DC}},       {"Emre", "Tokatan", 118, 27, 63, {DC, DMC}},
    {"Joao", "Vilarim", 5, 22, 60, {DL, ML}},      {"Callum", "Whitby", 1, 26, 62, {MR, AMR}},
    {"Thiago", "Araripe", 25, 28, 68, {MC, AMC}},  {"Niklas", "Brandorf", 2, 25, 64, {MC, DMC}},
    {"Sander", "Veldhoek", 89, 23, 62, {ML, AML}}, {"Tobi", "Adelaja", 91, 26, 67, {ST}},
    {"Hugo", "Lemaire", 6, 21, 65, {ST, AMC}},     {"Diego", "Salas", 4, 33, 57, {GK}},
    {"Ivan", "Borovnik", 40, 20, 55, {DC, DR}},    {"Adam", "Lindqvist", 112, 28, 58, {DL, DC}},
    {"Yassine", "Berrada", 86, 19, 54, {DR, MR}},  {"Kenji", "Morita", 65, 24, 59, {MC, MR}},
    {"Matias", "Quiroga", 13, 30, 60, {DMC, MC}},  {"Lucas", "Claes", 21, 22, 56, {AMC, ST}},
    {"Marco", "Ferrandi", 3, 18, 52, {AML, ML}},   {"Rafael", "Ortuzar", 82, 27, 58, {ST, AMR}},
};

}  // namespace

// SampleUser passes 100 * userId to SquadOf where this passes 1, so other users' squads are built
// from other numbers than the account's own.
std::shared_ptr<SquadData> Squad(int64_t now) {
  const auto squad = world::SquadOf(People, 1, now);
  // A reference into the squad, so that both changes below reach the returned data. The sample
  // transfers must show the same player on sale; a test compares them by player id.
  PlayerData& offered = *squad->allPlayers.back();  // on the transfer market
  offered.isBeingSold = true;
  offered.beingSoldPrice = offered.sellOnAuctionMinPrice;
  return squad;
}

std::shared_ptr<TrainingData> Training() {
  using Type = TrainingXp::TrainingXpType;
  using Amount = TrainingXp::TrainingXpAmount;

  const auto model = New<TrainingModelData>();
  // Five types times five amounts make 25 cards. Xp100 is listed twice, so each type has two of
  // these, and each card is an object of its own.
  for (const Type type : {Type::Goalkeeper, Type::Defending, Type::Midfielder, Type::Attacking, Type::General})
    for (const Amount amount : {Amount::Xp50, Amount::Xp100, Amount::Xp100, Amount::Xp200, Amount::Xp500})
      model->trainingXpCards.push_back(New<TrainingXp>({.type = type, .amount = amount}));
  model->trainingSessions = {
      New<TrainingSession>({.type = TrainingSession::Type::Basic, .amount = 12}),
      New<TrainingSession>({.type = TrainingSession::Type::WorldClass, .amount = 1}),
      New<TrainingSession>({.type = TrainingSession::Type::Nationality, .nationality = 1, .amount = 2}),
  };

  return New<TrainingData>({.modelData = model, .trainingRequirements = world::TrainingRequirements()});
}

}  // namespace Communication::sample
