namespace Ironvale.Server;

/// <summary>
/// What the server has to say about itself. Never give it bodies, replies, passwords, keys or session ids.
/// </summary>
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

    public void Dispose() => m_File.Dispose();
}
