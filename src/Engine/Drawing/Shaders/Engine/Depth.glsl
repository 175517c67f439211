// Depth as seen from the sun, for shadow maps.
#ifdef VERTEX
void main() {
    gl_Position = _ViewProjection * vec4(place(), 1);
}
#endif

#ifdef FRAGMENT
void main() {
}
#endif
