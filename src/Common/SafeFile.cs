namespace Ironvale;

/// <summary>Writes files atomically: a concurrent reader, a crash or a full disk sees either the old file or the new one.</summary>
public static class SafeFile
{
    /// <param name="path">Its folder is created if it is missing.</param>
    /// <param name="bytes">The complete content.</param>
    /// <param name="isPrivate">Makes the file inaccessible to other users from its creation.</param>
    public static void Write(string path, ReadOnlySpan<byte> bytes, bool isPrivate = false)
    {
        using FileStream stream = Begin(path, out string beside, isPrivate);
        try
        {
            stream.Write(bytes);
            Finish(stream, beside, path);
        }
        catch
        {
            Abandon(stream, beside);
            throw;
        }
    }

    public static void Write(string path, string text) => Write(path, System.Text.Encoding.UTF8.GetBytes(text));

    /// <summary>For content that is too large for memory or is generated while writing.</summary>
    public static void Write(string path, Action<Stream> write)
    {
        using FileStream stream = Begin(path, out string beside);
        try
        {
            write(stream);
            Finish(stream, beside, path);
        }
        catch
        {
            Abandon(stream, beside);
            throw;
        }
    }

    private static FileStream Begin(string path, out string beside, bool isPrivate = false)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        beside = $"{path}.{Guid.NewGuid():N}.new";
        var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
        if (isPrivate && !OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        return new FileStream(beside, options);
    }

    private static void Finish(FileStream stream, string beside, string path)
    {
        stream.Flush(flushToDisk: true);
        stream.Dispose();
        File.Move(beside, path, overwrite: true);
    }

    private static void Abandon(FileStream stream, string beside)
    {
        try
        {
            stream.Dispose();
        }
        catch (IOException)
        {
            // On a full disk, closing fails too, because it tries to flush.
        }

        File.Delete(beside);
    }
}
