namespace Ironvale.Server;

/// <summary>Serializes the outcome of a request.</summary>
internal static class Reply
{
    public const string REFUSED = """{"success":false}""";

    /// <param name="response">Null for a plain "success".</param>
    public static string Write(BaseServerResponse? response)
    {
        response ??= new BaseServerResponse();
        response.success = true;
        return MessageJson.Write(response);
    }
}
