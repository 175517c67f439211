// The island, with lighting and tone mapping baked in. Alpha is the fraction of the light that comes from the sun and can be shadowed by
// units. The square root of a light approximates its screen colour.
#pragma tag Ground
#include "Brask/Light.glsl"
uniform sampler2D _Lightmap;
uniform vec4 _Lightmap_ST = vec4(1, 1, 0, 0);

varying vec2 uv;
varying vec3 flash;
varying vec4 lostSun;   // what the shadows of shrunk trees take, in relation to the other light; a: the inverse of the sun's fraction outside them
varying vec3 shadowPlace;
varying float fog;

#ifdef VERTEX
void main() {
    vec3 world = place(), normal = placeDirection(vertexNormal);
    uv = vertexUv * _Lightmap_ST.xy + _Lightmap_ST.zw;
    flash = pow(1. + flashes(world, normal) * .45, vec3(.3));
    vec3 sun = sunLight(normal, 1.), other = groundAmbient(normal);
    lostSun = vec4(sun / other * lostShadow(world), dot(sun + other, vec3(1)) / max(dot(sun, vec3(1)), .001));
    shadowPlace = shadowPlaceOf(world, normal);
    gl_Position = _ViewProjection * vec4(world, 1);
    fog = fogAt(gl_Position.w);
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    vec4 lit = texture(_Lightmap, uv);
    float sun = texture(_SunMovingMap, shadowPlace);
    vec3 regained = lostSun.rgb * (1.15 - .7 * lit.rgb) * (sun * max(1. - lit.a * lostSun.a, 0.));
    vec3 seen = lit.rgb * flash * sqrt(1. - lit.a * (1. - sun) + regained);
    color = vec4(mix(seen, _FogColor.rgb, fog), 1);
}
#endif
