#include "platform/debug/ComponentTypes.h"

#include "platform/render/Texture.h"

namespace platform {

void Describe(base::Description<Component>& type) {
  type.Name("Component")
      .Property<&Component::IsEnabled, &Component::SetEnabled>("enabled")
      .Property<&Component::IsActive>("active");
}

void Describe(base::Description<Camera>& type) {
  type.Name("Camera")
      .Base<Component>()
      .Field<&Camera::depth>("depth")
      .Field<&Camera::cullingMask>("cullingMask")
      .Field<&Camera::backgroundColor>("backgroundColor")
      .Field<&Camera::isOrthographic>("isOrthographic")
      .Field<&Camera::orthographicSize>("orthographicSize")
      .Field<&Camera::fieldOfView>("fieldOfView")
      .Field<&Camera::nearClipPlane>("nearClipPlane")
      .Field<&Camera::farClipPlane>("farClipPlane")
      .Field<&Camera::aspect>("aspect")
      .Field<&Camera::viewport>("viewport");
}

void Describe(base::Description<Light>& type) {
  type.Name("Light").Base<Component>().Field<&Light::color>("color").Field<&Light::intensity>("intensity");
}

void Describe(base::Description<Renderer>& type) {
  type.Name("Renderer").Base<Component>().Field<&Renderer::sortingOrder>("sortingOrder");
}

void Describe(base::Description<MeshRenderer>& type) { type.Name("MeshRenderer").Base<Renderer>(); }

void Describe(base::Description<SpriteRenderer>& type) {
  type.Name("SpriteRenderer").Base<Renderer>().Property<&SpriteRenderer::Color, &SpriteRenderer::SetColor>("color");
}

void Describe(base::Description<LineRenderer>& type) {
  type.Name("LineRenderer")
      .Base<Renderer>()
      .Field<&LineRenderer::positions>("positions")
      .Field<&LineRenderer::useWorldSpace>("useWorldSpace")
      .Field<&LineRenderer::isLoop>("isLoop")
      .Field<&LineRenderer::startWidth>("startWidth")
      .Field<&LineRenderer::endWidth>("endWidth")
      .Field<&LineRenderer::startColor>("startColor")
      .Field<&LineRenderer::endColor>("endColor");
}

void Describe(base::Description<TrailRenderer>& type) {
  type.Name("TrailRenderer")
      .Base<Renderer>()
      .Field<&TrailRenderer::time>("time")
      .Field<&TrailRenderer::minVertexDistance>("minVertexDistance")
      .Field<&TrailRenderer::startWidth>("startWidth")
      .Field<&TrailRenderer::endWidth>("endWidth")
      .Field<&TrailRenderer::startColor>("startColor")
      .Field<&TrailRenderer::endColor>("endColor")
      .Field<&TrailRenderer::isEmitting>("isEmitting")
      .Property<&TrailRenderer::PositionCount>("positionCount");
}

void RegisterComponentTypes() {
  base::RegisterTypes<Component, Camera, Light, Renderer, MeshRenderer, SpriteRenderer, LineRenderer, TrailRenderer>();
}

}  // namespace platform
