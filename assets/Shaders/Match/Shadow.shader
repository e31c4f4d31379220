# The shadow of a mesh on the grass, under one distant light. Where several lie over one another, it is as dark as one.
# The second texture coordinate of a vertex says under which of the lights. match_Shadow: how dark they are.
property _Color vector 0.01 0.05 0.04 1
property _Stencil float 0
property _StencilComp float 3
property _StencilOp float 3
depth ignore

[vertex]
PASS float height;
uniform vec4 custom_LightPosition0, custom_LightPosition1, custom_LightPosition2, custom_LightPosition3;
void main() {
  vec4 world = ToWorld() * vec4(position, 1);
  height = world.y;
  vec4 light = uv2.x < 0.5 ? custom_LightPosition0 : uv2.x < 1.5 ? custom_LightPosition1
             : uv2.x < 2.5 ? custom_LightPosition2 : custom_LightPosition3;
  if (light.xyz == vec3(0)) light = vec4(0.4, 0.8, -0.45, 0);
  world.xyz -= light.xyz * (max(world.y, 0) / max(light.y, 0.2));
  gl_Position = worldToClip * world;
}

[fragment]
PASS float height;
uniform vec4 match_Shadow;
void main() { result = vec4(_Color.rgb, 1) * _Color.a * match_Shadow.x * clamp(1.1 - 0.25 * height, 0.25, 1); }
