#pragma once

#include "authoring/code/Expressions.h"
#include "authoring/skins/SkinDocument.h"

// The code that stands for an attribute of a skin: `Width = (UiDimension) new ScaledPixels(12f)` for Width="12".
namespace authoring {

Expression GenerateApplyValueCode(const XmlAttributeWrapper& attribute);

// Its value alone. Throws for texts that ui::AttributeParsers refuses; classes that it names need not exist yet.
Expression GenerateParseCode(const XmlAttributeWrapper& attribute);
// For a member of that type. The rows of lists need an attribute, because they may name classes by prefixes.
Expression GenerateParseCode(const base::Type& type, std::string_view value);

}  // namespace authoring
