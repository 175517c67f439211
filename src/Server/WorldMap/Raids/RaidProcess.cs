/*
 * Has an external program play a raid, exchanging files with it through one folder. Fight empties
 * the folder, writes the order, waits in Run for the program to end, and reads the outcome and the
 * replay. Expected failures are logged and give null, and the folder then stays for inspection;
 * cancellation reaches the caller as an exception. All calls use the same folder and nothing here
 * locks it, so callers must wait for one fight before starting the next.
 */
using System.ComponentModel;
using System.Diagnostics;
using System.Text.Json;

namespace Ironvale.Server;

/// <summary>Fights raids in a child process, one at a time, at a low priority.</summary>
internal sealed class RaidProcess(ServerOptions options, ServerLog log)
{
    private string Folder => Path.GetFullPath(Path.Combine(options.DataFolder, "raid"));

    /// <summary>Returns null if the program is missing, fails or takes too long.</summary>
    public async Task<FoughtRaid?> Fight(RaidCommand command, RaidOrder order, CancellationToken stop)
    {
        try
        {
            // Otherwise an outcome left by an earlier raid could be taken for this one's.
            DeleteFolder();
            Directory.CreateDirectory(Folder);
            await File.WriteAllTextAsync(Path.Combine(Folder, RaidOrder.FILE), JsonSerializer.Serialize(order), stop);
            await Run(command, stop);
            // The exit code isn't checked. If the program ended without writing an outcome,
            // reading it throws a FileNotFoundException, which is an IOException and so leads to
            // null.
            var outcome = JsonSerializer.Deserialize<RaidOutcome>(await File.ReadAllTextAsync(Path.Combine(Folder, RaidOutcome.FILE), stop))!;
            var fought = new FoughtRaid(outcome, await File.ReadAllBytesAsync(Path.Combine(Folder, RaidOutcome.REPLAY_FILE), stop));
            CleanUp();
            return fought;
        }
        catch (Exception e) when (e is Win32Exception or IOException or UnauthorizedAccessException or JsonException or TimeoutException)
        {
            log.Write($"A raid could not be fought, so chance decides it; its order is in {Folder}. {e.Message}");
            return null;
        }
    }

    private static void LowerPriority(Process process)
    {
        try
        {
            process.PriorityClass = ProcessPriorityClass.BelowNormal;
        }
        catch (Exception e) when (e is Win32Exception or InvalidOperationException)
        {
            // It has ended already, or the system doesn't allow it.
        }
    }

    private async Task Run(RaidCommand command, CancellationToken stop)
    {
        // The input is redirected so that it closes when this server dies, which is the program's
        // signal to end.
        var start = new ProcessStartInfo(command.Program, [.. command.Arguments, Folder])
        {
            CreateNoWindow = true,
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            Environment = { ["DOTNET_PROCESSOR_COUNT"] = "2", ["DOTNET_TieredPGO"] = "0" },
        };
        using Process process = Process.Start(start)!;
        try
        {
            LowerPriority(process);

            // The game's log is dropped, but a crash is worth keeping.
            process.ErrorDataReceived += (_, line) => LogCrash(line.Data);
            // The output has to be read even though nobody uses it, or the program would block
            // once the pipe is full.
            process.BeginOutputReadLine();
            process.BeginErrorReadLine();
            // WaitAsync limits the wait: it throws a TimeoutException, which Fight turns into
            // null, or a cancellation, which Fight lets through.
            await process.WaitForExitAsync(CancellationToken.None).WaitAsync(command.Timeout, stop);
        }
        finally
        {
            // Also reached after a timeout or a cancellation, when the program and its children
            // are still running.
            process.Kill(entireProcessTree: !process.HasExited);
            // Takes no token, so that even after a cancellation the process is gone before its
            // folder is used again.
            await process.WaitForExitAsync(CancellationToken.None);
        }
    }

    private void LogCrash(string? line)
    {
        // The data is null once the stream has ended.
        if (!string.IsNullOrEmpty(line))
            log.Write("Raid: " + line);
    }

    /// <summary>A virus scanner may still be reading the files; the next raid deletes them then.</summary>
    private void CleanUp()
    {
        // Caught here because Fight's own handler would discard a raid that was fought
        // successfully.
        try
        {
            DeleteFolder();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            log.Write($"{Folder} is still in use. {e.Message}");
        }
    }

    private void DeleteFolder()
    {
        // Delete throws if the folder doesn't exist, as before the first raid.
        if (Directory.Exists(Folder))
            Directory.Delete(Folder, recursive: true);
    }
}
