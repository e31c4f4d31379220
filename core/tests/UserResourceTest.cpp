/*
 * Checks how an amount and its reservations work together: which changes raise events, what can be
 * afforded, and what remains after too much is released. A subclass writes events and popups into
 * one string, so a test compares their kind, number and order at once.
 */
#include "core/UserResource.h"

#include <gtest/gtest.h>

namespace core {
namespace {

struct Tokens : UserResourceLong {
  Tokens() {
    Subscribe(UserResourceEvent::AmountUpdated, [this] { events += "amount "; });
    Subscribe(UserResourceEvent::ReservationUpdated, [this] { events += "reserved "; });
  }
  void ShowNotEnoughResourcesPopup(bool wouldBeEnough) override { events += wouldBeEnough ? "reserved! " : "poor! "; }
  // Empties the record too, so the next call tells only of what came after.
  std::string Events() { return std::exchange(events, ""); }
  std::string events;
};

TEST(UserResource, TellsOfChangesOnly) {
  Tokens tokens;
  tokens.SetAmount(100);
  tokens.SetAmount(100);
  tokens.Reserve(30);
  tokens.RemoveFromReservation(10);
  // The second SetAmount(100) changes nothing and adds no event. 100 - 30 + 10 leaves 80.
  EXPECT_EQ(tokens.Events(), "amount reserved reserved ");
  EXPECT_EQ(tokens.AmountWithReservations(), 80);
  tokens.Clear();
  EXPECT_EQ(tokens.Events(), "");
}

TEST(UserResource, KnowsWhatIsAffordableAndWhyNot) {
  Tokens tokens;
  tokens.SetAmount(100);
  tokens.Reserve(30);
  tokens.Events();
  EXPECT_TRUE(tokens.CanAfford(70));
  // 70 are free. 80 would fit into the whole 100, hence "reserved!"; 120 would not, hence "poor!".
  // Passing false keeps the popup away.
  EXPECT_FALSE(tokens.CanAfford(80));
  EXPECT_FALSE(tokens.CanAfford(120));
  EXPECT_FALSE(tokens.CanAfford(120, false));
  EXPECT_EQ(tokens.Events(), "reserved! poor! ");
  tokens.SetAmount(-5);
  EXPECT_TRUE(tokens.CanAfford(0));
}

TEST(UserResource, RemembersThatTooMuchWasGivenBack) {
  Tokens tokens;
  tokens.SetAmount(50);
  tokens.Reserve(10);
  // The call throws, yet the reservation is left at -5, so reserving 10 afterwards makes 5.
  EXPECT_THROW(tokens.RemoveFromReservation(15), base::Exception);
  EXPECT_EQ(tokens.AmountWithReservations(), 50);
  tokens.Reserve(10);
  EXPECT_EQ(tokens.ReservedAmount(), 5);
}

}  // namespace
}  // namespace core
