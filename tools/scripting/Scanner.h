#pragma once

#include <string>
#include <string_view>

#include "tools/scripting/LexLocation.h"
#include "tools/scripting/Tokens.h"

namespace scripting {

struct Token {
  Tokens kind = Tokens::END_OF_FILE;
  std::string text;  // of names, numbers and strings, without quotes
  LexLocation location;
};

// Cuts a script into its words and signs. What follows a # is a comment.
class Scanner {
 public:
  explicit Scanner(std::string_view script) : rest(script) {}

  Token Next();  // UNDEFINED for what the language doesn't know

 private:
  char Take();
  void SkipBlanks();
  Tokens ScanString(char quote, std::string& text);

  std::string_view rest;
  int32_t line = 1, column = 0;
};

}  // namespace scripting
