#pragma once

#include <string>

#include "wire/messages/Training.h"

namespace screens {

// What a training session is called in the user's language; that of a nation by its country.
std::string SessionName(Communication::TrainingSession_Type type, int32_t nationality);

}  // namespace screens
