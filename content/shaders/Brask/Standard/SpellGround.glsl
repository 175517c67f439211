// What spells lay on the ground, in the light and the shadows of the island. The alpha of its colour tells how far it has got: from 1 on, it bursts
// out of the middle; at "landed" it lies there; at "worn" its drifts have sunk into the rim and its pieces have flown off, and only a tint is left; and
// at 0 this has gone as well. Red tells how fast pieces go round, green how much they bounce rather than float, and blue how high.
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
const float landed = .65, worn = .3;
// By its beat, the tint of the ground is told from what lies still, that from single pieces, and these from pieces that fly. Below this
// opacity, it is the shadow of one.
const float firstStill = .02, firstPiece = .08, firstAloft = .32, shade = .5;
// Radians per second and radii at full colour, and the least height
const float fastest = 3., highest = .5, lowest = .08;
// Radians by which they rock about their middles, whose distance is the sway of the model
const float steepest = .7;
// By how much nearer shadows lie than the sun would cast them: apart from their pieces, they look like faint ones.
const float near = .4;
// Radii by which pieces hop, fly as they arrive, and fly off
const float hop = .035, thrown = .25, gone = .12;
// How long each piece takes to go, of the time in which all do
const float going = .45;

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
    float beat = vertexUv.x * 90., reach = length(vertexPosition.xz), state = each(0).a;
    float burst = max(state - landed, 0.) / (1. - landed), wear = 1. - clamp((state - worn) / (landed - worn), 0., 1.);
    bool isPiece = vertexUv.x > firstPiece, isAloft = vertexUv.x > firstAloft, stays = vertexUv.x < firstStill;
    float ended = stays ? 1. - min(state / worn, 1.) : clamp((wear - fract(beat * 3.1) * (1. - going)) / going, 0., 1.);
    vec2 way = vertexPosition.xz / max(reach, .001);
    float creep = .03 * sin(atan(way.y, way.x) * 5. + _Time.x * 1.6) * (1. - reach), height = 0.;
    vec3 normal = vertexNormal;
    if (isAloft) {
        float turn = _Time.x * fastest * each(0).r, leap = fract(_Time.x * (.9 + .4 * fract(beat * 3.7)) + beat);
        float tilt = steepest * sin(_Time.x * 2.6 + beat * 3.), off = vertexUv.y > 0. ? reach - vertexUv.y : 0.;
        way = way * cos(turn) + vec2(-way.y, way.x) * sin(turn);
        normal = vec3(-way.x * sin(tilt), cos(tilt), -way.y * sin(tilt));
        height = highest * each(0).b * mix(.6 + .4 * sin(_Time.x * 1.9 + beat), 4. * leap * (1. - leap), each(0).g);
        height = lowest + height * (.5 + fract(beat)) + off * sin(tilt);
        reach += off * (cos(tilt) - 1.);
    } else {
        float stirred = max(sin(_Time.x * 2.4 + beat), 0.);
        height = hop * (.5 + fract(beat)) * stirred * stirred;
    }
    height += (thrown * burst * (1. - burst) + gone * ended) * (.5 + fract(beat));
    float moved = stays ? 0. : smoothstep(0., .9, ended);
    float now = mix(pow(reach, 1. + (isPiece ? 3. : .8) * burst) + (stays ? 0. : creep), isPiece ? reach * 1.2 : .96, moved);
    float shown = smoothstep(1., isAloft ? .8 : .3, ended);
    vec3 world = vec4(way.x * now, vertexPosition.y, way.y * now, 1) * placement();
    float risen = isPiece ? (vec4(0, height, 0, 0) * placement()).y : 0.;
    world += risen * (isAloft && vertexColor.a < shade ? vec3(-_PrimaryLightDir.x, 0, -_PrimaryLightDir.z) / _PrimaryLightDir.y * near : vec3(0, 1, 0));
    normal = placeDirection(normal);
    vec3 color = vertexColor.rgb * vertexColor.rgb;
    // Light sweeps over it.
    float glint = smoothstep(.12, 0., abs(fract(dot(world.xz, vec2(.07, .05)) + (isPiece ? beat * .1 : 0.) - _Time.x * .3) - .5));
    color *= 1. + .5 * glint + (isPiece ? .5 : 0.) * burst;
    shadowPlace = shadowPlaceOf(world, normal);
    gl_Position = _ViewProjection * vec4(world, 1);
    ambientAndFog = vec4(color * (groundAmbient(normal) + flashes(world, normal).rgb), fogAt(gl_Position.w));
    // Nothing lies on water.
    float dry = isAloft ? 1. : smoothstep(water * .8, water * .4, heightAt(world.xz));
    sunlitAndAlpha = vec4(color * sunLight(normal, 1.), vertexColor.a * shown * dry);
    vec4 nearer = _ViewProjection * vec4(surfaceBehind(world) + normalize(_CameraPosition.xyz - world) * pull, 1);
    gl_Position.z = nearer.z / nearer.w * gl_Position.w;
    // What has gone covers no pixels.
    if (shown <= 0.)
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
