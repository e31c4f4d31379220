#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

#include "base/DateTime.h"

namespace core {

class PlayerPrefVariables;

// What all variables have in common, whatever their type.
class IPlayerPrefsVariable {
 public:
  virtual ~IPlayerPrefsVariable() = default;

  const std::string& Key() const { return key; }
  virtual bool HasValue() = 0;
  void DeleteKey();

 protected:
  enum class State { NotInit, KeyDoesNotExist, HasValue };

  IPlayerPrefsVariable(std::string initialKey, bool isUserSpecific);

  State state = State::NotInit;  // the store is read on first use

 private:
  friend class PlayerPrefVariables;
  void InitializeWithPlayerSuffix(const std::string& suffix);

  const std::string initialKey;
  const bool isUserSpecific;
  std::string key;
};

// One value that stays on the device between runs. It answers from memory, and what doesn't change is not written.
template <class T>
class PlayerPrefsVariable : public IPlayerPrefsVariable {
 public:
  T Value() { return GetValueOrDefault(T()); }
  T GetValueOrDefault(T defaultValue) { return HasValue() ? value : defaultValue; }
  void SetValue(T newValue);

  // Also false when the stored entry can't be read as this type.
  bool HasValue() override;

 private:
  friend class PlayerPrefVariables;
  using IPlayerPrefsVariable::IPlayerPrefsVariable;

  T value{};
};

// The variables by their keys. Whoever asks for a key gets the same variable, which lives as long as the process.
//
//   auto& language = PlayerPrefVariables::GetString("Language");
//   if (!language.HasValue()) language.SetValue(DeviceLanguage());
//
// Values that belong to one user have keys that end with the user's suffix. They lie in platform::Preferences(). For
// the main thread.
class PlayerPrefVariables {
 public:
  static PlayerPrefsVariable<int32_t>& GetInt(const std::string& key, bool isUserSpecific = false);
  static PlayerPrefsVariable<bool>& GetBool(const std::string& key, bool isUserSpecific = false);
  static PlayerPrefsVariable<float>& GetFloat(const std::string& key, bool isUserSpecific = false);
  static PlayerPrefsVariable<std::string>& GetString(const std::string& key, bool isUserSpecific = false);
  static PlayerPrefsVariable<int64_t>& GetLong(const std::string& key, bool isUserSpecific = false);
  static PlayerPrefsVariable<base::DateTime>& GetDateTime(const std::string& key, bool isUserSpecific = false);

  static void SetUserSuffix(const std::string& suffix);

  // Whether every change waits until the disk has it, so that it outlasts even a power cut.
  static bool AutoPlayerPrefsSave();
  static void SetAutoPlayerPrefsSave(bool value);

  // Forgets what was read and set up, when a game ends and another may begin in this process.
  static void Reset();

 private:
  template <class T>
  static PlayerPrefsVariable<T>& Get(const std::string& key, bool isUserSpecific);
};

}  // namespace core
