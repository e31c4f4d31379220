#pragma once

#include <string>
#include <string_view>

#include "base/Type.h"
#include "core/json/JsonReader.h"

namespace core {

// Assigns what a token holds to a value of another type: numbers round to the nearest even one, texts are parsed, and
// enumerations take numbers only. False where it can't be: nothing is assigned that doesn't fit.
bool Convert(const JsonScalar& scalar, const base::Type& target, void* value);

// The keys of maps stand as texts in JSON. Enumerations are named there.
std::string KeyText(const base::Type& type, const void* key);
bool ParseKey(std::string_view text, const base::Type& type, void* key);

// For messages.
std::string TypeName(const base::Type& type);
std::string ScalarText(const JsonScalar& scalar);

}  // namespace core
