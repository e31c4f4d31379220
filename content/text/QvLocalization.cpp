#include "content/text/QvLocalization.h"

#include "core/registry/GenericSingleton.h"

namespace content {

ILocalizationStrategy& QvLocalization::Strategy() {
  return core::GenericSingleton<Localizator, ILocalizationStrategy>::Instance();
}

std::string FillPlaceholders(std::string_view text, ILocalizationStrategy::Parameters parameters) {
  if (parameters.empty()) return std::string(text);
  return core::Format(text, std::vector<core::FormatArgument>(parameters.begin(), parameters.end()));
}

}  // namespace content
