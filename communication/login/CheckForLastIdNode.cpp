/*
 * Looks up the last login id, from an in-memory override if one is set and else from storage, and
 * tells the login flow by an event whether there is one.
 */
#include "communication/login/CheckForLastIdNode.h"

#include <charconv>

#include "base/Text.h"
#include "core/storage/Storage.h"

namespace communication {
namespace {

std::optional<int64_t> ParseId(const std::string& text) {
  std::string_view digits = base::Trim(text);
  if (digits.starts_with('+')) digits.remove_prefix(1);
  int64_t id = 0;
  const auto [end, error] = std::from_chars(digits.begin(), digits.end(), id);
  // The whole text must be a number: " +42 " gives 42, but "42x", an empty text or a number beyond
  // int64_t gives nothing.
  if (digits.empty() || error != std::errc() || end != digits.end()) return std::nullopt;
  return id;
}

}  // namespace

std::optional<int64_t>& CheckForLastIdNode::FakeLastId() {
  static std::optional<int64_t> id;
  return id;
}

bool CheckForLastIdNode::LastIdExists() {
  return FakeLastId() || core::Storage::Instance().HasKey(LoginConstants::LastIdKey);
}

std::string CheckForLastIdNode::GetLastIdString() {
  if (FakeLastId()) return std::to_string(*FakeLastId());
  return core::Storage::Instance().GetStringForKey(LoginConstants::LastIdKey);
}

void CheckForLastIdNode::FindLastId() {
  if (!LastIdExists()) return DispatchLater(LoginEvents::LastIdDontExist);
  if (const auto id = ParseId(GetLastIdString())) {
    lastId = *id;
    return DispatchLater(LoginEvents::LastIdExist);
  }
  // A stored text that is no number is erased, so that the next search doesn't meet it again.
  ClearLastId();
  DispatchLater(LoginEvents::LastIdDontExist);
}

void CheckForLastIdNode::ClearLastId() {
  lastId = 0;
  core::Storage::Instance().ClearKey(LoginConstants::LastIdKey);
}

}  // namespace communication
