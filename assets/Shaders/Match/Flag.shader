# Cloth in the wind. Its second texture coordinates say how freely it moves, and when. Whoever waves it tilts it too.
property _MainTex texture
blend none
depth write

[vertex]
PASS vec2 place;
PASS vec3 tint;
include Shaders/Light.glsl
uniform vec4 match_Crowd;
void main() {
  vec4 world = ToWorld() * vec4(position, 1);
  float phase = match_Crowd.x * 5 + uv2.y * 17 - uv2.x * 4;
  vec3 aside = vec3(normal.x, 0, normal.z);
  world.xyz += (aside * sin(phase) * 0.28 + vec3(0, 0.1 * sin(phase * 0.7), 0)) * min(uv2.x, 1);
  place = uv;
  tint = color.rgb * (SkyLight(vec3(0, 1, 0)) + DirectLight(vec3(0, 1, 0), 0) * 0.7) * (0.9 + 0.22 * cos(phase) * min(uv2.x, 1));
  gl_Position = worldToClip * world;
}

[fragment]
PASS vec2 place;
PASS vec3 tint;
void main() { result = vec4(texture(_MainTex, place).rgb * tint, 1); }
