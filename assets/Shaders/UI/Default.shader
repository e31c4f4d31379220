# A picture as it is, in front of everything that was drawn before.
property _MainTex texture
property _Color vector 1 1 1 1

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
