// A passage from camp to camp, on the water: dots where it is still closed, golden dashes that run to the next camp, and a lit wake where
// the player has won.
#pragma blend alpha
uniform vec4 _Time;
uniform float _Stage = 0;   // 0 ahead, 1 next, 2 won

const vec3 PALE = vec3(.86, .97, .96), GOLD = vec3(1., .80, .25), WAKE = vec3(.93, 1., .97), GLOW = vec3(.35, .95, .85);

varying vec2 seat;          // metres along the passage, and from its middle
varying float ends;         // its length

#ifdef VERTEX
void main() {
    seat = vertexUv;
    ends = vertexUv2.x;
    gl_Position = _ViewProjection * vec4(place(), 1);
}
#endif

#ifdef FRAGMENT
out vec4 color;

// A dash with round ends, once in each period.
float dash(float period, float span, float radius, float soft, float shift) {
    float along = mod(seat.x - shift, period) - period * .5;
    return smoothstep(radius + soft, radius - soft, length(vec2(max(abs(along) - span, 0.), seat.y)));
}

void main() {
    float soft = max(fwidth(seat.y) * .7, .008), margin = smoothstep(.0, .2, seat.x) * smoothstep(ends, ends - .2, seat.x);
    if (_Stage < .5) {
        color = vec4(PALE, .55 * margin * dash(.62, .0, .06, soft, 0.));
    } else if (_Stage < 1.5) {
        float mark = dash(.8, .17, .085, soft, _Time.x * .45), rim = dash(.8, .17, .14, soft, _Time.x * .45);
        float halo = .38 * smoothstep(.42, .0, abs(seat.y));
        color = vec4(mix(GOLD * .45, GOLD * 1.05, mark), margin * max(max(mark, rim * .55), halo * (1. - rim)));
        color.rgb = mix(GOLD, color.rgb, step(.01, rim));
    } else {
        float wave = .035 * sin(seat.x * 2.1 + _Time.x * .9) + .02 * sin(seat.x * 5.3 - _Time.x * 1.3);
        float line = smoothstep(.055 + soft, .055 - soft, abs(seat.y - wave)), halo = .34 * smoothstep(.34, 0., abs(seat.y - wave));
        color = vec4(mix(GLOW, WAKE, line), margin * max(line * .92, halo));
    }
}
#endif
