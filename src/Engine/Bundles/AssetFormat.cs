namespace Ironvale.Engine;

/// <summary>A file format and the assets created from it.</summary>
/// <param name="Makes">The asset types, the main one first.</param>
/// <param name="Decode">Decodes the file on any thread; its name is for error messages, and it can be read again later.</param>
/// <param name="Make">Creates the assets from the decoded data, on the main thread.</param>
public sealed record AssetFormat(Type[] Makes, Func<string, Func<byte[]>, object> Decode, Func<object, AssetMaker, EngineObject[]> Make)
{
    /// <summary>For assets without dependencies.</summary>
    public static AssetFormat Of<T>(Func<byte[], T> read) where T : EngineObject =>
        new([typeof(T)], (_, file) => read(file()), (asset, _) => [(EngineObject)asset]);

    /// <summary>For assets written as text.</summary>
    public static AssetFormat OfText<T>(Func<ContentNode, AssetMaker, T> read) where T : EngineObject =>
        new([typeof(T)], (name, file) => ContentNode.Parse(name, file()), (text, maker) => [read((ContentNode)text, maker)]);

    public bool Gives(Type kind) => Makes.Any(made => kind.IsAssignableFrom(made) || made.IsAssignableFrom(kind));
}
