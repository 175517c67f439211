// Reads the hex overlay. It is sampled at the centres of the hexagons only, so borders stay sharp at any zoom.
uniform sampler2D _BraskHexTex;
uniform float _BraskHexScale = 0;
uniform float _MapOverview = 0;     // 1 where one looks at the whole sea, to see who holds what

const float HALF_WIDTH = 1.3;

// How much an area stands out: out of the radar's reach, a camp that can't be attacked yet, held or for sale, to be attacked, and selected.
const float VEILED = .3, CLOSED = .45, HELD = .6, OPEN = .8, SELECTED = 1.;

struct Area {
    vec4 state;     // colour and presence, which is 0 on the open sea
    vec2 center;
    vec2 outwards;  // towards the nearest border
    float inside;   // distance from that border
};

vec4 stateAt(vec2 center) {
    return textureLod(_BraskHexTex, center * _BraskHexScale + .5, 0.);
}

Area areaAt(vec2 p) {
    // The centres form two interleaved rectangular grids.
    const vec2 period = vec2(2., 3.4641016) * HALF_WIDTH;
    vec2 even = p - period * round(p / period), odd = p - period * (floor(p / period) + .5);
    vec2 way = dot(even, even) < dot(odd, odd) ? even : odd, folded = abs(way);
    vec2 side = folded.x > dot(folded, vec2(.5, .8660254)) ? vec2(1, 0) : vec2(.5, .8660254);
    return Area(stateAt(p - way), p - way, side * sign(way), HALF_WIDTH - dot(folded, side));
}

float has(vec4 state, float presence) {
    return step(abs(state.a - presence), .07);
}
