/*
 * Collects generated text line by line, along with the namespaces it needs. Tabs are put off until
 * a line gets its first text, so a bare AppendLine() leaves no blanks behind, and Indent still
 * applies to a line not yet begun.
 */
#include "authoring/code/ExpressionBuilder.h"

#include <algorithm>

namespace authoring {

void UsingsCollections::RegisterNamespace(std::string_view nameSpace) {
  if (!nameSpace.empty() && std::ranges::find(usings, nameSpace) == usings.end()) usings.emplace_back(nameSpace);
}

bool UsingsCollections::Remove(std::string_view nameSpace) { return std::erase(usings, nameSpace) > 0; }

void UsingsCollections::WriteToBuilder(ExpressionBuilder& builder) const {
  std::vector<std::string> sorted = usings;
  std::ranges::sort(sorted);
  for (const std::string& each : sorted) builder.AppendLine("using " + each + ";");
  builder.AppendLine();
}

void ExpressionBuilder::BeginText() {
  // Held at zero, since a negative level would turn into a huge size_t.
  if (isEmptyLine) text.append(size_t(std::max(currentIndentation, 0)), '\t');
  isEmptyLine = false;
}

void ExpressionBuilder::Append(std::string_view value) {
  BeginText();
  for (size_t end; (end = value.find('\n')) != value.npos; value.remove_prefix(end + 1)) {
    text += value.substr(0, end);
    AppendLine();
  }
  text += value;
}

void ExpressionBuilder::AppendRaw(std::string_view value) {
  BeginText();
  text += value;
}

void ExpressionBuilder::AppendLine() {
  text += core::LineEnding(LineEndingStyle);
  isEmptyLine = true;
}

void ExpressionBuilder::AppendLine(std::string_view value) {
  Append(value);
  AppendLine();
}

std::string ExpressionBuilder::ToCode(bool prependUsings) {
  if (!prependUsings) return text;
  // The text is set aside so that the imports, written through this same builder, come first. They
  // take the current indentation, so each Indent should be undone by then.
  const std::string body = std::exchange(text, {});
  usings.WriteToBuilder(*this);
  return text += body;
}

}  // namespace authoring
