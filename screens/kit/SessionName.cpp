#include "screens/kit/SessionName.h"

#include "content/text/LocalizationStringExtensions.h"
#include "content/text/QvLocalization.h"

namespace screens {

using content::QvLocalization;

std::string SessionName(Communication::TrainingSession_Type type, int32_t nationality) {
  using enum Communication::TrainingSession_Type;
  switch (type) {
    case Basic: return QvLocalization::Get("TrainingSession_Basic");
    case WorldClass: return QvLocalization::Get("TrainingSession_WorldClass");
    case Nationality: return content::ToUpper(QvLocalization::Get("country_" + std::to_string(nationality)));
    default: return "";
  }
}

}  // namespace screens
