namespace Ironvale;

/// <summary>Writes files so that a reader, a crash or a full disk meets either the old file or the new one, never half of it.</summary>
public static class SafeFile
{
    /// <param name="path">Its folder is made when it is missing.</param>
    /// <param name="bytes">All of it.</param>
    /// <param name="isPrivate">Closed to other users of the machine from the first byte on.</param>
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

    /// <summary>For what is too large for memory, or made while it is written.</summary>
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
            // On a full disk closing fails as well: it tries to write the rest.
        }

        File.Delete(beside);
    }
}
