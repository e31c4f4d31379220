# A picture in the colours of its vertices, whatever the light.
property _MainTex texture
property _Color vector 1 1 1 1
depth write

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
void main() { result = texture(_MainTex, place) * vec4(tint.rgb, 1) * tint.a; }
