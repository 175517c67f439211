namespace Ironvale.Engine;

/// <summary>The types of values that shaders take. The first four are as many numbers long as they say.</summary>
internal enum UniformKind
{
    Float = 1,
    Vector2 = 2,
    Vector3 = 3,
    Vector4 = 4,
    Matrix,
    Texture,

    /// <summary>A texture of distances that answers how much of a point is lit.</summary>
    ShadowMap,
}
