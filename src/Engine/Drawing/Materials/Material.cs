namespace Ironvale.Engine;

/// <summary>A shader with values of its own. Switching the shader keeps them all.</summary>
public sealed class Material : EngineObject
{
    private readonly ShaderValues m_Values = new();
    private Material? m_Origin;
    private int m_OriginVersion;
    private int m_SharedVersion;
    private Shader m_Shader;

    public Material(Shader shader) => m_Shader = shader;

    /// <summary>A shader that is not there is reported and replaced by a plain one.</summary>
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

    /// <summary>Rises with each change.</summary>
    internal int Version { get; private set; }

    /// <summary>The material with which this one can be drawn in one call: they differ only in what each thing has for itself.</summary>
    internal Material BatchKey =>
        m_Origin.Exists() && m_SharedVersion == 0 && m_OriginVersion == m_Origin.m_SharedVersion ? m_Origin : this;

    /// <summary>See-through things are drawn after all solid ones.</summary>
    public bool IsTransparent => Shader.Blend != Blend.None;

    internal ShaderValues Values => m_Values;

    private static Shader Find(string name)
    {
        if (Shader.Find(name) is { } shader)
            return shader;
        Log.Error($"[Material] There is no shader \"{name}\"");
        return Shader.Find("Engine/Plain")!;
    }

    /// <summary>True when the material has the value or its shader asks for it.</summary>
    public bool Has(int property) =>
        m_Values.TryGet(property, out Vector4 _) || m_Values.Texture(property) != null || Shader.Has(property);

    public bool Has(string name) => Has(Shader.Property(name));

    public float GetFloat(int property) => GetVector(property).X;

    public Color GetColor(int property) => (Color)GetVector(property);

    public Vector4 GetVector(int property) => m_Values.TryGet(property, out Vector4 value) ? value : DefaultOf(property);

    public Texture? GetTexture(int property) => m_Values.Texture(property);

    public Vector2 GetOffset(int texture)
    {
        Vector4 placement = GetPlacement(texture);
        return new Vector2(placement.Z, placement.W);
    }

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

    /// <summary>Moves a texture over the surface.</summary>
    public void SetOffset(int texture, Vector2 value)
    {
        Vector4 placement = GetPlacement(texture);
        SetVector(Shader.PlacementOf(texture), placement with { Z = value.X, W = value.Y });
    }

    public float GetFloat(string name) => GetFloat(Shader.Property(name));

    public Color GetColor(string name) => GetColor(Shader.Property(name));

    public Vector4 GetVector(string name) => GetVector(Shader.Property(name));

    public Texture? GetTexture(string name) => GetTexture(Shader.Property(name));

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

    /// <summary>More than the first of the values that may differ between things drawn in one call was set.</summary>
    internal bool HasOwnValues { get; private set; }

    /// <summary>Writes the values that may differ between things drawn in one call.</summary>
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
