// The ribbons around the areas, drawn over land and water: wide where states differ, white around the selection. The radar's pulse
// runs along them. They stay level with the land across beaches, whose slope would bend them.
#pragma blend alpha
#include "Brask/Map/Areas.glsl"
uniform float _Level = 0;
uniform vec4 _MapPulsePosition;
uniform vec4 _Time;

// The view from above shortens distances to the north, so the slanted sides of an area need wider ribbons to look like the upright ones.
const float SLANTED = .85;

varying vec2 ground;

#ifdef VERTEX
void main() {
    vec3 world = place();
    ground = world.xz;
    gl_Position = _ViewProjection * vec4(world.x, max(world.y, _Level + vertexUv2.x) + .03, world.z, 1);
}
#endif

#ifdef FRAGMENT
out vec4 color;

float band(float distance, float from, float to, float soft) {
    return smoothstep(from - soft, from + soft, distance) * smoothstep(to + soft, to - soft, distance);
}

void main() {
    float soft = fwidth(ground.y) * .6;
    Area area = areaAt(ground);
    if (area.state.a < .1 || area.inside > .25)
        discard;
    vec2 folded = abs(ground - area.center);
    float inside = min(HALF_WIDTH - folded.x, (HALF_WIDTH - dot(folded, vec2(.5, .8660254))) * SLANTED);

    vec4 beyond = stateAt(area.center + area.outwards * 2. * HALF_WIDTH);
    // What an invader holds within a realm has its own frontier, so that the realm stays one shape.
    float enclave = has(area.state, HELD) * (has(beyond, OPEN) + has(beyond, SELECTED));
    float frontier = step(.05, distance(beyond, area.state)) * (1. - enclave);
    float quiet = has(area.state, VEILED) + has(area.state, CLOSED), open = has(area.state, OPEN);
    if (has(area.state, SELECTED) > 0.) {
        float width = mix(.13, .04, has(beyond, SELECTED));
        color = vec4(mix(vec3(.03, .09, .11), vec3(1), band(inside, .03, width + .03, soft)), band(inside, -1., width + .07, soft));
        return;
    }

    float veiled = has(area.state, VEILED);
    float width = mix(.012 + .038 * veiled, (mix(.11, .045, quiet) + .045 * open) * (1. + .6 * _MapOverview), frontier);
    float pulse = smoothstep(1.4, 0., abs(distance(ground, _MapPulsePosition.xz) - fract(_Time.x / 7.) * 42. + 2.));
    float ribbon = band(inside, mix(-1., .025, frontier), .025 * frontier + width, soft), rim = band(inside, -1., .045 + .055 * open + width, soft);
    vec3 bright = mix(area.state.rgb, vec3(1), max(.55 * pulse, open * (.12 + .12 * sin(_Time.x * 3.))));
    bright = mix(bright, vec3(.93, .97, 1), veiled);
    float strength = mix(mix(.4, .95, frontier), .28 + .25 * veiled, quiet);
    // Gold would drown in yellow ground without a dark line beside it.
    vec3 shade = area.state.rgb * mix(.25, .1, open);
    color = vec4(mix(shade, bright, ribbon), max(ribbon * strength, rim * (.22 + .74 * open) * frontier * (1. - quiet)));
}
#endif
