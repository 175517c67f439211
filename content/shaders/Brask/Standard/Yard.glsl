// Wear laid over the island's own ground, painted by its vertices: green is how much grass is left, blue how much paving.
#pragma blend alpha
#include "Brask/Light.glsl"
uniform vec4 _Cover = vec4(.60, .58, .53, 1);
uniform vec4 _Earth = vec4(.56, .46, .33, .2);
uniform float _Slabs = 0;

varying vec3 paint;
varying vec3 ambient;
varying vec3 sunlit;
varying vec3 shadowPlace;
varying vec2 ground;
varying float fog;
varying float fadeAtRim;

#ifdef VERTEX
void main() {
    vec3 world = place(), normal = placeDirection(vertexNormal);
    paint = vertexColor.rgb;
    ground = world.xz;
    fadeAtRim = smoothstep(0., 3., vertexUv.x);
    ambient = ambientLight(world, normal, 1.);
    sunlit = sunLight(normal, 1.);
    shadowPlace = shadowPlaceOf(world, normal);
    gl_Position = _ViewProjection * vec4(world, 1);
    fog = fogAt(gl_Position.w);
}
#endif

#ifdef FRAGMENT
out vec4 color;

float spot(vec2 at) {
    return fract(sin(dot(floor(at), vec2(12.9898, 78.233))) * 43758.5453);
}

float blot(vec2 at) {
    vec2 share = fract(at);
    share *= share * (3. - 2. * share);
    return mix(mix(spot(at), spot(at + vec2(1, 0)), share.x), mix(spot(at + vec2(0, 1)), spot(at + 1.), share.x), share.y);
}

void main() {
    if (paint.g > .9 && paint.b * _Slabs < .1)
        discard;

    // Both fray where they end.
    float fray = blot(ground * 2.6) * .6 + blot(ground * 7.) * .4 - .5;
    float paved = smoothstep(.44, .54, paint.b + fray * .6) * _Slabs, worn = smoothstep(.5, .1, paint.g + fray * .5) * fadeAtRim;
    vec2 laid = ground * 1.25 + vec2(floor(ground.y * 1.25) * .5, 0), joint = abs(fract(laid) - .5);
    float slab = (.90 + .14 * spot(laid)) * (1. - .38 * smoothstep(.45, .48, max(joint.x, joint.y)));
    vec3 surface = mix(_Earth.rgb, _Cover.rgb * slab, paved);
    vec3 light = surface * surface * (ambient + sunlit * staticShadow(shadowPlace) * texture(_SunMovingMap, shadowPlace));
    color = vec4(mix(tone(light), _FogColor.rgb, fog), max(paved, worn * _Earth.a));
}
#endif
