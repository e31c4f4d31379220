#include "ui/style/UiConstants.h"

#include <map>

namespace ui {

base::Value UiConstants::Get(std::string_view name) {
  static const std::map<std::string_view, base::Value> Named = {
      {"Gap", Gap},
      {"SmallGap", SmallGap},
      {"GridWidth", GridWidth},
      {"GridHeight", GridHeight},
      {"Width", Width},
      {"LWidth", LWidth},
      {"LHeight", LHeight},
      {"MWidth", MWidth},
      {"MHeight", MHeight},
      {"SWidth", SWidth},
      {"SHeight", SHeight},
      {"PaddingsT", PaddingsT},
      {"PaddingsLR", PaddingsLR},
      {"PaddingsTB", PaddingsTB},
      {"PaddingsAll", PaddingsAll},
      {"DeepSlateNine", DeepSlateNine},
      {"NeutralSlate", NeutralSlate},
      {"SlateBlack", SlateBlack},
      {"ChalkWhite", ChalkWhite},
      {"CtaAcid", CtaAcid},
      {"CtaAqua", CtaAqua},
      {"Notification", Notification},
      {"NegativeRed", NegativeRed},
      {"AmberMaybe", AmberMaybe},
      {"PositiveGreen", PositiveGreen},
      {"TokenGold", TokenGold},
      {"CashGreen", CashGreen},
      {"FanBlue", FanBlue},
      {"TrainingOrange", TrainingOrange},
  };
  const auto found = Named.find(name);
  return found == Named.end() ? base::Value() : found->second;
}

}  // namespace ui
