// The island. Its paint was lit beforehand: alpha is the share of the light that comes from the sun, and that units can shade.
#pragma tag Ground
#include "Brask/Light.glsl"
uniform sampler2D _Lightmap;
uniform vec4 _Lightmap_ST = vec4(1, 1, 0, 0);

varying vec2 uv;
varying vec3 flash;
varying vec3 shadowPlace;
varying float fog;

#ifdef VERTEX
void main() {
    vec3 world = place(), normal = placeDirection(vertexNormal);
    uv = vertexUv * _Lightmap_ST.xy + _Lightmap_ST.zw;
    flash = 1. + flashes(world, normal) * .45;
    shadowPlace = shadowPlaceOf(world, normal);
    gl_Position = _ViewProjection * vec4(world, 1);
    fog = fogAt(gl_Position.w);
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    vec4 lit = texture(_Lightmap, uv);
    vec3 light = lit.rgb * lit.rgb * 2.5 * flash * (1. - lit.a * (1. - texture(_SunMovingMap, shadowPlace)));
    color = vec4(mix(tone(light), _FogColor.rgb, fog), 1);
}
#endif
