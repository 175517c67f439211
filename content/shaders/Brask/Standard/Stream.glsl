// A stream of a translucent liquid, painted on an arc: dark below, lit from above, with crests of foam. Its outline begins in the colour of a side.
#pragma blend over
#pragma cull off
#pragma each _Color
#include "Brask/Liquid.glsl"
uniform vec4 _Shaded = vec4(1);
uniform vec4 _Body = vec4(1);
uniform vec4 _Lit = vec4(1);
uniform vec4 _Crest = vec4(1);

#ifdef FRAGMENT
out vec4 color;

void main() {
    float depth = depthIn(11., .14), up = where.x / size * 2.4 + lump * .9;
    vec3 paint = mix(_Shaded.rgb, _Body.rgb, smoothstep(.05, .3, depth + up * .5));
    paint = mix(paint, _Lit.rgb, smoothstep(.12, .25, up));
    paint = mix(paint, _Crest.rgb, smoothstep(.42, .55, up));
    paint = mix(paint, side, smoothstep(.5, .2, depth) * smoothstep(.4, .1, along) * .85);
    float cover = smoothstep(0., .16, depth) * (.95 - .15 * along);
    color = vec4(paint * cover, cover);
}
#endif
