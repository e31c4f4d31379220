# A goal net. Its first texture coordinates say where the ripple is read, its second ones count the cords: one lies at
# every whole number.
property DisplacementTex texture clear
property _Color vector 0.95 0.96 0.98 1
property _Alpha float 1
depth test

[vertex]
PASS vec2 cords;
void main() {
  cords = uv2;
  mat4 toWorld = ToWorld();
  vec3 outwards = normalize(mat3(toWorld) * normal);
  vec4 place = toWorld * vec4(position, 1);
  place.xyz += outwards * texture(DisplacementTex, uv).r;
  gl_Position = worldToClip * place;
}

[fragment]
PASS vec2 cords;

const float Thickness = 0.07;

void main() {
  vec2 perPixel = max(fwidth(cords), 0.0001);
  vec2 toCord = 0.5 - abs(fract(cords) - 0.5);
  // Far away, where many cords share a pixel, each covers its share of it.
  vec2 covered = clamp((Thickness - toCord) / perPixel + 0.5, 0, 1) * min(vec2(1), 2 * Thickness / perPixel + 0.35);
  float alpha = max(covered.x, covered.y) * _Color.a * _Alpha;
  result = vec4(_Color.rgb, 1) * alpha;
}
