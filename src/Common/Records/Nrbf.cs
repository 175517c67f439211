using System.Formats.Nrbf;

namespace Ironvale;

/// <summary>
/// Object graphs in the binary record format of the design sheets and the bundle lists. Only shapes that the
/// caller names are read: plain classes with public fields, lists, arrays, maps and, where a field is an object,
/// plain values. Type names in the data are compared, never used to create anything.
/// </summary>
public static class Nrbf
{
    public static byte[] Write<T>(T root) where T : class
    {
        using var stream = new MemoryStream();
        new NrbfWriter(stream).Write(root);
        return stream.ToArray();
    }

    /// <summary>Fails with a format error when the data holds anything but a <typeparamref name="T"/>.</summary>
    public static T Read<T>(byte[] bytes) where T : class => (T)Read(typeof(T), bytes);

    public static object Read(Type expected, byte[] bytes)
    {
        using var stream = new MemoryStream(bytes, false);
        return NrbfShape.Of(expected).Read(NrbfDecoder.Decode(stream))!;
    }
}
