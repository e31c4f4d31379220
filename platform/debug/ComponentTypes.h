#pragma once

#include "base/Describe.h"
#include "platform/render/Camera.h"
#include "platform/render/Light.h"
#include "platform/render/LineRenderer.h"
#include "platform/render/Renderer.h"

// What developers read of a scene's parts by name. Whoever asks for the type of one of them includes this.
namespace platform {

void Describe(base::Description<Component>& type);
void Describe(base::Description<Camera>& type);
void Describe(base::Description<Light>& type);
void Describe(base::Description<Renderer>& type);
void Describe(base::Description<MeshRenderer>& type);
void Describe(base::Description<SpriteRenderer>& type);
void Describe(base::Description<LineRenderer>& type);
void Describe(base::Description<TrailRenderer>& type);

void RegisterComponentTypes();

}  // namespace platform
