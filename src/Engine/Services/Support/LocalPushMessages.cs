/*
 * Start hands Host.Post a callback that reports success before it raises Token; subscriptions to
 * Message are dropped, as none is raised.
 */
namespace Ironvale.Engine;

/// <summary>Delivers one stable token and no messages.</summary>
public sealed class LocalPushMessages : IPushMessages
{
    public event Action<string>? Token;

    public event Action<string, IReadOnlyDictionary<string, string>>? Message
    {
        add { }
        remove { }
    }

    public void Start(Action<string?> done) => Host.Post(() =>
    {
        done(null);
        Token?.Invoke("local");
    });
}
