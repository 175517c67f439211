// World lighting, computed per vertex; only the sun's shadow is sampled per pixel. Colours are squared before lighting, as an approximation
// of linear space.
uniform vec4 _PrimaryLightColor = vec4(1, .83, .61, 1);
uniform float _PrimaryIntensity = 2.25;
uniform float _PrimaryBounce = 1;
uniform vec4 _PrimaryLightDir = vec4(-.607, .770, -.196, 0);
uniform vec4 _SecondaryLightColor = vec4(.44, .56, .80, 1);
uniform float _SecondaryIntensity = 1;
uniform float _SecondaryBounce = .54;
uniform vec4 _SecondaryLightDir = vec4(.501, .301, -.811, 0);
uniform vec4 _ShadowColor = vec4(.34, .26, .21, 1);
uniform vec4 _FogColor = vec4(.30, .50, .62, 1);
uniform vec4 _FogParams = vec4(79, 210, 0, 0);

// Short-lived point lights: muzzles, fires, explosions. w of a position is its falloff, and that of a colour how strongly it dazzles. Those that
// are not lit are black, as a loop over a varying number of lights would cost a software renderer more than all of them do.
const int flashCount = 4;
uniform vec4 _FlashPlaces[4];
uniform vec4 _FlashColors[4];

uniform vec4 _CameraForward;
uniform mat4 _SunMatrix;
uniform sampler2DShadow _SunStaticMap;
uniform sampler2DShadow _SunMovingMap;
uniform float _SunSpread = 0;
uniform vec4 _Time;

// Trees that have shrunk out of the way: east, north, height and how far.
uniform vec4 _ShrunkTrees[16];

vec3 sunColor() {
    return _PrimaryLightColor.rgb * _PrimaryIntensity;
}

vec4 flashes(vec3 place, vec3 normal) {
    vec4 sum = vec4(0);
    for (int i = 0; i < flashCount; i++) {
        vec3 way = _FlashPlaces[i].xyz - place;
        float square = dot(way, way) + .0001;
        sum += _FlashColors[i] * (max(dot(normal, way) * inversesqrt(square), 0.) * .8 + .2) / (1. + square * _FlashPlaces[i].w);
    }
    return sum;
}

// Sky from above, bounce from below, a cool fill and a rim light.
vec3 skyLight(vec3 normal, float open) {
    vec3 sky = _SecondaryLightColor.rgb * _SecondaryIntensity;
    float edge = 1. - max(dot(normal, -_CameraForward.xyz), 0.);
    vec3 light = mix(_ShadowColor.rgb * _PrimaryBounce, sky, normal.y * .5 + .5) * open * open;
    light += _SecondaryLightColor.rgb * _SecondaryBounce * max(dot(normal, _SecondaryLightDir.xyz), 0.) * open;
    return light + (sky * .44 + .25) * (edge * edge * edge * open * max(normal.y + .35, 0.));
}

// Everything but the sun.
vec3 ambientLight(vec3 place, vec3 normal, float open) {
    return skyLight(normal, open) + flashes(place, normal).rgb * open;
}

vec3 sunLight(vec3 normal, float open) {
    return sunColor() * max(dot(normal, _PrimaryLightDir.xyz), 0.) * (.35 + .65 * open);
}

// How far a place lies in the static shadow of a tree that has shrunk. Those that are missing have no height: a loop that ends at the first of them
// would cost a software renderer more than all of them do.
float lostShadow(vec3 place) {
    vec2 lean = _PrimaryLightDir.xz / _PrimaryLightDir.y, share = lean / dot(lean, lean);
    float lost = 0.;
    for (int i = 0; i < 16; i++) {
        vec2 way = _ShrunkTrees[i].xy - place.xz;
        float up = clamp(dot(way, share), 0., _ShrunkTrees[i].z);
        lost = max(lost, _ShrunkTrees[i].w * clamp(2.3 - distance(way, lean * up), 0., 1.));
    }
    return lost;
}

// The light of sky and surroundings on open ground.
vec3 groundAmbient(vec3 normal) {
    vec3 light = mix(_ShadowColor.rgb * _PrimaryBounce, _SecondaryLightColor.rgb * _SecondaryIntensity, normal.y * .5 + .5);
    return (light + _SecondaryLightColor.rgb * _SecondaryBounce * max(dot(normal, _SecondaryLightDir.xyz), 0.)) * 1.04;
}

// A point's shadow map coordinates, offset slightly from its surface.
vec3 shadowPlaceOf(vec3 place, vec3 normal) {
    return (_SunMatrix * vec4(place + normal * .05, 1)).xyz;
}

#ifdef FRAGMENT
// How much sun the shadows of what moves leave. Many models have none on them, and are drawn in a variant that needn't look.
#ifdef QUIET
#define hardMovingSun(shadowPlace) 1.
#else
#define hardMovingSun(shadowPlace) texture(_SunMovingMap, shadowPlace)
#endif

// The same on the ground. There, the edges of shadows are soft where the GPU has reserves. A software renderer runs both
// branches of a condition, but a loop only as often as needed.
float movingSun(vec3 shadowPlace) {
    vec2 way = vec2(_SunSpread, _SunSpread / 3.);
    float sum = 0., taps = _SunSpread > 0. ? 4. : 1., i = 0.;
    do {
        sum += texture(_SunMovingMap, shadowPlace + vec3(way, 0));
        way = vec2(-way.y, way.x);
    } while (++i < taps);
    return sum / taps;
}
#endif

float fogAt(float distance) {
    return clamp((distance - _FogParams.x) / max(_FogParams.y - _FogParams.x, .001), 0., 1.) * _FogColor.a;
}

// Tone mapping: compression, square root, then a little contrast.
vec3 tone(vec3 c) {
    c = sqrt(c * (1. + c * .05) / (1. + c * .58));
    c = clamp(c, 0., 1.);
    return mix(c, c * c * (3. - 2. * c), .38);
}
