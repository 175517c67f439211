// What lies below the clouds: haze in the colour of the sea, which hides land and surf, and on it their soft shadow, aside from them.
#pragma blend alpha
#include "Brask/Map/Above.glsl"
uniform sampler2D _CoverTex;    // distance from the rim of the clouds: red now, green at the last visit
uniform vec4 _CoverArea;        // west, south, 1 / width, 1 / depth of that texture
uniform vec4 _Time;
uniform float _Lifted = 1;      // how far the old clouds have withdrawn

const vec2 ASIDE = vec2(.55, -.5);
const vec3 SEA = vec3(.13, .43, .51), SHADE = vec3(.02, .09, .19);

varying vec2 ground;

#ifdef VERTEX
void main() {
    ground = vertexUv;
    gl_Position = projectAbove(place());
}
#endif

#ifdef FRAGMENT
out vec4 color;

// The texture holds 0 to 1 for -1.1 to 1.3 m.
float depthAt(vec2 place) {
    vec2 depth = texture(_CoverTex, (place - _CoverArea.xy) * _CoverArea.zw).rg;
    return mix(depth.g, depth.r, _Lifted) * 2.4 - 1.1;
}

void main() {
    float haze = smoothstep(-1., -.3, depthAt(ground)), shade = .45 * smoothstep(-.4, .9, depthAt(ground - ASIDE));
    float cover = haze + shade * (1. - haze);
    float ripples = sin(dot(ground, vec2(2.3, 5.1)) + 1.8 * sin(dot(ground, vec2(1.4, -1.1)) + _Time.x * .4));
    color = vec4(mix(SEA * (1. + .07 * ripples), SHADE, shade / max(cover, .001)), cover);
}
#endif
