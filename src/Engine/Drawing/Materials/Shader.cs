namespace Ironvale.Engine;

/// <summary>
/// A GLSL shader, loaded by name from a text file. Uniforms take their values from the material, then from the globals, then from the
/// defaults in the source.
/// </summary>
public sealed class Shader : EngineObject
{
    public const int FULL_LOD = 200;

    /// <summary>The maximum number of values in "#pragma each".</summary>
    internal const int MAX_INSTANCE_VALUES = 7;

    private static readonly Dictionary<string, Shader?> s_Known = [];
    private static readonly Dictionary<string, int> s_Properties = [];
    private static readonly List<int> s_Placements = [0];

    private Shader(string name, ShaderSource source)
    {
        Name = name;
        Source = source;
        Blend = Enum.TryParse(source.Setting("blend"), ignoreCase: true, out Blend blend) ? blend : Blend.None;
        Tag = source.Setting("tag") ?? "";
        Passes = int.TryParse(source.Setting("passes"), out int passes) ? passes : 1;
        InstanceProperties = [.. (source.Setting("each") ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Property).Take(MAX_INSTANCE_VALUES)];
        OptionalTexture = source.Setting("optional") is { } optional ? Property(optional.Trim()) : 0;
        HasTilted = source.Setting("variant")?.Trim() == "tilted";
        HasFigures = source.Setting("variant")?.Trim() == "figures";
        ShowsMovingShadows = source.Uniforms.Any(static uniform => uniform.Name == "_SunMovingMap");
        HasCutaways = source.Uniforms.Any(static uniform => uniform.Name == Cutaways.HOLES);
        IsOnlyReplaced = source.Setting("draw") == "replaced";
        IsBelowAll = source.Setting("draw") == "last";
        IsTwoSided = source.Setting("cull") == "off";
        DrawsBackFaces = source.Setting("cull") == "front";
        TestsDepth = source.Setting("depth") != "off";
        WritesDepth = TestsDepth && (source.Setting("depth") is { } depth ? depth == "write" : Blend == Blend.None);
    }

    /// <summary>The folders searched for the game's shader files.</summary>
    public static List<string> Folders { get; } = [Path.Combine(AppContext.BaseDirectory, "content", "shaders")];

    /// <summary>Values used by all shaders unless the material overrides them.</summary>
    public static ShaderValues Globals { get; } = new();

    /// <summary>Shaders read it as LOD, and leave out details below <see cref="FULL_LOD"/>. A change recompiles them.</summary>
    public static int MaximumLod { get; set; } = FULL_LOD;

    public Blend Blend { get; }

    /// <summary>Cameras with a replacement shader draw only objects whose shader has the matching tag.</summary>
    public string Tag { get; }

    public int Passes { get; }

    internal ShaderSource Source { get; }

    /// <summary>The properties that may differ between instances in one draw call.</summary>
    internal int[] InstanceProperties { get; }

    /// <summary>While this global texture is set, variants with the define OPTIONAL are used; 0 if there is none.</summary>
    internal int OptionalTexture { get; }

    /// <summary>Whether it has a variant for sprites that lie askew on the screen.</summary>
    internal bool HasTilted { get; }

    /// <summary>Whether <see cref="Material.IsMark">marked</see> figures are drawn by a variant with the define FIGURE.</summary>
    internal bool HasFigures { get; }

    /// <summary>Whether there is a variant with the define QUIET for what has no such shadow on it.</summary>
    internal bool ShowsMovingShadows { get; }

    /// <summary>Whether there is a variant with the define CUTAWAY for what one sees people through.</summary>
    internal bool HasCutaways { get; }

    /// <summary>Seen only by cameras that replace it.</summary>
    internal bool IsOnlyReplaced { get; }

    /// <summary>Drawn after the other opaque objects, which hide much of it.</summary>
    internal bool IsBelowAll { get; }

    internal bool IsTwoSided { get; }

    /// <summary>Draws back faces only.</summary>
    internal bool DrawsBackFaces { get; }

    internal bool TestsDepth { get; }

    internal bool WritesDepth { get; }

    /// <summary>Its compiled variants.</summary>
    internal GpuPrograms? Gpu { get; set; }

    /// <summary>Returns null if there is no such shader file.</summary>
    public static Shader? Find(string name)
    {
        if (!s_Known.TryGetValue(name, out Shader? shader))
            s_Known[name] = shader = ShaderSource.Find(name) is { } source ? new Shader(name, source) : null;
        return shader;
    }

    /// <summary>Returns the id of a property, for materials and globals. Cache the result.</summary>
    public static int Property(string name)
    {
        if (!s_Properties.TryGetValue(name, out int property))
        {
            s_Properties[name] = property = s_Properties.Count + 1;
            s_Placements.Add(0);
        }

        return property;
    }

    /// <summary>Returns the property that holds a texture's scale (x, y) and offset (z, w).</summary>
    internal static int PlacementOf(int texture)
    {
        if (s_Placements[texture] == 0)
            s_Placements[texture] = Property(s_Properties.First(p => p.Value == texture).Key + "_ST");
        return s_Placements[texture];
    }

    public static void SetGlobal(string name, float value) => Globals.Set(Property(name), new Vector4(value));

    public static void SetGlobal(string name, Color value) => Globals.Set(Property(name), value);

    public static void SetGlobal(string name, Vector3 value, float w = 0) => Globals.Set(Property(name), new Vector4(value, w));

    public static void SetGlobal(string name, Vector4 value) => Globals.Set(Property(name), value);

    public static void SetGlobal(string name, Vector4[] value) => Globals.Set(Property(name), value);

    public static void SetGlobal(string name, Texture? value) => Globals.Set(Property(name), value);

    /// <summary>Whether the shader declares the property.</summary>
    public bool Has(int property)
    {
        foreach (ShaderUniform uniform in Source.Uniforms)
        {
            if (uniform.Property == property)
                return true;
        }

        return false;
    }

    /// <summary>Clears the shader cache, so that changed files are reloaded; materials keep their values.</summary>
    internal static void Reset()
    {
        s_Known.Clear();
        Globals.Clear();
    }
}
