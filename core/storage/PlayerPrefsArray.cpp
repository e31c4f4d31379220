#include "core/storage/PlayerPrefsArray.h"

#include "base/Describe.h"
#include "base/Exception.h"
#include "base/Text.h"
#include "core/helpers/StringFormat.h"
#include "core/json/JsonConversion.h"
#include "platform/Services.h"

namespace core {
namespace {

constexpr char Separator = '|';

template <class List>
bool Set(const std::string& key, const List& list, char separator) {
  if (list.empty()) return false;
  std::string text;
  for (const typename List::value_type& element : list) {
    text += FormatArgument(element).Text();
    text += separator;
  }
  text.pop_back();
  platform::Preferences().SetText(key, text);
  return true;
}

template <class T>
std::vector<T> Get(const std::string& key, T defaultValue, int defaultSize) {
  if (!platform::Preferences().Has(key)) return std::vector<T>(size_t(defaultSize), defaultValue);
  std::vector<T> list;
  for (const std::string& text : base::Split(platform::Preferences().GetText(key), std::string(1, Separator))) {
    T element{};
    if (!Convert(std::string_view(text), base::TypeOf<T>(), &element))
      throw base::FormatException("'" + text + "' in the list '" + key + "' has another type");
    list.push_back(element);
  }
  return list;
}

}  // namespace

bool PlayerPrefsArray::SetIntArray(const std::string& key, const std::vector<int32_t>& list) {
  return Set(key, list, Separator);
}
bool PlayerPrefsArray::SetFloatArray(const std::string& key, const std::vector<float>& list) {
  return Set(key, list, Separator);
}
bool PlayerPrefsArray::SetBoolArray(const std::string& key, const std::vector<bool>& list) {
  return Set(key, list, Separator);
}
bool PlayerPrefsArray::SetStringArray(const std::string& key, const std::vector<std::string>& list, char separator) {
  return Set(key, list, separator);
}
bool PlayerPrefsArray::SetVector3(const std::string& key, base::Vector3 vector) {
  return SetFloatArray(key, {vector.x, vector.y, vector.z});
}

std::vector<int32_t> PlayerPrefsArray::GetIntArray(const std::string& key, int32_t defaultValue, int defaultSize) {
  return Get(key, defaultValue, defaultSize);
}
std::vector<float> PlayerPrefsArray::GetFloatArray(const std::string& key, float defaultValue, int defaultSize) {
  return Get(key, defaultValue, defaultSize);
}
std::vector<bool> PlayerPrefsArray::GetBoolArray(const std::string& key, bool defaultValue, int defaultSize) {
  return Get(key, defaultValue, defaultSize);
}

std::vector<std::string> PlayerPrefsArray::GetStringArray(const std::string& key, char separator,
                                                          const std::string& defaultValue, int defaultSize) {
  if (!platform::Preferences().Has(key)) return std::vector<std::string>(size_t(defaultSize), defaultValue);
  return base::Split(platform::Preferences().GetText(key), std::string(1, separator));
}

base::Vector3 PlayerPrefsArray::GetVector3(const std::string& key) {
  const std::vector<float> list = GetFloatArray(key);
  return list.size() < 3 ? base::Vector3() : base::Vector3{list[0], list[1], list[2]};
}

}  // namespace core
