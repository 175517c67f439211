using System.Buffers;
using System.IO.Pipelines;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.RegularExpressions;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;

namespace Ironvale.Server;

/// <summary>
/// Receives the client's error logs and usage records. They are written to the data folder and never leave this computer; the sender
/// always gets a success response.
/// </summary>
internal sealed partial class Sinks(ServerOptions options, ServerLog log) : IDisposable
{
    private const int LARGEST = 1024 * 1024;
    private const int MAX_FIELDS = 8;

    /// <summary>Characters of log on one page.</summary>
    private const int MAX_SHOWN = 1024 * 1024;

    /// <summary>Each search reads the whole file, so they run one at a time.</summary>
    private readonly SemaphoreSlim m_Search = new(1);

    private readonly RollingFile m_Logs = new(Path.Combine(options.DataFolder, "client-logs.jsonl"));
    private readonly RollingFile m_Records = new(Path.Combine(options.DataFolder, "records.jsonl"));

    public async Task SaveLog(HttpContext context)
    {
        try
        {
            Limit(context);
            IFormCollection form = await context.Request.ReadFormAsync(new FormOptions { ValueCountLimit = MAX_FIELDS });
            m_Logs.Append(JsonSerializer.Serialize(new ClientLog(form["guid"]!, form["userid"]!, form["data"]!, form["appData"]!)));
        }
        catch (Exception e) when (e is InvalidOperationException or InvalidDataException or NotSupportedException or IOException)
        {
            log.Write("A client's log was lost: " + e.Message);
        }
    }

    /// <summary>Shows the log of one client session.</summary>
    public async Task ShowLog(HttpContext context)
    {
        string guid = context.Request.Query["guid"].ToString();
        context.Response.ContentType = "text/html; charset=utf-8";
        await context.Response.WriteAsync("<!doctype html><meta charset=\"utf-8\"><title>Game log</title><pre>");
        await context.Response.WriteAsync(HtmlEncoder.Default.Encode(await FindLog(guid, context.RequestAborted)));
    }

    public async Task SaveRecords(HttpContext context)
    {
        try
        {
            Limit(context);
            using var reader = new StreamReader(context.Request.Body);
            string records = await reader.ReadToEndAsync();
            m_Records.Append(JsonSerializer.Serialize(new { stream = context.Request.RouteValues["stream"], records }));
        }
        catch (Exception e) when (e is BadHttpRequestException or IOException)
        {
            log.Write("Usage records were lost: " + e.Message);
        }
    }

    /// <summary>
    /// Deletes what a player's game has sent. Its log only knows the player's present name, so the installation leads to the older runs.
    /// </summary>
    public void Forget(string userId, string name)
    {
        m_Records.Remove(line => line.Contains(userId, StringComparison.Ordinal));
        string signed = $"\"{nameof(ClientLog.UserId)}\":{JsonSerializer.Serialize(name)},";
        HashSet<string> runs = FindRuns(line => line.Contains(signed, StringComparison.Ordinal));
        HashSet<string> installations = [.. ReadLogs().Where(line => runs.Contains(ReadRun(line))).Select(ReadInstallation)];
        installations.Remove("");
        runs.UnionWith(FindRuns(line => installations.Contains(ReadInstallation(line))));
        m_Logs.Remove(line => runs.Contains(ReadRun(line)));
    }

    public void Dispose()
    {
        m_Logs.Dispose();
        m_Records.Dispose();
        m_Search.Dispose();
    }

    /// <summary>The run's id is the first value.</summary>
    private static string ReadRun(string line) => line.Split(',', 2)[0];

    /// <summary>Empty except in the first line of a run.</summary>
    private static string ReadInstallation(string line) => Installation().Match(line).Value;

    [GeneratedRegex("clientID.{1,16}[0-9a-f]{8}-[0-9a-f-]{27}")]
    private static partial Regex Installation();

    private IEnumerable<string> ReadLogs() => m_Logs.Files.SelectMany(File.ReadLines);

    private HashSet<string> FindRuns(Func<string, bool> isMeant) => [.. ReadLogs().Where(isMeant).Select(ReadRun)];

    private static void Limit(HttpContext context) =>
        context.Features.GetRequiredFeature<IHttpMaxRequestBodySizeFeature>().MaxRequestBodySize = LARGEST;

    private async Task<string> FindLog(string guid, CancellationToken abort)
    {
        await m_Search.WaitAsync(abort);
        try
        {
            return File.Exists(m_Logs.Path) ? await ReadLog(guid, abort) : "";
        }
        finally
        {
            m_Search.Release();
        }
    }

    /// <summary>Compares raw bytes and decodes only the lines of this run.</summary>
    private async Task<string> ReadLog(string guid, CancellationToken abort)
    {
        byte[] prefix = Encoding.UTF8.GetBytes($"{{\"{nameof(ClientLog.Guid)}\":{JsonSerializer.Serialize(guid)},");
        var text = new StringBuilder();
        await using var file = new FileStream(m_Logs.Path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete);
        PipeReader reader = PipeReader.Create(file, new StreamPipeReaderOptions(bufferSize: 64 * 1024));
        while (text.Length < MAX_SHOWN && await reader.ReadAsync(abort) is { IsCompleted: false } read)
            reader.AdvanceTo(AppendLines(read.Buffer, prefix, text), read.Buffer.End);
        await reader.CompleteAsync();
        return text.ToString(0, Math.Min(text.Length, MAX_SHOWN));
    }

    /// <summary>Returns the position after the last complete line.</summary>
    private static SequencePosition AppendLines(ReadOnlySequence<byte> bytes, byte[] prefix, StringBuilder text)
    {
        var lines = new SequenceReader<byte>(bytes);
        while (lines.TryReadTo(out ReadOnlySequence<byte> line, (byte)'\n'))
        {
            if (!new SequenceReader<byte>(line).IsNext(prefix))
                continue;
            if (TryRead(line) is { } page)
                text.Append($"{page.AppData}\n{page.Data}\n");
        }

        return lines.Position;
    }

    /// <summary>Returns null for a line that a crash has cut short.</summary>
    private static ClientLog? TryRead(ReadOnlySequence<byte> line)
    {
        try
        {
            var json = new Utf8JsonReader(line);
            return JsonSerializer.Deserialize<ClientLog>(ref json);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private sealed record ClientLog(string Guid, string UserId, string Data, string AppData);
}
