/*
 * Turns an XML document into the text of a skin file and ends its last line too.
 */
#include "authoring/skins/PirrelXmlWriter.h"

namespace authoring {

std::string PirrelXmlWriter::ToText(const platform::XmlNode& document, core::LineEndingStyle lineEnding) {
  const std::string end(core::LineEnding(lineEnding));
  return document.ToText({.indentation = "\t", .lineEnd = end, .rootAttribute = "\t  "}) + end;
}

}  // namespace authoring
