// The silhouette of a hidden unit, drawn a little aside and behind it. Several, each to another side, make an outline without gaps around
// any shape. As a transparent shader it is drawn after the fog.
#pragma blend alpha
#pragma depth write
uniform vec4 _CameraPosition;
uniform vec4 _CameraForward;
uniform vec4 _OutlineColor = vec4(1);

// To the right and up, as a fraction of the distance to the camera.
uniform vec4 _Aside;

#ifdef VERTEX
void main() {
    vec3 world = place(), way = world - _CameraPosition.xyz, right = normalize(cross(vec3(0, 1, 0), _CameraForward.xyz));
    world += (right * _Aside.x + cross(_CameraForward.xyz, right) * _Aside.y) * length(way);
    gl_Position = _ViewProjection * vec4(world, 1);

    // The ground is always farther behind a vertex than its height. Less than this would let steep faces show through.
    vec4 back = _ViewProjection * vec4(world + normalize(way) * max(vertexPosition.y, .14), 1);
    gl_Position.z = back.z / back.w * gl_Position.w;
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    color = _OutlineColor;
}
#endif
