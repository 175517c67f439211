// The ground that a spell acts on, a disc with a radius of 1 m: a pattern in two tones of the spell, which tints and lights what lies there, within a
// rim in the colour of whoever cast it (_Color, whose alpha tells how much of all this is there; the rim fades last). A low curtain of light stands on the rim. All of it
// follows the beach and the water, and stays below everything that stands there. Who includes this, defines the pattern and its things.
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
#endif
