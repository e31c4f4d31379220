#pragma once

#include <map>
#include <set>

#include "authoring/code/Expressions.h"

namespace authoring {

// The declarations of a schema, as text:
//
//   XsdFile file;
//   file.Add(base::TypeOf<ui::Button>());       and its bases, and what its attributes need
//   file.ToCode();
//
// A class is an element that may stand wherever its base may, with an attribute for each member that a skin can set.
// Simple types that aren't enumerations are left to the template.
class XsdFile {
 public:
  // Those that the template has already are left out.
  explicit XsdFile(std::set<const base::Type*> packedTypes = {}) : packedTypes(std::move(packedTypes)) {}

  void Add(const base::Type& type);  // throws when another one has its name
  // A class that nobody has built yet.
  void AddNew(const std::string& name, const std::string& baseName);

  std::string ToCode() const;

 private:
  void AddClass(const base::Type& type);
  void AddEnumeration(const base::Type& type, const std::string& name);
  void AddNullable(const base::Type& type, const std::string& name);
  std::string NameOf(const base::Type& attributeType);
  ExpressionList AttributesOf(const base::Type& type);

  const std::set<const base::Type*> packedTypes;
  std::map<std::string, const base::Type*> added;  // none for those that nobody has built
  ExpressionList content;
};

}  // namespace authoring
