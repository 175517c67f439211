// Earth that is thrown up: thin jets and crumbs in the painted tones of smoke, pale with dust and lit at their tops. They crumble from their edges.
// A cool tint is that of water, which light shines through.
#pragma blend alpha
#pragma cull off
#include "Engine/Moments.glsl"
varying vec4 tint;
varying float gone;
varying float wet;

const float EDGE = .05;         // the depth at the outline

#ifdef VERTEX
void main() {
    tint = vertexColor;
    wet = smoothstep(0., .06, tint.b - tint.r);
    gone = smoothstep(.45, 1., vertexUv2.x);
    showMoment(vertexUv2.x);
    gl_Position = _ViewProjection * vec4(place(), 1);
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    vec3 earth = momentAtPixel();
    float tone = .3 * earth.g + .35 * smoothstep(.46, .56, earth.g) + .35 * smoothstep(.70, .80, earth.g);
    vec3 shade = mix(vec3(.70, .64, .62), vec3(.62, .80, .88), wet), lit = vec3(1.3, 1.24, 1.14);
    vec3 paint = tint.rgb * mix(shade, lit, tone) * mix(.85, 1.1, smoothstep(0., .6, earth.b));
    float cover = smoothstep(0., .05 + .1 * gone, earth.r - EDGE - .12 * gone) * (1. - gone * gone);
    color = vec4(paint, cover * tint.a);
}
#endif
