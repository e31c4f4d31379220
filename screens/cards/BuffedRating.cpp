#include "screens/cards/BuffedRating.h"

namespace screens {

void ColorRating(ui::Label& rating, bool isBuffed, ui::UiColor plainColor) {
  rating.SetColor(isBuffed ? ui::UiColor::White : plainColor);
  rating.SetTextEffect(isBuffed ? ui::TextEffect::Outline : ui::TextEffect::None);
  rating.SetEffectColor(ui::UiColor::FromRgb(0x4A1B00));
  rating.SetEffectDistance({0.25f, 0});
}

}  // namespace screens
