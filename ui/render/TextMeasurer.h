#pragma once

#include <optional>
#include <string_view>

#include "platform/text/TextLayout.h"
#include "ui/layout/UiBounds.h"

namespace ui {

class Label;

// Lays out and measures the texts of all labels. Places in a text are counted in characters.
class TextMeasurer {
 public:
  float GetTextWidth(const Label& label, std::optional<std::string_view> text);
  float GetTextHeight(const Label& label, std::optional<std::string_view> text);
  UiBounds GetCursorBounds(const Label& label, int cursorIndex);  // in the label; throws beyond the text's end
  int GetCursorIndex(const Label& label, UiVector2 positionInLabel);

  struct Laid {
    const platform::TextInfo& info;  // good until the next call
    float raised;                    // by so much it has to move up to lie in the label as it is aligned
  };
  // As it is drawn. Tells the label which size it found for it.
  Laid GetTextInfo(Label& label);

  struct Drawn {
    platform::TextSettings settings;
    float raised;
  };
  Drawn GetSettings(const Label& label) const;  // what GetTextInfo lays it out with

 private:
  base::Vector2 PreferredSize(const Label& label, std::string_view text);
  Laid LayForCursor(const Label& label);

  platform::TextLayout layout;
};

}  // namespace ui
