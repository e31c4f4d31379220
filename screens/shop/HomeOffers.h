#pragma once

#include "ui/tree/Control.h"

namespace screens {

// What the home tab tells a user who is free: each special offer that opens by itself, once a day, and what an offer
// gave that was paid while nobody could show it, as before the game was restarted.
struct HomeOffers {
  static void Start(ui::Control& home);  // ends with it

  inline static bool opensNewOffers = true;  // steps files would find them between their taps
};

}  // namespace screens
