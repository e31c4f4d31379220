#pragma once

#include "ui/controls/DataControl.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"

namespace screens {

enum class IndicatorType : int32_t { Good, Error };
constexpr auto EnumNames(IndicatorType) {
  return std::to_array<base::EnumName<IndicatorType>>({{IndicatorType::Good, "Good"}, {IndicatorType::Error, "Error"}});
}

struct IndicatorData {
  int32_t value = -1;  // 0: a dot without a number; below: nothing
  IndicatorType type = IndicatorType::Good;
  bool operator==(const IndicatorData&) const = default;
};
void Describe(base::Description<IndicatorData>& type);

// A badge: a dot with a number, green for good news and red for problems.
class IndicatorControl : public ui::DataControl {
 public:
  static void Describe(base::Description<IndicatorControl>& type);

 protected:
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  std::shared_ptr<ui::Label> notificationLabel;
  std::shared_ptr<ui::Image> notifcationBackground;
};

}  // namespace screens
