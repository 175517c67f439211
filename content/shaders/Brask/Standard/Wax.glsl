// A jet of hot wax, painted on an arc. It is white-hot at the nozzle, which spits it in spurts, and cools on its way from the rim inwards. Lumps of all sizes
// run along a thread, which comes apart in its last third, and drops fall off it. It lights up the air around, and has here and there the colour of a side.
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
    const float FLOW = 11., PITCH = 1.1, SPURT = 6.6;   // metres in a second, from one lump to the next, and from one spurt to the next
    float along = clamp(where.y / reach, 0., 1.), torn = smoothstep(.6, .95, along);
    float way = where.y - _Time.x * FLOW + own, run = way / PITCH, chance = spot(vec2(run, 0)), spurt = fract(way / SPURT);
    spurt = smoothstep(0., .16, spurt) * smoothstep(1., .92, spurt);

    // Half as wide as the jet is here. A lump is round in front and drags a tail.
    float off = fract(run) * 2. - 1., place = clamp(off * 1.35 + .1, -1., 1.), bulge = (1. + place) * sqrt(1. - place) * .92;
    float lump = size * mix(.06, .42, chance * chance) * bulge * smoothstep(0., .3, along), thread = size * .17 * (1. - .8 * torn);
    float wide = length(vec2(thread, lump)) * spurt;

    float up = (where.x - (chance - .5) * torn * size * .5) / max(wide, .001), inside = 1. - up * up;
    vec2 fallen = vec2(off * PITCH * .4, where.x + size * (.2 + chance * along * along)) / (size * max(.3 * chance - .08, .001));
    inside = max(inside, 1. - dot(fallen, fallen));
    float heat = inside * .95 + .22 * clamp(up, -1., 1.) + .6 * smoothstep(.8, 0., along) + .25 * chance - .5;
    vec3 paint = mix(vec3(.80, .22, .03), vec3(1., .50, .06), smoothstep(-.1, .25, heat));
    paint = mix(paint, vec3(1., .80, .28), smoothstep(.35, .65, heat));
    paint = mix(paint, vec3(1., .98, .84), smoothstep(.7, .95, heat));
    paint = mix(paint, side, smoothstep(.4, .1, inside) * smoothstep(.2, .8, sin(run * 1.3 + up)) * .7);
    float cover = smoothstep(0., .3, inside);
    float glow = max(1. - abs(where.x) / (size * mix(.35, 1., along)), 0.) * spurt;
    color = vec4(mix(vec3(1., .42, .08) * (glow * glow * .5), paint, cover), cover);
}
#endif
