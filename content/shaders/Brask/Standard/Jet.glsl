// A jet from a nozzle: layers around y, from the outermost to the core. Waves run along it, its outline is soft and its end torn.
#pragma blend alpha
#pragma each _Color
#include "Brask/Light.glsl"
uniform vec4 _CameraPosition;
uniform float _Lick = .5;

varying vec3 seen;
varying float facing;       // 0 at the outline
varying float side;
varying float along;

#ifdef VERTEX
void main() {
    vec3 place = vertexPosition, outward = vec3(place.x, 0, place.z);
    along = place.y;
    float turn = atan(place.z, place.x + .0001);
    float lick = _Lick * min(along * 2., 1.) * (sin(turn * 2. + along * 15. - _Time.x * 31.) * .6 + sin(turn * 3. - along * 24. + _Time.x * 43.) * .5);
    place.xz = place.xz * (1. + lick) + vec2(sin(along * 7. - _Time.x * 16.), cos(along * 8. - _Time.x * 13.)) * _Lick * along * along * .3;
    place.y += lick * along * .3;
    vec3 world = vec4(place, 1) * placement(), axis = placeDirection(vec3(0, 1, 0)), view = _CameraPosition.xyz - world;
    view = normalize(view - axis * dot(view, axis));
    outward = placeDirection(outward + vec3(0, .0001, 0));
    facing = dot(outward, view);
    side = dot(outward, cross(axis, view));

    gl_Position = _ViewProjection * vec4(world, 1);
    seen = mix(tone(vertexColor.rgb * vertexColor.rgb * vertexUv.x * 3.), _FogColor.rgb, fogAt(gl_Position.w));
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    // Tongues that run along the outline, each narrowing towards its tip.
    float tongue = fract(along * 5. - _Time.x * 7. + side * .3) * _Lick * min(along * 3., 1.);
    color = vec4(seen, smoothstep(tongue, tongue + .4, facing) * (1. - smoothstep(.8, 1.1, along + tongue * .3)));
}
#endif
