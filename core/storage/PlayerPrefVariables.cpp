#include "core/storage/PlayerPrefVariables.h"

#include <charconv>
#include <cmath>
#include <unordered_map>

#include "base/Exception.h"
#include "base/Text.h"
#include "platform/Services.h"

namespace core {
namespace {

struct Registry {
  std::unordered_map<std::string, std::unique_ptr<IPlayerPrefsVariable>> variables;
  std::string userSuffix;
  bool autoSave = false;
};

Registry& Registered() {
  static Registry& registry = *new Registry;
  return registry;
}

void Changed() {
  if (Registered().autoSave) platform::Preferences().Save();
}

bool Read(const std::string& key, int32_t& value) { return value = platform::Preferences().GetInt(key), true; }
bool Read(const std::string& key, bool& value) { return value = platform::Preferences().GetInt(key) != 0, true; }
bool Read(const std::string& key, float& value) { return value = platform::Preferences().GetFloat(key), true; }
bool Read(const std::string& key, std::string& value) { return value = platform::Preferences().GetText(key), true; }

bool Read(const std::string& key, int64_t& value) {
  const std::string text = platform::Preferences().GetText(key);
  std::string_view digits = base::Trim(text);
  if (digits.starts_with('+')) digits.remove_prefix(1);
  const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value);
  return error == std::errc() && end == digits.data() + digits.size();
}

bool Read(const std::string& key, base::DateTime& value) {
  const auto time = base::DateTime::ParseRoundTrip(platform::Preferences().GetText(key));
  if (time) value = *time;
  return time.has_value();
}

void Write(const std::string& key, int32_t value) { platform::Preferences().SetInt(key, value); }
void Write(const std::string& key, bool value) { platform::Preferences().SetInt(key, value ? 1 : 0); }
void Write(const std::string& key, float value) { platform::Preferences().SetFloat(key, value); }
void Write(const std::string& key, const std::string& value) { platform::Preferences().SetText(key, value); }
void Write(const std::string& key, int64_t value) { platform::Preferences().SetText(key, std::to_string(value)); }
void Write(const std::string& key, base::DateTime value) {
  platform::Preferences().SetText(key, value.ToRoundTripText());
}

template <class T>
bool IsSame(const T& a, const T& b) {
  return a == b;
}
bool IsSame(float a, float b) { return a == b || (std::isnan(a) && std::isnan(b)); }
bool IsSame(base::DateTime a, base::DateTime b) { return a == b && a.kind == b.kind; }

}  // namespace

IPlayerPrefsVariable::IPlayerPrefsVariable(std::string initialKey, bool isUserSpecific)
    : initialKey(std::move(initialKey)), isUserSpecific(isUserSpecific), key(this->initialKey) {
  InitializeWithPlayerSuffix(Registered().userSuffix);
}

void IPlayerPrefsVariable::InitializeWithPlayerSuffix(const std::string& suffix) {
  if (!isUserSpecific) return;
  key = initialKey + suffix;
  state = State::NotInit;
}

void IPlayerPrefsVariable::DeleteKey() {
  if (state == State::KeyDoesNotExist) return;
  state = State::KeyDoesNotExist;
  platform::Preferences().Delete(key);
  Changed();
}

template <class T>
bool PlayerPrefsVariable<T>::HasValue() {
  if (state == State::NotInit)
    state = platform::Preferences().Has(Key()) && Read(Key(), value) ? State::HasValue : State::KeyDoesNotExist;
  return state == State::HasValue;
}

template <class T>
void PlayerPrefsVariable<T>::SetValue(T newValue) {
  if (state == State::HasValue && IsSame(value, newValue)) return;
  value = std::move(newValue);
  Write(Key(), value);
  state = State::HasValue;
  Changed();
}

template class PlayerPrefsVariable<int32_t>;
template class PlayerPrefsVariable<bool>;
template class PlayerPrefsVariable<float>;
template class PlayerPrefsVariable<std::string>;
template class PlayerPrefsVariable<int64_t>;
template class PlayerPrefsVariable<base::DateTime>;

template <class T>
PlayerPrefsVariable<T>& PlayerPrefVariables::Get(const std::string& key, bool isUserSpecific) {
  if (base::Trim(key).empty()) throw base::ArgumentNullException("key");
  auto& variable = Registered().variables[key];
  if (!variable) variable.reset(new PlayerPrefsVariable<T>(key, isUserSpecific));
  if (auto* typed = dynamic_cast<PlayerPrefsVariable<T>*>(variable.get())) return *typed;
  throw base::Exception("Key '" + key + "' is already initialized as key of different type.");
}

PlayerPrefsVariable<int32_t>& PlayerPrefVariables::GetInt(const std::string& key, bool isUserSpecific) {
  return Get<int32_t>(key, isUserSpecific);
}
PlayerPrefsVariable<bool>& PlayerPrefVariables::GetBool(const std::string& key, bool isUserSpecific) {
  return Get<bool>(key, isUserSpecific);
}
PlayerPrefsVariable<float>& PlayerPrefVariables::GetFloat(const std::string& key, bool isUserSpecific) {
  return Get<float>(key, isUserSpecific);
}
PlayerPrefsVariable<std::string>& PlayerPrefVariables::GetString(const std::string& key, bool isUserSpecific) {
  return Get<std::string>(key, isUserSpecific);
}
PlayerPrefsVariable<int64_t>& PlayerPrefVariables::GetLong(const std::string& key, bool isUserSpecific) {
  return Get<int64_t>(key, isUserSpecific);
}
PlayerPrefsVariable<base::DateTime>& PlayerPrefVariables::GetDateTime(const std::string& key, bool isUserSpecific) {
  return Get<base::DateTime>(key, isUserSpecific);
}

void PlayerPrefVariables::SetUserSuffix(const std::string& suffix) {
  if (suffix == Registered().userSuffix) return;
  Registered().userSuffix = suffix;
  for (const auto& [key, variable] : Registered().variables) variable->InitializeWithPlayerSuffix(suffix);
}

bool PlayerPrefVariables::AutoPlayerPrefsSave() { return Registered().autoSave; }

void PlayerPrefVariables::SetAutoPlayerPrefsSave(bool value) {
  Registered().autoSave = value;
  if (value) platform::Preferences().Save();
}

void PlayerPrefVariables::Reset() {
  SetUserSuffix("");
  Registered().autoSave = false;
  for (const auto& [key, variable] : Registered().variables) variable->state = IPlayerPrefsVariable::State::NotInit;
}

}  // namespace core
