namespace Ironvale.Engine;

/// <summary>The types of uniforms. The numeric value of the first four is their component count.</summary>
internal enum UniformKind
{
    Float = 1,
    Vector2 = 2,
    Vector3 = 3,
    Vector4 = 4,
    Matrix,
    Texture,

    /// <summary>A depth texture sampled with comparison, which yields how much of a point is lit.</summary>
    ShadowMap,
}
