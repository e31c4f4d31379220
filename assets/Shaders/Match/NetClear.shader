# Brings the goal net to rest.
blend none

[vertex]
void main() { gl_Position = worldToClip * ToWorld() * vec4(position, 1); }

[fragment]
void main() { result = vec4(0); }
