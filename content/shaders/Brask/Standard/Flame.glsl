// A fire along y, painted on a strip that faces the camera: pointed tongues that lick upwards from one white-hot foot, then yellow, orange and a
// transparent red, where their tips tear loose. Its light adds up around it. The object's x scale is its width in metres, the y scale its height.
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

void main() {
    float time = _Time.x * _Flow, up = max(at.y, 0.);

    // Blots that rise bend the tongues and tear their tips.
    float slow = blot(vec2(at.x * 1.15 + own * 31., at.y * 1.3 - time * .7)) - .5;
    float fast = blot(vec2(at.x * 3.1 - own * 17. + slow * .5, at.y * 2.3 - time * 1.5)) - .5;
    float x = at.x + (slow * 1.1 + fast * .35) * up;

    // A high tongue in the middle, and a lower one on each side
    float side = x > 0. ? 1. : -1., chance = fract(own * 5.3 + .37 * side), beat = sin(time * (1.9 + chance) + chance * 40.);
    float middle = tongue(x / .62, up, .98 + .1 * sin(time * 2.3 + own * 9.));
    float beside = tongue((x - side * (.44 + .12 * chance)) / .4, up, .5 + .2 * chance + .1 * beat) - .08;
    float left = max(middle, beside) + fast * (.1 + .8 * up) + slow * .45 * up - 1.2 * smoothstep(.78, 1.08, up);

    // It cools towards its rims and tips, in the few crisp tones of blasts, and grows out of what burns without a rim.
    float foot = smoothstep(-.05, .2, at.y + fast * .2 - at.x * at.x * .14), heat = left * .9 - .34 * up + fast * .22 - .02 - .62 * (1. - foot);
    vec3 fire = mix(vec3(.80, .12, .02), vec3(1., .42, .04), smoothstep(-.04, .03, heat));
    fire = mix(fire, vec3(1., .76, .20), smoothstep(.21, .31, heat));
    fire = mix(fire, vec3(1., .97, .78), smoothstep(.52, .64, heat));
    float cover = smoothstep(.04, .11, left) * foot;
    float halo = max(1. - length(vec2(at.x * .8, (at.y - .35) * 1.6)), 0.);
    color = vec4(fire * cover + vec3(1., .42, .10) * (halo * halo * _Glow * (1. - cover)), cover * (1. - .3 * up));
}
#endif
