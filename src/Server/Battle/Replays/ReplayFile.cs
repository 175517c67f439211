using System.IO.Compression;
using System.Text.Json;

namespace Ironvale.Server;

/// <summary>An uploaded replay, checked before it is passed on to another player's game.</summary>
internal sealed record ReplayFile(byte[] Bytes, string DefenderId)
{
    /// <summary>Several times the longest real battle.</summary>
    private const int LARGEST_UNPACKED = 32 << 20;

    /// <summary>Returns null unless the file unpacks to JSON of a sane size that names a defender.</summary>
    public static ReplayFile? Open(byte[] file)
    {
        try
        {
            return FindDefender(Unpack(file)) is { } defender ? new ReplayFile(file, defender) : null;
        }
        catch (Exception e) when (e is InvalidDataException or JsonException or InvalidOperationException)
        {
            return null;
        }
    }

    /// <summary>Reads to the end to find out whether all of it is valid, but builds no document, which could take ten times the memory.</summary>
    private static string? FindDefender(ReadOnlySpan<byte> text)
    {
        const int INIT_DATA = 1;
        string? defender = null;
        bool isInitData = false;
        var json = new Utf8JsonReader(text);
        while (json.Read())
        {
            if (json.TokenType != JsonTokenType.PropertyName)
                continue;
            if (json.CurrentDepth == INIT_DATA)
                isInitData = json.ValueTextEquals("InitData");
            else if (isInitData && json.CurrentDepth == INIT_DATA + 1 && json.ValueTextEquals("m_PvpOpponentID") && json.Read())
                defender = json.GetString();
        }

        return defender;
    }

    private static ReadOnlySpan<byte> Unpack(byte[] file)
    {
        using var packed = new GZipStream(new MemoryStream(file), CompressionMode.Decompress);
        var text = new MemoryStream();
        byte[] buffer = new byte[1 << 16];
        for (int read; (read = packed.Read(buffer)) > 0;)
        {
            if (text.Length + read > LARGEST_UNPACKED)
                throw new InvalidDataException("The replay is too large");
            text.Write(buffer, 0, read);
        }

        return text.GetBuffer().AsSpan(0, (int)text.Length);
    }
}
