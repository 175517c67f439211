// Earth that is thrown up: thin jets and crumbs in the painted tones of smoke, pale with dust and lit at their tops. They crumble from their edges.
// A cool tint is that of water, which light shines through.
#pragma blend alpha
#pragma cull off
#include "Engine/Moments.glsl"
varying vec4 tint;
varying float gone;
varying float wet;

const float EDGE = .05;         // the depth at the outline
const float ROWS = 2.;          // of the texture, each with a form of its own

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

// Returns how much is torn away between thin jets, which run outwards from the foot.
float torn() {
    vec2 way = fract(uv * vec2(MOMENTS, ROWS)) - vec2(.5, .16);
    float away = length(way), angle = atan(way.x, way.y);
    float jet = sin(angle * 21. + 1.4 * sin(angle * 8. + away * 9.));
    return smoothstep(.06, .3, away) * smoothstep(.2, -.8, jet);
}

void main() {
    vec3 earth = momentAtPixel();
    float tone = .3 * earth.g + .35 * smoothstep(.46, .56, earth.g) + .35 * smoothstep(.70, .80, earth.g);
    vec3 shade = mix(vec3(.70, .64, .62), vec3(.68, .89, .99), wet), lit = mix(vec3(1.3, 1.24, 1.14), vec3(1.06), wet);
    vec3 paint = tint.rgb * mix(shade, lit, tone) * mix(.85, 1.1, smoothstep(0., .6, earth.b));
    float depth = earth.r - EDGE - .12 * gone - mix(.13, .2, wet) * torn();
    float cover = smoothstep(0., .05 + .1 * gone + .06 * wet, depth) * (1. - gone * gone);
    color = vec4(paint, cover * tint.a);
}
#endif
