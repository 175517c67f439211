using System.Reflection.Metadata;
using System.Reflection.PortableExecutable;
using System.Text;

namespace Ironvale.Engine;

/// <summary>Reads the Latin font files from the package that ships them.</summary>
internal static class Typefaces
{
    private const string FOLDER = "/Assets/Inter-";

    private static readonly Lazy<Dictionary<string, byte[]>> s_Files = new(Read);

    /// <param name="weight">As in the file's name: "Medium", "SemiBold", "Bold".</param>
    public static byte[] Get(string weight) => s_Files.Value[$"{FOLDER}{weight}.ttf"];

    /// <summary>Preloads the files; may be called on any thread.</summary>
    public static void Prepare() => _ = s_Files.Value;

    /// <summary>The package stores its files in one resource: a list of names, offsets and lengths, then the data.</summary>
    private static unsafe Dictionary<string, byte[]> Read()
    {
        using Stream package = typeof(Typefaces).Assembly.GetManifestResourceStream("Inter")!;
        using var program = new PEReader(package);
        MetadataReader metadata = program.GetMetadataReader();
        ManifestResource resource = metadata.GetManifestResource(metadata.ManifestResources.First());
        PEMemoryBlock section = program.GetSectionData(program.PEHeaders.CorHeader!.ResourcesDirectory.RelativeVirtualAddress);
        int start = checked((int)resource.Offset) + sizeof(int);
        using var bytes = new UnmanagedMemoryStream(section.Pointer + start, section.Length - start);
        using var reader = new BinaryReader(bytes, Encoding.UTF8);
        int data = reader.ReadInt32() + sizeof(int);
        reader.ReadInt32();
        var places = new (string Name, int Offset, int Length)[reader.ReadInt32()];
        for (int i = 0; i < places.Length; i++)
            places[i] = (reader.ReadString(), reader.ReadInt32(), reader.ReadInt32());
        return places.Where(place => place.Name.StartsWith(FOLDER)).ToDictionary(place => place.Name, place =>
        {
            bytes.Position = data + place.Offset;
            return reader.ReadBytes(place.Length);
        });
    }
}
