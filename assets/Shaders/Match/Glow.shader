# Light that spreads around a lamp, from the middle of its square to the borders at -1 and 1.
property _Color vector 0.85 0.93 1 0.55
blend add
depth test

[vertex]
PASS vec2 place;
void main() {
  place = uv;
  gl_Position = worldToClip * ToWorld() * vec4(position, 1);
}

[fragment]
PASS vec2 place;
void main() {
  float away = clamp(1 - length(place), 0, 1);
  result = vec4(_Color.rgb * _Color.a * (away * away * 0.5 + pow(away, 8)), 0);
}
