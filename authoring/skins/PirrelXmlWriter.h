#pragma once

#include <string>

#include "core/helpers/StringExtensions.h"
#include "platform/xml/XmlNode.h"

namespace authoring {

// How the tools write skins, so that one which is opened and saved again stays as it is: a tab for each level, and each
// attribute of the root on a line of its own.
struct PirrelXmlWriter {
  static std::string ToText(const platform::XmlNode& document,
                            core::LineEndingStyle lineEnding = core::LineEndingStyle::Windows);
};

}  // namespace authoring
