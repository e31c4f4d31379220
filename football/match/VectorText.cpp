/*
 * Writes a vector as its three components in parentheses, each turned into text by the function of
 * the same name in base. Both forms share Join, so their punctuation stays alike.
 */
#include "football/match/VectorText.h"

#include "base/Text.h"

namespace football {
namespace {

std::string Join(const std::string& x, const std::string& y, const std::string& z) {
  return "(" + x + ", " + y + ", " + z + ")";
}

}  // namespace

std::string ToText(Vector3 value) { return Join(base::ToText(value.x), base::ToText(value.y), base::ToText(value.z)); }

std::string ToFixed(Vector3 value, int decimals) {
  return Join(base::ToFixed(value.x, decimals), base::ToFixed(value.y, decimals), base::ToFixed(value.z, decimals));
}

}  // namespace football
