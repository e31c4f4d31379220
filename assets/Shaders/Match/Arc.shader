# A round picture of which only an arc shows, clockwise from the top. _Arc2: how many degrees of it.
property _MainTex texture
property _Color vector 1 1 1 1
property _Arc2 float 360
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
  vec2 from = place - 0.5;
  float angle = degrees(atan(from.x, from.y));
  if (angle < 0) angle += 360;
  float degreesPerPixel = degrees(length(fwidth(place))) / max(length(from), 0.001);
  float shown = _Arc2 >= 360 ? 1 : clamp((_Arc2 - angle) / degreesPerPixel + 0.5, 0, 1) * step(0.001, _Arc2);
  result = texture(_MainTex, place) * vec4(tint.rgb, 1) * tint.a * shown;
}
