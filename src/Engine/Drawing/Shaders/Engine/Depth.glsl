// Depth as seen from the sun, for shadow maps. Light passes through what glows, or an eyeshade would darken the whole face.
#ifdef VERTEX
void main() {
    gl_Position = vertexUv.x > 0. ? vec4(0, 0, 2, 1) : _ViewProjection * vec4(place(), 1);
}
#endif

#ifdef FRAGMENT
void main() {
}
#endif
