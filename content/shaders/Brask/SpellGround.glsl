// The ground that a spell acts on, a disc with a radius of 1 m: a pattern in two tones of the spell, which tints and lights what lies there, within a
// rim in the colour of whoever cast it (_Color, whose alpha tells how much of all this is there). A low curtain of light stands on the rim. All of it
// follows the beach and the water, and stays below everything that stands there. Who includes this, defines the pattern.
#pragma blend glaze
#pragma cull off
#pragma each _Color
#include "Brask/Light.glsl"
#include "Brask/Grading.glsl"
uniform vec4 _CameraPosition;
uniform vec4 _Color = vec4(1);
uniform vec4 _Deep = vec4(1);       // Their alphas are their opacities.
uniform vec4 _Bright = vec4(1);
uniform float _Count = 6;           // of the pattern's parts
uniform float _Speed = 1;

varying vec3 spot;                  // to the right and upwards as the player sees it, in radii, and the share of the curtain's height
varying vec3 shadowPlace;
varying vec4 ambientAndFog;
varying vec3 sunlit;
varying vec4 side;
varying vec2 sunwards;              // to what is a form's height nearer to the sun, in radii
varying float size;                 // the radius in metres
varying float afloat;               // 1 on water

#ifdef VERTEX
uniform sampler2D _IslandShore;
uniform vec4 _IslandShoreArea;

// The height of the water, and how far from it the land is level, as in IslandShape
const float water = -1.5, slope = 2.4;
// Metres by which it lies above the ground, and by which it counts as nearer, as the ground is uneven
const float above = .05, pull = .2;
// Metres by which waves rise
const float swell = .25;
// Metres: the height of the curtain, and the length of the shadows of forms
const float curtain = 1.5, shade = .11;

// Returns metres from the land, which are negative there.
float seaAt(vec2 place) {
    vec2 shore = textureLod(_IslandShore, (place - _IslandShoreArea.xy) * _IslandShoreArea.zw, 0.).rg;
    return shore.r > .01 && shore.r < .99 ? shore.r * 4. - 1. : shore.g * 16. - 4.;
}

void main() {
    const vec3 up = vec3(0, 1, 0);
    vec3 world = place();
    float sea = seaAt(world.xz), ground = water * pow(clamp(1. + sea / slope, 0., 1.), 1.6);
    world.y = max(ground, water + swell) + above + vertexPosition.y * curtain;
    spot = vertexPosition.xzy;
    afloat = smoothstep(-.3, .6, sea);
    side = each(0);
    mat3x4 axes = placement();
    size = length(axes[0].xyz);
    sunwards = normalize(_PrimaryLightDir.x * axes[0].xz + _PrimaryLightDir.z * axes[2].xz) * shade / size;
    shadowPlace = shadowPlaceOf(world, up);
    gl_Position = _ViewProjection * vec4(world, 1);
    ambientAndFog = vec4(groundAmbient(up) + flashes(world, up).rgb, fogAt(gl_Position.w));
    sunlit = sunLight(up, 1.);
    vec4 nearer = _ViewProjection * vec4(world + normalize(_CameraPosition.xyz - world) * pull, 1);
    gl_Position.z = nearer.z / nearer.w * gl_Position.w;
}
#endif

#ifdef FRAGMENT
layout(location = 0, index = 0) out vec4 color;
layout(location = 0, index = 1) out vec4 through;   // by which the ground is multiplied

const float whole = 6.2831853;      // a full turn

vec2 at;                            // where the pattern is looked up
float soft;                         // half as wide as the edge of a form, in radii

// Returns how much of a pixel a form covers, by its distance, which is negative within.
float ink(float distance) {
    return smoothstep(soft, -soft, distance);
}

float tilted(float share) {
    return abs(fract(share) - .5) * 2.;
}

vec2 turned(vec2 place, float angle) {
    return mat2(cos(angle), -sin(angle), sin(angle), cos(angle)) * place;
}

// Repeats what lies to the right around the middle.
vec2 sector(vec2 place, float count, float turn) {
    float part = whole / count, angle = atan(place.y, place.x) - turn;
    return length(place) * vec2(cos(mod(angle + part * .5, part) - part * .5), sin(mod(angle + part * .5, part) - part * .5));
}

// Returns the way from the nearest of some things around the middle, all of which are upright.
vec2 around(float radius, float turn) {
    float part = whole / _Count, near = round((atan(at.y, at.x) - turn) / part) * part + turn;
    return at - radius * vec2(cos(near), sin(near));
}

// How much of the bright tone there is.
float pattern();

// Light that rises from the rim. The near half stands before those within, and is hardly there.
void drawCurtain() {
    float angle = atan(spot.y, spot.x), time = _Time.x;
    float height = .74 + .14 * sin(angle * 9. + time * 1.3) + .12 * sin(angle * 14. - time * 1.9);
    float left = max(1. - spot.z / height, 0.), ray = .8 + .2 * sin(angle * 47. + 2. * sin(angle * 5. - time));
    float light = left * mix(.5, 1., left) * ray * mix(.14, 1., smoothstep(-.2, .3, spot.y)) * side.a;
    color = vec4(mix(side.rgb, vec3(1), .25 * left) * light, 0);
    through = vec4(1. - light * .8);
}

void main() {
    const float wide = .3, line = .05;      // metres: the rim, and the white line within it
    const float halo = 1.6;                 // metres that the rim lights up
    const float exposure = .75;             // In full light, the colours are as bright as they were chosen.
    soft = length(fwidth(spot.xy)) * .6;
    if (spot.z > 0.) {
        drawCurtain();
        return;
    }

    float away = length(spot.xy), toRim = (away - 1.) * size + wide;
    float rim = 1. - ink(toRim / size), inner = ink((abs(toRim) - line) / size);

    // Waves bend the pattern, and break it up.
    vec2 metres = spot.xy * size;
    vec2 wave = sin(metres.yx * vec2(2.3, 1.7) + sin(metres * 1.1 + _Time.x) + _Time.x * vec2(1.6, 1.1));
    at = spot.xy + wave * (.13 * afloat / size);
    float form = pattern();
    at += sunwards;
    float relief = form - pattern();
    float broken = afloat * (.2 + .6 * smoothstep(-.1, .5, wave.x * wave.y));

    vec4 paint = mix(_Deep, _Bright, form);
    // Large places would tint the whole view.
    float strength = paint.a * mix(1., .75, smoothstep(6., 11., size)) * (1. - .35 * away * away) * (1. - broken);
    float sun = texture(_SunStaticMap, shadowPlace) * texture(_SunMovingMap, shadowPlace);
    vec3 light = (ambientAndFog.rgb + sunlit * mix(.4, 1., sun)) * exposure;
    vec3 lit = corrected(tone(paint.rgb * paint.rgb * light));
    vec3 glow = lit * (strength * (.48 + .24 * form)), glaze = mix(vec3(1), lit, strength * .85);
    glow += (.22 * max(relief, 0.)) * (1. - afloat * .6);
    glaze *= 1. - .5 * max(-relief, 0.);

    float near = max(1. + toRim / halo, 0.);
    glow += side.rgb * (near * near * .22 * (1. - rim));
    glaze *= 1. - .7 * glow;     // Bright ground would turn white.
    vec4 edge = mix(vec4(side.rgb, .85), vec4(1, 1, 1, .8), inner);
    float covered = max(rim, inner) * edge.a;
    glow = mix(glow, edge.rgb, covered);
    glaze *= 1. - covered;

    float there = ink(away - 1.) * side.a;
    color = vec4(mix(glow, _FogColor.rgb * (1. - glaze), ambientAndFog.a) * there, 0);
    through = vec4(mix(vec3(1), glaze, there), 1);
}
#endif
