// A jet of molten wax, painted on an arc: white-hot at its nozzle, then yellow and orange. Its shreds have dark rims, like flames, and a glow goes with it.
#pragma blend over
#pragma cull off
#pragma each _Color
#include "Brask/Liquid.glsl"

#ifdef FRAGMENT
out vec4 color;

void main() {
    float depth = depthIn(9., .12), cover = smoothstep(0., .16, depth), heat = min(depth, 1.2) * .55 + .62 * (1. - along) - .06;
    vec3 paint = mix(vec3(.78, .23, .05), vec3(1., .49, .09), smoothstep(.06, .2, heat));
    paint = mix(paint, vec3(1., .75, .25), smoothstep(.38, .5, heat));
    paint = mix(paint, vec3(1., .97, .82), smoothstep(.66, .85, heat));

    float halo = max(1. - abs(where.x) / (size * mix(.35, .7, along)), 0.) * smoothstep(0., .2, where.y) * smoothstep(1.1, .9, along);
    halo *= halo * (1. - cover);
    cover *= 1. - .1 * along;
    color = vec4(paint * cover + vec3(1., .36, .08) * (.3 * halo), cover + .12 * halo);
}
#endif
