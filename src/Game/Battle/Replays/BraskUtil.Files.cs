using System.IO.Compression;
using System.Text;

namespace Ironvale.Game;

/// <summary>Compressed text files, such as battle replays.</summary>
public static partial class BraskUtil
{
    /// <summary>Limit on the decompressed size; far more than any real replay needs.</summary>
    private const long MOST_BYTES = 64 << 20;

    /// <returns>False, with an error logged, if nothing was written; an existing file is left unchanged.</returns>
    public static bool CompressUsingGZip(string data, string filePath) => TryWrite(nameof(CompressUsingGZip), data.Length > 0 ? filePath : "", file =>
    {
        using var packed = new GZipStream(file, CompressionLevel.Optimal, leaveOpen: true);
        packed.Write(Encoding.UTF8.GetBytes(data));
    });

    /// <inheritdoc cref="CompressUsingGZip"/>
    public static bool DepresseUsingGZip(FileInfo? file, string outputPath) => TryWrite(nameof(DepresseUsingGZip), file == null ? "" : outputPath, output =>
    {
        using FileStream source = file!.OpenRead();
        using var unpacked = new GZipStream(source, CompressionMode.Decompress);
        byte[] buffer = new byte[1 << 16];
        for (int read; (read = unpacked.Read(buffer)) > 0;)
        {
            if (output.Length + read > MOST_BYTES)
                throw new InvalidDataException("The file is too large");
            output.Write(buffer.AsSpan(0, read));
        }
    });

    private static bool TryWrite(string caller, string path, Action<Stream> write)
    {
        string reason = "";
        try
        {
            if (path.Length > 0)
            {
                SafeFile.Write(path, write);
                return true;
            }
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            reason = " " + problem.Message;
        }

        Log.Error($"{caller} is failed.{reason}");
        return false;
    }
}
