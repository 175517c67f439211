// A line with a dark rim over everything else: the ring of a weapon range, or with _Straight a bar across it.
// The model is a flat strip 0.2 wide; it is drawn _Width metres wide however it is scaled.
#pragma blend alpha
#pragma depth off
uniform vec4 _Color = vec4(1);
uniform float _Width = .24;
uniform float _Straight = 0;
uniform float _Lift = 0;    // hidden only by what would hide a line so many metres higher

varying float across;

#ifdef VERTEX
void main() {
    vec3 side = _Straight > .5 ? vec3(0, 0, 1) : normalize(vertexPosition * vec3(1, 0, 1));
    vec3 middle = _Straight > .5 ? vec3(vertexPosition.x, 0, 0) : side;
    across = dot(vertexPosition - middle, side) * 10.;
    vec3 world = vec4(middle, 1) * placement() + placeDirection(side) * across * _Width * .5;
    gl_Position = _ViewProjection * vec4(world, 1);
    vec4 higher = _ViewProjection * vec4(world + vec3(0, _Lift, 0), 1);
    gl_Position.z = higher.z / higher.w * gl_Position.w;
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    float away = abs(across), soft = fwidth(across);
    float core = 1. - smoothstep(.55 - soft * .5, .55 + soft * .5, away);
    color = mix(vec4(.03, .08, .1, .55 * (1. - smoothstep(1. - soft, 1., away))), _Color, core);
}
#endif
