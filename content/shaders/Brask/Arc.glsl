// A strip along y that faces the camera, for what sprays out of a nozzle. It flies in an arc over those between: the length of the object's z axis
// is the arc's height in metres.
#ifndef BEYOND
#define BEYOND 1.12     // the share of the way at which the strip ends
#endif
#ifndef SWING
#define SWING .08       // how far it swings aside at its end, as a share of its width
#endif
uniform vec4 _CameraPosition;
uniform vec4 _Time;
uniform vec4 _Color = vec4(1);  // of a side

varying vec2 where;             // metres across, upwards on the screen, and along from the nozzle
varying float reach;            // metres
varying float size;
varying float own;              // tells neighbours apart
varying vec3 side;

#ifdef VERTEX
void main() {
    const float BEHIND = .03;       // the share of the way by which the strip begins before the nozzle
    const float NARROWEST = .35;    // its width at the nozzle, as a share of that at its end
    mat3x4 at = placement();
    vec3 foot = vec4(0, 0, 0, 1) * at, axis = vec4(0, 1, 0, 0) * at;
    size = length(vec4(1, 0, 0, 0) * at);
    reach = length(axis);
    side = each(0).rgb;
    own = dot(foot, vec3(.37, .21, .53));

    float along = mix(-BEHIND, BEYOND, vertexPosition.y), top = length(vec4(0, 0, 1, 0) * at) * 4.;
    vec3 world = foot + axis * along + vec3(0, top * along * (1. - along), 0);
    vec3 way = axis + vec3(0, top * (1. - 2. * along), 0);
    vec3 across = normalize(cross(way, _CameraPosition.xyz - world)) * (cross(axis, _CameraPosition.xyz - foot).y < 0. ? -1. : 1.);
    float swing = sin(along * 6. - _Time.x * 11. + own * 9.) * SWING * max(along, 0.);
    where = vec2(vertexPosition.x * size * mix(NARROWEST, 1., min(along, 1.)), along * reach);
    world += across * (where.x + swing * size);
    gl_Position = _ViewProjection * vec4(world, 1);
}
#endif
