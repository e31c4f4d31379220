#pragma once

#include "ui/controls/Label.h"

namespace screens {

// A rating that lies on the glow of a buffed player or team is white and outlined; others have their plain colour.
void ColorRating(ui::Label& rating, bool isBuffed, ui::UiColor plainColor);

}  // namespace screens
