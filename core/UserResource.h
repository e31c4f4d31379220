#pragma once

#include <algorithm>
#include <type_traits>

#include "base/Exception.h"
#include "core/EventDispatcher.h"

namespace core {

struct UserResourceEvent {
  static constexpr EventType AmountUpdated{"User Resource Updated Event"};
  static constexpr EventType ReservationUpdated{};
};

// An amount that the user owns, and how much of it is reserved for operations on their way.
template <class T>
class UserResource : public EventDispatcher {
 public:
  T Amount() const { return amount; }
  void SetAmount(T value) {
    if (value == amount) return;
    amount = value;
    Dispatch(UserResourceEvent::AmountUpdated);
  }

  T ReservedAmount() const { return std::max(reservedAmount, T(0)); }
  T AmountWithReservations() const { return Wrapped(Bits(amount) - Bits(ReservedAmount())); }

  void Reserve(T value) {
    reservedAmount = Wrapped(Bits(reservedAmount) + Bits(value));
    Dispatch(UserResourceEvent::ReservationUpdated);
  }

  // Throws when more is given back than was reserved; the next reservations make up for it.
  void RemoveFromReservation(T value) {
    reservedAmount = Wrapped(Bits(reservedAmount) - Bits(value));
    if (reservedAmount < 0) throw base::Exception("Reserved resource is negative");
    Dispatch(UserResourceEvent::ReservationUpdated);
  }

  bool CanAfford(T requiredAmount, bool showPopup = true) {
    if (requiredAmount == 0 || AmountWithReservations() >= requiredAmount) return true;
    if (showPopup) ShowNotEnoughResourcesPopup(amount >= requiredAmount);
    return false;
  }

  // Both as whoever keeps the books says.
  void Correct(T newAmount, T newReservation) {
    const bool isOtherAmount = newAmount != amount, isOtherReservation = newReservation != reservedAmount;
    amount = newAmount;
    reservedAmount = newReservation;
    if (isOtherAmount) Dispatch(UserResourceEvent::AmountUpdated);
    if (isOtherReservation) Dispatch(UserResourceEvent::ReservationUpdated);
  }

  // Without telling anyone.
  void Clear() { amount = reservedAmount = 0; }

 protected:
  virtual void ShowNotEnoughResourcesPopup(bool wouldUserHaveEnoughIfHeDoesntHaveReservedResources) = 0;

 private:
  using Unsigned = std::make_unsigned_t<T>;  // amounts come from servers and may overflow
  static Unsigned Bits(T value) { return Unsigned(value); }
  static T Wrapped(Unsigned bits) { return T(bits); }

  T amount = 0;
  T reservedAmount = 0;
};

using UserResourceInt = UserResource<int32_t>;
using UserResourceLong = UserResource<int64_t>;

}  // namespace core
