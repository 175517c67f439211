using System.Text;

namespace Ironvale;

/// <summary>
/// Hashes names to the ids of cards, tunables, animator parameters and states. Saved data and the server store these ids, so the function
/// must never change.
/// </summary>
public static class NameId
{
    private const uint POLYNOMIAL = 0xEDB88320;

    private static readonly uint[] s_Table = MakeTable();

    /// <summary>CRC-32 of the UTF-8 text; an empty string gives 0, which means "no id".</summary>
    public static int Of(string text)
    {
        Span<byte> buffer = stackalloc byte[256];
        int size = Encoding.UTF8.GetMaxByteCount(text.Length);
        Span<byte> bytes = size <= buffer.Length ? buffer : new byte[size];
        return Of(bytes[..Encoding.UTF8.GetBytes(text, bytes)]);
    }

    private static int Of(ReadOnlySpan<byte> bytes)
    {
        uint crc = uint.MaxValue;
        foreach (byte b in bytes)
            crc = s_Table[(byte)(crc ^ b)] ^ crc >> 8;
        return unchecked((int)~crc);
    }

    private static uint[] MakeTable()
    {
        var table = new uint[256];
        for (uint i = 0; i < table.Length; i++)
        {
            uint value = i;
            for (int bit = 0; bit < 8; bit++)
                value = (value & 1) != 0 ? value >> 1 ^ POLYNOMIAL : value >> 1;
            table[i] = value;
        }

        return table;
    }
}
