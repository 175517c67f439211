// Round holes in buildings, through which one sees who is behind them, and the ground there.
// The middle and the radius in pixels, and how far it is from the camera over the ground. Those without a radius don't count.
uniform vec4 _Cutaways[16];
uniform vec4 _CutawayRise;       // how much the line of sight rises with each pixel, and the row of pixels in which it is the camera's direction
uniform vec4 _CameraPosition;

// Floors up to this height, in metres, stay: somebody may stand on them.
const float floors = .35;

// The width of the shade around a hole, as a share of its radius, and how dark it is
const float shade = .25, darkest = .7;

// Shades the edge of a hole, and discards what is in it.
vec3 cutAway(vec3 color) {
    vec3 way = (_CameraForward.xyz + _CutawayRise.xyz * (gl_FragCoord.y - _CutawayRise.w)) / gl_FragCoord.w;
    float far = dot(way.xz, normalize(_CameraForward.xz)), nearest = 9.;
    if (_CameraPosition.y + way.y < floors)
        return color;
    for (int i = 0; i < 16; i++) {
        vec4 hole = _Cutaways[i];
        if (hole.z > 0. && far < hole.w)
            nearest = min(nearest, distance(gl_FragCoord.xy, hole.xy) / hole.z);
    }
    if (nearest < 1.)
        discard;
    return color * mix(darkest, 1., smoothstep(1., 1. + shade, nearest));
}
