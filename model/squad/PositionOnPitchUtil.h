#pragma once

#include <span>

#include "wire/messages/Players.h"

namespace model {

enum class LineOnPitch : int32_t { Goalkeeper, Defense, Midfield, Attack };

struct PositionOnPitchUtil {
  using PositionOnPitch = Communication::PositionOnPitch;

  static LineOnPitch ToLine(PositionOnPitch pitchPosition);
  static PositionOnPitch Simplify(PositionOnPitch position);  // to GK, DC, MC or ST; defensive midfielders are DC
  static PositionOnPitch FilterNotSupportedPositions(PositionOnPitch position);
  static std::span<const PositionOnPitch> GetSimilar(PositionOnPitch position);  // itself first

  static std::string GetName(PositionOnPitch position);  // in the user's language, as the next
  static std::string GetShortName(PositionOnPitch position);
};

struct PlayerRarityExtensions {
  static std::string Localize(Communication::PlayerRarity rarity);
  static std::string LocalizeLong(Communication::PlayerRarity rarity);
};

}  // namespace model
