// A coloured outline around a model: its back faces, slightly inflated. Drawn as a second material.
#pragma cull off
uniform vec4 _CameraPosition;
uniform vec4 _OutlineColor = vec4(1);
uniform float _OutlineThickness = .05;

// Inflating only along normals opens gaps between faces. The remainder pushes away from the model's foot, which keeps them together: 1
// suits round shapes, less suits angular ones.
uniform float _OutlineNormals = 1;

// Vertices are pushed back by a fraction of their height, so that the model covers the outline inside its own silhouette, but the ground,
// which is always farther back, doesn't.
uniform float _OutlineDepth = 1;

// The ground hides the back faces below the front of a building. Up to this height, in metres, its front faces are drawn as well.
uniform float _OutlineFoot = 0;

varying float height;

#ifdef VERTEX
void main() {
    vec3 way = mix(placeDirection(vertexPosition + vec3(0, .001, 0)), placeDirection(vertexNormal), _OutlineNormals);
    vec3 world = place() + way * _OutlineThickness;
    gl_Position = _ViewProjection * vec4(world, 1);
    vec4 back = _ViewProjection * vec4(world + normalize(world - _CameraPosition.xyz) * max(vertexPosition.y, 0.) * _OutlineDepth, 1);
    gl_Position.z = back.z / back.w * gl_Position.w;
    height = vertexPosition.y;
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    if (gl_FrontFacing && height > _OutlineFoot)
        discard;
    color = _OutlineColor;
}
#endif
