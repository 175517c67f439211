namespace Ironvale.Engine;

/// <summary>A shader with property values. Changing the shader keeps the values.</summary>
public sealed class Material : EngineObject
{
    private static readonly int s_Color = Shader.Property("_Color");

    private readonly ShaderValues m_Values = new();
    private Material? m_Origin;
    private int m_OriginVersion;
    private int m_SharedVersion;
    private Shader m_Shader;

    public Material(Shader shader) => m_Shader = shader;

    /// <summary>A missing shader is logged and replaced by a plain one.</summary>
    public Material(string shader)
    {
        Name = shader;
        m_Shader = Find(shader);
    }

    public Shader Shader
    {
        get => m_Shader;
        set
        {
            if (m_Shader == value)
                return;
            m_Shader = value;
            Version++;
            m_SharedVersion++;
        }
    }

    /// <summary>Incremented on every change.</summary>
    internal int Version { get; private set; }

    /// <summary>Materials with the same key differ only in per-instance values and can share a draw call.</summary>
    internal Material BatchKey =>
        m_Origin.Exists() && m_SharedVersion == 0 && m_OriginVersion == m_Origin.m_SharedVersion ? m_Origin : this;

    /// <summary>Transparent objects are drawn after all opaque ones.</summary>
    public bool IsTransparent => Shader.Blend != Blend.None;

    /// <summary>Whether it is opaque but has an alpha. This marks the pixels of a figure, around which Engine/Contours draws a line.</summary>
    internal bool IsMark => !IsTransparent && m_Values.TryGet(s_Color, out Vector4 color) && color.W < 1;

    internal ShaderValues Values => m_Values;

    private static Shader Find(string name)
    {
        if (Shader.Find(name) is { } shader)
            return shader;
        Log.Error($"[Material] There is no shader \"{name}\"");
        return Shader.Find("Engine/Plain")!;
    }

    public float GetFloat(int property) => GetVector(property).X;

    public Color GetColor(int property) => (Color)GetVector(property);

    public Vector4 GetVector(int property) => m_Values.TryGet(property, out Vector4 value) ? value : DefaultOf(property);

    public Texture? GetTexture(int property) => m_Values.Texture(property);

    public void SetFloat(int property, float value) => SetVector(property, new Vector4(value));

    public void SetColor(int property, Color value) => SetVector(property, value);

    public void SetVector(int property, Vector4 value)
    {
        if (m_Values.TryGet(property, out Vector4 before) && before == value)
            return;
        m_Values.Set(property, value);
        MarkChanged(property);
    }

    public void SetTexture(int property, Texture? value)
    {
        if (m_Values.Texture(property) == value)
            return;
        m_Values.Set(property, value);
        MarkChanged(property);
    }

    /// <summary>Sets a texture's uv offset.</summary>
    public void SetOffset(int texture, Vector2 value)
    {
        Vector4 placement = GetPlacement(texture);
        SetVector(Shader.PlacementOf(texture), placement with { Z = value.X, W = value.Y });
    }

    public Color GetColor(string name) => GetColor(Shader.Property(name));

    public void SetFloat(string name, float value) => SetFloat(Shader.Property(name), value);

    public void SetColor(string name, Color value) => SetColor(Shader.Property(name), value);

    public void SetVector(string name, Vector4 value) => SetVector(Shader.Property(name), value);

    public void SetTexture(string name, Texture? value) => SetTexture(Shader.Property(name), value);

    public Material Copy()
    {
        Material kind = BatchKey;
        var copy = new Material(Shader) { Name = Name, m_Origin = kind, m_OriginVersion = kind.m_SharedVersion, HasOwnValues = HasOwnValues };
        copy.m_Values.CopyFrom(m_Values);
        return copy;
    }

    /// <summary>Whether any per-instance value other than the first has been set.</summary>
    internal bool HasOwnValues { get; private set; }

    /// <summary>Writes the values that may differ between instances in one draw call.</summary>
    internal void WriteInstanceValues(Span<Vector4> values)
    {
        int[] each = Shader.InstanceProperties;
        values[0] = Vector4.One;
        for (int i = 0; i < each.Length; i++)
            values[i] = GetVector(each[i]);
    }

    private void MarkChanged(int property)
    {
        Version++;
        int own = Array.IndexOf(Shader.InstanceProperties, property);
        HasOwnValues |= own > 0;
        if (own < 0)
            m_SharedVersion++;
    }

    private Vector4 GetPlacement(int texture) =>
        m_Values.TryGet(Shader.PlacementOf(texture), out Vector4 placement) ? placement : new Vector4(1, 1, 0, 0);

    private Vector4 DefaultOf(int property)
    {
        if (Shader.Globals.TryGet(property, out Vector4 global))
            return global;
        foreach (ShaderUniform uniform in Shader.Source.Uniforms)
        {
            if (uniform.Property == property)
                return uniform.Default;
        }

        return Vector4.Zero;
    }
}
