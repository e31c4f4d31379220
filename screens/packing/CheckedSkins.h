#pragma once

#include <set>

#include "platform/packing/Zip.h"
#include "screens/packing/KnownNames.h"
#include "screens/packing/KnownParts.h"

namespace screens {

// All skins of the game, compiled once to find what is wrong with them. It makes all classes known by name; nobody may
// have done so before.
class CheckedSkins {
 public:
  // The folder with all sources, and what the game is shipped with.
  CheckedSkins(const platform::Path& sources, const platform::Path& resources);

  // Everything that a class, a picture, a font or a text lacks, with file, line and column.
  const std::vector<std::string>& Errors() const { return errors; }
  const std::vector<platform::ZipFile>& Files() const { return files; }

 private:
  template <class Action>
  void Guarded(const Action& action);
  void Add(const platform::Path& file);
  void CheckClasses();
  void CheckReferences();

  const platform::Path sources;
  const KnownNames names;
  const KnownParts::Types framework;
  std::vector<platform::ZipFile> files;
  KnownParts::Skins skins;
  KnownParts::Types wrong;
  std::vector<std::string> errors;
};

}  // namespace screens
