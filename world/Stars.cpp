#include "world/Stars.h"

#include <iterator>
#include <string>

#include "wire/Heads.h"
#include "world/Players.h"

namespace Communication::world {
namespace {

constexpr int64_t StarNumbers = 7'000'000;  // no other stranger has one of these

}  // namespace

std::shared_ptr<RiggedPlayer> Star(const char* firstName, const char* lastName, int32_t nationality,
                                   PositionOnPitch position, const char* head, int32_t ovr) {
  return New<RiggedPlayer>({.ovr = ovr,
                            .playerRarity = RarityOf(ovr),
                            .position = position,
                            .firstName = firstName,
                            .lastName = lastName,
                            .nationalityId = nationality,
                            .head = head,
                            .featuredPlayerType = FeaturedPlayerType::Hero});
}

std::vector<std::shared_ptr<RiggedPlayer>> Stars() {
  return {Star("Bruno", "Castellaro", 3, PositionOnPitch::ST, "7"),
          Star("Alvaro", "Reyzabal", 4, PositionOnPitch::MC, "15"),
          Star("Emil", "Thorvald", 42, PositionOnPitch::DC, "22"),
          Star("Lukas", "Weidhorn", 2, PositionOnPitch::GK, "31"),
          Star("Rafael", "Moncorvo", 25, PositionOnPitch::DL, "40"),
          Star("Kenji", "Amaro", 65, PositionOnPitch::AMC, "11")};
}

std::vector<std::shared_ptr<RiggedPlayer>> StarsOfSeason(int32_t season, int32_t ovr) {
  using enum PositionOnPitch;
  constexpr PositionOnPitch Positions[] = {MC, DC, GK, DL, AMC, DR, ML, DMC, MR};  // besides the striker's
  auto stars = Stars();
  for (int32_t i = 0; i < int32_t(stars.size()); ++i) {
    const int32_t number = 10 * season + i;
    const PositionOnPitch position = i == 0 ? ST : Positions[size_t(2 * season + i) % std::size(Positions)];
    const Person person = Stranger(StarNumbers + number, ovr, {position});
    stars[size_t(i)] = Star(person.firstName, person.lastName, person.nationality, position,
                            std::to_string(number % HeadCount + 1).c_str(), ovr);
  }
  return stars;
}

}  // namespace Communication::world
