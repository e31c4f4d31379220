#include "ui/controls/Localization.h"

namespace ui {
namespace {

Localization::Source& Current() {
  static Localization::Source source;
  return source;
}

}  // namespace

void Localization::Init(Source source) { Current() = std::move(source); }
std::string Localization::Get(const std::string& key) { return Current() ? Current()(key) : key; }

}  // namespace ui
