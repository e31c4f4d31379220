# Solid objects under up to four distant lights.
property _MainTex texture
property _MainTexPlace vector 1 1 0 0
property _Overlay texture clear
property _Color vector 1 1 1 1
property _EmissionColor vector 0 0 0 0
property _Alpha float 1
property _Stencil float 0
property _StencilComp float 8
depth write

[vertex]
PASS vec2 place;
PASS vec4 tint;
PASS vec3 facing;

void main() {
  mat4 toWorld = ToWorld();
  place = uv * _MainTexPlace.xy + _MainTexPlace.zw;
  tint = color * _Color;
  facing = mat3(toWorld) * normal;
  gl_Position = worldToClip * toWorld * vec4(position, 1);
}

[fragment]
PASS vec2 place;
PASS vec4 tint;
PASS vec3 facing;

include Shaders/Light.glsl

void main() {
  vec3 light = LightOn(normalize(facing));
  vec4 surface = texture(_MainTex, place) * vec4(tint.rgb, 1) * tint.a;
  vec4 over = texture(_Overlay, place);
  surface = over + surface * (1 - over.a);
  result = vec4(surface.rgb * light + _EmissionColor.rgb * surface.a, surface.a) * _Alpha;
}
