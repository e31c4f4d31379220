#include "ui/tree/FontSettings.h"

namespace ui {
namespace {

std::shared_ptr<FontSettings>& Installed() {
  static auto instance = std::make_shared<FontSettings>();
  return instance;
}

}  // namespace

void FontSettings::Init(std::shared_ptr<FontSettings> instance) {
  Installed() = instance ? std::move(instance) : std::make_shared<FontSettings>();
}

FontSettings& FontSettings::Instance() { return *Installed(); }

}  // namespace ui
