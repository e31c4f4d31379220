#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "base/Inspection.h"
#include "ui/tree/Control.h"

namespace screens {

// Builds editors for the members of any described object, out of the game's own controls: a box for a switch, a field
// for a number or a text, a drop-down for an enumeration, and an indented group for whatever has members itself.
//
//   const VeskInspectorCreator inspectors({}, 40);
//   inspectors.CreateInspectorForField(SimulationSettings::I(), "PassingSettings", panel->ContentHolder());
//
// What the user changes is in the object at once. The object must outlive its editors; what it holds may come and go,
// and an editor whose place is gone does nothing.
class VeskInspectorCreator {
 public:
  // Something to which pointers to objects of its class may be set.
  struct Resource {
    std::string name;
    std::shared_ptr<void> object;
    const base::Type* type;
  };
  VeskInspectorCreator(std::vector<Resource> allResources, int32_t paddingPerLevel);

  // The control that was added to the holder; none where nobody could edit the member: it is a null pointer, a set, or
  // a number of an unusual size. Without a label it goes by its name. Throws when there is no such member.
  template <class T>
  std::shared_ptr<ui::Control> CreateInspectorForField(T& object, std::string_view fieldName,
                                                       ui::Control& contentHolder, int32_t paddingLeft = 0,
                                                       const std::string& label = {}) const {
    return CreateInspectorForField(base::TypeOf<T>(), &object, fieldName, contentHolder, paddingLeft, label);
  }
  std::shared_ptr<ui::Control> CreateInspectorForField(const base::Type& type, void* object, std::string_view fieldName,
                                                       ui::Control& contentHolder, int32_t paddingLeft,
                                                       const std::string& label) const;

 private:
  struct Field;
  using Made = std::shared_ptr<ui::Control>;

  Made Create(const Field& field, ui::Control& contentHolder, int32_t padding) const;
  Made CreateDropdownForResourceObject(const Field& field, ui::Control& contentHolder, int32_t padding) const;
  Made CreateInspectorForClassOrStruct(const Field& field, ui::Control& contentHolder, int32_t padding) const;
  std::vector<const Resource*> ResourcesFor(const base::Type& pointer) const;

  std::vector<Resource> allResources;  // by name
  int32_t paddingPerLevel;
};

}  // namespace screens
