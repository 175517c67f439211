using System.Diagnostics;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Ironvale.ServerBench;

/// <summary>Talks to the server as the game does: one request at a time, resent with the same number until a response arrives.</summary>
/// <param name="home">Where the player connects from; null for this computer's own address, which has no limits.</param>
public sealed class ScriptedPlayer(Uri server, string? key = null, Household? home = null) : IDisposable
{
    private static readonly TimeSpan s_Pause = TimeSpan.FromMilliseconds(30);

    private readonly HttpClient m_Http = Connect(server, home);
    private string? m_SessionKey;

    public string UserId { get; private set; } = "";
    public string Password { get; private set; } = "";
    public string SessionId { get; set; } = "";
    public int LastNumber { get; set; }

    /// <summary>How often a request is sent before the player gives up.</summary>
    public int Attempts { get; init; } = 1;

    /// <summary>The duration of the last request, including retries.</summary>
    public TimeSpan LastDelay { get; private set; }

    /// <summary>Creates an account, or logs in to the one created earlier. Returns the login record.</summary>
    public async Task<JsonElement> Login()
    {
        JsonElement reply = UserId.Length == 0
            ? await Send(Routes.USER_CREATE_AND_LOGIN)
            : await Send(Routes.USER_LOGIN, new { userid = UserId, password = Password });
        SessionId = reply.GetProperty("sessionID").GetString()!;
        m_SessionKey = reply.GetProperty("new_encryption_key").GetString()!;
        UserId = reply.GetProperty("user").GetProperty("userid").GetString()!;
        Password = reply.GetProperty("user").GetProperty("password").GetString()!;
        return reply;
    }

    /// <summary>Sends the next request; throws if the server rejects it.</summary>
    public async Task<JsonElement> Send(string path, object? body = null)
    {
        JsonElement reply = await Try(path, body);
        return reply.GetProperty("success").ValueKind == JsonValueKind.True
            ? reply
            : throw new InvalidOperationException($"{path} was refused");
    }

    /// <summary>Sends the next request and returns the response, even an error.</summary>
    public Task<JsonElement> Try(string path, object? body = null)
    {
        JsonObject json = JsonSerializer.SerializeToNode(body ?? new { })!.AsObject();
        if (!GameWire.UsesDefaultKey(path))
            json[GameWire.MESSAGE_NUMBER] = ++LastNumber;
        return SendText(path, json.ToJsonString());
    }

    /// <summary>Sends a body verbatim.</summary>
    public async Task<JsonElement> SendText(string path, string body)
    {
        string? cipher = key == null || GameWire.UsesDefaultKey(path) ? key : m_SessionKey;
        var time = Stopwatch.StartNew();
        string text = await Post(path, cipher == null ? body : AesText.Encrypt(body, cipher));
        LastDelay = time.Elapsed;
        return JsonDocument.Parse(cipher == null ? text : AesText.Decrypt(text, cipher) ?? AesText.Decrypt(text, key!)!).RootElement;
    }

    public void Dispose() => m_Http.Dispose();

    private static HttpClient Connect(Uri server, Household? home)
    {
        HttpClient http = home?.Connect(server) ?? new HttpClient { BaseAddress = server };
        http.Timeout = TimeSpan.FromSeconds(10);
        return http;
    }

    private async Task<string> Post(string path, string body)
    {
        for (int attempt = 1; ; attempt++)
        {
            try
            {
                using var request = new HttpRequestMessage(HttpMethod.Post, path.Replace(" ", "%20"));
                request.Content = new FormUrlEncodedContent([new(GameWire.FORM_FIELD, body)]);
                if (SessionId.Length > 0)
                    request.Headers.Add(GameWire.SESSION_HEADER, SessionId);
                using HttpResponseMessage response = await m_Http.SendAsync(request);
                return await response.EnsureSuccessStatusCode().Content.ReadAsStringAsync();
            }
            catch (Exception e) when (e is HttpRequestException or TaskCanceledException or IOException && attempt < Attempts)
            {
                await Task.Delay(s_Pause);
            }
        }
    }
}
