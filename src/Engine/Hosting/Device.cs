using System.Runtime.InteropServices;

namespace Ironvale.Engine;

/// <summary>Information about the machine, for reports and for choosing the graphics quality.</summary>
public static class Device
{
    /// <summary>Substrings that identify software renderers.</summary>
    private static readonly string[] s_Software = ["llvmpipe", "softpipe", "SwiftShader", "Software", "GDI Generic", "Basic Render"];

    /// <summary>"Desktop", or "Software" for a software renderer; empty when headless.</summary>
    public static string GraphicsName => !Window.IsOpen ? ""
        : Array.Exists(s_Software, name => OpenGl.RendererName.Contains(name, StringComparison.OrdinalIgnoreCase)) ? "Software"
        : "Desktop";

    /// <summary>The GPU and its driver version; empty when headless.</summary>
    public static string GraphicsText => Window.IsOpen ? $"{OpenGl.RendererName}, {OpenGl.VersionText}" : "";

    public static string Model => $"{RuntimeInformation.OSArchitecture} desktop";

    /// <summary>A constant, because the machine's real name is private.</summary>
    public static string Name => "Desktop";

    public static string Os => RuntimeInformation.OSDescription;

    public static string Processor => $"{RuntimeInformation.ProcessArchitecture}, {Environment.ProcessorCount} cores";

    /// <summary>In megabytes.</summary>
    public static int Memory => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);
}
