#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// Texts are UTF-8. Some limits and file formats count 16-bit units instead, where a character outside the first
// 65,536 takes two; the functions ending in 16 do that.
namespace base {

constexpr char32_t ReplacementCharacter = U'\uFFFD';

// The character at a byte position, which moves past it. Broken bytes read as the replacement character, one each.
char32_t NextCharacter(std::string_view text, size_t& position);
void AppendCharacter(std::string& text, char32_t character);

int32_t Length16(std::string_view text);

// Never cuts a character in half: one that lies across an end stays whole at the front and goes at the back.
std::string_view Substring16(std::string_view text, int32_t start, int32_t length);

std::u16string ToUtf16(std::string_view text);
std::string FromUtf16(std::u16string_view text);

std::vector<std::string> Split(std::string_view text, std::string_view separator, bool keepEmpty = true);
std::string Join(const std::vector<std::string>& parts, std::string_view separator);
std::string_view Trim(std::string_view text);
// Of all scripts.
bool IsLetterOrDigit(char32_t character);
bool IsWhiteSpace(char32_t character);
std::string ToUpper(std::string_view text);
std::string ToLower(std::string_view text);
std::string Replace(std::string_view text, std::string_view what, std::string_view with);

// The same in every locale: the shortest text that reads back as the same number.
std::string ToText(float value);
std::string ToText(double value);
std::string ToFixed(double value, int decimals);  // "2.50"

}  // namespace base
