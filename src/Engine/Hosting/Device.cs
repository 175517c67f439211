using System.Runtime.InteropServices;

namespace Ironvale.Engine;

/// <summary>Facts about the machine, for reports and for choosing the quality of pictures.</summary>
public static class Device
{
    /// <summary>How drivers call themselves that draw with the processor.</summary>
    private static readonly string[] s_Software = ["llvmpipe", "softpipe", "SwiftShader", "Software", "GDI Generic", "Basic Render"];

    /// <summary>"Desktop", or "Software" where the processor has to draw; empty without a window.</summary>
    public static string GraphicsName =>
        !Window.IsOpen ? "" : Array.Exists(s_Software, name => OpenGl.RendererName.Contains(name, StringComparison.OrdinalIgnoreCase)) ? "Software" : "Desktop";

    /// <summary>The graphics card and the version of its driver; empty without a window.</summary>
    public static string GraphicsText => Window.IsOpen ? $"{OpenGl.RendererName}, {OpenGl.VersionText}" : "";

    public static string Model => $"{RuntimeInformation.OSArchitecture} desktop";

    /// <summary>The machine's name is the user's business, so it has none.</summary>
    public static string Name => "Desktop";

    public static string Os => RuntimeInformation.OSDescription;

    public static string Processor => $"{RuntimeInformation.ProcessArchitecture}, {Environment.ProcessorCount} cores";

    /// <summary>Megabytes.</summary>
    public static int Memory => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);
}
