// What spells cover the ground with, in the light and the shadows of the island. The alpha of its colour is how much of it is left: it grows
// paler, and piece after piece goes, most of them in the middle, where people fight.
#pragma blend over
#pragma each _Color
#include "Brask/Light.glsl"
#include "Brask/Grading.glsl"
uniform vec4 _CameraPosition;
uniform vec4 _Color = vec4(1);

varying vec4 ambientAndFog;
varying vec4 sunlitAndAlpha;
varying vec3 shadowPlace;

#ifdef VERTEX
// Metres by which it counts as nearer, as the ground is uneven
const float pull = .2;

void main() {
    vec3 world = place(), normal = placeDirection(vertexNormal), color = vertexColor.rgb * vertexColor.rgb;
    float goesAt = vertexUv.x, thinned = (1. - each(0).a) * smoothstep(.92, .55, length(vertexPosition.xz));
    float left = clamp((each(0).a - .4 * thinned - goesAt) * 8., 0., 1.) * (.6 + .4 * each(0).a) * max(1. - 1.2 * thinned, 0.);
    shadowPlace = shadowPlaceOf(world, normal);
    gl_Position = _ViewProjection * vec4(world, 1);
    ambientAndFog = vec4(color * (groundAmbient(normal) + flashes(world, normal)), fogAt(gl_Position.w));
    sunlitAndAlpha = vec4(color * sunLight(normal, 1.), vertexColor.a * left);
    vec4 nearer = _ViewProjection * vec4(world + normalize(_CameraPosition.xyz - world) * pull, 1);
    gl_Position.z = nearer.z / nearer.w * gl_Position.w;
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    vec3 light = ambientAndFog.rgb + sunlitAndAlpha.rgb * (texture(_SunStaticMap, shadowPlace) * texture(_SunMovingMap, shadowPlace));
    color = vec4(mix(corrected(tone(light)), _FogColor.rgb, ambientAndFog.a), 1) * sunlitAndAlpha.a;
}
#endif
