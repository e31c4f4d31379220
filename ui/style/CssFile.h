#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "base/Value.h"
#include "ui/style/CssSelector.h"

namespace ui {

class Control;

// Values for the properties of some controls, in the order in which their names first came.
class CssBlock {
 public:
  using Property = std::pair<std::string, base::Value>;

  explicit CssBlock(std::string_view header) : header(&CssBlockHeader::GetInstance(header)) {}
  CssBlock(std::string_view header, std::vector<Property> properties);

  const CssBlockHeader& Header() const { return *header; }
  const std::vector<Property>& Properties() const { return properties; }
  bool IsEmpty() const { return properties.empty(); }
  const base::Value* Find(std::string_view name) const;  // none where the block doesn't set it

  void Add(std::string_view name, base::Value value);  // replaces an earlier value in its place
  void Add(const CssBlock& other);
  bool Remove(std::string_view name);

  void ApplyTo(Control& control) const;

 private:
  const CssBlockHeader* header;
  std::vector<Property> properties;
};

// A style sheet: blocks in their order, one for each header.
//
//   void Shop::GenerateCssFile(CssFile& file) {
//     Control::GenerateCssFile(file);
//     file.Add({"Button:pressed #icon", {{"Color", UiColor::Gray}, {"Alpha", 0.5f}}});
//   }
//
// Where blocks or values concern the same property of the same control, the last one holds: nothing else decides.
// Values are of exactly the property's type.
class CssFile {
 public:
  const std::vector<CssBlock>& Blocks() const { return blocks; }
  bool IsEmpty() const { return blocks.empty(); }
  const CssBlock* Find(std::string_view header) const;

  void Add(const CssBlock& block);  // to the block of the same header, if there is one
  void Add(const CssFile& other);
  bool Remove(std::string_view header);
  void Clear() { blocks.clear(); }

 private:
  std::vector<CssBlock> blocks;
};

}  // namespace ui
