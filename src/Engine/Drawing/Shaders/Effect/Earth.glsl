// Earth that is thrown up: dark clods, lit from the upper left, that fly out of a cloud of dust in the painted tones of smoke. The cloud thins out first.
// A cool tint is that of water, which light shines through. It has pictures of its own, of thin jets that crumble from their edges.
#pragma blend alpha
#pragma cull off
#include "Engine/Moments.glsl"
varying vec4 tint;
varying float gone;
varying float thin;             // how much of the dust is gone
varying float wet;

const float EDGE = .05;         // the depth at the outline
const float ROWS = 4.;          // of the texture, each with a form of its own: those of earth, and then those of water

#ifdef VERTEX
void main() {
    tint = vertexColor;
    wet = step(.03, tint.b - tint.r);
    gone = smoothstep(.45, 1., vertexUv2.x);
    thin = smoothstep(.3, .85, vertexUv2.x);
    showMoment(vertexUv2.x);
    uv.y += .5 * wet;
    next.y += .5 * wet;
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

vec4 water(vec3 seen, float tone) {
    vec3 paint = tint.rgb * mix(vec3(.68, .89, .99), vec3(1.06), tone) * mix(.85, 1.1, smoothstep(0., .6, seen.b));
    float depth = seen.r - EDGE - .12 * gone - .2 * torn();
    return vec4(paint, smoothstep(0., .11 + .1 * gone, depth) * (1. - gone * gone));
}

vec4 earth(vec3 seen, float tone) {
    float solid = smoothstep(.3, .6, seen.b);
    float sunny = .6 * smoothstep(.5, .94, seen.g) + .4 * smoothstep(.70, .80, seen.g);
    vec3 dust = mix(vec3(.70, .64, .66), vec3(1.54, 1.57, 1.68), sunny), clod = mix(vec3(.38, .31, .30), vec3(1.14, .99, .84), tone);
    float cover = smoothstep(0., mix(.06 + .3 * thin, .05, solid), seen.r - EDGE);
    return vec4(tint.rgb * mix(dust, clod, solid), cover * mix(.94 * (1. - thin), 1. - gone * gone * gone, solid));
}

void main() {
    vec3 seen = momentAtPixel();
    float tone = .3 * seen.g + .35 * smoothstep(.46, .56, seen.g) + .35 * smoothstep(.70, .80, seen.g);
    color = (wet > .5 ? water(seen, tone) : earth(seen, tone)) * vec4(1, 1, 1, tint.a);
}
#endif
