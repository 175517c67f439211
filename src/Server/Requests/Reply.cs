namespace Ironvale.Server;

/// <summary>Serializes responses. Null members are omitted, which the client reads as "unchanged".</summary>
internal static class Reply
{
    public const string REFUSED = """{"success":false}""";
    private const string PLAIN = """{"success":true}""";

    /// <summary>Serializes only the members, for responses that are stored.</summary>
    public static string ToJson(object members) => MessageJson.Write(members);

    public static string Write(object? members)
    {
        if (members == null)
            return PLAIN;
        if (members is BaseServerResponse response)
        {
            response.success = true;
            return MessageJson.Write(response);
        }

        string text = ToJson(members);
        return text == "{}" ? PLAIN : string.Concat(PLAIN.AsSpan(0, PLAIN.Length - 1), ",", text.AsSpan(1));
    }
}
