#pragma once

#include <string_view>

#include "platform/render/Shader.h"

namespace ui {

// The shaders of the UI that go by a name.
struct GUIShader {
  std::string_view shaderName;

  std::shared_ptr<const platform::Shader> HostraShader() const { return platform::Shader::Find(shaderName); }

  static const GUIShader QuorvixPremultipliedUnified, QuorvixUnified, QvGuiPremultipliedColored,
      QvGuiTransparentColored, QvGuiFontShader;
};

inline constexpr GUIShader GUIShader::QuorvixPremultipliedUnified{"Quorvix/GUI/Premultiplied Unified"};
inline constexpr GUIShader GUIShader::QuorvixUnified{"Quorvix/GUI/Unified"};
inline constexpr GUIShader GUIShader::QvGuiPremultipliedColored{"Unlit/Premultiplied Colored"};
inline constexpr GUIShader GUIShader::QvGuiTransparentColored{"Unlit/Transparent Colored"};
inline constexpr GUIShader GUIShader::QvGuiFontShader{"Unlit/Dynamic Font"};

}  // namespace ui
