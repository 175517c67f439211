// A stream of a translucent liquid, painted on an arc: a thin thread that swells with each stroke of the pump, and tears into shreds and drops halfway. It
// is dark below and lit from above, and gleams where it swells. Its outline begins in the colour of a side.
#pragma blend over
#pragma cull off
#pragma each _Color
#include "Brask/Noise.glsl"
#include "Brask/Arc.glsl"
uniform vec4 _Shaded = vec4(1);
uniform vec4 _Body = vec4(1);
uniform vec4 _Lit = vec4(1);
uniform vec4 _Crest = vec4(1);

#ifdef FRAGMENT
out vec4 color;

float along;    // the share of the way
float lump;     // how far the surface bulges here, from -.5 to .5
float stroke;   // of the pump, from 0 to 1
float up;       // from -1 at the lower rim of the thread to 1 at the upper one

// Returns how deep within the liquid a point lies: 0 at its surface, about 1 in the middle of the thread.
float depthIn(float flow, float thin) {
    float run = where.y - _Time.x * flow;
    stroke = .5 + .5 * sin(run * 2.6 + own * 9.);
    along = where.y / reach;
    float aside = where.x / size;
    lump = blot(vec2(run * 1.9 + own * 3., aside * 4.7 + own * 13.)) - .5;

    float torn = smoothstep(.25, .8, along), wide = thin * (.75 + .9 * stroke * stroke) + .34 * torn * along;
    up = aside / wide + lump * .8;
    float depth = 1. - abs(aside + lump * torn * .14) / wide + lump * (.5 + 2. * torn);
    depth += torn * (1.5 * (blot(vec2(run * 4.6, aside * 6.4 - own * 7.)) - .5) - .75 + .55 * stroke);
    return depth - 2. * (smoothstep(.93, 1.12, along) + smoothstep(.05, -.05, where.y));
}

void main() {
    float depth = depthIn(11., .15);
    vec3 paint = mix(_Shaded.rgb, _Body.rgb, smoothstep(-.1, .3, depth - .35 + up * .6));
    paint = mix(paint, _Lit.rgb, smoothstep(0., .3, up));
    paint = mix(paint, _Crest.rgb, smoothstep(.3, .1, abs(up - .45)) * smoothstep(.15, .6, stroke));
    paint = mix(paint, side, smoothstep(.5, .2, depth) * smoothstep(.4, .1, along) * .6);
    float cover = smoothstep(0., .16, depth) * (.95 - .15 * along);
    color = vec4(paint * cover, cover);
}
#endif
