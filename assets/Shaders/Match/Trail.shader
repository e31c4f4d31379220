# A band of light: bright in its middle, gone at its borders.
property _MainTex texture
property _Color vector 1 1 1 1
property _EmissionColor vector 0 0 0 0
blend mix
depth test

[vertex]
PASS vec2 place;
PASS vec4 tint;
void main() {
  place = uv;
  tint = color * _Color;
  gl_Position = worldToClip * ToWorld() * vec4(position, 1);
}

[fragment]
PASS vec2 place;
PASS vec4 tint;
void main() {
  float across = 1 - abs(place.y * 2 - 1);
  result = vec4(tint.rgb + _EmissionColor.rgb, 1) * tint.a * smoothstep(0, 0.9, across);
}
