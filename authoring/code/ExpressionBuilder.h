#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/helpers/StringExtensions.h"

namespace authoring {

class ExpressionBuilder;

// The namespaces that a file imports, each once, in the order in which they were needed first.
class UsingsCollections {
 public:
  void RegisterNamespace(std::string_view nameSpace);  // none for an empty one
  bool Remove(std::string_view nameSpace);
  void Clear() { usings.clear(); }
  const std::vector<std::string>& All() const { return usings; }

  void WriteToBuilder(ExpressionBuilder& builder) const;  // sorted, and an empty line

 private:
  std::vector<std::string> usings;
};

// Gathers the text of a generated file. Lines begin with a tab for each level.
//
//   builder.AppendLine("{");
//   builder.Indent();
//   code.WriteToBuilder(builder);
//   builder.ToCode(true);            with the imports of all types that were named
class ExpressionBuilder {
 public:
  core::LineEndingStyle LineEndingStyle = core::LineEndingStyle::Windows;

  // Line feeds in the text become line ends. What follows them in it is not indented.
  void Append(std::string_view value);
  void AppendRaw(std::string_view value);  // as it is
  void AppendLine();
  void AppendLine(std::string_view value);
  void Indent(int levels = 1) { currentIndentation += levels; }
  void Outdent(int levels = 1) { currentIndentation -= levels; }

  // The imports stay in the text, so they are asked for once, when everything is written.
  std::string ToCode(bool prependUsings);
  UsingsCollections& Usings() { return usings; }

  void Clear() { text.clear(); }
  void ClearAll() { *this = {}; }

 private:
  void BeginText();

  UsingsCollections usings;
  std::string text;
  int currentIndentation = 0;
  bool isEmptyLine = true;
};

}  // namespace authoring
