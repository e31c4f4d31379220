#include "screens/kit/PlayerIndicatorType.h"

namespace screens {

const char* IndicatorIconSource(PlayerIndicatorType type) {
  switch (type) {
    case PlayerIndicatorType::YellowCard:
    case PlayerIndicatorType::RedCard:
    case PlayerIndicatorType::WrongPosition: return "UI/SquadScreen/Player/icons/iconwrongposition.png";
    case PlayerIndicatorType::Injured:
    case PlayerIndicatorType::Tired: return "UI/SquadScreen/Player/icons/icontired.png";
    case PlayerIndicatorType::CanBeTrained: return "UI/SquadScreen/Player/icons/iconcanbetrained.png";
    case PlayerIndicatorType::BetterPlayer: return "UI/SquadScreen/Player/icons/icon_betterplayer.png";
    case PlayerIndicatorType::PossiblyToTrain:
    case PlayerIndicatorType::NewPlayer: return "UI/SquadScreen/Player/icons/icon_trainable.png";
    case PlayerIndicatorType::NoContract: return "UI/SquadScreen/Player/icons/Icon_Contract.png";
    case PlayerIndicatorType::None: break;
  }
  return "";
}

}  // namespace screens
