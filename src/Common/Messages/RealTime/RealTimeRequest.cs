using System.Text.Json.Serialization;

namespace Ironvale.Messages;

/// <summary>The fields common to all requests through the real-time connection. The response has the same id.</summary>
public class RealTimeRequest
{
    public const string HELLO = "hello";
    public const string SUBSCRIBE = "sub";
    public const string UNSUBSCRIBE = "unsub";
    public const string PUBLISH = "pub";
    public const string HISTORY = "hist";
    public const string COUNT = "count";
    public const string MEMBERS = "here";

    [JsonRequired]
    public int id;

    public required string op;
}
