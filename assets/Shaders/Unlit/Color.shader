# One colour, whatever the light.
property _Color vector 1 1 1 1
depth write

[vertex]
void main() { gl_Position = worldToClip * ToWorld() * vec4(position, 1); }

[fragment]
void main() { result = vec4(_Color.rgb, 1); }
