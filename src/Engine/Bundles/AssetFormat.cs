namespace Ironvale.Engine;

/// <summary>A kind of file and the assets that come out of it.</summary>
/// <param name="Makes">The classes of those assets, the main one first.</param>
/// <param name="Decode">Works on the bytes; runs on any thread. Gets the file's name for complaints.</param>
/// <param name="Make">Turns what was decoded into assets, on the main thread.</param>
public sealed record AssetFormat(Type[] Makes, Func<string, byte[], object> Decode, Func<object, AssetMaker, EngineObject[]> Make)
{
    /// <summary>For assets that need nothing but their own bytes.</summary>
    public static AssetFormat Of<T>(Func<byte[], T> read) where T : EngineObject =>
        new([typeof(T)], (_, bytes) => read(bytes), (asset, _) => [(EngineObject)asset]);

    /// <summary>For assets written as text.</summary>
    public static AssetFormat OfText<T>(Func<ContentNode, AssetMaker, T> read) where T : EngineObject =>
        new([typeof(T)], (file, bytes) => ContentNode.Parse(file, bytes), (text, maker) => [read((ContentNode)text, maker)]);

    public bool Gives(Type kind) => Makes.Any(made => kind.IsAssignableFrom(made) || made.IsAssignableFrom(kind));
}
