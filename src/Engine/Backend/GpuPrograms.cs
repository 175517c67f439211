namespace Ironvale.Engine;

/// <summary>A shader's compiled forms: one for each pass and each way of placing what it draws.</summary>
internal sealed class GpuPrograms(Shader shader)
{
    private readonly GpuProgram?[] m_Programs = new GpuProgram?[shader.Passes * Enum.GetValues<Placing>().Length];
    private readonly int m_Age = Window.Age;

    public static GpuProgram Get(Shader shader, int pass, Placing placing)
    {
        if (shader.Gpu?.m_Age != Window.Age)
            shader.Gpu = new GpuPrograms(shader);
        return shader.Gpu!.m_Programs[(int)placing * shader.Passes + pass] ??= new GpuProgram(shader, pass, placing);
    }
}
