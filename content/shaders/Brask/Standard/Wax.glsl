// A jet of burning wax, painted on an arc: ragged tongues of orange fire that leave the nozzle one after another, widen and break up. Only the thick of
// them is yellow, so that no bar shows in it, and a glow goes with them.
#pragma blend over
#pragma cull off
#pragma each _Color
#include "Brask/Noise.glsl"
#include "Brask/Arc.glsl"

#ifdef FRAGMENT
out vec4 color;

void main() {
    float along = where.y / reach, run = where.y - _Time.x * 8., aside = where.x / size;
    float wide = mix(.16, .44, smoothstep(0., .8, along));
    float lash = blot(vec2(run * .9 + own * 3., own * 13.)) - .5, tongue = blot(vec2(run * 1.5 - own * 5., aside * 6.5 + own * 7.)) - .5;
    float depth = 1. - abs(aside + lash * wide * 1.1) / wide + 2.6 * tongue - .12 - .3 * along;
    depth -= 2. * (smoothstep(.93, 1.12, along) + smoothstep(.05, -.05, where.y));

    float cover = smoothstep(0., .14, depth);
    vec3 paint = mix(vec3(.8, .2, .04), vec3(1., .43, .07), smoothstep(.1, .24, depth));
    paint = mix(paint, vec3(1., .64, .14), smoothstep(.5, .62, depth));
    paint = mix(paint, vec3(1., .86, .42), smoothstep(.95, 1.1, depth));

    float halo = max(1. - abs(where.x) / (size * mix(.3, .7, along)), 0.) * smoothstep(0., .2, where.y) * smoothstep(1.1, .9, along);
    halo *= halo * (1. - cover);
    color = vec4(paint * cover + vec3(1., .36, .08) * (.3 * halo), cover + .12 * halo);
}
#endif
