# The lines of a pitch: each is a band as wide as its first texture coordinate says, in metres, whose normal points to its
# side. They are drawn wider than they are; a pixel then takes the share of white that it really covers.
property _MainTex texture
property _Color vector 0.96 0.98 0.95 1
depth ignore

[vertex]
PASS vec4 place;  // on the pitch, metres from the middle of the line, and half its width
PASS vec3 light;
include Shaders/Light.glsl
void main() {
  vec4 world = ToWorld() * vec4(position, 1);
  float far = distance(world.xyz, cameraPosition);
  float margin = min(0.0012 * far * max(1, far / max(abs(cameraPosition.y), 0.1)), 2);
  float side = uv.x + sign(uv.x) * margin;
  world.xyz += normal * side;
  place = vec4(world.xz, side, abs(uv.x));
  light = LightOn(vec3(0, 1, 0));
  gl_Position = worldToClip * world;
}

[fragment]
PASS vec4 place;
PASS vec3 light;
void main() {
  float pixel = max(fwidth(place.z), 0.002);
  float covered = min(place.z + pixel / 2, place.w) - max(place.z - pixel / 2, -place.w);
  float chalk = 0.6 + 0.7 * texture(_MainTex, place.xy * 0.71).r;
  result = vec4(min(_Color.rgb * light, 1), 1) * clamp(covered / pixel, 0, 1) * min(chalk, 0.96);
}
