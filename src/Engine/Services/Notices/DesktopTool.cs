using System.ComponentModel;
using System.Diagnostics;

namespace Ironvale.Engine;

/// <summary>A command-line tool that shows something on the desktop. Texts travel as arguments, never as part of a script.</summary>
internal static class DesktopTool
{
    /// <returns>The exit code; null if the tool is missing or takes too long.</returns>
    public static int? Run(ProcessStartInfo command, TimeSpan timeout)
    {
        command.CreateNoWindow = command.RedirectStandardOutput = command.RedirectStandardError = true;
        try
        {
            using Process process = Process.Start(command)!;
            if (process.WaitForExit(timeout))
                return process.ExitCode;
            process.Kill();
            return null;
        }
        catch (Win32Exception)
        {
            return null;
        }
    }
}
