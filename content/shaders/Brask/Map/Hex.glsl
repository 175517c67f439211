// An area in the hex overlay: its state's colour, and in alpha how much it stands out; "Areas.glsl" names the levels.
#pragma cull off
uniform vec4 _Color = vec4(1);
uniform float _Presence = .6;

#ifdef VERTEX
void main() {
    gl_Position = _ViewProjection * vec4(place(), 1);
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    color = vec4(_Color.rgb, _Presence);
}
#endif
