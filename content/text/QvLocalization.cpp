#include "content/text/QvLocalization.h"

#include "base/Text.h"
#include "core/registry/GenericSingleton.h"

namespace content {
namespace {

// Which of the words fits the number: of two the first stands for 1, of three the first for 1, 21, 31 and the second
// for numbers that end with 2 to 4, as Slavic languages count. Fractions, and what is no number, take the last.
size_t FormFor(std::string_view number, size_t forms) {
  const bool isWhole = !number.empty() && number.find_first_not_of("0123456789") == number.npos;
  if (!isWhole || forms < 2) return forms - 1;
  if (forms == 2) return number == "1" ? 0 : 1;
  const int last = number.back() - '0';
  const bool isTeen = number.size() > 1 && number[number.size() - 2] == '1';
  if (isTeen || last == 0 || last > 4) return forms - 1;
  return last == 1 ? 0 : 1;
}

// Puts one word in the place of each {0:match|matches}.
std::string ChooseForms(std::string_view text, ILocalizationStrategy::Parameters parameters) {
  std::string chosen;
  for (size_t begin; (begin = text.find('{')) != text.npos;) {
    const size_t end = text.find('}', begin);
    if (end == text.npos) break;
    const std::string_view item = text.substr(begin + 1, end - begin - 1);
    const size_t colon = item.find(':');
    if (colon == item.npos || item.find('|') == item.npos) {
      chosen += text.substr(0, end + 1);
    } else {
      const auto forms = base::Split(item.substr(colon + 1), "|");
      const size_t index = size_t(item[0] - '0');
      chosen += text.substr(0, begin);
      chosen += forms[FormFor(index < parameters.size() ? parameters[index] : "", forms.size())];
    }
    text.remove_prefix(end + 1);
  }
  return chosen.append(text);
}

}  // namespace

ILocalizationStrategy& QvLocalization::Strategy() {
  return core::GenericSingleton<Localizator, ILocalizationStrategy>::Instance();
}

std::string FillPlaceholders(std::string_view text, ILocalizationStrategy::Parameters parameters) {
  const std::string chosen = ChooseForms(text, parameters);
  if (parameters.empty()) return chosen;
  return core::Format(chosen, std::vector<core::FormatArgument>(parameters.begin(), parameters.end()));
}

}  // namespace content
