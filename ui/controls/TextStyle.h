#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/text/TextLayout.h"
#include "ui/layout/UiVector.h"
#include "ui/style/UiColor.h"

namespace ui {

using platform::FontStyle;
enum class TextEffect : int32_t { None, Shadow, Outline };

constexpr auto EnumNames(TextEffect) {
  return std::to_array<base::EnumName<TextEffect>>(
      {{TextEffect::None, "None"}, {TextEffect::Shadow, "Shadow"}, {TextEffect::Outline, "Outline"}});
}

// How a text looks, under a name that labels choose it by. A style without a colour is invisible.
struct TextStyle {
  static constexpr std::string_view NoneStyle = "None";  // the name for no style at all

  std::string name;
  std::string font;
  int fontSize = 0;  // scaled pixels
  ui::FontStyle fontStyle = ui::FontStyle::Normal;
  UiColor fontColor;
  ui::TextEffect textEffect = ui::TextEffect::None;
  UiColor effectColor = UiColor::Black;
  UiVector2 effectDistance = {1, 1};  // of the shadow; x is also the outline's width
};
void Describe(base::Description<TextStyle>& type);

// The styles of UI/TextStyles.json, read when somebody first asks for one. A broken file is reported and holds none.
struct TextStyles {
  using List = std::vector<std::shared_ptr<const TextStyle>>;

  static const List& All();
  static std::shared_ptr<const TextStyle> Find(std::string_view name);  // or none
  static void Clear();                                                  // the next one who asks reads them anew
};

}  // namespace ui
