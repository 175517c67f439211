// The island, with lighting and tone mapping baked in. Alpha is the fraction of the light that comes from the sun and can be shadowed by
// units. The square root of a light approximates its screen colour.
#pragma tag Ground
#pragma draw last
#pragma optional _SunSoftMap
#include "Brask/Light.glsl"
uniform sampler2D _Lightmap;
uniform vec4 _Lightmap_ST = vec4(1, 1, 0, 0);

varying vec2 uv;
varying vec3 flash;
varying vec3 lostSun;   // what the shadows of shrunk trees take
varying vec3 shadowPlace;
varying float fog;

#ifdef VERTEX
// The squared paint of most grounds
const float typical = .5;

void main() {
    vec3 world = place(), normal = placeDirection(vertexNormal);
    uv = vertexUv * _Lightmap_ST.xy + _Lightmap_ST.zw;
    flash = pow(1. + flashes(world, normal).rgb * .45, vec3(.38));
    // The less of the baked light comes from the sun, the more is given back.
    float lost = lostShadow(world);
    lostSun = vec3(0);
    if (lost > 0.) {
        vec3 sun = sunLight(normal, 1.), other = groundAmbient(normal);
        float open = dot(sun, vec3(1)) / dot(sun + other, vec3(1));
        lostSun = (tone(typical * (sun + other)) / tone(typical * other) - 1.) * (lost / max(open, .01));
        flash += lostSun * open;
    }

    shadowPlace = shadowPlaceOf(world, normal);
    gl_Position = _ViewProjection * vec4(world, 1);
    fog = fogAt(gl_Position.w);
}
#endif

#ifdef FRAGMENT
out vec4 color;

// Where edges of shadows are hard, a loop would cost as much as the rest of this shader.
#ifndef OPTIONAL
#define movingSun hardMovingSun
#endif

void main() {
    // From the usual distance, a blend of two sizes of the texture would cost twice as much as the larger one.
    vec4 lit = texture(_Lightmap, uv, -.5);
    vec3 seen = lit.rgb * (flash - lostSun * lit.a) * sqrt(1. - lit.a * (1. - movingSun(shadowPlace)));
    color = vec4(mix(seen, _FogColor.rgb, fog), 1);
}
#endif
