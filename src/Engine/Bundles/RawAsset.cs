using System.Text;

namespace Ironvale.Engine;

/// <summary>Raw bytes that the game parses itself: design tables, records, plain text.</summary>
public sealed class RawAsset(byte[] bytes) : EngineObject
{
    public byte[] Bytes { get; } = bytes;

    public string Text => Encoding.UTF8.GetString(Bytes);
}
