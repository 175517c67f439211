/*
 * Compiles one variant of a shader, for one pass and vertex mode, and feeds it the values of a
 * material. The constructor picks the variant's words, compiles both stages and collects a slot
 * for each uniform the program really has; Use then binds the program and uploads what the slots
 * need. A value comes from the material, else from Shader.Globals, else from a fallback. All
 * instances share s_Current, which mirrors the bound program, so code that causes another to be
 * bound must call Invalidate.
 */
using System.Text;
using Raylib_cs;

namespace Ironvale.Engine;

/// <summary>A compiled shader program. Caches its uniform values, so that only changes are uploaded.</summary>
internal sealed unsafe class GpuProgram
{
    private static GpuProgram? s_Current;

    private readonly uint m_Id;
    private readonly Slot[] m_Slots;

    public GpuProgram(Shader shader, int pass, VertexMode mode, bool hasOptional)
    {
        // Words that switch on parts of the shader source. They add up: GhostOwn is pooled, has
        // its own values, and needs the cutaway code as well as the ghost code. Modes not listed,
        // such as World, get none.
        List<string> variant = mode switch
        {
            VertexMode.Tilted => ["TILTED"],
            VertexMode.Pooled => ["POOLED"],
            VertexMode.PooledOwn => ["POOLED", "OWN_VALUES"],
            VertexMode.Quiet => ["POOLED", "QUIET"],
            VertexMode.QuietOwn => ["POOLED", "OWN_VALUES", "QUIET"],
            VertexMode.CutAway => ["POOLED", "CUTAWAY"],
            VertexMode.CutAwayOwn => ["POOLED", "OWN_VALUES", "CUTAWAY"],
            VertexMode.Ghost => ["POOLED", "CUTAWAY", "GHOST"],
            VertexMode.GhostOwn => ["POOLED", "OWN_VALUES", "CUTAWAY", "GHOST"],
            VertexMode.Figure => ["POOLED", "FIGURE"],
            VertexMode.FigureOwn => ["POOLED", "OWN_VALUES", "FIGURE"],
            _ => [],
        };
        if (hasOptional)
            variant.Add("OPTIONAL");
        fixed (byte* vertex = Text(shader.Source.Stage("VERTEX", pass, variant)))
        fixed (byte* fragment = Text(shader.Source.Stage("FRAGMENT", pass, variant)))
            m_Id = Rlgl.LoadShaderCode((sbyte*)vertex, (sbyte*)fragment);
        // Raylib can return its default program instead of 0 when compiling fails, so both count
        // as failure. It is only logged, and the object stays in use.
        if (m_Id == 0 || m_Id == Rlgl.GetShaderIdDefault())
            Log.Error($"[GpuProgram] Shader {shader.Name} does not compile");
        m_Slots = FindSlots(shader.Source.Uniforms);
    }

    /// <summary>Drops the cached binding after other code has changed the GPU state.</summary>
    public static void Invalidate() => s_Current = null;

    /// <summary>
    /// Call it before each draw, after the render state is applied, since a change of blend mode
    /// drops the binding. Calling it again with the same values is cheap for vectors and matrices,
    /// which are compared with the last upload.
    /// </summary>
    public void Use(Material material)
    {
        if (s_Current != this)
            Rlgl.EnableShader(m_Id);
        s_Current = this;
        foreach (Slot slot in m_Slots)
            Upload(slot, material.Values);
    }

    private static void Upload(Slot slot, ShaderValues own)
    {
        ShaderUniform uniform = slot.Uniform;
        if (uniform.Kind is UniformKind.Texture or UniformKind.ShadowMap)
            UploadTexture(slot, own.Texture(uniform.Property) ?? Shader.Globals.Texture(uniform.Property));
        else if (uniform.Kind == UniformKind.Matrix)
            UploadMatrix(slot, own);
        else if (uniform.Length > 1)
            UploadArray(slot, own.List(uniform.Property) ?? Shader.Globals.List(uniform.Property));
        else if (own.TryGet(uniform.Property, out Vector4 value) || Shader.Globals.TryGet(uniform.Property, out value))
            UploadVector(slot, value);
        else
            UploadVector(slot, uniform.Default);
    }

    /// <summary>A renderer may outlive the bundle that its texture came from.</summary>
    private static void UploadTexture(Slot slot, Texture? texture)
    {
        if (!texture.Exists())
            texture = slot.Uniform.Kind == UniformKind.ShadowMap ? RenderTexture.NoShadow : Texture.White;
        // Textures are bound on each use without a cache, because the units are shared by all
        // programs and another may have changed them. Of can upload, so it comes before the
        // binding.
        GpuTexture copy = GpuTexture.Of(texture);
        GpuTexture.Bind(copy.Id, slot.Unit);
    }

    private static void UploadMatrix(Slot slot, ShaderValues own)
    {
        if (!own.TryGet(slot.Uniform.Property, out Matrix4x4 value) && !Shader.Globals.TryGet(slot.Uniform.Property, out value))
            value = Matrix4x4.Identity;
        // IsKnown is needed because a new slot holds a zero matrix, which would otherwise pass for
        // one already uploaded.
        if (slot.IsKnown && slot.Matrix == value)
            return;
        slot.Matrix = value;
        slot.IsKnown = true;
        // The cache keeps the value as given; only the copy sent is transposed, to the layout
        // Raylib expects.
        Rlgl.SetUniformMatrix(slot.Place, Matrix4x4.Transpose(value));
    }

    private static void UploadVector(Slot slot, Vector4 value)
    {
        if (slot.IsKnown && slot.Vector == value)
            return;
        slot.Vector = value;
        slot.IsKnown = true;
        // The cast relies on the scalar and vector kinds being numbered one higher than Raylib's
        // types: kind 1 becomes 0, a float. The GPU reads just as many components of the Vector4
        // as the type has.
        Rlgl.SetUniform(slot.Place, &value, (int)slot.Uniform.Kind - 1, 1);
    }

    /// <summary>Only vector arrays are supported.</summary>
    private static void UploadArray(Slot slot, Vector4[]? values)
    {
        // Without a list the array keeps what it had. A list shorter than the array replaces only
        // the first elements, and a longer one is cut off.
        if (values == null)
            return;
        fixed (Vector4* first = values)
            Rlgl.SetUniform(slot.Place, first, (int)ShaderUniformDataType.Vec4, Math.Min(values.Length, slot.Uniform.Length));
    }

    private Slot[] FindSlots(IReadOnlyList<ShaderUniform> uniforms)
    {
        var slots = new List<Slot>();
        int unit = 0;
        // Uniforms are set on the bound program, so it must be bound before the sampler units are
        // assigned below.
        Rlgl.EnableShader(m_Id);
        s_Current = this;
        foreach (ShaderUniform uniform in uniforms)
        {
            int place = Find(uniform.Name);
            // The program has no such uniform, for example because the compiler removed it as
            // unused. It gets no slot and takes up no texture unit.
            if (place < 0)
                continue;
            // The palette has a fixed unit, which GpuPool binds itself. Without a slot, Use leaves
            // it alone.
            if (uniform.Name == "_Palette")
            {
                int palette = GpuPool.PALETTE_UNIT;
                Rlgl.SetUniform(place, &palette, (int)ShaderUniformDataType.Int, 1);
                continue;
            }

            if (uniform.Kind is UniformKind.Texture or UniformKind.ShadowMap)
            {
                Rlgl.SetUniform(place, &unit, (int)ShaderUniformDataType.Int, 1);
                // Samplers get units 0, 1, 2 and so on, once for the life of the program. They
                // must stay below 14, as GpuTexture uploads through unit 14 and the palette has
                // 15.
                slots.Add(new Slot(uniform, place, unit++));
            }
            else
            {
                slots.Add(new Slot(uniform, place, 0));
            }
        }

        return [.. slots];
    }

    private int Find(string name)
    {
        fixed (byte* text = Text(name))
            return Rlgl.GetLocationUniform(m_Id, (sbyte*)text);
    }

    /// <summary>
    /// Native code reads up to a zero byte, which a C# string doesn't bring along.
    /// </summary>
    private static byte[] Text(string text) => Encoding.UTF8.GetBytes(text + '\0');

    /// <summary>A uniform and the value last uploaded to it.</summary>
    private sealed class Slot(ShaderUniform uniform, int place, int unit)
    {
        public ShaderUniform Uniform { get; } = uniform;

        public int Place { get; } = place;

        /// <summary>The texture unit, for samplers.</summary>
        public int Unit { get; } = unit;

        public bool IsKnown { get; set; }

        public Vector4 Vector { get; set; }

        public Matrix4x4 Matrix { get; set; }
    }
}
