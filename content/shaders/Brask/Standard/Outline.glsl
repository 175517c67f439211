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

// In metres: what is lower has no outline.
uniform float _OutlineFrom = 0;

// The least height that counts for pushing back.
uniform float _OutlineLowest = 0;

// Moves the outline to the right and up, by this fraction of the distance to the camera.
uniform vec4 _Aside;

// The floor of the unit, as the centre and half the size of a rectangle on the ground. What would be drawn on it lies inside the silhouette.
uniform vec4 _OutlineInside = vec4(0);

varying float height;
varying float sway;
varying vec3 spot;

#ifdef VERTEX
void main() {
    // Parts that turn on a building still grow away from its foot.
    vec3 up = vec3(0, .001, 0), rest = place();
    vec3 away = _OutlineInside.z > 0 ? normalize(rest - vec3(_OutlineInside.x, 0, _OutlineInside.y) + up) : placeDirection(vertexPosition + up);
    vec3 world = rest + mix(away, placeDirection(vertexNormal), _OutlineNormals) * _OutlineThickness;
    vec3 right = normalize(cross(vec3(0, 1, 0), _CameraForward.xyz));
    world += (right * _Aside.x + cross(_CameraForward.xyz, right) * _Aside.y) * distance(world, _CameraPosition.xyz);
    gl_Position = _ViewProjection * vec4(world, 1);
    vec4 back = _ViewProjection * vec4(world + normalize(world - _CameraPosition.xyz) * max(vertexPosition.y, _OutlineLowest) * _OutlineDepth, 1);
    gl_Position.z = back.z / back.w * gl_Position.w;
    height = vertexPosition.y;
    sway = vertexUv.y;
    spot = world;
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    // Flags, bunting and chains are so thin that their outline would break into crumbs, and it wouldn't follow them in the wind.
    if (sway > 0 || height < _OutlineFrom)
        discard;
    if (gl_FrontFacing && height > _OutlineFoot)
        discard;
    if (_OutlineInside.z > 0) {
        vec3 way = spot - _CameraPosition.xyz;
        vec2 ground = spot.xz - way.xz / way.y * height;
        if (all(lessThan(abs(ground - _OutlineInside.xy), _OutlineInside.zw)))
            discard;
    }

    color = _OutlineColor;
}
#endif
