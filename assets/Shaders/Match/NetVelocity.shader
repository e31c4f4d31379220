# The first half of a step of the goal net's ripple: how fast each place moves now. One step takes a 60th of a second.
# Drawn from the displacement into the new velocity, both in metres and steps.
# BallData: where the ball pushes (x, y) and how hard (z).
property _MainTex texture clear
property SrcVelocityTex texture clear
property BallData vector 0 0 0 0
blend none

[vertex]
PASS vec2 place;
void main() {
  place = uv;
  gl_Position = worldToClip * ToWorld() * vec4(position, 1);
}

[fragment]
PASS vec2 place;

const float Tension = 0.32;    // how much a place follows its neighbours
const float Pull = 0.006;      // back to where the net hangs
const float Damping = 0.955;
const float Push = 0.0004;
const float BallSize = 0.07;

void main() {
  vec2 texel = 1.0 / vec2(textureSize(_MainTex, 0));
  float here = texture(_MainTex, place).r;
  float around = 0.25 * (texture(_MainTex, place + vec2(texel.x, 0)).r + texture(_MainTex, place - vec2(texel.x, 0)).r +
                         texture(_MainTex, place + vec2(0, texel.y)).r + texture(_MainTex, place - vec2(0, texel.y)).r);
  vec2 away = (place - BallData.xy) / BallSize;
  float velocity = texture(SrcVelocityTex, place).r + Tension * (around - here) - Pull * here;
  velocity += BallData.z * Push * exp(-dot(away, away));
  result = vec4(velocity * Damping, 0, 0, 1);
}
