# The sky behind a scene, from the horizon to the height.
property _Horizon vector 0.75 0.84 0.92 1
property _Height vector 0.25 0.5 0.82 1
property _Ground vector 0.33 0.42 0.33 1
property _Rotation float 0
blend none

[vertex]
PASS vec4 far;
void main() {
  gl_Position = localToWorld * vec4(position, 1);
  far = clipToWorld * vec4(gl_Position.xy, 1, 1);
}

[fragment]
PASS vec4 far;

float Clouds(vec3 direction) {
  float turn = atan(direction.x, direction.z) + radians(_Rotation);
  float height = direction.y * 9;
  float waves = sin(turn * 3 + height) + sin(turn * 7 - height * 1.7 + 2) * 0.6 + sin(turn * 13 + height * 3.1) * 0.3;
  return smoothstep(0.5, 1.8, waves) * smoothstep(0.05, 0.25, direction.y) * 0.35;
}

void main() {
  vec3 direction = normalize(far.xyz / far.w - cameraPosition);
  vec3 color = mix(_Horizon.rgb, _Height.rgb, pow(clamp(direction.y, 0, 1), 0.6));
  color = mix(color, vec3(1), Clouds(direction));
  result = vec4(mix(color, _Ground.rgb, smoothstep(0, -0.02, direction.y)), 1);
}
