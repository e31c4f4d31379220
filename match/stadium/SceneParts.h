#pragma once

#include <memory>
#include <string>

#include "platform/render/Material.h"

namespace match {

// A material of the match scene with a shader of Shaders/Match/ and, if named, a picture of MatchScene/Stadium/ that
// repeats.
std::shared_ptr<platform::Material> SceneMaterial(const std::string& shader, const std::string& picture = "");

}  // namespace match
