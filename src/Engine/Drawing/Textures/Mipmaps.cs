/*
 * Averages blocks of 2 × 2 pixels of each level into the next, within one buffer, until both sides
 * are 1.
 */
namespace Ironvale.Engine;

/// <summary>Generates mipmap chains on the CPU.</summary>
internal static class Mipmaps
{
    private const int CHANNELS = 4;

    /// <summary>The number of levels, including the full-size one.</summary>
    public static int Count(int width, int height) => BitOperations.Log2((uint)Math.Max(width, height)) + 1;

    /// <summary>Returns all levels concatenated, as the GPU expects them.</summary>
    public static byte[] Make(byte[] pixels, int width, int height)
    {
        // A 5 × 2 image has levels of 5 × 2, 2 × 1 and 1 × 1, together 52 bytes.
        int count = Count(width, height), size = 0;
        for (int i = 0; i < count; i++)
            size += Half(width, i) * Half(height, i) * CHANNELS;
        var all = new byte[size];
        pixels.CopyTo(all, 0);
        int from = 0;
        for (int i = 1; i < count; i++)
        {
            int next = from + Half(width, i - 1) * Half(height, i - 1) * CHANNELS;
            // Both spans run to the buffer's end, but reading stops before next, where writing
            // starts.
            Shrink(all.AsSpan(from), Half(width, i - 1), Half(height, i - 1), all.AsSpan(next));
            from = next;
        }

        return all;
    }

    private static int Half(int size, int times) => Math.Max(size >> times, 1);

    private static void Shrink(ReadOnlySpan<byte> large, int width, int height, Span<byte> small)
    {
        // A side of one pixel has no neighbour, so offset 0 reads the same pixel twice.
        int right = width > 1 ? CHANNELS : 0, up = height > 1 ? width * CHANNELS : 0, at = 0;
        for (int y = 0; y < Half(height, 1); y++)
        {
            for (int x = 0; x < Half(width, 1); x++)
            {
                // An odd side above 1 loses its last column or row: width 5 reads columns 0 to 3.
                int from = (y * 2 * width + x * 2) * CHANNELS;
                // Adding 2 rounds to nearest: a sum of 6 gives 2, not 1.
                for (int end = from + CHANNELS; from < end; from++)
                    small[at++] = (byte)((large[from] + large[from + right] + large[from + up] + large[from + up + right] + 2) / 4);
            }
        }
    }
}
