#pragma once

#include <string>
#include <vector>

#include "platform/storage/File.h"

// A text between quotation marks in the game's code or its JSON files.
struct QuotedText {
  std::string file;  // below the root
  int line = 0;
  std::string before, text, after;  // on its line
  bool isCode = false;              // and not in a JSON file
};

// All of them but those of tests, benchmarks and comments.
std::vector<QuotedText> FindQuotedTexts(const platform::Path& root);
