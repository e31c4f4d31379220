#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "base/math/Vector.h"

namespace core {

// Lists as one entry of the preferences: elements between "|", texts between separators of the caller's choice.
// An empty list is not stored: Set returns false, and what was stored stays. Where a key has no list, Get returns
// `defaultSize` copies of a default value.
class PlayerPrefsArray {
 public:
  static bool SetIntArray(const std::string& key, const std::vector<int32_t>& list);
  static bool SetFloatArray(const std::string& key, const std::vector<float>& list);
  static bool SetBoolArray(const std::string& key, const std::vector<bool>& list);
  static bool SetStringArray(const std::string& key, const std::vector<std::string>& list, char separator = '\n');
  static bool SetVector3(const std::string& key, base::Vector3 vector);

  // A stored element of another type throws a FormatException.
  static std::vector<int32_t> GetIntArray(const std::string& key, int32_t defaultValue = 0, int defaultSize = 0);
  static std::vector<float> GetFloatArray(const std::string& key, float defaultValue = 0, int defaultSize = 0);
  static std::vector<bool> GetBoolArray(const std::string& key, bool defaultValue = false, int defaultSize = 0);
  static std::vector<std::string> GetStringArray(const std::string& key, char separator = '\n',
                                                 const std::string& defaultValue = "", int defaultSize = 0);
  static base::Vector3 GetVector3(const std::string& key);  // zero where there is none
};

}  // namespace core
