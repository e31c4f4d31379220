/*
 * Finds typed objects inside values of any class, and keeps the data or the selection of the
 * controls that show them. A lookup first follows a pointer to its object and then climbs from the
 * object's class through its bases. A change of selection stores the index, runs the virtual hooks
 * and dispatches the event last, if it is wanted. The variant with a preview uses the second hook
 * to hand the selected data to a child control.
 */
#include "ui/controls/DataControl.h"

#include <algorithm>

#include "base/Checked.h"
#include "base/Inspection.h"

namespace ui {
namespace {

struct Found {
  const base::Type* type;
  const void* address;
};

// Through a pointer to what it leads to.
Found Resolve(const base::Value& data) {
  const base::Type& type = data.GetType();
  // An empty value and one that is no pointer stand for themselves.
  if (!data || type.kind != base::TypeKind::Pointer) return {&type, data.Address()};
  void* object = nullptr;
  const base::Type* actual = type.actual(data.Address(), &object);
  // The type is never null, as the pointer's own steps in where no actual one is found. Callers
  // test the address to learn whether there is an object.
  return {actual ? actual : &type, object};
}

}  // namespace

const void* detail::FindData(const base::Value& data, const base::Type& type) {
  if (!data) return nullptr;
  // Comes before Resolve, so that asking for the pointer's own class gives the pointer and not
  // what it leads to.
  if (data.GetType().id == type.id) return data.Address();
  auto [at, address] = Resolve(data);
  // Each step moves the address along with the type: a base at offset 16 of an object at 1000 lies
  // at 1016. A null address ends the loop at once and is returned as it is.
  while (address && at->id != type.id) {
    if (!at->base) return nullptr;
    address = static_cast<const char*>(address) + at->baseOffset;
    at = &at->base();
  }
  return address;
}

const base::Type& DataType(const base::Value& data) { return *Resolve(data).type; }

std::string TextOf(const base::Value& data) {
  // Asked first, so that data with its own translation doesn't end up with the general text of its
  // class.
  if (const auto* localizable = FindData<ILocalizable>(data)) return localizable->Localize();
  const auto [type, address] = Resolve(data);
  return address ? base::TextOf(*type, address) : "";
}

void DataControl::Describe(base::Description<DataControl>& type) {
  type.Name("DataControl").Base<Control>().Property<&DataControl::Data, &DataControl::SetData>("Data");
}

void DataControl::SetData(base::Value value) {
  // Runs before the move, while both values are whole and Data() still gives the old one.
  OnDataChanging(data, value);
  data = std::move(value);
  OnDataChanged();
}

void DataProviderControl::Describe(base::Description<DataProviderControl>& type) {
  type.Name("DataProviderControl").Base<Group>();
  type.Property<&DataProviderControl::SelectedIndex, &DataProviderControl::SetSelectedIndex>("SelectedIndex");
}

void DataProviderControl::OnConstructed() {
  Group::OnConstructed();
  isInitDone = true;
}

void DataProviderControl::SetDataProvider(std::shared_ptr<const DataList> value) {
  // Either pointer may be null. The old list is still held during this call, but may be gone after
  // the next line.
  BeforeDataProviderSet(dataProvider.get(), value.get());
  dataProvider = std::move(value);
  OnDataProviderSet();
}

base::Value DataProviderControl::ItemAt(int index) const {
  // In a list of three, 0 to 2 pass, while -1 and 3 give an empty value.
  return dataProvider && index >= 0 && index < int(dataProvider->size()) ? (*dataProvider)[size_t(index)]
                                                                         : base::Value();
}

base::Value DataProviderControl::SelectedData() const { return ItemAt(selectedIndex); }

void DataProviderControl::ChangeSelectedIndex(int newIndex, bool dispatchEvent) {
  if (newIndex == selectedIndex) return;
  // Stored before the hooks, so that they already read the new selection. Without a list the index
  // is kept for the one to come, and neither hooks nor event follow.
  const int oldIndex = std::exchange(selectedIndex, newIndex);
  if (!dataProvider) return;
  OnSelectedIndexChanged(oldIndex, newIndex);
  OnSelectionChanged(ItemAt(newIndex));
  if (dispatchEvent) DispatchSelectionChanged(oldIndex, newIndex);
}

void DataProviderControl::ChangeSelectedItem(const base::Value& newValue, bool dispatchEvent) {
  if (newValue == SelectedData()) return;
  // Stays -1 for an empty value and for one that the list lacks. Of equal elements the first wins:
  // b in (a, b, b) gives 1.
  int newIndex = -1;
  if (newValue && dataProvider)
    if (const auto found = std::find(dataProvider->begin(), dataProvider->end(), newValue);
        found != dataProvider->end())
      newIndex = int(found - dataProvider->begin());
  const int oldIndex = std::exchange(selectedIndex, newIndex);
  // Unlike in ChangeSelectedIndex, the hooks run without a list too, and even when the index stays
  // -1, because the value itself has changed.
  OnSelectedIndexChanged(oldIndex, newIndex);
  OnSelectionChanged(newValue);
  if (dispatchEvent) DispatchSelectionChanged(oldIndex, newIndex);
}

void DataProviderControl::DispatchSelectionChanged(int oldIndex, int newIndex) {
  if (!isInitDone) return;
  SelectionChangedContext context(oldIndex, newIndex);
  Dispatch(SelectionEvents::SelectionChanged, context);
}

void DataProviderControlWithPreview::Describe(base::Description<DataProviderControlWithPreview>& type) {
  type.Name("DataProviderControlWithPreview").Base<DataProviderControl>();
}

void DataProviderControlWithPreview::BeforeCreateHierarchy() {
  DataProviderControl::BeforeCreateHierarchy();
  // Silent, and usually ahead of the list: the index goes from -1 to 0, and a list set later has
  // its first element selected.
  ChangeSelectedIndex(0, false);
}

void DataProviderControlWithPreview::SetPreviewInstantiator(Instantiator value) {
  if (previewInstantiator == value) return;
  previewInstantiator = std::move(value);
  // An empty callback leaves a preview that is already there in place.
  if (previewInstantiator) SetPreviewControl(previewInstantiator());
}

Control* DataProviderControlWithPreview::PreviewControl() const {
  const Control* holder = GetContentHolder();
  if (!holder) return nullptr;
  for (const auto& child : holder->Children())
    if (dynamic_cast<IDataControl*>(child.get()) && !child->IsOverrideParentLayoutSet()) return child.get();
  return nullptr;
}

void DataProviderControlWithPreview::SetPreviewControl(std::shared_ptr<Control> value) {
  base::Deref(GetContentHolder()).AddChild(std::move(value));
}

void DataProviderControlWithPreview::RefreshPreview() {
  if (IDataControl* preview = DataControl()) preview->SetData(SelectedData());
}

base::Value DataProviderControlWithPreview::SelectedData() const {
  const base::Value selected = DataProviderControl::SelectedData();
  return selected ? selected : specialSelectedData;
}

void DataProviderControlWithPreview::OnSelectionChanged(const base::Value& newValue) {
  DataProviderControl::OnSelectionChanged(newValue);
  // Has to precede the refresh, which reads SelectedData(): for data outside the list, that falls
  // back on this copy.
  specialSelectedData = newValue;
  RefreshPreview();
}

}  // namespace ui
