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

const float Thickness = 0.022;  // half of a cord's

void main() {
  vec2 perPixel = max(fwidth(cords), 0.0001);
  vec2 toCord = 0.5 - abs(fract(cords) - 0.5);
  // Of a pixel each cord takes the share that it really covers; where many cords share one, all of them together do.
  vec2 covered = clamp((min(toCord + perPixel / 2, Thickness) - max(toCord - perPixel / 2, -Thickness)) / perPixel, 0, 1);
  covered = mix(covered, vec2(2 * Thickness), smoothstep(0.35, 0.9, perPixel));
  float alpha = (1 - (1 - covered.x) * (1 - covered.y)) * _Color.a * _Alpha;
  result = vec4(_Color.rgb, 1) * alpha;
}
