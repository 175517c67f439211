// Round holes in buildings, through which one sees who is behind them, and the ground there. A ghost of the building stays in them.
// The middle and the radius in pixels, and how far it is from the camera over the ground. Those without a radius don't count.
uniform vec4 _Cutaways[16];
uniform vec4 _CutawayOpenings[16];  // x: how far each one is open, from 0 to 1
uniform vec4 _CutawayRise;          // how much the line of sight rises with each pixel, and the row of pixels in which it is the camera's direction
uniform vec4 _CameraPosition;

// Floors up to this height, in metres, stay: somebody may stand on them.
const float floors = .35;

// How opaque the ghost is, and the fraction of the radius from which on it gets whole again
const float ghost = .4, clear = .72;

// The alpha of what is before a figure: as it isn't that of surroundings, Engine/Contours draws no line where it covers the figure.
const float covering = .7;

// Returns the alpha of what is beside the holes, or of the ghost in them, and discards the other one.
float cutAway() {
    vec3 way = (_CameraForward.xyz + _CutawayRise.xyz * (gl_FragCoord.y - _CutawayRise.w)) / gl_FragCoord.w;
    float far = dot(way.xz, normalize(_CameraForward.xz)), open = 0.;
    bool covers = false;
    if (_CameraPosition.y + way.y >= floors) {
        for (int i = 0; i < 16; i++) {
            vec4 hole = _Cutaways[i];
            float away = hole.z > 0. && far < hole.w ? distance(gl_FragCoord.xy, hole.xy) / hole.z : 9.;
            covers = covers || away < 1.2;
            open = max(open, _CutawayOpenings[i].x * smoothstep(1., clear, away));
        }
    }
#ifdef GHOST
    if (open == 0.)
        discard;
    return mix(1., ghost, open);
#else
    if (open > 0.)
        discard;
    return covers ? covering : 1.;
#endif
}
