// A coloured rim round a model: its back, blown up a little. Drawn as a second material.
#pragma cull front
uniform vec4 _OutlineColor = vec4(1);
uniform float _OutlineThickness = .05;
uniform float _OutlineNormals = 1;
uniform float _OutlineDepth = 0;

#ifdef VERTEX
void main() {
    vec3 world = place() + placeDirection(vertexNormal) * _OutlineThickness * _OutlineNormals;
    gl_Position = _ViewProjection * vec4(world, 1);
    gl_Position.z += _OutlineDepth * gl_Position.w;
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    color = _OutlineColor;
}
#endif
