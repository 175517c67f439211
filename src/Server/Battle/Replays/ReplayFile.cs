using System.IO.Compression;
using System.Text.Json;

namespace Ironvale.Server;

/// <summary>Checks an uploaded replay before it is passed on to another player's game.</summary>
internal static class ReplayFile
{
    /// <summary>Several times the longest real battle.</summary>
    private const int LARGEST_UNPACKED = 32 << 20;

    /// <summary>True if the file unpacks to JSON of a sane size that records an attack on this defender.</summary>
    public static bool IsAttackOn(byte[] file, string defenderId)
    {
        try
        {
            using JsonDocument replay = JsonDocument.Parse(Unpack(file));
            return replay.RootElement.GetProperty("InitData").GetProperty("m_PvpOpponentID").ValueEquals(defenderId);
        }
        catch (Exception e) when (e is InvalidDataException or JsonException or KeyNotFoundException or InvalidOperationException)
        {
            return false;
        }
    }

    private static MemoryStream Unpack(byte[] file)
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

        text.Position = 0;
        return text;
    }
}
