// What painted fires along y have in common: a strip that faces the camera, and the few crisp tones of blasts. Their light adds up around them. The
// object's x scale is their width in metres, the y scale their height.
#include "Brask/Noise.glsl"
uniform vec4 _CameraPosition;
uniform vec4 _Time;
uniform float _Flow = 2.4;      // how fast it burns
uniform float _Glow = .4;
uniform float _Pull = 0;       // how much nearer it counts as, so that nothing cuts it along a straight line; as a share of its height
uniform float _Uneven = 0;      // how much the sizes of fires at different places differ

varying vec2 at;                // across, from -1 to 1 at its foot, and up, from 0 to 1
varying float own;              // tells neighbours apart

#ifdef VERTEX
void main() {
    const float RIM = 1.25;     // room for tips and light, as a share of half the width
    mat3x4 where = placement();
    vec3 foot = vec4(0, 0, 0, 1) * where, axis = vec4(0, 1, 0, 0) * where;
    own = dot(foot, vec3(.37, .21, .53));
    vec2 chance = 1. + _Uneven * (fract(own * vec2(13.7, 7.9)) * 2. - 1.);
    axis *= chance.y;
    at = vec2(vertexPosition.x * RIM, vertexPosition.y * 1.2 - .06);

    vec3 world = foot + axis * at.y;
    vec3 across = normalize(cross(axis, _CameraPosition.xyz - world));
    world += across * (at.x * .5 * length(vec4(1, 0, 0, 0) * where) * chance.x);
    gl_Position = _ViewProjection * vec4(world, 1);
    vec4 nearer = _ViewProjection * vec4(world + normalize(_CameraPosition.xyz - world) * (_Pull * length(axis)), 1);
    gl_Position.z = nearer.z / nearer.w * gl_Position.w;
}
#endif

#ifdef FRAGMENT
out vec4 color;

// How far a point lies within a pointed tongue, from 1 at its foot to 0 at its rim. Both are shares of its width and its height.
float tongue(float off, float up, float height) {
    return 1. - off * off * (.8 + 1.8 * up) - up / height;
}

// It cools towards its rims and tips, and grows out of what burns without a rim.
vec4 burning(float left, float up, float flicker, float foot) {
    float heat = left * .9 - .34 * up + flicker * .22 - .02 - .62 * (1. - foot);
    vec3 fire = mix(vec3(.80, .12, .02), vec3(1., .42, .04), smoothstep(-.1, .1, heat));
    fire = mix(fire, vec3(1., .76, .20), smoothstep(.12, .4, heat));
    fire = mix(fire, vec3(1., .97, .78), smoothstep(.42, .78, heat));
    float cover = smoothstep(.02, .18, left) * foot;
    float halo = max(1. - length(vec2(at.x * .8, (at.y - .35) * 1.6)), 0.);
    return vec4(fire * cover + vec3(1., .42, .10) * (halo * halo * _Glow * (1. - cover)), cover * (1. - .3 * up));
}
#endif
