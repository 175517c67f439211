// A coloured outline around a model: its back faces, slightly inflated. Drawn as a second material.
#pragma cull off
uniform vec4 _CameraPosition;
uniform vec4 _CameraForward;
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

// The least height that counts for this.
uniform float _OutlineLowest = 0;

// Moves the outline to the right and up, by this fraction of the distance to the camera.
uniform vec4 _Aside;

varying float height;

#ifdef VERTEX
void main() {
    vec3 way = mix(placeDirection(vertexPosition + vec3(0, .001, 0)), placeDirection(vertexNormal), _OutlineNormals);
    vec3 world = place() + way * _OutlineThickness, right = normalize(cross(vec3(0, 1, 0), _CameraForward.xyz));
    world += (right * _Aside.x + cross(_CameraForward.xyz, right) * _Aside.y) * distance(world, _CameraPosition.xyz);
    gl_Position = _ViewProjection * vec4(world, 1);
    vec4 back = _ViewProjection * vec4(world + normalize(world - _CameraPosition.xyz) * max(vertexPosition.y, _OutlineLowest) * _OutlineDepth, 1);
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
