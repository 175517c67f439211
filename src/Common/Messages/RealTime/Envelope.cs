namespace Ironvale.Messages;

/// <summary>A real-time message: its type selects the game's handler, and its data is a JSON string.</summary>
public class Envelope
{
    public required string type;
    public string? data;

    public static Envelope Of(string type, object? data = null) =>
        new() { type = type, data = data == null ? null : MessageJson.Write(data) };
}
