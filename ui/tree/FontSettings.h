#pragma once

#include <memory>
#include <string>
#include <vector>

namespace ui {

// The font that labels start with.
class FontSettings {
 public:
  struct FontData {
    std::string fontFamily, fontStyle, path;
  };

  explicit FontSettings(int defaultFontSize = 16, std::string defaultFont = "")
      : defaultFontSize(defaultFontSize), defaultFont(std::move(defaultFont)) {}
  virtual ~FontSettings() = default;

  // Start-up installs it before the first label. None installs the defaults.
  static void Init(std::shared_ptr<FontSettings> instance);
  static FontSettings& Instance();

  int defaultFontSize;      // scaled pixels
  std::string defaultFont;  // the path of its asset; empty: the built-in one

  // For design tools.
  std::vector<FontData> availableXdFonts;
  std::vector<int> fontSizes = {6, 8, 10, 12, 14, 16, 18, 20, 22, 24, 26, 28, 30, 32, 34, 36, 40, 48, 56, 80, 100, 120};
};

// The game's.
class FontSettingsWq : public FontSettings {
 public:
  FontSettingsWq() : FontSettings(36) { fontSizes = {26, 36, 42, 48, 64, 72}; }
};

}  // namespace ui
