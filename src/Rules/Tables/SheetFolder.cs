/*
 * Keeps each sheet in its own file under one folder, and reads a missing file as null.
 */
namespace Ironvale.Rules;

/// <summary>Sheets as files of a folder, each named like its sheet.</summary>
public sealed class SheetFolder(string path) : ISheetSource
{
    public const string EXTENSION = ".bytes";

    public byte[]? Read(string sheetName)
    {
        string file = PathOf(sheetName);
        return File.Exists(file) ? File.ReadAllBytes(file) : null;
    }

    public void Write(string sheetName, byte[] bytes)
    {
        // A no-op if the folder exists; otherwise the write below would fail.
        Directory.CreateDirectory(path);
        File.WriteAllBytes(PathOf(sheetName), bytes);
    }

    private string PathOf(string sheetName) => Path.Combine(path, sheetName + EXTENSION);
}
