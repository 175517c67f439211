using System.Runtime.InteropServices;

namespace Ironvale.Engine;

/// <summary>Facts about the machine, for reports and for choosing the quality of pictures.</summary>
public static class Device
{
    /// <summary>The graphics card; empty without a window.</summary>
    public static string GraphicsName => Window.IsOpen ? OpenGl.RendererName : "";

    /// <summary>The version of its driver; empty without a window.</summary>
    public static string GraphicsText => Window.IsOpen ? OpenGl.VersionText : "";

    public static string Model => $"{RuntimeInformation.OSArchitecture} desktop";

    /// <summary>The machine's name is the user's business, so it has none.</summary>
    public static string Name => "Desktop";

    public static string Os => RuntimeInformation.OSDescription;

    public static string Processor => $"{RuntimeInformation.ProcessArchitecture}, {Environment.ProcessorCount} cores";

    /// <summary>Megabytes.</summary>
    public static int Memory => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);
}
