#pragma once

#include <typeindex>
#include <unordered_map>

#include "ui/lists/ListItem.h"

namespace ui {

// Makes the rows of lists. The class of the data decides on that of the row, so that one list may mix several:
//
//   list->SetItemInstantiator(ListItemInstantiator::Get<PlayerRow>());
//   instantiator->Map<Headline, HeadlineRow>().Map<Gap, GapRow>();
//
// Skins name the classes: <ScrollList ItemInstantiator="PlayerRow; Headline => HeadlineRow"/>.
//
// Only the exact class counts: data of a class derived from a mapped one gets the default row. Lists reuse the rows of
// a class, so a factory makes rows of the class that it is named for.
class ListItemInstantiator {
 public:
  using Instantiator = base::Callback<std::shared_ptr<ListItem>(const base::Value& data)>;

  ListItemInstantiator(const base::Type& defaultItemType, Instantiator defaultInstantiator)
      : defaultListItemType(&defaultItemType), defaultInstantiator(std::move(defaultInstantiator)) {}

  virtual ~ListItemInstantiator() = default;
  static void Describe(base::Description<ListItemInstantiator>& type) { type.Name("ListItemInstantiator"); }

  template <class T>
  static std::shared_ptr<ListItemInstantiator> Get(Instantiator instantiator = &Make<T>) {
    return std::make_shared<ListItemInstantiator>(base::TypeOf<T>(), std::move(instantiator));
  }
  static std::shared_ptr<ListItemInstantiator> Get(const base::Type& type);

  // Throws when that class of data has a row already.
  template <class Data, class Item>
  ListItemInstantiator& Map() {
    Map(base::TypeOf<Data>(), base::TypeOf<Item>(), &Make<Item>);
    return *this;
  }

  ListItemInstantiator& Map(const base::Type& data, const base::Type& item);

  const base::Type& DefaultListItemType() const { return *defaultListItemType; }
  virtual const base::Type& GetItemType(const base::Value& data) const;
  const Instantiator& GetInstantiator(const base::Value& data) const;
  virtual std::shared_ptr<ListItem> Instantiate(const base::Value& data) const { return GetInstantiator(data)(data); }

 private:
  struct Row {
    const base::Type* type;
    Instantiator instantiator;
  };

  template <class T>
  static std::shared_ptr<ListItem> Make(const base::Value&) {
    return Create<T>();
  }
  void Map(const base::Type& data, const base::Type& item, Instantiator instantiator);
  const Row* Find(const base::Value& data) const;

  const base::Type* defaultListItemType;
  Instantiator defaultInstantiator;
  std::unordered_map<std::type_index, Row> mappings;
};

}  // namespace ui
