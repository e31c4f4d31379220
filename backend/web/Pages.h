#pragma once

#include <optional>

#include "backend/web/HttpListener.h"

namespace backend {

// The pages that the game opens in the user's browser: what becomes of his data, the terms, why he can't play, and
// where newer versions are. Their texts stand in assets/Texts/, as WebPage_...
//
//   GET privacy, terms, support, update   ?language_code=it_IT; in English without one
//
// None for any other path.
std::optional<WebAnswer> AnswerPage(const WebRequest& request);

}  // namespace backend
