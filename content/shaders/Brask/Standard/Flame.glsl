// Fire along y: tongues with round tips lick out of one bed, tear off and rise. Each is round like a fireball: yellow low in its middle, then orange, and
// red where it turns away, most of all on the side away from the sun. It is painted on a strip that faces the camera. The object's x scale is its width in
// metres, the y scale its height.
#pragma blend over
#pragma cull off
#pragma each _Color
#include "Brask/Noise.glsl"
uniform vec4 _CameraPosition;
uniform vec4 _Time;
uniform float _Breadth = .36;   // half the width of its largest tongue, as a share of its own
uniform float _Flow = 1.25;     // tongues that each place sends up in a second
uniform float _Glow = .4;
uniform float _Pull = 0;        // how much nearer it counts as, so that nothing cuts it along a straight line; as a share of its height
uniform float _Uneven = 0;      // how much the sizes of fires at different places differ

const int TONGUES = 5;
varying vec2 at;                // across, from -1 to 1 at its foot, and up, from 0 to 1
varying float bend;             // of the tongues, at this height
flat varying float own;         // tells neighbours apart
flat varying vec4 tongues[TONGUES];     // where each stands, its lower end, its height and half its width

#ifdef VERTEX
// One tongue stays and the others come and go, so that there is always a fire, but never the same. They are nearly gone when they tear off: large ones
// would hang in the air.
vec4 tongueAt(int i) {
    float place = float((i * 2 + 2) % TONGUES) / float(TONGUES - 1) * 2. - 1.;
    float rounds = _Time.x * _Flow * (i == 0 ? .6 : 1.) + own * 7. + float(i) * .38, age = fract(rounds);
    float chance = spot(vec2(floor(rounds), float(i) + floor(own * 50.)));
    float high = (1. - .35 * abs(place)) * (.75 + .35 * chance);
    if (i == 0)
        return vec4(0, -.16, .92 + .16 * sin(age * 6.283), _Breadth);
    float grown = smoothstep(0., .5, age), torn = smoothstep(.45, 1., age);
    float foot = mix(-.16, high * .55, torn), tip = high * (.3 + .7 * grown + .15 * torn);
    return vec4(place * (.96 - _Breadth) + (chance - .5) * .3, foot, tip - foot, _Breadth * (.9 - .15 * abs(place)) * (1. - .9 * torn));
}

void main() {
    const float RIM = 1.25;     // room for tips and light, as a share of half the width
    mat3x4 where = placement();
    vec3 foot = vec4(0, 0, 0, 1) * where, axis = vec4(0, 1, 0, 0) * where;
    own = dot(foot, vec3(.37, .21, .53));
    for (int i = 0; i < TONGUES; i++)
        tongues[i] = tongueAt(i);
    vec2 chance = 1. + _Uneven * (fract(own * vec2(13.7, 7.9)) * 2. - 1.);
    axis *= chance.y;
    at = vec2(vertexPosition.x * RIM, vertexPosition.y * 1.2 - .06);

    // Blots that rise bend the tongues.
    bend = blot(vec2(at.x * .7 + own * 31., at.y * 2.2 - _Time.x * _Flow * 1.7)) - .5;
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

// How far a point lies within a tongue, which is broad below and narrows to a round tip
float depthIn(vec4 tongue, float x) {
    float up = clamp((at.y - tongue.y) / tongue.z, 0., 1.);
    return tongue.w * 2.75 * (1. - .72 * up) * sqrt(up * (1. - up)) - abs(x - tongue.x);
}

void main() {
    float up = max(at.y, 0.), fray = blot(vec2(at.x * 4.5 - own * 17., at.y * 4. - _Time.x * _Flow * 3.2)) - .5;
    float x = at.x * (1. + .25 * up) + bend * (.15 + 1.1 * up) * (1.3 * _Breadth + .3);

    float depth = .28 - .9 * up - .6 * x * x, aside = x * .5;
    for (int i = 0; i < TONGUES; i++) {
        float here = depthIn(tongues[i], x);
        aside = here > depth ? x - tongues[i].x : aside;
        depth = max(depth, here);
    }
    depth = depth / _Breadth - .1 + fray * .14;

    // The sun shines from the left.
    float foot = smoothstep(-.04, .1, at.y + fray * .16 - at.x * at.x * .16);
    float heat = sqrt(max(depth, 0.)) - .42 * up - .3 * aside / _Breadth + .3 * fray - .35 * (1. - foot);
    vec3 fire = mix(vec3(.74, .17, .04), vec3(.98, .42, .05), smoothstep(.12, .36, heat));
    fire = mix(fire, vec3(1., .66, .12), smoothstep(.36, .58, heat));
    fire = mix(fire, vec3(1., .88, .36), smoothstep(.56, .78, heat));
    fire = mix(fire, vec3(1., .98, .76), smoothstep(.78, .98, heat));
    float cover = smoothstep(0., .09, depth) * foot;
    float halo = max(1. - length(vec2(at.x * .8, (at.y - .35) * 1.6)), 0.);
    color = vec4(fire * cover + vec3(1., .42, .10) * (halo * halo * _Glow * (1. - cover)), cover);
}
#endif
