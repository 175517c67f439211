using System.IO.Pipes;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Ironvale.Server;

/// <summary>Takes commands for the running server. Only the user who runs it can use the pipe.</summary>
internal sealed class KeeperPipe(Keeper keeper, ServerOptions options, ServerLog log) : IDisposable
{
    /// <summary>In bytes; macOS allows a few more.</summary>
    private const int LONGEST_PATH = 100;

    private static readonly TimeSpan s_ConnectTimeout = TimeSpan.FromMilliseconds(500);

    /// <summary>A command that was stopped halfway must not keep out the next one.</summary>
    private static readonly TimeSpan s_TransferTimeout = TimeSpan.FromSeconds(10);

    private readonly CancellationTokenSource m_End = new();
    private Task? m_Work;

    /// <summary>Commands find the server as soon as this returns.</summary>
    public void Open() => m_Work = Listen();

    /// <summary>Returns null if no server takes commands for this folder.</summary>
    public static KeeperReply? Send(string folder, string[] command)
    {
        using var pipe = new NamedPipeClientStream(".", NameFor(folder), PipeDirection.InOut, PipeOptions.CurrentUserOnly);
        try
        {
            pipe.Connect(s_ConnectTimeout);
        }
        catch (TimeoutException)
        {
            return null;
        }
        catch (UnauthorizedAccessException)
        {
            throw new UnauthorizedAccessException("The server was started by another user, who has to give this command");
        }

        using var reader = new StreamReader(pipe);
        pipe.Write(ToLine(command));
        return reader.ReadLine() is { } reply
            ? JsonSerializer.Deserialize<KeeperReply>(reply)
            : throw new IOException("The server was stopped before it could reply");
    }

    public void Dispose()
    {
        m_End.Cancel();
        m_Work?.Wait();
        m_End.Dispose();
    }

    /// <summary>In the data folder, because a service may have a temporary folder of its own. Windows has no files for pipes.</summary>
    private static string NameFor(string folder)
    {
        string path = Path.GetFullPath(Path.Combine(folder, "keeper.pipe"));
        return OperatingSystem.IsWindows() || Encoding.UTF8.GetByteCount(path) > LONGEST_PATH
            ? "ironvale-" + Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(path.ToLowerInvariant())))[..16]
            : path;
    }

    private static byte[] ToLine<T>(T message) => [.. JsonSerializer.SerializeToUtf8Bytes(message), (byte)'\n'];

    private NamedPipeServerStream Create() => new(
        NameFor(options.DataFolder), PipeDirection.InOut, NamedPipeServerStream.MaxAllowedServerInstances, PipeTransmissionMode.Byte,
        PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);

    /// <summary>Some file systems support no pipes; the game can be played all the same.</summary>
    private async Task Listen()
    {
        try
        {
            NamedPipeServerStream pipe = Create();
            while (!m_End.IsCancellationRequested)
            {
                await Connect(pipe);

                // The next one opens before this one closes; in between, a command would find no server.
                NamedPipeServerStream next = Create();
                if (pipe.IsConnected)
                    await Reply(pipe);
                await pipe.DisposeAsync();
                pipe = next;
            }

            await pipe.DisposeAsync();
        }
        catch (Exception e) when (e is IOException or SocketException or UnauthorizedAccessException or PlatformNotSupportedException)
        {
            log.Write("Commands on accounts need the server to be stopped first: " + e.Message);
        }
    }

    private async Task Connect(NamedPipeServerStream pipe)
    {
        try
        {
            await pipe.WaitForConnectionAsync(m_End.Token);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or OperationCanceledException)
        {
            // The command was stopped or belongs to another user, or the server is ending.
        }
    }

    private async Task Reply(NamedPipeServerStream pipe)
    {
        using var end = CancellationTokenSource.CreateLinkedTokenSource(m_End.Token);
        try
        {
            using var reader = new StreamReader(pipe, leaveOpen: true);
            end.CancelAfter(s_TransferTimeout);
            string[] command = JsonSerializer.Deserialize<string[]>(await reader.ReadLineAsync(end.Token) ?? "[]")!;
            end.CancelAfter(Timeout.Infinite);
            KeeperReply reply = await keeper.Run(command);
            end.CancelAfter(s_TransferTimeout);
            await pipe.WriteAsync(ToLine(reply), end.Token);

            // Closing first would discard what the other side hasn't read yet.
            await reader.ReadLineAsync(end.Token);
        }
        catch (Exception e) when (e is IOException or JsonException or OperationCanceledException)
        {
            log.Write("A command on accounts was interrupted: " + e.Message);
        }
    }
}
