# Developers' panels: a picture tinted by the vertices' colours. `tangent` is the rectangle outside of which nothing
# shows: left, top, right and bottom in pixels.
property _MainTex texture

[vertex]
PASS vec2 place;
PASS vec4 tint;
PASS vec2 pixel;
PASS vec4 clip;

void main() {
  place = uv;
  tint = color;
  pixel = position.xy;
  clip = tangent;
  gl_Position = worldToClip * vec4(position, 1);
}

[fragment]
PASS vec2 place;
PASS vec4 tint;
PASS vec2 pixel;
PASS vec4 clip;

void main() {
  if (any(lessThan(pixel, clip.xy)) || any(greaterThan(pixel, clip.zw))) discard;
  result = texture(_MainTex, place) * vec4(tint.rgb * tint.a, tint.a);
}
