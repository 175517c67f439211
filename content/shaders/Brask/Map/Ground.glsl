// The land of the world map. Each area glows in its state's colour towards its border; veiled ones are grey.
#include "Brask/Light.glsl"
#include "Brask/Map/Areas.glsl"
uniform sampler2D _MainTex;

varying vec2 uv;
varying vec2 ground;
varying vec3 ambient;
varying vec3 sunlit;
varying vec3 shadowPlace;

#ifdef VERTEX
void main() {
    vec3 world = place(), normal = placeDirection(vertexNormal);
    uv = vertexUv;
    ground = world.xz;
    ambient = mix(_ShadowColor.rgb * _PrimaryBounce, _SecondaryLightColor.rgb * _SecondaryIntensity, normal.y * .5 + .5) * 1.15;
    sunlit = sunLight(normal, 1.) * .86;
    shadowPlace = shadowPlaceOf(world, normal);
    gl_Position = _ViewProjection * vec4(world, 1);
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    vec3 paint = texture(_MainTex, uv).rgb;
    Area area = areaAt(ground);
    float glow = smoothstep(.7, .02, area.inside), open = has(area.state, OPEN), closed = has(area.state, CLOSED);
    float tint = .04 + .1 * open + (.36 + .2 * open - .2 * closed) * glow * glow;
    tint = mix(tint, max(tint, .36), _MapOverview * (has(area.state, HELD) + open));
    vec3 tinted = mix(paint, area.state.rgb, tint * step(.1, area.state.a));
    vec3 grey = mix(paint, dot(paint, vec3(.333)) * vec3(.84, .90, 1.08), .55);
    paint = mix(tinted, grey, has(area.state, VEILED));
    float shade = texture(_SunStaticMap, shadowPlace) * texture(_SunMovingMap, shadowPlace);
    color = vec4(tone(paint * paint * (ambient + sunlit * shade)), 1);
}
#endif
