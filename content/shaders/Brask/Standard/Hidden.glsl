// A hidden unit looks like coloured glass: it bends the view of the ground behind it, but keeps enough of its own colours to be recognised.
// The light set brings that ground as a texture, so that no copy of the frame is needed. As a transparent shader it is drawn after the fog.
#pragma tag BraskShadowCaster
#pragma blend alpha
#pragma depth write
#include "Brask/Light.glsl"
uniform sampler2D _BakedRefractionTexture;
uniform vec4 _GroundArea = vec4(0, 0, 1, 1);    // the texture's corner and size
uniform vec4 _CameraPosition;
uniform vec4 _SeaMiddle = vec4(.035, .28, .36, 1);
uniform vec4 _Color = vec4(.62, .9, .96, 1);
uniform float _Bend = .55;      // metres

// As bright as people are in the open.
const float brightness = 1.2;

varying vec2 uv;
varying vec3 own;
varying float tint;
varying float afloat;

#ifdef VERTEX
void main() {
    vec3 world = place(), normal = placeDirection(vertexNormal), way = world - _CameraPosition.xyz;
    vec2 behind = world.xz - way.xz * (world.y / min(way.y, -.001));
    vec2 wave = sin(_Time.x * vec2(3.1, 2.3) + world.y * 7. + world.xz * 2.) * .15;
    uv = (behind - (normal.xz + wave) * _Bend - _GroundArea.xy) / _GroundArea.zw;
    float edge = 1. - max(dot(normal, -_CameraForward.xyz), 0.);
    own = tone(vertexColor.rgb * vertexColor.rgb * brightness * (ambientLight(world, normal, vertexColor.a) + sunLight(normal, vertexColor.a)));
    tint = edge * edge * (.14 + .08 * sin(_Time.x * 4. - world.y * 5.));

    // The texture has no water; the ground is at 0, and a boat lies lower.
    afloat = smoothstep(0., -.5, world.y);
    gl_Position = _ViewProjection * vec4(world, 1);
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    vec3 behind = mix(texture(_BakedRefractionTexture, uv).rgb, tone(_SeaMiddle.rgb), afloat);
    color = vec4(mix(mix(behind, own, .95), _Color.rgb, tint), 1);
}
#endif
