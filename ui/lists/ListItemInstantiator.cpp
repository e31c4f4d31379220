#include "ui/lists/ListItemInstantiator.h"

#include "base/Checked.h"

namespace ui {

namespace {

ListItemInstantiator::Instantiator MakerOf(const base::Type& type) {
  return [&type](const base::Value&) { return base::Cast<ListItem>(Create(type)); };
}

}  // namespace

std::shared_ptr<ListItemInstantiator> ListItemInstantiator::Get(const base::Type& type) {
  return std::make_shared<ListItemInstantiator>(type, MakerOf(type));
}

ListItemInstantiator& ListItemInstantiator::Map(const base::Type& data, const base::Type& item) {
  Map(data, item, MakerOf(item));
  return *this;
}

void ListItemInstantiator::Map(const base::Type& data, const base::Type& item, Instantiator instantiator) {
  if (!mappings.emplace(data.id, Row{&item, std::move(instantiator)}).second)
    throw base::ArgumentException("There is already a row for " + data.name);
}

const ListItemInstantiator::Row* ListItemInstantiator::Find(const base::Value& data) const {
  if (!data || mappings.empty()) return nullptr;
  const auto found = mappings.find(DataType(data).id);
  return found == mappings.end() ? nullptr : &found->second;
}

const base::Type& ListItemInstantiator::GetItemType(const base::Value& data) const {
  const Row* row = Find(data);
  return row ? *row->type : *defaultListItemType;
}

const ListItemInstantiator::Instantiator& ListItemInstantiator::GetInstantiator(const base::Value& data) const {
  const Row* row = Find(data);
  return row ? row->instantiator : defaultInstantiator;
}

}  // namespace ui
