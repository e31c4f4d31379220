/*
 * Splits a link into a screen and a map of decoded parameters, from which the campaign values can
 * be read as JSON and later erased. Each new link replaces the screen and all values of the one
 * before.
 */
#include "services/links/DeepLinkManager.h"

#include <charconv>

#include "base/Text.h"
#include "core/json/JsonMapper.h"

namespace services {
namespace {

constexpr const char* UtmNames[] = {"utm_source", "utm_medium", "utm_campaign", "viral_id"};

std::string DecodeUrl(std::string_view text) {
  std::string decoded;
  for (size_t i = 0; i < text.size(); ++i) {
    uint8_t byte = 0;
    // An escape needs two hexadecimal digits, or else the percent sign stays as it is: "a%20b"
    // becomes "a b", while "50%" stays "50%".
    const std::string_view digits = text[i] == '%' ? text.substr(i + 1, 2) : "";
    const bool isEscape =
        digits.size() == 2 && std::from_chars(digits.begin(), digits.end(), byte, 16).ptr == digits.end();
    decoded += isEscape ? char(byte) : text[i] == '+' ? ' ' : text[i];
    if (isEscape) i += 2;
  }
  return decoded;
}

}  // namespace

DeepLinkManager& DeepLinkManager::I() {
  static DeepLinkManager& manager = *new DeepLinkManager;  // not destroyed with the process
  return manager;
}

void DeepLinkManager::OpenLink(const std::string& link) {
  const size_t begin = link.find("://");
  const std::string_view path = std::string_view(link).substr(begin == link.npos ? 0 : begin + 3);
  const size_t question = std::min(path.find('?'), path.size());
  screen = path.substr(0, question);
  values.clear();
  if (question == path.size()) return;
  for (const std::string& pair : base::Split(path.substr(question + 1), "&", false)) {
    // Names and values are decoded only after the split, so an escaped "&" or "=" stays part of
    // its value. A name without "=" gets an empty value, and a repeated name keeps its last one.
    const size_t equals = std::min(pair.find('='), pair.size());
    values[DecodeUrl(pair.substr(0, equals))] = equals < pair.size() ? DecodeUrl(pair.substr(equals + 1)) : "";
  }
}

void DeepLinkManager::Reset() {
  screen.clear();
  values.clear();
  RemoteNotification.Clear();
}

std::string DeepLinkManager::Value(const std::string& name) const {
  const auto found = values.find(name);
  return found == values.end() ? "" : found->second;
}

std::string DeepLinkManager::UtmValuesAsJson() const {
  std::map<std::string, std::string> utm;
  for (const char* name : UtmNames)
    if (const std::string value = Value(name); !value.empty()) utm[name] = value;
  return utm.empty() ? "" : core::JsonMapper::ToJson(utm);
}

void DeepLinkManager::CleanUtmValues() {
  for (const char* name : UtmNames) values.erase(name);
}

}  // namespace services
