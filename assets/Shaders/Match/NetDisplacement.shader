# The second half of a step of the goal net's ripple: where each place lies now, in metres from the hanging net.
# The net is tied to its frame.
property _MainTex texture clear
property SrcVelocityTex texture clear
blend none

[vertex]
PASS vec2 place;
void main() {
  place = uv;
  gl_Position = worldToClip * ToWorld() * vec4(position, 1);
}

[fragment]
PASS vec2 place;

void main() {
  vec2 border = smoothstep(vec2(0), vec2(0.06), min(place, 1 - place));
  float moved = texture(_MainTex, place).r + texture(SrcVelocityTex, place).r;
  result = vec4(clamp(moved, -1.2, 1.2) * border.x * border.y, 0, 0, 1);
}
