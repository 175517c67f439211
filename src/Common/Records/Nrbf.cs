using System.Formats.Nrbf;

namespace Ironvale;

/// <summary>
/// Reads and writes object graphs in the binary record format of the design sheets and bundle lists. Only the types that the caller
/// specifies are read: plain classes with public fields, lists, arrays, maps and, for fields of type object, primitives. Type names in the
/// data are compared but never instantiated.
/// </summary>
public static class Nrbf
{
    public static byte[] Write<T>(T root) where T : class
    {
        using var stream = new MemoryStream();
        new NrbfWriter(stream).Write(root);
        return stream.ToArray();
    }

    /// <summary>Throws a format error if the data is not a <typeparamref name="T"/>.</summary>
    public static T Read<T>(byte[] bytes) where T : class => (T)Read(typeof(T), bytes);

    public static object Read(Type expected, byte[] bytes)
    {
        using var stream = new MemoryStream(bytes, false);
        return NrbfShape.Of(expected).Read(NrbfDecoder.Decode(stream))!;
    }
}
