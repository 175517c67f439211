// A jet of hot wax, painted on an arc: the nozzle spits it in spurts, white-hot. Lumps run along a thin thread, which comes apart in its last quarter, and
// drops fall off it. Far from its end it is thin and lets through what it crosses. Its soft rim has here and there the colour of a side.
#pragma blend over
#pragma cull off
#pragma each _Color
#define BEYOND 1.
#define SWING .45
#include "Brask/Noise.glsl"
#include "Brask/Arc.glsl"

#ifdef FRAGMENT
out vec4 color;

void main() {
    const float FLOW = 12., PITCH = 1.6, SPURT = 6.;    // metres in a second, from one lump to the next, and from one spurt to the next
    float along = clamp(where.y / reach, 0., 1.), far = smoothstep(3., 10., reach - where.y), torn = smoothstep(.7, .96, along);
    float way = where.y - _Time.x * FLOW + own, run = way / PITCH, chance = spot(vec2(run, 0)), spurt = fract(way / SPURT);
    spurt = smoothstep(0., .16, spurt) * smoothstep(1., .9, spurt);

    // Half as wide as the jet is here. A lump is round in front and drags a tail.
    float off = fract(run) * 2. - 1., bulge = (1. + off) * sqrt(1. - off) * .92;
    float lump = size * mix(.12, .5, chance) * bulge * smoothstep(0., .35, along), thread = size * mix(.13, .2, along) * (1. - torn);
    float wide = max(thread, lump) * spurt * (1. - .25 * far);

    float up = (where.x - (chance - .5) * torn * bulge * size * .4) / max(wide, .001), inside = 1. - up * up;
    vec2 fallen = vec2(off * PITCH * .5, where.x + size * (.2 + .75 * along * along)) / (size * .2 * chance);
    inside = max(inside, 1. - dot(fallen, fallen));
    float heat = inside * .75 + .2 * clamp(up, -1., 1.) + .45 * smoothstep(.4, 0., along);
    vec3 paint = mix(vec3(.93, .36, .05), vec3(1., .74, .2), smoothstep(.1, .6, heat));
    paint = mix(paint, vec3(1., .96, .74), smoothstep(.65, 1.05, heat));
    paint = mix(paint, side, smoothstep(.6, .2, inside) * smoothstep(-.2, .7, sin(run * 1.3 + up)) * .85);
    float cover = smoothstep(0., .4, inside) * (1. - .4 * far);
    color = vec4(paint * cover, cover);
}
#endif
