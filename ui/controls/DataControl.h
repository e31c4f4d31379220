#pragma once

#include <memory>
#include <vector>

#include "ui/controls/LayoutGroups.h"

// Controls that show data. Data is a value of any class; records that change or are large travel as shared pointers:
//
//   row.SetData(std::make_shared<Player>(player));
//   const Player& player = GetData<Player>(row.Data());  // from a Player or from a pointer to one
namespace ui {

class IDataControl {
 public:
  virtual ~IDataControl() = default;
  virtual base::Value Data() const = 0;
  virtual void SetData(base::Value value) = 0;
};

namespace detail {
const void* FindData(const base::Value& data, const base::Type& type);
}

// None where the data is something else.
template <class T>
const T* FindData(const base::Value& data) {
  return static_cast<const T*>(detail::FindData(data, base::TypeOf<T>()));
}
// Throws where it is.
template <class T>
const T& GetData(const base::Value& data) {
  if (const T* found = FindData<T>(data)) return *found;
  if (!data) throw base::NullReferenceException();
  throw base::InvalidCastException();
}

// The class of the data itself, whether it came as a value or by a pointer. Where it may be of a derived class, that
// one has to be registered.
const base::Type& DataType(const base::Value& data);

// Data with a text in the language of the game.
class ILocalizable {
 public:
  virtual ~ILocalizable() = default;
  static void Describe(base::Description<ILocalizable>& type) { type.Name("ILocalizable"); }
  virtual std::string Localize() const = 0;
};

// What a control shows of data that it doesn't know: a text as it is, the name of an enumeration's member, a number.
std::string TextOf(const base::Value& data);

// Shows one thing. Derived classes draw it in OnDataChanged.
class DataControl : public Control, public IDataControl {
 public:
  static void Describe(base::Description<DataControl>& type);

  base::Value Data() const override { return data; }
  void SetData(base::Value value) override;  // shows it anew even when it is the same
  void Refresh() { OnDataChanged(); }

 protected:
  virtual void OnDataChanging(const base::Value& /*oldData*/, const base::Value& /*newData*/) {}
  virtual void OnDataChanged() {}

 private:
  base::Value data;
};

// What a list shows. Nobody watches it: whoever changes it sets it again, or refreshes the control.
using DataList = std::vector<base::Value>;

template <class Range>
std::shared_ptr<DataList> MakeDataList(const Range& items) {
  const auto list = std::make_shared<DataList>();
  for (const auto& item : items) list->emplace_back(item);
  return list;
}

// Shows a list, of which one element may be selected. Its own data is that element.
//
//   tabs->SetDataProvider(MakeDataList(pages));
//   tabs->SelectionChanged() += {this, &Shop::OnTab};  // SelectionEvents::SelectionChanged has both indices
class DataProviderControl : public Group, public IDataControl {
 public:
  static void Describe(base::Description<DataProviderControl>& type);

  const std::shared_ptr<const DataList>& DataProvider() const { return dataProvider; }
  virtual void SetDataProvider(std::shared_ptr<const DataList> value);  // the selected index stays

  int SelectedIndex() const { return selectedIndex; }  // -1: none. It may lie outside the list
  void SetSelectedIndex(int value) { ChangeSelectedIndex(value, true); }
  void ChangeSelectedIndexSilently(int newIndex) { ChangeSelectedIndex(newIndex, false); }

  virtual base::Value SelectedData() const;
  void SetSelectedData(const base::Value& value) { ChangeSelectedItem(value, true); }
  void ChangeSelectedItemSilently(const base::Value& newValue) { ChangeSelectedItem(newValue, false); }

  base::Value Data() const override { return SelectedData(); }
  void SetData(base::Value value) override { SetSelectedData(value); }

  EventProperty SelectionChanged() { return {*this, SelectionEvents::SelectionChanged}; }

 protected:
  void OnConstructed();

  virtual void BeforeDataProviderSet(const DataList* /*oldProvider*/, const DataList* /*newProvider*/) {}
  virtual void OnDataProviderSet() {}
  virtual void OnSelectedIndexChanged(int /*oldIndex*/, int /*newIndex*/) {}
  virtual void OnSelectionChanged(const base::Value& /*newValue*/) {}

  virtual void ChangeSelectedIndex(int newIndex, bool dispatchEvent);
  void ChangeSelectedItem(const base::Value& newValue, bool dispatchEvent);
  void DispatchSelectionChanged(int oldIndex, int newIndex);
  base::Value ItemAt(int index) const;  // none outside the list
  bool IsInitDone() const { return isInitDone; }

 private:
  std::shared_ptr<const DataList> dataProvider;
  int selectedIndex = -1;
  bool isInitDone = false;  // what a skin selects is no event
};

// Shows the selected element in a control of its own too, which lies in the content holder. It starts with the first
// element. Data that is not in the list can be selected as well.
class DataProviderControlWithPreview : public DataProviderControl {
 public:
  using Instantiator = base::Callback<std::shared_ptr<Control>()>;

  static void Describe(base::Description<DataProviderControlWithPreview>& type);

  const Instantiator& PreviewInstantiator() const { return previewInstantiator; }
  void SetPreviewInstantiator(Instantiator value);  // makes the preview at once
  Control* PreviewControl() const;                  // the first child of the holder that shows data and is laid out
  void SetPreviewControl(std::shared_ptr<Control> value);
  IDataControl* DataControl() const { return dynamic_cast<IDataControl*>(PreviewControl()); }
  void RefreshPreview();

  base::Value SelectedData() const override;

 protected:
  void BeforeCreateHierarchy() override;
  void OnSelectionChanged(const base::Value& newValue) override;
  virtual Control* GetContentHolder() const = 0;

 private:
  Instantiator previewInstantiator;
  base::Value specialSelectedData;
};

}  // namespace ui
