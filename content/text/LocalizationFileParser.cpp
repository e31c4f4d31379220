/*
 * Cuts the bytes of a file into lines and puts each line that holds a key and a text into the
 * table; other lines are skipped without an error.
 */
#include "content/text/LocalizationFileParser.h"

#include "base/Text.h"

namespace content {
namespace {

constexpr char EqualCharacter = '=', CommentCharacter = '#';

void AddLine(TextTable& texts, std::string_view line) {
  if (line.empty() || line.front() == CommentCharacter) return;
  // Starts at the second character, so a key is never empty: "=odd=text" has the key "=odd".
  const size_t equal = line.find(EqualCharacter, 1);
  if (equal == line.npos) return;
  texts.insert_or_assign(base::Replace(line.substr(0, equal), "\\n", "\n"),
                         base::Replace(line.substr(equal + 1), "\\n", "\n"));
}

}  // namespace

TextTable ParseLocalizationFile(std::span<const std::byte> inputFile) {
  // Only a first guess at the buckets, 100 for 3000 bytes; the table still grows when needed.
  constexpr size_t BytesOfEntry = 30;
  TextTable texts(inputFile.size() / BytesOfEntry);
  std::string_view rest(reinterpret_cast<const char*>(inputFile.data()), inputFile.size());
  while (!rest.empty()) {
    const size_t end = std::min(rest.find_first_of("\r\n"), rest.size());
    AddLine(texts, rest.substr(0, end));
    rest.remove_prefix(std::min(end + 1, rest.size()));
  }
  return texts;
}

}  // namespace content
