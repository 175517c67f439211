using System.Text.Encodings.Web;
using System.Text.Json;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;

namespace Ironvale.Server;

/// <summary>
/// Receives the client's error logs and usage records. They are written to the data folder and never leave this computer; the sender
/// always gets a success response.
/// </summary>
internal sealed class Sinks(ServerOptions options, ServerLog log) : IDisposable
{
    private const int LARGEST = 1024 * 1024;

    private readonly RollingFile m_Logs = new(Path.Combine(options.DataFolder, "client-logs.jsonl"));
    private readonly RollingFile m_Records = new(Path.Combine(options.DataFolder, "records.jsonl"));

    public async Task SaveLog(HttpContext context)
    {
        try
        {
            Limit(context);
            IFormCollection form = await context.Request.ReadFormAsync();
            m_Logs.Append(JsonSerializer.Serialize(new ClientLog(form["guid"]!, form["userid"]!, form["data"]!, form["appData"]!)));
        }
        catch (Exception e) when (e is InvalidOperationException or InvalidDataException or BadHttpRequestException or IOException)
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
        foreach (string line in ReadShared(m_Logs.Path))
        {
            ClientLog page = JsonSerializer.Deserialize<ClientLog>(line)!;
            if (page.Guid == guid)
                await context.Response.WriteAsync(HtmlEncoder.Default.Encode($"{page.AppData}\n{page.Data}\n"));
        }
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

    public void Dispose()
    {
        m_Logs.Dispose();
        m_Records.Dispose();
    }

    private static void Limit(HttpContext context) =>
        context.Features.GetRequiredFeature<IHttpMaxRequestBodySizeFeature>().MaxRequestBodySize = LARGEST;

    private static IEnumerable<string> ReadShared(string path)
    {
        if (!File.Exists(path))
            yield break;

        using var reader = new StreamReader(new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite));
        while (reader.ReadLine() is { } line)
            yield return line;
    }

    private sealed record ClientLog(string Guid, string UserId, string Data, string AppData);
}
