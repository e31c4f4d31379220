#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "base/Callback.h"

namespace ui {

class IConditionProvider {
 public:
  virtual ~IConditionProvider() = default;
  virtual bool IsSet(std::string_view condition) const = 0;
};

// Conditions by name, each with a test that is run whenever somebody asks; one without a test always holds.
class ConditionProvider : public IConditionProvider {
 public:
  void Set(std::string condition, base::Callback<bool()> test = nullptr);  // throws for a name that is taken
  bool Clear(std::string_view condition);                                  // whether it was there
  bool IsSet(std::string_view condition) const override;

 private:
  std::map<std::string, base::Callback<bool()>, std::less<>> conditions;
};

// The conditions on which style sheets may depend. Without a provider none holds.
struct Conditions {
  static void Init(std::shared_ptr<IConditionProvider> provider);
  static const std::shared_ptr<IConditionProvider>& Instance();
  static bool IsSet(std::string_view condition);
};

}  // namespace ui
