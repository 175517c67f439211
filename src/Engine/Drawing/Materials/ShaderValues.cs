namespace Ironvale.Engine;

/// <summary>Property values of one material, or the global ones. Numbers and colours are stored as vectors.</summary>
public sealed class ShaderValues
{
    private readonly Dictionary<int, Vector4> m_Vectors = [];
    private readonly Dictionary<int, Texture> m_Textures = [];
    private readonly Dictionary<int, Matrix4x4> m_Matrices = [];
    private readonly Dictionary<int, Vector4[]> m_Lists = [];

    public void Set(int property, Vector4 value) => m_Vectors[property] = value;

    public void Set(int property, Matrix4x4 value) => m_Matrices[property] = value;

    /// <summary>The array is not copied: changes to its elements show in the next frame.</summary>
    public void Set(int property, Vector4[] value) => m_Lists[property] = value;

    public void Set(int property, Texture? value)
    {
        if (value == null)
            m_Textures.Remove(property);
        else
            m_Textures[property] = value;
    }

    public bool TryGet(int property, out Vector4 value) => m_Vectors.TryGetValue(property, out value);

    public bool TryGet(int property, out Matrix4x4 value) => m_Matrices.TryGetValue(property, out value);

    public Vector4[]? List(int property) => m_Lists.GetValueOrDefault(property);

    /// <summary>Null if it was never set or has been destroyed.</summary>
    public Texture? Texture(int property) =>
        m_Textures.TryGetValue(property, out Texture? texture) && texture.Exists() ? texture : null;

    public void CopyFrom(ShaderValues other)
    {
        Copy(other.m_Vectors, m_Vectors);
        Copy(other.m_Textures, m_Textures);
        Copy(other.m_Matrices, m_Matrices);
        Copy(other.m_Lists, m_Lists);
    }

    public void Clear()
    {
        m_Vectors.Clear();
        m_Textures.Clear();
        m_Matrices.Clear();
        m_Lists.Clear();
    }

    private static void Copy<T>(Dictionary<int, T> from, Dictionary<int, T> to)
    {
        to.Clear();
        foreach ((int property, T value) in from)
            to[property] = value;
    }
}
