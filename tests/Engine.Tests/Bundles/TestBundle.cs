/*
 * Turns pairs of file name and text into a bundle in memory, so that tests can state their content
 * inline. Pack builds the index and writes it with the bytes; Open passes that result to
 * AssetBundle.
 */
using System.Text;

namespace Ironvale.Engine.Tests;

/// <summary>Packs a few texts as a bundle.</summary>
internal static class TestBundle
{
    public static byte[] Pack(string name, params (string File, string Text)[] files)
    {
        // Lets content name classes of the test assembly, such as Specimen.
        Types.Add(typeof(TestBundle).Assembly);
        Dictionary<string, byte[]> bytes = files.ToDictionary(file => file.File, file => Encoding.UTF8.GetBytes(file.Text));
        // An asset is named after its file without the extension: Machine.json is loaded as
        // Machine.
        var index = new BundleIndex
        {
            Name = name,
            Assets = [.. bytes.Select(file => new AssetEntry
            {
                Name = Path.GetFileNameWithoutExtension(file.Key),
                File = file.Key,
                Format = AssetFormats.KeyOf(file.Key, file.Value)!,
            })],
        };
        using var file = new MemoryStream();
        BundleFile.Write(file, index, entry => bytes[entry.File]);
        return file.ToArray();
    }

    public static AssetBundle Open(string name, params (string File, string Text)[] files) => AssetBundle.Open(Pack(name, files))!;
}
