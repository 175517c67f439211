namespace Ironvale.Messages;

/// <summary>A real-time message: its type selects the game's handler, and its data is a JSON string.</summary>
public class Envelope
{
    public required string type;
    public string? data;

    /// <summary>Distinguishes a line of the chat that is sent again from a new one of the same wording; the server adds its sender.</summary>
    public string? id;

    public static Envelope Of(string type, object? data = null) =>
        new() { type = type, data = data == null ? null : MessageJson.Write(data) };
}
