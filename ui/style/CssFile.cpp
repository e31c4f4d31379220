#include "ui/style/CssFile.h"

#include <algorithm>

#include "ui/tree/Control.h"

namespace ui {

CssBlock::CssBlock(std::string_view header, std::vector<Property> initial) : CssBlock(header) {
  for (auto& [name, value] : initial) Add(name, std::move(value));
}

const base::Value* CssBlock::Find(std::string_view name) const {
  for (const auto& [key, value] : properties)
    if (key == name) return &value;
  return nullptr;
}

void CssBlock::Add(std::string_view name, base::Value value) {
  for (auto& [key, present] : properties) {
    if (key != name) continue;
    present = std::move(value);
    return;
  }
  properties.emplace_back(name, std::move(value));
}

void CssBlock::Add(const CssBlock& other) {
  for (const auto& [name, value] : other.properties) Add(name, value);
}

bool CssBlock::Remove(std::string_view name) {
  return std::erase_if(properties, [name](const Property& property) { return property.first == name; }) != 0;
}

void CssBlock::ApplyTo(Control& control) const {
  for (const auto& [name, value] : properties) control.ApplyCss(name, value);
}

const CssBlock* CssFile::Find(std::string_view header) const {
  const auto found = std::find_if(blocks.begin(), blocks.end(),
                                  [header](const CssBlock& block) { return block.Header().Raw() == header; });
  return found == blocks.end() ? nullptr : &*found;
}

void CssFile::Add(const CssBlock& block) {
  for (CssBlock& present : blocks)
    if (&present.Header() == &block.Header()) return present.Add(block);
  blocks.push_back(block);
}

void CssFile::Add(const CssFile& other) {
  for (const CssBlock& block : other.blocks) Add(block);
}

bool CssFile::Remove(std::string_view header) {
  return std::erase_if(blocks, [header](const CssBlock& block) { return block.Header().Raw() == header; }) != 0;
}

}  // namespace ui
