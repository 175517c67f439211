/*
 * Packs a text into a file, unpacks that into a second file and compares, then gives the same two
 * calls input that must fail. Both paths lie in a temporary folder that belongs to one test
 * instance and goes away with it. The folder's listing therefore shows exactly what the calls have
 * left behind.
 */
namespace Ironvale.Game.Tests;

public sealed class PackedTextTests : GameTest
{
    private readonly string m_Folder = Directory.CreateTempSubdirectory("ironvale-packed-").FullName;

    private string Packed => Path.Combine(m_Folder, "packed");

    private string Unpacked => Path.Combine(m_Folder, "unpacked");

    public override void Dispose()
    {
        base.Dispose();
        // The second argument deletes the files as well; without it, a folder that isn't empty
        // would throw.
        Directory.Delete(m_Folder, true);
    }

    [Fact]
    public void ATextSurvivesARoundTrip()
    {
        Assert.True(BraskUtil.CompressUsingGZip("Flut und Öl", Packed));
        Assert.True(BraskUtil.DepresseUsingGZip(new FileInfo(Packed), Unpacked));
        Assert.Equal("Flut und Öl", File.ReadAllText(Unpacked));
    }

    /// <summary>Broken and missing files are reported in the result, and no partial file is left.</summary>
    [Fact]
    public void AFailureLeavesNoFile()
    {
        File.WriteAllText(Packed, "no packed file");
        Assert.False(BraskUtil.DepresseUsingGZip(new FileInfo(Packed), Unpacked));
        Assert.False(BraskUtil.DepresseUsingGZip(new FileInfo(Packed + "2"), Unpacked));
        Assert.False(BraskUtil.CompressUsingGZip("", Unpacked));
        // The input that the test wrote itself is still there, and neither the broken file, the
        // missing one nor the empty text has produced Unpacked.
        Assert.Equal([Packed], Directory.GetFiles(m_Folder));
        Assert.Equal(3, Problems.Count());
    }
}
