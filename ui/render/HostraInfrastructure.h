#pragma once

#include "ui/render/Infrastructure.h"
#include "ui/render/MaterialProvider.h"
#include "ui/render/ResourceResolver.h"

namespace ui {

// An infrastructure that lives in the running game: with its clock, its clipboard and its resources.
class HostraInfrastructure : public Infrastructure {
 public:
  HostraInfrastructure();

  ui::ResourceResolver& ResourceResolver() { return resources; }
  MaterialProvider& Materials() { return materials; }

  float DeltaSeconds() const override;
  float ScaledDeltaSeconds() const override;
  std::string Clipboard() const override;
  void SetClipboard(const std::string& value) override;
  void Clear() override { materials.Clear(); }

 private:
  ui::ResourceResolver resources;
  MaterialProvider materials{resources};
};

// Draws nothing, and takes every character for as wide as the font is high.
class DummyHostraInfrastructure : public HostraInfrastructure {
 public:
  void InvalidateAll() override {}
  float GetTextWidth(const Label& label, std::optional<std::string_view> text = {}) override;
  float GetTextHeight(const Label& label, std::optional<std::string_view> text = {}) override;
  int GetCursorIndex(const Label&, UiVector2) override { return 0; }

 protected:
  void RefreshRenderer(Control&) override {}
};

}  // namespace ui
