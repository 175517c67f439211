// A fire along y, painted on a strip that faces the camera: pointed tongues that lick upwards from one white-hot foot, then yellow, orange and red,
// where their tips tear loose. Its light adds up around it. The object's x scale is its width in metres, the y scale its height.
#pragma blend over
#pragma cull off
#pragma each _Color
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
    const float RIM = 1.5;      // room for tips and light, as a share of half the width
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

const float TONGUES = 1.5;      // in half the width

void main() {
    float time = _Time.x * _Flow, torn = blot(vec2(at.x * 1.7 + own * 31., at.y * 3.2 - time * 1.5)) - .5;

    // Waves run up the tongues, which bend the more the higher they are.
    float x = at.x * (1.5 - .5 * smoothstep(-.05, .24, at.y)) + (sin(at.y * 7. - time * 3.1 + own * 9.) * .22 + torn * .9) * at.y;
    float cell = x * TONGUES + fract(own * 5.3), number = floor(cell), off = abs(fract(cell) - .5) * 2.;
    float chance = fract(number * .618 + own * 3.1), beat = sin(time * (2.1 + chance) + chance * 40.);
    float whole = max(1. - x * x * .95, 0.), tip = whole * (.76 + .16 * beat) * mix(.62, 1., chance);
    float top = mix(whole * .34, tip, pow(1. - off, 1.35)) + .02;
    float inside = top - at.y, soft = max(fwidth(inside), .01);
    float cover = clamp(inside / soft + .5, 0., 1.) * smoothstep(-.05, .1, at.y + torn * .16 - x * x * .16);

    // A thin lick that has torn loose of each tip, and is gone before the end of the strip
    float age = fract(time * .5 + chance * 7.), far = (at.y - tip * (.92 + .2 * age)) / (.2 - .16 * age);
    float loose = step(0., far) * step(far, 1.) * (far * (1. - far) * (1. - far) * 1.5 - off) * step(.3, whole);
    cover = max(cover, smoothstep(0., .08, loose));

    float heat = at.y / top + torn * .3 + abs(x) * .32;
    vec3 fire = mix(vec3(1., .97, .74), vec3(1., .78, .22), smoothstep(.18, .46, heat));
    fire = mix(fire, vec3(1., .47, .07), smoothstep(.42, .7, heat));
    fire = mix(fire, vec3(.86, .20, .05), smoothstep(.74, 1.04, heat));
    float halo = max(1. - length(vec2(at.x * .68, (at.y - .35) * 1.6)), 0.);
    color = vec4(fire * cover + vec3(1., .42, .10) * (halo * halo * _Glow * (1. - cover)), cover);
}
#endif
