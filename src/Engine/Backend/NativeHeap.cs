using System.Runtime.InteropServices;

namespace Ironvale.Engine;

/// <summary>The memory of the graphics driver and other native libraries.</summary>
internal static partial class NativeHeap
{
    /// <summary>Returns what they have freed to the system; the C library of Linux would keep it. Can run on any thread.</summary>
    public static void Trim()
    {
        if (OperatingSystem.IsLinux())
            _ = TrimHeap(0);
    }

    [LibraryImport("libc", EntryPoint = "malloc_trim")]
    private static partial int TrimHeap(nuint keep);
}
