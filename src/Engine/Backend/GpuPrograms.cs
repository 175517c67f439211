/*
 * Compiles shader variants on demand and keeps them in a table that hangs on the shader. Drawing
 * code calls Get for each pass, which compiles a variant only if its place in the table is empty.
 * The whole table is replaced when the window's generation or Shader.MaximumLod is no longer what
 * it was made with. CompileAll goes through the same Get, so its programs are there for later
 * draws.
 */
namespace Ironvale.Engine;

/// <summary>The compiled variants of a shader: one per pass and vertex mode, with and without its optional texture.</summary>
internal sealed class GpuPrograms(Shader shader)
{
    /// <summary>
    /// The mode is used directly as an index, so the values of VertexMode must run from 0 without
    /// gaps.
    /// </summary>
    private readonly GpuProgram?[,,] m_Programs = new GpuProgram?[Enum.GetValues<VertexMode>().Length, shader.Passes, 2];
    private readonly int m_WindowGeneration = Window.Generation;
    private readonly int m_Lod = Shader.MaximumLod;

    /// <summary>
    /// The optional variant is chosen when the global values hold that texture; a material's own
    /// texture doesn't count. An id of 0 means that the shader has no optional texture.
    /// </summary>
    public static GpuProgram Get(Shader shader, int pass, VertexMode mode) =>
        Get(shader, pass, mode, shader.OptionalTexture != 0 && Shader.Globals.Texture(shader.OptionalTexture) != null);

    /// <summary>Variants are compiled when they are first drawn. This compiles all of all shaders, and logs those that fail.</summary>
    public static void CompileAll()
    {
        foreach (Shader shader in ShaderSource.FindNames().Select(static name => Shader.Find(name)!))
        {
            // Leaves out modes the shader has no code for. One without figures, for example, skips
            // Figure and FigureOwn.
            IEnumerable<VertexMode> modes = Enum.GetValues<VertexMode>()
                .Where(mode => shader.HasTilted || mode != VertexMode.Tilted)
                .Where(mode => shader.HasFigures || mode is not (VertexMode.Figure or VertexMode.FigureOwn))
                .Where(mode => shader.HasCutaways || mode is not (VertexMode.CutAway or VertexMode.CutAwayOwn or VertexMode.Ghost or VertexMode.GhostOwn))
                .Where(mode => shader.ShowsMovingShadows || mode is not (VertexMode.Quiet or VertexMode.QuietOwn));
            foreach ((VertexMode mode, int pass) in modes.SelectMany(_ => Enumerable.Range(0, shader.Passes), static (mode, pass) => (mode, pass)))
            {
                Get(shader, pass, mode, hasOptional: false);
                if (shader.OptionalTexture != 0)
                    Get(shader, pass, mode, hasOptional: true);
            }
        }
    }

    private static GpuProgram Get(Shader shader, int pass, VertexMode mode, bool hasOptional)
    {
        // A shader without a table gives null here, which differs from any generation, so the
        // right side is reached only when there is a table.
        if (shader.Gpu?.m_WindowGeneration != Window.Generation || shader.Gpu.m_Lod != Shader.MaximumLod)
            shader.Gpu = new GpuPrograms(shader);
        return shader.Gpu!.m_Programs[(int)mode, pass, hasOptional ? 1 : 0] ??= new GpuProgram(shader, pass, mode, hasOptional);
    }
}
