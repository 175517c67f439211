namespace Ironvale.Server;

/// <summary>A copy of the database.</summary>
/// <param name="Number">0 for the single copy of older versions.</param>
internal sealed record WorldCopy(int Number, string Path)
{
    public DateTime Time => File.GetLastWriteTimeUtc(Path);
}
