/*
 * Start keeps the app token and posts the attribution event; Track then sends each event as one
 * line of JSON to the sink, whose callback raises Tracked with the same token and the error or
 * null.
 */
using System.Text;

namespace Ironvale.Engine;

/// <summary>Writes events to a data stream, and attributes every installation to "local".</summary>
public sealed class LocalAttribution(IDataStream sink) : IAttribution
{
    private const string STREAM = "attribution", SOURCE = "local";

    private string? m_AppToken;

    public event Action<string, string>? Attribution;

    public event Action<string, string?>? Tracked;

    public string Version => SOURCE;

    public void Start(string appToken)
    {
        m_AppToken = appToken;
        Host.Post(() => Attribution?.Invoke(SOURCE, SOURCE));
    }

    public void Track(string token)
    {
        // Events before Start are dropped, and Tracked isn't raised for them.
        if (m_AppToken == null)
            return;
        string record = Json.Write(new Dictionary<string, object> { ["app"] = m_AppToken, ["token"] = token, ["time"] = Clock.Utc });
        sink.Send(STREAM, [Encoding.UTF8.GetBytes(record + "\n")], error => Tracked?.Invoke(token, error));
    }
}
