namespace Ironvale.Engine;

/// <summary>One part of a multipart form: a named string, or a file identified only by its file name.</summary>
public sealed class FormPart
{
    private FormPart(string name, string? fileName, byte[] bytes)
    {
        Name = name;
        FileName = fileName;
        Bytes = bytes;
    }

    public string Name { get; }

    public string? FileName { get; }

    public byte[] Bytes { get; }

    public static FormPart Text(string name, string text) => new(name, null, System.Text.Encoding.UTF8.GetBytes(text));

    public static FormPart File(string fileName, byte[] bytes) => new("file", fileName, bytes);
}
