// What every vertex stage gets. Positions are in the world after place().
layout(location = 0) in vec3 vertexPosition;
layout(location = 1) in vec2 vertexUv;
layout(location = 2) in vec3 vertexNormal;
layout(location = 3) in vec4 vertexColor;
layout(location = 4) in vec4 vertexTangent;
layout(location = 5) in vec2 vertexUv2;

uniform mat4 _ViewProjection;

#ifdef INSTANCED
layout(location = 6) in vec4 copyX;
layout(location = 7) in vec4 copyY;
layout(location = 8) in vec4 copyZ;
layout(location = 9) in vec4 copyColor;
#elif defined(JOINTED)
uniform vec4 _Joints[192];
#else
uniform vec4 _World[3];
#endif

// The three rows that move a corner of this thing.
mat3x4 placement() {
#ifdef INSTANCED
    return mat3x4(copyX, copyY, copyZ);
#elif defined(JOINTED)
    int joint = int(vertexUv2.x) * 3;
    return mat3x4(_Joints[joint], _Joints[joint + 1], _Joints[joint + 2]);
#else
    return mat3x4(_World[0], _World[1], _World[2]);
#endif
}

vec3 place() {
    return vec4(vertexPosition, 1) * placement();
}

vec3 placeDirection(vec3 direction) {
    return normalize(vec4(direction, 0) * placement());
}
