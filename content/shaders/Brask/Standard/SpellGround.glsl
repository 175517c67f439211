// What spells cover the ground with, in the light and the shadows of the island. The alpha of its colour is how much of it is left. It clears from the
// middle, where people fight. At "settled", its colour and its pattern are left, through which one sees the ground, and soft waves
// run outwards while the spell works. In the end, it shrinks to the rim.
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
uniform sampler2D _IslandShore;
uniform vec4 _IslandShoreArea;

// Metres by which it counts as nearer, as the ground is uneven
const float pull = .2;
// The height of the water, and how far from it the land is level, as in IslandShape
const float water = -1.5, slope = 2.4;
const float settled = .3;
// The brightness of the pattern that stays
const float worn = .5;
// By when they go, the layer below all pieces is told from those that stay, and these from the others, of which half go before this moment.
const float lastLeft = .05, lastPiece = .3, middle = .55;
// Seconds from one wave to the next, and how far it goes before, in radii
const float period = 1.8, way = 1.6;

float heightAt(vec2 place) {
    vec2 shore = textureLod(_IslandShore, (place - _IslandShoreArea.xy) * _IslandShoreArea.zw, 0.).rg;
    float sea = shore.r > .01 && shore.r < .99 ? shore.r * 4. - 1. : shore.g * 16. - 4.;
    return water * pow(clamp(1. + sea / slope, 0., 1.), 1.6);
}

// Where the surface is that one sees through a point: the place is level, but on a beach and on water it must not cover what rises from below.
vec3 surfaceBehind(vec3 world) {
    vec3 way = world - _CameraPosition.xyz;
    way /= min(way.y, -.001);
    vec3 low = world + way * (water - world.y);
    for (int i = 0; i < 3; i++)
        low = world + way * (min(heightAt(low.xz), world.y) - world.y);
    return low;
}

void main() {
    vec3 world = place(), normal = placeDirection(vertexNormal), color = vertexColor.rgb * vertexColor.rgb;
    float goesAt = vertexUv.x, reach = length(vertexPosition.xz), cleared = (1. - each(0).a) / (1. - settled);
    bool isLayer = goesAt < lastLeft, isLeft = !isLayer && goesAt < lastPiece;
    float full = .8 * smoothstep(0., .15, reach + .3 - 1.5 * cleared + (isLayer ? 0. : middle - goesAt));
    float wave = smoothstep(.3, 0., abs(reach + .3 - way * fract(_Time.x / period)));
    float band = smoothstep(.55, 1., reach), tint = .04 + .8 * band + .2 * wave * smoothstep(.2, .8, reach);
    float ended = 1. - min(each(0).a / settled, 1.);
    float cover = (isLeft ? .42 : isLayer ? max(tint, .75 * full) : full) * smoothstep(0., .3, reach + .3 - 1.3 * ended);
    // What is left is worn into the ground and takes on its tone.
    if (isLeft)
        color *= mix(1., worn, min(cleared, 1.));
    shadowPlace = shadowPlaceOf(world, normal);
    gl_Position = _ViewProjection * vec4(world, 1);
    ambientAndFog = vec4(color * (groundAmbient(normal) + flashes(world, normal)), fogAt(gl_Position.w));
    sunlitAndAlpha = vec4(color * sunLight(normal, 1.), vertexColor.a * cover);
    vec4 nearer = _ViewProjection * vec4(surfaceBehind(world) + normalize(_CameraPosition.xyz - world) * pull, 1);
    gl_Position.z = nearer.z / nearer.w * gl_Position.w;
    // The corners of a piece that is gone fall together, so that no pixel is drawn for it.
    if (goesAt > lastPiece && cleared > .99)
        gl_Position = vec4(0, 0, 0, 1);
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    vec3 light = ambientAndFog.rgb + sunlitAndAlpha.rgb * (texture(_SunStaticMap, shadowPlace) * texture(_SunMovingMap, shadowPlace));
    color = vec4(mix(corrected(tone(light)), _FogColor.rgb, ambientAndFog.a), 1) * sunlitAndAlpha.a;
}
#endif
