namespace Ironvale.Engine;

/// <summary>The compiled variants of a shader: one per pass and vertex mode.</summary>
internal sealed class GpuPrograms(Shader shader)
{
    private readonly GpuProgram?[] m_Programs = new GpuProgram?[shader.Passes * Enum.GetValues<VertexMode>().Length];
    private readonly int m_WindowGeneration = Window.Generation;
    private readonly int m_Lod = Shader.MaximumLod;

    public static GpuProgram Get(Shader shader, int pass, VertexMode mode)
    {
        if (shader.Gpu?.m_WindowGeneration != Window.Generation || shader.Gpu.m_Lod != Shader.MaximumLod)
            shader.Gpu = new GpuPrograms(shader);
        return shader.Gpu!.m_Programs[(int)mode * shader.Passes + pass] ??= new GpuProgram(shader, pass, mode);
    }
}
