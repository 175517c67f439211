// A jet of hot wax, painted on an arc: one round thread, white-hot at the nozzle, which pulses gently and comes apart in drops in its last quarter. Far from
// its end it is thin and lets through what it crosses. Its soft rim has here and there the colour of a side.
#pragma blend over
#pragma cull off
#pragma each _Color
#define BEYOND 1.
#define SWING .3
#include "Brask/Noise.glsl"
#include "Brask/Arc.glsl"

#ifdef FRAGMENT
out vec4 color;

void main() {
    const float FLOW = 15., PITCH = 1.1;    // metres in a second, and from one drop to the next
    float along = clamp(where.y / reach, 0., 1.), far = smoothstep(3., 10., reach - where.y), torn = smoothstep(.74, .96, along);
    float run = (where.y - _Time.x * FLOW) / PITCH + own, pulse = sin(run * 2.3), chance = spot(vec2(run, own));

    // Half as wide as the jet is here
    float off = fract(run) * 2. - 1., bulge = 1. - off * off;
    float thread = size * mix(.24, .46, along) * (1. + .1 * pulse) * (1. - .25 * far), drop = size * mix(.4, .66, chance) * sqrt(bulge);
    float wide = mix(thread, drop, torn);

    float up = (where.x - (chance - .5) * torn * bulge * size * .5) / max(wide, .001), inside = 1. - up * up;
    float heat = inside * .75 + .2 * up + .1 * pulse + .45 * smoothstep(.4, 0., along);
    vec3 paint = mix(vec3(.93, .36, .05), vec3(1., .74, .2), smoothstep(.1, .6, heat));
    paint = mix(paint, vec3(1., .96, .74), smoothstep(.65, 1.05, heat));
    paint = mix(paint, side, smoothstep(.6, .2, inside) * smoothstep(-.2, .7, sin(run * 1.3 + up)) * .85);
    float cover = smoothstep(0., .4, inside) * smoothstep(.02, .05, wide) * (1. - .4 * far);
    color = vec4(paint * cover, cover);
}
#endif
