using System.Globalization;
using System.Runtime.InteropServices;

namespace Ironvale.Engine;

/// <summary>Information about the machine, for reports and for choosing the graphics quality.</summary>
public static class Device
{
    /// <summary>Substrings that identify software renderers.</summary>
    private static readonly string[] s_Software = ["llvmpipe", "softpipe", "SwiftShader", "Software", "GDI Generic", "Basic Render"];

    private const string WEAK_GPU = "WeakGpu", AMPLE_GPU = "AmpleGpu";

    private static bool s_IsWeak;

    /// <summary>"Desktop", "Weak" if play has shown that this GPU is, or "Software" for a software renderer; empty when headless.</summary>
    public static string GraphicsName => !Window.IsOpen ? "" : IsSoftware ? "Software" : s_IsWeak ? "Weak" : "Desktop";

    /// <summary>Whether the GPU may still turn out to be weak.</summary>
    internal static bool IsUntested => Window.IsOpen && !IsSoftware && !s_IsWeak;

    private static bool IsSoftware => Array.Exists(s_Software, name => OpenGl.RendererName.Contains(name, StringComparison.OrdinalIgnoreCase));

    /// <summary>Without the versions of driver and system that some drivers add in brackets.</summary>
    private static string Gpu => OpenGl.RendererName.Split(" (")[0];

    /// <summary>The GPU and its driver version; empty when headless.</summary>
    public static string GraphicsText => Window.IsOpen ? $"{OpenGl.RendererName}, {OpenGl.VersionText}" : "";

    public static string Model => $"{RuntimeInformation.OSArchitecture} desktop";

    /// <summary>A constant, because the machine's real name is private.</summary>
    public static string Name => "Desktop";

    public static string Os => RuntimeInformation.OSDescription;

    public static string Processor => $"{RuntimeInformation.ProcessArchitecture}, {Environment.ProcessorCount} cores";

    /// <summary>A GPU that was only hot, or saving power, gets another chance every month.</summary>
    private static string ThisMonthsGpu => string.Create(CultureInfo.InvariantCulture, $"{Gpu} {DateTime.UtcNow:yyyy-MM}");

    /// <summary>What play has shown about supersampling the world on this GPU.</summary>
    internal static GpuReserve FindReserve()
    {
        string known = Prefs.GetText(AMPLE_GPU);
        return new GpuReserve(isAmple: known == Gpu, hasFailed: known == ThisMonthsGpu);
    }

    internal static void RememberReserve(bool isAmple) => Prefs.SetText(AMPLE_GPU, isAmple ? Gpu : ThisMonthsGpu);

    /// <summary>Call when the window is open and the preferences are loaded.</summary>
    internal static void RecogniseGpu() => s_IsWeak = Prefs.GetText(WEAK_GPU) == ThisMonthsGpu;

    /// <summary>Changes <see cref="GraphicsName"/> from the next start to the end of the month.</summary>
    internal static void RememberWeakGpu() => Prefs.SetText(WEAK_GPU, ThisMonthsGpu);

    /// <summary>In megabytes.</summary>
    public static int Memory => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);
}
