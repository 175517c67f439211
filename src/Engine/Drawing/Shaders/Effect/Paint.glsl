// Light, marks on the ground, shots: whatever covers and whatever adds light share a draw call.
#pragma blend over
#pragma cull off
uniform sampler2D _MainTex;
varying vec2 uv;
varying vec4 tint;
varying float light;
varying float heat;

#ifdef VERTEX
void main() {
    uv = vertexUv;
    tint = vertexColor;
    light = vertexUv2.y;
    heat = vertexUv2.x;
    gl_Position = _ViewProjection * vec4(place(), 1);
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    vec4 paint = texture(_MainTex, uv);
    float alpha = paint.a * tint.a;

    // What glows is white where it is hottest, whatever its color, and cools as it fades.
    vec3 glowing = mix(tint.rgb, vec3(1., .99, .93), paint.r * smoothstep(.4, 1., tint.a));
    color = vec4(mix(paint.rgb * tint.rgb, glowing, heat) * alpha, alpha * (1. - light));
}
#endif
