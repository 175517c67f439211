// Vertex-painted ground: slabs on earth, or bare earth where the grass is worn off. _Share selects the colour channel that holds the
// coverage.
#include "Brask/Light.glsl"
uniform vec4 _Cover = vec4(.60, .58, .53, 1);
uniform vec4 _Earth = vec4(.72, .56, .35, 1);
uniform vec4 _Share = vec4(0, 1, 0, 0);
uniform float _Slabs = 0;

varying vec3 paint;
varying vec3 ambient;
varying vec3 sunlit;
varying vec3 shadowPlace;
varying vec2 ground;
varying float fog;

#ifdef VERTEX
void main() {
    vec3 world = place(), normal = placeDirection(vertexNormal);
    paint = vertexColor.rgb;
    ground = world.xz;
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
    // It frays where it ends.
    float middle = blot(ground * 2.6), fine = blot(ground * 7.), fray = middle * .6 + fine * .4 - .5;
    float left = smoothstep(.44, .54, dot(paint, _Share.rgb) + fray * .6);
    if (_Slabs < .5 && left > .5)
        discard;
    vec2 laid = ground * 1.25 + vec2(floor(ground.y * 1.25) * .5, 0), joint = abs(fract(laid) - .5);
    float slab = (.90 + .14 * spot(laid)) * (1. - .38 * smoothstep(.45, .48, max(joint.x, joint.y)));
    vec3 earth = _Earth.rgb * (.94 + .08 * fine - .05 * smoothstep(.42, .62, middle) + .06 * smoothstep(.80, .84, fine));
    vec3 surface = mix(earth, _Cover.rgb * slab, left * _Slabs);
    vec3 light = surface * surface * (ambient + sunlit * staticShadow(shadowPlace) * texture(_SunMovingMap, shadowPlace));
    color = vec4(mix(tone(light), _FogColor.rgb, fog), 1);
}
#endif
