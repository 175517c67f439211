using System.Net.Http.Headers;
using System.Text;

namespace Ironvale.Engine;

/// <summary>
/// One HTTP request. It runs in the background and completes in a later frame, never inside <see cref="Send"/>. It has no timeout or retry
/// of its own.
/// </summary>
public sealed class WebTransfer : IPending
{
    private const int BUFFER = 64 * 1024;

    private static readonly HttpClient s_Client = new(new SocketsHttpHandler { UseCookies = false, Proxy = Proxy.Instance })
    {
        Timeout = Timeout.InfiniteTimeSpan,
    };

    private static readonly List<WebTransfer> s_Background = [];
    private static int s_InFlight;

    private readonly HttpRequestMessage m_Request;
    private readonly CancellationTokenSource m_Cancel = new();
    private long m_ReceivedBytes;
    private long m_ExpectedBytes;

    static WebTransfer() => Host.OnReset(AbandonBackground);

    private WebTransfer(HttpMethod method, string url, HttpContent? content = null)
    {
        // Uri would trim trailing spaces, and some paths end in one.
        m_Request = new HttpRequestMessage(method, url.Replace(" ", "%20")) { Content = content };
        if (TypeStyles.Language.Length > 0)
            Header("Accept-Language", TypeStyles.Language);
    }

    public bool Done { get; private set; }

    /// <summary>Raised once, when it is done.</summary>
    internal event Action? Ended;

    /// <summary>No complete response was received; also set after <see cref="Abort"/>.</summary>
    public bool NetworkError { get; private set; }

    public bool HttpError => Status >= 400;

    /// <summary>The server couldn't prove its identity, for instance because this computer doesn't know who has signed its certificate.</summary>
    public bool IsUntrusted { get; private set; }

    public string ErrorText { get; private set; } = "";

    public int Status { get; private set; }

    /// <summary>Where the response came from, which is elsewhere after a redirection.</summary>
    public Uri Address => m_Request.RequestUri!;

    public byte[] Bytes { get; private set; } = [];

    public string Text => Encoding.UTF8.GetString(Bytes);

    public long ReceivedBytes => Interlocked.Read(ref m_ReceivedBytes);

    /// <summary>From 0 to 1; stays 0 while the length is unknown.</summary>
    public float Progress => Done ? 1
        : m_ExpectedBytes > 0 ? (float)ReceivedBytes / m_ExpectedBytes
        : 0;

    public static WebTransfer Get(string url) => new(HttpMethod.Get, url);

    public static WebTransfer PostForm(string url, IEnumerable<KeyValuePair<string, string>> fields) =>
        new(HttpMethod.Post, url, new FormUrlEncodedContent(fields));

    public static WebTransfer PostBytes(string url, byte[] bytes) => new(HttpMethod.Post, url, new ByteArrayContent(bytes));

    public static WebTransfer PostParts(string url, IEnumerable<FormPart> parts) => new(HttpMethod.Post, url, Combine(parts));

    public WebTransfer Header(string name, string value)
    {
        m_Request.Headers.TryAddWithoutValidation(name, value);
        return this;
    }

    /// <summary>Blocks until every transfer has its result, which the next frame delivers. For runs faster than real time.</summary>
    public static void WaitForAll() => SpinWait.SpinUntil(static () => Volatile.Read(ref s_InFlight) == 0);

    /// <summary>Returns the response's body and releases it.</summary>
    internal byte[] TakeBytes()
    {
        byte[] bytes = Bytes;
        Bytes = [];
        return bytes;
    }

    public WebTransfer Send()
    {
        Interlocked.Increment(ref s_InFlight);
        Task.Run(Exchange).ContinueWith(static _ => Interlocked.Decrement(ref s_InFlight), TaskScheduler.Default);
        return this;
    }

    /// <summary>For reports, on which the game never depends: <see cref="WaitForAll"/> ignores the transfer, and it ends with the host.</summary>
    public WebTransfer SendInBackground()
    {
        s_Background.Add(this);
        Ended += () => s_Background.Remove(this);
        Task.Run(Exchange);
        return this;
    }

    public void Abort()
    {
        if (Done)
            return;
        m_Cancel.Cancel();
        Fail("aborted");
    }

    private static void AbandonBackground()
    {
        foreach (WebTransfer transfer in s_Background)
        {
            transfer.Ended = null;
            transfer.Abort();
        }

        s_Background.Clear();
    }

    private static MultipartFormDataContent Combine(IEnumerable<FormPart> parts)
    {
        var form = new MultipartFormDataContent();
        foreach (FormPart part in parts)
        {
            var content = new ByteArrayContent(part.Bytes);
            if (part.FileName == null)
            {
                content.Headers.ContentType = new MediaTypeHeaderValue("text/plain", "utf-8");
                form.Add(content, part.Name);
            }
            else
            {
                content.Headers.ContentType = new MediaTypeHeaderValue("application/octet-stream");
                form.Add(content, part.Name, part.FileName);
            }
        }

        return form;
    }

    private async Task Exchange()
    {
        try
        {
            using HttpResponseMessage response =
                await s_Client.SendAsync(m_Request, HttpCompletionOption.ResponseHeadersRead, m_Cancel.Token);
            Interlocked.Exchange(ref m_ExpectedBytes, response.Content.Headers.ContentLength ?? 0);
            byte[] bytes = await ReadAll(response.Content);
            Host.Post(() => Finish(response, bytes));
        }
        catch (HttpRequestException problem) when (problem.HttpRequestError == HttpRequestError.SecureConnectionError)
        {
            Host.Post(() =>
            {
                IsUntrusted = true;
                Fail(problem.GetBaseException().Message);
            });
        }
        catch (Exception problem)
        {
            Host.Post(() => Fail(problem.Message));
        }
    }

    private async Task<byte[]> ReadAll(HttpContent content)
    {
        var all = new MemoryStream();
        await using Stream stream = await content.ReadAsStreamAsync(m_Cancel.Token);
        byte[] buffer = new byte[BUFFER];
        for (int count; (count = await stream.ReadAsync(buffer, m_Cancel.Token)) > 0;)
        {
            all.Write(buffer, 0, count);
            Interlocked.Add(ref m_ReceivedBytes, count);
        }

        return all.ToArray();
    }

    private void Finish(HttpResponseMessage response, byte[] bytes)
    {
        if (Done)
            return;
        Status = (int)response.StatusCode;
        Bytes = bytes;
        if (HttpError)
            ErrorText = $"HTTP {Status} {response.ReasonPhrase}";
        Done = true;
        Ended?.Invoke();
    }

    private void Fail(string reason)
    {
        if (Done)
            return;
        NetworkError = true;
        ErrorText = reason;
        Done = true;
        Ended?.Invoke();
    }
}
