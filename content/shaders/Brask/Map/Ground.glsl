// The land of the world map. Areas glow in their state's colour towards their border, most of all those to be attacked;
// the player's own stay fresh. Thin mist lies over veiled ones.
#include "Brask/Light.glsl"
#include "Brask/Map/Areas.glsl"
#include "Brask/Map/Weather.glsl"
uniform vec4 _MapPulsePosition;     // the player's headquarters
uniform sampler2D _MainTex;

varying vec2 uv;
varying vec2 ground;
varying vec3 ambient;
varying vec3 sunlit;
varying vec3 shadowPlace;
varying float clouded;

#ifdef VERTEX
void main() {
    vec3 world = place(), normal = placeDirection(vertexNormal);
    uv = vertexUv;
    ground = world.xz;
    ambient = mix(_ShadowColor.rgb * _PrimaryBounce, _SecondaryLightColor.rgb * _SecondaryIntensity, normal.y * .5 + .5) * 1.15;
    sunlit = sunLight(normal, 1.) * .86;
    shadowPlace = shadowPlaceOf(world, normal);
    clouded = cloudShade(ground);
    gl_Position = _ViewProjection * vec4(world, 1);
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    // Even from afar, a blend of two sizes of the texture would cost twice as much as the larger one.
    vec3 paint = texture(_MainTex, uv, -1.).rgb;
    Area area = areaAt(ground);
    float glow = smoothstep(.7, .02, area.inside), open = has(area.state, OPEN), closed = has(area.state, CLOSED);
    float tint = .04 + .1 * open + (.36 + .2 * open - .2 * closed) * glow * glow;
    tint = mix(tint, .3 * smoothstep(.3, .02, area.inside), has(area.state, HELD));
    tint = max(tint, .36 * _MapOverview * open);
    // Held land is lit as by a lamp at its border, and fuller in colour.
    float held = has(area.state, HELD);
    paint = mix(paint, clamp(mix(vec3(dot(paint, vec3(.333))), paint, 1.22) * 1.07, 0., 1.), held);
    vec3 tinted = mix(paint, area.state.rgb, tint * step(.1, area.state.a));
    tinted = mix(tinted, vec3(1, .98, .86), held * (.20 + .14 * _MapOverview) * smoothstep(.34, .1, area.inside));
    float home = smoothstep(1.45, .5, distance(ground, _MapPulsePosition.xz));
    tinted = mix(tinted, vec3(1, .93, .68), home * (.22 + .3 * _MapOverview));
    vec2 drift = ground * vec2(.7, 1.1) + _Time.x * vec2(.11, .05);
    float mist = .3 + .14 * sin(drift.x + 1.3 * sin(drift.y));
    vec3 grey = mix(paint, dot(paint, vec3(.333)) * vec3(.84, .90, 1.08), .4);
    paint = mix(tinted, mix(grey, vec3(.70, .78, .86), mist), has(area.state, VEILED));
    float shade = texture(_SunStaticMap, shadowPlace) * texture(_SunMovingMap, shadowPlace) * clouded;
    color = vec4(tone(paint * paint * (ambient + sunlit * shade)), 1);
}
#endif
