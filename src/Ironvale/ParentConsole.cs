using System.Runtime.InteropServices;

namespace Ironvale;

/// <summary>On Windows, a program with a window gets no console. This lets it write to the one that it was started from.</summary>
internal static partial class ParentConsole
{
    private const int OUTPUT = -11, PARENT = -1, UNKNOWN = 0;

    /// <summary>Call before anything is written. Redirected output stays where it goes.</summary>
    public static void Attach()
    {
        if (OperatingSystem.IsWindows() && GetFileType(GetStandardHandle(OUTPUT)) == UNKNOWN)
            AttachConsole(PARENT);
    }

    [LibraryImport("kernel32", EntryPoint = "GetStdHandle")]
    private static partial nint GetStandardHandle(int which);

    [LibraryImport("kernel32")]
    private static partial int GetFileType(nint handle);

    [LibraryImport("kernel32")]
    private static partial int AttachConsole(int process);
}
