// A jet of hot wax, painted on an arc. It leaves the nozzle nearly white, turns yellow on its way, and orange only at its end. Round lumps run along a thin
// thread; in its last third the thread is gone, and separate drops fly on. It lights up the air around, and has here and there the colour of a side.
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
    const float FLOW = 11., PITCH = 1.2, SPURT = 7.2;   // metres in a second, from one lump to the next, and from one spurt to the next
    float along = clamp(where.y / reach, 0., 1.), torn = smoothstep(.5, .7, along);
    float way = where.y - _Time.x * FLOW + own, run = way / PITCH, chance = spot(vec2(run, 0)), spurt = fract(way / SPURT);
    spurt = smoothstep(0., .16, spurt) * smoothstep(1., .92, spurt);

    // Half as wide as the jet is here. A lump is round in front and drags a tail, which is shorter once it is a drop.
    float off = fract(run) * 2. - 1., place = clamp(off * mix(1.35, 1.7, torn) + .1, -1., 1.), bulge = (1. + place) * sqrt(1. - place) * .92;
    float lump = size * mix(.1 + .06 * torn, .4 - .12 * torn, chance) * bulge * smoothstep(0., .3, along), thread = size * .1 * (1. - torn);
    float wide = length(vec2(thread, lump)) * spurt;

    float up = (where.x - (chance - .5) * torn * size * .6) / max(wide, .001), inside = 1. - up * up;
    vec2 fallen = vec2(off * PITCH * .4, where.x + size * (.2 + chance * along * along)) / (size * max(.3 * chance - .08, .001));
    inside = max(inside, 1. - dot(fallen, fallen));
    float cool = smoothstep(.3, 1., along), heat = inside + .25 * clamp(up, -1., 1.) - cool * .95;
    vec3 paint = mix(vec3(1., .46, .06), vec3(1., .82, .24), smoothstep(-.35, .2, heat));
    paint = mix(paint, vec3(1., .98, .80), smoothstep(.25, .6, heat));
    paint = mix(paint, side, smoothstep(.4, .1, inside) * smoothstep(.2, .8, sin(run * 1.3 + up)) * .5);
    vec2 glint = vec2(place - .3, up - .35) / vec2(.3, .24);    // Drops are round and wet.
    paint = mix(paint * (1. - .5 * torn * smoothstep(.6, .1, inside + .3 * up)), vec3(1., .98, .9), torn * smoothstep(1., .4, dot(glint, glint)));
    float cover = smoothstep(0., .3, inside);
    float glow = max(1. - abs(where.x) / (size * mix(.35, 1., along)), 0.) * spurt;
    color = vec4(mix(vec3(1., .60, .16) * (glow * glow * .4), paint, cover), cover);
}
#endif
