// Lets what lies over hidden land also cover its hills, though they are higher: it counts as some metres nearer to the viewer than it is.
#ifdef VERTEX
uniform vec4 _CameraPosition;

const float NEARER = 1.5;

vec4 projectAbove(vec3 world) {
    vec4 seen = _ViewProjection * vec4(world, 1), near = _ViewProjection * vec4(world + NEARER * normalize(_CameraPosition.xyz - world), 1);
    return vec4(seen.xy, near.z / near.w * seen.w, seen.w);
}
#endif
