// A coloured rim round a model: its back, blown up a little. Drawn as a second material.
#pragma cull front
uniform vec4 _CameraPosition;
uniform vec4 _OutlineColor = vec4(1);
uniform float _OutlineThickness = .05;

// Faces that part when each follows its own normal leave gaps in the rim. The rest of the way leads away from the model's foot,
// which keeps them together: 1 suits round shapes, less those with corners.
uniform float _OutlineNormals = 1;

// What stands high is set back by a share of its height: the model then covers all of the rim that lies inside its own
// outline, and the ground, which is always farther behind, none of it.
uniform float _OutlineDepth = 1;

#ifdef VERTEX
void main() {
    vec3 way = mix(placeDirection(vertexPosition + vec3(0, .001, 0)), placeDirection(vertexNormal), _OutlineNormals);
    vec3 world = place() + way * _OutlineThickness;
    gl_Position = _ViewProjection * vec4(world, 1);
    vec4 back = _ViewProjection * vec4(world + normalize(world - _CameraPosition.xyz) * max(vertexPosition.y, 0.) * _OutlineDepth, 1);
    gl_Position.z = back.z / back.w * gl_Position.w;
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    color = _OutlineColor;
}
#endif
