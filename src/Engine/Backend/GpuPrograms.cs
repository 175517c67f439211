namespace Ironvale.Engine;

/// <summary>The compiled variants of a shader: one per pass and vertex mode, with and without its optional texture.</summary>
internal sealed class GpuPrograms(Shader shader)
{
    private readonly GpuProgram?[,,] m_Programs = new GpuProgram?[Enum.GetValues<VertexMode>().Length, shader.Passes, 2];
    private readonly int m_WindowGeneration = Window.Generation;
    private readonly int m_Lod = Shader.MaximumLod;

    public static GpuProgram Get(Shader shader, int pass, VertexMode mode)
    {
        if (shader.Gpu?.m_WindowGeneration != Window.Generation || shader.Gpu.m_Lod != Shader.MaximumLod)
            shader.Gpu = new GpuPrograms(shader);
        bool hasOptional = shader.OptionalTexture != 0 && Shader.Globals.Texture(shader.OptionalTexture) != null;
        return shader.Gpu!.m_Programs[(int)mode, pass, hasOptional ? 1 : 0] ??= new GpuProgram(shader, pass, mode, hasOptional);
    }
}
