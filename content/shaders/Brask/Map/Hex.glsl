// An area in the hex overlay: its state's colour, and in alpha whether it is veiled (0.3), in view (0.6) or selected (1).
#pragma cull off
uniform vec4 _Color = vec4(1);
uniform float _Veiled = 0;
uniform float _Selected = 0;

#ifdef VERTEX
void main() {
    gl_Position = _ViewProjection * vec4(place(), 1);
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    color = vec4(_Color.rgb, max(_Selected, .6 - .3 * _Veiled));
}
#endif
