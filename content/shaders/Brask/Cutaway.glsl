// Round holes in buildings, through which one sees who is behind them, and the ground there. A ghost of the building stays in them.
// The middle in pixels, one divided by the square of the radius, and how far it is from the camera over the ground. A zero ends them.
uniform vec4 _Cutaways[8];
uniform vec4 _CutawayOpenings[8];  // x: how far each one is open, from 0 to 1
uniform vec4 _CutawayRise;          // how much the line of sight rises with each pixel, and the row of pixels in which it is the camera's direction
uniform vec4 _CameraPosition;

// Floors up to this height, in metres, stay: somebody may stand on them.
const float floors = .35;

// How opaque the ghost is, and how steeply the building gets whole again towards the rim
const float ghost = .4, steep = 2.1;

// How far around a hole what is there counts as before a figure, as the square of the fraction of its radius
const float around = 1.44;

// The alpha of what is before a figure: as it isn't that of surroundings, Engine/Contours draws no line where it covers the figure.
const float covering = .7;

// Returns the alpha of what is beside the holes, or of the ghost in them, and discards the other one.
float cutAway() {
    vec3 way = (_CameraForward.xyz + _CutawayRise.xyz * (gl_FragCoord.y - _CutawayRise.w)) / gl_FragCoord.w;
    float far = dot(way.xz, normalize(_CameraForward.xz)), open = 0.;
    bool covers = false;
    if (_CameraPosition.y + way.y >= floors) {
        for (int i = 0; i < 8; i++) {
            vec4 hole = _Cutaways[i];
            if (hole.z == 0.)
                break;
            vec2 aside = gl_FragCoord.xy - hole.xy;
            float away = far < hole.w ? dot(aside, aside) * hole.z : around;
            covers = covers || away < around;
            open = max(open, _CutawayOpenings[i].x * min(steep - steep * away, 1.));
        }
        open = open * open * (3. - 2. * open);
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
