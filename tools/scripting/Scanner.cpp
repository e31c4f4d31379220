#include "tools/scripting/Scanner.h"

#include <cctype>

namespace scripting {
namespace {

using enum Tokens;

constexpr std::pair<std::string_view, Tokens> Words[] = {{"this", THIS},
                                                         {"base", BASE},
                                                         {"null", NULL_VALUE},
                                                         {"return", RETURN},
                                                         {"wait", WAIT},
                                                         {"stop", STOP},
                                                         {"pause", PAUSE},
                                                         {"if", IF},
                                                         {"elseif", ELSEIF},
                                                         {"else", ELSE},
                                                         {"for", FOR},
                                                         {"repeat", REPEAT},
                                                         {"while", WHILE},
                                                         {"call", CALL},
                                                         {"true", BOOL},
                                                         {"false", BOOL},
                                                         {"on", ON_EVENT},
                                                         {"function", FUNCTION},
                                                         {"extends", EXTENDS},
                                                         {"arg", ARG},
                                                         {"script", SCRIPT},
                                                         {"static", STATIC},
                                                         {"instanced", INSTANCED},
                                                         {"import", IMPORT},
                                                         {"namespace", NAMESPACE},
                                                         {"new", NEW},
                                                         {"typeof", TYPE_OF},
                                                         {"to", OP_TO},
                                                         {"downto", OP_DOWNTO},
                                                         {"in", OP_IN},
                                                         {"as", AS},
                                                         {"and", OP_AND},
                                                         {"or", OP_OR},
                                                         {"not", OP_NOT}};

// The longer ones first.
constexpr std::pair<std::string_view, Tokens> Signs[] = {
    {"++", OP_INC},    {"--", OP_DEC}, {"==", OP_EQU},    {">=", OP_GTE},  {"<=", OP_LTE},   {"!=", OP_NEQ},
    {"&&", OP_AND},    {"||", OP_OR},  {".", DOT},        {",", COMMA},    {"+", OP_PLUS},   {"-", OP_MINUS},
    {"/", OP_DIV},     {"*", OP_MUL},  {"%", OP_MOD},     {"!", OP_NOT},   {">", OP_GT},     {"<", OP_LT},
    {"(", LPAREN},     {")", RPAREN},  {"[", LBRACKET},   {"]", RBRACKET}, {"{", LABRACKET}, {"}", RABRACKET},
    {";", TERMINATOR}, {"=", ASSIGN},  {":", TYPE_ASSIGN}};

bool IsLetter(char letter) { return std::isalnum(uint8_t(letter)) || letter == '_'; }
bool IsDigit(char letter) { return std::isdigit(uint8_t(letter)); }

}  // namespace

char Scanner::Take() {
  const char letter = rest.front();
  rest.remove_prefix(1);
  if (letter == '\n') {
    ++line;
    column = 0;
  } else {
    ++column;
  }
  return letter;
}

void Scanner::SkipBlanks() {
  while (!rest.empty() && (std::isspace(uint8_t(rest.front())) || rest.front() == '#')) {
    if (rest.front() != '#') {
      Take();
      continue;
    }
    while (!rest.empty() && rest.front() != '\n') Take();
  }
}

Tokens Scanner::ScanString(char quote, std::string& text) {
  while (!rest.empty() && rest.front() != quote) {
    const char letter = Take();
    if (letter != '\\' || rest.empty()) {
      text += letter;
      continue;
    }
    const char escaped = Take();
    text += escaped == 'n' ? '\n' : escaped;
  }
  if (rest.empty()) return UNDEFINED;
  Take();
  return STRING;
}

Token Scanner::Next() {
  SkipBlanks();
  Token token{.location = {line, column, line, column}};
  if (rest.empty()) return token;
  if (const char first = rest.front(); IsDigit(first)) {
    token.kind = NUMBER;
    while (!rest.empty() && (IsDigit(rest.front()) || (rest.front() == '.' && rest.size() > 1 && IsDigit(rest[1]))))
      token.text += Take();
  } else if (IsLetter(first)) {
    while (!rest.empty() && IsLetter(rest.front())) token.text += Take();
    token.kind = IDENTIFIER;
    for (const auto& [word, kind] : Words)
      if (token.text == word) token.kind = kind;
  } else if (first == '"' || first == '\'') {
    Take();
    token.kind = ScanString(first, token.text);
  } else {
    token.kind = UNDEFINED;
    for (const auto& [sign, kind] : Signs) {
      if (!rest.starts_with(sign)) continue;
      token.kind = kind;
      for (size_t i = 0; i < sign.size(); ++i) token.text += Take();
      break;
    }
    if (token.kind == UNDEFINED) token.text = Take();
  }
  token.location.endLine = line;
  token.location.endColumn = column;
  return token;
}

}  // namespace scripting
