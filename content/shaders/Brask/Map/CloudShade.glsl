// The soft shadow of the clouds on sea and land.
#pragma blend alpha
uniform sampler2D _CoverTex;    // distance from the rim of the clouds: red now, green at the last visit
uniform vec4 _CoverArea;        // west, south, 1 / width, 1 / depth of that texture
uniform float _Lifted = 1;      // how far the old clouds have withdrawn

varying vec2 ground;

#ifdef VERTEX
void main() {
    ground = vertexUv;
    gl_Position = _ViewProjection * vec4(place(), 1);
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    vec2 depth = texture(_CoverTex, (ground - _CoverArea.xy) * _CoverArea.zw).rg;
    color = vec4(.02, .09, .20, .5 * smoothstep(.02, .62, mix(depth.g, depth.r, _Lifted)));
}
#endif
