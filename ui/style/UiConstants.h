#pragma once

#include "base/Value.h"
#include "ui/layout/UiDimensionOffsets.h"
#include "ui/style/UiColor.h"

namespace ui {

// The sizes and colours of the game's design.
struct UiConstants {
  static constexpr UiDimension Gap = ScaledPixels(25);
  static constexpr UiDimension SmallGap = ScaledPixels(20);
  static constexpr UiDimension GridWidth = ScaledPixels(327);
  static constexpr UiDimension GridHeight = ScaledPixels(460);
  static constexpr UiDimension Width = ScaledPixels(1030);
  static constexpr UiDimension LWidth = Width;
  static constexpr UiDimension LHeight = ScaledPixels(1120);
  static constexpr UiDimension MWidth = Width;
  static constexpr UiDimension MHeight = ScaledPixels(375);
  static constexpr UiDimension SWidth = Width;
  static constexpr UiDimension SHeight = ScaledPixels(125);

  static constexpr UiDimensionOffsets PaddingsT = {Gap, 0, 0, 0};
  static constexpr UiDimensionOffsets PaddingsLR = {0, Gap};
  static constexpr UiDimensionOffsets PaddingsTB = {Gap, 0};
  static constexpr UiDimensionOffsets PaddingsAll = Gap;

  static constexpr UiColor DeepSlateNine = UiColor::FromRgb(0x2F3539, 242);
  static constexpr UiColor NeutralSlate = UiColor::FromRgb(0x697680);
  static constexpr UiColor SlateBlack = UiColor::FromRgb(0x1F2326);
  static constexpr UiColor ChalkWhite = UiColor::FromRgb(0xF0F0F0);
  static constexpr UiColor CtaAcid = UiColor::FromRgb(0xDAFA24);
  static constexpr UiColor CtaAqua = UiColor::FromRgb(0x24FAD6);
  static constexpr UiColor Notification = UiColor::FromRgb(0xFA246B);
  static constexpr UiColor NegativeRed = UiColor::FromRgb(0xFA5A64);
  static constexpr UiColor AmberMaybe = UiColor::FromRgb(0xFAC55A);
  static constexpr UiColor PositiveGreen = UiColor::FromRgb(0x69FF95);
  static constexpr UiColor TokenGold = UiColor::FromRgb(0xCFB763);
  static constexpr UiColor CashGreen = UiColor::FromRgb(0x00B398);
  static constexpr UiColor FanBlue = UiColor::FromRgb(0x24B3FA);
  static constexpr UiColor TrainingOrange = UiColor::FromRgb(0xFC664C);

  static base::Value Get(std::string_view name);  // for skins; none where there is no such constant
};

}  // namespace ui
