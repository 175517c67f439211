using System.Runtime.InteropServices;

namespace Ironvale.Engine;

/// <summary>The memory of the graphics driver and other native libraries.</summary>
internal static partial class NativeHeap
{
    private const int TRIM_THRESHOLD = -1, MMAP_THRESHOLD = -3;

    /// <summary>More than a driver frees in a frame. Larger blocks than the latter always go back to the system.</summary>
    private const int KEPT = 256 << 20, LARGEST_KEPT = 32 << 20;

    /// <summary>
    /// Keeps what is freed until the next <see cref="Trim"/>. By default the C library of Linux returns much of it in every frame, and the
    /// driver needs it again in the next one; a software renderer then spends a third of its time on that.
    /// </summary>
    public static void Keep()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            _ = SetOption(TRIM_THRESHOLD, KEPT);
            _ = SetOption(MMAP_THRESHOLD, LARGEST_KEPT);
        }
        catch (EntryPointNotFoundException)
        {
            // Only glibc has these options.
        }
    }

    /// <summary>Returns what they have freed to the system; the C library of Linux would keep it. Can run on any thread.</summary>
    public static void Trim()
    {
        if (OperatingSystem.IsLinux())
            _ = TrimHeap(0);
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);

    [LibraryImport("libc", EntryPoint = "malloc_trim")]
    private static partial int TrimHeap(nuint keep);
}
