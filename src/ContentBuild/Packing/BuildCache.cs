using System.Security.Cryptography;
using System.Text;

namespace Ironvale.ContentBuild.Packing;

/// <summary>Caches generated files, so that the next build regenerates only what has changed.</summary>
public sealed class BuildCache(string folder)
{
    private readonly HashSet<string> m_Used = [];

    public byte[] Get(AssetFile file)
    {
        if (file.IsCheap)
            return Make(file);
        string path = Path.Combine(folder, KeyOf(file));
        lock (m_Used)
            m_Used.Add(path);
        if (File.Exists(path))
            return File.ReadAllBytes(path);
        byte[] bytes = Make(file);
        SafeFile.Write(path, bytes);
        return bytes;
    }

    /// <summary>Copies the file to a path outside the bundles.</summary>
    public void Copy(AssetFile file, string path)
    {
        Keep(file);
        BuildMissing([file]);
        PlainFiles.Copy(Path.Combine(folder, KeyOf(file)), path);
    }

    /// <summary>Generates all missing files in parallel.</summary>
    public void BuildMissing(IEnumerable<AssetFile> files) =>
        Parallel.ForEach(files.Where(file => !file.IsCheap && !File.Exists(Path.Combine(folder, KeyOf(file)))), file => Get(file));

    /// <summary>Keeps a cached file that this build has not read.</summary>
    public void Keep(AssetFile file)
    {
        if (!file.IsCheap)
            m_Used.Add(Path.Combine(folder, KeyOf(file)));
    }

    public void DeleteUnused()
    {
        foreach (string path in Directory.Exists(folder) ? Directory.GetFiles(folder) : [])
        {
            if (!m_Used.Contains(path))
                File.Delete(path);
        }
    }

    /// <summary>Any failure is reported as an error in the asset's source.</summary>
    private static byte[] Make(AssetFile file)
    {
        try
        {
            return file.Make();
        }
        catch (Exception error) when (error is not ContentException)
        {
            while (error is AggregateException { InnerException: { } first })
                error = first;
            throw error as ContentException ?? new ContentException(file.Source, 1, error.Message);
        }
    }

    private static string KeyOf(AssetFile file) =>
        Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes($"{file.File}\n{file.Version}")).AsSpan(0, 16));
}
