using System.Text;

namespace Ironvale.Engine;

/// <summary>Bytes that the game reads itself: design tables, records, plain texts.</summary>
public sealed class RawAsset(byte[] bytes) : EngineObject
{
    public byte[] Bytes { get; } = bytes;

    public string Text => Encoding.UTF8.GetString(Bytes);
}
