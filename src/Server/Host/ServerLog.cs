namespace Ironvale.Server;

/// <summary>The server's log. Never pass it request or response bodies, passwords, keys or session ids.</summary>
internal sealed class ServerLog(string folder, TextWriter? console) : IDisposable
{
    private readonly RollingFile m_File = new(Path.Combine(folder, "server.log"));

    public void Write(string text)
    {
        string line = $"{DateTime.UtcNow:yyyy-MM-dd HH:mm:ss} {text}";
        m_File.Append(line);
        console?.WriteLine(line);
    }

    public void Error(string where, Exception error) => Write($"{where}: {error}");

    public void Forget(string userId) => m_File.Remove(line => line.Contains(userId, StringComparison.Ordinal));

    public void Dispose() => m_File.Dispose();
}
